namespace Vellicor.Game;

/// <summary>The server's time: its last answer plus the time that the game has run since. The machine's own clock is never used.</summary>
public sealed partial class TimeManager : SingletonMono<TimeManager>
{
    sealed class ServerClock
    {
        /// <summary>The time in the server's last answer.</summary>
        public DateTime serverTime;

        /// <summary>How long the game had run when the answer came.</summary>
        public TimeSpan runTime;

        /// <summary>The second for which text was written.</summary>
        public long second = -1;

        /// <summary>The latest result of Now, which is reused within a second.</summary>
        public string text = "";
    }

    static ServerClock clock => World.Current.GetSharedState<ServerClock>();

    /// <summary>Whether the server has answered with its time yet.</summary>
    public static bool IsSet => clock.serverTime != default;

    /// <summary>The time in the server's last answer.</summary>
    public static DateTime serverTime
    {
        get => clock.serverTime;
        set
        {
            clock.serverTime = value;
            clock.runTime = World.Current.ElapsedTime;
            clock.second = -1;
        }
    }

    /// <summary>How long the game has run since the server's last answer, including long frames such as those in which the machine slept.</summary>
    public static TimeSpan playTime => World.Current.ElapsedTime - clock.runTime;

    /// <summary>The server's time now.</summary>
    public static DateTime Time => clock.serverTime + playTime;

    /// <summary>The server's time now as a text: "2024-03-05 09:00:00".</summary>
    public static string Now()
    {
        ServerClock clock = TimeManager.clock;
        DateTime now = clock.serverTime + playTime;
        long second = now.Ticks / TimeSpan.TicksPerSecond;
        if (second != clock.second)
        {
            clock.second = second;
            clock.text = now.ToStringTime();
        }
        return clock.text;
    }
}
