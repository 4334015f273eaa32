namespace Vellicor.Art;

/// <summary>Curves and positions that several effects share.</summary>
static class EffectMotion
{
    /// <summary>Rises from 0 to 1 in the first half of the progress and falls back to 0 in the second, like half a sine wave.</summary>
    public static float RiseAndFall(float progress) => MathF.Sin(MathF.PI * progress);

    /// <summary>
    /// Rises and falls like <see cref="RiseAndFall"/>, but skips the beginning, so that a shape is visible from the first frame on. Once the value has fallen
    /// to 0, it stays 0.
    /// </summary>
    /// <param name="skippedRise">How much of the curve is skipped: with 0.5, the value begins at its peak.</param>
    /// <param name="speed">How much of the curve is passed while the progress goes from 0 to 1.</param>
    public static float RiseAndFallToZero(float progress, float skippedRise, float speed) => RiseAndFall(MathF.Min(1f, skippedRise + progress * speed));

    /// <summary>Rises from 0 to 1, fast at first and then ever slower.</summary>
    public static float EaseOut(float progress) => 1f - (1f - progress) * (1f - progress);

    /// <summary>
    /// The progress of one of several shapes that make the same movement one after the other. After 1, the progress begins again at 0, so that the movement is
    /// repeated.
    /// </summary>
    /// <param name="headStart">How far the shape is ahead of the effect's own progress.</param>
    public static float GetLoopProgress(float progress, float headStart) => (progress + headStart) % 1f;

    /// <summary>A value from -1 to 1 for each index. The values look random, but are the same in each frame.</summary>
    /// <param name="seed">Another seed gives other values. It is the angle in radians between two indexes.</param>
    public static float ScatterBySine(int index, float seed) => MathF.Sin(index * seed);

    /// <summary>A value from -1 to 1 for each index, which is independent of that of <see cref="ScatterBySine"/>.</summary>
    /// <param name="seed">Another seed gives other values. It is the angle in radians between two indexes.</param>
    public static float ScatterByCosine(int index, float seed) => MathF.Cos(index * seed);

    /// <summary>The position of a shape in a row whose middle is 0 and whose neighbours are 1 apart. Four shapes stand at -1.5, -0.5, 0.5 and 1.5.</summary>
    public static float GetPositionFromMiddle(int index, int count) => index - (count - 1) / 2f;
}
