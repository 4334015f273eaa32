namespace Vellicor.LocalServer;

/// <summary>Answers requests about attendance rewards, gifts, rewarded videos and coupons.</summary>
static class DailyRequests
{
    const int HoursBetweenGifts = CommonDefinition.EVENT_GIFT_HOUR;

    /// <summary>The gift event never ends: its end is always this many days away.</summary>
    const int DaysUntilGiftEventEnds = 30;

    /// <summary>The type of a coupon for which the game itself sends the rewards to the player's mail box, and not the server.</summary>
    const int CouponRewardedByGame = 1;

    /// <summary>Tells whether the player can get today's attendance reward, and which day in a row it is.</summary>
    public static CheckAttendanceResult CheckAttendance(RequestContext context)
    {
        List<int> rewardedDays = State.Read<Daily>(context).cameOn;
        int today = context.Now.ToDayNumber();
        int firstDayInRow = today;
        while (rewardedDays.Contains(firstDayInRow - 1))
            firstDayInRow--;
        int daysInRow = today - firstDayInRow + 1;
        return new()
        {
            canGetReward = !rewardedDays.Contains(today),
            checkAttendanceDate = context.Now.Date.ToStringTime(),
            attendanceCount = Math.Min(daysInRow, CommonDefinition.MAX_ATTENDANCE_COUNT),
        };
    }

    /// <summary>
    /// Stores that the player gets today's attendance reward. The request names the day, and is refused if that day has ended in the meantime.
    /// </summary>
    public static string ClaimAttendanceReward(RequestContext context)
    {
        CheckAttendanceResult today = CheckAttendance(context);
        string requestedDate = context.ReadData<CheckAttendanceResult>().checkAttendanceDate;
        if (!today.canGetReward || requestedDate != today.checkAttendanceDate)
            throw new Refusal("That day is over, or was claimed.");
        Daily.StoreClaim(context, daily => daily.AddAttendance(context.Now.ToDayNumber()));
        return "OK";
    }

    /// <summary>Tells when the player last got a gift and last bought the monthly package, and when the gift event ends.</summary>
    public static LastGetGiftDate GetGiftDates(RequestContext context)
    {
        DateTime endThatIsNeverReached = context.Now.AddDays(DaysUntilGiftEventEnds);
        return new()
        {
            eventFinishDate = endThatIsNeverReached.ToStringTime(),
            lastGetDate = GetLastGiftTime(context),
            lastPurchaseDate = StoreRequests.GetLastPurchaseTime(context, Global.MONTHLY_PACKAGE),
        };
    }

    public static string ClaimGift(RequestContext context)
    {
        DateTime nextGiftTime = GetLastGiftTime(context).ToDateTime().AddHours(HoursBetweenGifts);
        if (nextGiftTime > context.Now)
            throw new Refusal("The next gift is not ready.");
        Daily.StoreClaim(context, daily => daily.lastGift = context.NowText);
        return "OK";
    }

    public static RandomADInfoClass GetTimeOfLastVideo(RequestContext context) => new() { date = State.Read<Daily>(context).lastAd };

    public static RandomADInfoClass ClaimVideoReward(RequestContext context)
    {
        Daily.StoreClaim(context, daily => daily.lastAd = context.NowText);
        return new() { date = context.NowText };
    }

    /// <summary>Accepts the only coupon that there is, once per account.</summary>
    public static CouponResultClass RedeemCoupon(RequestContext context, RequestCouponClass request)
    {
        bool isValid = ExampleCoupon.Code.Equals(request.couponNo, StringComparison.OrdinalIgnoreCase);
        if (!isValid)
            return new() { result = eCouponResult.NotValid };
        bool hasEverUsedCoupon = State.Read<Daily>(context).hasUsedCoupon;
        if (hasEverUsedCoupon)
            return new() { result = eCouponResult.Used };
        Daily.StoreClaim(context, daily => daily.hasUsedCoupon = true);
        return new() { result = eCouponResult.Ok, couponType = CouponRewardedByGame };
    }

    /// <summary>
    /// When the player got the last gift. For a new account, a time so long ago that the next gift is due. The answer can't be empty, because then the game
    /// offers no gift.
    /// </summary>
    static string GetLastGiftTime(RequestContext context)
    {
        string lastGift = State.Read<Daily>(context).lastGift;
        if (lastGift.Length > 0)
            return lastGift;
        return context.Account.Created.ToDateTime().AddHours(-HoursBetweenGifts).ToStringTime();
    }
}
