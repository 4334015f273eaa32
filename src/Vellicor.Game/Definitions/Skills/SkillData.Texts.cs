using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game;

/// <summary>The skill in words, line by line. A line that doesn't apply is empty.</summary>
public sealed partial class SkillData
{
    const string NewLine = "\r\n";

    public string GetSkillName() => (uint)skillID < (uint)SkillTable.Kinds.Length ? Locale.Text(SkillTable.Kinds[(int)skillID].Name) : "";

    public string GetShortSkillDescription() => $"{GetCoolTimeString()}    {GetTargetString()}";

    /// <param name="increaseLevel">Ignored: the texts are those of the skill's present level.</param>
    public string GetSkillDescription(int increaseLevel) => GetSkillDescription();

    public string GetSkillDescription()
    {
        string[] lines =
        [
            GetSkillTypeString(), GetLevelString(), GetCoolTimeString(), GetTargetString(), GetTargetingTypeString(), GetDamageString(),
            GetDurationTimeString(), GetDamageTypeString(), GetMaxLevelString(), GetAffectRangeString(), GetDamageInRangeString(),
            GetSkillEffectString(skillEffectType), GetSkillEffectString(skillEffectType2),
        ];
        string[] paragraphs = [GetAdditionEffectString(), GetWhenLevelUpString()];
        return string.Concat([.. Shown(lines).Select(line => line + NewLine), .. Shown(paragraphs).Select(paragraph => NewLine + paragraph + NewLine)]);
    }

    /// <param name="increaseLevel">Ignored: the texts are those of the skill's present level.</param>
    public string GetToolTipSkillDescription(int increaseLevel) => GetToolTipSkillDescription();

    public string GetToolTipSkillDescription()
    {
        string[] lines =
        [
            GetSkillTypeString(), GetLevelString(), GetCoolTimeString(), GetTargetString(), GetTargetingTypeString(), GetDamageString(),
            GetDamageTypeString(), GetMaxLevelString(), GetSkillDurationTimeString(), GetAffectRangeString(), GetDamageInRangeString(),
            GetSkillEffectString(skillEffectType), GetSkillEffectString(skillEffectType2), GetAdditionEffectString(),
        ];
        return string.Join(NewLine, Shown(lines));
    }

    public string GetSkillTypeString() => Line("스킬 종류", Locale.Text(skillType switch
    {
        eSkillType.Passive => "패시브",
        eSkillType.Buff => "버프",
        eSkillType.ActiveDebuff or eSkillType.Debuff => "디버프",
        _ => "액티브",
    }));

    public string GetLevelString()
    {
        int additional = GetAdditionalSkillLevel();
        string text = Line("레벨", GetTotalSkillLevel().ToString());
        return additional == 0 ? text : $"{text}[00FF00](+{additional})[-]";
    }

    public string GetMaxLevelString() => Line("최대 레벨", limitLevel == 0 ? Locale.Text("무제한") : limitLevel.ToString());

    public string GetCoolTimeString() => Line("쿨타임", Seconds(GetJustCoolTime(), digits: 1));

    public string GetTargetString()
    {
        if (targetType == eTargetType.None)
            return "";
        if (IsPenetrationSkill())
            return Line("타켓", Locale.Text("관통"));
        return Line("타켓", targetType == eTargetType.Self ? GetTargetTypeString() : $"{GetTargetTypeString()} {Say("{0}인", GetTargetCount())}");
    }

    public string GetTargetTypeString() => Locale.Text(targetType switch
    {
        eTargetType.Enemy => "적",
        eTargetType.Ally => "아군",
        eTargetType.Self => "자신",
        _ => "",
    });

    /// <summary>Whatever the table has them seek: boons go to the first places, what only weakens falls on anybody, cloud and bomb on the nearest.</summary>
    public string GetTargetingTypeString() => Line("타겟팅", Locale.Text((targetType, targetingType) switch
    {
        (_, eTargetingType.MinHPRatioAlly) => "생명력 비율이 낮은 아군",
        (eTargetType.Ally, _) => "앞줄 아군부터",
        (_, eTargetingType.RandomEnemy) when skillID is not (PoisonCloud or BoomInstall) => "랜덤 타겟",
        (eTargetType.Enemy, _) when damageType == eDamageType.None => "랜덤 타겟",
        (_, eTargetingType.Self) => "자신",
        _ => "가까운 적",
    }));

    /// <summary>The skill must have a hero, whose kind of attack it names.</summary>
    public string GetDamageString()
    {
        if (skillID == MinorHeal)
            return Line("힐량", Say("주문력의 {0}%", GetDamagePercent()));
        bool isBlow = skillType is eSkillType.Active or eSkillType.ActiveStand
            && (buffType == eBuffType.None || skillID is ShieldHit or ThundClap or BlackHole);
        if (!isBlow)
            return "";
        bool isSpell = skillID != ShieldHit && Util.GetUnitClass(hero!.unitID) == eUnitClass.Mage;
        return Line("데미지", Say(isSpell ? "주문력의 {0}%" : "공격력의 {0}%", GetDamagePercent()));
    }

    public string GetDamageTypeString() => damageType switch
    {
        eDamageType.PhysicsDamage => Line("데미지 종류", Locale.Text("물리 데미지")),
        eDamageType.MagicDamage => Line("데미지 종류", Locale.Text("마법 데미지")),
        eDamageType.Heal => Line("데미지 종류", Locale.Text("힐")),
        _ => "",
    };

    public string GetDurationTimeString() => GetDurationTime() != 0f && skillEffectType is
        eSkillEffectType.InvincibleAll or eSkillEffectType.ReduceDamage or eSkillEffectType.AttackSpeedUp or
        eSkillEffectType.AttackDamageReduce or eSkillEffectType.BloodLust or eSkillEffectType.RageOfBlood
            ? Line("지속 시간", Seconds(GetDurationTime(), digits: 2))
            : "";

    public string GetSkillDurationTimeString() => GetDurationTime() != 0f && skillType is eSkillType.Buff or eSkillType.Debuff && skillID != MinorHeal
        ? Line("지속 시간", Seconds(GetDurationTime(), digits: 1))
        : "";

    public string GetAffectRangeString()
    {
        if (affectRange == 0f || !IsAreaShown)
            return "";
        return Line("데미지 반경", $"{Locale.Text(skillID == BlackHole ? "폭발 반경" : "타겟 반경")} {affectRange.ToNumberFormat()}m");
    }

    public string GetDamageInRangeString() => affectRangeDamageFactor == 0f || skillID == Meteo || !IsAreaShown ? ""
        : Line("반경 내 데미지", Say("데미지의 {0}%", (affectRangeDamageFactor * 100f).ToDecimalPointFormat(1)));

    /// <summary>Buffs and debuffs don't tell of an area, but for those that also hurt. What pierces strikes all in its way alike.</summary>
    bool IsAreaShown => !IsPenetrationSkill() && (buffType == eBuffType.None || skillID is ThundClap or BlackHole);

    static IEnumerable<string> Shown(string[] texts) => texts.Where(text => text.Length > 0);

    static string Line(string title, string text) => Phrase.NameAndValue(Locale.Text(title), text);
    static string Say(string text, params ReadOnlySpan<object> values) => Locale.Text(text, values);
    static string Seconds(float time, int digits) => Locale.Text("{0}초", time.ToDecimalPointFormat(digits));
}
