using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>Draws random items. The result is null when the catalogue has no item of the wanted kind and grade.</summary>
public sealed partial class ItemData
{
    /// <summary>The source of all random numbers in this class.</summary>
    static RandomSource Chance => World.Current.Random;

    public ItemInfo? GetRandomWeapon(eWeaponType _weaponType, eItemQuality itemQuality) =>
        CopyRandom(GetGear(eLootWhere.All, itemQuality).Where(row => row.IsWeapon() && row.weaponType == _weaponType));

    public ItemInfo? GetRandomWeapon(eItemQuality itemQuality, bool worldMapItem) => CopyRandom(GetWeapons(GetLootArea(worldMapItem), itemQuality));
    public List<ItemInfo> GetAllWeapons(eItemQuality itemQuality, bool worldMapItem) => CopyAll(GetWeapons(GetLootArea(worldMapItem), itemQuality));

    /// <param name="worldMapItem">True for the items of the world map's dungeons, false for those of the raids.</param>
    public List<ItemInfo> GetWeaponsOfMoneyBoxes(eItemQuality itemQuality, bool worldMapItem) =>
        CopyAll(GetWeapons(GetCashLootArea(worldMapItem), itemQuality));

    public ItemInfo? GetRandomArmor(eArmorType _armorType, eItemQuality itemQuality) =>
        GetRandomArmor(_armorType, DrawArmorPiece(), itemQuality);

    public ItemInfo? GetRandomArmor(eArmorType _armorType, eEquipmentType equipmentType, eItemQuality itemQuality) =>
        CopyRandom(GetGear(eLootWhere.All, itemQuality).Where(row => row.equipmentType == equipmentType && row.armorType == _armorType));

    public ItemInfo? GetRandomArmor(eItemQuality itemQuality, bool worldMapItem)
    {
        eEquipmentType piece = DrawArmorPiece();
        return CopyRandom(GetGear(GetLootArea(worldMapItem), itemQuality).Where(row => row.equipmentType == piece));
    }

    public List<ItemInfo> GetAllArmor(eItemQuality itemQuality, bool worldMapItem) => CopyAll(GetArmor(GetLootArea(worldMapItem), itemQuality));

    /// <param name="worldMapItem">True for the items of the world map's dungeons, false for those of the raids.</param>
    public List<ItemInfo> GetArmorOfMoneyBoxes(eItemQuality itemQuality, bool worldMapItem) =>
        CopyAll(GetArmor(GetCashLootArea(worldMapItem), itemQuality));

    public ItemInfo? GetRandomAccessory(eItemQuality itemQuality)
    {
        eEquipmentType piece = DrawAccessoryPiece();
        return CopyRandom(GetGear(eLootWhere.All, itemQuality).Where(row => row.equipmentType == piece));
    }

    public List<ItemInfo> GetAllAccessories(eItemQuality itemQuality) =>
        CopyAll(GetGear(eLootWhere.All, itemQuality).Where(row => row.IsAccessory()));

    public ItemInfo? GetRandomEquipment(eItemQuality itemQuality) =>
        GetRandomEquipment(DrawPiece(eEquipmentType.Weapon, eEquipmentType.Ring), DrawWeaponType(), itemQuality);

    /// <summary>
    /// Draws equipment of one category. Its grade is the base grade or a higher one. The result may be null for accessories,
    /// because they don't exist in grade C.
    /// </summary>
    public ItemInfo? GetRandomEquipment(eEquipmentCategoryType equipmentCategoryType, eItemQuality itemBaseQuality)
    {
        eEquipmentType piece = equipmentCategoryType switch
        {
            eEquipmentCategoryType.Accessory => DrawAccessoryPiece(),
            eEquipmentCategoryType.Armor => DrawArmorPiece(),
            _ => eEquipmentType.Weapon,
        };
        return GetRandomEquipment(piece, DrawWeaponType(), DrawQualityFrom(itemBaseQuality));
    }

    public ItemInfo? GetRandomMaterial(eItemQuality itemQuality)
    {
        eStageMode mode = GameManager.Instance.GetCurrentStageMode();
        return CopyRandom(itemList.Where(row =>
            row.IsMaterial() && row.itemQuality == itemQuality && (row.canDrop || IsDroppedOnlyIn(mode, row))));
    }

    /// <summary>Whether the monsters of this region (forest, ice kingdom or hellfire) drop materials that are found in no other region.</summary>
    public bool HasFineMaterials(eStageMode mode) => itemList.Any(row => IsDroppedOnlyIn(mode, row));

    static bool IsDroppedOnlyIn(eStageMode mode, ItemInfo row) => mode switch
    {
        eStageMode.IceKingdom => row.canDropIceKingdom,
        eStageMode.Hellfire => row.canDropHell,
        _ => false,
    };

    public ItemInfo? GetRandomRune(eItemQuality itemQuality) => CopyRandom(itemList.Where(row => row.IsRune() && row.itemQuality == itemQuality));

    /// <summary>Draws a jewel and the random values of its stat lines.</summary>
    public ItemInfo? GetRandomJewel(eItemQuality itemQuality)
    {
        ItemInfo? jewel = CopyRandom(itemList.Where(row => row.IsJewel() && row.itemQuality == itemQuality));
        if (jewel is null)
            return null;
        jewel.BecomeSinglePiece();
        jewel.randomSeed = Chance.Range(1, 10_000);
        jewel.randomSeed2 = Chance.Range(1, 10_000);
        jewel.ComputeStatLines();
        return jewel;
    }

    public eItemQuality GetRandomQuality() => Chance.Range(0, 101) switch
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
        CopyRandom(GetGear(eLootWhere.All, itemQuality)
            .Where(row => row.equipmentType == piece && (piece != eEquipmentType.Weapon || row.weaponType == weaponType)));

    /// <summary>Draws a grade that is the base grade or a higher one.</summary>
    static eItemQuality DrawQualityFrom(eItemQuality baseQuality)
    {
        switch (baseQuality)
        {
            case C:
                int randomPermille = Chance.Range(0, 1000);
                return randomPermille switch
                {
                    1 => S,
                    <= 20 => A,
                    <= 300 => B,
                    _ => C,
                };
            case B:
                int randomTenth = Chance.Range(0, 10);
                return randomTenth switch
                {
                    0 => S,
                    <= 3 => A,
                    _ => B,
                };
            case A:
                bool isRaised = Chance.Range(0, 10) <= 2;
                return isRaised ? S : A;
            case S:
                return S;
            default:
                return B;
        }
    }

    /// <summary>Selects the equipment of the world map's dungeons, or else the equipment that is found everywhere.</summary>
    static eLootWhere GetLootArea(bool worldMapItem) => worldMapItem ? eLootWhere.WorldMapDungeon : eLootWhere.All;

    /// <summary>Selects the equipment of the world map's dungeons, or else the equipment of raids.</summary>
    static eLootWhere GetCashLootArea(bool worldMapItem) => worldMapItem ? eLootWhere.WorldMapDungeon : eLootWhere.Raid;

    static eEquipmentType DrawArmorPiece() => DrawPiece(eEquipmentType.Helmet, eEquipmentType.Glove);
    static eEquipmentType DrawAccessoryPiece() => DrawPiece(eEquipmentType.Necklace, eEquipmentType.Ring);
    static eEquipmentType DrawPiece(eEquipmentType first, eEquipmentType last) => (eEquipmentType)Chance.Range((int)first, (int)last + 1);
    static eWeaponType DrawWeaponType() => (eWeaponType)Chance.Range((int)eWeaponType.Sword, (int)eWeaponType.Staff + 1);

    IEnumerable<ItemInfo> GetWeapons(eLootWhere loot, eItemQuality itemQuality) => GetGear(loot, itemQuality).Where(row => row.IsWeapon());
    IEnumerable<ItemInfo> GetArmor(eLootWhere loot, eItemQuality itemQuality) => GetGear(loot, itemQuality).Where(row => row.IsArmor());

    /// <summary>All equipment of this grade that is found in this part of the game.</summary>
    IEnumerable<ItemInfo> GetGear(eLootWhere loot, eItemQuality itemQuality) =>
        itemList.Where(row => row.equipmentable && row.lootWhere == loot && row.itemQuality == itemQuality);

    static List<ItemInfo> CopyAll(IEnumerable<ItemInfo> rows) => [.. rows.Select(row => row.Copy())];

    /// <summary>Returns a copy of a random row.</summary>
    static ItemInfo? CopyRandom(IEnumerable<ItemInfo> rows) => DrawOne([.. rows])?.Copy();

    /// <summary>Returns a random element; null when the list is empty.</summary>
    static T? DrawOne<T>(List<T> rows) where T : class => rows.Count == 0 ? null : rows[Chance.Range(0, rows.Count)];
}
