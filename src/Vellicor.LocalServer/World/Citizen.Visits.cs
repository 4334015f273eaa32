namespace Vellicor.LocalServer;

/// <summary>When a simulated player is online. A visit begins at some moment within an hour and lasts for 60 minutes.</summary>
readonly partial record struct Citizen
{
    const int WakingHours = 16;

    /// <summary>The fraction of simulated players who get up at any hour of the day. All others get up in the morning.</summary>
    const float OddHoursRatio = 0.15f;

    const int EarliestMorningHour = 6;
    const int LatestMorningHour = 9;

    /// <summary>The hour from which simulated players are online more often.</summary>
    const int EveningHour = 18;

    /// <summary>
    /// The probability that a visit begins within an hour in which the simulated player is awake. From <see cref="EveningHour"/> on,
    /// <see cref="EveningVisitProbability"/> applies.
    /// </summary>
    const float DaytimeVisitProbability = 0.25f;
    const float EveningVisitProbability = 0.5f;

    /// <summary>The hour in which the simulated player gets up, from 0 to 23.</summary>
    public int WakingHour
    {
        get
        {
            const int saltOfOddHours = -1;
            StableRandom hourRandom = GetRandom(RandomSubject.Waking);
            bool hasOddHours = GetRandom(RandomSubject.Waking, saltOfOddHours).GetBool(OddHoursRatio);
            return hasOddHours
                ? hourRandom.GetInt(ServerTimes.HoursPerDay)
                : EarliestMorningHour + hourRandom.GetInt(LatestMorningHour - EarliestMorningHour + 1);
        }
    }

    /// <summary>The end of the latest visit, or the present time during a visit.</summary>
    public DateTime LastSeen => GetLastSeenAt(Realm.Clock.Now);

    /// <summary>The end of the latest visit before a time, or that time itself if it lies within a visit. Searches one week.</summary>
    public DateTime GetLastSeenAt(DateTime time)
    {
        DateTime endOfLastVisit = FindLastVisitStart(time).AddHours(1);
        return endOfLastVisit < time ? endOfLastVisit : time;
    }

    /// <summary>When the latest visit before a time began. If there was none within a week, a time just before that week.</summary>
    DateTime FindLastVisitStart(DateTime time)
    {
        const int maxHours = 7 * ServerTimes.HoursPerDay;
        DateTime presentHour = GetStartOfHour(time);
        for (int hoursAgo = 0; hoursAgo < maxHours; hoursAgo++)
        {
            DateTime? visitStart = FindVisitStartIn(presentHour.AddHours(-hoursAgo));
            if (visitStart <= time)
                return visitStart.Value;
        }
        DateTime assumedVisitStart = GetActionTimeIn(presentHour.AddHours(-maxHours));
        return assumedVisitStart;
    }

    /// <summary>Whether the simulated player plays at all on a day. Some are online nearly every day, others miss every third day.</summary>
    public bool IsOnlineOn(DateTime day)
    {
        const int saltOfProbability = -1;    // those of days are positive
        float probability = GetRandom(RandomSubject.Attendance, saltOfProbability).GetFloat(0.6f, 1f);
        return GetRandom(RandomSubject.Attendance, day.ToDayNumber()).GetBool(probability);
    }

    public bool IsOnlineAt(DateTime time)
    {
        DateTime hour = GetStartOfHour(time);
        bool hasComeInThisHour = FindVisitStartIn(hour) <= time;
        if (hasComeInThisHour)
            return true;
        DateTime? endOfVisitFromPreviousHour = FindVisitStartIn(hour.AddHours(-1))?.AddHours(1);
        return endOfVisitFromPreviousHour > time;
    }

    /// <summary>The hours of a day in which the simulated player comes online. Each result is the start of such an hour.</summary>
    public IEnumerable<DateTime> GetVisitHours(DateTime day)
    {
        for (int hour = 0; hour < ServerTimes.HoursPerDay; hour++)
            if (StartsVisitIn(day.Date.AddHours(hour)))
                yield return day.Date.AddHours(hour);
    }

    public IEnumerable<DateTime> GetVisitStarts(DateTime day) => GetVisitHours(day).Select(GetActionTimeIn);

    /// <summary>The time within an hour at which the simulated player does what is to be done in that hour, such as coming online.</summary>
    public DateTime GetActionTimeIn(DateTime hour) => hour.AddSeconds(1 + GetRandom(RandomSubject.Attendance, hour.Ticks).GetInt(ServerTimes.SecondsPerHour - 1));

    /// <summary>
    /// When the simulated player is next online: at the given time if it lies within a visit, else when the next visit begins. Searches two days.
    /// </summary>
    public DateTime GetNextVisit(DateTime time)
    {
        const int maxHours = 2 * ServerTimes.HoursPerDay;
        if (IsOnlineAt(time))
            return time;

        DateTime presentHour = GetStartOfHour(time);
        for (int hoursAhead = 0; hoursAhead < maxHours; hoursAhead++)
        {
            DateTime? visitStart = FindVisitStartIn(presentHour.AddHours(hoursAhead));
            if (visitStart >= time)
                return visitStart.Value;
        }
        DateTime assumedVisitStart = GetActionTimeIn(presentHour.AddHours(maxHours));
        return assumedVisitStart;
    }

    /// <summary>The start of the visit that begins within the given hour, or null if none does.</summary>
    DateTime? FindVisitStartIn(DateTime hour) => StartsVisitIn(hour) ? GetActionTimeIn(hour) : null;

    bool StartsVisitIn(DateTime hour)
    {
        int hoursSinceWaking = (hour.Hour - WakingHour + ServerTimes.HoursPerDay) % ServerTimes.HoursPerDay;
        if (hoursSinceWaking >= WakingHours)
            return false;
        float probability = hour.Hour >= EveningHour ? EveningVisitProbability : DaytimeVisitProbability;
        return GetRandom(RandomSubject.Waking, hour.Ticks).GetBool(probability) && IsOnlineOn(hour);
    }

    static DateTime GetStartOfHour(DateTime time) => time.Date.AddHours(time.Hour);
}
