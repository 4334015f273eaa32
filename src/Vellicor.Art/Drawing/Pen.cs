using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Draws filled shapes, lines and gradients on a canvas. A shape is given as a path or as the text of an SVG path, such as "M0 0h8v8z".</summary>
sealed class Pen(SKCanvas canvas) : IDisposable
{
    static readonly Dictionary<string, SKPath> svgPaths = [];

    readonly SKPaint fill = new() { IsAntialias = true };
    readonly SKPaint stroke = new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };

    public SKCanvas Canvas => canvas;

    /// <summary>Converts a method that draws with a pen into a method that draws on a canvas, which is what a <see cref="Picture"/> needs.</summary>
    public static Action<SKCanvas> CreateDrawing(Action<Pen> draw) => canvas =>
    {
        using var pen = new Pen(canvas);
        draw(pen);
    };

    /// <summary>Moves the origin to (x, y), and rotates and scales what is drawn, until the returned object is disposed.</summary>
    /// <param name="rotation">Degrees, clockwise.</param>
    /// <param name="isMirrored">Whether left and right are swapped.</param>
    public SKAutoCanvasRestore PushTransform(float x, float y, float scale = 1f, float rotation = 0f, bool isMirrored = false)
    {
        var restore = new SKAutoCanvasRestore(canvas, doSave: true);
        canvas.Translate(x, y);
        canvas.RotateDegrees(rotation);
        canvas.Scale(isMirrored ? -scale : scale, scale);
        return restore;
    }

    public void Fill(string svgPath, SKColor color) => Fill(GetSvgPath(svgPath), color);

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

    public void FillOval(float centerX, float centerY, float radiusX, float radiusY, SKColor color)
    {
        fill.Color = color;
        canvas.DrawOval(centerX, centerY, radiusX, radiusY, fill);
    }

    /// <param name="radius">Radius of the rounded corners.</param>
    public void FillBox(float left, float top, float width, float height, SKColor color, float radius = 0f)
    {
        fill.Color = color;
        canvas.DrawRoundRect(left, top, width, height, radius, radius, fill);
    }

    public void Stroke(string svgPath, SKColor color, float width) => Stroke(GetSvgPath(svgPath), color, width);

    public void Stroke(SKPath line, SKColor color, float width)
    {
        stroke.Color = color;
        stroke.StrokeWidth = width;
        canvas.DrawPath(line, stroke);
    }

    /// <param name="dash">Length of a dash.</param>
    /// <param name="gap">Length of the gap between two dashes.</param>
    /// <param name="offset">How far into the pattern of dash and gap the line begins.</param>
    public void StrokeDashed(SKPath line, SKColor color, float width, float dash, float gap, float offset = 0f)
    {
        using SKPathEffect effect = SKPathEffect.CreateDash([dash, gap], offset);
        stroke.PathEffect = effect;
        Stroke(line, color, width);
        stroke.PathEffect = null;
    }

    /// <summary>Draws the shape of an SVG path in two tones with an ink outline.</summary>
    /// <param name="shadeHeight">Height of the dark area at the bottom.</param>
    /// <param name="outlineWidth">How far the outline reaches beyond the shape.</param>
    public void CelShade(string svgPath, SKColor light, SKColor dark, float shadeHeight = 5f, float outlineWidth = 3f) =>
        CelShade(GetSvgPath(svgPath), light, dark, shadeHeight, outlineWidth);

    /// <summary>Draws a shape in two tones with an ink outline, as in a comic: the dark tone shows at the bottom and at the right.</summary>
    /// <param name="shadeHeight">Height of the dark area at the bottom.</param>
    /// <param name="outlineWidth">How far the outline reaches beyond the shape.</param>
    public void CelShade(SKPath shape, SKColor light, SKColor dark, float shadeHeight = 5f, float outlineWidth = 3f)
    {
        float shadeWidth = shadeHeight * 0.35f;
        Stroke(shape, Color.Ink, outlineWidth * 2f);
        Fill(shape, dark);
        using (new SKAutoCanvasRestore(canvas, doSave: true))
        {
            canvas.ClipPath(shape, SKClipOperation.Intersect, antialias: true);
            canvas.Translate(-shadeWidth, -shadeHeight);
            Fill(shape, light);
        }
    }

    /// <summary>Fills an oval with a colour that fades out from the centre to the edge: a soft light or a soft shadow.</summary>
    public void FillGlow(float centerX, float centerY, float radiusX, float radiusY, SKColor color)
    {
        using (PushTransform(centerX, centerY))
        {
            canvas.Scale(1f, radiusY / radiusX);
            using SKShader gradient = SKShader.CreateRadialGradient(SKPoint.Empty, radiusX, [color, color.WithAlpha(0)], SKShaderTileMode.Clamp);
            fill.Color = SKColors.White;
            fill.Shader = gradient;
            canvas.DrawCircle(0f, 0f, radiusX, fill);
            fill.Shader = null;
        }
    }

    /// <summary>Fills a box with a gradient from its top to its bottom.</summary>
    /// <param name="stops">Colours at positions from 0, the top, to 1, the bottom.</param>
    public void FillGradient(SKRect box, params (float Position, SKColor Color)[] stops)
    {
        using SKShader gradient = CreateVerticalGradient(box.Top, box.Bottom, stops);
        fill.Color = SKColors.White;
        fill.Shader = gradient;
        canvas.DrawRect(box, fill);
        fill.Shader = null;
    }

    /// <param name="stops">Colours at positions from 0, the top, to 1, the bottom.</param>
    public static SKShader CreateVerticalGradient(float top, float bottom, params (float Position, SKColor Color)[] stops)
    {
        SKColor[] colors = [.. stops.Select(stop => stop.Color)];
        float[] positions = [.. stops.Select(stop => stop.Position)];
        return SKShader.CreateLinearGradient(new SKPoint(0f, top), new SKPoint(0f, bottom), colors, positions, SKShaderTileMode.Clamp);
    }

    /// <param name="stops">Colours at positions from 0, the centre, to 1, the distance of the radius.</param>
    public static SKShader CreateRadialGradient(SKPoint center, float radius, params (float Position, SKColor Color)[] stops)
    {
        SKColor[] colors = [.. stops.Select(stop => stop.Color)];
        float[] positions = [.. stops.Select(stop => stop.Position)];
        return SKShader.CreateRadialGradient(center, radius, colors, positions, SKShaderTileMode.Clamp);
    }

    /// <summary>Parses the text of an SVG path. The path is cached, so that the same text is parsed only once.</summary>
    public static SKPath GetSvgPath(string text)
    {
        lock (svgPaths)
        {
            if (!svgPaths.TryGetValue(text, out SKPath? path))
            {
                path = SKPath.ParseSvgPathData(text) ?? throw new FormatException($"Not a path: {text}");
                svgPaths[text] = path;
            }
            return path;
        }
    }

    public void Dispose()
    {
        fill.Dispose();
        stroke.Dispose();
    }
}
