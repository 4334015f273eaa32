namespace Vellicor.Game;

/// <summary>An effect, such as a stun, that a bullet puts on every unit that it has damaged.</summary>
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
