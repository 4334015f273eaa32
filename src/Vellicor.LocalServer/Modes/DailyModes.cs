namespace Vellicor.LocalServer;

/// <summary>Attendance, gifts, rewarded videos and the coupon.</summary>
static class DailyModes
{
    const int GiftHours = 3;
    const int DaysOfGiftEvent = 30;

    public static CheckAttendanceResult CheckAttendance(Call call)
    {
        List<int> days = State.Read<Daily>(call).cameOn;
        int today = call.Realm.Clock.Now.DayNumber(), first = today;
        while (days.Contains(first - 1))
            first--;
        return new()
        {
            canGetReward = !days.Contains(today),
            checkAttendanceDate = call.Realm.Clock.Now.Date.ToStringTime(),
            attendanceCount = Math.Min(today - first + 1, CommonDefinition.MAX_ATTENDANCE_COUNT),
        };
    }

    public static string SetGetAttendanceReward(Call call)
    {
        CheckAttendanceResult today = CheckAttendance(call);
        if (!today.canGetReward || call.Read<CheckAttendanceResult>().checkAttendanceDate != today.checkAttendanceDate)
            throw new Refusal("That day is over, or was claimed.");
        Daily.Claim(call, daily => daily.Come(call.Realm.Clock.Now.DayNumber()));
        return "OK";
    }

    /// <summary>The last gift always has a date: without one the game would offer none at all.</summary>
    public static LastGetGiftDate RequestLastGetGiftDate(Call call) => new()
    {
        eventFinishDate = call.Realm.Clock.Now.AddDays(DaysOfGiftEvent).ToStringTime(),
        lastGetDate = LastGift(call),
        lastPurchaseDate = StoreModes.LastPurchase(call, Global.MONTHLY_PACKAGE),
    };

    public static string RequestCheckCanGetGift(Call call)
    {
        if (LastGift(call).ToDateTime().AddHours(GiftHours) > call.Realm.Clock.Now)
            throw new Refusal("The next gift is not ready.");
        Daily.Claim(call, daily => daily.lastGift = call.ServerTimeText);
        return "OK";
    }

    public static RandomADInfoClass GetADLastRequestDate(Call call) => new() { date = State.Read<Daily>(call).lastAd };

    public static RandomADInfoClass UpdateADLastRequestDate(Call call)
    {
        Daily.Claim(call, daily => daily.lastAd = call.ServerTimeText);
        return new() { date = call.ServerTimeText };
    }

    public static CouponResultClass RequestCoupon(Call call, RequestCouponClass request)
    {
        if (!ExampleCoupon.Code.Equals(request.couponNo, StringComparison.OrdinalIgnoreCase))
            return new() { result = eCouponResult.NotValid };
        if (State.Read<Daily>(call).hasUsedCoupon)
            return new() { result = eCouponResult.Used };
        Daily.Claim(call, daily => daily.hasUsedCoupon = true);
        return new() { result = eCouponResult.Ok, couponType = 1 };
    }

    static string LastGift(Call call) =>
        State.Read<Daily>(call).lastGift is { Length: > 0 } last ? last : call.Account.Created.ToDateTime().AddHours(-GiftHours).ToStringTime();
}
