namespace Vellicor.Game;

/// <summary>An effect, such as a stun, for each unit that a bullet damages.</summary>
public sealed class AfterDamageEffectInfo
{
    /// <summary>The effect that is drawn on the unit.</summary>
    public eEffectType effectType;
    public eSkillType skillType;
    public eSkillEffectType skillEffectType;
    public float skillEffectValue;
    /// <summary>The duration in seconds of battle time for a unit without resistance.</summary>
    public float skillEffectDurationTime;
}
