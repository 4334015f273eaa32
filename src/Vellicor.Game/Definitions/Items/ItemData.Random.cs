/*
 * Draws random loot from the catalogue in itemList, and also lists complete pools from which
 * something can be drawn. Equipment passes through GetGear, which filters lazily by loot area and
 * quality; the callers narrow that query, and CopyRandom or CopyAll finally runs it. Materials,
 * runes and jewels filter itemList directly, while flowers, ore and lumber pick an id by weight
 * and fetch it with GetItem. Callers receive copies, so changing a result leaves the catalogue
 * intact. All draws use the random source of the current world.
 */
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>This part of the class chooses random items. If there is no item of the wanted kind and quality, the result is null or an empty list.</summary>
public sealed partial class ItemData
{
    /// <summary>
    /// Looked up again at each use, so the draws follow World.Current when it changes.
    /// </summary>
    static RandomSource Random => World.Current.Random;

    public ItemInfo? GetRandomWeapon(eWeaponType weaponType, eItemQuality itemQuality) =>
        CopyRandom(GetGear(eLootArea.All, itemQuality).Where(item => item.IsWeapon() && item.weaponType == weaponType));

    public ItemInfo? GetRandomWeapon(eItemQuality itemQuality, bool fromWorldMap) => CopyRandom(GetWeapons(GetLootArea(fromWorldMap), itemQuality));
    public List<ItemInfo> GetAllWeapons(eItemQuality itemQuality, bool fromWorldMap) => CopyAll(GetWeapons(GetLootArea(fromWorldMap), itemQuality));

    /// <param name="fromWorldMap">True for the items of the world map's dungeons, false for those of the raids.</param>
    public List<ItemInfo> GetWeaponsOfMoneyBoxes(eItemQuality itemQuality, bool fromWorldMap) =>
        CopyAll(GetWeapons(GetLootAreaOfMoneyBoxes(fromWorldMap), itemQuality));

    /// <summary>
    /// The piece is drawn before the catalogue is searched and isn't drawn again, so the result is
    /// null if just that piece is missing for this armour type and quality.
    /// </summary>
    public ItemInfo? GetRandomArmor(eArmorType armorType, eItemQuality itemQuality) =>
        GetRandomArmor(armorType, GetRandomArmorPiece(), itemQuality);

    public ItemInfo? GetRandomArmor(eArmorType armorType, eEquipmentType equipmentType, eItemQuality itemQuality) =>
        CopyRandom(GetGear(eLootArea.All, itemQuality).Where(item => item.equipmentType == equipmentType && item.armorType == armorType));

    public ItemInfo? GetRandomArmor(eItemQuality itemQuality, bool fromWorldMap)
    {
        // Drawn once, outside the query. Inside the lambda it would be drawn anew for each item,
        // and the filter would mix different pieces.
        eEquipmentType piece = GetRandomArmorPiece();
        return CopyRandom(GetGear(GetLootArea(fromWorldMap), itemQuality).Where(item => item.equipmentType == piece));
    }

    public List<ItemInfo> GetAllArmor(eItemQuality itemQuality, bool fromWorldMap) => CopyAll(GetArmor(GetLootArea(fromWorldMap), itemQuality));

    /// <param name="fromWorldMap">True for the items of the world map's dungeons, false for those of the raids.</param>
    public List<ItemInfo> GetArmorOfMoneyBoxes(eItemQuality itemQuality, bool fromWorldMap) =>
        CopyAll(GetArmor(GetLootAreaOfMoneyBoxes(fromWorldMap), itemQuality));

    public ItemInfo? GetRandomAccessory(eItemQuality itemQuality)
    {
        eEquipmentType piece = GetRandomAccessoryPiece();
        return CopyRandom(GetGear(eLootArea.All, itemQuality).Where(item => item.equipmentType == piece));
    }

    public List<ItemInfo> GetAllAccessories(eItemQuality itemQuality) =>
        CopyAll(GetGear(eLootArea.All, itemQuality).Where(item => item.IsAccessory()));

    public ItemInfo? GetRandomEquipment(eItemQuality itemQuality)
    {
        // Each type from Weapon to Ring is equally likely, whatever number of items it has: 1 in 9
        // is a weapon, 5 in 9 armour and 3 in 9 an accessory.
        eEquipmentType piece = GetRandomPiece(eEquipmentType.Weapon, eEquipmentType.Ring);
        // Drawn in any case, but it only counts if the piece is a weapon.
        eWeaponType typeIfWeapon = GetRandomWeaponType();
        return GetRandomEquipment(piece, typeIfWeapon, itemQuality);
    }

    /// <summary>
    /// Returns random equipment of one category. Its quality is the base quality or a higher one. The result may be null for accessories,
    /// because they don't exist in quality C.
    /// </summary>
    public ItemInfo? GetRandomEquipment(eEquipmentCategoryType equipmentCategoryType, eItemQuality itemBaseQuality)
    {
        eEquipmentType piece = equipmentCategoryType switch
        {
            eEquipmentCategoryType.Accessory => GetRandomAccessoryPiece(),
            eEquipmentCategoryType.Armor => GetRandomArmorPiece(),
            _ => eEquipmentType.Weapon,
        };
        eWeaponType typeIfWeapon = GetRandomWeaponType();
        return GetRandomEquipment(piece, typeIfWeapon, GetRandomQualityAtLeast(itemBaseQuality));
    }

    public ItemInfo? GetRandomMaterial(eItemQuality itemQuality)
    {
        eStageMode ladder = GameManager.Instance.GetCurrentLadder();
        // A material qualifies through canDrop on every ladder, or through the flag of the current
        // ladder. On a ladder without such a flag, canDrop alone decides.
        return CopyRandom(itemList.Where(item =>
            item.IsMaterial() && item.itemQuality == itemQuality && (item.canDrop || IsDroppedOnlyOn(ladder, item))));
    }

    /// <summary>Whether the monsters of this ladder (forest, ice kingdom or hellfire) drop materials that are found on no other ladder.</summary>
    public bool HasOwnMaterials(eStageMode ladder) => itemList.Any(item => IsDroppedOnlyOn(ladder, item));

    /// <summary>
    /// Only the flag of the given ladder is read; canDrop plays no part here.
    /// </summary>
    static bool IsDroppedOnlyOn(eStageMode ladder, ItemInfo item) => ladder switch
    {
        eStageMode.IceKingdom => item.canDropIceKingdom,
        eStageMode.Hellfire => item.canDropHell,
        _ => false,
    };

    public ItemInfo? GetRandomRune(eItemQuality itemQuality) => CopyRandom(itemList.Where(item => item.IsRune() && item.itemQuality == itemQuality));

    /// <summary>Returns a random jewel with random values in its stat lines.</summary>
    public ItemInfo? GetRandomJewel(eItemQuality itemQuality)
    {
        ItemInfo? jewel = CopyRandom(itemList.Where(item => item.IsJewel() && item.itemQuality == itemQuality));
        // Must come before the steps below, which change the copy.
        if (jewel is null)
            return null;
        jewel.BecomeSinglePiece();
        // The seeds range from 1 to 9999, so 0 is never drawn. Both must be set before
        // ComputeStatLines gives the lines their values.
        int seedOfFirstStat = Random.Range(1, 10_000);
        int seedOfSecondStat = Random.Range(1, 10_000);
        jewel.randomSeed = seedOfFirstStat;
        jewel.randomSeed2 = seedOfSecondStat;
        jewel.ComputeStatLines();
        return jewel;
    }

    /// <summary>
    /// The draw has 101 possible values, 0 to 100: 10 of them give S, 20 give A, 30 give B and the
    /// remaining 41 give C.
    /// </summary>
    public eItemQuality GetRandomQuality() => Random.Range(0, 101) switch
    {
        < 10 => S,
        < 30 => A,
        < 60 => B,
        _ => C,
    };

    /// <summary>
    /// The limits are cumulative, so each chance is the distance to the limit before: 30 % Flower1,
    /// 20 % Flower2, 20 % Flower3, 10 % Flower4 and 20 % Flower5. The catalogue must contain all
    /// five, because the result is declared as never null.
    /// </summary>
    public ItemInfo GetRandomFlower() => GetItem(Random.Range(0, 1000) switch
    {
        < 300 => eItemID.Flower1,
        < 500 => eItemID.Flower2,
        < 700 => eItemID.Flower3,
        < 800 => eItemID.Flower4,
        _ => eItemID.Flower5,
    })!;

    /// <summary>
    /// The chances are 30 % Ore2, 20 % Ore3, 20 % Ore4, 10 % Ore5 and 20 % Ore1, which takes the
    /// rest of the range.
    /// </summary>
    public ItemInfo GetRandomOre() => GetItem(Random.Range(0, 1000) switch
    {
        < 300 => eItemID.Ore2,
        < 500 => eItemID.Ore3,
        < 700 => eItemID.Ore4,
        < 800 => eItemID.Ore5,
        _ => eItemID.Ore1,
    })!;

    /// <summary>
    /// The chances are 50 % Lumber1, 30 % Lumber2 and 20 % Lumber3.
    /// </summary>
    public ItemInfo GetRandomLumber() => GetItem(Random.Range(0, 1000) switch
    {
        < 500 => eItemID.Lumber1,
        < 800 => eItemID.Lumber2,
        _ => eItemID.Lumber3,
    })!;

    /// <summary>
    /// The weapon type is compared only for weapons. For a helmet, for example, typeIfWeapon has no
    /// effect.
    /// </summary>
    ItemInfo? GetRandomEquipment(eEquipmentType piece, eWeaponType typeIfWeapon, eItemQuality itemQuality) =>
        CopyRandom(GetGear(eLootArea.All, itemQuality)
            .Where(item => item.equipmentType == piece && (piece != eEquipmentType.Weapon || item.weaponType == typeIfWeapon)));

    static eItemQuality GetRandomQualityAtLeast(eItemQuality baseQuality)
    {
        switch (baseQuality)
        {
            case C:
                int randomPermille = Random.Range(0, 1000);
                // Of 1000 values, 1 gives S, 20 give A (0 and 2 to 20), 280 give B and 699 give C.
                // The arm for 1 must stay first, because the next one covers it too.
                return randomPermille switch
                {
                    1 => S,
                    <= 20 => A,
                    <= 300 => B,
                    _ => C,
                };
            case B:
                int randomTenth = Random.Range(0, 10);
                // 10 % S, 30 % A (1 to 3) and 60 % B.
                return randomTenth switch
                {
                    0 => S,
                    <= 3 => A,
                    _ => B,
                };
            case A:
                // The values 0, 1 and 2 raise the quality, which is a chance of 30 %.
                bool isRaised = Random.Range(0, 10) <= 2;
                return isRaised ? S : A;
            case S:
                return S;
            default:
                return B;
        }
    }

    /// <summary>
    /// GetGear compares the area for equality, so All is a group of its own and doesn't include the
    /// items marked WorldMapDungeon or Raid.
    /// </summary>
    static eLootArea GetLootArea(bool fromWorldMap) => fromWorldMap ? eLootArea.WorldMapDungeon : eLootArea.All;

    /// <summary>
    /// Differs from GetLootArea only for false, where it selects the raid items instead of the
    /// group All.
    /// </summary>
    static eLootArea GetLootAreaOfMoneyBoxes(bool fromWorldMap) => fromWorldMap ? eLootArea.WorldMapDungeon : eLootArea.Raid;

    static eEquipmentType GetRandomArmorPiece() => GetRandomPiece(eEquipmentType.Helmet, eEquipmentType.Glove);
    static eEquipmentType GetRandomAccessoryPiece() => GetRandomPiece(eEquipmentType.Necklace, eEquipmentType.Ring);
    /// <summary>
    /// The upper bound of Range is exclusive, hence the + 1 that lets the last type be drawn. The
    /// enum values from first to last must be consecutive, or the cast could give an undefined
    /// type.
    /// </summary>
    static eEquipmentType GetRandomPiece(eEquipmentType first, eEquipmentType last) => (eEquipmentType)Random.Range((int)first, (int)last + 1);
    static eWeaponType GetRandomWeaponType() => (eWeaponType)Random.Range((int)eWeaponType.Sword, (int)eWeaponType.Staff + 1);

    IEnumerable<ItemInfo> GetWeapons(eLootArea lootArea, eItemQuality itemQuality) => GetGear(lootArea, itemQuality).Where(item => item.IsWeapon());
    IEnumerable<ItemInfo> GetArmor(eLootArea lootArea, eItemQuality itemQuality) => GetGear(lootArea, itemQuality).Where(item => item.IsArmor());

    /// <summary>
    /// The query runs only when CopyAll or CopyRandom enumerates it.
    /// </summary>
    IEnumerable<ItemInfo> GetGear(eLootArea lootArea, eItemQuality itemQuality) =>
        itemList.Where(item => item.canBeEquipped && item.lootArea == lootArea && item.itemQuality == itemQuality);

    static List<ItemInfo> CopyAll(IEnumerable<ItemInfo> items) => [.. items.Select(item => item.Copy())];

    /// <summary>
    /// The matches are put into a list first, because the draw needs their count and an index. Only
    /// the chosen entry is copied.
    /// </summary>
    static ItemInfo? CopyRandom(IEnumerable<ItemInfo> items) => GetRandomElementOrNull([.. items])?.Copy();

    /// <summary>
    /// The check for an empty list comes first, since there would be no valid index to draw.
    /// </summary>
    static T? GetRandomElementOrNull<T>(List<T> list) where T : class => list.Count == 0 ? null : list[Random.Range(0, list.Count)];
}
