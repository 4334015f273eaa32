namespace Vellicor.Game;

public abstract partial class ItemContainer<T>
{
    // Places in the player's option.
    protected const int Descending = 0, ByKind = 2, ByQuality = 3, ByReinforce = 4, ByLock = 5;

    /// <summary>The last place in the option that it can be sorted by.</summary>
    public virtual int LastSortKey => ByLock;

    /// <summary>As the player chose.</summary>
    public void Sort()
    {
        bool[] option = DataManager.GetItemSortOption();
        int key = Array.IndexOf(option, true, ByKind);
        if (key < 0 || key > LastSortKey)
            return;
        int direction = option[Descending] ? 1 : -1;
        List<ItemInfo> items = GetItemDataList();
        ItemInfo[] sorted = [.. items
            .OrderBy(item => direction * Rank(item, key))
            .ThenBy(item => Rank(item, key == ByQuality ? ByKind : ByQuality))
            .ThenBy(item => item.itemID)
            .ThenByDescending(item => item.count)];
        items.Clear();
        items.AddRange(sorted);
        MarkChanged();
    }

    /// <summary>What comes first has the smallest rank.</summary>
    static int Rank(ItemInfo item, int key) => key switch
    {
        ByKind => item.GetItemTypeLevel(),
        ByQuality => -(int)item.itemQuality,
        ByReinforce => -item.reinforceLevel,
        _ => item.itemLock ? 0 : 1,
    };
}
