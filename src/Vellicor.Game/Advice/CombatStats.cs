using System.Numerics;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>
/// The four stats that decide a battle, as a hero or an item contributes to them. Each vector contains attack, stamina, defence and magic defence.
/// </summary>
/// <param name="Amounts">Fixed amounts.</param>
/// <param name="Rates">Rates by which the sum of all amounts rises: 0.1 stands for 10 %.</param>
readonly record struct CombatStats(Vector4 Amounts, Vector4 Rates)
{
    /// <summary>The stats that an item gives to its wearer, with its socket jewel and its enchantment.</summary>
    public static CombatStats GetStats(ItemInfo item)
    {
        var amounts = new Vector4(
            item.GetStatWithSocket(Attack),
            item.GetStatWithSocket(Stamina),
            item.GetStatWithSocket(Defence),
            item.GetStatWithSocket(MagicDefence));
        float damageRateOfEnchantment = item.GetItemAbilityRatio();    // only weapons can have an enchantment
        var rates = new Vector4(
            GetRate(item, Attack) + damageRateOfEnchantment,
            GetRate(item, Stamina),
            GetRate(item, Defence),
            GetRate(item, MagicDefence));
        return new(amounts, rates);
    }

    /// <summary>The stats of a hero without gear, but with the player's runes, which help all heroes.</summary>
    /// <param name="addedReinforceLevels">Reinforce levels that the hero would get in addition.</param>
    /// <param name="addedPower">Levels of "Power" that the player would buy in addition.</param>
    public static CombatStats GetStatsWithoutGear(Hero hero, int addedReinforceLevels = 0, int addedPower = 0)
    {
        float GetAmount(eStatType stat)
        {
            long heroAmount = hero.GetDefaultStatLongValue(stat, addedReinforceLevels, addedPower);
            long runeAmount = hero.userData?.userRuneInventoryData.GetStatLongValue(stat) ?? 0;
            return heroAmount + runeAmount;
        }

        var amounts = new Vector4(GetAmount(Attack), GetAmount(Stamina), GetAmount(Defence), GetAmount(MagicDefence));
        return new(amounts, Rates: Vector4.Zero);
    }

    /// <summary>The strength of a hero who has these stats. The hero's stars aren't included: callers multiply the result by the factor for them.</summary>
    public float ToStrength()
    {
        Vector4 totals = Amounts * (Vector4.One + Rates);
        float attack = totals.X;
        float endurance = totals.Y + totals.Z + totals.W;
        return Strength.GetStrength(attack, endurance);
    }

    public static CombatStats operator +(CombatStats left, CombatStats right) => new(left.Amounts + right.Amounts, left.Rates + right.Rates);
    public static CombatStats operator -(CombatStats left, CombatStats right) => new(left.Amounts - right.Amounts, left.Rates - right.Rates);
    public static CombatStats operator *(CombatStats stats, float factor) => new(stats.Amounts * factor, stats.Rates * factor);

    /// <summary>The rate by which an item's special ability raises a stat: 0.1 stands for 10 %. Only items from the raid have such an ability.</summary>
    static float GetRate(ItemInfo item, eStatType stat) => item.GetSpecialAbilityRatio(Hero.RaisingAbilities[stat]);
}
