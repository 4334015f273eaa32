namespace Vellicor.LocalServer;

/// <summary>The other players of one main server, from the weakest to the strongest.</summary>
sealed class Citizens(Realm realm, int main)
{
    public const int Count = 3000;

    const int FirstNumber = 1000, NumbersPerServer = 1_000_000;

    public Realm Realm => realm;
    public int Main => main;

    /// <summary>The records of those whom a player's company has made faster, by user number.</summary>
    public Dictionary<int, int> Climbers => field ??= Realm.Data
        .Read("SELECT user_no, stage FROM climber WHERE main = $1", row => (UserNo: row.GetInt32(0), Stage: row.GetInt32(1)), Main).ToDictionary(row => row.UserNo, row => row.Stage);

    public Citizen this[int index] => new(this, index);

    public IEnumerable<Citizen> All => Enumerable.Range(0, Count).Select(index => this[index]);

    public int NumberOf(int index) => Main * NumbersPerServer + FirstNumber + index;

    public Citizen? Find(int userNo)
    {
        int index = userNo - NumberOf(0);
        return index is >= 0 and < Count ? this[index] : null;
    }

    /// <summary>Citizens whose record lies next to a stage, the nearest first.</summary>
    public IEnumerable<Citizen> Around(int stage) => All.OrderBy(citizen => MathF.Abs(MathF.Log((float)citizen.RecordStage / stage)));
}

/// <summary>Another player. Everything about them follows from their place in the row, the world's seed and the time.</summary>
readonly record struct Citizen(Citizens People, int Index)
{
    static readonly string[] regions =
    [
        "kr", "kr", "kr", "kr", "us", "us", "jp", "jp", "cn", "tw", "de", "ru", "br", "pl", "es", "fr", "it", "id", "th", "vn", "tr", "gb", "ca", "ph",
        "dk", "se", "no", "nl",
    ];

    const int Portraits = 52, WakingHours = 16;
    const float WeakestRecord = 10f, Spread = 20_000f;

    Realm Realm => People.Realm;

    public int No => People.NumberOf(Index);
    public string Nickname => CitizenNames.Of(Index, first: new Draw(Realm.Seed, Subject.Names, People.Main).Below(CitizenNames.Count));
    public string Region => Draw(Subject.Region).Of(regions);
    public int Portrait => 1 + Draw(Subject.Portrait).Below(Portraits);

    /// <summary>How much stronger or weaker than usual at the same stage.</summary>
    public float Factor => Draw(Subject.Factor).Between(0.75f, 1.3f);

    /// <summary>The highest stage ever cleared.</summary>
    public int RecordStage => RecordStageAt(Realm.Clock.Now);

    public int RecordStageAt(DateTime time)
    {
        float atBirth = WeakestRecord * MathF.Pow(Spread, (Index + 0.5f) / Citizens.Count);
        float days = (float)(time - Realm.Birth).TotalDays;
        int alone = (int)(atBirth * (1f + Draw(Subject.Growth).Between(0.002f, 0.01f) * MathF.Max(days, 0f)));
        return Math.Max(alone, People.Climbers.GetValueOrDefault(No));
    }

    /// <summary>Nobody falls back.</summary>
    public void ClimbTo(int stage)
    {
        if (stage <= RecordStage)
            return;
        People.Climbers[No] = stage;
        Realm.Data.Execute("INSERT INTO climber VALUES ($1, $2, $3) ON CONFLICT DO UPDATE SET stage = excluded.stage", People.Main, No, stage);
    }

    public int Stage => StageAt(Realm.Clock.Now);

    /// <summary>The climb goes from 40 % of the record to all of it, then comes a rebirth.</summary>
    public int StageAt(DateTime time)
    {
        double hours = Draw(Subject.Climb).Between(4f, 12f);
        double climbs = (time - Realm.Birth).TotalHours / hours + Draw(Subject.Climb, 1).Share;
        return Math.Max(1, (int)(RecordStageAt(time) * (0.4 + 0.6 * (climbs - Math.Floor(climbs)))));
    }

    /// <summary>Matches won and lost so far; more every day.</summary>
    public (int Won, int Lost) Battles
    {
        get
        {
            const int daysBefore = 150;
            float days = daysBefore + (float)(Realm.Clock.Now - Realm.Birth).TotalDays;
            return ((int)(days * Draw(Subject.PvP, -1).Between(1f, 6f)), (int)(days * Draw(Subject.PvP, -2).Between(1f, 5f)));
        }
    }

    /// <summary>Hours for the guild. Most do little, a few a lot.</summary>
    public float ResearchPerDay => 0.5f + 10f * MathF.Pow(Draw(Subject.GuildWork).Share, 2f);

    /// <summary>How many have paid respect to them.</summary>
    public int Respects => (int)(60f * MathF.Pow(Draw(Subject.Respect).Share, 4f) * Index / Citizens.Count);

    public int WakingHour => Draw(Subject.Waking).Below(24);

    public bool IsAwakeAt(DateTime time) => HoursSinceWaking(time) < WakingHours;

    /// <summary>Awake people have just been here, the others when they went to sleep.</summary>
    public DateTime LastSeen
    {
        get
        {
            DateTime now = Realm.Clock.Now;
            return IsAwakeAt(now) ? now.AddMinutes(-Draw(Subject.Waking, now.Hour).Below(15)) : now.AddHours(WakingHours - HoursSinceWaking(now));
        }
    }

    public bool IsHereOn(DateTime day) => Draw(Subject.Attendance, day.DayNumber()).Share < 0.8f;

    public Draw Draw(Subject subject, long when = 0) => new(Realm.Seed, subject, No, when);

    double HoursSinceWaking(DateTime time) => (time.TimeOfDay.TotalHours - WakingHour + 24) % 24;
}
