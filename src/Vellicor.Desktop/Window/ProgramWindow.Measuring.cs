using System.Diagnostics;
using Microsoft.Xna.Framework.Graphics;
using Xna = Microsoft.Xna.Framework;

namespace Vellicor.Desktop;

public sealed partial class ProgramWindow
{
    const float FrameTime = 1f / 60f;

    internal nint Handle => device.Window.Handle;
    internal int QuadCount => list.Quads.Length;
    internal bool IsPainting => textures.IsPainting;

    /// <summary>The last frame lacked no picture, and none is being painted.</summary>
    internal bool HasAllPictures => textures.IsComplete && !textures.IsPainting;

    internal long TextureBytes => textures.Bytes;

    /// <summary>Frames that were drawn.</summary>
    internal long FrameCount => frames;

    /// <summary>Runs for some seconds as if minimised.</summary>
    internal void RunUnseen(double seconds)
    {
        long start = Stopwatch.GetTimestamp();
        services.ActsMinimised = true;
        RunUntil(() => Stopwatch.GetElapsedTime(start).TotalSeconds >= seconds);
        services.ActsMinimised = false;
    }

    /// <summary>Lives and draws frames without waiting for the screen.</summary>
    internal void RunFree(int frames)
    {
        device.RunFree();
        for (; frames > 0; frames--)
        {
            World?.Step(FrameTime);
            speakers.Update(FrameTime);
            device.RunOneFrame();
        }
    }

    /// <summary>Draws the quads of the last frame again and again, as a program without a scene would.</summary>
    internal void RunBare(int frames)
    {
        (Texture2D Texture, Xna.Rectangle Part, Xna.Rectangle Target, Xna.Color Tint)[] sprites = [.. list.Quads.ToArray().Select(ToSprite)];
        using var batch = new SpriteBatch(device.GraphicsDevice);
        device.Drawing = () =>
        {
            device.GraphicsDevice.Clear(bars);
            batch.Begin(SpriteSortMode.Deferred, BlendState.AlphaBlend, SamplerState.LinearClamp);
            foreach (var (texture, part, target, tint) in sprites)
                batch.Draw(texture, target, part, tint);
            batch.End();
        };
        for (; frames > 0; frames--)
            device.RunOneFrame();
        device.Drawing = DrawFrame;
    }

    (Texture2D, Xna.Rectangle, Xna.Rectangle, Xna.Color) ToSprite(Quad quad)
    {
        Print print = ((PrintedImage)quad.Image).Shown!;
        Rect part = quad.SourceBox, target =
            Fitting.ToPixels(new Rect(quad.TopLeft.X, quad.TopLeft.Y, quad.TopRight.X - quad.TopLeft.X, quad.BottomLeft.Y - quad.TopLeft.Y));
        int x = print.PageX + Print.Rim + (int)(part.X * print.ScaleX + print.X), y = print.PageY + Print.Rim + (int)(part.Y * print.ScaleY + print.Y);
        return (print.Texture, new Xna.Rectangle(x, y, (int)(part.Width * print.ScaleX), (int)(part.Height * print.ScaleY)),
            new Xna.Rectangle((int)target.X, (int)target.Y, (int)target.Width, (int)target.Height), new Xna.Color(quad.TopTint));
    }
}
