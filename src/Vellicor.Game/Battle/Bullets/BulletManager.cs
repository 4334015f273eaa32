namespace Vellicor.Game;

/// <summary>Fires, steps and ends all projectiles and effects of the battle.</summary>
[NotYet]
public sealed class BulletManager : SingletonMono_Destroyable<BulletManager>
{
    public void Init() { }
    public void BattleUpdate() { }

    /// <summary>Fires copies; the caller may use the record again.</summary>
    public void CreateBullet(BulletInfo bi) { }

    public void DestroyAll() { }
    public void DestroyGroundEffect() { }

    /// <summary>The value of an area of the unit's own team that covers it, or 0.</summary>
    public float GetEffectAreaValue(Unit unit, eSkillEffectType effectType) => 0f;

    /// <summary>Ends all that is attached to the unit.</summary>
    public void RemoveBullet(Unit owner) { }

    /// <summary>Ends one harmful effect that lies on the unit.</summary>
    public void RemoveDebuff(Unit unit) { }

    public void RemoveBullet(Unit owner, eEffectType effectType) { }
}
