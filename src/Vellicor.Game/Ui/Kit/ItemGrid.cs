namespace Vellicor.Game;

/// <summary>Any number of items in rows of cells that scroll.</summary>
public sealed class ItemGrid : Component
{
    public const float CellSize = 88f, Pitch = 96f;

    readonly List<ItemSlot> cells = [];
    LongList list = null!;    // bound by Build
    IReadOnlyList<ItemInfo> items = [];
    int columns;

    public ScrollPanel Scroll => list.Scroll;

    /// <param name="places">Cells in all; those without an item are empty.</param>
    public void Show(IReadOnlyList<ItemInfo> items, int places = 0)
    {
        this.items = items;
        list.Show((Math.Max(places, items.Count) + columns - 1) / columns);
    }

    /// <summary>The cell of an item that is in view, or null.</summary>
    public ItemSlot? Find(ItemInfo? item) => item is null ? null : cells.Find(cell => cell.Object.IsActive && cell.GetItem() == item);

    /// <summary>Scrolls to an item that isn't wholly in view.</summary>
    /// <returns>False when it isn't here.</returns>
    public bool ScrollTo(ItemInfo item)
    {
        int index = items.TakeWhile(other => other != item).Count();
        if (index == items.Count)
            return false;
        float top = index / columns * Pitch;
        if (top < Scroll.Offset || top + Pitch > Scroll.Offset + Scroll.ViewLength)
            Scroll.JumpTo(top - (Scroll.ViewLength - Pitch) / 2f);
        return true;
    }

    internal static ItemGrid Build(SceneObject parent, Rect box, int columns, Action<ItemInfo>? touched, Predicate<ItemInfo>? isMarked)
    {
        const float inset = 4f;
        ItemGrid? grid = null;
        LongList list = Kit.LongList(parent, box, Pitch, place =>
        {
            ItemSlot[] row = [.. Enumerable.Range(0, columns).Select(column => Kit.ItemSlot(place, inset + column * Pitch, inset, CellSize, touched))];
            grid!.cells.AddRange(row);
            if (isMarked is not null)
                Array.ForEach(row, cell => cell.MarkWhile(() => cell.GetItem() is { } item && isMarked(item)));
            return index =>
            {
                for (int column = 0; column < columns; column++)
                    row[column].SetItem(grid.items.ElementAtOrDefault(index * columns + column));
            };
        }, hasWell: false);
        grid = list.Object.AddComponent<ItemGrid>();
        (grid.list, grid.columns) = (list, columns);
        return grid;
    }
}

public static partial class Kit
{
    /// <summary>Cells of 88 that scroll, without a plate of their own.</summary>
    /// <param name="touched">Without it, a touch shows the item's tooltip.</param>
    /// <param name="isMarked">Asked a few times a second for each item that is seen.</param>
    public static ItemGrid ItemGrid(SceneObject parent, Rect box, int columns, Action<ItemInfo>? touched = null, Predicate<ItemInfo>? isMarked = null) =>
        Game.ItemGrid.Build(parent, box, columns, touched, isMarked);
}
