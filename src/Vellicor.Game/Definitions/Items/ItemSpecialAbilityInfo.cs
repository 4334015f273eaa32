namespace Vellicor.Game;

/// <summary>A special ability that raid items can get.</summary>
/// <param name="cumulativePermille">Decides how likely the ability is. The game draws a number from 0 to 999. The item gets the first ability of the list whose
/// cumulativePermille is at least as high as the drawn number. If all are lower, the item gets one of the abilities for which cumulativePermille is 0. These
/// are equally likely.</param>
/// <param name="minStrength">The lowest strength with which the ability is given.</param>
/// <param name="maxStrength">The highest strength with which the ability is given.</param>
public sealed class ItemSpecialAbilityInfo(eItemSpecialAbility itemAbility, int cumulativePermille, int minStrength, int maxStrength)
{
    public readonly eItemSpecialAbility itemAbility = itemAbility;
    public readonly int cumulativePermille = cumulativePermille;
    public readonly int minStrength = minStrength;
    public readonly int maxStrength = maxStrength;
}
