namespace Vellicor.Game;

/// <summary>Finds the items of the bag that the player can choose in a window, such as the smithy or the magic cube.</summary>
public sealed partial class InventoryManager
{
    internal const int MinReinforceForConverting = 30;

    /// <summary>The magic scrolls that fit each kind of weapon.</summary>
    static readonly (eWeaponType Weapon, eItemID[] Scrolls)[] scrolls =
    [
        (eWeaponType.Sword, [eItemID.MagicScrollSplash, eItemID.MagicScrollSplash2, eItemID.MagicScrollSplash3]),
        (eWeaponType.Bow,   [eItemID.MagicScrollPiercing, eItemID.MagicScrollPiercing2, eItemID.MagicScrollPiercing3]),
        (eWeaponType.Staff, [eItemID.MagicScrollFrozen, eItemID.MagicScrollFrozen2, eItemID.MagicScrollFrozen3]),
    ];

    public ItemInfo? GetRune() => GetItems().Find(item => item.IsRune());

    public ItemInfo? GetItem(ItemInfo searchItem) => GetItems().Find(item => HasSameIdQualityAndLevel(item, searchItem));
    public List<ItemInfo> GetItemList(ItemInfo searchItem) => GetItems().FindAll(item => HasSameIdQualityAndLevel(item, searchItem));

    public ItemInfo? GetEquipmentItem(eItemQuality itemQuality, eEquipmentType equipmentType, int reinforceLevel) =>
        GetItems().Find(item => item.HasStatLines() && !item.IsRune()
            && item.itemQuality == itemQuality && item.equipmentType == equipmentType && item.reinforceLevel == reinforceLevel);

    /// <summary>The items that a synthesis can fuse with the base item. They have the same kind, quality and reinforcement.</summary>
    public List<ItemInfo> GetItemsForSynthesis(ItemInfo baseItem) => GetItems().FindAll(item =>
        !item.itemLock && item != baseItem && item.itemQuality == baseItem.itemQuality && item.reinforceLevel == baseItem.reinforceLevel
        && HasAllKindsOf(baseItem, item));

    /// <summary>
    /// Whether an item is of the same kind as the base item: a rune, a weapon, armour or an accessory. If the base item is none of these, every item fits.
    /// </summary>
    static bool HasAllKindsOf(ItemInfo baseItem, ItemInfo item)
    {
        bool lacksKind = (baseItem.IsRune() && !item.IsRune())
            || (baseItem.IsWeapon() && !item.IsWeapon())
            || (baseItem.IsArmor() && !item.IsArmor())
            || (baseItem.IsAccessory() && !item.IsAccessory());
        return !lacksKind;
    }

    public List<ItemInfo> GetConvertItemList(ItemInfo[] items) => GetItems().FindAll(item =>
        IsBestEquipment(item) && item.reinforceLevel >= MinReinforceForConverting && !item.HasSocketItem()
        && items.Any(wanted => wanted.itemID == item.itemID));

    public List<ItemInfo> GetConvertItemList(ItemInfo?[] excludeItems, ItemInfo? sourceItem, int reinforceLevel) => GetItems().FindAll(item =>
        IsBestEquipment(item) && item.reinforceLevel >= reinforceLevel && !excludeItems.Contains(item) && (sourceItem is null || IsSameKind(item, sourceItem)));

    /// <summary>The socket jewels that fit an item. Jewels that raise attack or critical hits only fit weapons.</summary>
    public List<ItemInfo> GetJewelsForSocketOf(ItemInfo baseItem) => GetItems().FindAll(item =>
        item.IsJewel() && (baseItem.IsWeapon() || !item.statLines.Exists(line => line.statType is eStatType.Attack or eStatType.Critical)));

    /// <summary>The magic scrolls that fit a weapon. There are none for armour and accessories.</summary>
    public List<ItemInfo> GetScrollsFor(ItemInfo baseItem)
    {
        if (baseItem.IsArmor() || baseItem.IsAccessory())
            return [];
        eItemID[]? fitting = Array.Find(scrolls, row => row.Weapon == baseItem.weaponType).Scrolls;
        return GetItems().FindAll(item => item.IsMagicScroll() && (fitting is null || fitting.Contains(item.itemID)));
    }

    /// <summary>The items that fit a slot of the magic cube.</summary>
    /// <param name="reinforceLevel">The reinforce level that an item must have, or 0 if every level fits.</param>
    public List<ItemInfo> GetItemsForCubeSlot(List<ItemInfo> excludeItemList,
        eItemType itemType, eItemID itemID, eItemQuality itemQuality, int reinforceLevel) =>
        GetItems().FindAll(item => !item.itemLock && item.itemType == itemType && item.itemQuality == itemQuality
            && (itemType == eItemType.Jewel || item.itemID == itemID)
            && (reinforceLevel <= 0 || item.reinforceLevel == reinforceLevel)
            && !excludeItemList.Contains(item));

    /// <summary>All raid items, or those of the same kind as the given one.</summary>
    public List<ItemInfo> GetSameRaidItems(ItemInfo? searchItem) => GetItems().FindAll(item =>
        item.IsRaidItem() && (searchItem is null || item != searchItem && item.itemID == searchItem.itemID));

    /// <summary>All raid items, or those for the same slot as the given one.</summary>
    public List<ItemInfo> GetRaidItemsForSameSlot(ItemInfo? searchItem) => GetItems().FindAll(item =>
        item.IsRaidItem() && (searchItem is null || item != searchItem && item.equipmentType == searchItem.equipmentType));

    static bool HasSameIdQualityAndLevel(ItemInfo item, ItemInfo other) => HasSameIdAndQuality(item, other) && item.reinforceLevel == other.reinforceLevel;

    static bool IsBestEquipment(ItemInfo item) => item.itemQuality == eItemQuality.S && item.HasStatLines();

    static bool IsSameKind(ItemInfo item, ItemInfo other) =>
        other.IsHeroEquipmentItem() ? item.equipmentType == other.equipmentType
        : other.IsRune() ? item.IsRune()
        : other.IsJewel() && item.IsJewel();
}
