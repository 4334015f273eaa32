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
        const float tileMargin = 2f, tileSize = 60f, tileRadius = 11f;
        const float insideMargin = 4.4f, insideSize = 55.2f, insideRadius = 9f;
        const float symbolMargin = 2.6f, symbolScale = 0.92f;

        using var pen = new Pen(canvas);
        pen.FillBox(tileMargin, tileMargin, tileSize, tileSize, Color.Ink, tileRadius);
        using (new SKAutoCanvasRestore(canvas, doSave: true))
        {
            using var inside = new SKRoundRect(SKRect.Create(insideMargin, insideMargin, insideSize, insideSize), insideRadius);
            canvas.ClipRoundRect(inside, SKClipOperation.Intersect, antialias: true);
            DrawBackground(pen, background);
            canvas.Translate(symbolMargin, symbolMargin);
            canvas.Scale(symbolScale);
            drawSymbol(canvas);
        }
        DrawShineOnUpperEdge(pen);
    }

    static void DrawBackground(Pen pen, SKColor color)
    {
        const float firstRayAngle = 0.2f;
        var lightCenter = new SKPoint(32f, 26f);
        using SKPath square = Paths.CreateBox(0f, 0f, IconFrame.Size, IconFrame.Size, radius: 0f);
        using SKShader light = Pen.CreateRadialGradient(lightCenter, 42f, (0f, color.Lighten(0.5f)), (0.45f, color), (1f, color.Darken(0.62f)));
        pen.Fill(square, light);
        for (int i = 0; i < RayCount; i++)
        {
            using SKPath ray = CreateRay(i * MathF.Tau / RayCount + firstRayAngle);
            pen.Fill(ray, SKColors.White.WithOpacity(0.13f));
        }
    }

    /// <summary>A triangle that widens from the middle of the tile outwards.</summary>
    /// <param name="angle">Direction of its first edge in radians.</param>
    static SKPath CreateRay(float angle)
    {
        const float center = IconFrame.HalfSize, length = 60f;
        const float angleBetweenEdges = 0.26f;    // radians
        float endAngle = angle + angleBetweenEdges;
        using var ray = new SKPathBuilder();
        ray.MoveTo(center, center);
        ray.LineTo(center + length * MathF.Cos(angle), center + length * MathF.Sin(angle));
        ray.LineTo(center + length * MathF.Cos(endAngle), center + length * MathF.Sin(endAngle));
        return ray.Detach();
    }

    static void DrawShineOnUpperEdge(Pen pen)
    {
        pen.Canvas.ClipRect(new SKRect(0f, 0f, IconFrame.Size, 30f));
        using SKPath edge = Paths.CreateBox(5.4f, 5.4f, 53.2f, 53.2f, 8.4f);
        pen.Stroke(edge, SKColors.White.WithOpacity(0.35f), width: 1.5f);
    }
}
