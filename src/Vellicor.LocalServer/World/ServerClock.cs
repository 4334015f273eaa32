namespace Vellicor.LocalServer;

/// <summary>
/// The time of a world. Its offset from UTC was fixed when the world was created, so midnight doesn't move with summer time or on a journey. While the
/// server runs, this clock never goes back: if the machine's clock is set back, this one continues from the time that it has reached.
/// </summary>
sealed class ServerClock
{
    /// <summary>
    /// The game didn't exist before this day. A machine whose clock shows an earlier day has lost the time, for example because its battery is empty.
    /// </summary>
    static readonly DateTime earliestPossible = new(2026, 1, 1);

    readonly TimeProvider machineClock;
    readonly TimeSpan offsetFromUtc;

    /// <summary>The time that this clock showed last.</summary>
    DateTime latestTime;

    /// <summary>How far this clock is ahead of the machine's, because that one was set back.</summary>
    TimeSpan leadOverMachineClock;

    /// <param name="lastActivity">When a player last did something in this world. A machine that has lost the time continues from there.</param>
    public ServerClock(TimeProvider machineClock, TimeSpan offsetFromUtc, DateTime lastActivity)
    {
        this.machineClock = machineClock;
        this.offsetFromUtc = offsetFromUtc;
        bool hasLostTime = machineClock.GetUtcNow().UtcDateTime < earliestPossible;
        if (hasLostTime)
            latestTime = lastActivity > earliestPossible ? lastActivity : earliestPossible;
    }

    public DateTime Now
    {
        get
        {
            DateTime machineTime = machineClock.GetUtcNow().UtcDateTime + offsetFromUtc;
            if (machineTime >= latestTime)
                leadOverMachineClock = default;    // the machine's clock has caught up

            DateTime now = machineTime + leadOverMachineClock;
            if (now < latestTime)
            {
                leadOverMachineClock += latestTime - now;
                now = latestTime;
            }
            latestTime = now;
            return now;
        }
    }

    public string NowText => Now.ToStringTime();
}
