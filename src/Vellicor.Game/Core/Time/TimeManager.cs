namespace Vellicor.Game;

/// <summary>The server's clock: its last answer and the time lived since. The machine's own clock never counts.</summary>
public sealed partial class TimeManager : SingletonMono<TimeManager>
{
    sealed class ServerClock
    {
        public DateTime serverTime;
        public TimeSpan runTime;
        public long second = -1;
        public string text = "";
    }

    static ServerClock clock => World.Current.GetSharedState<ServerClock>();

    /// <summary>False until the server has told its time.</summary>
    public static bool IsSet => clock.serverTime != default;

    /// <summary>The server's time when it last told it. Setting it starts the clock anew.</summary>
    public static DateTime serverTime
    {
        get => clock.serverTime;
        set => (clock.serverTime, clock.runTime, clock.second) = (value, World.Current.ElapsedTime, -1);
    }

    /// <summary>What has been lived since then. Long frames count whole, however little of them the game makes up for.</summary>
    public static TimeSpan playTime => World.Current.ElapsedTime - clock.runTime;

    public static DateTime Time => clock.serverTime + playTime;

    /// <summary>"2024-03-05 09:00:00". Fractions of a second are dropped.</summary>
    public static string Now()
    {
        ServerClock clock = TimeManager.clock;
        DateTime now = clock.serverTime + playTime;
        long second = now.Ticks / TimeSpan.TicksPerSecond;
        if (second != clock.second)
            (clock.second, clock.text) = (second, now.ToStringTime());
        return clock.text;
    }
}
