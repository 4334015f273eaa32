namespace Vellicor.Game;

/// <summary>Swings softly from 0 to 1 and back, for what calls the player.</summary>
/// <param name="half">Seconds for one way.</param>
sealed class Pulse(float half)
{
    float sumTime;

    /// <summary>0 to 1.</summary>
    public float Value => Easings.InOut(1f - MathF.Abs(1f - sumTime / half));

    public void Step(float seconds) => sumTime = (sumTime + seconds) % (2f * half);

    public void Restart() => sumTime = 0f;
}
