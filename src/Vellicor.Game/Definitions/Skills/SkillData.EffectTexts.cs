using static Vellicor.Protocol.eSkillID;
using Does = Vellicor.Game.eSkillEffectType;

namespace Vellicor.Game;

public sealed partial class SkillData
{
    public string GetSkillEffectString(eSkillEffectType effect)
    {
        if (effect == Does.None || skillID == IceExplosion)
            return "";
        bool isBuff = skillID is GodShield or HolyDefense or Clean or BloodLust or DotHeal;
        string text = $"{Locale.Text(isBuff ? "버프 효과" : "스킬 효과")} {GetSkillEffectTypeString(effect)}";
        return skillID == ShieldHit ? NewLine + text : text;
    }

    /// <summary>Only the ice explosion lists its effect below the others.</summary>
    public string GetAdditionEffectString() => skillID != IceExplosion ? ""
        : $"{Locale.Text("추가 효과")}\r\n    - {GetSkillEffectTypeString(skillEffectType)}\r\n    - {GetSkillEffectDurationTimeString()}";

    public string GetSkillEffectDurationTimeString()
    {
        float strength = GetSkillEffectValue();
        if (skillEffectType == Does.None || strength == 0f)
            return "";
        // Of a stun, the strength is its time.
        return Line("지속 시간", Seconds(skillEffectType is Does.InvincibleAll or Does.AttackSpeedUp ? GetDurationTime() : strength, digits: 1));
    }

    /// <summary>A second effect shows the first one's strength, but for two that have their own.</summary>
    public string GetSkillEffectTypeString(eSkillEffectType effect)
    {
        string share = (GetSkillEffectValue() * 100f).ToDecimalPointFormat(1);
        string own = GetSkillEffectValue(skillEffectType2).ToDecimalPointFormat(1);
        string time = GetDurationTime().ToDecimalPointFormat(1);
        string effectTime = skillEffectDurationTime.ToDecimalPointFormat(1);
        return effect switch
        {
            Does.Stun => WithTime(Locale.Text("\r\n - 스턴")),
            Does.InvincibleAll => Locale.Text("\r\n - 모든 데미지 무시"),
            Does.InvinciblePhysics => Locale.Text("\r\n - 물리 데미지 무시"),
            Does.InvincibleMagic => Locale.Text("\r\n - 마법 데미지 무시"),
            Does.ReduceDamage => Say("\r\n - 데미지 {0}% 감소", skillEffectValue.ToDecimalPointFormat(1)),    // As much at every level.
            Does.AttackSpeedUp => Say("\r\n - 공격 속도 {0}% 증가", share),
            Does.AttackDamageReduce => Say("\r\n - 공격력 {0}% 감소", share),
            Does.Chilling => Say("적 공격 속도 {0}% 감소", (skillEffectValue * 100f).ToDecimalPointFormat(1)),
            Does.Clean => Say("\r\n - 적중, 크리티컬율 {0}% 증가", share),
            Does.BloodLust => Say("\r\n - 공격 속도 {0}% 증가, 쿨타임 {0}% 감소", share),
            Does.DotHeal => Say("\r\n - {1}초에 걸쳐 체력의 {0}%를 회복", share, time),
            Does.Blessing => Say("\r\n - {0} 반경 {1}m내 아군들을 {2}초에 걸쳐 \r\n    초당 체력의 {3}%를 회복", GetSkillName(), affectRange, time, share),
            Does.AllDamageHitRateReduce => Say("\r\n - {0}초 동안 연막 활성화\r\n - 연막 안 아군 공격 시 적 적중도 {1}% 감소", time, share),
            Does.PoisonCloud => Say("\r\n - {0}초 동안 독구름 활성화\r\n - 독구름 효과 반경 {1}m내 \r\n    적 초당 현재 HP {2}% 감소\r\n    (마법 방어력만큼 차감)", time, affectRange, share),
            Does.DamageReflect => Say("\r\n - {0}초 동안 {1} 활성화\r\n - 받는 데미지 {2}% 감소 및 \r\n    물리 데미지 {2}% 반사\r\n    (적 마법 방어력만큼 차감)", time, GetSkillName(), share),
            Does.RageOfBlood => Say("\r\n - {0}초 동안 {1} 활성화\r\n - 크리티컬 확률 {2}% 증가\r\n - 물리 공격 시 데미지의 {3}%\r\n    생명력으로 회복", time, GetSkillName(), share, (100f * Unit.RageHealRatio).ToDecimalPointFormat(1)),
            Does.Gigantic => $"{Say("\r\n - {0}초 동안 강인함 {1}% 증가", time, share)}\r\n - {Phrase.NameAndValue(Locale.Text("데미지 감소"), Phrase.Percent(share))}",
            Does.HPSteel => Say("\r\n - 입힌 데미지의 {0}%만큼 생명력 회복", share),
            Does.LastHit => Say("\r\n - 생명력 {0}% 이하인 적 공격 시 2배 데미지", share),
            Does.HitCritical => Say("\r\n - {0}초 동안 {1} 활성화\r\n - 적중, 크리티컬율 {2}% 증가", time, GetSkillName(), share),
            Does.IgnoreArmor => Say("\r\n - 적의 방어력 {0}% 무시", share),
            Does.FixedDamage1 => Say("\r\n - 적의 남은 현재 HP의 {0}% 고정 피해", share),
            Does.HitRateReduce => Say("\r\n - {0}초 동안 적 적중도 {1}% 감소", time, own),
            Does.ToughRateReduce => Say("\r\n - {0}초 동안 적 강인함 {1}% 감소", time, own),
            Does.HealEffectRateReduce => Say("\r\n - {0}초 동안 적 치유 효과 {1}% 감소", effectTime, GetSkillEffectValue().ToDecimalPointFormat(1)),
            Does.MagicDamageRateIncrease => $"\r\n - {Phrase.NameAndValue(Locale.Text("마법 데미지 피해량 증가"), Phrase.Percent(skillEffectValue))}\r\n - {WithTime(Locale.Text("마법 데미지 피해량 증가"))}",
            Does.DefenceAndCoolTimeReduce => Say("\r\n - {0}초 동안 모든 적 방어력 {1}% 감소", time, share),
            Does.InterruptSkillCasting => Say("\r\n - 타겟 반경 {0}m내 모든 적들에게 데미지, 피해 입은 적 최대 {1}초간 스킬 시전 방해", affectRange, time),
            Does.AttackAndDefenceIncrease => Phrase.List(Say("\r\n - {0}초 동안 모든 아군 공격력 {1}% 및 방어력 {1}% 증가", time, share), Locale.Text("스턴 지속 시간 {0}% 감소", (100f * (1f - Unit.StunRatioAfterShout)).ToDecimalPointFormat(1))),
            Does.FirseHorse => Say("\r\n - 피해 입은 적 {0}초간 스턴", effectTime),
            _ => "",
        };
    }

    string WithTime(string effect) => GetSkillEffectDurationTimeString() is { Length: > 0 } time ? Locale.Text("{0} {1}@지속 시간", effect, time) : effect;
}
