using SkiaSharp;

namespace Vellicor.Art;

/// <summary>One closed outline of a figure with one colour, and the marks that are cut off at its edge.</summary>
sealed class DrawingPart(SKPath outline, SKColor color, SKMatrix place)
{
    readonly List<(SKPath Shape, SKColor Color, float Width)> marks = [];

    public SKPath Outline => outline;
    public SKColor Color => color;
    /// <summary>Fills have a width of 0.</summary>
    public IReadOnlyList<(SKPath Shape, SKColor Color, float Width)> Details => marks;

    /// <summary>Depth of the shade at the lower right; 0 leaves the part flat.</summary>
    public float ShadeDepth { get; init; }
    /// <summary>Width of the finer line around the part.</summary>
    public float LineWidth { get; init; }
    /// <summary>False keeps the part out of the thick line around the whole figure.</summary>
    public bool IsOutlined { get; init; }
    /// <summary>The light around the part; a radius of 0 is none.</summary>
    public (SKColor Color, float Radius) Halo { get; private set; }

    public void SetHalo(SKColor color, float radius) => Halo = (color, radius);

    public void AddDetail(SKPath shape, SKColor color) => marks.Add((Transform(shape, place), color, 0f));

    public void AddDetail(SKPath line, SKColor color, float width) => marks.Add((Transform(line, place), color, width * Scale(place)));

    public static SKPath Transform(SKPath shape, SKMatrix place)
    {
        var placed = new SKPath();
        shape.Transform(in place, placed);
        return placed;
    }

    /// <summary>The depth of shade that suits a part of this size.</summary>
    public static float GetShadeDepth(SKRect bounds) => Math.Clamp(MathF.Min(bounds.Width, bounds.Height) * 0.2f, 1.2f, 6.5f);

    static float Scale(SKMatrix place) => MathF.Sqrt(MathF.Abs(place.ScaleX * place.ScaleY - place.SkewX * place.SkewY));
}
