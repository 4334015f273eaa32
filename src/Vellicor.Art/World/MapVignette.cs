using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The shade over the map view. It lies over the scrolling pages and is no part of them, or their joins would show.</summary>
static class MapVignette
{
    public static void Draw(SKCanvas canvas)
    {
        SKColor night = Color.FromHex("0C1322");
        using SKShader shade = Pen.CreateRadialGradient(new(350f, 290f), 500f, (0f, night.WithOpacity(0f)), (0.52f, night.WithOpacity(0f)), (1f, night.WithOpacity(0.62f)));
        using var paint = new SKPaint { Shader = shade };
        canvas.DrawRect(new SKRect(0f, 0f, MapRegion.Width, MapRegion.PageHeight), paint);
        using var pen = new Pen(canvas);
        DrawFrame(pen);
    }

    /// <summary>A thin rim with round corners, as windows have.</summary>
    static void DrawFrame(Pen pen)
    {
        const float radius = 18f, rim = 2f;
        using SKPath inside = Paths.CreateBox(rim, rim, MapRegion.Width - 2f * rim, MapRegion.PageHeight - 2f * rim, radius);
        using SKPath corners = Paths.CreateBox(0f, 0f, MapRegion.Width, MapRegion.PageHeight, 0f).Op(inside, SKPathOp.Difference);
        pen.Fill(corners, Color.FromHex("171C2B"));
        pen.Stroke(inside, Color.Ink, 4f);
        pen.Stroke(inside, Color.FromHex("B98A3D"), rim);
    }
}
