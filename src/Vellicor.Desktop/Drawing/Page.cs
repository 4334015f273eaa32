using Microsoft.Xna.Framework.Graphics;
using Xna = Microsoft.Xna.Framework;

namespace Vellicor.Desktop;

/// <summary>A texture with many small prints, or with a single large one.</summary>
sealed class Page : IDisposable
{
    const int Height = 1024;

    readonly ShelfPacker? shelves;
    int prints;

    /// <summary>A page for many.</summary>
    /// <param name="holdsFrames">Figures have pages of their own; the interface should stay together.</param>
    public Page(GraphicsDevice device, bool holdsFrames)
    {
        HoldsFrames = holdsFrames;
        int width = WidthOf(holdsFrames);
        Texture = ScreenTexture.Make(device, width, Height);
        shelves = new ShelfPacker(width, Height);
    }

    /// <summary>A page for one.</summary>
    public Page(GraphicsDevice device, int width, int height) => Texture = ScreenTexture.Make(device, width, height);

    public Texture2D Texture { get; }
    public bool HoldsFrames { get; }
    public bool IsEmpty => prints == 0;
    public bool IsShared => shelves is not null;

    /// <summary>What is on it moves to other pages, and nothing is added.</summary>
    public bool IsLeaving { get; set; }

    /// <summary>Pixels that are taken.</summary>
    public long Used { get; private set; }
    public long Room => Bytes / 4 - Used;

    /// <summary>The frame in which something on it was last shown; kept by the sweep.</summary>
    public long LastFrame { get; set; }

    public long Bytes => 4L * Texture.Width * Texture.Height;

    /// <summary>Figures come and go: their pages are small, so that one is soon given back whole.</summary>
    static int WidthOf(bool holdsFrames) => holdsFrames ? 1024 : 2048;

    public static long BytesFor(bool holdsFrames) => 4L * WidthOf(holdsFrames) * Height;

    public static bool HasRoomFor(int width, int height, bool isFrame) => width <= WidthOf(isFrame) && height <= Height;

    public bool TryAdd(Print print, byte[] pixels)
    {
        int width = print.FullWidth, height = print.FullHeight;
        int x = 0, y = 0;
        if (IsLeaving || (shelves is null ? prints > 0 : !shelves.TryPlace(width, height, out x, out y)))
            return false;
        prints++;
        Used += width * height;
        Texture.SetData(0, new Xna.Rectangle(x, y, width, height), pixels, 0, 4 * width * height);
        print.PlaceOn(this, x, y);
        return true;
    }

    public void Remove(Print print)
    {
        prints--;
        Used -= print.FullWidth * print.FullHeight;
        shelves?.Release(print.PageX, print.PageY, print.FullWidth);
    }

    public void Dispose() => Texture.Dispose();
}
