namespace Vellicor.LocalServer;

/// <summary>The ten tiers of a ranking, from 1 on. Grades and rewards go by them.</summary>
/// <param name="lastPlaces">Where each tier ends; the tenth takes all others.</param>
sealed class Tiers(params int[] lastPlaces)
{
    public static readonly Tiers ForGuilds = new(1, 3, 8, 15, 25, 35, 50, 70, 100);

    public int GetTier(int place) => 1 + lastPlaces.Count(last => last < place);

    public eRankGrade GetGrade(int place) => eRankGrade.Challenger + 1 - GetTier(place);
}
