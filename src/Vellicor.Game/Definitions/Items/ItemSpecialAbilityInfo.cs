namespace Vellicor.Game;

/// <summary>A special ability that raid items can get.</summary>
/// <param name="rate">
/// How likely the ability is. A random number from 0 to 999 is drawn, and the first ability of the list whose rate isn't below it is given.
/// When there is none, one of the abilities with rate 0 is given, each with the same chance.
/// </param>
/// <param name="startValue">The lowest strength with which the ability is given.</param>
/// <param name="endValue">The highest strength.</param>
public sealed class ItemSpecialAbilityInfo(eItemSpecialAbility itemAbility, int rate, int startValue, int endValue)
{
    public readonly eItemSpecialAbility itemAbility = itemAbility;
    public readonly int rate = rate;
    public readonly int startValue = startValue;
    public readonly int endValue = endValue;
}
