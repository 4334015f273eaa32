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

    public SeasonResult? FindResult(ePvPType type, int seasonNumber) => results.Find(result => result.type == type && result.season == seasonNumber);

    public void AddWin(ePvPType type, int seasonNumber)
    {
        won++;
        ChangeRating(type, seasonNumber, CommonDefinition.PVP_WIN_RATING);
    }

    public void AddDefeat(ePvPType type, int seasonNumber)
    {
        lost++;
        ChangeRating(type, seasonNumber, -CommonDefinition.PVP_LOSE_RATING);
    }

    /// <summary>Undoes <see cref="AddDefeat"/> for a match that was counted as lost too early.</summary>
    public void RemoveDefeat(ePvPType type, int seasonNumber)
    {
        lost--;
        ChangeRating(type, seasonNumber, CommonDefinition.PVP_LOSE_RATING);
    }

    void ChangeRating(ePvPType type, int seasonNumber, int change)
    {
        SeasonResult seasonResult = FindResult(type, seasonNumber) ?? AddSeason(type, seasonNumber);
        seasonResult.rating = Math.Max(0, seasonResult.rating + change);
    }

    /// <summary>Adds a season in which the player had no match yet, and forgets the oldest one of the same ranking if there are too many.</summary>
    SeasonResult AddSeason(ePvPType type, int seasonNumber)
    {
        var added = new SeasonResult { type = type, season = seasonNumber, rating = StartRating };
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
