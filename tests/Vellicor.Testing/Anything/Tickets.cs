using Vellicor.Game;
using Vellicor.Protocol;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Testing;

/// <summary>Whoever gives a ticket gets a fight for it, or at once what it would bring.</summary>
sealed class Tickets
{
    static readonly TimeSpan longestWay = TimeSpan.FromSeconds(20.0);

    static readonly string[] names = ["match", "dungeon", "guild battle", "island", "endless dungeon", "material dungeon", "basement"];

    /// <summary>The server counts these.</summary>
    const int GuildBattle = 2, Island = 3;

    long[] held = Held;
    int mails = Mails;
    (TimeSpan Time, int Kind)? due;

    static UserData Player => DataManager.Instance.userData;

    static int Mails => Player.mailData.mailList.Count;

    /// <summary>In the order of their names. The dungeons that open once a day count as one each.</summary>
    static long[] Held =>
    [
        Player.GetAssetAmount(PvPTicket), Player.GetAssetAmount(DungeonTicket), Player.userGuildData.guildInfo.battleTicketCount,
        Player.GetTotalIslandTicketCount(eIslandTicketType.Battle),
        Player.CanEnterInfinityDungeon() ? 1 : 0, Player.CanEnterMaterialDungeon() ? 1 : 0, Player.CanEnterBasementDungeon() ? 1 : 0,
    ];

    public void Look(bool isServerInDoubt)
    {
        long[] before = held;
        int mailsBefore = mails;
        (held, mails) = (Held, Mails);
        for (int kind = 0; kind < names.Length; kind++)
            if (held[kind] < before[kind] && !(isServerInDoubt && kind is (GuildBattle or Island)))
                due = (World.Current.RunTime + longestWay, kind);
        if (GameManager.Instance.GetCurrentGameType() != eGameType.Stage || mails > mailsBefore)
            due = null;
        if (World.Current.RunTime > due?.Time)
            throw new Trouble($"No fight has begun, but a ticket is gone: {names[due.Value.Kind]}.");
    }
}
