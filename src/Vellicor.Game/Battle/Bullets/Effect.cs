namespace Vellicor.Game;

/// <summary>What all projectiles and effects of one kind have in common.</summary>
[NotYet]
public sealed class Effect
{
    public eEffectType effectType;
    public eBulletType bulletType = eBulletType.Direct;
    public eEffectContainerType containerType = eEffectContainerType.Body;

    public BulletInfo GetBulletInfo() => new()
    {
        gpt = eGamePrefabType.Effect,
        effectType = effectType,
        bulletType = bulletType,
        containerType = containerType,
    };
}
