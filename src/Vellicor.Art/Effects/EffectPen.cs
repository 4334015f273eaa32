using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Draws the shapes of effects, each with an outline, a body and a bright core.</summary>
sealed class EffectPen(SKCanvas canvas, EffectColors colors) : IDisposable
{
    /// <summary>
    /// Effects are drawn in a square that reaches this far from the origin to all sides. It is then scaled to the size of the effect's pictures.
    /// </summary>
    public const float HalfSize = 32f;

    const float OutlineWidth = 1.4f;

    readonly Pen pen = new(canvas);

    public EffectColors Colors => colors;
    public SKCanvas Canvas => canvas;

    /// <summary>Moves the origin to (x, y) until the result is disposed.</summary>
    /// <param name="rotation">Degrees, clockwise.</param>
    public SKAutoCanvasRestore PushTransform(float x, float y, float rotation = 0f, float scale = 1f) => PushTransform(x, y, rotation, scale, scale);

    /// <summary>Moves the origin to (x, y) until the result is disposed, with different scales for widths and heights.</summary>
    public SKAutoCanvasRestore PushTransform(float x, float y, float rotation, float scaleX, float scaleY)
    {
        SKAutoCanvasRestore restore = pen.PushTransform(x, y, rotation: rotation);
        canvas.Scale(scaleX, scaleY);
        return restore;
    }

    public void FillGlow(float centerX, float centerY, float radius, float opacity)
    {
        if (radius > 0f && opacity > 0f)
            pen.FillGlow(centerX, centerY, radius, radius, colors.Body.WithOpacity(opacity));
    }

    /// <summary>Draws a shape that is given as text in the notation of <see cref="ShapeExpression"/>.</summary>
    /// <param name="coreScale">Size of the bright core as a ratio of the shape's size, or 0 for none.</param>
    public void DrawShape(string shape, float opacity = 1f, float coreScale = 0.55f)
    {
        SKPath path = Paths.GetClosedPath(shape);
        pen.Stroke(path, colors.Edge.WithOpacity(opacity), OutlineWidth * 2f);
        pen.Fill(path, colors.Body.WithOpacity(opacity));
        if (coreScale <= 0f)
            return;

        SKRect bounds = path.Bounds;
        using (new SKAutoCanvasRestore(canvas, doSave: true))
        {
            canvas.Scale(coreScale, coreScale, bounds.MidX, bounds.MidY);
            pen.Fill(path, colors.Core.WithOpacity(opacity));
        }
    }

    /// <summary>Draws one of the <see cref="Symbols"/>, which may consist of several shapes.</summary>
    public void DrawSymbol(string symbol, float opacity = 1f)
    {
        foreach (string shape in symbol.Split(" / "))
            DrawShape(shape, opacity);
    }

    /// <summary>
    /// Draws balls that merge into one cloud. All outlines are drawn first, then all bodies, then all cores, so that no outline remains inside the cloud.
    /// </summary>
    public void DrawBalls(ReadOnlySpan<(float X, float Y, float Radius)> balls, float opacity = 1f)
    {
        foreach ((float x, float y, float radius) in balls)
            if (radius > 0f)
                FillCircle(x, y, radius + OutlineWidth, colors.Edge.WithOpacity(opacity));
        foreach ((float x, float y, float radius) in balls)
            if (radius > 0f)
                FillCircle(x, y, radius, colors.Body.WithOpacity(opacity));
        const float minRadiusWithCore = 1f;
        foreach ((float x, float y, float radius) in balls)
            if (radius > minRadiusWithCore)
                FillCircle(x - radius * 0.18f, y - radius * 0.22f, radius * 0.58f, colors.Core.WithOpacity(opacity));
    }

    public void DrawBall(float x, float y, float radius, float opacity = 1f) => DrawBalls([(x, y, radius)], opacity);

    public void DrawLine(SKPath line, float width, float opacity = 1f)
    {
        const float coreWidthRatio = 0.42f;
        pen.Stroke(line, colors.Edge.WithOpacity(opacity), width + OutlineWidth * 2f);
        pen.Stroke(line, colors.Body.WithOpacity(opacity), width);
        pen.Stroke(line, colors.Core.WithOpacity(opacity), width * coreWidthRatio);
    }

    public void DrawRing(float centerX, float centerY, float radiusX, float radiusY, float width, float opacity = 1f) =>
        DrawLine(Paths.CreateOval(centerX, centerY, radiusX, radiusY), width, opacity);

    public void FillCircle(float centerX, float centerY, float radius, SKColor color) => pen.FillOval(centerX, centerY, radius, radius, color);

    public void FillOval(float centerX, float centerY, float radiusX, float radiusY, SKColor color) => pen.FillOval(centerX, centerY, radiusX, radiusY, color);

    public void Fill(SKPath shape, SKColor color) => pen.Fill(shape, color);

    /// <summary>Fills a box with a colour that is transparent at the top and strongest at the bottom.</summary>
    public void FillBeam(SKRect box, SKColor color) => pen.FillGradient(box, (0f, color.WithAlpha(0)), (1f, color));

    public void Dispose() => pen.Dispose();
}
