namespace Vellicor.Game;

/// <summary>
/// The catalogue of all items, with one entry for each item and quality. Methods that return a single item return a copy, which the caller may change.
/// The lists that the methods of this file return contain the entries themselves, which nobody may change.
/// </summary>
public sealed partial class ItemData : Singleton<ItemData>
{
    public List<ItemInfo> itemList = [];

    /// <summary>Returns a copy of the item in its lowest quality.</summary>
    public ItemInfo? GetItem(eItemID itemID) => Find(itemID)?.Copy();

    /// <summary>Returns a copy of the item in its lowest quality, as a single piece that nobody wears.</summary>
    public ItemInfo? GetSinglePiece(eItemID itemID) => Find(itemID)?.CopyAsSinglePiece();

    public ItemInfo? GetItem(eItemID itemID, bool needToReset) => needToReset ? GetSinglePiece(itemID) : GetItem(itemID);

    public ItemInfo? GetItem(eItemID itemID, eItemQuality itemQuality) =>
        CopyFirst(item => item.itemID == itemID && item.itemQuality == itemQuality);

    public ItemInfo? GetItem(ItemInfo item) => GetItem(item.itemID, item.itemQuality);

    public ItemInfo? GetItem(eItemID itemID, eArmorType armorType) =>
        CopyFirst(item => item.itemID == itemID && item.armorType == armorType);

    public ItemInfo? GetItem(eItemID itemID, eArmorType armorType, eItemQuality itemQuality) =>
        CopyFirst(item => item.itemID == itemID && item.armorType == armorType && item.itemQuality == itemQuality);

    public List<ItemInfo> GetItems(eEquipmentType equipmentType, eItemQuality itemQuality) =>
        GetEquipmentItems(itemQuality).FindAll(item => item.equipmentType == equipmentType);

    public List<ItemInfo> GetEquipmentItems(eItemQuality itemQuality) =>
        itemList.FindAll(item => item.IsHeroEquipmentItem() && item.itemQuality == itemQuality);

    /// <summary>Returns the items which the player can exclude from the automatic sale.</summary>
    /// <param name="itemType">Material or Equipment; any other type returns both.</param>
    /// <param name="equipmentCategoryType">The category of equipment. It is ignored for all other types.</param>
    public List<ItemInfo> GetItemsExcludableFromSale(eItemType itemType, eEquipmentCategoryType equipmentCategoryType)
    {
        List<ItemInfo> excludableItems = itemList.FindAll(item => item.itemType is eItemType.Material or eItemType.Equipment);
        excludableItems.RemoveAll(item => item.IsStorageItem());
        switch (itemType)
        {
            case eItemType.Material:
                return excludableItems.FindAll(item => item.IsMaterial());
            case eItemType.Equipment:
                return excludableItems.FindAll(item => item.IsHeroEquipmentItem() && item.GetEquipmentCategoryType() == equipmentCategoryType);
            default:
                return excludableItems;
        }
    }

    public List<ItemInfo> GetItemsExcludableFromSale(eItemType itemType, eEquipmentCategoryType equipmentCategoryType, eItemQuality itemQuality) =>
        GetItemsExcludableFromSale(itemType, equipmentCategoryType).FindAll(item => item.itemQuality == itemQuality);

    /// <summary>Returns the stat with this index. After the last stat, the first one follows again.</summary>
    public eStatType GetStat(int index) => (eStatType)(index % (int)eStatType.Max);

    public string GetSprite(eItemID itemID) => Find(itemID)?.GetSprite() ?? "";
    public Atlas? GetAtlas(eItemID itemID) => Find(itemID)?.GetAtlas();

    ItemInfo? Find(eItemID itemID) => itemList.Find(item => item.itemID == itemID);

    ItemInfo? CopyFirst(Predicate<ItemInfo> condition) => itemList.Find(condition)?.Copy();
}
