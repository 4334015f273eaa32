namespace Vellicor.LocalServer;

static class ServerTimes
{
    /// <summary>Days since the calendar's beginning: the same all day long.</summary>
    public static int ToDayNumber(this DateTime time) => (int)(time.Ticks / TimeSpan.TicksPerDay);
}
