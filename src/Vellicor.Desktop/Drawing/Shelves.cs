namespace Vellicor.Desktop;

/// <summary>
/// Finds room for boxes on a page: in rows, like books on shelves. Freed places are used again.
/// </summary>
sealed class Shelves(int pageWidth, int pageHeight)
{
    /// <summary>Shelves have heights in these steps, so that things of nearly the same height share them.</summary>
    const int Step = 8;

    sealed class Shelf(int y, int height, int width)
    {
        public readonly int Y = y, Height = height;
        /// <summary>Free places from left to right; neighbours are always joined.</summary>
        public readonly List<(int X, int Width)> Free = [(0, width)];

        /// <summary>The index of the first free place that is wide enough, or -1. Asked very often, so it makes no predicate.</summary>
        public int FindRoom(int width)
        {
            for (int i = 0; i < Free.Count; i++)
                if (Free[i].Width >= width)
                    return i;
            return -1;
        }
    }

    readonly List<Shelf> shelves = [];
    int top;

    public bool TryPlace(int width, int height, out int x, out int y)
    {
        (x, y) = (0, 0);
        int needed = (height + Step - 1) / Step * Step;
        Shelf? best = FindShelf(width, needed, needed + needed / 4);
        if (best is null && top + needed <= pageHeight && width <= pageWidth)
        {
            shelves.Add(best = new Shelf(top, needed, pageWidth));
            top += needed;
        }
        best ??= FindShelf(width, needed, pageHeight);
        if (best is null)
            return false;
        int place = best.FindRoom(width);
        (x, int room) = best.Free[place];
        y = best.Y;
        if (room == width)
            best.Free.RemoveAt(place);
        else
            best.Free[place] = (x + width, room - width);
        return true;
    }

    public void Free(int x, int y, int width)
    {
        Shelf shelf = shelves.Find(shelf => shelf.Y == y)!;
        int next = shelf.Free.FindIndex(free => free.X > x);
        if (next < 0)
            next = shelf.Free.Count;
        if (next < shelf.Free.Count && x + width == shelf.Free[next].X)
        {
            width += shelf.Free[next].Width;
            shelf.Free.RemoveAt(next);
        }
        if (next > 0 && shelf.Free[next - 1] is var before && before.X + before.Width == x)
            shelf.Free[next - 1] = (before.X, before.Width + width);
        else
            shelf.Free.Insert(next, (x, width));
        while (shelves.Count > 0 && shelves[^1].Free is [(0, var free)] && free == pageWidth)
        {
            top = shelves[^1].Y;
            shelves.RemoveAt(shelves.Count - 1);
        }
    }

    /// <summary>The lowest shelf that has room.</summary>
    Shelf? FindShelf(int width, int least, int most)
    {
        Shelf? best = null;
        foreach (Shelf shelf in shelves)
            if (shelf.Height >= least && shelf.Height <= most && (best is null || shelf.Height < best.Height) && shelf.FindRoom(width) >= 0)
                best = shelf;
        return best;
    }
}
