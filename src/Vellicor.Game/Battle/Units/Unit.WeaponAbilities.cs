using static Vellicor.Protocol.eItemAbility;

namespace Vellicor.Game;

/// <summary>
/// This part of the class contains the abilities of a hero's weapon. With them, some hits also damage enemies nearby, slow enemies, or pierce the target.
/// </summary>
public abstract partial class Unit
{
    /// <summary>The distance in field units up to which a hit with a splashing or freezing weapon reaches other units.</summary>
    internal const float SplashRange = 1.5f;

    /// <summary>Seconds for which a freezing weapon slows its targets.</summary>
    internal const float ChillSeconds = 3f;

    /// <summary>The cached stats of the unit's hero, or null for a monster.</summary>
    HeroStatCache? statCache;

    public eItemAbility GetWeaponAbility() => statCache?.Weapon?.itemAbility ?? None;
    public int GetWeaponAbilityPercentage() => statCache?.Weapon?.GetItemAbilityPercentage() ?? 0;

    /// <summary>The ratio that the weapon's ability adds to the attack. It is also the ratio of the damage that a splash does.</summary>
    public float GetWeaponAbilityValue() => statCache?.Weapon?.GetItemAbilityRatio() ?? 0f;

    public bool HasPiercingWeapon() => GetWeaponAbility() is Piercing or Piercing2 or Piercing3;
    public bool HasFreezingWeapon() => GetWeaponAbility() is Frozen or Frozen2 or Frozen3;
    public bool HasSplashingWeapon() => GetWeaponAbility() is Splash or Splash2 or Splash3;

    public bool RollsPiercingHit() => HasPiercingWeapon() && RollsAbility();

    /// <summary>Decides by chance whether the next hit slows its target. It never does without a freezing weapon.</summary>
    public bool RollsChillingHit() => HasFreezingWeapon() && RollsAbility();

    /// <summary>Decides by chance whether the next hit also damages the enemies around this unit. It never does without a splashing weapon.</summary>
    public bool RollsSplashHit() => HasSplashingWeapon() && RollsAbility();

    /// <summary>Hits the enemies around this unit with its splashing weapon. They take only a part of the attack.</summary>
    /// <param name="attackedUnit">The enemy that the attack itself has hit.</param>
    internal void SplashOtherEnemies(Unit attackedUnit, long attack)
    {
        float splashRatio = GetWeaponAbilityValue();
        long splashDamage = Util.ToLong(attack * splashRatio);
        foreach (Unit enemy in unitManager.GetEnemiesInRange(this, attackedUnit, curPos, SplashRange))
            enemy.ReceiveHitOrHeal(this, eDamageType.PhysicsDamage, splashDamage);
    }

    internal void AddChillAroundHit(BulletInfo bullet)
    {
        bullet.afterDamageEffect = new AfterDamageEffectInfo
        {
            effectType = eEffectType.IceExplosion,
            skillType = eSkillType.Debuff,
            skillEffectType = eSkillEffectType.Chilling,
            skillEffectValue = GetWeaponAbilityValue(),
            skillEffectDurationTime = ChillSeconds,
        };
        bullet.affectRange = SplashRange;
        bullet.affectRangeDamageFactor = 0f;
    }

    /// <summary>Decides by chance whether the ability of the weapon takes effect this time.</summary>
    bool RollsAbility() => World.Random.Range(0, 100) < GetWeaponAbilityPercentage();
}
