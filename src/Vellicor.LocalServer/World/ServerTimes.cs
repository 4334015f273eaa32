namespace Vellicor.LocalServer;

static class ServerTimes
{
    public const int HoursPerDay = 24;
    public const int SecondsPerHour = 3600;

    /// <summary>The number of days since the first day of the calendar.</summary>
    public static int ToDayNumber(this DateTime time) => (int)(time.Ticks / TimeSpan.TicksPerDay);

    /// <summary>The start of the day with this number, see <see cref="ToDayNumber"/>.</summary>
    public static DateTime GetStartOfDay(int dayNumber) => new(dayNumber * TimeSpan.TicksPerDay);

    /// <summary>The later of two times that are written as the game writes times. An empty text counts as earlier than every time.</summary>
    public static string GetLater(string time1, string time2) => string.CompareOrdinal(time1, time2) >= 0 ? time1 : time2;
}
