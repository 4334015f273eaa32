using SkiaSharp;

namespace Vellicor.Art;

/// <summary>A drawing that can be made at any sharpness.</summary>
/// <param name="Bounds">
/// What the drawing covers, in units of the 720 × 1280 canvas. (0, 0) is the place by which the picture is put on the screen:
/// the feet of a figure, the middle of an icon or an effect, the top left corner of a background.
/// </param>
/// <param name="Draw">Draws in these units; the canvas is already moved and scaled. Any thread may call it.</param>
public sealed record Picture(SKRect Bounds, Action<SKCanvas> Draw)
{
    /// <summary>
    /// Width of the border that keeps its size when the picture is stretched (nine-slice), from the rim of the bounds, in units;
    /// 0 stretches all of it.
    /// </summary>
    public float Border { get; init; }

    /// <summary>How far the drawing, its shadow for example, reaches beyond the widget's own box on each side, in units.</summary>
    public float Margin { get; init; }

    /// <summary>The picture as pixels, premultiplied.</summary>
    public SKImage Render(float pixelsPerUnit)
    {
        int width = Math.Max(1, (int)MathF.Ceiling(Bounds.Width * pixelsPerUnit));
        int height = Math.Max(1, (int)MathF.Ceiling(Bounds.Height * pixelsPerUnit));
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear(SKColors.Transparent);
        surface.Canvas.Scale(pixelsPerUnit);
        surface.Canvas.Translate(-Bounds.Left, -Bounds.Top);
        Draw(surface.Canvas);
        return surface.Snapshot();
    }
}
