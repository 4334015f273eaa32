namespace Vellicor.Game;

/// <summary>Packages that bring jewels every day for a month, and the respect that the player may show to another one once a day.</summary>
public sealed partial class UserSaveData
{
    public bool IsSubscriptionDailyJewel() => dailyJewelPackageFinishTime.Length > 0;
    public long GetRemainSecForDailyJewel() => GetSecondsUntil(dailyJewelPackageFinishTime);
    public string GetRemainTimeForDailyJewel() => GetDaysText(ref dailyJewelPackageFinishTime);

    public bool IsSubscriptionLiteDailyJewel() => liteDailyJewelPackageFinishTime.Length > 0;
    public long GetRemainSecForLiteDailyJewel() => GetSecondsUntil(liteDailyJewelPackageFinishTime);
    public string GetRemainTimeForLiteDailyJewel() => GetDaysText(ref liteDailyJewelPackageFinishTime);

    // Both packages bring their jewels at midnight.
    public long GetRemainSecForGetDailyJewel() => Math.Max(0, GetSecondsUntil(Util.NowOnTime(1)));
    public float GetRemainProgressForGetDailyJewel() => GetRatioOfDay(GetRemainSecForGetDailyJewel());
    public string GetRemainTimeForGetDailyJewel() => Util.GetShortHours(GetRemainSecForGetDailyJewel());

    public long GetRemainSecForGetLiteDailyJewel() => GetRemainSecForGetDailyJewel();
    public float GetRemainProgressForGetLiteDailyJewel() => GetRemainProgressForGetDailyJewel();
    public string GetRemainTimeForGetLiteDailyJewel() => GetRemainTimeForGetDailyJewel();

    public bool CanRespect() => respectTime.Length == 0 || GetRemainProgressForRespect() >= 1f;

    /// <summary>Seconds since the player last showed respect. Despite the name, this isn't the remaining time.</summary>
    public long GetRemainSecForRespect() => GetSecondsSince(respectTime);
    public float GetRemainProgressForRespect() => GetRatioOfDay(GetRemainSecForRespect());

    /// <summary>Clears a time in the future, which the older main servers have left in some saves.</summary>
    public void UpdateRespectTime()
    {
        if (DataManager.GetServerGroup() <= 2 && GetRemainSecForRespect() < 0)
            respectTime = "";
    }

    /// <summary>The remaining days of a package. An incomplete last day counts as one. Clears an end that has passed.</summary>
    static string GetDaysText(ref string end)
    {
        long seconds = GetSecondsUntil(end);
        if (seconds < 0)
        {
            end = "";
            return Locale.Text("{0}일", 0L);
        }
        return Locale.Text("{0}일", Math.Max(1, seconds / Util.DaySeconds));
    }
}
