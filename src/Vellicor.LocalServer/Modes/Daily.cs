namespace Vellicor.LocalServer;

/// <summary>What a player may do once a day, or once in a while. Days are counted by the calendar, times are texts.</summary>
sealed class Daily
{
    /// <summary>So many days are remembered on which the reward for coming was taken: more than any number of them in a row counts.</summary>
    const int DaysKept = 30;

    public int respectedOn;
    public List<int> cameOn = [];
    public string lastGift = "", lastAd = "";
    public bool hasUsedCoupon;
    /// <summary>Days on which the player led the season, each with the part of it that was over by then.</summary>
    public List<double> ledOn = [];

    public void AddAttendance(int day) => cameOn = [.. cameOn.Append(day).TakeLast(DaysKept)];

    /// <summary>Notes what is granted now. The game hands it out.</summary>
    public static void Claim(RequestContext context, Action<Daily> take)
    {
        var daily = State.Read<Daily>(context);
        take(daily);
        State.Write(context, daily);
        context.IsClaim = true;
    }
}
