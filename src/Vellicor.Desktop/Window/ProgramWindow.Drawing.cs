using System.Numerics;
using System.Text;
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;
using Xna = Microsoft.Xna.Framework;

namespace Vellicor.Desktop;

public sealed partial class ProgramWindow
{
    /// <summary>Number of frames between two cleanups, which remove unused pictures from memory.</summary>
    const int CleanupInterval = 600;

    static readonly Xna.Color backgroundColor = new(7, 9, 16);

    /// <summary>Options for fast compression of PNG files. The files are a quarter larger than with the best compression.</summary>
    static readonly SKPngEncoderOptions fastPngOptions = new(SKPngEncoderFilterFlags.Up, 1);

    readonly RasterScale rasterScale = new();

    /// <summary>Saves what the world looks like now as a PNG file of any size. Pictures that aren't rasterized yet are waited for.</summary>
    /// <returns>A task that ends when the file has been written. The window can go on before that.</returns>
    public Task SavePicture(string file, int width = (int)Canvas.Width, int height = (int)Canvas.Height)
    {
        using var target = new RenderTarget2D(device.GraphicsDevice, width, height);
        var canvasFit = new CanvasFit(width, height);
        do
        {
            while (textures.IsRasterizing)
                Sdl.Delay(1);
            device.GraphicsDevice.SetRenderTarget(target);
            textures.BeginFrame(canvasFit.Scale, needsAllRasters: true);
            Draw(canvasFit);
            device.GraphicsDevice.SetRenderTarget(null);
        }
        while (!textures.HasAllRastersSoFar);

        byte[] pixels = new byte[4 * width * height];
        target.GetData(pixels);
        PresentToFreeMemory();
        return Task.Run(() => WritePng(file, pixels, width, height));
    }

    /// <summary>Presents a frame, because MonoGame only frees the memory of disposed render targets afterwards.</summary>
    void PresentToFreeMemory() => device.GraphicsDevice.Present();

    static void WritePng(string file, byte[] pixels, int width, int height)
    {
        var format = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using SKImage image = SKImage.FromPixelCopy(format, pixels);
        using SKPixmap pixmap = image.PeekPixels()!;
        using SKData png = pixmap.Encode(fastPngOptions)!;
        using FileStream stream = File.Create(file);
        png.SaveTo(stream);
    }

    /// <summary>
    /// Draws a letter that nobody sees. This loads all that drawing needs, such as shaders, which takes a moment. Meanwhile, another thread is often still
    /// creating the game's world.
    /// </summary>
    void WarmUpDrawing()
    {
        Image letter = new ImageLibrary().GetLetter(new Rune('V'), new LetterStyle(Size: 18f));
        const uint white = uint.MaxValue;
        drawList.Clear();
        drawList.Add(letter, source: letter.Bounds, target: letter.Bounds, Matrix3x2.Identity, clip: letter.Bounds, white, white);
        textures.BeginFrame(CanvasFit.Scale);
        batcher.Draw(drawList, CanvasFit);
        drawList.Clear();
    }

    void DrawFrame()
    {
        CanvasFit canvasFit = CanvasFit;
        rasterScale.Update(canvasFit.Scale);
        textures.BeginFrame(rasterScale.Value);
        images.Animations.PrepareNextFrame(textures);
        Draw(canvasFit);

        FrameCount++;
        bool isCleanupDue = FrameCount % CleanupInterval == 0;
        if (!isCleanupDue)
            return;
        textures.RemoveUnused();
        textures.MergePages();
        images.RemoveUnusedLetters();
    }

    void Draw(CanvasFit canvasFit)
    {
        device.GraphicsDevice.Clear(backgroundColor);
        if (World is null)
            return;
        World.RunGuarded(drawList, static drawList => World.Current.Draw(drawList));
        letterbox.Draw(drawList.Quads, canvasFit);
        batcher.Draw(drawList, canvasFit);
    }
}
