using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Three flat tones and a glow: what every effect is made of.</summary>
readonly record struct EffectColors(SKColor Edge, SKColor Body, SKColor Core)
{
    public EffectColors(string edge, string body, string core) : this(Color.FromHex(edge), Color.FromHex(body), Color.FromHex(core)) { }
}

/// <summary>Draws in the three tones of an effect, within a frame that reaches 32 units to each side.</summary>
sealed class EffectPen(SKCanvas canvas, EffectColors tones) : IDisposable
{
    const float EdgeWidth = 1.4f;

    readonly Pen pen = new(canvas);

    public EffectColors Colors => tones;
    public SKCanvas Canvas => canvas;

    public SKAutoCanvasRestore PushTransform(float x, float y, float turn = 0f, float scaleX = 1f, float scaleY = 1f)
    {
        SKAutoCanvasRestore restore = pen.PushTransform(x, y, rotation: turn);
        canvas.Scale(scaleX, scaleY);
        return restore;
    }

    public void FillGlow(float x, float y, float radius, float strength)
    {
        if (radius > 0f && strength > 0f)
            pen.FillGlow(x, y, radius, radius, tones.Body.WithOpacity(strength));
    }

    /// <summary>A shape with an edge around and a bright heart.</summary>
    public void DrawShape(string shape, float strength = 1f, float core = 0.55f)
    {
        SKPath path = Paths.GetClosedPath(shape);
        pen.Stroke(path, tones.Edge.WithOpacity(strength), EdgeWidth * 2f);
        pen.Fill(path, tones.Body.WithOpacity(strength));
        if (core <= 0f)
            return;
        SKRect bounds = path.Bounds;
        using (new SKAutoCanvasRestore(canvas, doSave: true))
        {
            canvas.Scale(core, core, bounds.MidX, bounds.MidY);
            pen.Fill(path, tones.Core.WithOpacity(strength));
        }
    }

    /// <summary>A symbol that may have several pieces.</summary>
    public void DrawSymbol(string symbol, float strength = 1f)
    {
        foreach (string piece in symbol.Split(" / "))
            DrawShape(piece, strength);
    }

    /// <summary>Balls that melt into one cloud: first all edges, then all bodies, then the light on each.</summary>
    public void DrawBalls(ReadOnlySpan<(float X, float Y, float Radius)> balls, float strength = 1f)
    {
        foreach ((float x, float y, float radius) in balls)
            if (radius > 0f)
                FillDisc(x, y, radius + EdgeWidth, tones.Edge.WithOpacity(strength));
        foreach ((float x, float y, float radius) in balls)
            if (radius > 0f)
                FillDisc(x, y, radius, tones.Body.WithOpacity(strength));
        foreach ((float x, float y, float radius) in balls)
            if (radius > 1f)
                FillDisc(x - radius * 0.18f, y - radius * 0.22f, radius * 0.58f, tones.Core.WithOpacity(strength));
    }

    /// <summary>A line in the three tones, the edge widest.</summary>
    public void DrawLine(SKPath line, float width, float strength = 1f)
    {
        pen.Stroke(line, tones.Edge.WithOpacity(strength), width + EdgeWidth * 2f);
        pen.Stroke(line, tones.Body.WithOpacity(strength), width);
        pen.Stroke(line, tones.Core.WithOpacity(strength), width * 0.42f);
    }

    public void DrawRing(float x, float y, float radiusX, float radiusY, float width, float strength = 1f) =>
        DrawLine(Paths.CreateOval(x, y, radiusX, radiusY), width, strength);

    public void FillDisc(float x, float y, float radius, SKColor color) => pen.FillOval(x, y, radius, radius, color);

    public void FillOval(float x, float y, float radiusX, float radiusY, SKColor color) => pen.FillOval(x, y, radiusX, radiusY, color);

    public void Fill(SKPath shape, SKColor color) => pen.Fill(shape, color);

    /// <summary>A box whose colour grows from nothing at its top.</summary>
    public void FillBeam(SKRect box, SKColor color) => pen.FillGradient(box, (0f, color.WithAlpha(0)), (1f, color));

    public void Dispose() => pen.Dispose();
}
