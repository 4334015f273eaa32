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

    /// <summary>
    /// What the next level raises, and by how much: "More damage (+0.5%)". If it raises several things, the damage or healing comes first. Empty if it raises
    /// nothing, because all values have reached their highest.
    /// </summary>
    public string GetGrowthOfNextLevel()
    {
        IEnumerable<string> gains = growthRules.Where(IsGrowthShown).OrderBy(GetOrder).Select(DescribeGain);
        return gains.FirstOrDefault(gain => gain.Length > 0, "");

        static int GetOrder(GrowthRule rule) => rule.increaseType switch
        {
            DamageIncrease or HealAmountIncrease => 0,
            TargetCountIncrease => 2,    // Most levels don't add a target.
            _ => 1,
        };
    }

    /// <summary>Whether the next level raises anything. Shields reach their highest values although their levels have no limit.</summary>
    public bool GrowsAtNextLevel => GetGrowthOfNextLevel().Length > 0;

    /// <summary>Describes what the next level adds to one value. Empty if that value has reached its highest.</summary>
    string DescribeGain(GrowthRule rule)
    {
        if (rule.increaseType == TargetCountIncrease)
            return GetTargetCount() < GetMaxTargetCount() ? GetTextForLevelsPerTarget() : "";
        string gain = GetGainOfNextLevel(rule);
        return gain.Length == 0 ? "" : Phrase.WithNote(Locale.Text(growthTexts[rule.increaseType].Name), gain);
    }

    /// <summary>What the next level adds to a percentage or a duration: "+0.5%", "+0.01 s". Empty if that value has reached its highest.</summary>
    string GetGainOfNextLevel(GrowthRule rule)
    {
        GrowthUnit unit = growthTexts[rule.increaseType].Unit;
        if (unit == GrowthUnit.PercentPerLevel)
            return $"+{Phrase.Percent(GetDamagePercentPerLevel().ToShortestFormat())}";

        var skillAtNextLevel = (SkillData)MemberwiseClone();
        skillAtNextLevel.level++;
        float gain = skillAtNextLevel.GetValueThatGrows(rule) - GetValueThatGrows(rule);
        if (gain <= 0f)
            return "";
        return unit == GrowthUnit.Seconds ? $"+{Locale.Text("{0}초", gain.ToShortestFormat())}" : $"+{Phrase.Percent((gain * 100f).ToShortestFormat())}";
    }

    /// <summary>The value at the present level: a ratio, or a number of seconds.</summary>
    float GetValueThatGrows(GrowthRule rule) => rule.increaseType == SkillDurationTimeIncrease ? GetDurationTime() : GetGrownValue(rule.increaseType);

    string GetTextForLevelsPerTarget() => Locale.Text("{0}레벨당 타겟 수 1 증가", GetRoundedLevelsPerTarget());

    /// <summary>
    /// Whether a kind of growth is shown to the player. The holy shield has a rule for its protection against damage, but only the number of its targets really
    /// grows.
    /// </summary>
    bool IsGrowthShown(GrowthRule rule) => skillID != eSkillID.HolyDefense || rule.increaseType != DamageDecrease;

    /// <summary>Describes how a value grows: what the next level adds, and the highest value that it can reach.</summary>
    string DescribeGrowth(GrowthRule rule)
    {
        (string koreanName, GrowthUnit unit) = growthTexts[rule.increaseType];
        string name = Locale.Text(koreanName);
        return unit switch
        {
            GrowthUnit.PercentPerLevel => Phrase.WithNote(name, GetGainOfNextLevel(rule)),
            GrowthUnit.Percent => AddGain($"{Locale.Text("최대")} {Phrase.Percent(rule.maxValue)}"),
            GrowthUnit.Seconds => AddGain($"{Locale.Text("최대")} {Locale.Text("{0}초", rule.maxValue)}"),
            GrowthUnit.Targets => $"{Phrase.WithNote(name, Locale.Text("최대 {0}인", rule.maxValue))}\r\n    {GetTextForLevelsPerTarget()}",
            _ => name,
        };

        string AddGain(string highestValue)
        {
            string nameAndHighestValue = Phrase.WithNote(name, highestValue);
            string gain = GetGainOfNextLevel(rule);
            return gain.Length == 0 ? nameAndHighestValue : Phrase.NameAndValue(nameAndHighestValue, gain);
        }
    }
}
