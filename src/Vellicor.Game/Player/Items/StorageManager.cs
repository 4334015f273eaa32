namespace Vellicor.Game;

/// <summary>The kingdom's storage: potions, and what grows and lies about on the world map.</summary>
public sealed class StorageManager : ItemContainer<StorageManager>
{
    const int DEFAULT_ROW_COUNT = 2;

    /// <summary>Where the qualities begin in the player's option; the kinds stand before them, potions last.</summary>
    const int FirstQuality = 4, Potions = 3;

    public override List<ItemInfo> GetItemDataList() => Player.userStorageData.GetItemList();
    public override int GetTotalRowCount() => DEFAULT_ROW_COUNT + Player.GetExpandedStorageRowCount();

    public override int LastSortKey => ByQuality;
    protected override int MostRows => 9;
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
        List<ItemInfo> items = GetItemDataList().FindAll(item => !item.itemLock && GetSellKind(item) is var kind && (kind < 0 || option[kind]) && option[FirstQuality + (int)item.itemQuality]);
        items.Reverse();
        return items;
    }

    /// <summary>Something that grows or lies about on the map would find no room. Most storages are full, and have a stack of each kind.</summary>
    bool IsTooFull => IsFullInventory() && ItemData.Instance.itemList.Exists(item => GetSellKind(item) is >= 0 and < Potions && !HasRoom(item, 1));

    /// <summary>Room is needed, and what can be taken apart has more than one stack: potions and wares take some of each kind.</summary>
    public bool IsSellingDue => IsTooFull && (GetSellItemList().Exists(IsSurplus) || FindKeptInVain() is not null);

    /// <summary>Takes the room that is needed, though only the player's option keeps it: simple wood or flowers. Null while there is anything else to take apart.</summary>
    public ItemInfo? FindKeptInVain() => !IsTooFull || GetSellItemList().Exists(IsSurplus) ? null
        : GetItemDataList().FindAll(item => item is { itemLock: false, itemQuality: < eItemQuality.A } && GetSellKind(item) is >= 0 and < Potions && IsSurplus(item))
            .MinBy(item => item.itemQuality);

    bool IsSurplus(ItemInfo item) => GetItemDataList().Exists(other => other != item && other.itemID == item.itemID && other.itemQuality == item.itemQuality);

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

    /// <summary>Its place in the player's option; -1 for what isn't stored here.</summary>
    public static int GetSellKind(ItemInfo item) => item.IsLumber() ? 0 : item.IsFlower() ? 1 : item.IsOre() ? 2 : item.IsPortion() ? Potions : -1;
}
