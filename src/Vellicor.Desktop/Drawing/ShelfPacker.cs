namespace Vellicor.Desktop;

/// <summary>
/// Finds room for boxes on a page: in rows, like books on shelves. Freed places are used again.
/// </summary>
sealed class ShelfPacker(int pageWidth, int pageHeight)
{
    /// <summary>Shelves have heights in these steps, so that things of nearly the same height share them.</summary>
    const int HeightStep = 8;

    sealed class Shelf(int y, int height, int width)
    {
        public readonly int Y = y, Height = height;
        /// <summary>Free places from left to right; neighbours are always joined.</summary>
        public readonly List<(int X, int Width)> FreeSpans = [(0, width)];

        /// <summary>The index of the first free place that is wide enough, or -1. Asked very often, so it makes no predicate.</summary>
        public int FindFreeSpan(int width)
        {
            for (int i = 0; i < FreeSpans.Count; i++)
                if (FreeSpans[i].Width >= width)
                    return i;
            return -1;
        }
    }

    readonly List<Shelf> shelves = [];
    int top;

    public bool TryPlace(int width, int height, out int x, out int y)
    {
        (x, y) = (0, 0);
        int needed = (height + HeightStep - 1) / HeightStep * HeightStep;
        Shelf? best = FindLowestShelf(width, needed, needed + needed / 4);
        if (best is null && top + needed <= pageHeight && width <= pageWidth)
        {
            shelves.Add(best = new Shelf(top, needed, pageWidth));
            top += needed;
        }
        best ??= FindLowestShelf(width, needed, pageHeight);
        if (best is null)
            return false;
        int place = best.FindFreeSpan(width);
        (x, int room) = best.FreeSpans[place];
        y = best.Y;
        if (room == width)
            best.FreeSpans.RemoveAt(place);
        else
            best.FreeSpans[place] = (x + width, room - width);
        return true;
    }

    public void Release(int x, int y, int width)
    {
        Shelf shelf = shelves.Find(shelf => shelf.Y == y)!;
        int next = shelf.FreeSpans.FindIndex(free => free.X > x);
        if (next < 0)
            next = shelf.FreeSpans.Count;
        if (next < shelf.FreeSpans.Count && x + width == shelf.FreeSpans[next].X)
        {
            width += shelf.FreeSpans[next].Width;
            shelf.FreeSpans.RemoveAt(next);
        }
        if (next > 0 && shelf.FreeSpans[next - 1] is var before && before.X + before.Width == x)
            shelf.FreeSpans[next - 1] = (before.X, before.Width + width);
        else
            shelf.FreeSpans.Insert(next, (x, width));
        while (shelves.Count > 0 && shelves[^1].FreeSpans is [(0, var free)] && free == pageWidth)
        {
            top = shelves[^1].Y;
            shelves.RemoveAt(shelves.Count - 1);
        }
    }

    /// <summary>The lowest shelf that has room.</summary>
    Shelf? FindLowestShelf(int width, int least, int most)
    {
        Shelf? best = null;
        foreach (Shelf shelf in shelves)
            if (shelf.Height >= least && shelf.Height <= most && (best is null || shelf.Height < best.Height) && shelf.FindFreeSpan(width) >= 0)
                best = shelf;
        return best;
    }
}
