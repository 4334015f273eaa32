namespace Vellicor.Game;

/// <summary>The kingdom's storage: potions, and what grows and lies about on the world map.</summary>
public sealed class StorageManager : ItemContainer<StorageManager>
{
    const int DEFAULT_ROW_COUNT = 2;

    /// <summary>Where the qualities begin in the player's option; the kinds stand before them.</summary>
    const int FirstQuality = 4;

    public override List<ItemInfo> GetItemDataList() => Player.userStorageData.GetItemList();
    public override int GetTotalRowCount() => DEFAULT_ROW_COUNT + Player.GetExpandedStorageRowCount();

    public override int LastSortKey => ByQuality;
    protected override int MaxRows => 9;
    protected override int NextRowPrice => Player.GetAmountForExpandStorageSlot();
    protected override (string, string) ExpansionTexts => ("창고 슬롯 확장", "창고 슬롯을 {0}칸 확장할까요?");
    protected override void IncreaseRowCount() => Player.IncreaseStorageRowCount();

    /// <summary>Rare potions first. Whoever excludes a rare one excludes the common one of its effect, too.</summary>
    public List<ItemInfo> GetPotionItemList(List<ItemInfo> excludeItemList) =>
        [.. GetItemDataList()
            .Where(item => item.IsPortion() && !excludeItemList.Exists(excluded => item.itemID == excluded.itemID || item.itemID == excluded.upperItemID))
            .OrderByDescending(item => item.itemID)];

    /// <summary>What the player's option offers for taking apart, the last entry first.</summary>
    public List<ItemInfo> GetSellItemList()
    {
        bool[] option = DataManager.GetStorageItemSellOption();
        List<ItemInfo> items = GetItemDataList().FindAll(item => !item.itemLock && IsKindOn(item, option) && option[FirstQuality + (int)item.itemQuality]);
        items.Reverse();
        return items;
    }

    /// <summary>The storage is full, and more than a stack of something is offered for taking apart. Potions take some of each kind.</summary>
    public bool IsSellingDue => IsFullInventory() && GetSellItemList() is var offered && offered.Exists(item => offered.Exists(other => other != item && IsSame(other, item)));

    /// <summary>Turns entries into gold; those that have left meanwhile don't count.</summary>
    /// <returns>The gold that came of it.</returns>
    public long Sell(IEnumerable<ItemInfo> sold)
    {
        long gold = 0;
        foreach (ItemInfo item in sold.Where(GetItemDataList().Contains))
        {
            gold += item.GetAssetAmountForStorageItemSell();
            RemoveItem(item);
        }
        if (gold > 0)
            DataManager.Instance.UpdateAsset(eAssetType.Gold, gold);
        return gold;
    }

    static bool IsKindOn(ItemInfo item, bool[] option) =>
        item.IsLumber() ? option[0] : item.IsFlower() ? option[1] : item.IsOre() ? option[2] : !item.IsPortion() || option[3];
}
