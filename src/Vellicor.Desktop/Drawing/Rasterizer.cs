using System.Buffers;
using SkiaSharp;

namespace Vellicor.Desktop;

/// <summary>Draws images into pixels. Can be used on any thread.</summary>
static unsafe class Rasterizer
{
    const int BytesPerPixel = 4;

    /// <summary>Radius of the blur in pixels. Blurred images are drawn in a small size and enlarged on the screen, which enlarges the blur, too.</summary>
    const float BlurRadius = 2f;

    /// <summary>
    /// Buffers for pixels, to be returned after use. Buffers of more than a megabyte aren't kept, because they are rarely needed. With the default pool, tens
    /// of megabytes would remain after a busy moment.
    /// </summary>
    public static ArrayPool<byte> PixelBuffers { get; } = ArrayPool<byte>.Create(maxArrayLength: 1 << 20, maxArraysPerBucket: 4);

    /// <summary>Replaces red, green and blue by the brightness that an eye sees in them.</summary>
    static readonly SKColorFilter greyFilter = SKColorFilter.CreateColorMatrix(
    [
        0.30f, 0.59f, 0.11f, 0f, 0f,
        0.30f, 0.59f, 0.11f, 0f, 0f,
        0.30f, 0.59f, 0.11f, 0f, 0f,
        0f,    0f,    0f,    1f, 0f,
    ]);

    /// <summary>Number of bytes that the pixels of a raster need, including its border.</summary>
    public static int GetByteCount(Raster raster) => BytesPerPixel * raster.FullWidth * raster.FullHeight;

    /// <summary>Draws a raster with its border into a buffer, as premultiplied RGBA pixels.</summary>
    public static void Rasterize(Raster raster, byte[] pixels)
    {
        int width = raster.FullWidth;
        int height = raster.FullHeight;
        Array.Clear(pixels, 0, GetByteCount(raster));
        fixed (byte* firstByte = pixels)
        {
            var format = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
            using (var surface = SKSurface.Create(format, (nint)firstByte, BytesPerPixel * width))
                Draw(raster, surface.Canvas);
            if (!raster.Image.IsLetter)
                FillBorder((uint*)firstByte, width, height);
        }
    }

    static void Draw(Raster raster, SKCanvas canvas)
    {
        using var greyPaint = new SKPaint { ColorFilter = greyFilter };
        using var blurPaint = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(BlurRadius, BlurRadius, SKShaderTileMode.Clamp, null) };
        int initialSaveCount = canvas.SaveCount;
        canvas.ClipRect(SKRect.Create(Raster.Border, Raster.Border, raster.Width, raster.Height));
        if (raster.Image.IsGrey)
            canvas.SaveLayer(greyPaint);
        if (raster.Image.IsBlurred)
            canvas.SaveLayer(blurPaint);
        canvas.Translate(Raster.Border + raster.OriginX, Raster.Border + raster.OriginY);
        canvas.Scale(raster.ScaleX, raster.ScaleY);
        try
        {
            raster.Image.GetDrawing()!.Draw(canvas);
        }
        catch (Exception exception)
        {
            // Only logs the exception, because a mistake in a single drawing must not end the game.
            Log.Error($"The picture {raster.Image.Name} can't be drawn whole: {exception}");
        }
        canvas.RestoreToCount(initialSaveCount);
    }

    /// <summary>Copies the outermost pixels of the drawing to the border around them.</summary>
    static void FillBorder(uint* pixels, int width, int height)
    {
        for (int y = 1; y < height - 1; y++)
        {
            uint* row = pixels + y * width;
            row[0] = row[1];
            row[width - 1] = row[width - 2];
        }

        GetRow(1).CopyTo(GetRow(0));
        GetRow(height - 2).CopyTo(GetRow(height - 1));

        Span<uint> GetRow(int y) => new(pixels + y * width, width);
    }
}
