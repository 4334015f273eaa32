namespace Vellicor.Game;

/// <summary>Times are texts, "2024-03-05 09:00:00", by the server's clock.</summary>
public static partial class Util
{
    const string StartOfDay = " 00:00:00";
    const int DateLength = 10;

    /// <summary>The server's time; until it is known, the time at which the title screen started.</summary>
    public static string Now() => TimeManager.IsSet ? TimeManager.Now() : StartManager.Instance.GetServerTime();

    public static DateTime GetNowDateTime() => Now().ToDateTime();
    public static DayOfWeek GetNowWeekDay() => GetNowDateTime().DayOfWeek;
    public static int GetNowMonth() => GetNowDateTime().Month;
    public static int GetNowDay() => GetNowDateTime().Day;
    public static int GetNowMin() => GetNowDateTime().Minute;

    /// <summary>Midnight at the start of today, or of another day from here.</summary>
    public static string NowOnTime(int plusDay) => GetAddDayTime(plusDay)[..DateLength] + StartOfDay;

    /// <summary>Today at this hour, which is written without a zero in front.</summary>
    public static string NowOnTimeHour(int hour) => $"{GetAddDayTime(0)[..DateLength]} {hour}:00:00";

    public static string GetAddTime(long sec) => GetAddTime(Now(), sec);
    public static string GetAddDayTime(int plusDay) => GetNowDateTime().AddDays(plusDay).ToStringTime();

    public static string GetAddTime(string baseTime, long sec) => baseTime.ToDateTime().AddSeconds(sec).ToStringTime();
    public static string GetAddSecTime(string time, int plusSec) => GetAddTime(time, plusSec);
    public static string GetAddHourTime(string time, int plusHour) => time.ToDateTime().AddHours(plusHour).ToStringTime();

    /// <summary>Whole seconds from one time to the other; 0 when either is missing or no time.</summary>
    public static long GetDiffSec(string? currentTime, string? pastTime) => Difference(currentTime, pastTime).Ticks / TimeSpan.TicksPerSecond;
    public static int GetDiffMin(string? currentTime, string? pastTime) => (int)Difference(currentTime, pastTime).TotalMinutes;
    public static int GetDiffHour(string? currentTime, string? pastTime) => (int)Difference(currentTime, pastTime).TotalHours;

    /// <summary>A day is 24 hours, whatever the calendar says.</summary>
    public static int GetDiffDay(string? currentTime, string? pastTime) => Difference(currentTime, pastTime).Days;
    public static int GetDiffDay(string? pastTime) => GetDiffDay(Now(), pastTime);

    static TimeSpan Difference(string? currentTime, string? pastTime) =>
        currentTime.IsTime(out DateTime current) && pastTime.IsTime(out DateTime past) ? current - past : default;
}
