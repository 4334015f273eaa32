/*
 * Holds the table that decides which stats hero equipment carries and in what order, and turns a
 * row of it into new stat lines. ComputeStatLines gets here through CreateGearLines, which keeps
 * only as many lines from the front as the item's quality allows, so the order within a row
 * decides at which quality a stat appears. ComputeLineValues fills in the numbers afterwards,
 * because the table names stats but no amounts.
 */
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

public sealed partial class ItemInfo
{
    /// <summary>
    /// Each item from raids has the same stats as an item from the dungeons of the world map. This is the difference between the ids of the two items.
    /// </summary>
    const int RaidIDOffset = DragonSlayer - Excalibur;

    /// <summary>
    /// Defines which stats some items raise. Items of quality C raise only the first of the <paramref name="Stats"/>, and items of quality S all four.
    /// </summary>
    /// <param name="PercentageLine">The index of the stat that is raised by a percentage instead of an amount; −1 for none.</param>
    readonly record struct StatLineDefinition(eItemID[] Items, eStatType[] Stats, int PercentageLine = -1);

    /// <summary>
    /// Flattens the rows into one entry per item id; the ids of a row share one definition with its
    /// arrays, so these must not be modified. An id may occur in only one row, because ToDictionary
    /// throws on a duplicate key and the class could then not be initialised. Lower qualities lose
    /// lines from the end: Excalibur gets its percentage, at index 3, only at quality S, while
    /// SpiritBow has its own, at index 1, from quality B on.
    /// </summary>
    static readonly Dictionary<eItemID, StatLineDefinition> statLinesOfItems = new StatLineDefinition[]
    {
        new([Bow, AssassinSword],                                       [Attack, Haste, Critical, CriticalDamage]),
        new([Staff],                                                    [Attack, Cooltime, Critical, CriticalDamage]),
        new([Sword],                                                    [Attack, Critical, Hit, CriticalDamage]),

        new([ClothHat, ClothPants],                                     [Stamina, MagicDefence, Resist, MagicDamageReduce]),
        new([ClothArmor, ClothShoes],                                   [Stamina, MagicDefence, Cooltime, MagicDamageReduce]),
        new([ClothGlove],                                               [Stamina, MagicDefence, Cooltime, Critical]),
        new([LeatherHat, LeatherPants, LeatherShoes],                   [Stamina, Defence, Resist, DamageReduce]),
        new([LeatherArmor],                                             [Stamina, Defence, Evade, DamageReduce]),
        new([LeatherGlove],                                             [Stamina, Defence, Haste, Critical]),
        new([ChainHat, ChainPants, ChainShoes],                         [Stamina, Defence, Resist, DamageReduce]),
        new([ChainArmor],                                               [Stamina, Defence, Tough, DamageReduce]),
        new([ChainGlove],                                               [Stamina, Defence, Critical, Haste]),
        new([PlateHat, PlateArmor, PlatePants, PlateShoes],             [Stamina, Defence, Tough, DamageReduce]),
        new([PlateGlove],                                               [Stamina, Defence, Critical, Hit]),

        new([NecklaceMage, TrinketMage, RingMage],                      [MagicDefence, Cooltime, Critical, CriticalDamage]),
        new([NecklaceHunter, TrinketHunter, RingHunter],                [MagicDefence, Haste, Evade, Critical]),
        new([NecklaceDealer, TrinketDealer, RingDealer],                [Defence, Haste, Critical, CriticalDamage]),
        new([NecklaceTanker, TrinketTanker, RingTanker],                [Defence, Stamina, Critical, CriticalDamage]),

        new([Excalibur],                                                [Attack, Critical, CriticalDamage, Attack], PercentageLine: 3),
        new([SpiritBow],                                                [Attack, Attack, Haste, Critical], PercentageLine: 1),
        new([SunStaff],                                                 [Attack, Attack, Cooltime, Critical], PercentageLine: 1),

        new([DungeonClothHat, DungeonClothPants],                       [Stamina, Stamina, MagicDefence, Resist], PercentageLine: 1),
        new([DungeonClothArmor, DungeonClothShoes, DungeonClothGlove],  [Stamina, Stamina, MagicDefence, Cooltime], PercentageLine: 1),
        new([DungeonLeatherHat, DungeonLeatherPants, DungeonLeatherShoes], [Stamina, Stamina, Defence, Resist], PercentageLine: 1),
        new([DungeonLeatherArmor],                                      [Stamina, Stamina, Defence, Evade], PercentageLine: 1),
        new([DungeonLeatherGlove],                                      [Stamina, Stamina, Defence, Haste], PercentageLine: 1),
        new([DungeonChainHat, DungeonChainPants, DungeonChainShoes],    [Stamina, Stamina, Defence, Resist], PercentageLine: 1),
        new([DungeonChainArmor],                                        [Stamina, Stamina, Defence, Tough], PercentageLine: 1),
        new([DungeonPlateHat, DungeonPlateArmor, DungeonPlatePants, DungeonPlateShoes], [Stamina, Stamina, Defence, Tough], PercentageLine: 1),
        new([DungeonChainGlove, DungeonPlateGlove],                     [Stamina, Stamina, Defence, Critical], PercentageLine: 1),
    }
    .SelectMany(definition => definition.Items.Select(id => (id, definition))).ToDictionary();

    /// <summary>Creates the stat lines that this item has at quality S. They have no values yet.</summary>
    List<StatLine> CreateStatLines()
    {
        // Raid items are looked up under the id of their counterpart: DragonSlayer minus the
        // offset gives Excalibur, whose row then applies. This relies on the raid ids following
        // the same order and spacing as the ids in the table.
        eItemID idInTable = IsRaidItem() ? itemID - RaidIDOffset : itemID;
        // An id without a row gives an empty list instead of an exception, and ComputeLineValues
        // then has nothing to fill.
        if (!statLinesOfItems.TryGetValue(idInTable, out StatLineDefinition definition))
            return [];

        var lines = new List<StatLine>();
        for (int i = 0; i < definition.Stats.Length; i++)
        {
            // Compares the position and not the stat, because a row can name the same stat twice:
            // SunStaff raises attack by an amount at index 0 and by a percentage at index 1. The
            // default of −1 matches no index, so all lines of such a row are amounts.
            eStatValueCalcType calcType = i == definition.PercentageLine ? eStatValueCalcType.Percentage : eStatValueCalcType.Value;
            lines.Add(new StatLine { statType = definition.Stats[i], statValueCalcType = calcType });
        }
        return lines;
    }
}
