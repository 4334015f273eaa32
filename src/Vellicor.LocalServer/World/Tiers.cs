namespace Vellicor.LocalServer;

/// <summary>Divides the ranks of a ranking into ten tiers. Tier 1 is the best. Grades and rewards follow from the tier.</summary>
/// <param name="lastRanks">The last rank of each of the first nine tiers. All further ranks belong to the tenth.</param>
sealed class Tiers(params int[] lastRanks)
{
    public static readonly Tiers ForGuilds = new(1, 3, 8, 15, 25, 35, 50, 70, 100);

    public int GetTier(int rank) => 1 + lastRanks.Count(lastRank => lastRank < rank);

    public eRankGrade GetGrade(int rank) => eRankGrade.Challenger + 1 - GetTier(rank);
}
