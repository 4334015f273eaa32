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

    readonly Workshop workshop = new(store);
    readonly List<Page> pages = [];
    readonly List<Print> ready = [];
    float sharpness = 1f;
    long frame, paintingEnds;
    bool isWhole;

    /// <summary>Bytes of all textures.</summary>
    public long Bytes { get; private set; }

    /// <summary>In the last frame every image had the print that fits it.</summary>
    public bool IsComplete { get; private set; }

    /// <summary>The workshop has something to do.</summary>
    public bool IsPainting => workshop.IsBusy;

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
    public Print? Find(PrintedImage image, float zoom)
    {
        if (image.IsEmpty)
            return null;
        int level = image.IsSoft ? LeastLevel : image.SliceBorder > 0f ? 0 : LevelOf(zoom);
        Print? shown = image.Shown;
        if (shown is null || shown.Level != level || shown.BaseSharpness != sharpness)
            image.Shown = shown = Choose(image, level);
        if (shown is not null)
            shown.LastFrame = frame;
        return shown;
    }

    /// <summary>Orders a print that will be needed soon, in the size in which another image is shown.</summary>
    public void PaintAhead(PrintedImage image, PrintedImage like)
    {
        Print print = Wanted(image, like.Prints.Count > 0 ? like.Prints[^1].Level : 0);
        if (print.Page is null && !print.IsOrdered)
            workshop.Order(print, ahead: true);
    }

    /// <summary>Steps of the square root of two; a print is enlarged by 5 % at most.</summary>
    static int LevelOf(float zoom) => zoom is > 0.75f and < 1.05f ? 0 : Math.Clamp((int)MathF.Ceiling(2f * MathF.Log2(zoom) - 0.15f), LeastLevel, MostLevel);

    Print? Choose(PrintedImage image, int level)
    {
        Print? standIn = Nearest(image, level);
        // What is seen for the first time may be on its way to its full size.
        if (standIn is null && !isWhole && !image.IsSoft)
            level = Math.Max(level, 0);
        Print wanted = Wanted(image, level);
        if (wanted.Page is not null)
            return wanted;
        if (frame < wanted.RefusedUntil)
            return standIn;
        IsComplete = false;
        if (wanted.LastFrame != frame)
            wanted.FramesWanted = wanted.LastFrame == frame - 1 ? wanted.FramesWanted + 1 : 1;
        wanted.LastFrame = frame;
        if (wanted.IsOrdered || standIn is not null && wanted.FramesWanted < LeastWanted && !isWhole)
            return standIn;
        bool cannotWait = standIn is null && (image.IsLetter || image.SliceBorder > 0f);
        bool isSmall = wanted.Width * wanted.Height <= SmallArea && !image.IsSoft;
        if (cannotWait || isSmall && Stopwatch.GetTimestamp() < paintingEnds)
            return PaintNow(wanted) ? wanted : standIn;
        workshop.Order(wanted, ahead: false);
        return standIn;
    }

    static Print? Nearest(PrintedImage image, int level)
    {
        Print? nearest = null;
        foreach (Print print in image.Prints)
            if (print.Page is not null && (nearest is null || Math.Abs(print.Level - level) < Math.Abs(nearest.Level - level)))
                nearest = print;
        return nearest;
    }

    Print Wanted(PrintedImage image, int level)
    {
        foreach (Print print in image.Prints)
            if (print.Level == level && print.BaseSharpness == sharpness)
                return print;
        for (int i = image.Prints.Count - 1; i >= 0; i--)
            if (image.Prints[i] is { Page: null, IsOrdered: false } && image.Prints[i].LastFrame < frame - 1)
                image.Prints.RemoveAt(i);
        var added = new Print(image, sharpness, level);
        image.Prints.Add(added);
        return added;
    }

    bool PaintNow(Print print)
    {
        print.IsOrdered = true;
        byte[] pixels = Painter.Pixels.Rent(Painter.BytesOf(print));
        Painter.Paint(print, pixels);
        return Place(print, pixels);
    }

    void FetchFinished()
    {
        while ((isWhole || Stopwatch.GetTimestamp() < paintingEnds) && workshop.TryFetch(out Print print, out byte[] pixels))
            Place(print, pixels);
    }

    bool Place(Print print, byte[] pixels)
    {
        // It moves from one page to another.
        if (print.Page is { } left)
        {
            print.TakeOff();
            ready.Remove(print);
            GiveBack(left);
        }
        bool isPlaced = TryPlace(print, pixels);
        Painter.Pixels.Return(pixels);
        // What was painted ahead hasn't been shown yet; its time begins now.
        print.LastFrame = frame;
        if (isPlaced)
            ready.Add(print);
        else
            (print.IsOrdered, print.RefusedUntil, print.Image.Shown) = (false, frame + RefusalTime, null);
        return isPlaced;
    }

    bool TryPlace(Print print, byte[] pixels)
    {
        int width = print.FullWidth, height = print.FullHeight;
        bool isFrame = print.Image.Mover is not null, isLarge = width * height > PageArea || !Page.HasRoomFor(width, height, isFrame);
        if (!isLarge)
            foreach (Page page in pages)
                if (page.HoldsFrames == isFrame && page.TryAdd(print, pixels))
                    return true;
        long needed = isLarge ? 4L * width * height : Page.BytesFor(isFrame);
        for (int unused = LongUnused; Bytes + needed > MostBytes && unused > 1; unused /= 4)
            Sweep(unused);
        if (Bytes + needed > MostBytes)
            return false;
        Page added = isLarge ? new Page(device, width, height) : new Page(device, isFrame);
        pages.Add(added);
        Bytes += added.Bytes;
        return added.TryAdd(print, pixels);
    }

    /// <summary>
    /// Gives back what was not shown for some time: figures sooner than the interface, and soonest what lies on a page of which nothing is
    /// shown.
    /// </summary>
    public void Sweep(int unusedFrames = LongUnused)
    {
        foreach (Print print in ready)
            print.Page!.LastFrame = Math.Max(print.Page.LastFrame, print.LastFrame);
        for (int i = ready.Count - 1; i >= 0; i--)
        {
            Print print = ready[i];
            int most = print.Page!.HoldsFrames ? Math.Min(unusedFrames, FrameUnused) : unusedFrames;
            if (frame - print.LastFrame <= most && frame - print.Page.LastFrame <= PageUnused || print.Page.IsLeaving)
                continue;
            print.TakeOff();
            print.Image.Prints.Remove(print);
            if (print.Image.Shown == print)
                print.Image.Shown = null;
            ready[i] = ready[^1];
            ready.RemoveAt(ready.Count - 1);
        }
        for (int i = pages.Count - 1; i >= 0; i--)
            GiveBack(pages[i]);
    }

    /// <summary>Keeps one page for the next figures: a battle needs a new one every few seconds, and making it takes long.</summary>
    void GiveBack(Page page)
    {
        if (!page.IsEmpty)
            return;
        if (page.HoldsFrames && !pages.Exists(other => other.HoldsFrames && other.IsEmpty && other != page))
        {
            page.IsLeaving = false;
            return;
        }
        Bytes -= page.Bytes;
        page.Dispose();
        pages.Remove(page);
    }

    /// <summary>What is left on nearly empty pages moves to the others, as long as these have ample room.</summary>
    public void JoinPages()
    {
        foreach (var alike in pages.Where(page => page is { IsShared: true, IsLeaving: false, IsEmpty: false }).GroupBy(page => page.HoldsFrames))
        {
            long room = alike.Sum(page => page.Room);
            foreach (Page page in alike.OrderBy(page => page.Used))
            {
                room -= page.Room + 2 * page.Used;
                if (room < 0)
                    break;
                page.IsLeaving = true;
                foreach (Print print in ready.Where(print => print.Page == page))
                    workshop.Order(print, ahead: true);
            }
        }
    }

    public void Dispose()
    {
        workshop.Dispose();
        foreach (Page page in pages)
            page.Dispose();
    }
}
