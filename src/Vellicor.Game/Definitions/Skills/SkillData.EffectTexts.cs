/*
 * Builds the Korean-keyed effect paragraphs of a skill description by passing them through
 * Locale.Text. GetSkillEffectString puts a heading before the text that DescribeEffect picks,
 * while GetAdditionEffectString lays out the ice explosion as a list of effect and duration.
 * Longer texts have their own helpers, and AddDuration appends what DescribeEffectDuration
 * returns. The numbers are read from the skill's current fields and getters and nothing is stored,
 * so a text holds only for the level and values at the moment of the call.
 */
using static Vellicor.Protocol.eSkillID;
using EffectType = Vellicor.Game.eSkillEffectType;

namespace Vellicor.Game;

/// <summary>This part of the class writes the texts that describe the effects of the skill. They are empty when the skill has no such effect.</summary>
public sealed partial class SkillData
{
    /// <summary>
    /// Joins a heading and the effect's text. The line break between them comes from
    /// DescribeEffect, whose texts start with one, except that of Chilling.
    /// </summary>
    public string GetSkillEffectString(EffectType effect)
    {
        // The ice explosion gets its text from GetAdditionEffectString, so returning it here too
        // would show the effect twice.
        bool isWrittenAsAdditionEffect = skillID == IceExplosion;
        if (effect == EffectType.None || isWrittenAsAdditionEffect)
            return "";
        // Decides only which heading is shown; the effect's own text is the same either way.
        bool isBuff = skillID is GodShield or HolyDefense or Clean or BloodLust or DotHeal;
        string title = Locale.Text(isBuff ? "버프 효과" : "스킬 효과");
        string text = $"{title} {DescribeEffect(effect)}";
        bool hasEmptyLineBefore = skillID == ShieldHit;
        return hasEmptyLineBefore ? NewLine + text : text;
    }

    /// <summary>
    /// The paragraph with the additional effect of the ice explosion. All other skills list their effects in <see cref="GetSkillEffectString"/>.
    /// </summary>
    public string GetAdditionEffectString()
    {
        if (skillID != IceExplosion)
            return "";
        // The dashes and line breaks are supplied here, so this layout needs an effect text
        // without its own. Among the texts of DescribeEffect, that of Chilling is written this
        // way.
        return $"{Locale.Text("추가 효과")}\r\n    - {DescribeEffect(skillEffectType)}\r\n    - {DescribeEffectDuration()}";
    }

    public string DescribeEffectDuration()
    {
        // A value of 0 gives no line at all, even for the two effects whose seconds come from
        // GetDurationTime. With a value of 2.5, a stun reads 2.5 seconds; InvincibleAll with value
        // 1 and a skill duration of 5 reads 5 seconds.
        float effectValue = GetSkillEffectValue();
        if (skillEffectType == EffectType.None || effectValue == 0f)
            return "";

        // These two effects last as long as the skill. For others, such as a stun, the value of the effect is its duration.
        bool isValueItsDuration = skillEffectType is not (EffectType.InvincibleAll or EffectType.AttackSpeedUp);
        float effectSeconds = isValueItsDuration ? effectValue : GetDurationTime();
        return FormatLine("지속 시간", FormatSeconds(effectSeconds));
    }

    /// <summary>
    /// The parameter only selects the sentence. The numbers come from this skill's own fields,
    /// whichever effect is passed.
    /// </summary>
    public string DescribeEffect(EffectType effect)
    {
        // For values kept as ratios: 0.25 becomes "25". Texts that use secondValue or an unscaled
        // value expect a number that is already a percentage, so a new case must pick the form in
        // which its value is stored.
        string percent = (GetSkillEffectValue() * 100f).ToShortestFormat();
        string secondValue = GetSkillEffectValue(skillEffectType2).ToShortestFormat();
        // The skill's duration from GetDurationTime, which can grow with the level. It is distinct
        // from effectDuration below, which is the effect's own duration field.
        string duration = GetDurationTime().ToShortestFormat();
        string effectDuration = skillEffectDurationTime.ToShortestFormat();
        return effect switch
        {
            EffectType.Stun => AddDuration(Locale.Text("\r\n - 스턴")),
            EffectType.InvincibleAll => Locale.Text("\r\n - 모든 데미지 무시"),
            EffectType.InvinciblePhysics => Locale.Text("\r\n - 물리 데미지 무시"),
            EffectType.InvincibleMagic => Locale.Text("\r\n - 마법 데미지 무시"),
            EffectType.ReduceDamage => Locale.Text("\r\n - 데미지 {0}% 감소", skillEffectValue.ToShortestFormat()),    // This effect has the same strength at every level.
            EffectType.AttackSpeedUp => Locale.Text("\r\n - 공격 속도 {0}% 증가", percent),
            EffectType.AttackDamageReduce => Locale.Text("\r\n - 공격력 {0}% 감소", percent),
            EffectType.Chilling => Locale.Text("적 공격 속도 {0}% 감소", (skillEffectValue * 100f).ToShortestFormat()),
            EffectType.Clean => Locale.Text("\r\n - 적중, 크리티컬 확률 {0}% 증가", percent),
            EffectType.BloodLust => Locale.Text("\r\n - 공격 속도 {0}% 증가, 쿨타임 {0}% 감소", percent),
            EffectType.DotHeal => Locale.Text("\r\n - {1}초에 걸쳐 체력의 {0}%를 회복", percent, duration),
            EffectType.Blessing => Locale.Text("\r\n - {0} 반경 {1}m 내 아군들을 {2}초에 걸쳐 \r\n    초당 체력의 {3}%를 회복", GetSkillName(), affectRange, duration, percent),
            EffectType.AllDamageHitRateReduce => Locale.Text("\r\n - {0}초 동안 연막 활성화\r\n - 연막 안 아군 공격 시 적 적중률 {1}% 감소", duration, percent),
            EffectType.PoisonCloud => Locale.Text("\r\n - {0}초 동안 독구름 활성화\r\n - 독구름 효과 반경 {1}m 내 \r\n    적 초당 현재 HP {2}% 감소\r\n    (마법 방어력만큼 차감)", duration, affectRange, percent),
            EffectType.DamageReflect => Locale.Text("\r\n - {0}초 동안 {1} 활성화\r\n - 받는 데미지 {2}% 감소 및 \r\n    물리 데미지 {2}% 반사\r\n    (적 마법 방어력만큼 차감)", duration, GetSkillName(), percent),
            EffectType.RageOfBlood => DescribeRageOfBlood(duration, percent),
            EffectType.Gigantic => DescribeGigantic(duration, percent),
            EffectType.HPSteel => Locale.Text("\r\n - 입힌 데미지의 {0}%만큼 생명력 회복", percent),
            EffectType.LastHit => Locale.Text("\r\n - 생명력 {0}% 이하인 적 공격 시 2배 데미지", percent),
            EffectType.HitCritical => Locale.Text("\r\n - {0}초 동안 {1} 활성화\r\n - 적중, 크리티컬 확률 {2}% 증가", duration, GetSkillName(), percent),
            EffectType.IgnoreArmor => Locale.Text("\r\n - 적의 방어력 {0}% 무시", percent),
            EffectType.FixedDamage1 => Locale.Text("\r\n - 적의 남은 현재 HP의 {0}% 고정 피해", percent),
            EffectType.HitRateReduce => Locale.Text("\r\n - {0}초 동안 적 적중률 {1}% 감소", duration, secondValue),
            EffectType.ToughRateReduce => Locale.Text("\r\n - {0}초 동안 적 강인함 {1}% 감소", duration, secondValue),
            EffectType.HealEffectRateReduce => Locale.Text("\r\n - {0}초 동안 적 치유 효과 {1}% 감소", effectDuration, GetSkillEffectValue().ToShortestFormat()),
            EffectType.MagicDamageRateIncrease => DescribeMagicDamageIncrease(),
            EffectType.DefenceAndCoolTimeReduce => Locale.Text("\r\n - {0}초 동안 모든 적 방어력 {1}% 감소", duration, percent),
            EffectType.InterruptSkillCasting => Locale.Text("\r\n - 타겟 반경 {0}m 내 모든 적들에게 데미지, 피해 입은 적 최대 {1}초간 스킬 시전 방해", affectRange, duration),
            EffectType.AttackAndDefenceIncrease => DescribeAttackAndDefenceIncrease(duration, percent),
            EffectType.FireHorse => Locale.Text("\r\n - 피해 입은 적 {0}초간 스턴", effectDuration),
            _ => "",
        };
    }

    /// <summary>
    /// The healing share comes from Unit rather than from this skill, so it is the same at every
    /// skill level. Only the duration and the critical chance are the skill's.
    /// </summary>
    string DescribeRageOfBlood(string duration, string percent)
    {
        string healPercent = (100f * Unit.RageHealRatio).ToShortestFormat();
        return Locale.Text("\r\n - {0}초 동안 {1} 활성화\r\n - 크리티컬 확률 {2}% 증가\r\n - 물리 공격 시 데미지의 {3}%\r\n    생명력으로 회복",
            duration, GetSkillName(), percent, healPercent);
    }

    /// <summary>
    /// One percentage serves both lines: the gain in toughness and the reduction of damage.
    /// </summary>
    static string DescribeGigantic(string duration, string percent)
    {
        string toughnessText = Locale.Text("\r\n - {0}초 동안 강인함 {1}% 증가", duration, percent);
        string damageText = Phrase.NameAndValue(Locale.Text("데미지 감소"), Phrase.Percent(percent));
        return $"{toughnessText}\r\n - {damageText}";
    }

    /// <summary>
    /// The strength is skillEffectValue, written unscaled, so 20 reads as 20 %. The seconds in the
    /// second line come from GetSkillEffectValue by way of AddDuration, which lets the duration
    /// differ from the strength.
    /// </summary>
    string DescribeMagicDamageIncrease()
    {
        string effectName = Locale.Text("마법 데미지 피해량 증가");
        string strengthText = Phrase.NameAndValue(effectName, Phrase.Percent(skillEffectValue));
        return $"\r\n - {strengthText}\r\n - {AddDuration(effectName)}";
    }

    static string DescribeAttackAndDefenceIncrease(string duration, string percent)
    {
        string statsText = Locale.Text("\r\n - {0}초 동안 모든 아군 공격력 {1}% 및 방어력 {1}% 증가", duration, percent);
        // The constant is the share of a stun that remains, so the text needs its complement: 0.75
        // gives a reduction of 25 %.
        string stunReduction = (100f * (1f - Unit.StunRatioAfterShout)).ToShortestFormat();
        return Phrase.List(statsText, Locale.Text("스턴 지속 시간 {0}% 감소", stunReduction));
    }

    /// <summary>Adds how long the effect lasts to the text that describes it.</summary>
    string AddDuration(string effectText)
    {
        // Without a duration, the text is returned unchanged, so that no separator is left at its
        // end.
        string durationText = DescribeEffectDuration();
        return durationText.Length == 0 ? effectText : Locale.Text("{0} {1}@지속 시간", effectText, durationText);
    }
}
