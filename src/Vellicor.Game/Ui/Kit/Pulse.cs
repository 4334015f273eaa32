namespace Vellicor.Game;

/// <summary>A value that moves smoothly from 0 to 1 and back, for things that should catch the player's eye.</summary>
/// <param name="halfPeriod">Seconds from 0 to 1.</param>
sealed class Pulse(float halfPeriod)
{
    float time;

    public float Value => Easings.InOut(1f - MathF.Abs(1f - time / halfPeriod));

    public void Step(float seconds) => time = (time + seconds) % (2f * halfPeriod);

    public void Restart() => time = 0f;
}
