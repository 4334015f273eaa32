using static Vellicor.Game.eLevelUpIncreaseType;

namespace Vellicor.Game;

/// <summary>This part of the class writes the texts that say what grows with the skill's level.</summary>
public sealed partial class SkillData
{
    /// <summary>
    /// The unit of the highest value that a kind of growth can reach. The player reads this value in the skill's description.
    /// </summary>
    enum GrowthUnit
    {
        /// <summary>The value grows without end, so no highest value is shown.</summary>
        None,

        /// <summary>The damage or healing also grows without end. Here, the player reads what each level adds.</summary>
        PercentPerLevel,
        Percent,
        Seconds,
        Targets,
    }

    /// <summary>For each kind of growth, its name and the unit of its highest value.</summary>
    static readonly Dictionary<eLevelUpIncreaseType, (string Name, GrowthUnit Unit)> growthTexts = new()
    {
        [StunDurationTimeIncrease]                  = ("스턴 지속 시간 증가", GrowthUnit.Seconds),
        [DamageIncrease]                            = ("데미지 증가", GrowthUnit.PercentPerLevel),
        [CoolTimeDecrease]                          = ("쿨타임 감소", GrowthUnit.Seconds),
        [TargetCountIncrease]                       = ("타겟 수 증가", GrowthUnit.Targets),
        [SkillDurationTimeIncrease]                 = ("지속 시간 증가", GrowthUnit.Seconds),
        [AttackSpeedIncrease]                       = ("공격 속도 증가", GrowthUnit.Percent),
        [MaxHPIncrease]                             = ("최대 HP 증가", GrowthUnit.None),
        [DamageDecrease]                            = ("데미지 감소", GrowthUnit.Percent),
        [AttackDamageReduce]                        = ("적 공격력 감소", GrowthUnit.Percent),
        [HealAmountIncrease]                        = ("힐량 증가", GrowthUnit.PercentPerLevel),
        [HealAmountPercentIncrease]                 = ("힐량 증가", GrowthUnit.Percent),
        [EnemyHitRateReduce]                        = ("적 적중률 감소", GrowthUnit.Percent),
        [HPReduceRate]                              = ("HP 감소율", GrowthUnit.Percent),
        [DamageReflectRate]                         = ("데미지 감소 및 데미지 반사율", GrowthUnit.Percent),
        [HPSteelRate]                               = ("힐량 증가", GrowthUnit.Percent),
        [HitCriticalRateIncrease]                   = ("적중, 크리티컬 증가", GrowthUnit.Percent),
        [FixedDamage1Increase]                      = ("적의 남은 현재 HP의 고정 피해", GrowthUnit.Percent),
        [MagicDamageIncreaseDurationTimeIncrease]   = ("마법 데미지 피해량 증가 지속 시간 증가", GrowthUnit.Seconds),
        [EnemyHasteDecreaseDurationTimeIncrease]    = ("적 공격 속도 감소 시간 증가", GrowthUnit.Seconds),
        [DefenceAndCoolTimeReduce]                  = ("모든 적군 방어력 감소", GrowthUnit.Percent),
        [AttackAndDefenceIncrease]                  = ("모든 아군 공격력, 방어력 증가", GrowthUnit.Percent),
    };

    public string GetWhenLevelUpString()
    {
        IEnumerable<string> lines = growthRules.Where(IsGrowthShown).Select(rule => $"- {DescribeGrowth(rule)}");
        return Locale.Text("레벨업 시") + NewLine + string.Join(NewLine, lines);
    }

    /// <summary>What the next level raises, in a few words. If it raises several things, the damage or healing comes first.</summary>
    public string GetGrowthOfNextLevel()
    {
        IEnumerable<GrowthRule> shownRules = growthRules.Where(IsGrowthShown);
        GrowthRule? mainRule = shownRules.OrderByDescending(rule => rule.increaseType is DamageIncrease or HealAmountIncrease).FirstOrDefault();
        return mainRule is null ? "" : DescribeGrowth(mainRule).Split("\r\n")[0];
    }

    /// <summary>
    /// Whether a kind of growth is shown to the player. The holy shield has a rule for its protection against damage, but only the number of its targets really
    /// grows.
    /// </summary>
    bool IsGrowthShown(GrowthRule rule) => skillID != eSkillID.HolyDefense || rule.increaseType != DamageDecrease;

    public string DescribeGrowth(GrowthRule rule)
    {
        if (!growthTexts.TryGetValue(rule.increaseType, out var growthText))
            return "";
        string name = Locale.Text(growthText.Name);
        switch (growthText.Unit)
        {
            case GrowthUnit.PercentPerLevel:
                return Phrase.WithNote(name, $"+{Phrase.Percent(GetDamagePercentPerLevel().ToShortestFormat())}");
            case GrowthUnit.Percent:
                return Phrase.WithNote(name, $"{Locale.Text("최대")} {Phrase.Percent(rule.maxValue)}");
            case GrowthUnit.Seconds:
                return Phrase.WithNote(name, $"{Locale.Text("최대")} {Locale.Text("{0}초", rule.maxValue)}");
            case GrowthUnit.Targets:
                string maxText = Phrase.WithNote(name, Locale.Text("최대 {0}인", rule.maxValue));
                string levelsText = Locale.Text("{0}레벨당 타겟 수 1 증가", GetRoundedLevelsPerTarget());
                return $"{maxText}\r\n    {levelsText}";
            default:
                return name;
        }
    }
}
