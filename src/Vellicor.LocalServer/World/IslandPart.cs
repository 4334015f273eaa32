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

    /// <summary>The island that the player holds or has held last; 0 for none.</summary>
    public int level;

    /// <summary>When the player took that island.</summary>
    public string since = "";

    /// <summary>When the player lost that island. Empty as long as the player holds it.</summary>
    public string lostAt = "";

    /// <summary>When the season's free shield ends, which protects the island.</summary>
    public string shieldEnd = "";

    /// <summary>The time up to which attacks on the island have been calculated.</summary>
    public string lookedAt = "";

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

    /// <summary>The highest power that the player's team had ever had when the holders of the islands were chosen.</summary>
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
