using static Vellicor.Game.eLevelUpIncreaseType;

namespace Vellicor.Game;

/// <summary>What the skill does at its level, which includes what the hero's items add.</summary>
public sealed partial class SkillData
{
    const int LevelsForTarget = 100;

    /// <summary>Levels above the first.</summary>
    int RaisedLevels => GetTotalSkillLevel() - 1;

    public bool IsExistLevelUpIncreaseType(eLevelUpIncreaseType type) => RuleFor(type) is not null;

    /// <summary>0 also when the skill has no such rule.</summary>
    public float GetLevelUpIncreaseTypeMaxValue(eLevelUpIncreaseType type) => RuleFor(type)?.maxValue ?? 0f;

    /// <summary>Battles ask all the time, so it allocates nothing.</summary>
    LevelUpIncreaseInfo? RuleFor(eLevelUpIncreaseType type)
    {
        foreach (LevelUpIncreaseInfo rule in levelUpIncreaseInfoList)
            if (rule.increaseType == type)
                return rule;
        return null;
    }

    /// <summary>Multiplies the caster's attack.</summary>
    public float GetDamageFactor()
    {
        if (GetTotalSkillLevel() == 0)
            return 0f;
        if (!IsExistLevelUpIncreaseType(DamageIncrease) && !IsExistLevelUpIncreaseType(HealAmountIncrease))
            return baseDamageFactor;
        float growth = DataManager.GetMainServer() == 1 ? increaseValueFactor : increaseValueFactor * 0.5f;
        return baseDamageFactor + growth * RaisedLevels;
    }

    public long GetDamage() => Util.ToLong(caster!.GetAttack() * GetDamageFactor() * damagePerTarget);

    /// <summary>Of the caster's attack, for each who is struck: by all arrows together, and by a meteor as all in its range are.</summary>
    public int GetDamagePercent() =>
        (int)MathF.Round(GetDamageFactor() * damagePerTarget * bulletCount * (skillID == eSkillID.Meteo ? affectRangeDamageFactor : 1f) * 100f, 1);

    /// <summary>In seconds.</summary>
    public float GetDurationTime()
    {
        if (!IsExistLevelUpIncreaseType(SkillDurationTimeIncrease))
            return durationTime;
        float growth = skillID switch
        {
            eSkillID.Blind => 0.014f,
            eSkillID.GodShield => 0.0121f,
            _ => 0.01f,
        };
        return Math.Clamp(durationTime + RaisedLevels * growth, 0f, GetLevelUpIncreaseTypeMaxValue(SkillDurationTimeIncrease));
    }

    public int GetMaxTargetCount() => (int)GetLevelUpIncreaseTypeMaxValue(TargetCountIncrease);

    public int GetTargetCount()
    {
        if (!IsExistLevelUpIncreaseType(TargetCountIncrease))
            return targetCount;
        int most = GetMaxTargetCount();
        float more = GetTotalSkillLevel() / LevelsPerTarget(most);
        return Math.Clamp(targetCount + (int)MathF.Floor(more), 0, most);
    }

    public int GetLevelPerIncreaseTargetCount() =>
        IsExistLevelUpIncreaseType(TargetCountIncrease) ? (int)MathF.Round(LevelsPerTarget(GetMaxTargetCount())) : 0;

    /// <summary>With a level limit, the targets are spread over the levels. Infinite when there are none to win.</summary>
    float LevelsPerTarget(int most) => limitLevel == 0 ? LevelsForTarget : limitLevel / (float)(most - targetCount);

    public float GetSkillEffectValue() => GetSkillEffectValue(skillEffectType);

    /// <summary>How strong an effect of the skill is. Some grow by a rule; they start from the first effect's value.</summary>
    public float GetSkillEffectValue(eSkillEffectType effect) => effect switch
    {
        eSkillEffectType.Stun when IsExistLevelUpIncreaseType(StunDurationTimeIncrease) => GetLevelUpIncreaseTypeValue(StunDurationTimeIncrease),
        eSkillEffectType.ReduceDamage => GetLevelUpIncreaseTypeValue(DamageDecrease),
        eSkillEffectType.AttackSpeedUp => GetLevelUpIncreaseTypeValue(AttackSpeedIncrease),
        eSkillEffectType.AttackDamageReduce => GetLevelUpIncreaseTypeValue(AttackDamageReduce),
        eSkillEffectType.Chilling => GetLevelUpIncreaseTypeValue(EnemyHasteDecreaseDurationTimeIncrease),
        eSkillEffectType.DotHeal => GetLevelUpIncreaseTypeValue(HealAmountPercentIncrease),
        eSkillEffectType.AllDamageHitRateReduce => GetLevelUpIncreaseTypeValue(EnemyHitRateReduce),
        eSkillEffectType.PoisonCloud => GetLevelUpIncreaseTypeValue(HPReduceRate),
        eSkillEffectType.DamageReflect => GetLevelUpIncreaseTypeValue(DamageReflectRate),
        eSkillEffectType.Gigantic => GetLevelUpIncreaseTypeValue(DamageDecrease),
        eSkillEffectType.HPSteel => GetLevelUpIncreaseTypeValue(HPSteelRate),
        eSkillEffectType.HitCritical => GetLevelUpIncreaseTypeValue(HitCriticalRateIncrease),
        eSkillEffectType.FixedDamage1 => GetLevelUpIncreaseTypeValue(FixedDamage1Increase),
        eSkillEffectType.MagicDamageRateIncrease => GetLevelUpIncreaseTypeValue(MagicDamageIncreaseDurationTimeIncrease),
        eSkillEffectType.DefenceAndCoolTimeReduce => GetLevelUpIncreaseTypeValue(DefenceAndCoolTimeReduce),
        eSkillEffectType.AttackAndDefenceIncrease => GetLevelUpIncreaseTypeValue(AttackAndDefenceIncrease),
        _ => effect == skillEffectType ? skillEffectValue : skillEffectValue2,
    };

    public float GetLevelUpIncreaseTypeValue(eLevelUpIncreaseType type)
    {
        float most = GetLevelUpIncreaseTypeMaxValue(type);
        return type switch
        {
            // In seconds.
            StunDurationTimeIncrease => Math.Clamp(2f + 0.01f * RaisedLevels, 0f, most),
            MagicDamageIncreaseDurationTimeIncrease => Math.Clamp(3f + 0.04f * RaisedLevels, 0f, most),
            EnemyHasteDecreaseDurationTimeIncrease => Math.Clamp(3f + 0.01f * RaisedLevels, 0f, most),
            // Shares.
            FixedDamage1Increase => Math.Clamp(skillEffectValue + 0.0001f * RaisedLevels, 0f, most * 0.01f),
            HPSteelRate when limitLevel != 0 => Math.Clamp(GrownTo(most), 0f, most),
            HPSteelRate => Math.Clamp(skillEffectValue + 0.001f * RaisedLevels, 0f, most == 0f ? float.MaxValue : most * 0.01f),
            // Percentages in the table, shares in battle.
            _ => Math.Clamp(GrownTo(most), 0f, most) * 0.01f,
        };
    }

    /// <summary>Evenly from the first effect's value at level 1 to the highest value at the last level.</summary>
    float GrownTo(float most) => skillEffectValue + RaisedLevels / (float)limitLevel * (most - skillEffectValue);
}
