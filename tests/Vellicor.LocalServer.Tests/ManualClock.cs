namespace Vellicor.LocalServer.Tests;

/// <summary>A machine's clock that only moves when a test sets it.</summary>
public sealed class ManualClock : TimeProvider
{
    public DateTimeOffset Now { get; set; } = new(2026, 3, 4, 12, 0, 0, TimeSpan.Zero);

    /// <summary>Sets the clock to the next midnight between Sunday and Monday, when all weekly seasons begin.</summary>
    public void BeginNextSeason()
    {
        int daysUntilMonday = 7 - ((int)Now.DayOfWeek + 6) % 7;
        Now = new(Now.Date.AddDays(daysUntilMonday), TimeSpan.Zero);
    }

    /// <summary>Sets the clock to the next time at which it strikes this hour.</summary>
    public void WaitForHour(int hour)
    {
        var sameDay = new DateTimeOffset(Now.Date.AddHours(hour), TimeSpan.Zero);
        Now = sameDay > Now ? sameDay : sameDay.AddDays(1);
    }

    public override DateTimeOffset GetUtcNow() => Now;
    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;
}
