namespace Vellicor.Game;

/// <summary>A scrolling grid of item cells without a background. Only the cells in view exist.</summary>
public sealed class ItemGrid : Component
{
    public const float CellSize = 88f;

    /// <summary>Distance from the left edge of a cell to the left edge of the next cell, and from the top of a row to the top of the next row.</summary>
    public const float Pitch = 96f;

    readonly List<ItemSlot> cells = [];
    LongList list = null!;    // assigned by Build
    IReadOnlyList<ItemInfo> items = [];
    int columns;

    public ScrollPanel Scroll => list.Scroll;

    /// <param name="cellCount">The smallest number of cells. Cells behind the last item are empty.</param>
    public void Show(IReadOnlyList<ItemInfo> items, int cellCount = 0)
    {
        this.items = items;
        int neededCells = Math.Max(cellCount, items.Count);
        int rowCount = Util.DivideRoundingUp(neededCells, columns);
        list.Show(rowCount);
    }

    /// <summary>The cell that shows an item; null when the item isn't in view.</summary>
    public ItemSlot? Find(ItemInfo? item) => item is null ? null : cells.Find(cell => cell.Object.IsActive && cell.GetItem() == item);

    /// <summary>Scrolls to an item, unless its whole cell is already in view.</summary>
    /// <returns>Whether the grid contains the item.</returns>
    public bool TryScrollTo(ItemInfo item)
    {
        int index = FindIndex(item);
        if (index < 0)
            return false;
        int row = index / columns;
        float top = row * Pitch;
        float bottom = top + Pitch;
        bool isInView = top >= Scroll.Offset && bottom <= Scroll.Offset + Scroll.ViewLength;
        if (!isInView)
        {
            float offsetWithRowInMiddle = top - (Scroll.ViewLength - Pitch) / 2f;
            Scroll.JumpTo(offsetWithRowInMiddle);
        }
        return true;
    }

    int FindIndex(ItemInfo item)
    {
        for (int i = 0; i < items.Count; i++)
            if (items[i] == item)
                return i;
        return -1;
    }

    internal static ItemGrid Build(SceneObject parent, Rect box, int columns, Action<ItemInfo>? onTouched, Predicate<ItemInfo>? isMarked)
    {
        LongList list = Game.LongList.Build(parent, box, Pitch, hasBackground: false);
        ItemGrid grid = list.Object.AddComponent<ItemGrid>();
        grid.list = list;
        grid.columns = columns;
        list.BuildRow = row => grid.BuildRow(row, onTouched, isMarked);
        return grid;
    }

    /// <summary>Builds the empty cells of a row.</summary>
    /// <returns>The method that fills these cells. Its parameter is the index of the row whose items are shown.</returns>
    Action<int> BuildRow(SceneObject row, Action<ItemInfo>? onTouched, Predicate<ItemInfo>? isMarked)
    {
        const float inset = 4f;
        var rowCells = new ItemSlot[columns];
        for (int column = 0; column < columns; column++)
        {
            ItemSlot cell = Kit.ItemSlot(row, inset + column * Pitch, inset, CellSize, onTouched);
            if (isMarked is not null)
                cell.MarkWhile(() => !cell.IsEmpty() && isMarked(cell.GetItem()!));
            rowCells[column] = cell;
        }
        cells.AddRange(rowCells);
        return rowIndex => ShowItemsOfRow(rowIndex, rowCells);
    }

    void ShowItemsOfRow(int rowIndex, ItemSlot[] rowCells)
    {
        int firstItemIndex = rowIndex * columns;
        for (int column = 0; column < columns; column++)
            rowCells[column].SetItem(items.ElementAtOrDefault(firstItemIndex + column));
    }
}

public static partial class Kit
{
    /// <param name="onTouched">Called with the touched item; null to show its tooltip.</param>
    /// <param name="isMarked">Whether something useful can be done with an item. Called a few times a second for each item in view.</param>
    public static ItemGrid ItemGrid(SceneObject parent, Rect box, int columns, Action<ItemInfo>? onTouched = null, Predicate<ItemInfo>? isMarked = null) =>
        Game.ItemGrid.Build(parent, box, columns, onTouched, isMarked);
}
