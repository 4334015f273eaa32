namespace Vellicor.LocalServer;

/// <summary>How a player does against others: stored, because they were fought for.</summary>
sealed class Standing
{
    public const int StartRating = 1000;
    const int SeasonsKept = 6;

    public int won, lost;
    /// <summary>Of the seasons that have ended.</summary>
    public eRankGrade best;
    public List<SeasonResult> results = [];

    public SeasonResult? FindResult(ePvPType type, int season) => results.Find(result => result.type == type && result.season == season);

    /// <summary>Counts a match, or takes it back.</summary>
    public void AddMatch(ePvPType type, int season, eBattleResult result, int times = 1)
    {
        bool isWin = result == eBattleResult.Win;
        if (isWin)
            won += times;
        else
            lost += times;
        if (FindResult(type, season) is not { } current)
        {
            results.Add(current = new SeasonResult { type = type, season = season, rating = StartRating });
            if (results.Count(other => other.type == type) > SeasonsKept)
                results.Remove(results.First(other => other.type == type));
        }
        current.rating = Math.Max(0, current.rating + times * (isWin ? CommonDefinition.PVP_WIN_RATING : -CommonDefinition.PVP_LOSE_RATING));
    }
}

sealed class SeasonResult
{
    public ePvPType type;
    public int season;
    public int rating;
}
