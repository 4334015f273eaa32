namespace Vellicor.Game;

/// <summary>A kind of special ability, and the least and the highest value that it is rolled with.</summary>
/// <param name="rate">A roll from 0 to 999 up to this gives the ability; those with 0 share what is left.</param>
public sealed class ItemSpecialAbilityInfo(eItemSpecialAbility itemAbility, int rate, int startValue, int endValue)
{
    public readonly eItemSpecialAbility itemAbility = itemAbility;
    public readonly int rate = rate, startValue = startValue, endValue = endValue;
}
