namespace Vellicor.Desktop;

// Distributes the rasters over textures, and removes those that aren't needed any more.
sealed partial class TextureCache
{
    /// <summary>Number of pixels from which a raster gets a texture of its own.</summary>
    const int LargeArea = 256 * 256;

    /// <summary>Frames after which an unused raster is removed.</summary>
    const int MaxUnusedFrames = 7200;

    /// <summary>Frames after which an unused raster of an animated figure is removed. There are very many of these.</summary>
    const int MaxUnusedFigureFrames = 600;

    /// <summary>Frames after which all rasters of a page are removed if none of them is used.</summary>
    const int MaxUnusedPageFrames = 600;

    /// <summary>Memory that all textures may need together, in bytes.</summary>
    const long MaxTextureMemory = 200L << 20;

    readonly List<TexturePage> pages = [];

    /// <summary>All rasters whose pixels lie on a texture page.</summary>
    readonly List<Raster> placedRasters = [];

    /// <summary>Memory of all textures in bytes.</summary>
    public long TextureMemory { get; private set; }

    /// <summary>
    /// Removes rasters that haven't been shown for some time. Rasters of animated figures are removed sooner than others. If no raster of a page has
    /// been shown lately, all rasters of the page are removed sooner, too.
    /// </summary>
    public void RemoveUnused(int maxUnusedFrames = MaxUnusedFrames)
    {
        UpdateLastFrameOfPages();
        for (int i = placedRasters.Count - 1; i >= 0; i--)
        {
            Raster raster = placedRasters[i];
            if (raster.Page!.IsBeingCleared || !IsUnused(raster, maxUnusedFrames))
                continue;
            raster.RemoveFromPage();
            raster.Image.Rasters.Remove(raster);
            if (raster.Image.ShownRaster == raster)
                raster.Image.ShownRaster = null;
            RemovePlacedRaster(i);
        }

        for (int i = pages.Count - 1; i >= 0; i--)
            RemoveIfEmpty(pages[i]);
    }

    void UpdateLastFrameOfPages()
    {
        foreach (Raster raster in placedRasters)
            raster.Page!.LastFrame = Math.Max(raster.Page.LastFrame, raster.LastFrame);
    }

    bool IsUnused(Raster raster, int maxUnusedFrames)
    {
        TexturePage page = raster.Page!;
        int maxFrames = page.HasFigures ? Math.Min(maxUnusedFrames, MaxUnusedFigureFrames) : maxUnusedFrames;
        return currentFrame - raster.LastFrame > maxFrames || currentFrame - page.LastFrame > MaxUnusedPageFrames;
    }

    /// <summary>
    /// Removes an element of <see cref="placedRasters"/>. The last element takes its place, so that no others must move. Their order has no meaning.
    /// </summary>
    void RemovePlacedRaster(int index)
    {
        placedRasters[index] = placedRasters[^1];
        placedRasters.RemoveAt(placedRasters.Count - 1);
    }

    /// <summary>
    /// Moves the rasters of nearly empty pages to other pages, as long as these have plenty of room. The rasters are rasterized again in the
    /// background, and the empty pages are removed.
    /// </summary>
    public void MergePages()
    {
        IEnumerable<TexturePage> sharedPages = pages.Where(page => page is { IsShared: true, IsBeingCleared: false, IsEmpty: false });
        foreach (IGrouping<bool, TexturePage> similarPages in sharedPages.GroupBy(page => page.HasFigures))
        {
            long freePixels = similarPages.Sum(page => page.FreePixels);
            foreach (TexturePage page in similarPages.OrderBy(page => page.UsedPixels))
            {
                // The rasters of a page are only moved if the other pages have twice as much free space as these rasters cover, because gaps remain between
                // rasters.
                const int gapFactor = 2;
                long freePixelsElsewhere = freePixels - page.FreePixels;
                long neededPixelsWithGaps = gapFactor * page.UsedPixels;
                if (freePixelsElsewhere < neededPixelsWithGaps)
                    break;
                freePixels = freePixelsElsewhere - neededPixelsWithGaps;
                MoveRastersToOtherPages(page);
            }
        }
    }

    /// <summary>Rasterizes all rasters of a page again. The page accepts no rasters meanwhile, so each finished one is added to another page.</summary>
    void MoveRastersToOtherPages(TexturePage page)
    {
        page.IsBeingCleared = true;
        foreach (Raster raster in placedRasters.Where(raster => raster.Page == page))
            backgroundRasterizer.Enqueue(raster, isUrgent: false);
    }

    /// <summary>Copies the pixels of a raster to a page, and returns their buffer to the pool. Returns false if there is no memory left.</summary>
    bool TryAdd(Raster raster, byte[] pixels)
    {
        if (raster.Page is { } previousPage)
        {
            raster.RemoveFromPage();
            placedRasters.Remove(raster);
            RemoveIfEmpty(previousPage);
        }

        bool isPlaced = TryPlaceOnPage(raster, pixels);
        Rasterizer.PixelBuffers.Return(pixels);

        // The raster counts as shown in this frame, even if it was only prepared in advance.
        raster.LastFrame = currentFrame;
        if (isPlaced)
            placedRasters.Add(raster);
        else
            DelayNextAttempt(raster);
        return isPlaced;
    }

    /// <summary>
    /// Called when there is no texture memory for a raster, which is an image in pixels. The raster is only requested again after some time. Until
    /// then, the image is shown by another of its rasters, if it has one.
    /// </summary>
    void DelayNextAttempt(Raster raster)
    {
        raster.IsQueued = false;
        raster.NextAttempt = currentFrame + RetryDelay;
        raster.Image.ShownRaster = null;
    }

    /// <summary>Copies the pixels of a raster to a page with enough room, or else to a new page. Returns false if there is no memory for one.</summary>
    bool TryPlaceOnPage(Raster raster, byte[] pixels)
    {
        int width = raster.FullWidth;
        int height = raster.FullHeight;
        bool isFigure = raster.Image.Figure is not null;
        bool needsOwnPage = width * height > LargeArea || !TexturePage.FitsSharedPage(width, height, isFigure);
        if (!needsOwnPage)
        {
            foreach (TexturePage page in pages)
                if (page.HasFigures == isFigure && page.TryAdd(raster, pixels))
                    return true;
        }

        long neededMemory = needsOwnPage ? (long)TexturePage.BytesPerPixel * width * height : TexturePage.GetSharedPageBytes(isFigure);
        if (!TryFreeMemory(neededMemory))
            return false;
        TexturePage newPage = needsOwnPage ? new TexturePage(device, width, height) : new TexturePage(device, isFigure);
        pages.Add(newPage);
        TextureMemory += newPage.Bytes;
        return newPage.TryAdd(raster, pixels);
    }

    /// <summary>
    /// Removes rasters until there is memory for a new page: first those that haven't been used for long, then more recent ones. Returns false if that isn't
    /// enough.
    /// </summary>
    bool TryFreeMemory(long neededMemory)
    {
        int maxUnusedFrames = MaxUnusedFrames;
        while (TextureMemory + neededMemory > MaxTextureMemory && maxUnusedFrames > 1)
        {
            RemoveUnused(maxUnusedFrames);
            maxUnusedFrames /= 4;
        }
        return TextureMemory + neededMemory <= MaxTextureMemory;
    }

    /// <summary>
    /// Removes a page if it is empty. One empty page for animated figures is kept, because battles need a new one every few seconds, and creating it takes
    /// long.
    /// </summary>
    void RemoveIfEmpty(TexturePage page)
    {
        if (!page.IsEmpty)
            return;
        bool hasOtherEmptyFigurePage = pages.Exists(other => other.HasFigures && other.IsEmpty && other != page);
        bool isOnlyEmptyFigurePage = page.HasFigures && !hasOtherEmptyFigurePage;
        if (isOnlyEmptyFigurePage)
        {
            page.AcceptRastersAgain();
            return;
        }
        TextureMemory -= page.Bytes;
        page.Dispose();
        pages.Remove(page);
    }
}
