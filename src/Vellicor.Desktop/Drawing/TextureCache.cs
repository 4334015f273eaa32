using System.Diagnostics;
using Microsoft.Xna.Framework.Graphics;

namespace Vellicor.Desktop;

/// <summary>
/// Finds the raster of an image, which contains its pixels in the size in which it is shown. Missing rasters of letters and nine-sliced images are created at
/// once, and those of small pictures, too, if the frame has time for it. All others are created in the background. Until then the most similar raster is shown,
/// or nothing.
/// </summary>
sealed partial class TextureCache(GraphicsDevice device, PixelCache? pixelCache) : IDisposable
{
    /// <summary>Seconds of each frame that may be spent on rasterizing. Images that can't wait, such as letters, are rasterized even after that.</summary>
    const double RasterizingTime = 0.004;

    /// <summary>Number of pixels up to which a picture is rasterized within the frame. Larger ones are left to the background.</summary>
    const int SmallArea = 110 * 110;

    /// <summary>
    /// Number of frames in a row for which an image must be shown in a new size before it is rasterized for that size. A window that grows while it
    /// opens has a new size in every frame, and rasterizing all of them would be wasted work.
    /// </summary>
    const int MinFramesRequested = 3;

    /// <summary>If there was no memory for a raster, the number of frames until the game tries again to create it.</summary>
    const int RetryDelay = 600;

    /// <summary>
    /// The smallest size in which images are rasterized: 1/8 of their original size. Each level is larger than the one before by the square root of two.
    /// </summary>
    const int MinLevel = -6;

    /// <summary>The largest size in which images are rasterized: four times their original size.</summary>
    const int MaxLevel = 4;

    /// <summary>The level at which an image has its original size.</summary>
    const int OriginalSizeLevel = 0;

    readonly BackgroundRasterizer backgroundRasterizer = new(pixelCache);

    /// <summary>Scale of the canvas for which images are rasterized now, in pixels a unit.</summary>
    float canvasScale = 1f;

    /// <summary>Counts the frames, so that each raster can remember when it was last shown.</summary>
    long currentFrame;

    /// <summary>Timestamp after which no more images are rasterized in this frame, apart from those that can't wait.</summary>
    long rasterizingEnd;

    /// <summary>Whether the current frame must show everything in full quality, however long it takes.</summary>
    bool needsAllRasters;

    /// <summary>Whether every image of the latest frame was shown with the raster that fits it.</summary>
    public bool HasAllRastersSoFar { get; private set; }

    public bool IsRasterizing => backgroundRasterizer.IsBusy;

    /// <param name="canvasScale">Pixels for one unit of the canvas.</param>
    /// <param name="needsAllRasters">Rasterizes everything that is missing, for pictures of the screen that are saved to a file.</param>
    public void BeginFrame(float canvasScale, bool needsAllRasters = false)
    {
        this.canvasScale = canvasScale;
        this.needsAllRasters = needsAllRasters;
        HasAllRastersSoFar = true;
        currentFrame++;
        rasterizingEnd = Stopwatch.GetTimestamp() + (long)(RasterizingTime * Stopwatch.Frequency);
        AddFinishedRasters();
    }

    /// <summary>The best raster that an image has now, or null if there is nothing to show yet.</summary>
    /// <param name="zoom">Canvas units for one unit of the image.</param>
    public Raster? FindRaster(VectorImage image, float zoom)
    {
        if (image.IsEmpty)
            return null;

        int sizeLevel = ChooseSizeLevel(image, zoom);
        Raster? raster = image.ShownRaster;
        bool hasRightSize = raster is not null && raster.SizeLevel == sizeLevel && raster.CanvasScale == canvasScale;
        if (!hasRightSize)
        {
            raster = ChooseRaster(image, sizeLevel);
            image.ShownRaster = raster;
        }
        if (raster is not null)
            raster.LastFrame = currentFrame;
        return raster;
    }

    /// <summary>Rasterizes an image in the background that will be needed soon.</summary>
    /// <param name="sameSizeAs">An image that is already shown. The new one is rasterized in the same size.</param>
    public void Prepare(VectorImage image, VectorImage sameSizeAs)
    {
        int sizeLevel = sameSizeAs.Rasters.Count > 0 ? sameSizeAs.Rasters[^1].SizeLevel : OriginalSizeLevel;
        Raster raster = GetOrAddRaster(image, sizeLevel);
        if (raster.Page is null && !raster.IsQueued)
            backgroundRasterizer.Enqueue(raster, isUrgent: false);
    }

    public void Dispose()
    {
        backgroundRasterizer.Dispose();
        foreach (TexturePage page in pages)
            page.Dispose();
    }

    /// <summary>Chooses the size in which an image is rasterized: level 0 is its original size, and each level is larger by the square root of two.</summary>
    static int ChooseSizeLevel(VectorImage image, float zoom)
    {
        if (image.IsBlurred)
            return MinLevel;
        bool isNineSliced = image.SliceBorder > 0f;
        bool isNearlyOriginalSize = zoom is > 0.75f and < 1.05f;
        if (isNineSliced || isNearlyOriginalSize)
            return OriginalSizeLevel;

        const float levelsPerDoubling = 2f;
        const float toleratedLevels = 0.15f;    // an image is enlarged by 5 % before the next level is used
        float exactLevel = levelsPerDoubling * MathF.Log2(zoom);
        int sizeLevel = (int)MathF.Ceiling(exactLevel - toleratedLevels);
        return Math.Clamp(sizeLevel, MinLevel, MaxLevel);
    }

    /// <summary>
    /// Returns the raster with the given size level. If it doesn't exist yet, it is created at once or in the background. Until it is ready, the most similar
    /// raster of the image is returned, or null.
    /// </summary>
    Raster? ChooseRaster(VectorImage image, int sizeLevel)
    {
        Raster? substitute = FindMostSimilar(image, sizeLevel);
        bool hasSubstitute = substitute is not null;

        // If there are no pixels of the image yet, it has probably just appeared, and an animation may still enlarge it to its original size. So it is
        // rasterized in at least that size.
        if (!hasSubstitute && !needsAllRasters && !image.IsBlurred)
            sizeLevel = Math.Max(sizeLevel, OriginalSizeLevel);

        Raster raster = GetOrAddRaster(image, sizeLevel);
        if (raster.Page is not null)
            return raster;
        bool hasFailedRecently = currentFrame < raster.NextAttempt;
        if (hasFailedRecently)
            return substitute;

        HasAllRastersSoFar = false;
        CountRequest(raster);
        bool maySizeStillChange = raster.FramesRequested < MinFramesRequested && !needsAllRasters;
        bool canWait = hasSubstitute && maySizeStillChange;
        if (raster.IsQueued || canWait)
            return substitute;

        if (ShouldRasterizeNow(raster, hasSubstitute))
            return TryRasterize(raster) ? raster : substitute;
        backgroundRasterizer.Enqueue(raster, isUrgent: true);
        return substitute;
    }

    /// <summary>Counts for how many frames in a row a missing raster has been needed.</summary>
    void CountRequest(Raster raster)
    {
        bool isFirstRequestOfFrame = raster.LastFrame != currentFrame;
        if (isFirstRequestOfFrame)
        {
            bool wasRequestedInPreviousFrame = raster.LastFrame == currentFrame - 1;
            raster.FramesRequested = wasRequestedInPreviousFrame ? raster.FramesRequested + 1 : 1;
        }
        raster.LastFrame = currentFrame;
    }

    bool ShouldRasterizeNow(Raster raster, bool hasSubstitute)
    {
        VectorImage image = raster.Image;
        bool isLetterOrNineSliced = image.IsLetter || image.SliceBorder > 0f;
        if (isLetterOrNineSliced && !hasSubstitute)
            return true;
        bool isSmall = raster.Width * raster.Height <= SmallArea && !image.IsBlurred;
        bool hasFrameTimeLeft = Stopwatch.GetTimestamp() < rasterizingEnd;
        return isSmall && hasFrameTimeLeft;
    }

    /// <summary>The raster whose level is nearest to the given one, or null if the image has none.</summary>
    static Raster? FindMostSimilar(VectorImage image, int sizeLevel)
    {
        Raster? mostSimilar = null;
        int minDifference = int.MaxValue;
        foreach (Raster raster in image.Rasters)
        {
            int difference = Math.Abs(raster.SizeLevel - sizeLevel);
            if (raster.Page is null || difference >= minDifference)
                continue;
            mostSimilar = raster;
            minDifference = difference;
        }
        return mostSimilar;
    }

    /// <summary>The image's raster for a level and the current scale. A new one has no pixels yet.</summary>
    Raster GetOrAddRaster(VectorImage image, int sizeLevel)
    {
        foreach (Raster raster in image.Rasters)
            if (raster.SizeLevel == sizeLevel && raster.CanvasScale == canvasScale)
                return raster;

        RemoveAbandonedRasters(image);
        var newRaster = new Raster(image, canvasScale, sizeLevel);
        image.Rasters.Add(newRaster);
        return newRaster;
    }

    /// <summary>Removes rasters that never got any pixels and are no longer needed.</summary>
    void RemoveAbandonedRasters(VectorImage image)
    {
        for (int i = image.Rasters.Count - 1; i >= 0; i--)
            if (image.Rasters[i] is { Page: null, IsQueued: false } raster && raster.LastFrame < currentFrame - 1)
                image.Rasters.RemoveAt(i);
    }

    bool TryRasterize(Raster raster)
    {
        raster.IsQueued = true;
        byte[] pixels = Rasterizer.PixelBuffers.Rent(Rasterizer.GetByteCount(raster));
        Rasterizer.Rasterize(raster, pixels);
        return TryAdd(raster, pixels);
    }

    /// <summary>Copies the rasters that the background has finished to textures, as long as the frame has time for it.</summary>
    void AddFinishedRasters()
    {
        while ((needsAllRasters || Stopwatch.GetTimestamp() < rasterizingEnd) && backgroundRasterizer.TryGetFinished(out Raster raster, out byte[] pixels))
            TryAdd(raster, pixels);
    }
}
