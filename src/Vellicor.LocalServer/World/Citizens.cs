namespace Vellicor.LocalServer;

/// <summary>The other players of one main server, from the weakest to the strongest.</summary>
sealed class Citizens(Realm realm, int main)
{
    public const int Count = 3000;

    const int FirstNumber = 1000, NumbersPerServer = 1_000_000;

    public Realm Realm => realm;
    public int MainServer => main;

    /// <summary>The records of those whom a player's company has made faster, by user number.</summary>
    public Dictionary<int, int> RaisedRecords => field ??= Realm.Database
        .Read("SELECT user_no, stage FROM climber WHERE main = $1", row => (UserNo: row.GetInt32(0), Stage: row.GetInt32(1)), MainServer).ToDictionary(row => row.UserNo, row => row.Stage);

    public Citizen this[int index] => new(this, index);

    public IEnumerable<Citizen> All => Enumerable.Range(0, Count).Select(index => this[index]);

    public int GetUserNo(int index) => MainServer * NumbersPerServer + FirstNumber + index;

    public Citizen? Find(int userNo)
    {
        int index = userNo - GetUserNo(0);
        return index is >= 0 and < Count ? this[index] : null;
    }

    /// <summary>Citizens whose record lies next to a stage, the nearest first.</summary>
    public IEnumerable<Citizen> GetNearestTo(int stage) => All.OrderBy(citizen => MathF.Abs(MathF.Log((float)citizen.RecordStage / stage)));
}

/// <summary>Another player. Everything about them follows from their place in the row, the world's seed and the time.</summary>
readonly record struct Citizen(Citizens Citizens, int Index)
{
    static readonly string[] regions =
    [
        "kr", "kr", "kr", "kr", "us", "us", "jp", "jp", "cn", "tw", "de", "ru", "br", "pl", "es", "fr", "it", "id", "th", "vn", "tr", "gb", "ca", "ph",
        "dk", "se", "no", "nl",
    ];

    const int Portraits = 52, WakingHours = 16;
    const float WeakestRecord = 10f, Spread = 20_000f;

    /// <summary>So many live in the player's country.</summary>
    const float Compatriots = 0.6f;

    /// <summary>So many live by odd hours. The others get up between these.</summary>
    const float Owls = 0.15f;
    const int FirstUp = 6, LastUp = 9;

    /// <summary>How likely somebody who is awake comes within an hour.</summary>
    const float ByDay = 0.25f, InTheEvening = 0.5f;
    const int EveningBegins = 18;

    Realm Realm => Citizens.Realm;

    public int UserNo => Citizens.GetUserNo(Index);
    public string Nickname => CitizenNames.GetName(Index, first: new StableRandom(Realm.Seed, RandomSubject.Names, Citizens.MainServer).Below(CitizenNames.Count));
    public string Region => GetRandom(RandomSubject.Region, 1).Ratio < Compatriots ? Realm.Region : GetRandom(RandomSubject.Region).Pick(regions);
    public int Portrait => 1 + GetRandom(RandomSubject.Portrait).Below(Portraits);

    /// <summary>How much stronger or weaker than usual at the same stage.</summary>
    public float StrengthFactor => GetRandom(RandomSubject.Factor).Between(0.75f, 1.3f);

    /// <summary>The highest stage ever cleared.</summary>
    public int RecordStage => GetRecordStageAt(Realm.Clock.Now);

    public int GetRecordStageAt(DateTime time)
    {
        float atBirth = WeakestRecord * MathF.Pow(Spread, (Index + 0.5f) / Citizens.Count);
        float days = (float)(time - Realm.CreatedAt).TotalDays;
        int alone = (int)(atBirth * (1f + GetRandom(RandomSubject.Growth).Between(0.002f, 0.01f) * MathF.Max(days, 0f)));
        return Math.Max(alone, Citizens.RaisedRecords.GetValueOrDefault(UserNo));
    }

    /// <summary>Nobody falls back.</summary>
    public void RaiseRecordTo(int stage)
    {
        if (stage <= RecordStage)
            return;
        Citizens.RaisedRecords[UserNo] = stage;
        Realm.Database.Execute("INSERT INTO climber VALUES ($1, $2, $3) ON CONFLICT DO UPDATE SET stage = excluded.stage", Citizens.MainServer, UserNo, stage);
    }

    public int CurrentStage => GetStageAt(Realm.Clock.Now);

    /// <summary>The climb goes from 40 % of the record to all of it, then comes a rebirth.</summary>
    public int GetStageAt(DateTime time)
    {
        double hours = GetRandom(RandomSubject.Climb).Between(4f, 12f);
        double climbs = (time - Realm.CreatedAt).TotalHours / hours + GetRandom(RandomSubject.Climb, 1).Ratio;
        return Math.Max(1, (int)(GetRecordStageAt(time) * (0.4 + 0.6 * (climbs - Math.Floor(climbs)))));
    }

    /// <summary>
    /// Matches won and lost so far; more every day. Whoever has come far has been here for long. Equals meet, so that nobody wins or loses
    /// nearly all: also the first of a season has such a record.
    /// </summary>
    public (int Won, int Lost) MatchCounts
    {
        get
        {
            const float mostDays = 250f;
            float days = mostDays * MathF.Pow((float)Index / Citizens.Count, 2f) + (float)(Realm.Clock.Now - Realm.CreatedAt).TotalDays;
            float matches = days * GetRandom(RandomSubject.PvP, -1).Between(2f, 11f), won = GetRandom(RandomSubject.PvP, -2).Between(0.45f, 0.65f);
            return ((int)(matches * won), (int)(matches * (1f - won)));
        }
    }

    /// <summary>Hours for the guild. Most do little, a few a lot.</summary>
    public float ResearchHoursPerDay => 0.5f + 10f * MathF.Pow(GetRandom(RandomSubject.GuildWork).Ratio, 2f);

    /// <summary>How many have paid respect to them.</summary>
    public int RespectCount => (int)(60f * MathF.Pow(GetRandom(RandomSubject.Respect).Ratio, 4f) * Index / Citizens.Count);

    public int WakingHour =>
        GetRandom(RandomSubject.Waking, -1).Ratio < Owls ? GetRandom(RandomSubject.Waking).Below(24) : FirstUp + GetRandom(RandomSubject.Waking).Below(LastUp - FirstUp + 1);

    public DateTime LastSeen => GetLastSeenAt(Realm.Clock.Now);

    /// <summary>That very time, or the end of the last visit; at most a week before.</summary>
    public DateTime GetLastSeenAt(DateTime time)
    {
        const int mostHours = 24 * 7;
        DateTime hour = time.Date.AddHours(time.Hour), earliest = hour.AddHours(-mostHours);
        while (hour > earliest && (!StartsVisitIn(hour) || GetMomentIn(hour) > time))
            hour = hour.AddHours(-1);
        DateTime end = GetMomentIn(hour).AddHours(1);
        return end < time ? end : time;
    }

    /// <summary>Some miss hardly a day, others every third.</summary>
    public bool IsOnlineOn(DateTime day) => GetRandom(RandomSubject.Attendance, day.ToDayNumber()).Ratio < GetRandom(RandomSubject.Attendance, -1).Between(0.6f, 1f);

    /// <summary>Whoever comes stays for an hour.</summary>
    public bool IsOnlineAt(DateTime time)
    {
        DateTime hour = time.Date.AddHours(time.Hour), before = hour.AddHours(-1);
        return StartsVisitIn(hour) && GetMomentIn(hour) <= time || StartsVisitIn(before) && GetMomentIn(before).AddHours(1) > time;
    }

    /// <summary>The hours of a day in which this citizen comes.</summary>
    public IEnumerable<DateTime> GetVisitHours(DateTime day)
    {
        for (int hour = 0; hour < 24; hour++)
            if (StartsVisitIn(day.Date.AddHours(hour)))
                yield return day.Date.AddHours(hour);
    }

    /// <summary>Nobody does anything on the stroke of the hour.</summary>
    public DateTime GetMomentIn(DateTime hour) => hour.AddSeconds(1 + GetRandom(RandomSubject.Attendance, hour.Ticks).Below(3599));

    /// <summary>The first moment from this one on in which this citizen is here; at most two days later.</summary>
    public DateTime GetNextVisit(DateTime time)
    {
        const int mostHours = 48;
        if (IsOnlineAt(time))
            return time;
        DateTime first = time.Date.AddHours(time.Hour), hour = first;
        while (hour < first.AddHours(mostHours) && (!StartsVisitIn(hour) || GetMomentIn(hour) < time))
            hour = hour.AddHours(1);
        return GetMomentIn(hour);
    }

    public StableRandom GetRandom(RandomSubject subject, long when = 0) => new(Realm.Seed, subject, UserNo, when);

    bool StartsVisitIn(DateTime hour)
    {
        float likely = hour.Hour >= EveningBegins ? InTheEvening : ByDay;
        return (hour.Hour - WakingHour + 24) % 24 < WakingHours && GetRandom(RandomSubject.Waking, hour.Ticks).Ratio < likely && IsOnlineOn(hour);
    }
}
