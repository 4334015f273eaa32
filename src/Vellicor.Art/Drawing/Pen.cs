using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The few kinds of mark from which every picture is made. Shapes are paths or their SVG text.</summary>
sealed class Pen(SKCanvas canvas) : IDisposable
{
    static readonly Dictionary<string, SKPath> shapes = [];
    readonly SKPaint fill = new() { IsAntialias = true };
    readonly SKPaint line = new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };

    public SKCanvas Canvas => canvas;

    /// <summary>A drawing that brings its own pen to any canvas.</summary>
    public static Action<SKCanvas> CreateDrawing(Action<Pen> draw) => canvas =>
    {
        using var pen = new Pen(canvas);
        draw(pen);
    };

    /// <summary>Moves the origin to (x, y) until the result is disposed.</summary>
    public SKAutoCanvasRestore PushTransform(float x, float y, float scale = 1f, float rotation = 0f, bool isMirrored = false)
    {
        var restore = new SKAutoCanvasRestore(canvas, doSave: true);
        canvas.Translate(x, y);
        canvas.RotateDegrees(rotation);
        canvas.Scale(isMirrored ? -scale : scale, scale);
        return restore;
    }

    public void Fill(string shape, SKColor color) => Fill(GetSvgPath(shape), color);

    public void Fill(SKPath shape, SKColor color)
    {
        fill.Color = color;
        canvas.DrawPath(shape, fill);
    }

    public void Fill(SKPath shape, SKShader shader)
    {
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawPath(shape, paint);
    }

    public void FillOval(float x, float y, float width, float height, SKColor color)
    {
        fill.Color = color;
        canvas.DrawOval(x, y, width, height, fill);
    }

    public void FillBox(float x, float y, float width, float height, SKColor color, float radius = 0f)
    {
        fill.Color = color;
        canvas.DrawRoundRect(x, y, width, height, radius, radius, fill);
    }

    public void Stroke(string shape, SKColor color, float width) => Stroke(GetSvgPath(shape), color, width);

    public void Stroke(SKPath shape, SKColor color, float width)
    {
        line.Color = color;
        line.StrokeWidth = width;
        canvas.DrawPath(shape, line);
    }

    public void StrokeDashed(SKPath shape, SKColor color, float width, float dash, float gap, float start = 0f)
    {
        using SKPathEffect effect = SKPathEffect.CreateDash([dash, gap], start);
        line.PathEffect = effect;
        Stroke(shape, color, width);
        line.PathEffect = null;
    }

    /// <summary>A shape in two tones with an ink edge: dark all over, then light again, moved up and kept inside.</summary>
    public void CelShade(string shape, SKColor light, SKColor dark, float shade = 5f, float edge = 3f) => CelShade(GetSvgPath(shape), light, dark, shade, edge);

    public void CelShade(SKPath shape, SKColor light, SKColor dark, float shade = 5f, float edge = 3f)
    {
        Stroke(shape, Color.Ink, edge * 2f);
        Fill(shape, dark);
        using (new SKAutoCanvasRestore(canvas, doSave: true))
        {
            canvas.ClipPath(shape, SKClipOperation.Intersect, antialias: true);
            canvas.Translate(-shade * 0.35f, -shade);
            Fill(shape, light);
        }
    }

    /// <summary>A round light or shadow that fades to nothing at its rim.</summary>
    public void FillGlow(float x, float y, float width, float height, SKColor color)
    {
        using (PushTransform(x, y))
        {
            canvas.Scale(1f, height / width);
            using SKShader light = SKShader.CreateRadialGradient(default, width, [color, color.WithAlpha(0)], SKShaderTileMode.Clamp);
            fill.Color = Color.White;
            fill.Shader = light;
            canvas.DrawCircle(0f, 0f, width, fill);
            fill.Shader = null;
        }
    }

    /// <summary>Colours from the top of a box to its bottom.</summary>
    public void FillGradient(SKRect box, params (float At, SKColor Color)[] stops)
    {
        using SKShader shader = CreateVerticalGradient(box.Top, box.Bottom, stops);
        fill.Color = Color.White;
        fill.Shader = shader;
        canvas.DrawRect(box, fill);
        fill.Shader = null;
    }

    public static SKShader CreateVerticalGradient(float top, float bottom, params (float At, SKColor Color)[] stops) => SKShader.CreateLinearGradient(
        new SKPoint(0f, top), new SKPoint(0f, bottom), [.. stops.Select(stop => stop.Color)], [.. stops.Select(stop => stop.At)], SKShaderTileMode.Clamp);

    /// <summary>Colours from the middle of a round light to its rim.</summary>
    public static SKShader CreateRadialGradient(SKPoint middle, float radius, params (float At, SKColor Color)[] stops) => SKShader.CreateRadialGradient(
        middle, radius, [.. stops.Select(stop => stop.Color)], [.. stops.Select(stop => stop.At)], SKShaderTileMode.Clamp);

    public static SKPath GetSvgPath(string text)
    {
        lock (shapes)
        {
            if (!shapes.TryGetValue(text, out SKPath? shape))
                shapes[text] = shape = SKPath.ParseSvgPathData(text) ?? throw new FormatException($"Not a path: {text}");
            return shape;
        }
    }

    public void Dispose()
    {
        fill.Dispose();
        line.Dispose();
    }
}
