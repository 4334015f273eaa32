namespace Vellicor.LocalServer;

/// <summary>
/// A player whom the local server simulates. Nearly everything about such a player follows from the index, the seed of the world and the time, and isn't
/// stored.
/// </summary>
/// <param name="Index">From 0 to <see cref="Citizens.Count"/> - 1. When the world is created, the simulated player with the index 0 has cleared the fewest
/// stages on a main server, and the last one the most.</param>
readonly partial record struct Citizen(Citizens Citizens, int Index)
{
    /// <summary>
    /// The countries of simulated players who don't live in the player's country. A country that is listed several times is chosen more often.
    /// </summary>
    static readonly string[] regions =
    [
        "kr", "kr", "kr", "kr", "us", "us", "jp", "jp", "cn", "tw", "de", "ru", "br", "pl", "es", "fr", "it", "id", "th", "vn", "tr", "gb", "ca", "ph",
        "dk", "se", "no", "nl",
    ];

    /// <summary>At least this fraction of simulated players lives in the player's country.</summary>
    const float CompatriotRatio = 0.6f;

    const int PortraitCount = 52;

    /// <summary>The highest stage of the weakest simulated player when the world is created.</summary>
    const float StartStageOfWeakest = 10f;

    /// <summary>When the world is created, the highest stage of the strongest simulated player is this many times that of the weakest one.</summary>
    const float StartStageSpread = 20_000f;

    /// <summary>
    /// After a rebirth, a simulated player begins at the first ratio of the highest stage, and climbs the second one until the next rebirth.
    /// </summary>
    const double FirstStageRatio = 0.4, ClimbedRatio = 0.6;

    Realm Realm => Citizens.Realm;

    public int MainServer => Citizens.MainServer;
    public int UserNo => Citizens.GetUserNo(Index);

    public string Nickname
    {
        get
        {
            int firstNameIndex = new StableRandom(Realm.Seed, RandomSubject.Names, MainServer).GetInt(CitizenNames.Count);
            return CitizenNames.GetName(Index, firstNameIndex);
        }
    }

    /// <summary>The simulated player's country, as two lower-case letters.</summary>
    public string Region
    {
        get
        {
            bool isCompatriot = GetRandom(RandomSubject.Region, salt: 1).GetBool(CompatriotRatio);
            return isCompatriot ? Realm.Region : GetRandom(RandomSubject.Region).Pick(regions);
        }
    }

    public int Portrait => 1 + GetRandom(RandomSubject.Portrait).GetInt(PortraitCount);

    /// <summary>How strong the simulated player's team is, compared with what is usual at the same highest stage.</summary>
    public float StrengthFactor => GetRandom(RandomSubject.Factor).GetFloat(0.75f, 1.3f);

    /// <summary>The highest stage that the simulated player has ever cleared.</summary>
    public int HighestStage => GetHighestStageAt(Realm.Clock.Now);

    /// <summary>The highest stage that the simulated player had cleared at a given time. It grows by 0.2 to 1 percent of its first value each day.</summary>
    public int GetHighestStageAt(DateTime time)
    {
        float startStage = StartStageOfWeakest * MathF.Pow(StartStageSpread, (Index + 0.5f) / Citizens.Count);
        float days = (float)(time - Realm.CreatedAt).TotalDays;
        float growthPerDay = GetRandom(RandomSubject.Growth).GetFloat(0.002f, 0.01f);
        int usualHighestStage = (int)(startStage * (1f + growthPerDay * MathF.Max(days, 0f)));
        return Math.Max(usualHighestStage, Citizens.RaisedHighestStages.GetValueOrDefault(UserNo));
    }

    /// <summary>Raises the highest stage to the given one for good. Does nothing if it is higher already.</summary>
    public void RaiseHighestStageTo(int stage)
    {
        if (stage <= HighestStage)
            return;
        Citizens.RaisedHighestStages[UserNo] = stage;
        Realm.Database.Execute("INSERT INTO climber VALUES ($1, $2, $3) ON CONFLICT DO UPDATE SET stage = excluded.stage", MainServer, UserNo, stage);
    }

    public int CurrentStage => GetStageAt(Realm.Clock.Now);

    double HoursBetweenRebirths => GetRandom(RandomSubject.Climb).GetFloat(4f, 12f);

    /// <summary>
    /// The stage on which the simulated player fights at a time. After each rebirth, this is 40 percent of the highest stage. It rises until the highest stage
    /// is reached after 4 to 12 hours, and then the next rebirth follows.
    /// </summary>
    public int GetStageAt(DateTime time)
    {
        double rebirths = (time - Realm.CreatedAt).TotalHours / HoursBetweenRebirths + GetRandom(RandomSubject.Climb, salt: 1).GetFloat();
        double progressSinceRebirth = rebirths - Math.Floor(rebirths);
        return Math.Max(1, (int)(GetHighestStageAt(time) * (FirstStageRatio + ClimbedRatio * progressSinceRebirth)));
    }

    /// <summary>
    /// About how many stages the simulated player climbs in this time. Those between two rebirths are the most that it returns, however long the time is.
    /// </summary>
    public int GetClimbedStages(TimeSpan time)
    {
        double rebirths = Math.Clamp(time.TotalHours / HoursBetweenRebirths, 0.0, 1.0);
        return (int)(HighestStage * ClimbedRatio * rebirths);
    }

    /// <summary>
    /// How many matches the simulated player has won and lost so far. Strong players have fought more matches. Opponents are equally strong, so everybody wins
    /// about half of the matches, even the leader of a ranking.
    /// </summary>
    public (int Won, int Lost) MatchCounts
    {
        get
        {
            const int saltOfFrequency = -1, saltOfSkill = -2;
            const float maxDaysBefore = 250f;
            float daysBefore = maxDaysBefore * MathF.Pow((float)Index / Citizens.Count, 2f);
            float days = daysBefore + (float)(Realm.Clock.Now - Realm.CreatedAt).TotalDays;
            float matchesPerDay = GetRandom(RandomSubject.PvP, saltOfFrequency).GetFloat(2f, 11f);
            float matches = days * matchesPerDay;
            float winRatio = GetRandom(RandomSubject.PvP, saltOfSkill).GetFloat(0.45f, 0.65f);
            return ((int)(matches * winRatio), (int)(matches * (1f - winRatio)));
        }
    }

    /// <summary>Hours of research that the simulated player does each day in a guild without real players. Most do little, and a few do a lot.</summary>
    public float ResearchHoursPerDay => 0.5f + 10f * MathF.Pow(GetRandom(RandomSubject.GuildWork).GetFloat(), 2f);

    public int RespectCount => (int)(60f * MathF.Pow(GetRandom(RandomSubject.Respect).GetFloat(), 4f) * Index / Citizens.Count);

    /// <summary>A random value that always stays the same for this simulated player.</summary>
    /// <param name="salt">With another salt, the same subject gets another value.</param>
    public StableRandom GetRandom(RandomSubject subject, long salt = 0) => new(Realm.Seed, subject, UserNo, salt);
}
