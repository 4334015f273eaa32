using Vellicor.Game;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Testing;

/// <summary>Whoever gives a ticket gets a fight for it, or at once what it would bring.</summary>
sealed class Tickets
{
    static readonly TimeSpan longestWay = TimeSpan.FromSeconds(20.0);

    int held = Held, mails = Mails;
    TimeSpan? due;

    static UserData Player => DataManager.Instance.userData;

    static int Mails => Player.mailData.mailList.Count;

    /// <summary>Of all kinds. The dungeons that open once a day count as one each.</summary>
    static int Held => (int)(Player.GetAssetAmount(PvPTicket) + Player.GetAssetAmount(DungeonTicket))
        + Player.userGuildData.guildInfo.battleTicketCount + Player.userSaveData.islandTicket + Player.userSaveData.islandTicketPurchase
        + (Player.CanEnterInfinityDungeon() ? 1 : 0) + (Player.CanEnterMaterialDungeon() ? 1 : 0) + (Player.CanEnterBasementDungeon() ? 1 : 0);

    public void Look()
    {
        int before = held, mailsBefore = mails;
        (held, mails) = (Held, Mails);
        if (held < before)
            due = World.Current.RunTime + longestWay;
        if (GameManager.Instance.GetCurrentGameType() != eGameType.Stage || mails > mailsBefore)
            due = null;
        if (World.Current.RunTime > due)
            throw new Trouble("A ticket is gone, and no fight has begun.");
    }
}
