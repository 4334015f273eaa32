using System.Diagnostics;
using Microsoft.Xna.Framework.Graphics;

namespace Vellicor.Desktop;

/// <summary>
/// Finds for each image the pixels that fit the size in which it is shown. What is missing is painted: letters, plates and small
/// pictures at once, while the frame has time for it, all else by the workshop. Until then the nearest print stands in, or nothing.
/// </summary>
sealed class TextureCache(GraphicsDevice device, PixelCache? store) : IDisposable
{
    /// <summary>Painting may take this part of a frame, in seconds. What can't wait is painted all the same.</summary>
    const double PaintingTime = 0.004;
    /// <summary>Larger pictures, in pixels, are painted by the workshop.</summary>
    const int SmallArea = 110 * 110;
    /// <summary>Larger ones, in pixels, get a texture of their own.</summary>
    const int PageArea = 256 * 256;
    /// <summary>A size must last for this many frames before it is worth a print: windows pop up, numbers grow.</summary>
    const int LeastWanted = 3;
    const int LeastLevel = -6, MostLevel = 4;

    /// <summary>In frames.</summary>
    const int LongUnused = 7200, FrameUnused = 600, PageUnused = 600, RefusalTime = 600;
    const long MostBytes = 200L << 20;

    readonly BackgroundRasterizer workshop = new(store);
    readonly List<TexturePage> pages = [];
    readonly List<Raster> ready = [];
    float sharpness = 1f;
    long frame, paintingEnds;
    bool isWhole;

    /// <summary>Bytes of all textures.</summary>
    public long TextureMemory { get; private set; }

    /// <summary>In the last frame every image had the print that fits it.</summary>
    public bool IsComplete { get; private set; }

    /// <summary>The workshop has something to do.</summary>
    public bool IsRasterizing => workshop.IsBusy;

    /// <param name="newSharpness">Pixels to one unit of the canvas.</param>
    /// <param name="wholly">Paints whatever is missing, for pictures of the screen: stand-ins are not good enough.</param>
    public void BeginFrame(float newSharpness, bool wholly = false)
    {
        (sharpness, isWhole, IsComplete) = (newSharpness, wholly, true);
        frame++;
        paintingEnds = Stopwatch.GetTimestamp() + (long)(PaintingTime * Stopwatch.Frequency);
        FetchFinished();
    }

    /// <summary>The best print for an image, or null when there is nothing to show yet.</summary>
    /// <param name="zoom">Units of the canvas to one unit of the image.</param>
    public Raster? FindRaster(VectorImage image, float zoom)
    {
        if (image.IsEmpty)
            return null;
        int level = image.IsBlurred ? LeastLevel : image.SliceBorder > 0f ? 0 : LevelOf(zoom);
        Raster? shown = image.ShownRaster;
        if (shown is null || shown.Level != level || shown.CanvasScale != sharpness)
            image.ShownRaster = shown = Choose(image, level);
        if (shown is not null)
            shown.LastFrame = frame;
        return shown;
    }

    /// <summary>Orders a print that will be needed soon, in the size in which another image is shown.</summary>
    public void Prepare(VectorImage image, VectorImage like)
    {
        Raster print = Wanted(image, like.Rasters.Count > 0 ? like.Rasters[^1].Level : 0);
        if (print.Page is null && !print.IsQueued)
            workshop.Enqueue(print, ahead: true);
    }

    /// <summary>Steps of the square root of two; a print is enlarged by 5 % at most.</summary>
    static int LevelOf(float zoom) => zoom is > 0.75f and < 1.05f ? 0 : Math.Clamp((int)MathF.Ceiling(2f * MathF.Log2(zoom) - 0.15f), LeastLevel, MostLevel);

    Raster? Choose(VectorImage image, int level)
    {
        Raster? standIn = Nearest(image, level);
        // What is seen for the first time may be on its way to its full size.
        if (standIn is null && !isWhole && !image.IsBlurred)
            level = Math.Max(level, 0);
        Raster wanted = Wanted(image, level);
        if (wanted.Page is not null)
            return wanted;
        if (frame < wanted.NextAttempt)
            return standIn;
        IsComplete = false;
        if (wanted.LastFrame != frame)
            wanted.FramesRequested = wanted.LastFrame == frame - 1 ? wanted.FramesRequested + 1 : 1;
        wanted.LastFrame = frame;
        if (wanted.IsQueued || standIn is not null && wanted.FramesRequested < LeastWanted && !isWhole)
            return standIn;
        bool cannotWait = standIn is null && (image.IsLetter || image.SliceBorder > 0f);
        bool isSmall = wanted.Width * wanted.Height <= SmallArea && !image.IsBlurred;
        if (cannotWait || isSmall && Stopwatch.GetTimestamp() < paintingEnds)
            return PaintNow(wanted) ? wanted : standIn;
        workshop.Enqueue(wanted, ahead: false);
        return standIn;
    }

    static Raster? Nearest(VectorImage image, int level)
    {
        Raster? nearest = null;
        foreach (Raster print in image.Rasters)
            if (print.Page is not null && (nearest is null || Math.Abs(print.Level - level) < Math.Abs(nearest.Level - level)))
                nearest = print;
        return nearest;
    }

    Raster Wanted(VectorImage image, int level)
    {
        foreach (Raster print in image.Rasters)
            if (print.Level == level && print.CanvasScale == sharpness)
                return print;
        for (int i = image.Rasters.Count - 1; i >= 0; i--)
            if (image.Rasters[i] is { Page: null, IsQueued: false } && image.Rasters[i].LastFrame < frame - 1)
                image.Rasters.RemoveAt(i);
        var added = new Raster(image, sharpness, level);
        image.Rasters.Add(added);
        return added;
    }

    bool PaintNow(Raster print)
    {
        print.IsQueued = true;
        byte[] pixels = Rasterizer.PixelBuffers.Rent(Rasterizer.GetByteCount(print));
        Rasterizer.Rasterize(print, pixels);
        return Place(print, pixels);
    }

    void FetchFinished()
    {
        while ((isWhole || Stopwatch.GetTimestamp() < paintingEnds) && workshop.TryGetFinished(out Raster print, out byte[] pixels))
            Place(print, pixels);
    }

    bool Place(Raster print, byte[] pixels)
    {
        // It moves from one page to another.
        if (print.Page is { } left)
        {
            print.RemoveFromPage();
            ready.Remove(print);
            GiveBack(left);
        }
        bool isPlaced = TryPlace(print, pixels);
        Rasterizer.PixelBuffers.Return(pixels);
        // What was painted ahead hasn't been shown yet; its time begins now.
        print.LastFrame = frame;
        if (isPlaced)
            ready.Add(print);
        else
            (print.IsQueued, print.NextAttempt, print.Image.ShownRaster) = (false, frame + RefusalTime, null);
        return isPlaced;
    }

    bool TryPlace(Raster print, byte[] pixels)
    {
        int width = print.FullWidth, height = print.FullHeight;
        bool isFrame = print.Image.Figure is not null, isLarge = width * height > PageArea || !TexturePage.FitsSharedPage(width, height, isFrame);
        if (!isLarge)
            foreach (TexturePage page in pages)
                if (page.HasFigures == isFrame && page.TryAdd(print, pixels))
                    return true;
        long needed = isLarge ? 4L * width * height : TexturePage.GetSharedPageBytes(isFrame);
        for (int unused = LongUnused; TextureMemory + needed > MostBytes && unused > 1; unused /= 4)
            RemoveUnused(unused);
        if (TextureMemory + needed > MostBytes)
            return false;
        TexturePage added = isLarge ? new TexturePage(device, width, height) : new TexturePage(device, isFrame);
        pages.Add(added);
        TextureMemory += added.Bytes;
        return added.TryAdd(print, pixels);
    }

    /// <summary>
    /// Gives back what was not shown for some time: figures sooner than the interface, and soonest what lies on a page of which nothing is
    /// shown.
    /// </summary>
    public void RemoveUnused(int unusedFrames = LongUnused)
    {
        foreach (Raster print in ready)
            print.Page!.LastFrame = Math.Max(print.Page.LastFrame, print.LastFrame);
        for (int i = ready.Count - 1; i >= 0; i--)
        {
            Raster print = ready[i];
            int most = print.Page!.HasFigures ? Math.Min(unusedFrames, FrameUnused) : unusedFrames;
            if (frame - print.LastFrame <= most && frame - print.Page.LastFrame <= PageUnused || print.Page.IsBeingCleared)
                continue;
            print.RemoveFromPage();
            print.Image.Rasters.Remove(print);
            if (print.Image.ShownRaster == print)
                print.Image.ShownRaster = null;
            ready[i] = ready[^1];
            ready.RemoveAt(ready.Count - 1);
        }
        for (int i = pages.Count - 1; i >= 0; i--)
            GiveBack(pages[i]);
    }

    /// <summary>Keeps one page for the next figures: a battle needs a new one every few seconds, and making it takes long.</summary>
    void GiveBack(TexturePage page)
    {
        if (!page.IsEmpty)
            return;
        if (page.HasFigures && !pages.Exists(other => other.HasFigures && other.IsEmpty && other != page))
        {
            page.IsBeingCleared = false;
            return;
        }
        TextureMemory -= page.Bytes;
        page.Dispose();
        pages.Remove(page);
    }

    /// <summary>What is left on nearly empty pages moves to the others, as long as these have ample room.</summary>
    public void MergePages()
    {
        foreach (var alike in pages.Where(page => page is { IsShared: true, IsBeingCleared: false, IsEmpty: false }).GroupBy(page => page.HasFigures))
        {
            long room = alike.Sum(page => page.FreePixels);
            foreach (TexturePage page in alike.OrderBy(page => page.UsedPixels))
            {
                room -= page.FreePixels + 2 * page.UsedPixels;
                if (room < 0)
                    break;
                page.IsBeingCleared = true;
                foreach (Raster print in ready.Where(print => print.Page == page))
                    workshop.Enqueue(print, ahead: true);
            }
        }
    }

    public void Dispose()
    {
        workshop.Dispose();
        foreach (TexturePage page in pages)
            page.Dispose();
    }
}
