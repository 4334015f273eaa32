namespace Vellicor.Game;

/// <summary>Sorts the items in the order that the player has chosen.</summary>
public abstract partial class ItemContainer<T>
{
    // Indices in the player's option for the order of items, see DataManager.GetItemSortOption.
    protected const int Descending = 0, ByKind = 2, ByQuality = 3, ByReinforce = 4, ByLock = 5;

    /// <summary>The last index in the player's option that this container supports, from <see cref="ByKind"/> on. A later choice leaves the items unsorted.</summary>
    public virtual int HighestSortKey => ByLock;

    /// <summary>Sorts the items by the player's option.</summary>
    public void Sort()
    {
        bool[] chosenOptions = DataManager.GetItemSortOption();
        int sortKey = Array.IndexOf(chosenOptions, true, startIndex: ByKind);
        bool isSupported = sortKey >= ByKind && sortKey <= HighestSortKey;
        if (!isSupported)
            return;

        bool isAscending = !chosenOptions[Descending];
        int secondSortKey = sortKey == ByQuality ? ByKind : ByQuality;
        List<ItemInfo> items = GetItemDataList();
        ItemInfo[] sortedItems = [.. items
            .OrderBy(item => isAscending ? -GetDescendingRank(item, sortKey) : GetDescendingRank(item, sortKey))
            .ThenBy(item => GetDescendingRank(item, secondSortKey))
            .ThenBy(item => item.itemID)
            .ThenByDescending(item => item.count)];
        items.Clear();
        items.AddRange(sortedItems);
        MarkChanged();
    }

    /// <summary>The number by which items are sorted in descending order. The smallest number comes first.</summary>
    static int GetDescendingRank(ItemInfo item, int sortKey) => sortKey switch
    {
        ByKind => item.GetItemTypeLevel(),
        ByQuality => -(int)item.itemQuality,
        ByReinforce => -item.reinforceLevel,
        _ => item.itemLock ? 0 : 1,
    };
}
