namespace Vellicor.Art;

/// <summary>Curves and positions that several effects share.</summary>
static class EffectMotion
{
    /// <summary>Rises from 0 to 1 in the first half of the progress and falls back to 0 in the second, like half a sine wave.</summary>
    public static float RiseAndFall(float progress) => MathF.Sin(MathF.PI * progress);

    /// <summary>
    /// The curve of <see cref="RiseAndFall"/> without its beginning, so that a shape is visible from the first frame on. After the end of the curve, the value
    /// stays 0.
    /// </summary>
    /// <param name="skippedRise">The part of the curve that is skipped, from 0 to 1.</param>
    /// <param name="speed">The part of the curve that is passed while the progress goes from 0 to 1.</param>
    public static float RiseAndFallToZero(float progress, float skippedRise, float speed) => RiseAndFall(MathF.Min(1f, skippedRise + progress * speed));

    /// <summary>Rises from 0 to 1, fast at first and then ever slower.</summary>
    public static float EaseOut(float progress) => 1f - (1f - progress) * (1f - progress);

    /// <summary>
    /// The progress of one of several shapes that move alike, but not at the same time. After 1, the progress begins again at 0, so that the shape repeats its
    /// movement.
    /// </summary>
    /// <param name="shift">How far the shape is ahead of the effect's own progress.</param>
    public static float ShiftAndRepeat(float progress, float shift) => (progress + shift) % 1f;

    /// <summary>A value from -1 to 1 for each index. The values look random, but are the same in each frame.</summary>
    /// <param name="anglePerIndex">Radians between the angles of two indexes. Another angle gives other values.</param>
    public static float ScatterBySine(int index, float anglePerIndex) => MathF.Sin(index * anglePerIndex);

    /// <summary>A value from -1 to 1 for each index, which is independent of that of <see cref="ScatterBySine"/>.</summary>
    /// <param name="anglePerIndex">Radians between the angles of two indexes. Another angle gives other values.</param>
    public static float ScatterByCosine(int index, float anglePerIndex) => MathF.Cos(index * anglePerIndex);

    /// <summary>The position of a shape in a row whose middle is 0 and whose neighbours are 1 apart. Four shapes stand at -1.5, -0.5, 0.5 and 1.5.</summary>
    public static float GetPositionFromMiddle(int index, int count) => index - (count - 1) / 2f;
}
