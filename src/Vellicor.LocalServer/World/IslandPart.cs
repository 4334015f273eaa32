namespace Vellicor.LocalServer;

/// <summary>The player's part in a season of the islands. The database knows the class and its fields by their names.</summary>
sealed class IslandPart
{
    /// <summary>The number of the season; the day for which free battle tickets were given; and how many tickets of each kind are left.</summary>
    public int season, ticketDay, freeBattles, freeCancels, boughtBattles, boughtCancels;

    /// <summary>Whether the player takes part in the season, and has already got its free shield.</summary>
    public bool participates, hadShield;

    /// <summary>The island that the player holds or has held last; 0 for none.</summary>
    public int level;

    /// <summary>
    /// When the player took the island and lost it, when its free shield ends, and up to which time attacks on it have been calculated. Empty for never.
    /// </summary>
    public string since = "", lostAt = "", shieldEnd = "", lookedAt = "";

    /// <summary>
    /// The islands on which the player has started a battle against monsters. There can be several, if the game never got the answer to a request.
    /// </summary>
    public List<int> fights = [];

    /// <summary>Whether a bought ticket was used for the last battle.</summary>
    public bool paidBought;

    /// <summary>The newest save at the start of the last battle. 0 if that battle was won, or if the game has ended before it could save the battle.</summary>
    public int paidAfter;

    /// <summary>The idempotency key of the request that started the last battle.</summary>
    public string paidKey = "";

    /// <summary>The newest save when the player left the season with a bought ticket; 0 if a free one was used.</summary>
    public int leftAfter;

    /// <summary>The citizens who hold places in this season, the strongest first. Empty until the player looks at them.</summary>
    public List<int> holders = [];

    /// <summary>The best power of the player's team when the holders were chosen.</summary>
    public long power;

    /// <summary>Whether the player has taken part or fought in this season. From then on, the holders stay the same.</summary>
    public bool hasBegun;

    /// <summary>Holders whom the player has defeated.</summary>
    public List<int> thrownOut = [];

    public bool HoldsIsland => level != 0 && lostAt.Length == 0;

    /// <summary>
    /// The player's part in a new season. Tickets stay, and the player can still fetch what the island has produced until the end of the old season.
    /// </summary>
    public IslandPart StartSeason(Season newSeason) => new()
    {
        season = newSeason.Number,
        boughtBattles = boughtBattles,
        boughtCancels = boughtCancels,
        ticketDay = ticketDay,
        freeBattles = freeBattles,
        freeCancels = Islands.FreeCancelTickets,
        level = level,
        since = since,
        lostAt = HoldsIsland ? GetEndOfPossession(newSeason) : lostAt,
        paidBought = paidBought,
        paidAfter = paidAfter,
        paidKey = paidKey,
        leftAfter = participates ? 0 : leftAfter,
    };

    /// <summary>The end of the old season. It can lie in the future if the clock was wrong; then the start of the new season counts.</summary>
    string GetEndOfPossession(Season newSeason)
    {
        DateTime endOfOldSeason = newSeason.WithNumber(season).End;
        DateTime earlierTime = endOfOldSeason < newSeason.Start ? endOfOldSeason : newSeason.Start;
        return earlierTime.ToStringTime();
    }
}
