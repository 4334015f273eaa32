using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>This part of the class creates the entries of the catalogue. Their order matters: a search for an id finds the first entry with this id.</summary>
public sealed partial class ItemData
{
    static readonly eItemQuality[] allQualities = [C, B, A, S];
    static readonly eItemQuality[] qualitiesWithoutC = [B, A, S];
    static readonly eItemQuality[] onlyQualityS = [S];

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
        AddArmorSet(firstID: ClothHat, allQualities, eLootArea.All);
        AddArmorSet(firstID: DungeonClothHat, onlyQualityS, eLootArea.WorldMapDungeon);
        AddArmorSet(firstID: RaidClothHat, onlyQualityS, eLootArea.Raid);
        AddWeapons(eWeaponType.Bow, [Bow], dungeonWeapon: SpiritBow, raidWeapon: SoulStriker);
        AddWeapons(eWeaponType.Sword, [Sword, AssassinSword], dungeonWeapon: Excalibur, raidWeapon: DragonSlayer);
        AddWeapons(eWeaponType.Staff, [Staff], dungeonWeapon: SunStaff, raidWeapon: HeavenStaff);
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
    void AddArmorSet(eItemID firstID, eItemQuality[] qualities, eLootArea lootArea)
    {
        eItemID nextID = firstID;
        for (eEquipmentType piece = eEquipmentType.Helmet; piece <= eEquipmentType.Glove; piece++)
        {
            for (eArmorType material = eArmorType.Fabric; material <= eArmorType.Plate; material++)
            {
                AddGear(nextID, piece, qualities, lootArea, armorType: material);
                nextID++;
            }
        }
    }

    void AddAccessories()
    {
        foreach (var (type, items) in accessories)
        {
            foreach (eItemID id in items)
                AddGear(id, type, qualitiesWithoutC, eLootArea.All);
        }
    }

    /// <summary>Adds the weapons of one type: those that are found everywhere, and one each from the world map's dungeons and from raids.</summary>
    void AddWeapons(eWeaponType weaponType, eItemID[] ordinaryWeapons, eItemID dungeonWeapon, eItemID raidWeapon)
    {
        foreach (eItemID id in ordinaryWeapons)
            AddGear(id, eEquipmentType.Weapon, allQualities, eLootArea.All, weaponType);
        AddGear(dungeonWeapon, eEquipmentType.Weapon, onlyQualityS, eLootArea.WorldMapDungeon, weaponType);
        AddGear(raidWeapon, eEquipmentType.Weapon, onlyQualityS, eLootArea.Raid, weaponType);
    }

    /// <summary>Adds a piece of hero equipment with one entry for each quality.</summary>
    void AddGear(eItemID id, eEquipmentType equipmentType, eItemQuality[] qualities, eLootArea lootArea,
        eWeaponType weaponType = eWeaponType.None, eArmorType armorType = eArmorType.None)
    {
        eItemQuality lowestQuality = qualities[0];
        foreach (eItemQuality quality in qualities)
        {
            Add(new ItemInfo
            {
                itemID = id,
                itemQuality = quality,
                equipmentType = equipmentType,
                weaponType = weaponType,
                armorType = armorType,
                lootArea = lootArea,
                lowestQuality = (eUpgradeRange)lowestQuality,
                canBeEquipped = true,
            });
        }
    }

    void AddRunes()
    {
        AddRunes(RareRune0, B);
        AddRunes(EpicRune0, A);
        AddRunes(LegendRune0, S);
    }

    /// <summary>
    /// Adds all runes of one quality. A rune of quality B has one stat, one of quality A two and one of quality S three.
    /// The first stat of a rune follows from its index, and the others are the next ones in the order of <see cref="eStatType"/>.
    /// </summary>
    void AddRunes(eItemID firstID, eItemQuality quality)
    {
        const int idsPerQuality = EpicRune0 - RareRune0;
        const int idCount = 168;
        const int runesPerBlock = 12;
        const int idsPerBlock = runesPerBlock + 1;
        for (int runeIndex = 0; runeIndex < idCount; runeIndex++)
        {
            bool isUnusedID = runeIndex % idsPerBlock >= runesPerBlock;
            if (isUnusedID)
                continue;

            eItemID id = firstID + runeIndex;
            var rune = new ItemInfo
            {
                itemID = id,
                itemQuality = quality,
                itemType = eItemType.Rune,
                lowestQuality = (eUpgradeRange)quality,
                upperItemID = quality == S ? None : id + idsPerQuality,
            };
            int statCount = GetRuneStatCount(quality);
            for (int i = 0; i < statCount; i++)
                rune.AddStat(GetStat(runeIndex + i));
            Add(rune);
        }
    }

    static int GetRuneStatCount(eItemQuality quality) => quality switch
    {
        B => 1,
        A => 2,
        S => 3,
        _ => 0,
    };

    /// <summary>Adds all jewels: those of quality A, which raise one stat, and those of quality S, which raise two different stats.</summary>
    void AddJewels()
    {
        const eStatType lastStat = eStatType.DamageReduce;
        for (eStatType stat = 0; stat <= lastStat; stat++)
            AddJewel(EpicJewel0 + (int)stat, A, stat);

        eItemID nextID = LegendJewel0;
        for (eStatType firstStat = 0; firstStat <= lastStat; firstStat++)
        {
            for (eStatType secondStat = 0; secondStat <= lastStat; secondStat++)
            {
                // A jewel can't have the same stat twice. If both would be the same, the second one becomes the stat that follows in eStatType.
                eStatType substituteForRepeatedStat = firstStat + 1;
                eStatType differentSecondStat = secondStat == firstStat ? substituteForRepeatedStat : secondStat;
                AddJewel(nextID, S, firstStat, differentSecondStat);
                nextID++;
            }
        }
    }

    void AddJewel(eItemID id, eItemQuality quality, params ReadOnlySpan<eStatType> stats)
    {
        var jewel = new ItemInfo { itemID = id, itemQuality = quality, itemType = eItemType.Jewel };
        foreach (eStatType stat in stats)
            jewel.AddStat(stat);
        Add(jewel);
    }

    void Add(ItemInfo item)
    {
        item.ComputeStatLines();
        itemList.Add(item);
    }
}
