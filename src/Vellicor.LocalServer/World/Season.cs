namespace Vellicor.LocalServer;

/// <summary>One season of a ranking, or of the islands.</summary>
readonly record struct Season(int Number, DateTime Start, DateTime End)
{
    /// <summary>The number of a new world's first season. The game can look up the five seasons before.</summary>
    public const int FirstNumber = 6;

    const int DaysPerWeek = 7;

    /// <summary>The season at a given time. Seasons follow each other from the Monday on or before the day on which the world was created.</summary>
    /// <param name="days">The length of each season.</param>
    public static Season GetAt(Realm realm, int days, DateTime time)
    {
        int daysSinceMonday = (realm.CreatedAt.DayOfWeek - DayOfWeek.Monday + DaysPerWeek) % DaysPerWeek;
        DateTime firstMonday = realm.CreatedAt.Date.AddDays(-daysSinceMonday);
        int index = (int)Math.Floor((time - firstMonday).TotalDays / days);
        return new Season(FirstNumber + index, firstMonday.AddDays(index * days), firstMonday.AddDays((index + 1) * days));
    }

    public static Season GetCurrent(Realm realm, ePvPType type) => GetAt(realm, GetLengthInDays(type), realm.Clock.Now);
    public static Season GetCurrent(Realm realm, eGuildBattleType type) => GetAt(realm, GetLengthInDays(type), realm.Clock.Now);
    public static Season GetCurrentOfIslands(Realm realm) => GetAt(realm, DaysPerWeek, realm.Clock.Now);

    /// <summary>Another season of the same ranking.</summary>
    public Season WithNumber(int number)
    {
        TimeSpan distance = (End - Start) * (Number - number);
        return new Season(number, Start - distance, End - distance);
    }

    /// <summary>How much of the season is over at a given time, from 0 to 1.</summary>
    public float GetElapsedRatio(DateTime time) => (float)Math.Clamp((time - Start) / (End - Start), 0.0, 1.0);

    static int GetLengthInDays(ePvPType type) => type == ePvPType.Season ? CommonDefinition.SEASON_PVP_DAY : CommonDefinition.DAILY_PVP_HOUR / ServerTimes.HoursPerDay;

    public static int GetLengthInDays(eGuildBattleType type) => type switch
    {
        eGuildBattleType.RepresentativeHero => CommonDefinition.GUILD_REPRESENTATIVE_BATTLE_SEASON_DAY,
        eGuildBattleType.Elite => CommonDefinition.GUILD_ELITE_BATTLE_SEASON_DAY,
        _ => DaysPerWeek,
    };
}
