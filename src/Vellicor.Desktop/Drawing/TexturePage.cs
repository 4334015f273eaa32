using Microsoft.Xna.Framework.Graphics;
using Xna = Microsoft.Xna.Framework;

namespace Vellicor.Desktop;

/// <summary>A texture with many small prints, or with a single large one.</summary>
sealed class TexturePage : IDisposable
{
    const int Height = 1024;

    readonly ShelfPacker? shelves;
    int prints;

    /// <summary>A page for many.</summary>
    /// <param name="holdsFrames">Figures have pages of their own; the interface should stay together.</param>
    public TexturePage(GraphicsDevice device, bool holdsFrames)
    {
        HasFigures = holdsFrames;
        int width = WidthOf(holdsFrames);
        Texture = BgraTexture.Create(device, width, Height);
        shelves = new ShelfPacker(width, Height);
    }

    /// <summary>A page for one.</summary>
    public TexturePage(GraphicsDevice device, int width, int height) => Texture = BgraTexture.Create(device, width, height);

    public Texture2D Texture { get; }
    public bool HasFigures { get; }
    public bool IsEmpty => prints == 0;
    public bool IsShared => shelves is not null;

    /// <summary>What is on it moves to other pages, and nothing is added.</summary>
    public bool IsBeingCleared { get; set; }

    /// <summary>Pixels that are taken.</summary>
    public long UsedPixels { get; private set; }
    public long FreePixels => Bytes / 4 - UsedPixels;

    /// <summary>The frame in which something on it was last shown; kept by the sweep.</summary>
    public long LastFrame { get; set; }

    public long Bytes => 4L * Texture.Width * Texture.Height;

    /// <summary>Figures come and go: their pages are small, so that one is soon given back whole.</summary>
    static int WidthOf(bool holdsFrames) => holdsFrames ? 1024 : 2048;

    public static long GetSharedPageBytes(bool holdsFrames) => 4L * WidthOf(holdsFrames) * Height;

    public static bool FitsSharedPage(int width, int height, bool isFrame) => width <= WidthOf(isFrame) && height <= Height;

    public bool TryAdd(Raster print, byte[] pixels)
    {
        int width = print.FullWidth, height = print.FullHeight;
        int x = 0, y = 0;
        if (IsBeingCleared || (shelves is null ? prints > 0 : !shelves.TryPlace(width, height, out x, out y)))
            return false;
        prints++;
        UsedPixels += width * height;
        Texture.SetData(0, new Xna.Rectangle(x, y, width, height), pixels, 0, 4 * width * height);
        print.SetPage(this, x, y);
        return true;
    }

    public void Remove(Raster print)
    {
        prints--;
        UsedPixels -= print.FullWidth * print.FullHeight;
        shelves?.Release(print.PageX, print.PageY, print.FullWidth);
    }

    public void Dispose() => Texture.Dispose();
}
