using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>Formats the values of stats for the player.</summary>
public sealed class StatData : Singleton<StatData>
{
    const string GreenMarkup = "[00FF00]";
    const string EndMarkup = "[-]";

    /// <summary>Returns the value of a hero's stat.</summary>
    /// <param name="heroStatType">Which part of the value is returned: all of it, or only what the hero, the equipment or something else adds.</param>
    /// <param name="increaseLevel">Has no effect.</param>
    /// <param name="factor">Has no effect.</param>
    /// <param name="abbreviate">Whether amounts above 100,000 are abbreviated to thousands.</param>
    public string GetStatString(eStatType statType, Hero hero, eHeroStatType heroStatType, int increaseLevel,
        float factor, bool applyColor, bool abbreviate, eUserInfoType userInfoType)
    {
        if (Util.IsWholeAmount(statType))
        {
            long amount = heroStatType switch
            {
                eHeroStatType.All => hero.GetTotalStatLongValue(statType, userInfoType),
                eHeroStatType.HeroAbility => hero.GetDefaultStatLongValue(statType),
                eHeroStatType.Equipment => hero.GetEquipItemStatLongValue(statType),
                _ => hero.GetEtcStatLongValue(statType),
            };
            return FormatStatValue(statType, amount, applyColor, abbreviate);
        }
        float percent = heroStatType switch
        {
            eHeroStatType.All => hero.GetTotalStatFloatValuePercent(statType, userInfoType),
            eHeroStatType.HeroAbility => hero.GetDefaultStatFloatValue(statType),
            eHeroStatType.Equipment => hero.GetEquipItemStatFloatValue(statType),
            _ => hero.GetEtcStatFloatValue(statType),
        };
        return FormatStatValue(statType, percent, applyColor);
    }

    public string GetStatString(eStatType statType, Unit unit, bool applyColor)
    {
        if (Util.IsWholeAmount(statType))
            return FormatAmount(unit.GetStatLongValue(statType), applyColor);
        return FormatStatValue(statType, unit.GetStatFloatValuePercent(statType), applyColor);
    }

    /// <summary>
    /// Returns what an item adds to a stat. For a raid item whose random values haven't been chosen yet, that is the range of possible values.
    /// </summary>
    public string GetStatString(eStatType statType, ItemInfo item, eStatValueCalcType statValueCalcType, bool applyColor)
    {
        if (!Util.IsWholeAmount(statType))
            return FormatRateOfItem(statType, item.GetStatFloatValue(statType), applyColor);

        bool hasRandomBonus = statType is Attack or Stamina;
        if (hasRandomBonus && item.LacksRaidValues())
            return GetRangeWithRandomBonus(statType, item, statValueCalcType);
        return FormatAmount(item.GetStatLongValue(statType, statValueCalcType), applyColor);
    }

    string FormatRateOfItem(eStatType statType, float percent, bool applyColor)
    {
        if (statType != CriticalDamage)
            return FormatStatValue(statType, percent, applyColor);
        // Formats the critical damage of the item alone. FormatStatValue would add the critical damage that every hero has.
        string percentText = percent.ToDecimalPointFormat(GetDecimalPlaces(percent));
        return AddColor(Phrase.Percent(percentText), applyColor);
    }

    /// <summary>For a raid item whose random bonus hasn't been chosen yet: the lowest and the highest value that attack or stamina can get.</summary>
    static string GetRangeWithRandomBonus(eStatType statType, ItemInfo item, eStatValueCalcType statValueCalcType)
    {
        const int minBonusPercent = 1;
        int maxBonusPercent = statType == Attack ? 50 : 80;
        string minValue = FormatValueWithBonus(statType, item, statValueCalcType, minBonusPercent);
        string maxValue = FormatValueWithBonus(statType, item, statValueCalcType, maxBonusPercent);
        return Phrase.WithNote(Locale.Text("랜덤"), Phrase.Range(minValue, maxValue));
    }

    static string FormatValueWithBonus(eStatType statType, ItemInfo item, eStatValueCalcType statValueCalcType, int bonusPercent)
    {
        ItemInfo itemWithBonus = item.Copy();
        itemWithBonus.ComputeAmountsWithRaidBonus(statType, lineIndex: 0, bonusPercent);
        return itemWithBonus.GetStatLongValue(statType, statValueCalcType).ToNumberFormat();
    }

    /// <summary>Formats the value of a stat that is a whole number.</summary>
    /// <param name="abbreviate">Whether amounts above 100,000 are abbreviated to thousands: "250a" for 250,000.</param>
    public string FormatStatValue(eStatType statType, long statValue, bool applyColor, bool abbreviate)
    {
        if (abbreviate && statValue > 100_000)
            return AddColor($"{(statValue / 1000).ToNumberFormat()}a", applyColor);
        return FormatAmount(statValue, applyColor);
    }

    static string FormatAmount(long amount, bool applyColor) => AddColor(amount.ToNumberFormat(), applyColor);

    /// <summary>Formats the value of a rate in percent.</summary>
    public string FormatStatValue(eStatType statType, float percent, bool applyColor)
    {
        int decimalPlaces = statType == CriticalDamage ? 0 : GetDecimalPlaces(percent);
        string number = GetShownValue(statType, percent).ToDecimalPointFormat(decimalPlaces);
        return AddColor(statType == Cooltime ? Phrase.CooldownReduction(number) : Phrase.Percent(number), applyColor);
    }

    /// <summary>
    /// The value of a stat as the player sees it. A rate is limited to the highest value that counts in battle. Critical damage includes
    /// <see cref="Unit.BaseCriticalBonus"/>, which every hero has.
    /// </summary>
    public float GetShownValue(eStatType statType, float statValue) => statType switch
    {
        Resist or Evade or Critical or Haste or Cooltime or DamageReduce => Math.Clamp(statValue, 0f, DataManager.GetMaxRateInPercent(statType)),
        CriticalDamage => statValue + 100f * Unit.BaseCriticalBonus,
        _ => statValue,
    };

    /// <summary>The number of decimal places with which a rate is shown: the smaller the rate, the more.</summary>
    static int GetDecimalPlaces(float rate) => rate switch
    {
        <= 0f => 0,
        < 0.01f => 3,
        < 10f => 2,
        _ => 1,
    };

    static string AddColor(string text, bool applyColor) => applyColor ? GreenMarkup + text + EndMarkup : text;
}
