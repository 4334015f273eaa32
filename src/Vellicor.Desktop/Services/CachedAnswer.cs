namespace Vellicor.Desktop;

/// <summary>The answer to a question about the system. The system is asked again only after some seconds.</summary>
sealed class CachedAnswer(Func<bool> ask, int seconds)
{
    /// <summary>When the system is asked next, in milliseconds since the computer was started.</summary>
    long nextUpdate;
    bool latestAnswer;

    public bool Value => GetValue(Environment.TickCount64);

    /// <param name="now">Milliseconds since the computer was started.</param>
    public bool GetValue(long now)
    {
        if (now >= nextUpdate)
        {
            nextUpdate = now + 1000 * seconds;
            latestAnswer = ask();
        }
        return latestAnswer;
    }
}
