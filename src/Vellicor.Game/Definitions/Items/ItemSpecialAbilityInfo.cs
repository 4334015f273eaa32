namespace Vellicor.Game;

/// <summary>A special ability that raid items can get.</summary>
/// <param name="cumulativePermille">
/// Decides how likely the ability is. The game takes a random number from 0 to 999, and the item gets the first ability of the list for which this value isn't
/// below that number. If there is none, the item gets one of the abilities with the value 0, all of which are equally likely.
/// </param>
/// <param name="minStrength">The lowest strength with which the ability is given.</param>
/// <param name="maxStrength">The highest strength with which the ability is given.</param>
public sealed class ItemSpecialAbilityInfo(eItemSpecialAbility itemAbility, int cumulativePermille, int minStrength, int maxStrength)
{
    public readonly eItemSpecialAbility itemAbility = itemAbility;
    public readonly int cumulativePermille = cumulativePermille;
    public readonly int minStrength = minStrength;
    public readonly int maxStrength = maxStrength;
}
