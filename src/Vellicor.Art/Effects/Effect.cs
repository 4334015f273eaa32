using SkiaSharp;

namespace Vellicor.Art;

/// <summary>One effect of the battle: what it looks like, in which colours and how large.</summary>
/// <param name="Size">Width and height of its frame, in units of the canvas.</param>
sealed record Effect(string Name, Action<EffectPen, Effect, float> Draw, EffectColors Colors, float Size)
{
    const float Half = 32f;

    /// <summary>Its last frame leads to its first one, and it neither grows nor fades: auras, areas, what flies.</summary>
    public bool IsLooping { get; init; }
    /// <summary>Drawn flying to the right, shown pointing up: bullets turn their picture from there.</summary>
    public bool IsProjectile { get; init; }
    public float Rotation { get; init; }
    /// <summary>The small shapes that rise or circle, for kinds that have such.</summary>
    public string Symbol { get; init; } = "";

    public Picture CreateFrame(float time) => new(new SKRect(-Size / 2f, -Size / 2f, Size / 2f, Size / 2f), canvas =>
    {
        canvas.Scale(Size / (2f * Half));
        canvas.RotateDegrees(IsProjectile ? -90f : Rotation);
        using var pen = new EffectPen(canvas, Colors);
        Draw(pen, this, time);
    });

    /// <summary>Grows quickly from 0 to 1 and stays.</summary>
    public float GetSize(float time, float within) => IsLooping ? 1f : Art.Interpolation.Smoothstep(time / within);

    /// <summary>1, then towards 0 in the last part of the time.</summary>
    public float GetOpacity(float time) => IsLooping ? 1f : 1f - Art.Interpolation.Smoothstep((time - 0.6f) / 0.4f);

    /// <summary>Chance that is the same in every frame.</summary>
    public SeededRandom CreateRandom() => new(Name);
}
