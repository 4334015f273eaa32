namespace Vellicor.Game;

/// <summary>Packages that bring jewels every day for a month, and the respect that the player can show to another player once a day.</summary>
public sealed partial class UserSaveData
{
    public bool IsSubscriptionDailyJewel() => dailyJewelPackageFinishTime.Length > 0;
    public long GetRemainSecForDailyJewel() => GetSecondsUntil(dailyJewelPackageFinishTime);
    /// <summary>The remaining days of the daily package. If it has ended, also clears the stored time of its end.</summary>
    public string GetRemainTimeForDailyJewel()
    {
        string text = GetDaysText(dailyJewelPackageFinishTime);
        ClearIfOver(ref dailyJewelPackageFinishTime);
        return text;
    }

    public bool IsSubscriptionLiteDailyJewel() => liteDailyJewelPackageFinishTime.Length > 0;
    public long GetRemainSecForLiteDailyJewel() => GetSecondsUntil(liteDailyJewelPackageFinishTime);
    /// <summary>The remaining days of the smaller "lite" daily package. If it has ended, also clears the stored time of its end.</summary>
    public string GetRemainTimeForLiteDailyJewel()
    {
        string text = GetDaysText(liteDailyJewelPackageFinishTime);
        ClearIfOver(ref liteDailyJewelPackageFinishTime);
        return text;
    }

    /// <summary>Seconds until midnight, when both daily packages bring their jewels.</summary>
    public long GetRemainSecForGetDailyJewel() => Math.Max(0, GetSecondsUntil(Util.GetStartOfDay(1)));
    public float GetRemainProgressForGetDailyJewel() => GetRatioOfDay(GetRemainSecForGetDailyJewel());
    public string GetRemainTimeForGetDailyJewel() => Util.GetDurationInHoursWithUnitLetter(GetRemainSecForGetDailyJewel());

    public bool CanRespect() => respectTime.Length == 0 || GetProgressToNextRespect() >= 1f;

    public long GetSecondsSinceRespect() => GetSecondsSince(respectTime);
    /// <summary>How much of the wait is over until the player can show respect again, from 0 to 1. The whole wait takes a day.</summary>
    public float GetProgressToNextRespect() => GetRatioOfDay(GetSecondsSinceRespect());

    /// <summary>
    /// Clears the time at which the player last showed respect if it lies in the future. The main servers 1 to 10 have left such times in some saves.
    /// </summary>
    public void UpdateRespectTime()
    {
        bool isInFuture = GetSecondsSinceRespect() < 0;
        if (DataManager.IsMainServer1To10 && isInFuture)
            respectTime = "";
    }

    /// <summary>The remaining days of a package. An incomplete last day counts as one.</summary>
    static string GetDaysText(string end)
    {
        long seconds = GetSecondsUntil(end);
        long days = seconds < 0 ? 0 : Math.Max(1, seconds / Util.DaySeconds);
        return Locale.Text("{0}일", days);
    }

    static void ClearIfOver(ref string end)
    {
        if (GetSecondsUntil(end) < 0)
            end = "";
    }
}
