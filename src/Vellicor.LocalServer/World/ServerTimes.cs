namespace Vellicor.LocalServer;

static class ServerTimes
{
    public const int HoursPerDay = 24;
    public const int SecondsPerHour = 3600;

    /// <summary>The number of days since the first day of the calendar.</summary>
    public static int ToDayNumber(this DateTime time) => (int)(time.Ticks / TimeSpan.TicksPerDay);
}
