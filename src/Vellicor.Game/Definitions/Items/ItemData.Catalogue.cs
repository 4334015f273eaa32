using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>Makes the rows. Their order counts: the first row of an id is the one that is found.</summary>
public sealed partial class ItemData
{
    static readonly eItemQuality[] allGrades = [C, B, A, S], fromB = [B, A, S], onlyS = [S];

    static readonly eItemID[] jewellery =
    [
        NecklaceMage, NecklaceTanker, NecklaceDealer, NecklaceHunter,
        TrinketMage, TrinketTanker, TrinketDealer, TrinketHunter,
        RingMage, RingTanker, RingDealer, RingHunter,
    ];

    /// <summary>Once the main server is known: some materials drop only on certain servers. Another server needs another call.</summary>
    public void Init()
    {
        itemList.Clear();
        AddArmor(ClothHat, allGrades, eLootWhere.All, eUpgradeRange.C);
        AddArmor(DungeonClothHat, onlyS, eLootWhere.WorldMapDungeon, eUpgradeRange.S);
        AddArmor(RaidClothHat, onlyS, eLootWhere.Raid, eUpgradeRange.S);
        AddWeapons(eWeaponType.Bow, [Bow], SpiritBow, SoulStriker);
        AddWeapons(eWeaponType.Sword, [Sword, AssassinSword], Excalibur, DragonSlayer);
        AddWeapons(eWeaponType.Staff, [Staff], SunStaff, HeavenStaff);
        foreach (eItemID id in jewellery)
            AddGear(id, eEquipmentType.Necklace + (id - NecklaceMage) / 4, fromB, eLootWhere.All, eUpgradeRange.B);

        AddMaterials();
        AddConsumables(consumables);
        AddPotions();
        AddRunes();
        AddJewels();
        AddConsumables(tickets);
        AddMagicScrolls();
    }

    /// <summary>Five pieces in each of four materials, in the order of their ids.</summary>
    void AddArmor(eItemID first, eItemQuality[] grades, eLootWhere lootWhere, eUpgradeRange upgradeRange)
    {
        for (eEquipmentType piece = eEquipmentType.Helmet; piece <= eEquipmentType.Glove; piece++)
            for (eArmorType material = eArmorType.Fabric; material <= eArmorType.Plate; material++)
                AddGear(first++, piece, grades, lootWhere, upgradeRange, armorType: material);
    }

    void AddWeapons(eWeaponType weaponType, eItemID[] ordinary, eItemID fromDungeon, eItemID fromRaid)
    {
        foreach (eItemID id in ordinary)
            AddGear(id, eEquipmentType.Weapon, allGrades, eLootWhere.All, eUpgradeRange.C, weaponType);
        AddGear(fromDungeon, eEquipmentType.Weapon, onlyS, eLootWhere.WorldMapDungeon, eUpgradeRange.S, weaponType);
        AddGear(fromRaid, eEquipmentType.Weapon, onlyS, eLootWhere.Raid, eUpgradeRange.S, weaponType);
    }

    void AddGear(eItemID id, eEquipmentType equipmentType, eItemQuality[] grades, eLootWhere lootWhere, eUpgradeRange upgradeRange,
        eWeaponType weaponType = eWeaponType.None, eArmorType armorType = eArmorType.None)
    {
        foreach (eItemQuality grade in grades)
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

    /// <summary>Runes run through the stats: rare ones have one, epic ones two, legendary ones three in a row.</summary>
    void AddRunes()
    {
        foreach (var (first, grade, range) in new[] { (RareRune0, B, eUpgradeRange.B), (EpicRune0, A, eUpgradeRange.A), (LegendRune0, S, eUpgradeRange.S) })
            for (int k = 0; k < 168; k++)
            {
                // There is none at every thirteenth number.
                if (k % 13 == 12)
                    continue;
                var rune = new ItemInfo
                {
                    itemID = first + k,
                    itemQuality = grade,
                    itemType = eItemType.Rune,
                    upgradeRange = range,
                    upperItemID = grade == S ? None : first + (EpicRune0 - RareRune0) + k,
                };
                for (int i = 0; i < (int)grade; i++)
                    rune.AddStat(GetStat(k + i));
                Add(rune);
            }
    }

    /// <summary>Jewels have one stat at grade A and two at grade S.</summary>
    void AddJewels()
    {
        const int kinds = 13;
        for (int i = 0; i < kinds; i++)
            AddJewel(EpicJewel0 + i, A, GetStat(i));
        for (int i = 0; i < kinds; i++)
            for (int j = 0; j < kinds; j++)
                AddJewel(LegendJewel0 + i * kinds + j, S, GetStat(i), GetStat(j == i ? i + 1 : j));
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
        row.SetData();
        itemList.Add(row);
    }
}
