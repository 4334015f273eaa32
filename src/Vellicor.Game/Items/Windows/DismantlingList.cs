using System.Numerics;

namespace Vellicor.Game;

/// <summary>The items that are about to be dismantled. A touch on an item removes it from the list, so that it isn't dismantled.</summary>
public sealed class DismantlingList : Component
{
    const int Columns = 4;
    const float Height = 680f;

    readonly List<DismantlingCell> cells = [];
    ListPanel list = null!;    // assigned by Build
    Action onItemsChanged = null!;

    public List<ItemInfo> Items { get; private set; } = [];

    /// <param name="onItemsChanged">Called after <see cref="Items"/> has changed.</param>
    public static DismantlingList Build(Body body, Action onItemsChanged)
    {
        const float gapX = 2f, gapY = 4f;
        var pitch = new Vector2(DismantlingCell.Width + gapX, DismantlingCell.Height + gapY);
        ListPanel panel = Kit.List(body.Object, body.ReserveBox(Height), pitch, Columns);
        DismantlingList dismantlingList = panel.Object.AddComponent<DismantlingList>();
        dismantlingList.list = panel;
        dismantlingList.onItemsChanged = onItemsChanged;
        return dismantlingList;
    }

    /// <param name="countKeptByFilter">How many items the player's filter keeps. The window says so while the list is empty.</param>
    public void Show(List<ItemInfo> items, int countKeptByFilter)
    {
        string emptyNote = Locale.Text("분해할 아이템이 없습니다.");
        if (countKeptByFilter > 0)
            emptyNote += $"\r\n{Phrase.NameAndValue(Locale.Text("필터가 남겨 둔 아이템"), countKeptByFilter)}";
        list.EmptyNote = emptyNote;
        Items = items;
        UpdateList();
        list.Scroll.ResetView();
    }

    void Remove(ItemInfo item)
    {
        Items.Remove(item);
        UpdateList();
    }

    void UpdateList()
    {
        while (cells.Count < Items.Count)
            cells.Add(DismantlingCell.Build(list.Content, Remove));
        for (int i = 0; i < cells.Count; i++)
            cells[i].Init(Items.ElementAtOrDefault(i));
        list.Reposition();
        onItemsChanged();
    }
}
