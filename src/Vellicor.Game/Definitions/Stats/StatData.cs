using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>Stats as the player reads them.</summary>
public sealed class StatData : Singleton<StatData>
{
    const string Green = "[00FF00]", End = "[-]";

    /// <summary>Of a hero.</summary>
    /// <param name="factor">−1 for none.</param>
    /// <param name="abb">Shortens large amounts.</param>
    public string GetStatString(eStatType statType, UserCharacterInfo character, eCharacterStatType characterStatType, int increaseLevel,
        float factor, bool applyColor, bool abb, eUserInfoType userInfoType)
    {
        if (Util.IsLongValueType(statType))
            return GetStatValueToString(statType, characterStatType switch
            {
                eCharacterStatType.All => character.GetTotalStatLongValue(statType, userInfoType),
                eCharacterStatType.HeroAbility => character.GetDefaultStatLongValue(statType),
                eCharacterStatType.Equipment => character.GetEquipItemStatLongValue(statType),
                _ => character.GetEtcStatLongValue(statType),
            }, applyColor, abb);
        return GetStatValueToString(statType, characterStatType switch
        {
            eCharacterStatType.All => character.GetTotalStatFloatValuePercent(statType, userInfoType),
            eCharacterStatType.HeroAbility => character.GetDefaultStatFloatValue(statType),
            eCharacterStatType.Equipment => character.GetEquipItemStatFloatValue(statType),
            _ => character.GetEtcStatFloatValue(statType),
        }, applyColor);
    }

    /// <summary>Of a unit in battle.</summary>
    public string GetStatString(eStatType statType, Unit unit, bool applyColor) => Util.IsLongValueType(statType)
        ? GetStatValueToString(statType, unit.GetStatLongValue(statType), applyColor, abb: false)
        : GetStatValueToString(statType, unit.GetStatFloatValuePercent(statType), applyColor);

    /// <summary>Of an item, without the critical damage that each hero has anyway. A raid item that hasn't been rolled shows what it may get.</summary>
    public string GetStatString(eStatType statType, ItemInfo item, eStatValueCalcType statValueCalcType, bool applyColor)
    {
        float rate = item.GetStatFloatValue(statType);
        if (statType == CriticalDamage)
            return Colored(Phrase.Percent(rate.ToDecimalPointFormat(DigitsOf(rate))), applyColor);
        if (!Util.IsLongValueType(statType))
            return GetStatValueToString(statType, rate, applyColor);
        if (statType is Attack or Stamina && item.IsUnsetRaidItem())
            return Phrase.WithNote(Locale.Text("랜덤"), Phrase.Range(Rolled(1), Rolled(statType == Attack ? 50 : 80)));
        return GetStatValueToString(statType, item.GetStatLongValue(statType, statValueCalcType), applyColor, abb: false);

        string Rolled(int bonus)
        {
            ItemInfo rolled = item.ShallowCopy(needToReset: false);
            rolled.SetStatPower(statType, index: 0, bonus);
            return rolled.GetStatLongValue(statType, statValueCalcType).ToNumberFormat();
        }
    }

    /// <summary>An amount.</summary>
    public string GetStatValueToString(eStatType statType, long statValue, bool applyColor, bool abb) => abb && statValue > 100_000
        ? Colored($"{(statValue / 1000).ToNumberFormat()}a", applyColor)
        : GetEquipStatValueToString(statType, statValue, applyColor);

    public string GetEquipStatValueToString(eStatType statType, long statValue, bool applyColor) => Colored(statValue.ToNumberFormat(), applyColor);

    /// <summary>A rate, in percent. Of the attack speed, the seconds between two attacks.</summary>
    public string GetStatValueToString(eStatType statType, float statValue, bool applyColor)
    {
        float shown = GetStatValue(statType, statValue);
        int digits = DigitsOf(statValue);
        return statType switch
        {
            Haste when applyColor => Colored(Phrase.WithNote($"-{Phrase.Percent(statValue.ToFormat(2))}", Locale.Text("{0}초", shown.ToDecimalPointFormat(digits))), applyColor),
            Haste => Locale.Text("{0}초", shown.ToFormat(2)),
            Cooltime => Colored($"-{Phrase.Percent(shown.ToDecimalPointFormat(digits))}", applyColor),
            CriticalDamage => Colored(Phrase.Percent(shown.ToDecimalPointFormat(0)), applyColor),
            _ => Colored(Phrase.Percent(shown.ToDecimalPointFormat(digits)), applyColor),
        };
    }

    /// <summary>What a rate comes to: no more than counts in battle.</summary>
    public float GetStatValue(eStatType statType, float statValue)
    {
        switch (statType)
        {
            case Resist or Evade or Critical or Cooltime or DamageReduce:
                return Math.Clamp(statValue, 0f, DataManager.GetLimitSkillValuePercent(statType));
            case Haste:
                float slowest = DataManager.GetDefaultValue(Haste);
                return Math.Clamp(slowest - slowest * statValue * 0.01f, DataManager.GetLimitValue(Haste), slowest);
            case CriticalDamage:
                return statValue + 200f;
            default:
                return statValue;
        }
    }

    static int DigitsOf(float rate) => rate switch { <= 0f => 0, < 0.01f => 3, < 10f => 2, _ => 1 };

    static string Colored(string text, bool applyColor) => applyColor ? Green + text + End : text;
}
