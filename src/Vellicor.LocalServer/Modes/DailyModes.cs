/*
 * Decides what a player may take once a day or once in a while: the attendance reward, the gift,
 * the rewarded video and the coupon. The methods read the player's Daily record and compare it
 * with the server's clock. What is granted goes through Daily.Claim, which writes the record and
 * marks the request as a claim, so a refusal has to come before that call.
 */
namespace Vellicor.LocalServer;

/// <summary>Attendance, gifts, rewarded videos and the coupon.</summary>
static class DailyModes
{
    const int GiftHours = 3;
    const int DaysOfGiftEvent = 30;

    public static CheckAttendanceResult CheckAttendance(RequestContext context)
    {
        List<int> days = State.Read<Daily>(context).cameOn;
        int today = context.Now.ToDayNumber(), first = today;
        // Walks back over days without a gap. With days 10, 11 and 12 taken and today 13, first
        // ends at 10 and the count is 4; it stays 4 after today's claim, because today is counted
        // either way.
        while (days.Contains(first - 1))
            first--;
        return new()
        {
            canGetReward = !days.Contains(today),
            checkAttendanceDate = context.Now.Date.ToStringTime(),
            attendanceCount = Math.Min(today - first + 1, CommonDefinition.MAX_ATTENDANCE_COUNT),
        };
    }

    public static string SetGetAttendanceReward(RequestContext context)
    {
        CheckAttendanceResult today = CheckAttendance(context);
        // The game sends back the date it was shown. If midnight has passed since then, the dates
        // differ and the claim is refused.
        if (!today.canGetReward || context.ReadData<CheckAttendanceResult>().checkAttendanceDate != today.checkAttendanceDate)
            throw new Refusal("That day is over, or was claimed.");
        Daily.Claim(context, daily => daily.AddAttendance(context.Now.ToDayNumber()));
        return "OK";
    }

    /// <summary>The last gift always has a date: without one the game would offer none at all.</summary>
    public static LastGetGiftDate RequestLastGetGiftDate(RequestContext context) => new()
    {
        eventFinishDate = context.Now.AddDays(DaysOfGiftEvent).ToStringTime(),
        lastGetDate = LastGift(context),
        lastPurchaseDate = StoreModes.GetLastPurchaseTime(context, Global.MONTHLY_PACKAGE),
    };

    public static string RequestCheckCanGetGift(RequestContext context)
    {
        // A gift taken at 10:00 blocks the next until 13:00, and at 13:00 sharp it is granted.
        if (LastGift(context).ToDateTime().AddHours(GiftHours) > context.Now)
            throw new Refusal("The next gift is not ready.");
        Daily.Claim(context, daily => daily.lastGift = context.NowText);
        return "OK";
    }

    public static RandomADInfoClass GetADLastRequestDate(RequestContext context) => new() { date = State.Read<Daily>(context).lastAd };

    public static RandomADInfoClass UpdateADLastRequestDate(RequestContext context)
    {
        Daily.Claim(context, daily => daily.lastAd = context.NowText);
        return new() { date = context.NowText };
    }

    public static CouponResultClass RequestCoupon(RequestContext context, RequestCouponClass request)
    {
        // The code is checked first, so only somebody who enters the right one learns that it was
        // used. A missing code is not valid.
        if (!ExampleCoupon.Code.Equals(request.couponNo, StringComparison.OrdinalIgnoreCase))
            return new() { result = eCouponResult.NotValid };
        if (State.Read<Daily>(context).hasUsedCoupon)
            return new() { result = eCouponResult.Used };
        Daily.Claim(context, daily => daily.hasUsedCoupon = true);
        return new() { result = eCouponResult.Ok, couponType = 1 };
    }

    /// <summary>
    /// For a new account the last gift lies GiftHours before its creation, so the first one is
    /// ready at once.
    /// </summary>
    static string LastGift(RequestContext context) =>
        State.Read<Daily>(context).lastGift is { Length: > 0 } last ? last : context.Account.Created.ToDateTime().AddHours(-GiftHours).ToStringTime();
}
