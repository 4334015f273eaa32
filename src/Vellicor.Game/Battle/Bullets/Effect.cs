namespace Vellicor.Game;

/// <summary>What all projectiles or effects with the same picture have in common.</summary>
/// <param name="containerType">The part of a unit to which the effect is attached.</param>
public sealed record Effect(eEffectType effectType, eBulletType bulletType, eEffectContainerType containerType)
{
    /// <summary>Creates the description of a single projectile or effect of this kind.</summary>
    public BulletInfo GetBulletInfo() => new()
    {
        gpt = eGamePrefabType.Effect,
        effectType = effectType,
        bulletType = bulletType,
        containerType = containerType,
    };
}
