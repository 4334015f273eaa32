using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Draws an effect at a moment of its time.</summary>
/// <param name="progress">0 for the beginning of the effect, 1 for its end.</param>
delegate void EffectPainter(EffectPen pen, Effect effect, float progress);

/// <summary>One visual effect of the battle.</summary>
/// <param name="Size">Width and height of its pictures in units of the canvas.</param>
sealed record Effect(string Name, EffectPainter Draw, EffectColors Colors, float Size)
{
    /// <summary>Whether the animation is repeated, so that the last frame leads back to the first one. Looping effects neither grow nor fade.</summary>
    public bool IsLooping { get; init; }

    /// <summary>
    /// Whether the effect is a projectile. Its painter draws it flying to the right. The pictures are turned, because the game expects projectiles to fly up.
    /// </summary>
    public bool IsProjectile { get; init; }

    /// <summary>Degrees by which the drawing is turned clockwise.</summary>
    public float Rotation { get; init; }

    /// <summary>
    /// The small shape that appears several times in some kinds of effects, such as a heart. Its notation is that of <see cref="Symbols"/>.
    /// </summary>
    public string Symbol { get; init; } = "";

    public Picture CreateFrame(float progress)
    {
        const float rotationFromRightToUp = -90f;
        var bounds = new SKRect(-Size / 2f, -Size / 2f, Size / 2f, Size / 2f);
        return new Picture(bounds, canvas =>
        {
            canvas.Scale(Size / (2f * EffectPen.HalfSize));
            canvas.RotateDegrees(IsProjectile ? rotationFromRightToUp : Rotation);
            using var pen = new EffectPen(canvas, Colors);
            Draw(pen, this, progress);
        });
    }

    /// <summary>The scale of an effect that grows from 0 to 1 until the given progress. Looping effects always have their full size.</summary>
    public float GetScale(float progress, float grownAt) => IsLooping ? 1f : Interpolation.Smoothstep(progress / grownAt);

    /// <summary>The opacity of an effect that fades in the last 40 % of its time. Looping effects don't fade.</summary>
    public float GetOpacity(float progress)
    {
        const float fadeStart = 0.6f;
        return IsLooping ? 1f : 1f - Interpolation.Smoothstep((progress - fadeStart) / (1f - fadeStart));
    }

    /// <summary>A random source that gives the same values in every frame, because its seed is the name of the effect.</summary>
    public SeededRandom CreateRandom() => new(Name);
}
