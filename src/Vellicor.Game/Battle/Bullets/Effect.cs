namespace Vellicor.Game;

/// <summary>What all bullets with the same picture have in common.</summary>
/// <param name="containerType">The part of a unit to which the effect is attached.</param>
public sealed record Effect(eEffectType effectType, eBulletType bulletType, eEffectContainerType containerType)
{
    /// <summary>Creates the description of a single bullet of this kind.</summary>
    public BulletInfo GetBulletInfo() => new()
    {
        prefabType = eGamePrefabType.Effect,
        effectType = effectType,
        bulletType = bulletType,
        containerType = containerType,
    };
}
