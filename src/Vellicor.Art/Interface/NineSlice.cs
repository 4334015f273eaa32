using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// The nine-sliced background of a widget: a box with round corners and a gradient, with a shadow behind it and lights, lines or shadows on it. When the
/// picture is stretched, its borders keep their size.
/// </summary>
/// <param name="Height">Usual height of the widget.</param>
/// <param name="Radius">Radius of the round corners.</param>
/// <param name="Fill">Text of a <see cref="VerticalGradient"/>; empty for a box that is only an edge.</param>
/// <param name="EdgeColor">Hex text; empty for a box without an edge.</param>
/// <param name="Shadow">The shadow behind the box.</param>
/// <param name="InnerShadows">Lights, lines and shadows on the box; later ones lie on top.</param>
sealed record NineSlice(string Name, float Height, float Radius, string Fill, string EdgeColor, BoxShadow Shadow, params BoxShadow[] InnerShadows)
{
    /// <summary>Smallest distance between the box and the edge of the picture: the smooth edge of the box needs an empty pixel beside it.</summary>
    const float MinMargin = 1f;

    public float EdgeWidth { get; init; } = 2f;

    /// <summary>How far the box reaches beyond the widget on all sides.</summary>
    public float Overhang { get; init; }

    /// <summary>Whether the lower corners are square and the lower side has no edge, because the box stands on something.</summary>
    public bool HasFlatBottom { get; init; }

    /// <summary>Another background that is drawn on top of this one, or null for none.</summary>
    public NineSlice? Inner { get; init; }

    /// <summary>The distance between the edges of this background and those of <see cref="Inner"/>.</summary>
    public float InnerDistance { get; init; }

    public Picture CreatePicture()
    {
        const float stretchedWidth = 8f;
        float cornerSize = GetCornerSize();
        var widget = new SKRect(0f, 0f, 2f * cornerSize + stretchedWidth, Height);
        SKRect box = SKRect.Inflate(widget, Overhang, Overhang);

        float marginAroundWidget = Overhang + MathF.Max(MinMargin, Shadow.Reach);
        SKRect boxWithShadow = SKRect.Inflate(widget, marginAroundWidget, marginAroundWidget);
        return new Picture(boxWithShadow, canvas => Draw(canvas, box))
        {
            Border = marginAroundWidget + cornerSize,
            Margin = marginAroundWidget,
        };
    }

    /// <summary>The distance from the widget's edges within which the picture may not be stretched.</summary>
    float GetCornerSize()
    {
        const float minBlur = 4f;
        return Radius + InnerShadows.Append(Shadow).Max(shadow => MathF.Max(minBlur, shadow.Blur));
    }

    void Draw(SKCanvas canvas, SKRect box)
    {
        using var paint = new SKPaint { IsAntialias = true, IsDither = true };
        DrawShadow(canvas, box, paint);
        using var restore = new SKAutoCanvasRestore(canvas, doSave: true);
        if (HasFlatBottom)
        {
            // Only the area of the box is drawn. The box then becomes higher, so that its round lower corners and its lower edge are cut off.
            canvas.ClipRect(box);
            float cutOffHeight = Radius + EdgeWidth;
            box.Bottom += cutOffHeight;
        }

        DrawFillAndEdge(canvas, box, paint);
        Inner?.Draw(canvas, SKRect.Inflate(box, -InnerDistance, -InnerDistance));
    }

    /// <summary>Draws the gradient, the edge around it, and the lights, lines and shadows within the edge.</summary>
    void DrawFillAndEdge(SKCanvas canvas, SKRect box, SKPaint paint)
    {
        bool hasEdge = EdgeColor.Length > 0;
        float visibleEdgeWidth = hasEdge ? EdgeWidth : 0f;
        float halfEdgeWidth = visibleEdgeWidth / 2f;
        SKRect boxUpToMiddleOfEdge = SKRect.Inflate(box, -halfEdgeWidth, -halfEdgeWidth);    // so that no gap shows between the fill and the edge
        if (Fill.Length > 0)
            DrawFill(canvas, boxUpToMiddleOfEdge, Radius - halfEdgeWidth, paint);

        SKRect insideOfEdge = SKRect.Inflate(box, -visibleEdgeWidth, -visibleEdgeWidth);
        float insideRadius = MathF.Max(0f, Radius - visibleEdgeWidth);
        if (visibleEdgeWidth > 0f)
            DrawRing(canvas, box, Radius, insideOfEdge, insideRadius, Color.FromHex(EdgeColor), paint);
        DrawInnerShadows(canvas, insideOfEdge, insideRadius, paint);
    }

    void DrawFill(SKCanvas canvas, SKRect box, float radius, SKPaint paint)
    {
        using SKShader gradient = new VerticalGradient(Fill).CreateShader(box.Top, box.Bottom);
        paint.Color = SKColors.White;
        paint.Shader = gradient;
        canvas.DrawRoundRect(box, radius, radius, paint);
        paint.Shader = null;
    }

    /// <summary>Fills the area between two boxes.</summary>
    static void DrawRing(SKCanvas canvas, SKRect outerBox, float outerRadius, SKRect innerBox, float innerRadius, SKColor color, SKPaint paint)
    {
        using var outerOutline = new SKRoundRect(outerBox, outerRadius);
        using var innerOutline = new SKRoundRect(innerBox, innerRadius);
        paint.Color = color;
        canvas.DrawRoundRectDifference(outerOutline, innerOutline, paint);
    }

    void DrawShadow(SKCanvas canvas, SKRect box, SKPaint paint)
    {
        bool hasShadow = Shadow.Color.Alpha > 0;
        if (!hasShadow)
            return;

        using var restore = new SKAutoCanvasRestore(canvas, doSave: true);
        ExcludeAreaUnderBox(canvas, box);
        box.Inflate(Shadow.Spread, Shadow.Spread);
        box.Offset(0f, Shadow.OffsetY);
        using SKMaskFilter? blur = CreateBlur(Shadow);
        paint.MaskFilter = blur;
        paint.Color = Shadow.Color;
        canvas.DrawRoundRect(box, Radius + Shadow.Spread, Radius + Shadow.Spread, paint);
        paint.MaskFilter = null;
    }

    /// <summary>Keeps the shadow from being drawn under the box itself, where it would shine through if the box is half transparent.</summary>
    void ExcludeAreaUnderBox(SKCanvas canvas, SKRect box)
    {
        const float overlap = 1f;    // the shadow reaches a little under the box, so that no gap shows between them
        using var boxOutline = new SKRoundRect(SKRect.Inflate(box, -overlap, -overlap), Radius);
        canvas.ClipRoundRect(boxOutline, SKClipOperation.Difference, antialias: true);
    }

    void DrawInnerShadows(SKCanvas canvas, SKRect box, float radius, SKPaint paint)
    {
        using var restore = new SKAutoCanvasRestore(canvas, doSave: true);
        using var outline = new SKRoundRect(box, radius);
        canvas.ClipRoundRect(outline, SKClipOperation.Intersect, antialias: true);
        foreach (BoxShadow shadow in InnerShadows)
            DrawInnerShadow(canvas, shadow, box, radius, paint);
    }

    /// <summary>
    /// Draws a shadow, a light or a line along the inner edge of a box, by filling the area around a hole. The canvas must already be clipped to the
    /// box.
    /// </summary>
    static void DrawInnerShadow(SKCanvas canvas, BoxShadow shadow, SKRect box, float radius, SKPaint paint)
    {
        const float reachOutside = 100f;    // more than any blur
        SKRect hole = SKRect.Inflate(box, -shadow.Spread, -shadow.Spread);
        hole.Offset(0f, shadow.OffsetY);
        bool hasHoleVanished = hole.Width <= 0f || hole.Height <= 0f;
        if (hasHoleVanished)
        {
            canvas.DrawColor(shadow.Color, SKBlendMode.SrcOver);
            return;
        }
        using SKMaskFilter? blur = CreateBlur(shadow);
        paint.MaskFilter = blur;
        SKRect areaAroundBox = SKRect.Inflate(box, reachOutside, reachOutside);
        float holeRadius = MathF.Max(0f, radius - shadow.Spread);
        DrawRing(canvas, areaAroundBox, outerRadius: 0f, hole, holeRadius, shadow.Color, paint);
        paint.MaskFilter = null;
    }

    static SKMaskFilter? CreateBlur(BoxShadow shadow)
    {
        const float deviationRatio = 0.5f;    // from the width of the soft edge to the standard deviation that Skia wants
        return shadow.Blur > 0f ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, shadow.Blur * deviationRatio) : null;
    }
}
