namespace Vellicor.Game;

[NotYet]
public static class EffectManager
{
    public static Effect GetEffect(eEffectType effectType) => new() { effectType = effectType };
}
