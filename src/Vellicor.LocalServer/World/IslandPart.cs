namespace Vellicor.LocalServer;

/// <summary>The player's part in a season of the islands. The database knows the class and its fields by their names.</summary>
sealed class IslandPart
{
    /// <summary>The number of the season to which these values belong.</summary>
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

    /// <summary>
    /// The level, from 1 to 6, of the island on which the player has a place or has lost one. 0 if the player never had a place, or has left the season since.
    /// </summary>
    public int level;

    /// <summary>When the player got the place on the island.</summary>
    public string since = "";

    /// <summary>When the player lost the place on the island. Empty as long as the player has it.</summary>
    public string lostAt = "";

    /// <summary>When the season's free shield ends, which protects the island.</summary>
    public string shieldEnd = "";

    /// <summary>The time up to which attacks on the island have been calculated.</summary>
    public string lookedAt = "";

    /// <summary>
    /// The levels of the islands on which the player has started a battle against monsters. There can be several, if the game never got the answer to a
    /// request.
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

    /// <summary>The simulated players who have places on the islands in this season, the strongest first. Empty until the player looks at them.</summary>
    public List<int> holders = [];

    /// <summary>The highest power that the player's team had ever had when the simulated players for the islands were chosen.</summary>
    public long power;

    /// <summary>Whether the player has taken part or fought in this season. From then on, the islands keep the same simulated players.</summary>
    public bool hasBegun;

    /// <summary>The simulated players whom the player has driven from an island in this season.</summary>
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

    /// <summary>
    /// Called when the player leaves the season. If a bought ticket was used, remembers the number of the newest save, which still contains the ticket. If the
    /// player goes on from this save, the ticket is taken again.
    /// </summary>
    public void NoteLeaving(int newestSaveId, bool usedBoughtTicket) => leftAfter = usedBoughtTicket ? newestSaveId : 0;

    /// <summary>Notes that the player has paid for a battle, so that the battle can be undone if the game ends before its next save.</summary>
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

    /// <summary>Notes that the last battle can't be undone any more, because it was won, or was undone already.</summary>
    public void CloseLastBattle() => paidAfter = 0;

    /// <summary>
    /// The player's part in a new season. Tickets stay, and the player can still fetch what the island has produced until the end of the old season.
    /// </summary>
    public IslandPart StartSeason(Season newSeason)
    {
        var newPart = new IslandPart { season = newSeason.Number };
        CopyTicketsTo(newPart);
        CopyIslandAsLostTo(newPart, newSeason);
        CopyUnsavedPaymentsTo(newPart);
        return newPart;
    }

    void CopyTicketsTo(IslandPart newPart)
    {
        newPart.boughtBattles = boughtBattles;
        newPart.boughtCancels = boughtCancels;
        newPart.ticketDay = ticketDay;
        newPart.freeBattles = freeBattles;
        newPart.freeCancels = Islands.FreeCancelTickets;
    }

    void CopyIslandAsLostTo(IslandPart newPart, Season newSeason)
    {
        newPart.level = level;
        newPart.since = since;
        newPart.lostAt = HoldsIsland ? GetEndOfPossession(newSeason) : lostAt;
    }

    /// <summary>
    /// Copies to the new season which tickets were used after the newest save. If the player goes on from that save, which still contains them, the server can
    /// correct their number.
    /// </summary>
    void CopyUnsavedPaymentsTo(IslandPart newPart)
    {
        newPart.paidBought = paidBought;
        newPart.paidAfter = paidAfter;
        newPart.paidKey = paidKey;
        bool hasLeftOldSeason = !participates;
        if (hasLeftOldSeason)
            newPart.leftAfter = leftAfter;
    }

    /// <summary>The end of the old season, or the start of the new one if that is earlier. This can only happen if the clock was wrong.</summary>
    string GetEndOfPossession(Season newSeason)
    {
        DateTime endOfOldSeason = newSeason.WithNumber(season).End;
        DateTime earlierTime = endOfOldSeason < newSeason.Start ? endOfOldSeason : newSeason.Start;
        return earlierTime.ToStringTime();
    }
}
