namespace Vellicor.Game;

/// <summary>Dots that come one by one behind a text while something takes its time, and then begin anew.</summary>
/// <param name="pitch">Seconds from one to the next.</param>
sealed class WaitingDots(int most, float pitch = 0.3f)
{
    float sumTime;
    int count;

    public string Text => new('.', count);

    public void Restart() => (sumTime, count) = (0f, 0);

    /// <returns>True when there are more or fewer than before.</returns>
    public bool Step(float seconds)
    {
        sumTime += seconds;
        if (sumTime < pitch)
            return false;
        (sumTime, count) = (0f, (count + 1) % (most + 1));
        return true;
    }
}
