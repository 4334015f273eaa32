using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Draws the rounded square with rays on which the icons of skills and jobs show their symbol.</summary>
static class SkillTile
{
    const int RayCount = 8;

    /// <param name="backgroundColor">Name of a colour of the <see cref="Palette"/>.</param>
    /// <param name="drawSymbol">Draws the symbol in a square of 64 units whose top left corner is the origin.</param>
    public static Picture CreatePicture(string backgroundColor, Action<SKCanvas> drawSymbol)
    {
        SKColor background = Palette.GetColor(backgroundColor);
        return new Picture(IconFrame.Bounds, canvas =>
        {
            canvas.Translate(-IconFrame.HalfSize, -IconFrame.HalfSize);
            Draw(canvas, background, drawSymbol);
        });
    }

    static void Draw(SKCanvas canvas, SKColor background, Action<SKCanvas> drawSymbol)
    {
        using var pen = new Pen(canvas);
        pen.FillBox(2f, 2f, 60f, 60f, Color.Ink, radius: 11f);
        using (new SKAutoCanvasRestore(canvas, doSave: true))
        {
            using var inside = new SKRoundRect(SKRect.Create(4.4f, 4.4f, 55.2f, 55.2f), 9f);
            canvas.ClipRoundRect(inside, SKClipOperation.Intersect, antialias: true);
            DrawBackground(pen, background);
            canvas.Translate(2.6f, 2.6f);
            canvas.Scale(0.92f);
            drawSymbol(canvas);
        }
        DrawShineOnUpperEdge(pen);
    }

    static void DrawBackground(Pen pen, SKColor color)
    {
        var lightCenter = new SKPoint(32f, 26f);
        using SKPath square = Paths.CreateBox(0f, 0f, IconFrame.Size, IconFrame.Size, radius: 0f);
        using SKShader light = Pen.CreateRadialGradient(lightCenter, 42f, (0f, color.Lighten(0.5f)), (0.45f, color), (1f, color.Darken(0.62f)));
        pen.Fill(square, light);
        for (int i = 0; i < RayCount; i++)
        {
            using SKPath ray = CreateRay(i * MathF.Tau / RayCount + 0.2f);
            pen.Fill(ray, Color.White.WithOpacity(0.13f));
        }
    }

    /// <summary>A triangle that widens from the middle of the tile outwards.</summary>
    /// <param name="angle">Direction of its first edge in radians.</param>
    static SKPath CreateRay(float angle)
    {
        const float length = 60f;
        const float width = 0.26f;    // radians
        using var ray = new SKPathBuilder();
        ray.MoveTo(32f, 32f);
        ray.LineTo(32f + length * MathF.Cos(angle), 32f + length * MathF.Sin(angle));
        ray.LineTo(32f + length * MathF.Cos(angle + width), 32f + length * MathF.Sin(angle + width));
        return ray.Detach();
    }

    static void DrawShineOnUpperEdge(Pen pen)
    {
        pen.Canvas.ClipRect(new SKRect(0f, 0f, IconFrame.Size, 30f));
        using SKPath edge = Paths.CreateBox(5.4f, 5.4f, 53.2f, 53.2f, 8.4f);
        pen.Stroke(edge, Color.White.WithOpacity(0.35f), 1.5f);
    }
}
