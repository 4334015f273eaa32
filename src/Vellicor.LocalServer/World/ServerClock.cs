namespace Vellicor.LocalServer;

/// <summary>
/// The world's time. Its distance from UTC stays what it was at the world's birth, so that neither summer time nor a
/// journey moves midnight. Within a run it never goes back: when the machine's clock is put right, this one goes on from where it is.
/// </summary>
sealed class ServerClock(TimeProvider time, TimeSpan fromUtc)
{
    DateTime latest;
    TimeSpan ahead;

    public DateTime Now
    {
        get
        {
            DateTime now = time.GetUtcNow().UtcDateTime + fromUtc + ahead;
            if (now < latest)
                (ahead, now) = (ahead + (latest - now), latest);
            return latest = now;
        }
    }

    public string Text => Now.ToStringTime();
}
