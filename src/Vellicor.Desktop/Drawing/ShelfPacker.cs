namespace Vellicor.Desktop;

/// <summary>
/// Finds room for rectangles on a texture page. The page is divided into shelves, which lie above one another like those of a bookcase, and each
/// rectangle stands on a shelf that is high enough. Released room is used again.
/// </summary>
sealed class ShelfPacker(int pageWidth, int pageHeight)
{
    /// <summary>Shelf heights are multiples of this, so that rectangles of nearly the same height share a shelf.</summary>
    const int HeightStep = 8;

    readonly List<Shelf> shelves = [];

    /// <summary>Height of all shelves together.</summary>
    int usedHeight;

    sealed class Shelf(int y, int height, int width)
    {
        public readonly int Y = y;
        public readonly int Height = height;

        /// <summary>
        /// The free parts of this shelf, which is a horizontal strip of a texture. They are sorted from left to right, and no two of them touch.
        /// </summary>
        public readonly List<(int X, int Width)> FreeSpans = [(0, width)];

        /// <summary>The index in <see cref="FreeSpans"/> of the leftmost free part that is wide enough, or -1.</summary>
        public int FindFreeSpan(int width)
        {
            // A plain loop, because this is called very often and a predicate would allocate memory each time.
            for (int i = 0; i < FreeSpans.Count; i++)
                if (FreeSpans[i].Width >= width)
                    return i;
            return -1;
        }
    }

    /// <summary>Finds room for a rectangle and reserves it. Returns false if there is none.</summary>
    public bool TryPlace(int width, int height, out int x, out int y)
    {
        x = 0;
        y = 0;
        Shelf? shelf = FindOrAddShelf(width, height);
        if (shelf is null)
            return false;

        int spanIndex = shelf.FindFreeSpan(width);
        var span = shelf.FreeSpans[spanIndex];
        if (span.Width == width)
            shelf.FreeSpans.RemoveAt(spanIndex);
        else
            shelf.FreeSpans[spanIndex] = (span.X + width, span.Width - width);
        x = span.X;
        y = shelf.Y;
        return true;
    }

    public void Release(int x, int y, int width)
    {
        Shelf shelf = shelves.Find(shelf => shelf.Y == y)!;
        AddFreeSpan(shelf.FreeSpans, x, width);
        RemoveEmptyShelvesAtEnd();
    }

    void RemoveEmptyShelvesAtEnd()
    {
        while (shelves.Count > 0 && IsEmpty(shelves[^1]))
        {
            usedHeight = shelves[^1].Y;
            shelves.RemoveAt(shelves.Count - 1);
        }
    }

    /// <summary>Adds a free part to the list, which is sorted from left to right, and joins it with the free parts that it touches.</summary>
    static void AddFreeSpan(List<(int X, int Width)> freeSpans, int x, int width)
    {
        int index = freeSpans.FindIndex(span => span.X > x);
        if (index < 0)
            index = freeSpans.Count;

        bool touchesNext = index < freeSpans.Count && x + width == freeSpans[index].X;
        if (touchesNext)
        {
            width += freeSpans[index].Width;
            freeSpans.RemoveAt(index);
        }

        bool touchesPrevious = index > 0 && freeSpans[index - 1].X + freeSpans[index - 1].Width == x;
        if (touchesPrevious)
            freeSpans[index - 1] = (freeSpans[index - 1].X, freeSpans[index - 1].Width + width);
        else
            freeSpans.Insert(index, (x, width));
    }

    bool IsEmpty(Shelf shelf) => shelf.FreeSpans is [(0, var freeWidth)] && freeWidth == pageWidth;

    /// <summary>
    /// Finds a shelf with room for a rectangle. The first choice is a shelf that is at most a quarter too high, the second a new shelf, and the last
    /// any shelf that is high enough.
    /// </summary>
    Shelf? FindOrAddShelf(int width, int height)
    {
        int neededHeight = RoundUpToHeightStep(height);
        int slightlyHigher = neededHeight + neededHeight / 4;
        Shelf? fittingShelf = FindSmallestShelf(width, minHeight: neededHeight, maxHeight: slightlyHigher);
        if (fittingShelf is not null)
            return fittingShelf;

        bool hasRoomForNewShelf = usedHeight + neededHeight <= pageHeight && width <= pageWidth;
        if (!hasRoomForNewShelf)
            return FindSmallestShelf(width, minHeight: neededHeight, maxHeight: pageHeight);
        var newShelf = new Shelf(usedHeight, neededHeight, pageWidth);
        shelves.Add(newShelf);
        usedHeight += neededHeight;
        return newShelf;
    }

    static int RoundUpToHeightStep(int height) => (height + HeightStep - 1) / HeightStep * HeightStep;

    /// <summary>
    /// Finds the shelf with the smallest height from minHeight to maxHeight that still has room for a rectangle of this width. Returns null if there is none.
    /// </summary>
    Shelf? FindSmallestShelf(int width, int minHeight, int maxHeight)
    {
        Shelf? smallest = null;
        foreach (Shelf shelf in shelves)
        {
            bool isInRange = shelf.Height >= minHeight && shelf.Height <= maxHeight;
            bool isSmaller = smallest is null || shelf.Height < smallest.Height;
            if (isInRange && isSmaller && shelf.FindFreeSpan(width) >= 0)
                smallest = shelf;
        }
        return smallest;
    }
}
