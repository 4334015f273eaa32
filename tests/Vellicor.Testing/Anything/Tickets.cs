using Vellicor.Game;
using Vellicor.Protocol;

namespace Vellicor.Testing;

/// <summary>Whoever gives a ticket gets a fight for it, or the rewards of one.</summary>
sealed class Tickets(World world)
{
    static readonly TimeSpan longestWay = TimeSpan.FromSeconds(20.0);

    int held = Held, mails = Mails;
    TimeSpan? due;

    static UserData Player => DataManager.Instance.userData;

    static int Mails => Player.mailData.mailList.Count;

    static int Held => (int)(DataManager.Instance.GetAssetAmount(eAssetType.PvPTicket) + DataManager.Instance.GetAssetAmount(eAssetType.DungeonTicket))
        + Player.userGuildData.guildInfo.battleTicketCount + Player.userSaveData.islandTicket + Player.userSaveData.islandTicketPurchase
        + (Player.CanEnterInfinityDungeon() ? 1 : 0) + (Player.CanEnterMaterialDungeon() ? 1 : 0) + (Player.CanEnterBasementDungeon() ? 1 : 0);

    public void Look()
    {
        int now = Held, news = Mails;
        if (now < held)
            due = world.RunTime + longestWay;
        if (GameManager.Instance.GetCurrentGameType() != eGameType.Stage || news > mails)
            due = null;
        (held, mails) = (now, news);
        if (world.RunTime > due)
            throw new Trouble("A ticket is gone, and no fight has begun.");
    }
}
