namespace Vellicor.LocalServer;

/// <summary>
/// When the player last did what can be done once a day or once within some hours. The database knows the class and its fields by their names.
/// </summary>
sealed class Daily
{
    /// <summary>The number of days with an attendance reward that are stored. Older ones are forgotten.</summary>
    const int MaxAttendanceDays = 30;

    /// <summary>The number of the day on which the player last paid respect to somebody.</summary>
    public int respectedOn;

    /// <summary>The numbers of the days for which the player has got the attendance reward.</summary>
    public List<int> cameOn = [];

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

    public void AddAttendance(int day) => cameOn = [.. cameOn.Append(day).TakeLast(MaxAttendanceDays)];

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
