namespace Vellicor.Game;

/// <summary>
/// The catalogue of all items, with one row for each item and grade. Methods that return a single item return a copy,
/// which the caller may change. Methods that return a list return the rows themselves, which nobody may change.
/// </summary>
public sealed partial class ItemData : Singleton<ItemData>
{
    public List<ItemInfo> itemList = [];

    /// <summary>Returns a copy of the item in its lowest grade.</summary>
    public ItemInfo? GetItem(eItemID itemID) => Find(itemID)?.Copy();

    /// <summary>Returns a copy of the item in its lowest grade, as a single piece that nobody wears.</summary>
    public ItemInfo? GetSinglePiece(eItemID itemID) => Find(itemID)?.CopyAsSinglePiece();

    public ItemInfo? GetItem(eItemID itemID, bool needToReset) => needToReset ? GetSinglePiece(itemID) : GetItem(itemID);

    public ItemInfo? GetItem(eItemID itemID, eItemQuality itemQuality) =>
        CopyFirst(row => row.itemID == itemID && row.itemQuality == itemQuality);

    public ItemInfo? GetItem(ItemInfo item) => GetItem(item.itemID, item.itemQuality);

    public ItemInfo? GetItem(eItemID itemID, eArmorType armorType) =>
        CopyFirst(row => row.itemID == itemID && row.armorType == armorType);

    public ItemInfo? GetItem(eItemID itemID, eArmorType armorType, eItemQuality itemQuality) =>
        CopyFirst(row => row.itemID == itemID && row.armorType == armorType && row.itemQuality == itemQuality);

    public List<ItemInfo> GetItem(eEquipmentType equipmentType, eItemQuality itemQuality) =>
        GetEquipmentItem(itemQuality).FindAll(row => row.equipmentType == equipmentType);

    public List<ItemInfo> GetEquipmentItem(eItemQuality itemQuality) =>
        itemList.FindAll(row => row.IsHeroEquipmentItem() && row.itemQuality == itemQuality);

    /// <summary>Returns the items which the player can exclude from the automatic sale.</summary>
    /// <param name="itemType">Material or Equipment; any other type returns both.</param>
    /// <param name="equipmentCategoryType">The category of equipment. It is ignored for all other types.</param>
    public List<ItemInfo> GetItemsExcludableFromSale(eItemType itemType, eEquipmentCategoryType equipmentCategoryType)
    {
        List<ItemInfo> excludableRows = itemList.FindAll(row => row.itemType is eItemType.Material or eItemType.Equipment);
        excludableRows.RemoveAll(IsWorldMapItem);
        switch (itemType)
        {
            case eItemType.Material:
                return excludableRows.FindAll(row => row.IsMaterial());
            case eItemType.Equipment:
                return excludableRows.FindAll(row => row.IsHeroEquipmentItem() && row.GetEquipmentCategoryType() == equipmentCategoryType);
            default:
                return excludableRows;
        }
    }

    public List<ItemInfo> GetItemsExcludableFromSale(eItemType itemType, eEquipmentCategoryType equipmentCategoryType, eItemQuality itemQuality) =>
        GetItemsExcludableFromSale(itemType, equipmentCategoryType).FindAll(row => row.itemQuality == itemQuality);

    /// <summary>Whether the item lies in the storage of the world map and not in the bag.</summary>
    public bool IsWorldMapItem(ItemInfo item) => item.IsStorageItem();

    /// <summary>Returns the stat with this index. After the last stat, the first one follows again.</summary>
    public eStatType GetStat(int i) => (eStatType)(i % (int)eStatType.Max);

    public string GetSprite(eItemID itemID) => Find(itemID)?.GetSprite() ?? "";
    public Atlas? GetAtlas(eItemID itemID) => Find(itemID)?.GetAtlas();

    ItemInfo? Find(eItemID itemID) => itemList.Find(row => row.itemID == itemID);

    /// <summary>Returns a copy of the first row that fulfils the condition.</summary>
    ItemInfo? CopyFirst(Predicate<ItemInfo> condition) => itemList.Find(condition)?.Copy();
}
