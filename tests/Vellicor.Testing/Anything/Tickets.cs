using Vellicor.Game;
using Vellicor.Protocol;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Testing;

/// <summary>Whoever gives a ticket gets a fight for it, or at once what it would bring.</summary>
sealed class Tickets
{
    static readonly TimeSpan longestWay = TimeSpan.FromSeconds(20.0);

    static readonly string[] names = ["match", "dungeon", "guild battle", "island battle", "endless dungeon", "material dungeon", "basement"];

    /// <summary>The server counts these.</summary>
    const int GuildBattle = 2, Island = 3;

    /// <summary>Another free one came back from a battle that was cut off. It goes with its day, used or not.</summary>
    const int IslandTicketsOfDay = 3;

    long[] held = Held;
    MailInfo[] mails = Mails;
    bool wasFighting, isPaid;
    /// <summary>For each ticket that has brought nothing yet: its kind, and how long that may last.</summary>
    readonly Queue<(TimeSpan Time, int Kind)> owed = new();

    static UserData Player => DataManager.Instance.userData;

    static MailInfo[] Mails => [.. Player.mailData.mailList];

    /// <summary>In the order of their names. The dungeons that open once a day count as one each.</summary>
    static long[] Held =>
    [
        Player.GetAssetAmount(PvPTicket), Player.GetAssetAmount(DungeonTicket), Player.userGuildData.guildInfo.battleTicketCount,
        Math.Min(Player.userSaveData.islandTicket, IslandTicketsOfDay) + Player.userSaveData.islandTicketPurchase,
        Player.CanEnterInfinityDungeon() ? 1 : 0, Player.CanEnterMaterialDungeon() ? 1 : 0, Player.CanEnterBasementDungeon() ? 1 : 0,
    ];

    public void Look(bool isServerInDoubt)
    {
        long[] before = held;
        MailInfo[] mailsBefore = mails;
        bool isFighting = GameManager.Instance.GetCurrentGameType() != eGameType.Stage;
        (held, mails) = (Held, Mails);
        for (int kind = 0; kind < names.Length; kind++)
            if (held[kind] < before[kind] && !(isServerInDoubt && kind is (GuildBattle or Island)))
                owed.Enqueue((World.Current.ElapsedTime + longestWay, kind));
        if (isFighting && !wasFighting)
            isPaid = false;
        if (isFighting && !isPaid)    // some fights are paid when they have begun
            isPaid = owed.TryDequeue(out _);
        if (mails.Except(mailsBefore).Any())    // others may have expired in the same moment
            owed.TryDequeue(out _);
        wasFighting = isFighting;
        if (owed.TryPeek(out var ticket) && World.Current.ElapsedTime > ticket.Time)
            throw new Trouble($"A ticket is gone, and no {names[ticket.Kind]} has begun.");
    }
}
