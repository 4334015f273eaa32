using SkiaSharp;

namespace Vellicor.Art;

/// <summary>A shape of one colour in an <see cref="InkDrawing"/>, with details that are clipped to it.</summary>
/// <param name="outline">The shape in the drawing's own units.</param>
/// <param name="transformOfDetails">Converts the coordinates of details into those of the drawing.</param>
sealed class DrawingPart(SKPath outline, SKColor color, SKMatrix transformOfDetails)
{
    readonly List<(SKPath Path, SKColor Color, float LineWidth)> details = [];

    public SKPath Outline => outline;

    public SKColor Color => color;

    /// <summary>Smaller shapes and lines on the part. A filled shape has a line width of 0.</summary>
    public IReadOnlyList<(SKPath Path, SKColor Color, float LineWidth)> Details => details;

    /// <summary>Width of the dark crescent at the lower right, in units of the drawing; 0 leaves the part flat.</summary>
    public float ShadeDepth { get; init; }

    /// <summary>Width of the fine line around the part, in units of the drawing.</summary>
    public float LineWidth { get; init; }

    /// <summary>Whether the thick ink outline of the whole drawing runs around this part, too.</summary>
    public bool IsOutlined { get; init; }

    /// <summary>The soft light around the part. A radius of 0 means that the part has none.</summary>
    public (SKColor Color, float Radius) Halo { get; private set; }

    public void SetHalo(SKColor color, float radius) => Halo = (color, radius);

    /// <summary>Adds a filled shape. Only what lies within this part will be visible.</summary>
    public void AddDetail(SKPath shape, SKColor color) => details.Add((Transform(shape, transformOfDetails), color, LineWidth: 0f));

    /// <summary>Adds a line. Only what lies within this part will be visible.</summary>
    public void AddDetail(SKPath line, SKColor color, float lineWidth)
    {
        float transformedLineWidth = lineWidth * GetScale(transformOfDetails);
        details.Add((Transform(line, transformOfDetails), color, transformedLineWidth));
    }

    public static SKPath Transform(SKPath path, SKMatrix matrix)
    {
        var transformed = new SKPath();
        path.Transform(in matrix, transformed);
        return transformed;
    }

    /// <summary>The width of the dark crescent that shades a part of this size at its lower right.</summary>
    public static float GetShadeDepth(SKRect bounds)
    {
        const float depthRatio = 0.2f, minDepth = 1.2f, maxDepth = 6.5f;
        float smallerSide = MathF.Min(bounds.Width, bounds.Height);
        return Math.Clamp(smallerSide * depthRatio, minDepth, maxDepth);
    }

    /// <summary>How much a matrix enlarges lengths. If it stretches widths and heights differently, this is the geometric mean of both factors.</summary>
    static float GetScale(SKMatrix matrix) => MathF.Sqrt(MathF.Abs(matrix.ScaleX * matrix.ScaleY - matrix.SkewX * matrix.SkewY));
}
