using System.Numerics;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eUnitID;

namespace Vellicor.Game;

/// <summary>The monsters and rewards of a dungeon on the map.</summary>
/// <param name="Units">The monsters that fight in the dungeon. The first of them stands in front of it on the map.</param>
/// <param name="Items">The dungeon's own pieces of equipment.</param>
/// <param name="MaxJewels">The highest number of blessing jewels that a victory gives.</param>
/// <param name="BadgeOffset">Moves the badge with the waiting time, so that it doesn't cover the monster on the map.</param>
sealed record WorldMapDungeonDefinition(eUnitID[] Units, eItemID[] Items, int MaxJewels, Vector2 BadgeOffset = default)
{
    static readonly WorldMapDungeonDefinition[] rows =
    [
        new([Gargantuanclam, Forager, Unicorn],              [DungeonClothHat, DungeonClothPants, DungeonClothShoes],         1),
        new([Warriortt, Eldercactosewose, Xxcrab],           [DungeonLeatherHat, DungeonLeatherPants, DungeonLeatherShoes],   1),
        new([Golem, Hunternewx, Sylphxx],                    [DungeonChainHat, DungeonChainPants, DungeonChainShoes],         1, new(2, 1)),
        new([Greateogre, Xoverlordbow, Tyrserker],           [DungeonPlateHat, DungeonPlatePants, DungeonPlateShoes],         1),
        new([Armouredtroll, Brazierimp, Maiden],             [DungeonClothArmor, DungeonClothPants, DungeonClothShoes],       1),
        new([Major, Marksmanewx, White],                     [DungeonLeatherArmor, DungeonLeatherPants, DungeonLeatherShoes], 2),
        new([Bloodwarrior, Horsearcher, Cleric],             [DungeonChainArmor, DungeonChainPants, DungeonChainShoes],       2, new(5, 2)),
        new([Goblinking, Prowler, Sorceressmn],              [DungeonPlateArmor, DungeonPlatePants, DungeonPlateShoes],       2, new(3, -2)),
        new([Siegeyeti, Forestwardenbow, Prophetoflight],    [SunStaff, DungeonClothArmor, DungeonClothGlove],                2, new(8, -4)),
        new([Decimator, Boneshooter, Eldershaman],           [SpiritBow, DungeonLeatherArmor, DungeonLeatherGlove],           2, new(4, 2)),
        new([Slitherblade, Soulshooter, Eldershaman],        [Excalibur, DungeonChainArmor, DungeonChainGlove],               2, new(-2, 0)),
        new([Emperor, Horsearcher, Prophetoflight],          [SunStaff, DungeonPlateArmor, DungeonPlateGlove],                2, new(4, -5)),
        new([Heavyprotector, Hummingbird, Eldershaman],      [SunStaff, SpiritBow, Excalibur],                                3, new(5, 10)),
    ];

    public static int Count => rows.Length;

    /// <summary>Stands for levels without a dungeon.</summary>
    static readonly WorldMapDungeonDefinition unknownDungeon = new([], [], MaxJewels: 0);

    public static WorldMapDungeonDefinition Get(int level) => rows.ElementAtOrDefault(level - 1) ?? unknownDungeon;

    /// <summary>The basic items that a dungeon can convert into this item. The second one is None if there is only one.</summary>
    public static (eItemID BasicItem, eItemID OtherBasicItem) GetSources(eItemID item) => item switch
    {
        Excalibur => (Sword, AssassinSword),
        SpiritBow => (Bow, None),
        SunStaff => (Staff, None),
        _ => (GetBasicArmor(item), None),
    };

    /// <summary>The basic piece of armour that belongs to a dungeon's piece. Both kinds have the same order in the enum.</summary>
    static eItemID GetBasicArmor(eItemID dungeonArmor)
    {
        int pieceIndex = dungeonArmor - DungeonClothHat;
        return ClothHat + pieceIndex;
    }
}
