/*
 * Sums the stat bonuses of a list of potions once, in the constructor, so that later lookups only
 * read an array. StatsOf maps each potion to its two stats and throws for any other item, which
 * makes the construction fail.
 */
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>The potions that were drunk for a run through a dungeon, and what they add to each stat.</summary>
public sealed class DrunkPotions
{
    public static readonly DrunkPotions None = new([]);

    /// <summary>
    /// Indexed by the stat's number, so Max itself is out of range. Stats that no potion raises
    /// stay 0.
    /// </summary>
    readonly float[] statValue = new float[(int)eStatType.Max];

    public DrunkPotions(IReadOnlyList<ItemInfo> potions)
    {
        // Keeps the caller's list, not a copy; a later change to it wouldn't reach statValue.
        usedPotionList = potions;
        foreach (ItemInfo potion in potions)
        {
            var (first, second) = StatsOf(potion);
            // Both stats get the full rate, not half each. Potions for the same stats add up:
            // rates of 0.2 and 0.3 give 0.5.
            statValue[(int)first] += potion.GetPortionEffectRate();
            statValue[(int)second] += potion.GetPortionEffectRate();
        }
    }

    public IReadOnlyList<ItemInfo> usedPotionList { get; }

    public float GetCalcPotionStatPlusRate(eStatType stat) => statValue[(int)stat];

    /// <summary>Each potion raises two stats.</summary>
    internal static (eStatType First, eStatType Second) StatsOf(ItemInfo potion) => potion.itemID switch
    {
        PortionAttackStamina or RarePortionAttackStamina => (Attack, Stamina),
        PortionDefence or RarePortionDefence => (Defence, MagicDefence),
        PortionCriticalTough or RarePortionCriticalTough => (Critical, Tough),
        PortionHasteCriticalDamage or RarePortionHasteCriticalDamage => (Haste, CriticalDamage),
        PortionCooltimeHit or RarePortionCooltimeHit => (Cooltime, Hit),
        _ => throw new ArgumentException($"{potion.itemID} is no potion for a battle."),
    };
}
