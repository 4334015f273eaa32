namespace Vellicor.Game;

/// <summary>The random values of a raid item, before they are written into the item.</summary>
public sealed class RaidItemInfo
{
    public eItemSpecialAbility itemSpecialAbility;

    /// <summary>The bonus on attack and stamina in percent.</summary>
    public int bonusPercent;

    /// <summary>The strength of the special ability: a number of skill levels, or a percentage.</summary>
    public int abilityStrength;
}
