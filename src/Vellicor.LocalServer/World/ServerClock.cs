namespace Vellicor.LocalServer;

/// <summary>
/// The world's time. Its distance from UTC stays what it was at the world's birth, so that neither summer time nor a
/// journey moves midnight. Within a run it never goes back: when the machine's clock is put right, this one goes on from where it is.
/// </summary>
/// <param name="last">When something was done last in this world.</param>
sealed class ServerClock(TimeProvider time, TimeSpan fromUtc, DateTime last)
{
    /// <summary>
    /// The game is younger. A machine that shows an earlier day has forgotten the time, as with an empty battery: the world goes on from where
    /// it was, until somebody sets the clock.
    /// </summary>
    static readonly DateTime earliest = new(2026, 1, 1);

    DateTime latest = time.GetUtcNow().UtcDateTime >= earliest ? default : last > earliest ? last : earliest;
    TimeSpan ahead;

    public DateTime Now
    {
        get
        {
            DateTime shown = time.GetUtcNow().UtcDateTime + fromUtc;
            if (shown >= latest)
                ahead = default;    // what was added would be counted twice
            DateTime now = shown + ahead;
            if (now < latest)
                (ahead, now) = (ahead + (latest - now), latest);
            return latest = now;
        }
    }

    public string NowText => Now.ToStringTime();
}
