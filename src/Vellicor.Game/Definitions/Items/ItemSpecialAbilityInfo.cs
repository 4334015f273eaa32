namespace Vellicor.Game;

/// <summary>A special ability that raid items can get.</summary>
/// <param name="rate">
/// Decides how likely the ability is. A random number from 0 to 999 is drawn, and the item gets the first ability of the list whose rate isn't below this
/// number. If no ability has such a rate, the item gets one of the abilities with rate 0, all of which are equally likely.
/// </param>
/// <param name="minStrength">The lowest strength with which the ability is given.</param>
/// <param name="maxStrength">The highest strength with which the ability is given.</param>
public sealed class ItemSpecialAbilityInfo(eItemSpecialAbility itemAbility, int rate, int minStrength, int maxStrength)
{
    public readonly eItemSpecialAbility itemAbility = itemAbility;
    public readonly int rate = rate;
    public readonly int minStrength = minStrength;
    public readonly int maxStrength = maxStrength;
}
