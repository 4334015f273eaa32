namespace Vellicor.Game;

/// <summary>Sorts the items in the order that the player has chosen.</summary>
public abstract partial class ItemContainer<T>
{
    // Indices in the player's option for the order of items, see DataManager.GetItemSortOption.
    protected const int Descending = 0, ByKind = 2, ByQuality = 3, ByReinforce = 4, ByLock = 5;

    /// <summary>The last of these indices by which this container can be sorted.</summary>
    public virtual int LastSortKey => ByLock;

    /// <summary>Sorts the items by the player's option.</summary>
    public void Sort()
    {
        bool[] option = DataManager.GetItemSortOption();
        int key = Array.IndexOf(option, true, ByKind);
        if (key < 0 || key > LastSortKey)
            return;

        int direction = option[Descending] ? 1 : -1;
        List<ItemInfo> items = GetItemDataList();
        ItemInfo[] sorted = [.. items
            .OrderBy(item => direction * GetSortRank(item, key))
            .ThenBy(item => GetSortRank(item, key == ByQuality ? ByKind : ByQuality))
            .ThenBy(item => item.itemID)
            .ThenByDescending(item => item.count)];
        items.Clear();
        items.AddRange(sorted);
        MarkChanged();
    }

    /// <summary>The number by which items are sorted. The smallest one comes first.</summary>
    static int GetSortRank(ItemInfo item, int key) => key switch
    {
        ByKind => item.GetItemTypeLevel(),
        ByQuality => -(int)item.itemQuality,
        ByReinforce => -item.reinforceLevel,
        _ => item.itemLock ? 0 : 1,
    };
}
