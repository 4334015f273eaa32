namespace Vellicor.LocalServer;

/// <summary>
/// The world's time. Its distance from UTC stays what it was at the world's birth, so that neither summer time nor a
/// journey moves midnight, and within a run it never goes back.
/// </summary>
sealed class ServerClock(TimeProvider time, TimeSpan fromUtc)
{
    DateTime latest;

    public DateTime Now
    {
        get
        {
            DateTime now = time.GetUtcNow().UtcDateTime + fromUtc;
            return latest = now > latest ? now : latest;
        }
    }

    public string Text => Now.ToStringTime();
}
