using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Three flat tones and a glow: what every effect is made of.</summary>
readonly record struct EffectTones(SKColor Edge, SKColor Body, SKColor Core)
{
    public EffectTones(string edge, string body, string core) : this(Color.FromHex(edge), Color.FromHex(body), Color.FromHex(core)) { }
}

/// <summary>Draws in the three tones of an effect, within a frame that reaches 32 units to each side.</summary>
sealed class EffectPen(SKCanvas canvas, EffectTones tones) : IDisposable
{
    const float EdgeWidth = 1.4f;

    readonly Pen pen = new(canvas);

    public EffectTones Tones => tones;
    public SKCanvas Canvas => canvas;

    public SKAutoCanvasRestore At(float x, float y, float turn = 0f, float scaleX = 1f, float scaleY = 1f)
    {
        SKAutoCanvasRestore restore = pen.PushTransform(x, y, rotation: turn);
        canvas.Scale(scaleX, scaleY);
        return restore;
    }

    public void Glow(float x, float y, float radius, float strength)
    {
        if (radius > 0f && strength > 0f)
            pen.FillGlow(x, y, radius, radius, tones.Body.WithOpacity(strength));
    }

    /// <summary>A shape with an edge around and a bright heart.</summary>
    public void Shape(string shape, float strength = 1f, float core = 0.55f)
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
    public void Shapes(string symbol, float strength = 1f)
    {
        foreach (string piece in symbol.Split(" / "))
            Shape(piece, strength);
    }

    /// <summary>Balls that melt into one cloud: first all edges, then all bodies, then the light on each.</summary>
    public void Balls(ReadOnlySpan<(float X, float Y, float Radius)> balls, float strength = 1f)
    {
        foreach ((float x, float y, float radius) in balls)
            if (radius > 0f)
                Disc(x, y, radius + EdgeWidth, tones.Edge.WithOpacity(strength));
        foreach ((float x, float y, float radius) in balls)
            if (radius > 0f)
                Disc(x, y, radius, tones.Body.WithOpacity(strength));
        foreach ((float x, float y, float radius) in balls)
            if (radius > 1f)
                Disc(x - radius * 0.18f, y - radius * 0.22f, radius * 0.58f, tones.Core.WithOpacity(strength));
    }

    /// <summary>A line in the three tones, the edge widest.</summary>
    public void Line(SKPath line, float width, float strength = 1f)
    {
        pen.Stroke(line, tones.Edge.WithOpacity(strength), width + EdgeWidth * 2f);
        pen.Stroke(line, tones.Body.WithOpacity(strength), width);
        pen.Stroke(line, tones.Core.WithOpacity(strength), width * 0.42f);
    }

    public void Ring(float x, float y, float radiusX, float radiusY, float width, float strength = 1f) =>
        Line(Paths.CreateOval(x, y, radiusX, radiusY), width, strength);

    public void Disc(float x, float y, float radius, SKColor color) => pen.FillOval(x, y, radius, radius, color);

    public void Oval(float x, float y, float radiusX, float radiusY, SKColor color) => pen.FillOval(x, y, radiusX, radiusY, color);

    public void Fill(SKPath shape, SKColor color) => pen.Fill(shape, color);

    /// <summary>A box whose colour grows from nothing at its top.</summary>
    public void Beam(SKRect box, SKColor color) => pen.FillGradient(box, (0f, color.WithAlpha(0)), (1f, color));

    public void Dispose() => pen.Dispose();
}
