using SkiaSharp;

namespace Vellicor.Art;

/// <summary>A drawing that can be rendered at any resolution.</summary>
/// <param name="Bounds">
/// The area that the drawing covers, in units of the 720 × 1280 canvas. The origin (0, 0) is the point by which the scene places the picture: the feet of a
/// unit, the middle of an icon or an effect, the top left corner of a background.
/// </param>
/// <param name="Draw">Draws in these units on a canvas that is already scaled and moved. It may be called on any thread.</param>
public sealed record Picture(SKRect Bounds, Action<SKCanvas> Draw)
{
    /// <summary>
    /// Width of the nine-slice border, which keeps its size when the picture is stretched, measured from the edge of <see cref="Bounds"/> in units.
    /// At 0, the whole picture is stretched.
    /// </summary>
    public float Border { get; init; }

    /// <summary>How far the drawing reaches beyond the widget that shows it on each side, for example with its shadow, in units.</summary>
    public float Margin { get; init; }

    /// <summary>Renders the picture to pixels with premultiplied alpha.</summary>
    public SKImage Render(float pixelsPerUnit)
    {
        int width = Math.Max(1, (int)MathF.Ceiling(Bounds.Width * pixelsPerUnit));
        int height = Math.Max(1, (int)MathF.Ceiling(Bounds.Height * pixelsPerUnit));
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        SKCanvas canvas = surface.Canvas;
        canvas.Clear(SKColors.Transparent);
        canvas.Scale(pixelsPerUnit);
        canvas.Translate(-Bounds.Left, -Bounds.Top);
        Draw(canvas);
        return surface.Snapshot();
    }
}
