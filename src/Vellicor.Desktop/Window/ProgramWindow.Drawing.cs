using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;
using Xna = Microsoft.Xna.Framework;

namespace Vellicor.Desktop;

public sealed partial class ProgramWindow
{
    /// <summary>A new size must last this many frames before everything is painted for it; until then it is stretched.</summary>
    const int SteadyFrames = 12;
    const int SweepInterval = 600;

    static readonly Xna.Color bars = new(7, 9, 16);

    /// <summary>A quarter larger than the best packing, in a fraction of its time.</summary>
    static readonly SKPngEncoderOptions quickPng = new(SKPngEncoderFilterFlags.Up, 1);

    float sharpness, latestScale;
    int steadyFrames;
    long frames;

    /// <summary>
    /// Saves what the world looks like now as a PNG file, at any size. Nothing is left out: it waits for pictures that are still being painted.
    /// </summary>
    /// <returns>Ends when the file is written; the window may go on meanwhile.</returns>
    public Task SavePicture(string file, int width = (int)Canvas.Width, int height = (int)Canvas.Height)
    {
        using var target = new RenderTarget2D(device.GraphicsDevice, width, height);
        var whole = new CanvasFit(width, height);
        do
        {
            while (textures.IsRasterizing)
                Sdl.Delay(1);
            device.GraphicsDevice.SetRenderTarget(target);
            textures.BeginFrame(whole.Scale, wholly: true);
            Draw(whole);
            device.GraphicsDevice.SetRenderTarget(null);
        }
        while (!textures.IsComplete);
        byte[] pixels = new byte[4 * width * height];
        target.GetData(pixels);
        return Task.Run(() => Pack(file, pixels, width, height));
    }

    static void Pack(string file, byte[] pixels, int width, int height)
    {
        using SKImage image = SKImage.FromPixelCopy(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque), pixels);
        using SKPixmap plain = image.PeekPixels()!;
        using SKData packed = plain.Encode(quickPng)!;
        using FileStream stream = File.Create(file);
        packed.SaveTo(stream);
    }

    void DrawFrame()
    {
        CanvasFit fitting = Fitting;
        steadyFrames = fitting.Scale == latestScale ? steadyFrames + 1 : 0;
        latestScale = fitting.Scale;
        if (sharpness == 0f || steadyFrames >= SteadyFrames)
            sharpness = fitting.Scale;
        textures.BeginFrame(sharpness);
        images.Animations.PrepareNextFrame(textures);
        Draw(fitting);
        if (++frames % SweepInterval != 0)
            return;
        textures.RemoveUnused();
        textures.MergePages();
        images.RemoveUnusedLetters();
    }

    void Draw(CanvasFit fitting)
    {
        device.GraphicsDevice.Clear(bars);
        if (World is null)
            return;
        World.RunGuarded(drawList, static list => World.Current.Draw(list));
        letterbox.Draw(drawList.Quads, fitting);
        batcher.Draw(drawList, fitting);
    }
}
