using System.Numerics;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>What something adds to attack, stamina, defence and magic defence: amounts, and shares by which it raises all that a hero has.</summary>
readonly record struct CombatStats(Vector4 Amounts, Vector4 Rates)
{
    public static CombatStats GetStats(ItemInfo item) => new(
        new(item.GetStatWithSocket(Attack), item.GetStatWithSocket(Stamina), item.GetStatWithSocket(Defence), item.GetStatWithSocket(MagicDefence)),
        new(GetRate(item, Attack) + item.GetItemAbilityValueFactor(), GetRate(item, Stamina), GetRate(item, Defence), GetRate(item, MagicDefence)));

    /// <summary>Of a hero without gear, but with runes.</summary>
    /// <param name="reinforcements">Still to come, like the power.</param>
    public static CombatStats GetStats(UserCharacterInfo hero, int reinforcements = 0, int power = 0)
    {
        return new(new(Own(Attack), Own(Stamina), Own(Defence), Own(MagicDefence)), Vector4.Zero);

        float Own(eStatType stat) => hero.GetDefaultStatLongValue(stat, reinforcements, power) + (hero.userData?.userRuneInventoryData.GetStatLongValue(stat) ?? 0);
    }

    /// <summary>Before the stars multiply it.</summary>
    public float ToStrength()
    {
        Vector4 stats = Amounts * (Vector4.One + Rates);
        return Strength.GetStrength(stats.X, stats.Y + stats.Z + stats.W);
    }

    public static CombatStats operator +(CombatStats one, CombatStats other) => new(one.Amounts + other.Amounts, one.Rates + other.Rates);
    public static CombatStats operator -(CombatStats one, CombatStats other) => new(one.Amounts - other.Amounts, one.Rates - other.Rates);

    public static CombatStats operator *(CombatStats worth, float part) => new(worth.Amounts * part, worth.Rates * part);

    static float GetRate(ItemInfo item, eStatType stat) => item.GetItemSpecialAbilityValueRate(UserCharacterInfo.RaisingAbilities[stat]);
}
