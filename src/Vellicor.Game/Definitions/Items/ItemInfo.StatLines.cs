using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

public sealed partial class ItemInfo
{
    /// <summary>The raid's items have the stats of those in the dungeons of the world map, so many ids below.</summary>
    const int RaidToDungeon = DragonSlayer - Excalibur;

    /// <summary>The stats of an item in order; a grade C item has the first of them, S all. `Share` names the one that adds a percentage.</summary>
    readonly record struct StatRow(eItemID[] Items, eStatType[] Stats, int Share = -1);

    static readonly Dictionary<eItemID, StatRow> statRows = new StatRow[]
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

        new([Excalibur],                                                [Attack, Critical, CriticalDamage, Attack], Share: 3),
        new([SpiritBow],                                                [Attack, Attack, Haste, Critical], Share: 1),
        new([SunStaff],                                                 [Attack, Attack, Cooltime, Critical], Share: 1),

        new([DungeonClothHat, DungeonClothPants],                       [Stamina, Stamina, MagicDefence, Resist], Share: 1),
        new([DungeonClothArmor, DungeonClothShoes, DungeonClothGlove],  [Stamina, Stamina, MagicDefence, Cooltime], Share: 1),
        new([DungeonLeatherHat, DungeonLeatherPants, DungeonLeatherShoes], [Stamina, Stamina, Defence, Resist], Share: 1),
        new([DungeonLeatherArmor],                                      [Stamina, Stamina, Defence, Evade], Share: 1),
        new([DungeonLeatherGlove],                                      [Stamina, Stamina, Defence, Haste], Share: 1),
        new([DungeonChainHat, DungeonChainPants, DungeonChainShoes],    [Stamina, Stamina, Defence, Resist], Share: 1),
        new([DungeonChainArmor],                                        [Stamina, Stamina, Defence, Tough], Share: 1),
        new([DungeonPlateHat, DungeonPlateArmor, DungeonPlatePants, DungeonPlateShoes], [Stamina, Stamina, Defence, Tough], Share: 1),
        new([DungeonChainGlove, DungeonPlateGlove],                     [Stamina, Stamina, Defence, Critical], Share: 1),
    }
    .SelectMany(row => row.Items.Select(id => (id, row))).ToDictionary();

    /// <summary>New lines, without values, for all stats that this item can have.</summary>
    public List<StatAddInfo> SetItemAddInfo()
    {
        if (!statRows.TryGetValue(IsRaidItem() ? itemID - RaidToDungeon : itemID, out StatRow row))
            return [];
        return [.. row.Stats.Select((stat, i) => new StatAddInfo
        {
            statType = stat,
            statValueCalcType = i == row.Share ? eStatValueCalcType.Percentage : eStatValueCalcType.Value,
        })];
    }
}
