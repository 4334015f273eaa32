using System.Numerics;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eUnitID;

namespace Vellicor.Game;

/// <summary>Who waits in a dungeon of the world map, the first of them shown on the map, and what it gives.</summary>
/// <param name="Jewels">Most blessing jewels of a win.</param>
/// <param name="Badge">Moves the badge with the waiting time away from the unit.</param>
sealed record WorldMapDungeonRow(eUnitID[] Units, eItemID[] Items, int Jewels, Vector2 Badge = default)
{
    static readonly WorldMapDungeonRow[] rows =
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

    /// <summary>Nobody waits in one that doesn't exist.</summary>
    static readonly WorldMapDungeonRow unknown = new([], [], 0);

    public static WorldMapDungeonRow Get(int level) => rows.ElementAtOrDefault(level - 1) ?? unknown;

    /// <summary>The basic items that become this one. The dungeons' armour stands in the catalogue in the same order as the basic armour.</summary>
    public static (eItemID First, eItemID Second) GetSources(eItemID item) => item switch
    {
        Excalibur => (Sword, AssassinSword),
        SpiritBow => (Bow, None),
        SunStaff => (Staff, None),
        _ => (item - DungeonClothHat + ClothHat, None),
    };
}
