using Microsoft.Xna.Framework.Graphics;
using Xna = Microsoft.Xna.Framework;

namespace Vellicor.Desktop;

/// <summary>A texture that contains either many small rasters or a single large one.</summary>
sealed class TexturePage : IDisposable
{
    public const int BytesPerPixel = 4;

    /// <summary>Height in pixels of a page that many rasters share.</summary>
    const int SharedHeight = 1024;

    // Width in pixels of a shared page for animated figures. It is smaller than that of a page for the interface: figures change often, and a small page gets
    // empty sooner, so that its memory can be freed.
    const int FigureWidth = 1024;
    const int InterfaceWidth = 2048;

    /// <summary>Finds free room for each raster. Null for a page with a single raster.</summary>
    readonly ShelfPacker? packer;

    int rasterCount;

    /// <summary>Creates a shared page for many rasters.</summary>
    /// <param name="hasFigures">Whether the page is for animated figures. Rasters of other pictures lie on other pages.</param>
    public TexturePage(GraphicsDevice device, bool hasFigures)
    {
        HasFigures = hasFigures;
        int width = GetSharedWidth(hasFigures);
        Texture = BgraTexture.Create(device, width, SharedHeight);
        packer = new ShelfPacker(width, SharedHeight);
    }

    /// <summary>Creates a page for a single large raster.</summary>
    public TexturePage(GraphicsDevice device, int width, int height) => Texture = BgraTexture.Create(device, width, height);

    public Texture2D Texture { get; }
    public bool HasFigures { get; }
    public bool IsEmpty => rasterCount == 0;
    public bool IsShared => packer is not null;

    /// <summary>Whether the rasters of this page are being moved to other pages. Meanwhile, no raster is added to it.</summary>
    public bool IsBeingCleared { get; set; }

    /// <summary>Number of pixels that rasters cover.</summary>
    public long UsedPixels { get; private set; }
    public long FreePixels => Bytes / BytesPerPixel - UsedPixels;

    /// <summary>The latest frame in which any raster of this page was shown. <see cref="TextureCache.RemoveUnused"/> updates it.</summary>
    public long LastFrame { get; set; }

    public long Bytes => (long)BytesPerPixel * Texture.Width * Texture.Height;

    /// <summary>Memory in bytes that a new texture needs if many images share it.</summary>
    public static long GetSharedPageBytes(bool hasFigures) => (long)BytesPerPixel * GetSharedWidth(hasFigures) * SharedHeight;

    public static bool FitsSharedPage(int width, int height, bool isFigure) => width <= GetSharedWidth(isFigure) && height <= SharedHeight;

    /// <summary>Copies the pixels of a raster to a free part of the texture. Returns false if there is no room.</summary>
    public bool TryAdd(Raster raster, byte[] pixels)
    {
        int width = raster.FullWidth;
        int height = raster.FullHeight;
        if (!TryFindRoom(width, height, out int x, out int y))
            return false;

        rasterCount++;
        UsedPixels += width * height;
        Texture.SetData(level: 0, new Xna.Rectangle(x, y, width, height), pixels, startIndex: 0, BytesPerPixel * width * height);
        raster.SetPage(this, x, y);
        return true;
    }

    public void Remove(Raster raster)
    {
        rasterCount--;
        UsedPixels -= raster.FullWidth * raster.FullHeight;
        packer?.Release(raster.PageX, raster.PageY, raster.FullWidth);
    }

    /// <summary>Lets rasters be added to this page again. Called when the page is empty, but is kept.</summary>
    public void AcceptRastersAgain() => IsBeingCleared = false;

    public void Dispose() => Texture.Dispose();

    bool TryFindRoom(int width, int height, out int x, out int y)
    {
        x = 0;
        y = 0;
        if (IsBeingCleared)
            return false;
        return packer is null ? IsEmpty : packer.TryPlace(width, height, out x, out y);
    }

    static int GetSharedWidth(bool hasFigures) => hasFigures ? FigureWidth : InterfaceWidth;
}
