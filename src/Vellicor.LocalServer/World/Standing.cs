namespace Vellicor.LocalServer;

/// <summary>The player's results in matches against others. The database knows the class and its fields by their names.</summary>
sealed class Standing
{
    /// <summary>The rating with which everybody enters a ranking.</summary>
    public const int StartRating = 1000;

    /// <summary>How many seasons of each ranking are remembered.</summary>
    const int MaxSeasons = 6;

    public int won;
    public int lost;

    /// <summary>The best grade of all seasons that have ended.</summary>
    public eRankGrade best;

    public List<SeasonResult> results = [];

    public SeasonResult? FindResult(ePvPType type, int season) => results.Find(result => result.type == type && result.season == season);

    /// <summary>Adds a match to the counts and to the rating of its season.</summary>
    /// <param name="times">-1 takes back a match that was counted before.</param>
    public void AddMatch(ePvPType type, int season, eBattleResult result, int times = 1)
    {
        bool isWin = result == eBattleResult.Win;
        if (isWin)
            won += times;
        else
            lost += times;

        SeasonResult seasonResult = FindResult(type, season) ?? AddSeason(type, season);
        int ratingChange = isWin ? CommonDefinition.PVP_WIN_RATING : -CommonDefinition.PVP_LOSE_RATING;
        seasonResult.rating = Math.Max(0, seasonResult.rating + times * ratingChange);
    }

    /// <summary>Adds a season in which the player had no match yet, and forgets the oldest one of the same ranking if there are too many.</summary>
    SeasonResult AddSeason(ePvPType type, int season)
    {
        var added = new SeasonResult { type = type, season = season, rating = StartRating };
        results.Add(added);
        if (results.Count(result => result.type == type) > MaxSeasons)
            results.Remove(results.First(result => result.type == type));
        return added;
    }
}

/// <summary>The player's rating in one season of a ranking.</summary>
sealed class SeasonResult
{
    public ePvPType type;
    public int season;
    public int rating;
}
