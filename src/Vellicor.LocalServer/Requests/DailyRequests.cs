namespace Vellicor.LocalServer;

/// <summary>Answers requests about attendance rewards, gifts, rewarded videos and coupons.</summary>
static class DailyRequests
{
    const int HoursBetweenGifts = CommonDefinition.EVENT_GIFT_HOUR;

    /// <summary>The gift event never ends: its end is always this many days away.</summary>
    const int DaysUntilGiftEventEnds = 30;

    /// <summary>The type of a coupon for which the game itself sends the rewards to the player's mail box, and not the server.</summary>
    const int CouponRewardedByGame = 1;

    /// <summary>
    /// Counts the player as present today. Tells whether he can get today's attendance reward, which day in a row it is, and which earlier rewards he hasn't
    /// taken.
    /// </summary>
    public static CheckAttendanceResult CheckAttendance(RequestContext context)
    {
        int today = context.Now.ToDayNumber();
        var daily = State.Read<Daily>(context);
        daily.AddAttendance(today);
        State.Write(context, daily);

        CheckAttendanceResult answer = DescribeDay(daily, today);
        // A day can lie in the future if the machine's clock was wrong. Its reward has to wait.
        answer.earlierDays = [.. daily.unrewardedDays.Where(day => day < today).Select(day => DescribeDay(daily, day))];
        return answer;
    }

    static CheckAttendanceResult DescribeDay(Daily daily, int day) => new()
    {
        canGetReward = daily.unrewardedDays.Contains(day),
        checkAttendanceDate = ServerTimes.GetStartOfDay(day).ToStringTime(),
        attendanceCount = Math.Min(daily.CountDaysInRow(day), CommonDefinition.MAX_ATTENDANCE_COUNT),
    };

    /// <summary>
    /// Stores that the player gets the attendance reward of a day. The request names the day: today, or an earlier one on which the player was here without
    /// taking the reward.
    /// </summary>
    public static string ClaimAttendanceReward(RequestContext context)
    {
        int claimedDay = context.ReadData<CheckAttendanceResult>().checkAttendanceDate.ToDateTime().ToDayNumber();
        int today = context.Now.ToDayNumber();
        var daily = State.Read<Daily>(context);
        daily.AddAttendance(today);
        if (claimedDay > today || !daily.unrewardedDays.Remove(claimedDay))
            throw new Refusal("The player wasn't here on that day, or has got its reward.");
        State.Write(context, daily);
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
