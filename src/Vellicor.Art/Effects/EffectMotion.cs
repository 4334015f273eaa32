namespace Vellicor.Art;

/// <summary>Curves and positions that several effects share.</summary>
static class EffectMotion
{
    /// <summary>Rises from 0 to 1 in the first half of the progress and falls back to 0 in the second, like half a sine wave.</summary>
    public static float RiseAndFall(float progress) => MathF.Sin(MathF.PI * progress);

    /// <summary>
    /// Rises and falls like <see cref="RiseAndFall"/>, but begins at a later point of that curve, so that a shape is already visible in the first frame. Once
    /// the value has fallen to 0, it stays 0.
    /// </summary>
    /// <param name="skippedRise">The point of the curve with which the effect begins: 0 for its start, 0.5 for its peak.</param>
    /// <param name="speed">How much of the curve the effect runs through from its first frame to its end: 0.5 for half of it.</param>
    public static float RiseAndFallToZero(float progress, float skippedRise, float speed) => RiseAndFall(MathF.Min(1f, skippedRise + progress * speed));

    /// <summary>Rises from 0 to 1, fast at first and then ever slower.</summary>
    public static float EaseOut(float progress) => 1f - (1f - progress) * (1f - progress);

    /// <summary>
    /// How far a shape is in a movement that repeats itself, from 0 for its beginning to 1 for its end. Several shapes make the same movement, but each has
    /// another head start.
    /// </summary>
    /// <param name="headStart">How far the shape is ahead of the effect's own progress.</param>
    public static float GetLoopProgress(float progress, float headStart) => (progress + headStart) % 1f;

    /// <summary>A value from -1 to 1 for each index. The values look random, but are the same in each frame.</summary>
    /// <param name="seed">The angle from one index to the next, in radians. Another angle gives other values.</param>
    public static float GetPseudoRandomSine(int index, float seed) => MathF.Sin(index * seed);

    /// <summary>A value from -1 to 1 for each index, but another one than <see cref="GetPseudoRandomSine"/> returns.</summary>
    /// <param name="seed">The angle from one index to the next, in radians. Another angle gives other values.</param>
    public static float GetPseudoRandomCosine(int index, float seed) => MathF.Cos(index * seed);

    /// <summary>The position of a shape in a row whose middle is 0 and whose neighbours are 1 apart. Four shapes stand at -1.5, -0.5, 0.5 and 1.5.</summary>
    public static float GetPositionFromMiddle(int index, int count) => index - (count - 1) / 2f;
}
