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

    public void AddWin(ePvPType type, int season)
    {
        won++;
        ChangeRating(type, season, CommonDefinition.PVP_WIN_RATING);
    }

    public void AddDefeat(ePvPType type, int season)
    {
        lost++;
        ChangeRating(type, season, -CommonDefinition.PVP_LOSE_RATING);
    }

    /// <summary>Undoes <see cref="AddDefeat"/> for a match that was counted as lost too early.</summary>
    public void RemoveDefeat(ePvPType type, int season)
    {
        lost--;
        ChangeRating(type, season, CommonDefinition.PVP_LOSE_RATING);
    }

    void ChangeRating(ePvPType type, int season, int change)
    {
        SeasonResult seasonResult = FindResult(type, season) ?? AddSeason(type, season);
        seasonResult.rating = Math.Max(0, seasonResult.rating + change);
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
