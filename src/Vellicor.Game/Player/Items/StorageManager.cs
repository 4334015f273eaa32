namespace Vellicor.Game;

/// <summary>The kingdom's storage. It contains potions, and the flowers, wood and ores of the world map.</summary>
public sealed class StorageManager : ItemContainer<StorageManager>
{
    const int DEFAULT_ROW_COUNT = 2;

    // Indices in the filter with which the player chooses items for sale, see DataManager.GetStorageFilter.
    const int Wood = 0, Flowers = 1, Ores = 2, Potions = 3, FirstQuality = 4;

    public override List<ItemInfo> GetItems() => Player.userStorageData.GetItemList();
    public override int GetTotalRowCount() => DEFAULT_ROW_COUNT + Player.GetExpandedStorageRowCount();

    public override int HighestSortKey => ByQuality;
    protected override int MaxRows => 9;
    protected override int NextRowPrice => Player.GetAmountForExpandStorageSlot();
    protected override (string, string) ExpansionTexts => ("창고 슬롯 확장", "창고 슬롯을 {0}칸 확장할까요?");
    protected override void IncreaseRowCount() => Player.IncreaseStorageRowCount();
    protected override eToastMessage FullMessage => eToastMessage.FullStorage;

    /// <summary>
    /// Suggests to buy more slots before it suggests to sell items: a new player's storage is so small that the materials of his potions alone can fill it.
    /// </summary>
    protected override WayToMakeRoom FindWayToMakeRoom() => CanPayForNextRow ? WayToExpand : CreateWayToDismantle(eWindowType.StorageDismantling);

    /// <summary>The potions that can be drunk, with rare ones first.</summary>
    /// <param name="excludeItemList">Potions that are left out, in their common and in their rare form.</param>
    public List<ItemInfo> GetPotionItemList(List<ItemInfo> excludeItemList) =>
        [.. GetItems()
            .Where(item => item.IsPotion() && !excludeItemList.Exists(excluded => item.itemID == excluded.itemID || item.itemID == excluded.upperItemID))
            .OrderByDescending(item => item.itemID)];

    /// <summary>The items that the player's filter offers for sale, from the last one in the storage to the first.</summary>
    public List<ItemInfo> GetItemsChosenByFilter()
    {
        bool[] isOffered = DataManager.GetStorageFilter();
        List<ItemInfo> items = GetItems()
            .FindAll(item => !item.itemLock && IsKindOffered(item, isOffered) && isOffered[FirstQuality + (int)item.itemQuality]);
        items.Reverse();
        return items;
    }

    /// <summary>
    /// Whether the player should sell something: the storage is full, and several stacks of the same item are offered for sale. A single stack
    /// of each item is kept, because potions need it.
    /// </summary>
    public bool ShouldDismantleItems
    {
        get
        {
            if (!IsFull())
                return false;
            List<ItemInfo> offeredItems = GetItemsChosenByFilter();
            return offeredItems.Exists(item => offeredItems.Exists(otherStack => otherStack != item && HasSameIdAndQuality(otherStack, item)));
        }
    }

    /// <summary>Sells items for gold. Items that are no longer in the storage are skipped.</summary>
    /// <returns>The gold that the player has got.</returns>
    public long Sell(IEnumerable<ItemInfo> chosenItems)
    {
        long gold = 0;
        ItemInfo[] itemsToSell = [.. chosenItems];
        foreach (ItemInfo item in itemsToSell)
        {
            bool isStillStored = GetItems().Contains(item);
            if (!isStillStored)
                continue;
            gold += item.GetGoldForStorageItem();
            RemoveItem(item);
        }
        if (gold > 0)
            DataManager.Instance.UpdateAsset(eAssetType.Gold, gold);
        return gold;
    }

    /// <summary>Whether the player offers this kind of item for sale.</summary>
    /// <param name="isOffered">The player's filter, see <see cref="DataManager.GetStorageFilter"/>.</param>
    static bool IsKindOffered(ItemInfo item, bool[] isOffered)
    {
        if (item.IsLumber())
            return isOffered[Wood];
        if (item.IsFlower())
            return isOffered[Flowers];
        if (item.IsOre())
            return isOffered[Ores];
        if (item.IsPotion())
            return isOffered[Potions];

        return true;
    }
}
