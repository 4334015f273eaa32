using SkiaSharp;

namespace Vellicor.Art;

/// <summary>One kind of plate: an edge, a ramp of colours within it, and bands of light and shadow along its outline.</summary>
/// <param name="Height">The usual height: the colours keep their places in its upper and lower border when it is stretched.</param>
/// <param name="Fill">Colours within the edge; empty leaves a ring.</param>
/// <param name="Edge">Colour of the edge; empty for none.</param>
sealed record NineSlice(string Name, float Height, float Radius, string Fill, string Edge, BoxShadow Shadow, params BoxShadow[] Bands)
{
    const float LeastMargin = 1f;    // smooth edges need an empty pixel beside them
    const float Softness = 0.5f;     // from the width of a blur to its deviation

    public float EdgeWidth { get; init; } = 2f;

    /// <summary>How far the plate is drawn outside the widget's own box.</summary>
    public float Outside { get; init; }

    /// <summary>The lower corners are square and without an edge: the plate stands on something.</summary>
    public bool Stands { get; init; }

    /// <summary>A plate that lies on this one, and how far inside.</summary>
    public NineSlice? Inner { get; init; }
    public float InnerGap { get; init; }

    float Margin => Outside + MathF.Max(LeastMargin, Shadow.Reach);

    /// <summary>From the widget's own edge to where the plate looks the same all along.</summary>
    float Corner => Radius + Bands.Append(Shadow).Max(band => MathF.Max(4f, band.Blur));

    public Picture Picture()
    {
        float margin = Margin, width = 2f * Corner + 8f;
        return new Picture(new SKRect(-margin, -margin, width + margin, Height + margin),
            canvas => Draw(canvas, new SKRect(-Outside, -Outside, width + Outside, Height + Outside)))
        {
            Border = margin + Corner,
            Margin = margin,
        };
    }

    void Draw(SKCanvas canvas, SKRect box)
    {
        using var paint = new SKPaint { IsAntialias = true, IsDither = true };
        DrawShadow(canvas, box, paint);
        using var kept = new SKAutoCanvasRestore(canvas, doSave: true);
        if (Stands)
        {
            canvas.ClipRect(box);
            box.Bottom += Radius + EdgeWidth;
        }
        float edge = Edge.Length > 0 ? EdgeWidth : 0f;
        if (Fill.Length > 0)
            PaintFill(canvas, SKRect.Inflate(box, -edge / 2f, -edge / 2f), Radius - edge / 2f, paint);
        SKRect whole = box;
        box.Inflate(-edge, -edge);
        float radius = MathF.Max(0f, Radius - edge);
        if (edge > 0f)
            PaintRing(canvas, whole, Radius, box, radius, Color.FromHex(Edge), paint);
        using (new SKAutoCanvasRestore(canvas, doSave: true))
        {
            using var outline = new SKRoundRect(box, radius);
            canvas.ClipRoundRect(outline, SKClipOperation.Intersect, antialias: true);
            foreach (BoxShadow band in Bands)
                DrawBand(canvas, band, box, radius, paint);
        }
        Inner?.Draw(canvas, SKRect.Inflate(whole, -InnerGap, -InnerGap));
    }

    void PaintFill(SKCanvas canvas, SKRect box, float radius, SKPaint paint)
    {
        using SKShader shader = new VerticalGradient(Fill).CreateShader(box.Top, box.Bottom);
        paint.Color = SKColors.White;
        paint.Shader = shader;
        canvas.DrawRoundRect(box, radius, radius, paint);
        paint.Shader = null;
    }

    static void PaintRing(SKCanvas canvas, SKRect outside, float outerRadius, SKRect inside, float innerRadius, SKColor color, SKPaint paint)
    {
        using var outer = new SKRoundRect(outside, outerRadius);
        using var inner = new SKRoundRect(inside, innerRadius);
        paint.Color = color;
        canvas.DrawRoundRectDifference(outer, inner, paint);
    }

    void DrawShadow(SKCanvas canvas, SKRect box, SKPaint paint)
    {
        if (Shadow.Tone.Alpha == 0)
            return;
        using var kept = new SKAutoCanvasRestore(canvas, doSave: true);
        // Half transparent plates show what lies behind them, not their own shadow.
        using (var under = new SKRoundRect(SKRect.Inflate(box, -1f, -1f), Radius))
            canvas.ClipRoundRect(under, SKClipOperation.Difference, antialias: true);
        box.Inflate(Shadow.Spread, Shadow.Spread);
        box.Offset(0f, Shadow.Down);
        using SKMaskFilter? blur = Blur(Shadow);
        paint.MaskFilter = blur;
        paint.Color = Shadow.Tone;
        canvas.DrawRoundRect(box, Radius + Shadow.Spread, Radius + Shadow.Spread, paint);
        paint.MaskFilter = null;
    }

    static void DrawBand(SKCanvas canvas, BoxShadow band, SKRect box, float radius, SKPaint paint)
    {
        const float outside = 100f;
        SKRect hole = SKRect.Inflate(box, -band.Spread, -band.Spread);
        hole.Offset(0f, band.Down);
        if (hole.Width <= 0f)    // a band wider than the plate covers it
        {
            canvas.DrawColor(band.Tone, SKBlendMode.SrcOver);
            return;
        }
        using SKMaskFilter? blur = Blur(band);
        paint.MaskFilter = blur;
        PaintRing(canvas, SKRect.Inflate(box, outside, outside), 0f, hole, MathF.Max(0f, radius - band.Spread), band.Tone, paint);
        paint.MaskFilter = null;
    }

    static SKMaskFilter? Blur(BoxShadow band) => band.Blur > 0f ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, band.Blur * Softness) : null;
}
