namespace Vellicor.LocalServer;

/// <summary>What a player may do once a day, or once in a while. Days are counted by the calendar, times are texts.</summary>
sealed class Daily
{
    public int respectedOn, attendedOn, attendanceCount;
    public string lastGift = "", lastAd = "";
    public bool hasUsedCoupon;
    /// <summary>Days on which the player led the season.</summary>
    public List<int> ledOn = [];

    /// <summary>Number of the newest save when something was claimed last, and how things stood before all claims since that save.</summary>
    public int save;
    public Daily? before;

    /// <summary>The game hands out itself what it has claimed. Until a save can hold that, it may have been lost, and doesn't count.</summary>
    public static Daily Of(Call call)
    {
        var daily = State.Read<Daily>(call);
        return daily.before is { } before && daily.save == Saves.NewestNumber(call) ? before : daily;
    }

    public static void Claim(Call call, Action<Daily> take)
    {
        var daily = State.Read<Daily>(call);
        int newest = Saves.NewestNumber(call);
        if (daily.before is null || daily.save != newest)
        {
            daily.before = null;
            (daily.before, daily.save) = ((Daily)daily.MemberwiseClone(), newest);
        }
        take(daily);
        State.Keep(call, daily);
    }
}
