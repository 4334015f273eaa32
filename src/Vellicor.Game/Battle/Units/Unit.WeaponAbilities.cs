using static Vellicor.Protocol.eItemAbility;

namespace Vellicor.Game;

/// <summary>A hero's weapon can make hits splash, freeze or pierce now and then.</summary>
public abstract partial class Unit
{
    /// <summary>How far a splash reaches, and the cold of a freezing weapon.</summary>
    internal const float SplashRange = 1.5f;

    /// <summary>Seconds for which a freezing weapon slows its targets.</summary>
    internal const float FreezeSeconds = 3f;

    /// <summary>None for monsters.</summary>
    HeroStatCache? statCache;

    public eItemAbility GetWeaponAbility() => statCache?.Weapon?.GetItemAbility() ?? None;
    public int GetWeaponAbilityPercentage() => statCache?.Weapon?.GetItemAbilityValuePercentage() ?? 0;

    /// <summary>What the weapon's ability adds to the attack, and the share of the attack that splashes.</summary>
    public float GetWeaponAbilityValue() => statCache?.Weapon?.GetItemAbilityValueFactor() ?? 0f;

    public bool IsAbilityPiercing() => GetWeaponAbility() is Piercing or Piercing2 or Piercing3;
    public bool IsAbilityFrozen() => GetWeaponAbility() is Frozen or Frozen2 or Frozen3;
    public bool IsAbilitySplash() => GetWeaponAbility() is Splash or Splash2 or Splash3;

    public bool CanFirePiercing() => IsAbilityPiercing() && IsAbilityLucky();
    public bool CanFireFrozen() => IsAbilityFrozen() && IsAbilityLucky();
    public bool CanFireSplash() => IsAbilitySplash() && IsAbilityLucky();

    /// <summary>What the unit fires also chills all round the target.</summary>
    internal void AddChillingSplash(BulletInfo bi)
    {
        bi.afterDamageEffect = new AfterDamageEffectInfo
        {
            effectType = eEffectType.IceExplosion,
            skillType = eSkillType.Debuff,
            skillEffectType = eSkillEffectType.Chilling,
            skillEffectValue = GetWeaponAbilityValue(),
            skillEffectDurationTime = FreezeSeconds,
        };
        (bi.affectRange, bi.affectRangeDamageFactor) = (SplashRange, 0f);
    }

    bool IsAbilityLucky() => World.Random.Range(0, 100) < GetWeaponAbilityPercentage();
}
