using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Any number of items in rows of cells that scroll. Only the rows in view have cells; those that leave it at one end come back
/// at the other with other items.
/// </summary>
public sealed class ItemGrid : Component
{
    public const float CellSize = 88f, Pitch = 96f;

    readonly List<Row> rows = [];
    ListPanel list = null!;    // bound by Build
    IReadOnlyList<ItemInfo> items = [];
    string emptyNote = "";
    int columns, rowCount;

    public ScrollPanel Scroll => list.Scroll;

    /// <summary>Shown while there is no cell; already translated.</summary>
    public string EmptyNote
    {
        set
        {
            emptyNote = value;
            Show(items);
        }
    }

    /// <param name="places">Cells in all; those without an item are empty.</param>
    public void Show(IReadOnlyList<ItemInfo> items, int places = 0)
    {
        this.items = items;
        rowCount = (Math.Max(places, items.Count) + columns - 1) / columns;
        Scroll.ContentLength = rowCount * Pitch;
        foreach (Row row in rows)
            row.Index = -1;
        Scroll.Moved!();
        list.EmptyNote = rowCount == 0 ? emptyNote : "";
    }

    /// <summary>The cell of an item that is in view, or null.</summary>
    public ItemSlot? Find(ItemInfo? item) => item is null ? null
        : rows.Where(row => row.Place.ActiveSelf).SelectMany(row => row.Cells).FirstOrDefault(cell => cell.GetItem() == item);

    internal static ItemGrid Build(SceneObject parent, Rect box, int columns, Action<ItemInfo>? touched)
    {
        const float inset = 4f;
        ListPanel list = Kit.List(parent, box, new Vector2(box.Width, Pitch), hasWell: false);
        ItemGrid grid = list.Object.Add<ItemGrid>();
        (grid.list, grid.columns) = (list, columns);
        int inView = (int)MathF.Ceiling(box.Height / Pitch) + 1;
        for (int i = 0; i < inView; i++)
        {
            var place = new SceneObject("cells", list.Scroll.Object);
            grid.rows.Add(new Row(place, [.. Enumerable.Range(0, columns).Select(column => Kit.ItemSlot(place, inset + column * Pitch, inset, CellSize, touched))]));
        }
        list.Scroll.Moved += grid.Fill;
        grid.Show([]);
        return grid;
    }

    void Fill()
    {
        int first = Math.Max(0, (int)(Scroll.Offset / Pitch));
        for (int index = first; index < first + rows.Count; index++)
        {
            Row row = rows[index % rows.Count];
            if (row.Index == index)
                continue;
            row.Index = index;
            row.Place.SetActive(index < rowCount);
            row.Place.Y = index * Pitch;
            for (int column = 0; column < columns; column++)
                row.Cells[column].SetItem(items.ElementAtOrDefault(index * columns + column));
        }
    }

    sealed record Row(SceneObject Place, ItemSlot[] Cells)
    {
        /// <summary>Which row of the whole list it shows; −1 when it has to be filled anew.</summary>
        public int Index { get; set; } = -1;
    }
}

public static partial class Kit
{
    /// <summary>Cells of 88 that scroll, without a plate of their own.</summary>
    /// <param name="touched">Without it, a touch shows the item's tooltip.</param>
    public static ItemGrid ItemGrid(SceneObject parent, Rect box, int columns, Action<ItemInfo>? touched = null) =>
        Game.ItemGrid.Build(parent, box, columns, touched);
}
