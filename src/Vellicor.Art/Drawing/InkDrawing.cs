using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// A drawing of coloured parts in the manner of a comic: a thick ink outline runs around all parts together and a fine dark line around each part.
/// The light always comes from the top left, however a part is rotated. Units, items and skills are drawn by this class.
/// </summary>
sealed class InkDrawing
{
    /// <summary>How far the ink outline reaches beyond the parts, in units of the drawing.</summary>
    public const float OutlineWidth = 2.3f;

    /// <summary>Width of the coloured rim outside the ink outline, in units of the drawing.</summary>
    public const float RimWidth = 1.1f;

    /// <summary>How far the blur of a halo can be seen, as a multiple of its radius.</summary>
    const float HaloReach = 2.4f;

    readonly List<DrawingPart> parts = [];
    SKMatrix transform = SKMatrix.Identity;

    /// <summary>Opacity of the whole drawing, from 0 to 1.</summary>
    public float Opacity { get; set; } = 1f;

    /// <summary>
    /// The height above the ground at which the drawing begins to fade out downwards, as ghosts do. 0 for a drawing that doesn't fade. The ground is at y = 0.
    /// </summary>
    public float FadeHeight { get; set; }

    /// <summary>The area that the drawing covers, including its outline and its halos.</summary>
    public SKRect Bounds
    {
        get
        {
            SKRect total = SKRect.Empty;
            foreach (DrawingPart part in parts)
            {
                SKRect bounds = part.Outline.TightBounds;
                float lineReach = part.IsOutlined ? OutlineWidth : part.LineWidth / 2f;
                float reach = MathF.Max(lineReach, part.Halo.Radius * HaloReach);
                bounds.Inflate(reach, reach);
                total = total.IsEmpty ? bounds : SKRect.Union(total, bounds);
            }
            return total;
        }
    }

    /// <summary>
    /// Adds a part on top of the earlier ones. If this is called inside <see cref="AddTransformed"/>, the part is scaled, rotated and moved, too.
    /// </summary>
    /// <param name="shadeDepth">Width of the dark crescent at the lower right; null for a width that suits the size of the part.</param>
    /// <param name="lineWidth">Width of the fine line around the part.</param>
    /// <param name="isOutlined">Whether the thick ink outline of the whole drawing runs around this part, too.</param>
    public DrawingPart Add(SKPath outline, SKColor color, float? shadeDepth = null, float lineWidth = 1.25f, bool isOutlined = true)
    {
        SKPath transformedOutline = DrawingPart.Transform(outline, transform);
        var part = new DrawingPart(transformedOutline, color, transformOfDetails: transform)
        {
            ShadeDepth = shadeDepth ?? DrawingPart.GetShadeDepth(transformedOutline.Bounds),
            LineWidth = lineWidth,
            IsOutlined = isOutlined,
        };
        parts.Add(part);
        return part;
    }

    /// <summary>Calls a method that adds parts, and scales, rotates and moves all that it adds.</summary>
    /// <param name="rotation">Degrees, clockwise.</param>
    public void AddTransformed(Action addParts, float x = 0f, float y = 0f, float rotation = 0f, float scaleX = 1f, float scaleY = 1f)
    {
        SKMatrix outerTransform = transform;
        transform = transform
            .PreConcat(SKMatrix.CreateTranslation(x, y))
            .PreConcat(SKMatrix.CreateRotationDegrees(rotation))
            .PreConcat(SKMatrix.CreateScale(scaleX, scaleY));
        addParts();
        transform = outerTransform;
    }

    /// <param name="outlineWidth">How far the ink outline reaches beyond the parts.</param>
    /// <param name="rimColor">Colour of a thin line outside the ink outline; transparent for none.</param>
    public void Draw(SKCanvas canvas, float outlineWidth = OutlineWidth, SKColor rimColor = default)
    {
        bool hasRim = rimColor.Alpha > 0;
        SKRect bounds = Bounds;
        if (hasRim)
            bounds.Inflate(RimWidth, RimWidth);

        using (var layer = new SKPaint { Color = SKColors.White.WithOpacity(Opacity) })
            canvas.SaveLayer(bounds, layer);
        DrawHalos(canvas);
        if (hasRim)
            DrawOutline(canvas, outlineWidth + RimWidth, rimColor);
        DrawOutline(canvas, outlineWidth, Color.Ink);
        DrawParts(canvas);
        TintFromWarmToCool(canvas, bounds);
        if (FadeHeight > 0f)
            FadeOutDownwards(canvas, bounds);
        canvas.Restore();
    }

    void DrawHalos(SKCanvas canvas)
    {
        const byte alpha = 165;
        foreach (DrawingPart part in parts)
        {
            if (part.Halo.Radius == 0f)
                continue;
            using SKMaskFilter blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, part.Halo.Radius);
            using var paint = new SKPaint { IsAntialias = true, Color = part.Halo.Color.WithAlpha(alpha), MaskFilter = blur };
            canvas.DrawPath(part.Outline, paint);
        }
    }

    void DrawOutline(SKCanvas canvas, float width, SKColor color)
    {
        using SKPaint paint = DrawingPartPainter.CreatePaint(SKPaintStyle.StrokeAndFill);
        paint.StrokeWidth = width * 2f;    // half of the stroke lies within the part
        paint.Color = color;
        foreach (DrawingPart part in parts)
            if (part.IsOutlined)
                canvas.DrawPath(part.Outline, paint);
    }

    void DrawParts(SKCanvas canvas)
    {
        using var painter = new DrawingPartPainter(canvas);
        foreach (DrawingPart part in parts)
            painter.Paint(part);
    }

    /// <summary>Tints the top warmer and the bottom cooler and darker, which makes the parts look like one body.</summary>
    static void TintFromWarmToCool(SKCanvas canvas, SKRect bounds)
    {
        var top = new SKPoint(bounds.Left + bounds.Width * 0.25f, bounds.Top + 8f);
        var bottom = new SKPoint(bounds.Left + bounds.Width * 0.6f, bounds.Bottom);
        SKColor warm = Color.FromHex("fff4c8");
        SKColor cool = Color.FromHex("281450");
        SKColor[] colors = [warm.WithAlpha(16), warm.WithAlpha(0), cool.WithAlpha(0), cool.WithAlpha(78)];
        float[] positions = [0f, 0.4f, 0.55f, 1f];
        using SKShader gradient = SKShader.CreateLinearGradient(top, bottom, colors, positions, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { BlendMode = SKBlendMode.SrcATop, Shader = gradient };
        canvas.DrawRect(bounds, paint);
    }

    void FadeOutDownwards(SKCanvas canvas, SKRect bounds)
    {
        const byte alphaAtGround = 10;
        SKColor[] colors = [SKColors.White, SKColors.White.WithAlpha(alphaAtGround)];
        using SKShader gradient = SKShader.CreateLinearGradient(new SKPoint(0f, -FadeHeight), default, colors, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { BlendMode = SKBlendMode.DstIn, Shader = gradient };
        canvas.DrawRect(bounds, paint);
    }
}
