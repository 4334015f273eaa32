namespace Vellicor.Art;

/// <summary>Curves and positions that several effects share.</summary>
static class EffectMotion
{
    /// <summary>Rises from 0 to 1 in the first half of the progress and falls back to 0 in the second, like half a sine wave.</summary>
    public static float RiseAndFall(float progress) => MathF.Sin(MathF.PI * progress);

    /// <summary>Does the same as <see cref="RiseAndFall"/>, but begins after some of the rise, so that a shape can be seen from the first frame on.</summary>
    /// <param name="skippedRise">The progress of the whole curve at the beginning.</param>
    /// <param name="speed">How far the curve advances while the progress goes from 0 to 1. If it reaches its end earlier, the result stays 0.</param>
    public static float RiseAndFallToZero(float progress, float skippedRise, float speed) => RiseAndFall(MathF.Min(1f, skippedRise + progress * speed));

    /// <summary>Rises from 0 to 1, fast at first and then ever slower.</summary>
    public static float EaseOut(float progress) => 1f - (1f - progress) * (1f - progress);

    /// <summary>
    /// The progress of a shape that does the same as its neighbours, but later or earlier. After 1 it begins again at 0, so that the shape repeats its way.
    /// </summary>
    /// <param name="shift">How far the shape is ahead of the first one.</param>
    public static float ShiftAndRepeat(float progress, float shift) => (progress + shift) % 1f;

    /// <summary>A value from -1 to 1 that looks random from one index to the next, but is the same in each frame.</summary>
    /// <param name="anglePerIndex">Radians. Another angle gives other values.</param>
    public static float ScatterBySine(int index, float anglePerIndex) => MathF.Sin(index * anglePerIndex);

    /// <inheritdoc cref="ScatterBySine"/>
    public static float ScatterByCosine(int index, float anglePerIndex) => MathF.Cos(index * anglePerIndex);

    /// <summary>The position of a shape in a row whose middle is 0 and whose neighbours are 1 apart. Four shapes stand at -1.5, -0.5, 0.5 and 1.5.</summary>
    public static float GetPositionFromMiddle(int index, int count) => index - (count - 1) / 2f;
}
