using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game;

/// <summary>This part of the class writes the lines of text that describe the skill. A line is empty when the skill has no such value.</summary>
public sealed partial class SkillData
{
    const string NewLine = "\r\n";

    public string GetSkillName()
    {
        int index = (int)skillID;
        bool isInTable = index >= 0 && index < SkillTable.Basics.Length;
        return isInTable ? Locale.Text(SkillTable.Basics[index].Name) : "";
    }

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
        string lineText = string.Concat(SkipEmpty(lines).Select(line => line + NewLine));
        string paragraphText = string.Concat(SkipEmpty(paragraphs).Select(paragraph => NewLine + paragraph + NewLine));
        return lineText + paragraphText;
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
        return string.Join(NewLine, SkipEmpty(lines));
    }

    public string GetSkillTypeString() => FormatLine("스킬 종류", Locale.Text(skillType switch
    {
        eSkillType.Passive => "패시브",
        eSkillType.Buff => "버프",
        eSkillType.ActiveDebuff or eSkillType.Debuff => "디버프",
        _ => "액티브",
    }));

    public string GetLevelString()
    {
        int additionalLevel = GetAdditionalSkillLevel();
        string text = FormatLine("레벨", GetTotalSkillLevel().ToString());
        return additionalLevel == 0 ? text : $"{text}[00FF00](+{additionalLevel})[-]";
    }

    public string GetMaxLevelString() => FormatLine("최대 레벨", HasLevelLimit ? limitLevel.ToString() : Locale.Text("무제한"));

    public string GetCoolTimeString() => FormatLine("쿨타임", FormatSeconds(GetCoolTimeOutsideBattle()));

    public string GetTargetString()
    {
        if (targetType == eTargetType.None)
            return "";
        if (IsPiercing())
            return FormatLine("타겟", Locale.Text("관통"));
        if (targetType == eTargetType.Self)
            return FormatLine("타겟", GetTargetTypeString());
        string countText = Locale.Text("{0}인", GetTargetCount());
        return FormatLine("타겟", $"{GetTargetTypeString()} {countText}");
    }

    public string GetTargetTypeString() => Locale.Text(targetType switch
    {
        eTargetType.Enemy => "적",
        eTargetType.Ally => "아군",
        eTargetType.Self => "자신",
        _ => "",
    });

    /// <summary>Says how the skill really chooses its targets. For some skills that differs from their <see cref="targetingType"/>.</summary>
    public string GetTargetingTypeString() => FormatLine("타겟팅", Locale.Text(GetTargetingText()));

    string GetTargetingText()
    {
        bool isForAllies = targetType == eTargetType.Ally;
        return isForAllies ? GetTextForChosenAllies() : GetTextForChosenEnemies();
    }

    string GetTextForChosenAllies()
    {
        const string weakestAllies = "생명력 비율이 낮은 아군";
        const string alliesInFrontFirst = "앞줄 아군부터";
        return targetingType == eTargetingType.MinHPRatioAlly ? weakestAllies : alliesInFrontFirst;
    }

    /// <summary>Says whom the skill affects: random enemies, the nearest enemies, or the caster alone. Skills for allies have another text.</summary>
    string GetTextForChosenEnemies()
    {
        const string randomEnemies = "랜덤 타겟";
        const string nearestEnemies = "가까운 적";
        const string casterAlone = "자신";

        bool onlyWeakensEnemies = targetType == eTargetType.Enemy && damageType == eDamageType.None;
        if (onlyWeakensEnemies)
            return randomEnemies;
        return targetingType switch
        {
            eTargetingType.RandomEnemy => randomEnemies,
            eTargetingType.Self => casterAlone,
            _ => nearestEnemies,
        };
    }

    /// <summary>Says how strong the skill's damage or healing is. It can only be called for the skill of a hero.</summary>
    public string GetDamageString()
    {
        if (skillID == MinorHeal)
            return FormatLine("힐량", Locale.Text("주문력의 {0}%", GetDamagePercent().ToShortestFormat()));

        bool isAttack = skillType is eSkillType.Active or eSkillType.ActiveStand;
        bool isBuffOrDebuff = buffType != eBuffType.None;
        bool isDebuffWithDamage = skillID is ShieldHit or ThundClap or BlackHole;
        bool hasDamage = !isBuffOrDebuff || isDebuffWithDamage;
        if (!isAttack || !hasDamage)
            return "";
        Hero owner = hero!;
        bool isSpell = Util.GetUnitClass(owner.unitID) == eUnitClass.Mage;
        return FormatLine("데미지", Locale.Text(isSpell ? "주문력의 {0}%" : "공격력의 {0}%", GetDamagePercent().ToShortestFormat()));
    }

    public string GetDamageTypeString() => damageType switch
    {
        eDamageType.PhysicsDamage => FormatLine("데미지 종류", Locale.Text("물리 데미지")),
        eDamageType.MagicDamage => FormatLine("데미지 종류", Locale.Text("마법 데미지")),
        eDamageType.Heal => FormatLine("데미지 종류", Locale.Text("힐")),
        _ => "",
    };

    /// <summary>The duration of the skill's effect, for those effects whose own text doesn't contain it.</summary>
    public string GetDurationTimeString()
    {
        bool needsDurationLine = skillEffectType is eSkillEffectType.InvincibleAll or eSkillEffectType.ReduceDamage
            or eSkillEffectType.AttackSpeedUp or eSkillEffectType.AttackDamageReduce
            or eSkillEffectType.BloodLust or eSkillEffectType.RageOfBlood;
        if (!needsDurationLine || GetDurationTime() == 0f)
            return "";
        return FormatLine("지속 시간", FormatSeconds(GetDurationTime()));
    }

    /// <summary>The duration of a buff or debuff.</summary>
    public string GetSkillDurationTimeString()
    {
        bool isBuff = skillType is eSkillType.Buff or eSkillType.Debuff;
        if (!isBuff || skillID == MinorHeal || GetDurationTime() == 0f)
            return "";
        return FormatLine("지속 시간", FormatSeconds(GetDurationTime()));
    }

    public string GetAffectRangeString()
    {
        if (!HasDamageRadius)
            return "";
        string radiusName = Locale.Text(skillID == BlackHole ? "폭발 반경" : "타겟 반경");
        return FormatLine("데미지 반경", $"{radiusName} {Locale.Text("{0}m@거리", affectRange.ToNumberFormat())}");
    }

    public string GetDamageInRangeString()
    {
        if (affectRangeDamageFactor == 0f || skillID == Meteo || !IsAreaShown)
            return "";
        string percent = (affectRangeDamageFactor * 100f).ToShortestFormat();
        return FormatLine("반경 내 데미지", Locale.Text("데미지의 {0}%", percent));
    }

    /// <summary>Whether the skill also hits enemies around its target.</summary>
    public bool HasDamageRadius => affectRange > 0f && IsAreaShown;

    /// <summary>
    /// Whether the texts mention the area in which the skill causes damage. Most buffs and debuffs cause none,
    /// and piercing projectiles hit every enemy in their path with full strength.
    /// </summary>
    bool IsAreaShown => !IsPiercing() && (buffType == eBuffType.None || skillID is ThundClap or BlackHole);

    static IEnumerable<string> SkipEmpty(string[] texts) => texts.Where(text => text.Length > 0);

    /// <summary>Formats a line such as "Level: 5".</summary>
    static string FormatLine(string title, string text) => Phrase.NameAndValue(Locale.Text(title), text);

    static string FormatSeconds(float time) => Locale.Text("{0}초", time.ToShortestFormat());
}
