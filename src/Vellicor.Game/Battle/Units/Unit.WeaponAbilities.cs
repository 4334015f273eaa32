using static Vellicor.Protocol.eItemAbility;

namespace Vellicor.Game;

/// <summary>Lets some hits of a hero hurt neighbours, chill or pierce, depending on the ability of its weapon.</summary>
public abstract partial class Unit
{
    /// <summary>The distance in field units up to which a hit with a splashing or freezing weapon reaches other units.</summary>
    internal const float SplashRange = 1.5f;

    /// <summary>Seconds for which a freezing weapon slows its targets.</summary>
    internal const float ChillSeconds = 3f;

    /// <summary>The stats of the unit's hero. Monsters have none.</summary>
    HeroStatCache? statCache;

    public eItemAbility GetWeaponAbility() => statCache?.Weapon?.GetItemAbility() ?? None;
    public int GetWeaponAbilityPercentage() => statCache?.Weapon?.GetItemAbilityValuePercentage() ?? 0;

    /// <summary>The ratio that the weapon's ability adds to the attack. It is also the ratio of the damage that a splash does.</summary>
    public float GetWeaponAbilityValue() => statCache?.Weapon?.GetItemAbilityValueFactor() ?? 0f;

    public bool IsAbilityPiercing() => GetWeaponAbility() is Piercing or Piercing2 or Piercing3;
    public bool IsAbilityFrozen() => GetWeaponAbility() is Frozen or Frozen2 or Frozen3;
    public bool IsAbilitySplash() => GetWeaponAbility() is Splash or Splash2 or Splash3;

    // Whether the next hit pierces, chills or splashes. If the weapon has the ability, chance decides anew in each call.
    public bool RollsPiercingHit() => IsAbilityPiercing() && IsAbilityTriggered();
    public bool RollsChillingHit() => IsAbilityFrozen() && IsAbilityTriggered();
    public bool RollsSplashHit() => IsAbilitySplash() && IsAbilityTriggered();

    /// <summary>Lets a projectile or an effect chill its target and the units around it.</summary>
    internal void AddChillingSplash(BulletInfo projectile)
    {
        projectile.afterDamageEffect = new AfterDamageEffectInfo
        {
            effectType = eEffectType.IceExplosion,
            skillType = eSkillType.Debuff,
            skillEffectType = eSkillEffectType.Chilling,
            skillEffectValue = GetWeaponAbilityValue(),
            skillEffectDurationTime = ChillSeconds,
        };
        projectile.affectRange = SplashRange;
        projectile.affectRangeDamageFactor = 0f;
    }

    /// <summary>Decides by chance whether the ability of the weapon works this time.</summary>
    bool IsAbilityTriggered() => World.Random.Range(0, 100) < GetWeaponAbilityPercentage();
}
