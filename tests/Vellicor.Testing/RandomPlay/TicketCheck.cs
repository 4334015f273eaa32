using Vellicor.Game;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Testing;

/// <summary>Checks that each used ticket starts a battle, or brings its rewards by mail, within some seconds.</summary>
sealed class TicketCheck
{
    /// <summary>How long a battle may take to start after its ticket is gone.</summary>
    static readonly TimeSpan maxDelay = TimeSpan.FromSeconds(20.0);

    /// <summary>The names of the kinds of tickets. Their indexes are used everywhere below.</summary>
    static readonly string[] names = ["match", "dungeon", "guild battle", "island battle", "endless dungeon", "material dungeon", "basement"];

    // The server counts the tickets of these two kinds.
    const int GuildBattle = 2;
    const int IslandBattle = 3;

    /// <summary>The number of free tickets for islands on each day. A further one, returned after a broken battle, expires with the day and isn't checked.</summary>
    const int FreeIslandTickets = 3;

    /// <summary>The used tickets that have brought nothing yet, each with the time at which that becomes a fault.</summary>
    readonly Queue<(TimeSpan Deadline, int Kind)> openTickets = new();

    long[] ticketCounts = CountTickets();
    MailInfo[] mails = GetMails();
    bool wasInBattle;

    /// <summary>Whether a ticket for the current battle has been used.</summary>
    bool isBattlePaid;

    static UserData Player => DataManager.Instance.userData;

    static MailInfo[] GetMails() => [.. Player.mailData.mailList];

    /// <summary>Counts the tickets of each kind. The dungeons that open once a day count as one ticket each.</summary>
    static long[] CountTickets() =>
    [
        Player.GetAssetAmount(PvPTicket),
        Player.GetAssetAmount(DungeonTicket),
        Player.userGuildData.guildInfo.battleTicketCount,
        Math.Min(Player.userSaveData.islandTicket, FreeIslandTickets) + Player.userSaveData.islandTicketPurchase,
        Player.CanEnterInfinityDungeon() ? 1 : 0,
        Player.CanEnterMaterialDungeon() ? 1 : 0,
        Player.CanEnterBasementDungeon() ? 1 : 0,
    ];

    /// <param name="isServerInDoubt">Whether the server may have taken tickets for requests whose answers were lost.</param>
    public void Check(bool isServerInDoubt)
    {
        AddUsedTickets(isServerInDoubt);
        CloseTicketOfBattle();
        CloseTicketWithMail();
        if (openTickets.TryPeek(out var ticket) && World.Current.ElapsedTime > ticket.Deadline)
            throw new GameFaultException($"A ticket is gone, and no {names[ticket.Kind]} has begun.");
    }

    void AddUsedTickets(bool isServerInDoubt)
    {
        long[] previousCounts = ticketCounts;
        ticketCounts = CountTickets();
        for (int kind = 0; kind < names.Length; kind++)
        {
            bool isUncertain = isServerInDoubt && kind is GuildBattle or IslandBattle;
            if (ticketCounts[kind] < previousCounts[kind] && !isUncertain)
                openTickets.Enqueue((World.Current.ElapsedTime + maxDelay, kind));
        }
    }

    /// <summary>A battle that has started settles one ticket. Some battles take their ticket only after the start.</summary>
    void CloseTicketOfBattle()
    {
        bool isInBattle = GameManager.Instance.GetCurrentGameType() != eGameType.Stage;
        if (isInBattle && !wasInBattle)
            isBattlePaid = false;
        if (isInBattle && !isBattlePaid)
            isBattlePaid = openTickets.TryDequeue(out _);
        wasInBattle = isInBattle;
    }

    /// <summary>A new mail settles one ticket too: it contains the rewards of a battle that the player has skipped.</summary>
    void CloseTicketWithMail()
    {
        MailInfo[] previousMails = mails;
        mails = GetMails();
        if (mails.Except(previousMails).Any())
            openTickets.TryDequeue(out _);
    }
}
