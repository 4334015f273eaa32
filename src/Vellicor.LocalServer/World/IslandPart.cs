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
    /// The number of the latest save that doesn't contain the player's last battle. 0 if that battle was won, or if its ticket was given back.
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

    public bool HoldsPlaceOn(int islandLevel) => HoldsIsland && level == islandLevel;

    public void SetBoughtTickets(int forBattles, int forLeaving)
    {
        boughtBattles = forBattles;
        boughtCancels = forLeaving;
    }

    public void AddTicketsForBattles(bool areBought, int count)
    {
        if (areBought)
            boughtBattles += count;
        else
            freeBattles += count;
    }

    public void AddTicketsForLeaving(bool areBought, int count)
    {
        if (areBought)
            boughtCancels += count;
        else
            freeCancels += count;
    }

    /// <summary>Whether the last battle that the player has paid for wasn't won, and its ticket wasn't given back.</summary>
    bool HasOpenBattle => paidAfter != 0;

    public bool HasLeftWithBoughtTicket => leftAfter != 0 && !participates;

    /// <summary>
    /// Whether the game has saved since the player paid for the last battle. Also true if that battle was won or its ticket was given back, because
    /// <see cref="paidAfter"/> is 0 then.
    /// </summary>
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
    /// Called when the player leaves the season. If a bought ticket was used, stores the number of the newest save, which still contains the ticket. If the
    /// game is closed before it saves again, the server subtracts the ticket at the next start.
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
    public bool IsLastBattleMissingInSave(int newestSaveId) => HasOpenBattle && !HasSavedSinceBattle(newestSaveId);

    public bool IsLastBattleStartedBy(string idempotencyKey) => HasOpenBattle && paidKey == idempotencyKey;

    /// <summary>
    /// Called when the newest save doesn't contain the last battle, because the game never learned that the battle had started. Stores the save's number, so
    /// that the server can give the ticket back.
    /// </summary>
    public void MarkLastBattleMissingInSave(int newestSaveId) => paidAfter = newestSaveId;

    /// <summary>
    /// Stores the time of an attack on the player's island, and whether the island was lost. The server calculates further attacks from this time on.
    /// </summary>
    public void NoteAttack(DateTime time, bool isIslandLost)
    {
        lookedAt = time.ToStringTime();
        if (isIslandLost)
            lostAt = lookedAt;
    }

    /// <summary>
    /// Called when the player has won the last battle, or has got its ticket back. After that, the server doesn't give the ticket back any more.
    /// </summary>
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
        newPart.freeCancels = Islands.FreeTicketsForLeavingPerSeason;
    }

    void CopyIslandAsLostTo(IslandPart newPart, Season newSeason)
    {
        newPart.level = level;
        newPart.since = since;
        newPart.lostAt = HoldsIsland ? GetEndOfPossession(newSeason) : lostAt;
    }

    /// <summary>
    /// Copies to the new season which tickets were used for the last battle and for leaving the old season. With this, the server can correct the player's
    /// tickets if the game was closed before it saved.
    /// </summary>
    void CopyUnsavedPaymentsTo(IslandPart newPart)
    {
        int saveIdBeforeOpenBattle = paidAfter;
        newPart.NoteBattle(saveIdBeforeOpenBattle, idempotencyKey: paidKey, usedBoughtTicket: paidBought);
        bool hasLeftOldSeason = !participates;
        int saveIdBeforePaidLeaving = leftAfter;
        if (hasLeftOldSeason)
            newPart.leftAfter = saveIdBeforePaidLeaving;
    }

    /// <summary>The end of the old season, or the start of the new one if that is earlier. This can only happen if the clock was wrong.</summary>
    string GetEndOfPossession(Season newSeason)
    {
        DateTime endOfOldSeason = newSeason.WithNumber(season).End;
        DateTime earlierTime = endOfOldSeason < newSeason.Start ? endOfOldSeason : newSeason.Start;
        return earlierTime.ToStringTime();
    }
}
