using static Vellicor.Protocol.eItemSpecialAbility;

namespace Vellicor.Game;

/// <summary>This part of the class contains the random values of items from raids: a special ability, and a bonus on attack and stamina.</summary>
public sealed partial class ItemInfo
{
    /// <summary>
    /// The percentage of a hero's highest health that the abilities <see cref="HPRecoveryWhenDamaged"/> and <see cref="HPRecoveryWhenAttack"/> restore.
    /// </summary>
    const int RecoveredHealthPercent = 5;

    static readonly (eItemSpecialAbility Ability, string Text)[] specialAbilityTexts =
    [
        (None,                              ""),
        (AllSkillLevelIncrease,             "모든 스킬 레벨 +{0} 증가"),
        (HPRecoveryWhenDamaged,             "피해를 입을 시 {0}% 확률로 생명력 {1}% 회복"),
        (GoldIncreaseWhenStageClear,        "스테이지 클리어 시 골드 {0}% 추가 획득"),
        (StaminaRateIncrease,               "체력 {0}% 증가"),
        (PhysicsDefenceRateIncrease,        "물리 방어력 {0}% 증가"),
        (MagicDefenceRateIncrease,          "마법 방어력 {0}% 증가"),
        (EvadeRateIncrease,                 "회피율 {0}% 증가"),
        (ResistRateIncrease,                "상태 이상 저항력 {0}% 증가"),
        (HitRateIncrease,                   "적중률 {0}% 증가"),
        (ToughRateIncrease,                 "강인함 {0}% 증가"),
        (PhysicsDamageReduceRateIncrease,   "물리 데미지 감소율 {0}% 증가"),
        (MagicDamageReduceRateIncrease,     "마법 데미지 감소율 {0}% 증가"),
        (IgnoreTargetArmor,                 "목표물의 방어력 {0}% 무시"),
        (HPRecoveryWhenAttack,              "공격 시 {0}% 확률로 생명력 회복 {1}%"),
        (AttackRateIncrease,                "공격력 {0}% 증가"),
        (CriticalRateIncrease,              "크리티컬 확률 {0}% 증가"),
    ];

    public bool IsRaidItem() => IsRaidItem(itemID);
    public static bool IsRaidItem(eItemID itemID) => itemID is >= eItemID.DragonSlayer and <= eItemID.RaidPlateGlove;

    /// <summary>Whether the special ability and the bonus of this raid item haven't been chosen yet.</summary>
    public bool LacksRaidValues() => IsRaidItem() && randomSeed == 0;

    /// <summary>The bonus on attack and stamina in percent; only for raid items.</summary>
    int RaidBonusPercent => randomSeed;

    /// <summary>Gives this raid item its ability and its bonus.</summary>
    internal void SetRaidValues(RaidItemInfo values)
    {
        itemSpecialAbility = values.itemSpecialAbility;
        randomSeed = values.bonusPercent;
        randomSeed2 = values.abilityStrength;
        ComputeStatLines();
    }

    public void ClearRaidValues()
    {
        randomSeed = 0;
        randomSeed2 = 0;
        itemSpecialAbility = None;
    }

    /// <summary>The strength of the special ability: a number of skill levels, or a percentage.</summary>
    public int GetSpecialAbilityStrength() => randomSeed2;

    public static int GetRecoveredHealthPercentage(eItemSpecialAbility ability) =>
        ability is HPRecoveryWhenDamaged or HPRecoveryWhenAttack ? RecoveredHealthPercent : 0;

    public static float GetRecoveredHealthRatio(eItemSpecialAbility ability) =>
        GetRecoveredHealthPercentage(ability) * 0.01f;

    /// <summary>The strength of this special ability in percent; 0 when the item doesn't have this ability.</summary>
    public int GetSpecialAbilityPercentage(eItemSpecialAbility ability) =>
        IsRaidItem() && itemSpecialAbility == ability ? randomSeed2 : 0;

    public float GetSpecialAbilityRatio(eItemSpecialAbility ability) => GetSpecialAbilityPercentage(ability) * 0.01f;

    /// <summary>Describes the special ability, with its values in green.</summary>
    public string DescribeSpecialAbility()
    {
        int index = (int)itemSpecialAbility;
        if (index < 0 || index >= specialAbilityTexts.Length)
            return "";

        string text = Locale.Text(specialAbilityTexts[index].Text);
        bool addsLevels = itemSpecialAbility == AllSkillLevelIncrease;
        // The sign beside a value must be green, too. So it is removed from the text, and belongs to the green value instead.
        string textWithoutSigns = addsLevels ? RemovePlusSigns(text) : RemovePercentSigns(text);
        string strength = addsLevels ? $"+{GetSpecialAbilityStrength()}" : Phrase.Percent(GetSpecialAbilityStrength());
        string recoveredHealth = Phrase.Percent(RecoveredHealthPercent);
        return string.Format(textWithoutSigns, MakeGreen(strength), MakeGreen(recoveredHealth));
    }

    static string RemovePlusSigns(string text) => text.Replace("+", "");

    /// <summary>Removes all percent signs and the non-breaking spaces that some languages write before them.</summary>
    static string RemovePercentSigns(string text) => text.Replace("\u00A0%", "").Replace("%", "");

    static string MakeGreen(string text) => $"[00FF00]{text}[-]";
}
