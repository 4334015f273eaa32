using static Vellicor.Game.eLevelUpIncreaseType;

namespace Vellicor.Game;

/// <summary>
/// This part of the class calculates the skill's damage, duration, targets and effects at its level. The levels that the hero's items add are included.
/// </summary>
public sealed partial class SkillData
{
    /// <summary>The number of levels that add one target, for skills without a level limit.</summary>
    const int LevelsPerTargetWithoutLimit = 100;

    int LevelsAboveFirst => GetTotalSkillLevel() - 1;

    public bool GrowsWithLevel(eLevelUpIncreaseType type) => FindRule(type) is not null;

    /// <summary>The highest value that this kind of growth can reach. 0 when the skill has no growth of this kind, or when the growth has no limit.</summary>
    public float GetMaxOfGrowth(eLevelUpIncreaseType type) => FindRule(type)?.maxValue ?? 0f;

    /// <summary>Finds the rule for one kind of growth. Battles call this all the time, so it has a plain loop that allocates nothing.</summary>
    GrowthRule? FindRule(eLevelUpIncreaseType type)
    {
        foreach (GrowthRule rule in growthRules)
            if (rule.increaseType == type)
                return rule;
        return null;
    }

    /// <summary>The skill's damage or healing as a ratio of the caster's attack.</summary>
    public float GetDamageFactor()
    {
        if (GetTotalSkillLevel() == 0)
            return 0f;
        bool growsDamageOrHealing = GrowsWithLevel(DamageIncrease) || GrowsWithLevel(HealAmountIncrease);
        if (!growsDamageOrHealing)
            return baseDamageFactor;
        return baseDamageFactor + GetDamageFactorGrowth() * LevelsAboveFirst;
    }

    /// <summary>What a level adds to <see cref="GetDamageFactor"/>, for skills whose damage or healing grows.</summary>
    float GetDamageFactorGrowth()
    {
        const float growthRatioOnOtherServers = 0.5f;
        return DataManager.IsFirstMainServer ? damageFactorPerLevel : damageFactorPerLevel * growthRatioOnOtherServers;
    }

    public long GetDamage() => Util.ToLong(caster!.GetAttack() * GetDamageFactor() * damageFactorPerHit);

    /// <summary>
    /// The damage that each target takes, in percent of the caster's attack. For a skill with several arrows, it is the damage of all arrows together.
    /// For a meteor, it is the lower damage of the units within the radius, because no target is hit directly.
    /// </summary>
    public float GetDamagePercent() => GetDamagePercent(GetDamageFactor());

    /// <summary>What a level adds to <see cref="GetDamagePercent()"/>.</summary>
    float GetDamagePercentPerLevel() => GetDamagePercent(GetDamageFactorGrowth());

    float GetDamagePercent(float damageFactor)
    {
        float radiusFactor = skillID == eSkillID.Meteo ? affectRangeDamageFactor : 1f;
        return damageFactor * damageFactorPerHit * bulletCount * radiusFactor * 100f;
    }

    /// <summary>How many seconds the skill lasts.</summary>
    public float GetDurationTime()
    {
        if (!GrowsWithLevel(SkillDurationTimeIncrease))
            return durationTime;
        float secondsPerLevel = skillID switch
        {
            eSkillID.Blind => 0.014f,
            eSkillID.GodShield => 0.0121f,
            _ => 0.01f,
        };
        return Math.Clamp(durationTime + LevelsAboveFirst * secondsPerLevel, 0f, GetMaxOfGrowth(SkillDurationTimeIncrease));
    }

    public int GetMaxTargetCount() => (int)GetMaxOfGrowth(TargetCountIncrease);

    public int GetTargetCount()
    {
        if (!GrowsWithLevel(TargetCountIncrease))
            return targetCount;
        int maxTargetCount = GetMaxTargetCount();
        float additionalTargets = GetTotalSkillLevel() / GetLevelsPerTarget(maxTargetCount);
        return Math.Clamp(targetCount + (int)MathF.Floor(additionalTargets), 0, maxTargetCount);
    }

    /// <summary>How many levels the skill must gain to get one more target, rounded. 0 if the number of its targets doesn't grow with its level.</summary>
    public int GetRoundedLevelsPerTarget()
    {
        if (!GrowsWithLevel(TargetCountIncrease))
            return 0;
        return (int)MathF.Round(GetLevelsPerTarget(GetMaxTargetCount()));
    }

    /// <summary>
    /// The number of levels that add one target. Skills with a level limit get their last target at the last level.
    /// The result is infinite when the skill has all its targets from the start.
    /// </summary>
    float GetLevelsPerTarget(int maxTargetCount)
    {
        if (!HasLevelLimit)
            return LevelsPerTargetWithoutLimit;
        return limitLevel / (float)(maxTargetCount - targetCount);
    }

    public float GetSkillEffectValue() => GetSkillEffectValue(skillEffectType);

    /// <summary>The strength of one effect of the skill at its level: a ratio, a percentage or a number of seconds, depending on the effect.</summary>
    public float GetSkillEffectValue(eSkillEffectType effect) => effect switch
    {
        eSkillEffectType.Stun when GrowsWithLevel(StunDurationTimeIncrease) => GetGrownValue(StunDurationTimeIncrease),
        eSkillEffectType.ReduceDamage => GetGrownValue(DamageDecrease),
        eSkillEffectType.AttackSpeedUp => GetGrownValue(AttackSpeedIncrease),
        eSkillEffectType.AttackDamageReduce => GetGrownValue(AttackDamageReduce),
        eSkillEffectType.Chilling => GetGrownValue(EnemyHasteDecreaseDurationTimeIncrease),
        eSkillEffectType.DotHeal => GetGrownValue(HealAmountPercentIncrease),
        eSkillEffectType.AllDamageHitRateReduce => GetGrownValue(EnemyHitRateReduce),
        eSkillEffectType.PoisonCloud => GetGrownValue(HPReduceRate),
        eSkillEffectType.DamageReflect => GetGrownValue(DamageReflectRate),
        eSkillEffectType.Gigantic => GetGrownValue(DamageDecrease),
        eSkillEffectType.HPSteel => GetGrownValue(HPSteelRate),
        eSkillEffectType.HitCritical => GetGrownValue(HitCriticalRateIncrease),
        eSkillEffectType.FixedDamage1 => GetGrownValue(FixedDamage1Increase),
        eSkillEffectType.MagicDamageRateIncrease => GetGrownValue(MagicDamageIncreaseDurationTimeIncrease),
        eSkillEffectType.DefenceAndCoolTimeReduce => GetGrownValue(DefenceAndCoolTimeReduce),
        eSkillEffectType.AttackAndDefenceIncrease => GetGrownValue(AttackAndDefenceIncrease),
        _ => effect == skillEffectType ? skillEffectValue : skillEffectValue2,
    };

    /// <summary>The value that one of the skill's effects has at the skill's present level.</summary>
    /// <param name="type">The effect, and the rule by which it grows with the level.</param>
    public float GetGrownValue(eLevelUpIncreaseType type)
    {
        bool isDuration = type is StunDurationTimeIncrease or MagicDamageIncreaseDurationTimeIncrease or EnemyHasteDecreaseDurationTimeIncrease;
        float maxValue = GetMaxOfGrowth(type);
        return isDuration ? GetGrownSeconds(type, maxSeconds: maxValue) : GetGrownRatio(type, maxPercent: maxValue);
    }

    float GetGrownSeconds(eLevelUpIncreaseType type, float maxSeconds) => type switch
    {
        StunDurationTimeIncrease => GetValueAtPresentLevel(valueAtLevel1: 2f, growthPerLevel: 0.01f, maxSeconds),
        MagicDamageIncreaseDurationTimeIncrease => GetValueAtPresentLevel(valueAtLevel1: 3f, growthPerLevel: 0.04f, maxSeconds),
        _ => GetValueAtPresentLevel(valueAtLevel1: 3f, growthPerLevel: 0.01f, maxSeconds),
    };

    /// <summary>The strength of an effect at the skill's present level, as a ratio.</summary>
    /// <param name="maxPercent">The highest strength of the effect, in percent.</param>
    float GetGrownRatio(eLevelUpIncreaseType type, float maxPercent)
    {
        if (type == FixedDamage1Increase)
            return GetValueAtPresentLevel(skillEffectValue, growthPerLevel: 0.0001f, maxValue: maxPercent * 0.01f);
        if (type == HPSteelRate)
            return GetHealthStealRatio(maxPercent);
        float grownPercent = Math.Clamp(GetLinearGrowth(growsTowards: maxPercent), 0f, maxPercent);
        return grownPercent * 0.01f;
    }

    float GetValueAtPresentLevel(float valueAtLevel1, float growthPerLevel, float maxValue) =>
        Math.Clamp(valueAtLevel1 + growthPerLevel * LevelsAboveFirst, 0f, maxValue);

    /// <summary>The ratio of the damage that the caster gets as health.</summary>
    /// <param name="maxPercent">The highest percentage; 0 when the ratio grows without end.</param>
    float GetHealthStealRatio(float maxPercent)
    {
        if (HasLevelLimit)
            return Math.Clamp(GetLinearGrowth(growsTowards: maxPercent), 0f, maxPercent);
        float maxRatio = maxPercent == 0f ? float.MaxValue : maxPercent * 0.01f;
        return GetValueAtPresentLevel(skillEffectValue, growthPerLevel: 0.001f, maxRatio);
    }

    /// <summary>A value that grows evenly, from the effect's value at level 1 to the highest value at the last level.</summary>
    float GetLinearGrowth(float growsTowards) => skillEffectValue + LevelsAboveFirst / (float)limitLevel * (growsTowards - skillEffectValue);
}
