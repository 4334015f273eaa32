namespace Vellicor.Game;

/// <summary>The catalogue: one row for each item and grade. What is handed out singly is a copy; lists hold the rows themselves.</summary>
public sealed partial class ItemData : Singleton<ItemData>
{
    public List<ItemInfo> itemList = [];

    /// <summary>A copy of the lowest grade.</summary>
    public ItemInfo? GetItem(eItemID itemID) => GetItem(itemID, needToReset: false);

    public ItemInfo? GetItem(eItemID itemID, bool needToReset) => Find(itemID)?.ShallowCopy(needToReset);

    public ItemInfo? GetItem(eItemID itemID, eItemQuality itemQuality) =>
        Copy(row => row.itemID == itemID && row.itemQuality == itemQuality);

    public ItemInfo? GetItem(ItemInfo item) => GetItem(item.itemID, item.itemQuality);

    public ItemInfo? GetItem(eItemID itemID, eArmorType armorType) =>
        Copy(row => row.itemID == itemID && row.armorType == armorType);

    public ItemInfo? GetItem(eItemID itemID, eArmorType armorType, eItemQuality itemQuality) =>
        Copy(row => row.itemID == itemID && row.armorType == armorType && row.itemQuality == itemQuality);

    public List<ItemInfo> GetItem(eEquipmentType equipmentType, eItemQuality itemQuality) =>
        GetEquipmentItem(itemQuality).FindAll(row => row.equipmentType == equipmentType);

    public List<ItemInfo> GetEquipmentItem(eItemQuality itemQuality) =>
        itemList.FindAll(row => row.IsHeroEquipmentItem() && row.itemQuality == itemQuality);

    /// <summary>The items that a player may keep from being sold by themselves.</summary>
    /// <param name="itemType">Material or Equipment; any other gives both.</param>
    /// <param name="equipmentCategoryType">Counts for equipment only.</param>
    public List<ItemInfo> GetSellExcludeAllItem(eItemType itemType, eEquipmentCategoryType equipmentCategoryType) => itemList.FindAll(row =>
        row.itemType is eItemType.Material or eItemType.Equipment && !IsWorldMapItem(row) && itemType switch
        {
            eItemType.Material => row.IsMaterial(),
            eItemType.Equipment => row.IsHeroEquipmentItem() && row.GetEquipmentCategoryType() == equipmentCategoryType,
            _ => true,
        });

    public List<ItemInfo> GetSellExcludeAllItem(eItemType itemType, eEquipmentCategoryType equipmentCategoryType, eItemQuality itemQuality) =>
        GetSellExcludeAllItem(itemType, equipmentCategoryType).FindAll(row => row.itemQuality == itemQuality);

    /// <summary>It goes to the storage of the world map.</summary>
    public bool IsWorldMapItem(ItemInfo item) => item.IsStorageItem();

    /// <summary>The stats in turn, over and over.</summary>
    public eStatType GetStat(int i) => (eStatType)(i % (int)eStatType.Max);

    public string GetSprite(eItemID itemID) => Find(itemID)?.GetSprite() ?? "";
    public Atlas? GetAtlas(eItemID itemID) => Find(itemID)?.GetAtlas();

    ItemInfo? Find(eItemID itemID) => itemList.Find(row => row.itemID == itemID);
    ItemInfo? Copy(Predicate<ItemInfo> isWanted) => itemList.Find(isWanted)?.ShallowCopy(needToReset: false);
}
