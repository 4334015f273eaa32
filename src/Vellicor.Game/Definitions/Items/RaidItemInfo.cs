namespace Vellicor.Game;

/// <summary>The random values of a raid item, before they are written into the item.</summary>
public sealed class RaidItemInfo
{
    public eItemSpecialAbility itemSpecialAbility;

    public int randomSeed;
    public int randomSeed2;

    /// <summary>The bonus on attack and stamina in percent.</summary>
    internal int BonusPercent { get => randomSeed; init => randomSeed = value; }

    /// <summary>The strength of the special ability: a number of skill levels, or a percentage.</summary>
    internal int AbilityStrength { get => randomSeed2; init => randomSeed2 = value; }
}
