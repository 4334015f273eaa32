namespace Vellicor.LocalServer;

/// <summary>A season of a ranking.</summary>
readonly record struct Season(int Number, DateTime Start, DateTime End)
{
    /// <summary>Worlds begin in the middle of their history, so that earlier seasons can be looked at.</summary>
    public const int FirstNumber = 6;

    const int Week = 7;

    /// <summary>The season that runs at this time. All count from the Monday before the world's birth.</summary>
    public static Season GetAt(Realm realm, int days, DateTime time)
    {
        DateTime monday = realm.CreatedAt.Date.AddDays(-(((int)realm.CreatedAt.DayOfWeek + 6) % Week));
        int passed = (int)Math.Floor((time - monday).TotalDays / days);
        return new(FirstNumber + passed, monday.AddDays(passed * days), monday.AddDays((passed + 1) * days));
    }

    public static Season GetCurrent(Realm realm, ePvPType type) => GetAt(realm, GetDays(type), realm.Clock.Now);
    public static Season GetCurrent(Realm realm, eGuildBattleType type) => GetAt(realm, GetDays(type), realm.Clock.Now);
    public static Season GetCurrentOfIslands(Realm realm) => GetAt(realm, Week, realm.Clock.Now);

    /// <summary>An earlier or the same season, by its number.</summary>
    public Season WithNumber(int number)
    {
        TimeSpan back = (End - Start) * (Number - number);
        return new(number, Start - back, End - back);
    }

    /// <summary>The part that has passed, 0 to 1.</summary>
    public float GetElapsedRatio(DateTime time) => (float)Math.Clamp((time - Start) / (End - Start), 0.0, 1.0);

    static int GetDays(ePvPType type) => type == ePvPType.Season ? Week : 1;

    public static int GetDays(eGuildBattleType type) => type switch
    {
        eGuildBattleType.RepresentativeHero => 3,
        eGuildBattleType.Elite => 4,
        _ => Week,
    };
}
