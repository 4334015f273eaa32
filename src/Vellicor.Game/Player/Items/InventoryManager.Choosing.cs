namespace Vellicor.Game;

/// <summary>What the windows of the smithy, the cube and their kin let the player choose from.</summary>
public sealed partial class InventoryManager
{
    /// <summary>Only well reinforced items can be converted.</summary>
    internal const int MinReinforceForConverting = 30;

    static readonly (eWeaponType Weapon, eItemID[] Scrolls)[] scrolls =
    [
        (eWeaponType.Sword, [eItemID.MagicScrollSplash, eItemID.MagicScrollSplash2, eItemID.MagicScrollSplash3]),
        (eWeaponType.Bow,   [eItemID.MagicScrollPiercing, eItemID.MagicScrollPiercing2, eItemID.MagicScrollPiercing3]),
        (eWeaponType.Staff, [eItemID.MagicScrollFrozen, eItemID.MagicScrollFrozen2, eItemID.MagicScrollFrozen3]),
    ];

    public ItemInfo? GetRune() => Items.Find(item => item.IsRune());

    public ItemInfo? GetItem(ItemInfo searchItem) => Items.Find(item => IsEqual(item, searchItem));
    public List<ItemInfo> GetItemList(ItemInfo searchItem) => Items.FindAll(item => IsEqual(item, searchItem));

    public ItemInfo? GetEquipmentItem(eItemQuality itemQuality, eEquipmentType equipmentType, int reinforceLevel) =>
        Items.Find(item => item.IsEquipmentItem() && !item.IsRune()
            && item.itemQuality == itemQuality && item.equipmentType == equipmentType && item.reinforceLevel == reinforceLevel);

    /// <summary>Equals of the same family.</summary>
    public List<ItemInfo> GetSynthesisItemList(ItemInfo baseItem) => Items.FindAll(item =>
        !item.itemLock && item != baseItem && item.itemQuality == baseItem.itemQuality && item.reinforceLevel == baseItem.reinforceLevel
        && (!baseItem.IsRune() || item.IsRune()) && (!baseItem.IsWeapon() || item.IsWeapon())
        && (!baseItem.IsArmor() || item.IsArmor()) && (!baseItem.IsAccessory() || item.IsAccessory()));

    public List<ItemInfo> GetConvertItemList(ItemInfo[] items) => Items.FindAll(item =>
        IsBestEquipment(item) && item.reinforceLevel >= MinReinforceForConverting && !item.HasSocketItem()
        && items.Any(wanted => wanted.itemID == item.itemID));

    public List<ItemInfo> GetConvertItemList(ItemInfo?[] excludeItems, ItemInfo? sourceItem, int reinforceLevel) => Items.FindAll(item =>
        IsBestEquipment(item) && item.reinforceLevel >= reinforceLevel && !excludeItems.Contains(item) && (sourceItem is null || IsSameKind(item, sourceItem)));

    /// <summary>Attacking jewels fit weapons alone.</summary>
    public List<ItemInfo> GetJewelryItemList(ItemInfo baseItem) => Items.FindAll(item =>
        item.IsJewel() && (baseItem.IsWeapon() || !item.statAddList.Exists(line => line.statType is eStatType.Attack or eStatType.Critical)));

    /// <summary>Each kind of weapon takes scrolls of its own.</summary>
    public List<ItemInfo> GetMagicScrollItemList(ItemInfo baseItem)
    {
        if (baseItem.IsArmor() || baseItem.IsAccessory())
            return [];
        eItemID[]? fitting = Array.Find(scrolls, row => row.Weapon == baseItem.weaponType).Scrolls;
        return Items.FindAll(item => item.IsMagicScrollI() && (fitting is null || fitting.Contains(item.itemID)));
    }

    /// <param name="reinforceLevel">0 for any.</param>
    public List<ItemInfo> GetCubeMaterialItemList(List<ItemInfo> excludeItemList,
        eItemType itemType, eItemID itemID, eItemQuality itemQuality, int reinforceLevel) =>
        Items.FindAll(item => !item.itemLock && item.itemType == itemType && item.itemQuality == itemQuality
            && (itemType == eItemType.Jewel || item.itemID == itemID)
            && (reinforceLevel <= 0 || item.reinforceLevel == reinforceLevel)
            && !excludeItemList.Contains(item));

    public List<ItemInfo> GetRaidItemListA(ItemInfo? searchItem) => Items.FindAll(item =>
        item.IsRaidItem() && (searchItem is null || item != searchItem && item.itemID == searchItem.itemID));

    public List<ItemInfo> GetRaidItemListB(ItemInfo? searchItem) => Items.FindAll(item =>
        item.IsRaidItem() && (searchItem is null || item != searchItem && item.equipmentType == searchItem.equipmentType));

    List<ItemInfo> Items => GetItemDataList();

    static bool IsEqual(ItemInfo item, ItemInfo other) => IsSame(item, other) && item.reinforceLevel == other.reinforceLevel;

    static bool IsBestEquipment(ItemInfo item) => item.itemQuality == eItemQuality.S && item.IsEquipmentItem();

    static bool IsSameKind(ItemInfo item, ItemInfo other) =>
        other.IsHeroEquipmentItem() ? item.equipmentType == other.equipmentType
        : other.IsRune() ? item.IsRune()
        : other.IsJewel() && item.IsJewel();
}
