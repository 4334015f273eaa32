using System.Buffers;
using SkiaSharp;

namespace Vellicor.Desktop;

/// <summary>Turns drawings into pixels, on any thread.</summary>
static unsafe class Rasterizer
{
    /// <summary>In pixels.</summary>
    const float Softness = 2f;

    /// <summary>For what is painted. Places are large and seldom come: the usual pool would hold on to tens of megabytes after a busy moment.</summary>
    public static ArrayPool<byte> PixelBuffers { get; } = ArrayPool<byte>.Create(maxArrayLength: 1 << 20, maxArraysPerBucket: 4);

    static readonly SKColorFilter grey = SKColorFilter.CreateColorMatrix(
    [
        0.30f, 0.59f, 0.11f, 0f, 0f,
        0.30f, 0.59f, 0.11f, 0f, 0f,
        0.30f, 0.59f, 0.11f, 0f, 0f,
        0f,    0f,    0f,    1f, 0f,
    ]);

    public static int GetByteCount(Raster print) => 4 * print.FullWidth * print.FullHeight;

    /// <summary>Fills the pixels, premultiplied, with the rim round the drawing.</summary>
    public static void Rasterize(Raster print, byte[] pixels)
    {
        int width = print.FullWidth, height = print.FullHeight;
        Array.Clear(pixels, 0, 4 * width * height);
        fixed (byte* first = pixels)
        {
            using (var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), (nint)first, 4 * width))
                Draw(print, surface.Canvas);
            if (!print.Image.IsLetter)
                RepeatEdges((uint*)first, width, height);
        }
    }

    static void Draw(Raster print, SKCanvas canvas)
    {
        using var greyPaint = new SKPaint { ColorFilter = grey };
        using var softPaint = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(Softness, Softness, SKShaderTileMode.Clamp, null) };
        canvas.ClipRect(SKRect.Create(Raster.Border, Raster.Border, print.Width, print.Height));
        if (print.Image.IsGrey)
            canvas.SaveLayer(greyPaint);
        if (print.Image.IsBlurred)
            canvas.SaveLayer(softPaint);
        canvas.Translate(Raster.Border + print.OriginX, Raster.Border + print.OriginY);
        canvas.Scale(print.ScaleX, print.ScaleY);
        try
        {
            print.Image.GetDrawing()!.Draw(canvas);
        }
        catch (Exception failure)
        {
            // One bad drawing must not end the game.
            Log.Error($"The picture {print.Image.Name} can't be drawn whole: {failure}");
        }
        canvas.RestoreToCount(1);
    }

    static void RepeatEdges(uint* pixels, int width, int height)
    {
        for (int y = 1; y < height - 1; y++)
        {
            uint* row = pixels + y * width;
            row[0] = row[1];
            row[width - 1] = row[width - 2];
        }
        var all = new Span<uint>(pixels, width * height);
        all.Slice(width, width).CopyTo(all);
        all.Slice((height - 2) * width, width).CopyTo(all[((height - 1) * width)..]);
    }
}
