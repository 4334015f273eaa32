using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Paints the parts of an <see cref="InkDrawing"/> with their details, shades and fine lines.</summary>
sealed class DrawingPartPainter(SKCanvas canvas) : IDisposable
{
    static readonly SKColor coolShade = Color.FromHex("9c86ba");
    static readonly SKColor skinShade = Color.FromHex("c6929c");
    static readonly SKColor edgeLight = Color.FromHex("fffae2").WithAlpha(105);

    readonly SKPaint fill = CreatePaint(SKPaintStyle.Fill);
    readonly SKPaint stroke = CreatePaint(SKPaintStyle.Stroke);
    readonly SKPaint shade = CreatePaint(SKPaintStyle.Fill, SKBlendMode.Multiply);

    public static SKPaint CreatePaint(SKPaintStyle style, SKBlendMode blendMode = SKBlendMode.SrcOver) => new()
    {
        IsAntialias = true,
        Style = style,
        BlendMode = blendMode,
        StrokeJoin = SKStrokeJoin.Round,
        StrokeCap = SKStrokeCap.Round,
    };

    public void Paint(DrawingPart part)
    {
        fill.Color = part.Color;
        canvas.DrawPath(part.Outline, fill);
        if (part.Details.Count > 0 || part.ShadeDepth > 0f)
            PaintInside(part);
        if (part.LineWidth > 0f)
            PaintLineAround(part);
    }

    void PaintInside(DrawingPart part)
    {
        canvas.Save();
        canvas.ClipPath(part.Outline, SKClipOperation.Intersect, antialias: false);    // the line around the part hides the rough edge
        foreach ((SKPath path, SKColor color, float lineWidth) in part.Details)
        {
            SKPaint paint = lineWidth > 0f ? stroke : fill;
            paint.StrokeWidth = lineWidth;
            paint.Color = color;
            canvas.DrawPath(path, paint);
        }
        if (part.ShadeDepth > 0f)
            PaintShadeAndLight(part);
        canvas.Restore();
    }

    void PaintShadeAndLight(DrawingPart part)
    {
        shade.Color = IsSkin(part.Color) ? skinShade : coolShade;
        PaintOutsideMovedOutline(part.Outline, offsetX: -0.8f * part.ShadeDepth, offsetY: -part.ShadeDepth, shade);
        fill.Color = edgeLight;
        PaintOutsideMovedOutline(part.Outline, offsetX: 1.7f, offsetY: 2f, fill);
    }

    /// <summary>
    /// Moves an outline a little and fills everything outside it. The caller has clipped the canvas to the part itself, so only a crescent along one side of
    /// the part is painted.
    /// </summary>
    void PaintOutsideMovedOutline(SKPath outline, float offsetX, float offsetY, SKPaint paint)
    {
        using SKPath movedOutline = outline.Translate(offsetX, offsetY);
        movedOutline.FillType = SKPathFillType.InverseWinding;
        canvas.DrawPath(movedOutline, paint);
    }

    void PaintLineAround(DrawingPart part)
    {
        const float inkRatio = 0.8f;
        stroke.StrokeWidth = part.LineWidth;
        stroke.Color = Color.Mix(part.Color, Color.Ink.WithAlpha(part.Color.Alpha), inkRatio);
        canvas.DrawPath(part.Outline, stroke);
    }

    /// <summary>Whether a colour looks like light skin, which gets a warmer shade than everything else.</summary>
    static bool IsSkin(SKColor color) => color.Red > 225 && color.Green is > 165 and < 222 && color.Blue is > 120 and < 185;

    public void Dispose()
    {
        fill.Dispose();
        stroke.Dispose();
        shade.Dispose();
    }
}
