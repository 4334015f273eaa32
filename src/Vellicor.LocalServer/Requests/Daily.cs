namespace Vellicor.LocalServer;

/// <summary>
/// When the player last did what can be done once a day or once within some hours. The database knows the class and its fields by their names.
/// </summary>
sealed class Daily
{
    /// <summary>The number of days that <see cref="cameOn"/> contains at most. Older ones are forgotten.</summary>
    const int MaxAttendanceDays = 30;

    /// <summary>The number of the day on which the player last paid respect to somebody.</summary>
    public int respectedOn;

    /// <summary>The numbers of the days on which the player was here.</summary>
    public List<int> cameOn = [];

    /// <summary>The days of <see cref="cameOn"/> for which the player hasn't claimed the attendance reward yet.</summary>
    public List<int> unrewardedDays = [];

    /// <summary>When the player got the last gift. Empty for never.</summary>
    public string lastGift = "";

    /// <summary>When the player watched the last rewarded video. Empty for never.</summary>
    public string lastAd = "";

    public bool hasUsedCoupon;

    /// <summary>
    /// The days on which the player has led the season, with the time of day from which the player led. For example, 739000.5 is noon on the day with the
    /// number 739000.
    /// </summary>
    public List<double> ledOn = [];

    /// <summary>Notes that the player is here on a day. This gives him the right to the day's reward, but only once.</summary>
    public void AddAttendance(int day)
    {
        if (cameOn.Contains(day))
            return;
        cameOn = [.. cameOn.Append(day).TakeLast(MaxAttendanceDays)];
        unrewardedDays.Add(day);
    }

    /// <summary>The number of days in a row on which the player was here, up to the given one.</summary>
    public int CountDaysInRow(int lastDay)
    {
        int firstDay = lastDay;
        while (cameOn.Contains(firstDay - 1))
            firstDay--;
        return lastDay - firstDay + 1;
    }

    public bool HasLedOn(DateTime day) => ledOn.Exists(startOfLead => (int)startOfLead == day.ToDayNumber());

    /// <summary>Notes that the player leads the season from a time on until the end of that day.</summary>
    public void AddLead(DateTime since) => ledOn.Add((double)since.Ticks / TimeSpan.TicksPerDay);

    /// <summary>
    /// Stores that the player has just claimed a reward that is given only once, or only once within some time. The game itself hands it over.
    /// </summary>
    /// <param name="noteClaim">Changes the field that remembers the claim.</param>
    public static void StoreClaim(RequestContext context, Action<Daily> noteClaim)
    {
        var daily = State.Read<Daily>(context);
        noteClaim(daily);
        State.Write(context, daily);
    }
}
