using static Vellicor.Game.eLevelUpIncreaseType;

namespace Vellicor.Game;

public sealed partial class SkillData
{
    enum Measure
    {
        None,
        Percent,
        Seconds,
        Targets,
    }

    /// <summary>What grows, in words, and the unit of its highest value, which stands behind.</summary>
    static readonly Dictionary<eLevelUpIncreaseType, (string Label, Measure Measure)> growthWords = new()
    {
        [StunDurationTimeIncrease]                  = ("스턴 지속 시간 증가", Measure.Seconds),
        [DamageIncrease]                            = ("데미지 증가", Measure.None),
        [CoolTimeDecrease]                          = ("쿨타임 감소", Measure.Seconds),
        [TargetCountIncrease]                       = ("타겟수 증가", Measure.Targets),
        [SkillDurationTimeIncrease]                 = ("지속 시간 증가", Measure.Seconds),
        [AttackSpeedIncrease]                       = ("공격 속도 증가", Measure.Percent),
        [MaxHPIncrease]                             = ("최대 HP 증가", Measure.None),
        [DamageDecrease]                            = ("데미지 감소", Measure.Percent),
        [AttackDamageReduce]                        = ("적 공격력 감소", Measure.Percent),
        [HealAmountIncrease]                        = ("힐량 증가", Measure.None),
        [HealAmountPercentIncrease]                 = ("힐량 증가", Measure.Percent),
        [EnemyHitRateReduce]                        = ("적 적중도 감소", Measure.Percent),
        [HPReduceRate]                              = ("HP 감소율", Measure.Percent),
        [DamageReflectRate]                         = ("데미지 감소 및 데미지 반사율", Measure.Percent),
        [HPSteelRate]                               = ("힐량 증가", Measure.Percent),
        [HitCriticalRateIncrease]                   = ("적중, 크리티컬 증가", Measure.Percent),
        [FixedDamage1Increase]                      = ("적의 남은 현재 HP의 고정 피해", Measure.Percent),
        [MagicDamageIncreaseDurationTimeIncrease]   = ("마법 데미지 피해량 증가 지속 시간 증가", Measure.Seconds),
        [EnemyHasteDecreaseDurationTimeIncrease]    = ("적 공격 속도 감소 시간 증가", Measure.Seconds),
        [DefenceAndCoolTimeReduce]                  = ("모든 적군 방어력 감소", Measure.Percent),
        [AttackAndDefenceIncrease]                  = ("모든 아군 공격력, 방어력 증가", Measure.Percent),
    };

    public string GetWhenLevelUpString() =>
        Locale.Text("레벨업 시") + NewLine + string.Join(NewLine, levelUpIncreaseInfoList.Where(Grows).Select(rule => $"- {GetWhenLevelUpTypeString(rule)}"));

    /// <summary>The holy shield covers more comrades, but none of them better.</summary>
    bool Grows(LevelUpIncreaseInfo rule) => (skillID, rule.increaseType) != (eSkillID.HolyDefense, DamageDecrease);

    public string GetWhenLevelUpTypeString(LevelUpIncreaseInfo info)
    {
        if (!growthWords.TryGetValue(info.increaseType, out var words))
            return "";
        string label = Locale.Text(words.Label);
        return words.Measure switch
        {
            Measure.Percent => Phrase.WithNote(label, $"{Locale.Text("최대")} {Phrase.Percent(info.maxValue)}"),
            Measure.Seconds => Phrase.WithNote(label, $"{Locale.Text("최대")} {Locale.Text("{0}초", info.maxValue)}"),
            Measure.Targets => $"{Phrase.WithNote(label, Say("최대 {0}인", info.maxValue))}\r\n    {Say("{0}레벨당 타켓 수 1 증가", GetLevelPerIncreaseTargetCount())}",
            _ => label,
        };
    }
}
