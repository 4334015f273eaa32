using System.Numerics;

namespace Vellicor.Game;

/// <summary>Items that are about to be taken apart. A touch on one takes it off the list.</summary>
public sealed class SellList : Component
{
    const int Columns = 4;

    readonly List<ItemSellItem> rows = [];
    ListPanel list = null!;    // bound by Build
    Action changed = null!;

    public List<ItemInfo> Items { get; private set; } = [];

    /// <param name="changed">The list has got other items.</param>
    public static SellList Build(Body body, Action changed)
    {
        ListPanel panel = Kit.List(body.Object, body.TakeHeight(680f), new Vector2(ItemSellItem.Width + 2f, ItemSellItem.Height + 4f), Columns);
        SellList list = panel.Object.AddComponent<SellList>();
        (list.list, list.changed) = (panel, changed);
        return list;
    }

    /// <param name="keptByFilter">Items that the player's filter keeps; an empty list names their number.</param>
    public void Show(List<ItemInfo> items, int keptByFilter)
    {
        string nothing = Locale.Text("분해할 아이템이 없습니다.");
        list.EmptyNote = keptByFilter == 0 ? nothing : $"{nothing}\r\n{Phrase.NameAndValue(Locale.Text("필터가 남겨 둔 아이템"), keptByFilter)}";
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
        while (rows.Count < Items.Count)
            rows.Add(ItemSellItem.Build(list.Content, Remove));
        for (int i = 0; i < rows.Count; i++)
            rows[i].Init(Items.ElementAtOrDefault(i));
        list.Reposition();
        changed();
    }
}
