namespace Vellicor.LocalServer;

/// <summary>The player's part in a season of the islands. The database knows the class and its fields by their names.</summary>
sealed class IslandPart
{
    /// <summary>The number of the season.</summary>
    public int season;

    /// <summary>The number of the day on which the player last got free tickets for battles.</summary>
    public int ticketDay;

    /// <summary>The number of free battle tickets that the player still has.</summary>
    public int freeBattles;

    /// <summary>The number of free tickets for leaving a season that the player still has.</summary>
    public int freeCancels;

    /// <summary>The number of bought battle tickets that the player still has.</summary>
    public int boughtBattles;

    /// <summary>The number of bought tickets for leaving a season that the player still has.</summary>
    public int boughtCancels;

    /// <summary>Whether the player takes part in the season.</summary>
    public bool participates;

    /// <summary>Whether the player has got the season's free shield already.</summary>
    public bool hadShield;

    /// <summary>The level of the island that the player holds or has held last, from 1 to 6. 0 for none.</summary>
    public int level;

    /// <summary>When the player took the island of <see cref="level"/>.</summary>
    public string since = "";

    /// <summary>When the player lost the island of <see cref="level"/>. Empty as long as the player holds it.</summary>
    public string lostAt = "";

    /// <summary>When the season's free shield ends, which protects the island.</summary>
    public string shieldEnd = "";

    /// <summary>The time up to which attacks on the island have been calculated.</summary>
    public string lookedAt = "";

    /// <summary>
    /// The levels of the islands on which the player has started a battle against monsters. There can be several, if the game never got the answer to a request.
    /// </summary>
    public List<int> fights = [];

    /// <summary>Whether a bought ticket was used for the last battle.</summary>
    public bool paidBought;

    /// <summary>
    /// The number of the newest save at the start of the last battle. 0 if that battle was won, or if the game has ended before it could save the battle.
    /// </summary>
    public int paidAfter;

    /// <summary>The idempotency key of the request that started the last battle.</summary>
    public string paidKey = "";

    /// <summary>The number of the newest save when the player left the season with a bought ticket. 0 if a free one was used.</summary>
    public int leftAfter;

    /// <summary>The citizens who hold places in this season, the strongest first. Empty until the player looks at them.</summary>
    public List<int> holders = [];

    /// <summary>The highest power that the player's team had ever had when the holders of the islands were chosen.</summary>
    public long power;

    /// <summary>Whether the player has taken part or fought in this season. From then on, the holders stay the same.</summary>
    public bool hasBegun;

    /// <summary>Holders whom the player has defeated.</summary>
    public List<int> thrownOut = [];

    public int FreeTicketsForBattles => freeBattles;
    public int FreeTicketsForLeaving => freeCancels;
    public bool HoldsIsland => level != 0 && lostAt.Length == 0;

    /// <summary>Whether the player has paid for a battle that was neither won nor undone yet.</summary>
    bool HasOpenBattle => paidAfter != 0;

    public bool HasLeftWithBoughtTicket => leftAfter != 0 && !participates;

    /// <summary>Whether the game has saved since the player paid for the last battle. Always true after the battle was won or undone.</summary>
    public bool HasSavedSinceBattle(int newestSaveId) => paidAfter != newestSaveId;

    /// <summary>Whether the game has saved since the player last left a season. Always true if a free ticket was used.</summary>
    public bool HasSavedSinceLeaving(int newestSaveId) => leftAfter != newestSaveId;

    /// <summary>Notes that the player has won a battle for an island and holds the island from now on.</summary>
    /// <param name="time">The present time as the game writes times.</param>
    public void TakeIsland(int islandLevel, string time)
    {
        level = islandLevel;
        since = time;
        lostAt = "";
        lookedAt = time;
        CloseLastBattle();
    }

    public void LeaveIsland()
    {
        level = 0;
        since = "";
        lostAt = "";
    }

    /// <summary>Notes that the player leaves the season, so that a bought ticket isn't lost or used twice if no save gets to know of it.</summary>
    public void NoteLeaving(int newestSaveId, bool usedBoughtTicket) => leftAfter = usedBoughtTicket ? newestSaveId : 0;

    /// <summary>Notes that the player has paid for a battle, so that the battle can be undone if no save gets to know of it.</summary>
    public void NoteBattle(int newestSaveId, string idempotencyKey, bool usedBoughtTicket)
    {
        paidAfter = newestSaveId;
        paidKey = idempotencyKey;
        paidBought = usedBoughtTicket;
    }

    /// <summary>Whether the last battle can still be undone because the game hasn't saved since the battle was started.</summary>
    public bool IsLastBattleUnsaved(int newestSaveId) => HasOpenBattle && !HasSavedSinceBattle(newestSaveId);

    /// <summary>Whether the last battle is still open and was started by the request with this key.</summary>
    public bool IsLastBattleStartedBy(string idempotencyKey) => HasOpenBattle && paidKey == idempotencyKey;

    /// <summary>Notes that even the newest save doesn't contain the last battle.</summary>
    public void MarkLastBattleUnsaved(int newestSaveId) => paidAfter = newestSaveId;

    /// <summary>Notes an attack on the player's island. All attacks up to this time have been calculated.</summary>
    public void NoteAttack(DateTime time, bool isIslandLost)
    {
        lookedAt = time.ToStringTime();
        if (isIslandLost)
            lostAt = lookedAt;
    }

    /// <summary>Notes that the last battle was won or undone. Neither can be undone again.</summary>
    public void CloseLastBattle() => paidAfter = 0;

    /// <summary>
    /// The player's part in a new season. Tickets stay, and the player can still fetch what the island has produced until the end of the old season.
    /// </summary>
    public IslandPart StartSeason(Season newSeason)
    {
        var newPart = new IslandPart { season = newSeason.Number };
        KeepTickets(newPart);
        KeepIslandUntilEndOfOldSeason(newPart, newSeason);
        KeepWhatNoSaveContains(newPart);
        return newPart;
    }

    void KeepTickets(IslandPart newPart)
    {
        newPart.boughtBattles = boughtBattles;
        newPart.boughtCancels = boughtCancels;
        newPart.ticketDay = ticketDay;
        newPart.freeBattles = freeBattles;
        newPart.freeCancels = Islands.FreeCancelTickets;
    }

    void KeepIslandUntilEndOfOldSeason(IslandPart newPart, Season newSeason)
    {
        newPart.level = level;
        newPart.since = since;
        newPart.lostAt = HoldsIsland ? GetEndOfPossession(newSeason) : lostAt;
    }

    /// <summary>Keeps what is needed to give a ticket back if the newest save doesn't contain that it was used.</summary>
    void KeepWhatNoSaveContains(IslandPart newPart)
    {
        newPart.paidBought = paidBought;
        newPart.paidAfter = paidAfter;
        newPart.paidKey = paidKey;
        bool hasLeftOldSeason = !participates;
        if (hasLeftOldSeason)
            newPart.leftAfter = leftAfter;
    }

    /// <summary>The end of the old season. It can lie in the future if the clock was wrong; then the start of the new season counts.</summary>
    string GetEndOfPossession(Season newSeason)
    {
        DateTime endOfOldSeason = newSeason.WithNumber(season).End;
        DateTime earlierTime = endOfOldSeason < newSeason.Start ? endOfOldSeason : newSeason.Start;
        return earlierTime.ToStringTime();
    }
}
