namespace Vellicor.LocalServer;

/// <summary>What a player may do once a day, or once in a while. Days are counted by the calendar, times are texts.</summary>
sealed class Daily
{
    public int respectedOn, attendedOn, attendanceCount;
    public string lastGift = "", lastAd = "";
    public bool hasUsedCoupon;
    /// <summary>Number of the newest save when the coupon was taken.</summary>
    public int saveBeforeCoupon;
    /// <summary>Days on which the player led the season.</summary>
    public List<int> ledOn = [];
}
