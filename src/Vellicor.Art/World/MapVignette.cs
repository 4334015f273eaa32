using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// The dark edges and the frame of the map's view. They stay in place while the pages scroll, so they aren't a part of the pages.
/// </summary>
static class MapVignette
{
    static readonly SKColor darkness = Color.FromHex("0C1322"), cornerColor = Color.FromHex("171C2B"), gold = Color.FromHex("B98A3D");

    public static void Draw(SKCanvas canvas)
    {
        DrawDarkEdges(canvas);
        using var pen = new Pen(canvas);
        DrawFrame(pen);
    }

    static void DrawDarkEdges(SKCanvas canvas)
    {
        var center = new SKPoint(350f, 290f);
        const float radius = 500f;
        using SKShader shader = Pen.CreateRadialGradient(center, radius,
            (0f, darkness.WithOpacity(0f)), (0.52f, darkness.WithOpacity(0f)), (1f, darkness.WithOpacity(0.62f)));
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(new SKRect(0f, 0f, MapRegion.Width, MapRegion.PageHeight), paint);
    }

    /// <summary>Draws a thin golden frame with round corners, as windows have. Outside the frame, the corners of the view are dark.</summary>
    static void DrawFrame(Pen pen)
    {
        const float cornerRadius = 18f, frameWidth = 2f;
        using SKPath view = Paths.CreateBox(0f, 0f, MapRegion.Width, MapRegion.PageHeight, radius: 0f);
        using SKPath frameOutline = Paths.CreateBox(frameWidth, frameWidth,
            MapRegion.Width - 2f * frameWidth, MapRegion.PageHeight - 2f * frameWidth, cornerRadius);
        using SKPath corners = view.Op(frameOutline, SKPathOp.Difference);
        pen.Fill(corners, cornerColor);
        pen.Stroke(frameOutline, Color.Ink, width: 2f * frameWidth);
        pen.Stroke(frameOutline, gold, frameWidth);
    }
}
