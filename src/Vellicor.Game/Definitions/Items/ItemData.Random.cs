using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>Random items. What no row of the catalogue fits is none: ask for it.</summary>
public sealed partial class ItemData
{
    static RandomSource Chance => World.Current.Random;

    public ItemInfo? GetRandomWeapon(eWeaponType _weaponType, eItemQuality itemQuality) =>
        Pick(Wearable(eLootWhere.All, itemQuality).Where(row => row.IsWeapon() && row.weaponType == _weaponType));

    public ItemInfo? GetRandomWeapon(eItemQuality itemQuality, bool worldMapItem) => Pick(Weapons(LootOf(worldMapItem), itemQuality));
    public List<ItemInfo> GetRandomWeaponList(eItemQuality itemQuality, bool worldMapItem) => Copies(Weapons(LootOf(worldMapItem), itemQuality));

    /// <param name="worldMapItem">Of the world map's dungeons; else of the raids.</param>
    public List<ItemInfo> GetRandomWeaponListForCash(eItemQuality itemQuality, bool worldMapItem) =>
        Copies(Weapons(CashLootOf(worldMapItem), itemQuality));

    public ItemInfo? GetRandomArmor(eArmorType _armorType, eItemQuality itemQuality) =>
        GetRandomArmor(_armorType, RandomArmorPiece(), itemQuality);

    public ItemInfo? GetRandomArmor(eArmorType _armorType, eEquipmentType equipmentType, eItemQuality itemQuality) =>
        Pick(Wearable(eLootWhere.All, itemQuality).Where(row => row.equipmentType == equipmentType && row.armorType == _armorType));

    public ItemInfo? GetRandomArmor(eItemQuality itemQuality, bool worldMapItem)
    {
        eEquipmentType piece = RandomArmorPiece();
        return Pick(Wearable(LootOf(worldMapItem), itemQuality).Where(row => row.equipmentType == piece));
    }

    public List<ItemInfo> GetRandomArmorList(eItemQuality itemQuality, bool worldMapItem) => Copies(Armor(LootOf(worldMapItem), itemQuality));

    /// <param name="worldMapItem">Of the world map's dungeons; else of the raids.</param>
    public List<ItemInfo> GetRandomArmorListForChash(eItemQuality itemQuality, bool worldMapItem) =>
        Copies(Armor(CashLootOf(worldMapItem), itemQuality));

    public ItemInfo? GetRandomAccessory(eItemQuality itemQuality)
    {
        eEquipmentType piece = RandomAccessoryPiece();
        return Pick(Wearable(eLootWhere.All, itemQuality).Where(row => row.equipmentType == piece));
    }

    public List<ItemInfo> GetRandomAccessoryList(eItemQuality itemQuality) =>
        Copies(Wearable(eLootWhere.All, itemQuality).Where(row => row.IsAccessory()));

    public ItemInfo? GetRandomEquipment(eItemQuality itemQuality) =>
        GetRandomEquipment(RandomPiece(eEquipmentType.Weapon, eEquipmentType.Ring), RandomWeaponType(), itemQuality);

    /// <summary>At least of the base grade. Jewellery of grade C doesn't exist, so that this may give none.</summary>
    public ItemInfo? GetRandomEquipment(eEquipmentCategoryType equipmentCategoryType, eItemQuality itemBaseQuality)
    {
        eEquipmentType piece = equipmentCategoryType switch
        {
            eEquipmentCategoryType.Accessory => RandomAccessoryPiece(),
            eEquipmentCategoryType.Armor => RandomArmorPiece(),
            _ => eEquipmentType.Weapon,
        };
        return GetRandomEquipment(piece, RandomWeaponType(), RaisedQuality(itemBaseQuality));
    }

    public ItemInfo? GetRandomMaterial(eItemQuality itemQuality)
    {
        eStageMode mode = GameManager.Instance.GetCurrentStageMode();
        return Pick(itemList.Where(row => row.IsMaterial() && row.itemQuality == itemQuality && (row.canDrop || DropsOnlyIn(mode, row))));
    }

    /// <summary>Whether monsters of this ladder drop materials that the others lack.</summary>
    public bool HasFineMaterials(eStageMode mode) => itemList.Any(row => DropsOnlyIn(mode, row));

    static bool DropsOnlyIn(eStageMode mode, ItemInfo row) =>
        mode == eStageMode.IceKingdom && row.canDropIceKingdom || mode == eStageMode.Hellfire && row.canDropHell;

    public ItemInfo? GetRandomRune(eItemQuality itemQuality) => Pick(itemList.Where(row => row.IsRune() && row.itemQuality == itemQuality));

    /// <summary>With values of its own.</summary>
    public ItemInfo? GetRandomJewel(eItemQuality itemQuality)
    {
        ItemInfo? jewel = Pick(itemList.Where(row => row.IsJewel() && row.itemQuality == itemQuality));
        if (jewel is null)
            return null;
        jewel.Reset();
        jewel.randomSeed = Chance.Range(1, 10_000);
        jewel.randomSeed2 = Chance.Range(1, 10_000);
        jewel.SetData();
        return jewel;
    }

    public eItemQuality GetRandomQuility() => Chance.Range(0, 101) switch
    {
        < 10 => S,
        < 30 => A,
        < 60 => B,
        _ => C,
    };

    public ItemInfo GetRandomFlower() => GetItem(Chance.Range(0, 1000) switch
    {
        < 300 => eItemID.Flower1,
        < 500 => eItemID.Flower2,
        < 700 => eItemID.Flower3,
        < 800 => eItemID.Flower4,
        _ => eItemID.Flower5,
    })!;

    public ItemInfo GetRandomMine() => GetItem(Chance.Range(0, 1000) switch
    {
        < 300 => eItemID.Ore2,
        < 500 => eItemID.Ore3,
        < 700 => eItemID.Ore4,
        < 800 => eItemID.Ore5,
        _ => eItemID.Ore1,
    })!;

    public ItemInfo GetRandomLumber() => GetItem(Chance.Range(0, 1000) switch
    {
        < 500 => eItemID.Lumber1,
        < 800 => eItemID.Lumber2,
        _ => eItemID.Lumber3,
    })!;

    ItemInfo? GetRandomEquipment(eEquipmentType piece, eWeaponType weaponType, eItemQuality itemQuality) =>
        Pick(Wearable(eLootWhere.All, itemQuality)
            .Where(row => row.equipmentType == piece && (piece != eEquipmentType.Weapon || row.weaponType == weaponType)));

    static eItemQuality RaisedQuality(eItemQuality itemBaseQuality) => itemBaseQuality switch
    {
        C => Chance.Range(0, 1000) switch { 1 => S, <= 20 => A, <= 300 => B, _ => C },
        B => Chance.Range(0, 10) switch { 0 => S, <= 3 => A, _ => B },
        A => Chance.Range(0, 10) switch { <= 2 => S, _ => A },
        S => S,
        _ => B,
    };

    static eLootWhere LootOf(bool worldMapItem) => worldMapItem ? eLootWhere.WorldMapDungeon : eLootWhere.All;
    static eLootWhere CashLootOf(bool worldMapItem) => worldMapItem ? eLootWhere.WorldMapDungeon : eLootWhere.Raid;

    static eEquipmentType RandomArmorPiece() => RandomPiece(eEquipmentType.Helmet, eEquipmentType.Glove);
    static eEquipmentType RandomAccessoryPiece() => RandomPiece(eEquipmentType.Necklace, eEquipmentType.Ring);
    static eEquipmentType RandomPiece(eEquipmentType first, eEquipmentType last) => (eEquipmentType)Chance.Range((int)first, (int)last + 1);
    static eWeaponType RandomWeaponType() => (eWeaponType)Chance.Range((int)eWeaponType.Sword, (int)eWeaponType.Staff + 1);

    IEnumerable<ItemInfo> Weapons(eLootWhere loot, eItemQuality itemQuality) => Wearable(loot, itemQuality).Where(row => row.IsWeapon());
    IEnumerable<ItemInfo> Armor(eLootWhere loot, eItemQuality itemQuality) => Wearable(loot, itemQuality).Where(row => row.IsArmor());
    IEnumerable<ItemInfo> Wearable(eLootWhere loot, eItemQuality itemQuality) =>
        itemList.Where(row => row.equipmentable && row.lootWhere == loot && row.itemQuality == itemQuality);

    static List<ItemInfo> Copies(IEnumerable<ItemInfo> rows) => [.. rows.Select(row => row.ShallowCopy(needToReset: false))];

    static ItemInfo? Pick(IEnumerable<ItemInfo> rows) => OneOf([.. rows])?.ShallowCopy(needToReset: false);

    static T? OneOf<T>(List<T> rows) where T : class => rows.Count == 0 ? null : rows[Chance.Range(0, rows.Count)];
}
