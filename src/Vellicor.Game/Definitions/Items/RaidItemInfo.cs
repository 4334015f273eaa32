namespace Vellicor.Game;

/// <summary>The random values of a raid item, before they are written into the item.</summary>
public sealed class RaidItemInfo
{
    public eItemSpecialAbility itemSpecialAbility;

    /// <summary>The bonus on attack and stamina in percent.</summary>
    public int randomSeed;

    /// <summary>The strength of the special ability.</summary>
    public int randomSeed2;
}
