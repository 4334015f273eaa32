using Microsoft.Xna.Framework.Graphics;

namespace Vellicor.Desktop;

/// <summary>A texture with many small prints, or with a single large one.</summary>
sealed class Page : IDisposable
{
    public const int Size = 2048;

    readonly Shelves? shelves;
    int prints;

    /// <summary>A page for many.</summary>
    /// <param name="holdsFrames">Figures have pages of their own: they come and go, while the interface should stay together.</param>
    public Page(GraphicsDevice device, bool holdsFrames)
    {
        HoldsFrames = holdsFrames;
        Texture = new Texture2D(device, Size, Size);
        shelves = new Shelves(Size);
    }

    /// <summary>A page for one.</summary>
    public Page(GraphicsDevice device, int width, int height) => Texture = new Texture2D(device, width, height);

    public Texture2D Texture { get; }
    public bool HoldsFrames { get; }
    public bool IsEmpty => prints == 0;
    public long Bytes => 4L * Texture.Width * Texture.Height;

    public bool TryAdd(Print print, byte[] pixels)
    {
        int width = print.Width + 2 * Print.Rim, height = print.Height + 2 * Print.Rim;
        int x = 0, y = 0;
        if (shelves is null ? prints > 0 : !shelves.TryPlace(width, height, out x, out y))
            return false;
        prints++;
        Texture.SetData(0, new Microsoft.Xna.Framework.Rectangle(x, y, width, height), pixels, 0, 4 * width * height);
        print.PlaceOn(this, x, y);
        return true;
    }

    public void Remove(Print print)
    {
        prints--;
        shelves?.Free(print.PageX, print.PageY, print.Width + 2 * Print.Rim);
    }

    public void Dispose() => Texture.Dispose();
}
