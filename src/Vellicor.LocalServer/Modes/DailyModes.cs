namespace Vellicor.LocalServer;

/// <summary>Attendance, gifts, rewarded videos and the coupon.</summary>
static class DailyModes
{
    const int GiftHours = 3;
    const int DaysOfGiftEvent = 30;

    public static CheckAttendanceResult CheckAttendance(Call call)
    {
        var daily = State.Read<Daily>(call);
        int today = call.Realm.Clock.Now.DayNumber();
        return new()
        {
            canGetReward = daily.attendedOn != today,
            checkAttendanceDate = call.Realm.Clock.Now.Date.ToStringTime(),
            attendanceCount = daily.attendedOn == today ? daily.attendanceCount
                : daily.attendedOn == today - 1 ? Math.Min(daily.attendanceCount + 1, CommonDefinition.MAX_ATTENDANCE_COUNT)
                : 1,
        };
    }

    public static string SetGetAttendanceReward(Call call)
    {
        CheckAttendanceResult today = CheckAttendance(call);
        if (call.Read<CheckAttendanceResult>().checkAttendanceDate != today.checkAttendanceDate)
            throw new Refusal("That day is over.");
        var daily = State.Read<Daily>(call);
        (daily.attendedOn, daily.attendanceCount) = (call.Realm.Clock.Now.DayNumber(), today.attendanceCount);
        State.Keep(call, daily);
        return "OK";
    }

    /// <summary>The last gift always has a date: without one the game would offer none at all.</summary>
    public static LastGetGiftDate RequestLastGetGiftDate(Call call) => new()
    {
        eventFinishDate = call.Realm.Clock.Now.AddDays(DaysOfGiftEvent).ToStringTime(),
        lastGetDate = LastGift(call, State.Read<Daily>(call)),
        lastPurchaseDate = StoreModes.LastPurchase(call, Global.MONTHLY_PACKAGE),
    };

    public static string RequestCheckCanGetGift(Call call)
    {
        var daily = State.Read<Daily>(call);
        if (LastGift(call, daily).ToDateTime().AddHours(GiftHours) > call.Realm.Clock.Now)
            throw new Refusal("The next gift is not ready.");
        daily.lastGift = call.Now;
        State.Keep(call, daily);
        return "OK";
    }

    public static RandomADInfoClass GetADLastRequestDate(Call call) => new() { date = State.Read<Daily>(call).lastAd };

    public static RandomADInfoClass UpdateADLastRequestDate(Call call)
    {
        var daily = State.Read<Daily>(call);
        daily.lastAd = call.Now;
        State.Keep(call, daily);
        return new() { date = daily.lastAd };
    }

    /// <summary>The game writes the coupon's mails itself. Until a save can hold them, they may have been lost, and the code is good again.</summary>
    public static CouponResultClass RequestCoupon(Call call, RequestCouponClass request)
    {
        if (request.couponNo != ExampleCoupon.Code)
            return new() { result = eCouponResult.NotValid };
        var daily = State.Read<Daily>(call);
        int newestSave = call.Data.Read("SELECT coalesce(max(id), 0) FROM save WHERE user_no = $1", row => row.GetInt32(0), call.Account.No)[0];
        if (daily.hasUsedCoupon && newestSave > daily.saveBeforeCoupon)
            return new() { result = eCouponResult.Used };
        (daily.hasUsedCoupon, daily.saveBeforeCoupon) = (true, newestSave);
        State.Keep(call, daily);
        return new() { result = eCouponResult.Ok, couponType = 1 };
    }

    /// <summary>One from a day when the clock was ahead counts as now.</summary>
    static string LastGift(Call call, Daily daily) =>
        daily.lastGift.Length > 0 ? string.CompareOrdinal(daily.lastGift, call.Now) > 0 ? call.Now : daily.lastGift : call.Account.Created.ToDateTime().AddHours(-GiftHours).ToStringTime();
}
