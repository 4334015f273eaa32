using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>Creates the rows of the catalogue. Their order matters: a search for an id finds its first row.</summary>
public sealed partial class ItemData
{
    static readonly eItemQuality[] allGrades = [C, B, A, S];
    static readonly eItemQuality[] gradesWithoutC = [B, A, S];
    static readonly eItemQuality[] onlyGradeS = [S];

    static readonly (eEquipmentType Type, eItemID[] Items)[] accessories =
    [
        (eEquipmentType.Necklace, [NecklaceMage, NecklaceTanker, NecklaceDealer, NecklaceHunter]),
        (eEquipmentType.Trinket, [TrinketMage, TrinketTanker, TrinketDealer, TrinketHunter]),
        (eEquipmentType.Ring, [RingMage, RingTanker, RingDealer, RingHunter]),
    ];

    /// <summary>
    /// Creates the whole catalogue. It depends on the main server, because some materials are found only on certain servers:
    /// so it must be called when the server is known, and again when the player moves to another one.
    /// </summary>
    public void Init()
    {
        itemList.Clear();
        AddArmor(ClothHat, allGrades, eLootWhere.All, eUpgradeRange.C);
        AddArmor(DungeonClothHat, onlyGradeS, eLootWhere.WorldMapDungeon, eUpgradeRange.S);
        AddArmor(RaidClothHat, onlyGradeS, eLootWhere.Raid, eUpgradeRange.S);
        AddWeapons(eWeaponType.Bow, [Bow], SpiritBow, SoulStriker);
        AddWeapons(eWeaponType.Sword, [Sword, AssassinSword], Excalibur, DragonSlayer);
        AddWeapons(eWeaponType.Staff, [Staff], SunStaff, HeavenStaff);
        AddAccessories();

        AddMaterials();
        AddConsumables(consumables);
        AddPotions();
        AddRunes();
        AddJewels();
        AddConsumables(tickets);
        AddMagicScrolls();
    }

    /// <summary>Adds a set of armour: five pieces in each of four materials. Their ids follow each other in this order.</summary>
    void AddArmor(eItemID firstID, eItemQuality[] grades, eLootWhere lootWhere, eUpgradeRange upgradeRange)
    {
        eItemID nextID = firstID;
        for (eEquipmentType piece = eEquipmentType.Helmet; piece <= eEquipmentType.Glove; piece++)
        {
            for (eArmorType material = eArmorType.Fabric; material <= eArmorType.Plate; material++)
            {
                AddGear(nextID, piece, grades, lootWhere, upgradeRange, armorType: material);
                nextID++;
            }
        }
    }

    void AddAccessories()
    {
        foreach (var (type, items) in accessories)
        {
            foreach (eItemID id in items)
                AddGear(id, type, gradesWithoutC, eLootWhere.All, eUpgradeRange.B);
        }
    }

    /// <summary>Adds the weapons of one type: those that are found everywhere, and one each from the world map's dungeons and from raids.</summary>
    void AddWeapons(eWeaponType weaponType, eItemID[] ordinaryWeapons, eItemID dungeonWeapon, eItemID raidWeapon)
    {
        foreach (eItemID id in ordinaryWeapons)
            AddGear(id, eEquipmentType.Weapon, allGrades, eLootWhere.All, eUpgradeRange.C, weaponType);
        AddGear(dungeonWeapon, eEquipmentType.Weapon, onlyGradeS, eLootWhere.WorldMapDungeon, eUpgradeRange.S, weaponType);
        AddGear(raidWeapon, eEquipmentType.Weapon, onlyGradeS, eLootWhere.Raid, eUpgradeRange.S, weaponType);
    }

    /// <summary>Adds a piece of hero equipment with one row for each grade.</summary>
    void AddGear(eItemID id, eEquipmentType equipmentType, eItemQuality[] grades, eLootWhere lootWhere, eUpgradeRange upgradeRange,
        eWeaponType weaponType = eWeaponType.None, eArmorType armorType = eArmorType.None)
    {
        foreach (eItemQuality grade in grades)
        {
            Add(new ItemInfo
            {
                itemID = id,
                itemQuality = grade,
                equipmentType = equipmentType,
                weaponType = weaponType,
                armorType = armorType,
                lootWhere = lootWhere,
                upgradeRange = upgradeRange,
                equipmentable = true,
            });
        }
    }

    void AddRunes()
    {
        AddRunes(RareRune0, B, eUpgradeRange.B);
        AddRunes(EpicRune0, A, eUpgradeRange.A);
        AddRunes(LegendRune0, S, eUpgradeRange.S);
    }

    /// <summary>
    /// Adds all runes of one grade. A rune of grade B has one stat, one of grade A two and one of grade S three.
    /// The first stat of a rune follows from its index, and the others are the next ones in the order of <see cref="eStatType"/>.
    /// </summary>
    void AddRunes(eItemID firstID, eItemQuality grade, eUpgradeRange upgradeRange)
    {
        const int idCount = 168;
        const int idsBetweenGrades = EpicRune0 - RareRune0;
        for (int runeIndex = 0; runeIndex < idCount; runeIndex++)
        {
            bool isUnusedID = (runeIndex + 1) % 13 == 0;
            if (isUnusedID)
                continue;

            eItemID id = firstID + runeIndex;
            var rune = new ItemInfo
            {
                itemID = id,
                itemQuality = grade,
                itemType = eItemType.Rune,
                upgradeRange = upgradeRange,
                upperItemID = grade == S ? None : id + idsBetweenGrades,
            };
            int statCount = GetRuneStatCount(grade);
            for (int i = 0; i < statCount; i++)
                rune.AddStat(GetStat(runeIndex + i));
            Add(rune);
        }
    }

    static int GetRuneStatCount(eItemQuality grade) => grade switch
    {
        B => 1,
        A => 2,
        S => 3,
        _ => 0,
    };

    /// <summary>Adds all jewels: those of grade A with one stat, and those of grade S with every pair of two different stats.</summary>
    void AddJewels()
    {
        const int statCount = 13;
        for (int statIndex = 0; statIndex < statCount; statIndex++)
            AddJewel(EpicJewel0 + statIndex, A, GetStat(statIndex));

        eItemID nextID = LegendJewel0;
        for (int firstIndex = 0; firstIndex < statCount; firstIndex++)
        {
            for (int secondIndex = 0; secondIndex < statCount; secondIndex++)
            {
                eStatType firstStat = GetStat(firstIndex);
                eStatType secondStat = GetStat(secondIndex);
                if (secondStat == firstStat)
                    secondStat = GetStat(secondIndex + 1);
                AddJewel(nextID, S, firstStat, secondStat);
                nextID++;
            }
        }
    }

    void AddJewel(eItemID id, eItemQuality grade, params ReadOnlySpan<eStatType> stats)
    {
        var jewel = new ItemInfo { itemID = id, itemQuality = grade, itemType = eItemType.Jewel };
        foreach (eStatType stat in stats)
            jewel.AddStat(stat);
        Add(jewel);
    }

    void Add(ItemInfo row)
    {
        row.ComputeStatLines();
        itemList.Add(row);
    }
}
