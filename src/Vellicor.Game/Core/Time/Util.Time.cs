namespace Vellicor.Game;

/// <summary>Calculations with times. The game keeps times as texts, "2024-03-05 09:00:00", by the server's clock.</summary>
public static partial class Util
{
    /// <summary>Midnight, as it is written behind a date: "2024-03-05 00:00:00".</summary>
    const string StartOfDay = " 00:00:00";

    /// <summary>Times are written as "2026-12-31 23:59:59". The date has this many letters.</summary>
    const int DateLength = 10;

    /// <summary>The server's time now. Before the server's first answer, the time at which the title screen was opened.</summary>
    public static string Now() => TimeManager.IsSet ? TimeManager.Now() : StartManager.Instance.GetServerTime();

    public static DateTime GetNowDateTime() => Now().ToDateTime();
    public static DayOfWeek GetNowWeekDay() => GetNowDateTime().DayOfWeek;
    public static int GetNowMonth() => GetNowDateTime().Month;
    public static int GetNowDay() => GetNowDateTime().Day;
    public static int GetNowMinute() => GetNowDateTime().Minute;

    /// <summary>The start of a day, such as "2024-03-05 00:00:00". 0 stands for today, 1 for tomorrow.</summary>
    public static string GetStartOfDay(int daysFromToday) => GetAddDayTime(daysFromToday)[..DateLength] + StartOfDay;

    /// <summary>Today at a full hour, such as "2024-03-05 9:00:00". The hour is written without a leading zero.</summary>
    public static string GetTodayAt(int hour) => $"{GetAddDayTime(0)[..DateLength]} {hour}:00:00";

    public static string GetAddTime(long sec) => GetAddTime(Now(), sec);
    public static string GetAddDayTime(int daysFromToday) => GetNowDateTime().AddDays(daysFromToday).ToStringTime();

    public static string GetAddTime(string baseTime, long sec) => baseTime.ToDateTime().AddSeconds(sec).ToStringTime();
    public static string GetAddHourTime(string time, int plusHour) => time.ToDateTime().AddHours(plusHour).ToStringTime();

    /// <summary>The whole seconds from pastTime to currentTime, or 0 when one of them is missing or invalid.</summary>
    public static long GetDiffSec(string? currentTime, string? pastTime) => GetDifference(currentTime, pastTime).Ticks / TimeSpan.TicksPerSecond;
    public static int GetDiffMin(string? currentTime, string? pastTime) => (int)GetDifference(currentTime, pastTime).TotalMinutes;
    public static int GetDiffHour(string? currentTime, string? pastTime) => (int)GetDifference(currentTime, pastTime).TotalHours;

    /// <summary>The number of whole 24 hours between two times, whatever their dates are.</summary>
    public static int GetDiffDay(string? currentTime, string? pastTime) => GetDifference(currentTime, pastTime).Days;
    public static int GetDiffDay(string? pastTime) => GetDiffDay(Now(), pastTime);

    static TimeSpan GetDifference(string? currentTime, string? pastTime) =>
        currentTime.IsTime(out DateTime current) && pastTime.IsTime(out DateTime past) ? current - past : default;
}
