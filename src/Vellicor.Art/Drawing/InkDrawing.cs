using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// A drawing made of parts: one thick ink line around all of them, finer lines in their own dark colour inside, crisp shade and light.
/// Light always comes from the top left, however a part is turned. Heroes, monsters and icons are drawn by this.
/// </summary>
sealed class InkDrawing
{
    /// <summary>How far the thick line reaches beyond the parts.</summary>
    public const float OutlineWidth = 2.3f;

    /// <summary>Of the light that tells friend from foe.</summary>
    public const float RimWidth = 1.1f;

    static readonly SKColor coolShade = Art.Color.FromHex("9c86ba"), skinShade = Art.Color.FromHex("c6929c");
    static readonly SKColor edgeLight = Art.Color.FromHex("fffae2").WithAlpha(105);

    readonly List<DrawingPart> parts = [];
    SKMatrix place = SKMatrix.Identity;

    /// <summary>Strength of the whole figure, 0 to 1.</summary>
    public float Opacity { get; set; } = 1f;
    /// <summary>Height above the ground over which the figure fades to nothing.</summary>
    public float FadeHeight { get; set; }

    /// <summary>All that the drawing covers, with its thick line and its halos.</summary>
    public SKRect Bounds
    {
        get
        {
            SKRect reach = SKRect.Empty;
            foreach (DrawingPart part in parts)
            {
                SKRect bounds = part.Outline.TightBounds;
                float around = MathF.Max(part.IsOutlined ? OutlineWidth : part.LineWidth / 2f, part.Halo.Radius * 2.4f);
                bounds.Inflate(around, around);
                reach = reach.IsEmpty ? bounds : SKRect.Union(reach, bounds);
            }
            return reach;
        }
    }

    /// <summary>Adds a part at the current place. Without a shade depth its size decides.</summary>
    public DrawingPart Add(SKPath outline, SKColor color, float? shade = null, float line = 1.25f, bool isOutlined = true)
    {
        SKPath placed = DrawingPart.Transform(outline, place);
        var part = new DrawingPart(placed, color, place) { ShadeDepth = shade ?? DrawingPart.GetShadeDepth(placed.Bounds), LineWidth = line, IsOutlined = isOutlined };
        parts.Add(part);
        return part;
    }

    /// <summary>Adds what `draw` adds, moved to (x, y), turned by degrees and scaled.</summary>
    public void AddTransformed(float x, float y, float turn, float scaleX, float scaleY, Action draw)
    {
        SKMatrix before = place;
        place = place
            .PreConcat(SKMatrix.CreateTranslation(x, y))
            .PreConcat(SKMatrix.CreateRotationDegrees(turn))
            .PreConcat(SKMatrix.CreateScale(scaleX, scaleY));
        draw();
        place = before;
    }

    /// <param name="rim">A thin line of light outside the ink; clear for none.</param>
    public void Draw(SKCanvas canvas, float outlineWidth = OutlineWidth, SKColor rim = default)
    {
        SKRect layer = Bounds;
        if (rim.Alpha > 0)
            layer.Inflate(RimWidth, RimWidth);
        using (var strength = new SKPaint { Color = SKColors.White.WithOpacity(Opacity) })
            canvas.SaveLayer(layer, strength);
        DrawGlow(canvas);
        if (rim.Alpha > 0)
            DrawOutline(canvas, outlineWidth + RimWidth, rim);
        DrawOutline(canvas, outlineWidth, Art.Color.Ink);
        DrawParts(canvas);
        Ground(canvas, layer);
        canvas.Restore();
    }

    void DrawGlow(SKCanvas canvas)
    {
        foreach (DrawingPart part in parts)
        {
            if (part.Halo.Radius == 0f)
                continue;
            using SKMaskFilter blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, part.Halo.Radius);
            using var paint = new SKPaint { IsAntialias = true, Color = part.Halo.Color.WithAlpha(165), MaskFilter = blur };
            canvas.DrawPath(part.Outline, paint);
        }
    }

    void DrawOutline(SKCanvas canvas, float width, SKColor color)
    {
        using SKPaint ink = Pencil(SKPaintStyle.StrokeAndFill);
        ink.StrokeWidth = width * 2f;
        ink.Color = color;
        foreach (DrawingPart part in parts)
            if (part.IsOutlined)
                canvas.DrawPath(part.Outline, ink);
    }

    void DrawParts(SKCanvas canvas)
    {
        using SKPaint fill = Pencil(SKPaintStyle.Fill), line = Pencil(SKPaintStyle.Stroke), shade = Pencil(SKPaintStyle.Fill), light = Pencil(SKPaintStyle.Fill);
        shade.BlendMode = SKBlendMode.Multiply;
        light.Color = edgeLight;
        foreach (DrawingPart part in parts)
        {
            fill.Color = part.Color;
            canvas.DrawPath(part.Outline, fill);
            if (part.Details.Count > 0 || part.ShadeDepth > 0f)
            {
                canvas.Save();
                canvas.ClipPath(part.Outline, SKClipOperation.Intersect, antialias: false);    // the line around the part hides the rough edge
                foreach ((SKPath shape, SKColor color, float width) in part.Details)
                {
                    SKPaint paint = width > 0f ? line : fill;
                    paint.StrokeWidth = width;
                    paint.Color = color;
                    canvas.DrawPath(shape, paint);
                }
                if (part.ShadeDepth > 0f)
                {
                    shade.Color = IsSkin(part.Color) ? skinShade : coolShade;
                    DrawBeside(canvas, part.Outline, -0.8f * part.ShadeDepth, -part.ShadeDepth, shade);
                    DrawBeside(canvas, part.Outline, 1.7f, 2f, light);
                }
                canvas.Restore();
            }
            if (part.LineWidth > 0f)
            {
                line.StrokeWidth = part.LineWidth;
                line.Color = Art.Color.Mix(part.Color, Art.Color.Ink.WithAlpha(part.Color.Alpha), 0.8f);
                canvas.DrawPath(part.Outline, line);
            }
        }
    }

    /// <summary>Draws all but the shape itself, moved a little: of the clipped part a crescent remains.</summary>
    static void DrawBeside(SKCanvas canvas, SKPath outline, float x, float y, SKPaint paint)
    {
        using SKPath moved = DrawingPart.Transform(outline, SKMatrix.CreateTranslation(x, y));
        moved.FillType = SKPathFillType.InverseWinding;
        canvas.DrawPath(moved, paint);
    }

    /// <summary>Warm light from above and a cool foot make the parts one body.</summary>
    void Ground(SKCanvas canvas, SKRect layer)
    {
        var top = new SKPoint(layer.Left + layer.Width * 0.25f, layer.Top + 8f);
        var foot = new SKPoint(layer.Left + layer.Width * 0.6f, layer.Bottom);
        SKColor warm = Art.Color.FromHex("fff4c8"), cool = Art.Color.FromHex("281450");
        using (SKShader shader = SKShader.CreateLinearGradient(top, foot,
            [warm.WithAlpha(16), warm.WithAlpha(0), cool.WithAlpha(0), cool.WithAlpha(78)], [0f, 0.4f, 0.55f, 1f], SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { BlendMode = SKBlendMode.SrcATop, Shader = shader })
            canvas.DrawRect(layer, paint);
        if (FadeHeight == 0f)
            return;
        using SKShader fade = SKShader.CreateLinearGradient(
            new SKPoint(0f, -FadeHeight), default, [SKColors.White, SKColors.White.WithAlpha(10)], SKShaderTileMode.Clamp);
        using var cut = new SKPaint { BlendMode = SKBlendMode.DstIn, Shader = fade };
        canvas.DrawRect(layer, cut);
    }

    /// <summary>Skin gets a warmer shade than all else.</summary>
    static bool IsSkin(SKColor color) => color.Red > 225 && color.Green is > 165 and < 222 && color.Blue is > 120 and < 185;

    static SKPaint Pencil(SKPaintStyle style) => new() { IsAntialias = true, Style = style, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };
}
