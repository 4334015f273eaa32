namespace Vellicor.Game;

/// <summary>Animated dots behind a text, for the time in which the player waits. They appear one after another, disappear together, and start again.</summary>
/// <param name="maxDots">The number of dots after which all of them disappear.</param>
/// <param name="interval">Seconds between two dots.</param>
sealed class WaitingDots(int maxDots, float interval = 0.3f)
{
    float timeSinceLastDot;
    int dotCount;

    public string Text => new('.', dotCount);

    public void Restart()
    {
        timeSinceLastDot = 0f;
        dotCount = 0;
    }

    /// <returns>Whether <see cref="Text"/> has changed.</returns>
    public bool TryAddDot(float seconds)
    {
        timeSinceLastDot += seconds;
        if (timeSinceLastDot < interval)
            return false;
        timeSinceLastDot = 0f;
        dotCount = (dotCount + 1) % (maxDots + 1);
        return true;
    }
}
