namespace Vellicor.Game;

/// <summary>What all projectiles and effects of one kind have in common.</summary>
/// <param name="containerType">Where it sits on a unit that bears it.</param>
public sealed record Effect(eEffectType effectType, eBulletType bulletType, eEffectContainerType containerType)
{
    public BulletInfo GetBulletInfo() => new()
    {
        gpt = eGamePrefabType.Effect,
        effectType = effectType,
        bulletType = bulletType,
        containerType = containerType,
    };
}
