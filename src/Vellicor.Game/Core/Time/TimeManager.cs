namespace Vellicor.Game;

/// <summary>The server's time: its last answer plus the time that the game has run since. The machine's own clock is never used.</summary>
public sealed partial class TimeManager : SingletonComponent<TimeManager>
{
    sealed class ServerClock
    {
        public DateTime timeInLastAnswer;

        /// <summary>How long the game had run when the server last told its time.</summary>
        public TimeSpan runTimeAtAnswer;

        /// <summary>The latest result of Now, which is reused within a second.</summary>
        public string cachedText = "";

        /// <summary>The second for which <see cref="cachedText"/> was written, counted from the year 1 on.</summary>
        public long secondOfCachedText = -1;
    }

    static ServerClock clock => World.Current.GetSharedState<ServerClock>();

    /// <summary>Whether the server has told the game its time.</summary>
    public static bool IsSet => clock.timeInLastAnswer != default;

    /// <summary>The time in the server's last answer.</summary>
    public static DateTime serverTime
    {
        get => clock.timeInLastAnswer;
        set
        {
            clock.timeInLastAnswer = value;
            clock.runTimeAtAnswer = World.Current.ElapsedTime;
            clock.secondOfCachedText = -1;
        }
    }

    /// <summary>How long the game has run since the server's last answer. The time in which the machine was asleep counts, too.</summary>
    public static TimeSpan TimeSinceAnswer => World.Current.ElapsedTime - clock.runTimeAtAnswer;

    /// <summary>The server's time now.</summary>
    public static DateTime Time => clock.timeInLastAnswer + TimeSinceAnswer;

    /// <summary>The server's time now as a text: "2024-03-05 09:00:00".</summary>
    public static string Now()
    {
        ServerClock clock = TimeManager.clock;
        DateTime now = Time;
        long currentSecond = now.Ticks / TimeSpan.TicksPerSecond;
        bool isTextOutdated = currentSecond != clock.secondOfCachedText;
        if (isTextOutdated)
        {
            clock.secondOfCachedText = currentSecond;
            clock.cachedText = now.ToStringTime();
        }
        return clock.cachedText;
    }
}
