namespace Vellicor.Game;

/// <summary>The damage of one hero, or the damage of all heroes on a tab of the damage meter together.</summary>
public sealed class DPSInfo
{
    public long physicsDamage, magicDamage;

    public long totalDamage => SaturatingMath.Add(physicsDamage, magicDamage);

    public void Clear() => physicsDamage = magicDamage = 0;
}
