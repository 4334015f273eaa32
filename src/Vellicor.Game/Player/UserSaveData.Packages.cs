namespace Vellicor.Game;

/// <summary>Jewels every day for as long as a package runs, and the respect that a player may show once a day.</summary>
public sealed partial class UserSaveData
{
    public bool IsSubscriptionDailyJewel() => dailyJewelPackageFinishTime.Length > 0;
    public long GetRemainSecForDailyJewel() => SecondsUntil(dailyJewelPackageFinishTime);
    public string GetRemainTimeForDailyJewel() => GetDaysText(ref dailyJewelPackageFinishTime);

    public bool IsSubscriptionLiteDailyJewel() => liteDailyJewelPackageFinishTime.Length > 0;
    public long GetRemainSecForLiteDailyJewel() => SecondsUntil(liteDailyJewelPackageFinishTime);
    public string GetRemainTimeForLiteDailyJewel() => GetDaysText(ref liteDailyJewelPackageFinishTime);

    // Both packages pay at midnight.
    public long GetRemainSecForGetDailyJewel() => Math.Max(0, SecondsUntil(Util.NowOnTime(1)));
    public float GetRemainProgressForGetDailyJewel() => GetRatioOfDay(GetRemainSecForGetDailyJewel());
    public string GetRemainTimeForGetDailyJewel() => Util.GetShortHours(GetRemainSecForGetDailyJewel());

    public long GetRemainSecForGetLiteDailyJewel() => GetRemainSecForGetDailyJewel();
    public float GetRemainProgressForGetLiteDailyJewel() => GetRemainProgressForGetDailyJewel();
    public string GetRemainTimeForGetLiteDailyJewel() => GetRemainTimeForGetDailyJewel();

    public bool CanRespect() => respectTime.Length == 0 || GetRemainProgressForRespect() >= 1f;

    /// <summary>Seconds since the last respect.</summary>
    public long GetRemainSecForRespect() => SecondsSince(respectTime);
    public float GetRemainProgressForRespect() => GetRatioOfDay(GetRemainSecForRespect());

    /// <summary>The older servers left times in the future.</summary>
    public void UpdateRespectTime()
    {
        if (DataManager.GetServerGroup() <= 2 && GetRemainSecForRespect() < 0)
            respectTime = "";
    }

    /// <summary>Whole days; the last one counts as one.</summary>
    static string GetDaysText(ref string end)
    {
        long seconds = SecondsUntil(end);
        if (seconds < 0)
            end = "";
        return Locale.Text("{0}일", seconds < 0 ? 0 : Math.Max(1, seconds / Util.DaySeconds));
    }
}
