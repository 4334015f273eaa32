namespace Vellicor.Game;

/// <summary>What a projectile leaves on every unit that it damages.</summary>
public sealed class AfterDamageEffectInfo
{
    public eEffectType effectType;
    public eSkillType skillType;
    public eSkillEffectType skillEffectType;
    public float skillEffectValue;
    /// <summary>Seconds, before the unit's resistance.</summary>
    public float skillEffectDurationTime;
}
