namespace Vellicor.Game;

/// <summary>Dots behind a text that appear one after another, and then begin anew, while the player waits for something.</summary>
/// <param name="maxDots">The number of dots after which none is shown again.</param>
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
    public bool Step(float seconds)
    {
        timeSinceLastDot += seconds;
        if (timeSinceLastDot < interval)
            return false;
        timeSinceLastDot = 0f;
        dotCount = (dotCount + 1) % (maxDots + 1);
        return true;
    }
}
