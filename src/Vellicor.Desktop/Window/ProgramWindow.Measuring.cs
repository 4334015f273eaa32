using System.Diagnostics;
using Microsoft.Xna.Framework.Graphics;
using Xna = Microsoft.Xna.Framework;

namespace Vellicor.Desktop;

// Members that only benchmarks and tests use.
public sealed partial class ProgramWindow
{
    const float BenchmarkFrameTime = 1f / 60f;

    internal nint Handle => device.Window.Handle;

    internal int QuadCount => drawList.Quads.Length;

    internal bool IsRasterizing => textures.IsRasterizing;

    /// <summary>Whether the latest frame showed every picture in full quality, and no other picture is being rasterized.</summary>
    internal bool HasAllPictures => textures.HasAllRastersSoFar && !textures.IsRasterizing;

    /// <summary>Whether animations have been shown of which some frames haven't been prepared yet.</summary>
    internal bool IsPreparingAnimations => images.Animations.HasUnfinished;

    /// <summary>Memory of all textures in bytes.</summary>
    internal long TextureMemory => textures.TextureMemory;

    internal long FrameCount { get; private set; }

    /// <summary>Runs for some seconds as if the window were minimised.</summary>
    internal void RunMinimised(double seconds)
    {
        long start = Stopwatch.GetTimestamp();
        services.PretendsMinimised = true;
        RunUntil(() => Stopwatch.GetElapsedTime(start).TotalSeconds >= seconds);
        services.PretendsMinimised = false;
    }

    /// <summary>Runs and draws frames as fast as possible. For the world each of them takes 1/60 second.</summary>
    internal void RunWithoutWaiting(int frames)
    {
        device.DisableVSync();
        for (int i = 0; i < frames; i++)
        {
            World?.Step(BenchmarkFrameTime);
            mixer.Update(BenchmarkFrameTime);
            device.RunOneFrame();
        }
    }

    /// <summary>
    /// Draws the quads of the latest frame again and again, in the way of a simple MonoGame program. The benchmark compares this with the usual frames.
    /// </summary>
    internal void RedrawQuadsWithMonoGame(int frames)
    {
        MonoGameSprite[] sprites = [.. drawList.Quads.ToArray().Select(ToSprite)];
        using var batch = new SpriteBatch(device.GraphicsDevice);
        device.FrameDrawing = () =>
        {
            device.GraphicsDevice.Clear(backgroundColor);
            batch.Begin(SpriteSortMode.Deferred, BlendState.AlphaBlend, SamplerState.LinearClamp);
            foreach (MonoGameSprite sprite in sprites)
                batch.Draw(sprite.Texture, sprite.Target, sprite.Source, sprite.Tint);
            batch.End();
        };
        for (int i = 0; i < frames; i++)
            device.RunOneFrame();
        device.FrameDrawing = DrawFrame;
    }

    readonly record struct MonoGameSprite(Texture2D Texture, Xna.Rectangle Source, Xna.Rectangle Target, Xna.Color Tint);

    MonoGameSprite ToSprite(Quad quad)
    {
        Raster raster = ((VectorImage)quad.Image).ShownRaster!;
        float width = quad.TopRight.X - quad.TopLeft.X;
        float height = quad.BottomLeft.Y - quad.TopLeft.Y;
        Rect target = CanvasFit.ToPixels(new Rect(quad.TopLeft.X, quad.TopLeft.Y, width, height));
        var tintWithoutGradient = new Xna.Color(quad.TopTint);
        return new MonoGameSprite(
            raster.Texture,
            GetPixelsOnPage(raster, quad.SourceBox),
            new Xna.Rectangle((int)target.X, (int)target.Y, (int)target.Width, (int)target.Height),
            tintWithoutGradient);
    }

    /// <summary>Converts a part of an image, in its own units, to the pixels on the texture page that show it.</summary>
    static Xna.Rectangle GetPixelsOnPage(Raster raster, Rect partOfImage)
    {
        int xInRaster = (int)(partOfImage.X * raster.ScaleX + raster.OriginX);
        int yInRaster = (int)(partOfImage.Y * raster.ScaleY + raster.OriginY);
        int rasterLeft = raster.PageX + Raster.Border;
        int rasterTop = raster.PageY + Raster.Border;
        int width = (int)(partOfImage.Width * raster.ScaleX);
        int height = (int)(partOfImage.Height * raster.ScaleY);
        return new Xna.Rectangle(rasterLeft + xInRaster, rasterTop + yInRaster, width, height);
    }
}
