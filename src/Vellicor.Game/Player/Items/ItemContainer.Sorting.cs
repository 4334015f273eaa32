namespace Vellicor.Game;

/// <summary>Sorts the items in the order that the player has chosen.</summary>
public abstract partial class ItemContainer<T>
{
    // Indices in the player's option for the order of items, see DataManager.GetSortOptions.
    protected const int Descending = 0, ByKind = 2, ByQuality = 3, ByReinforce = 4, ByLock = 5;

    /// <summary>The last of the sort options that this container supports. If the player has chosen a later one, the items stay unsorted.</summary>
    public virtual int HighestSortKey => ByLock;

    /// <summary>Sorts the items by the player's option.</summary>
    public void Sort()
    {
        bool[] chosenOptions = DataManager.GetSortOptions();
        int sortKey = FindChosenSortKey(chosenOptions);
        bool isSupported = sortKey >= ByKind && sortKey <= HighestSortKey;
        if (!isSupported)
            return;

        bool isDescending = chosenOptions[Descending];
        int alwaysDescendingSecondKey = sortKey == ByQuality ? ByKind : ByQuality;
        List<ItemInfo> items = GetItems();
        ItemInfo[] sortedItems = [.. items
            .OrderBy(item => isDescending ? GetDescendingRank(item, sortKey) : -GetDescendingRank(item, sortKey))
            .ThenBy(item => GetDescendingRank(item, alwaysDescendingSecondKey))
            .ThenBy(item => item.itemID)
            .ThenByDescending(item => item.count)];
        items.Clear();
        items.AddRange(sortedItems);
        MarkChanged();
    }

    /// <summary>
    /// The sort option that the player has chosen, or −1. The options before <see cref="ByKind"/> are skipped, because they only choose the direction.
    /// </summary>
    static int FindChosenSortKey(bool[] chosenOptions) => Array.IndexOf(chosenOptions, true, startIndex: ByKind);

    /// <summary>
    /// The position of an item in descending order, for example with the best quality first. An item with a lower number comes before one with a higher number.
    /// </summary>
    static int GetDescendingRank(ItemInfo item, int sortKey) => sortKey switch
    {
        ByKind => item.GetKindSortKey(),
        ByQuality => -(int)item.itemQuality,
        ByReinforce => -item.reinforceLevel,
        _ => item.itemLock ? 0 : 1,
    };
}
