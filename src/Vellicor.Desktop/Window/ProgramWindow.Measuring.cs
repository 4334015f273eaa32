using System.Diagnostics;
using Microsoft.Xna.Framework.Graphics;
using Xna = Microsoft.Xna.Framework;

namespace Vellicor.Desktop;

public sealed partial class ProgramWindow
{
    const float FrameTime = 1f / 60f;

    internal nint Handle => device.Window.Handle;
    internal int QuadCount => drawList.Quads.Length;
    internal bool IsRasterizing => textures.IsRasterizing;

    /// <summary>The last frame lacked no picture, and none is being painted.</summary>
    internal bool HasAllPictures => textures.IsComplete && !textures.IsRasterizing;

    internal long TextureMemory => textures.TextureMemory;

    /// <summary>Frames that were drawn.</summary>
    internal long FrameCount => frames;

    /// <summary>Runs for some seconds as if minimised.</summary>
    internal void RunMinimised(double seconds)
    {
        long start = Stopwatch.GetTimestamp();
        services.PretendsMinimised = true;
        RunUntil(() => Stopwatch.GetElapsedTime(start).TotalSeconds >= seconds);
        services.PretendsMinimised = false;
    }

    /// <summary>Lives and draws frames without waiting for the screen.</summary>
    internal void RunWithoutWaiting(int frames)
    {
        device.DisableVSync();
        for (; frames > 0; frames--)
        {
            World?.Step(FrameTime);
            mixer.Update(FrameTime);
            device.RunOneFrame();
        }
    }

    /// <summary>Draws the quads of the last frame again and again, as a program without a scene would.</summary>
    internal void RedrawQuads(int frames)
    {
        (Texture2D Texture, Xna.Rectangle Part, Xna.Rectangle Target, Xna.Color Tint)[] sprites = [.. drawList.Quads.ToArray().Select(ToSprite)];
        using var batch = new SpriteBatch(device.GraphicsDevice);
        device.FrameDrawing = () =>
        {
            device.GraphicsDevice.Clear(bars);
            batch.Begin(SpriteSortMode.Deferred, BlendState.AlphaBlend, SamplerState.LinearClamp);
            foreach (var (texture, part, target, tint) in sprites)
                batch.Draw(texture, target, part, tint);
            batch.End();
        };
        for (; frames > 0; frames--)
            device.RunOneFrame();
        device.FrameDrawing = DrawFrame;
    }

    (Texture2D, Xna.Rectangle, Xna.Rectangle, Xna.Color) ToSprite(Quad quad)
    {
        Raster print = ((VectorImage)quad.Image).ShownRaster!;
        Rect part = quad.SourceBox, target =
            Fitting.ToPixels(new Rect(quad.TopLeft.X, quad.TopLeft.Y, quad.TopRight.X - quad.TopLeft.X, quad.BottomLeft.Y - quad.TopLeft.Y));
        int x = print.PageX + Raster.Border + (int)(part.X * print.ScaleX + print.OriginX), y = print.PageY + Raster.Border + (int)(part.Y * print.ScaleY + print.OriginY);
        return (print.Texture, new Xna.Rectangle(x, y, (int)(part.Width * print.ScaleX), (int)(part.Height * print.ScaleY)),
            new Xna.Rectangle((int)target.X, (int)target.Y, (int)target.Width, (int)target.Height), new Xna.Color(quad.TopTint));
    }
}
