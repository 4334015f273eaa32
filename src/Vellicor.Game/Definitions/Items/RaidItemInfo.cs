namespace Vellicor.Game;

/// <summary>What has been rolled for a raid item.</summary>
public sealed class RaidItemInfo
{
    public eItemSpecialAbility itemSpecialAbility;
    /// <summary>The bonus on attack and stamina in percent.</summary>
    public int randomSeed;
    /// <summary>The value of the special ability.</summary>
    public int randomSeed2;
}
