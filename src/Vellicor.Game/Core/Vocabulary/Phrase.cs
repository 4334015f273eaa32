using System.Globalization;

namespace Vellicor.Game;

/// <summary>Short texts that many screens need, composed by the rules of the player's language. The comments show them in English.</summary>
public static partial class Phrase
{
    /// <summary>A text with a note in brackets: "Hero 1 (Stein)".</summary>
    public static string WithNote(string text, object note) => Locale.Text("{0}({1})", text, note);

    /// <summary>A number of items with the item's name: "Essence ×4".</summary>
    public static string ItemCount(string item, string amount) => Locale.Text("{0} {1}개", item, amount);

    /// <summary>A number of items without a name: "×4".</summary>
    public static string ItemCount(string amount) => ItemCount("", amount).Trim();

    /// <summary>An amount of items, money or anything else that players can get: "Essence ×4", "100 Honor Points", "30 Gems", "3x Game Speed (2h)".</summary>
    public static string Amount(string name, long amount, eAssetType asset)
    {
        string number = amount.ToNumberFormat();
        if (GetTextOfCurrency(asset) is { } text)
            return Locale.Text(text, number);
        return Util.GetAssetUnit(asset) switch
        {
            eAssetUnit.Pieces => ItemCount(name, number),
            eAssetUnit.Hours => TemporaryBonus(name, Locale.Text("{0}시간", number)),
            _ => Locale.Text("{0} {1}", name, number),
        };
    }

    /// <summary>
    /// The Korean text for an amount of a currency, or null for all other assets. Each currency has a text of its own, because some languages write its name
    /// differently behind a number: "Plata", but "100 de plata".
    /// </summary>
    static string? GetTextOfCurrency(eAssetType asset) => asset switch
    {
        eAssetType.Jewel => "보석 {0}",
        eAssetType.Gold => "골드 {0}",
        eAssetType.Silver => "실버 {0}",
        eAssetType.RebirthPoint => "환생 포인트 {0}점",
        eAssetType.HonorPoint => "명예 점수 {0}점",
        _ => null,
    };

    /// <summary>A bonus with the time for which it lasts: "3x Game Speed (2h)".</summary>
    public static string TemporaryBonus(string name, string duration) => Locale.Text("{0} {1}@기간", name, duration);

    public static string Amount(eAssetType asset, long amount) => Amount(Util.GetAssetName(asset), amount, asset);

    /// <summary>The message that the player has received something: "Received: 100 Gold".</summary>
    public static string Gained(eAssetType asset, long amount) => Locale.Text("{0}을 획득했습니다", Amount(asset, amount));

    /// <summary>A name with its value: "Time Left: 2d".</summary>
    /// <param name="name">A translated text.</param>
    public static string NameAndValue(string name, object? value) => Locale.Text("{0}: {1}", name, value);

    /// <summary>Several texts with commas between them: "HP, Attack".</summary>
    public static string List(params IEnumerable<string> parts) => parts.Aggregate((list, part) => Locale.Text("{0}, {1}", list, part));

    /// <summary>A range from the first to the last value: "1–2".</summary>
    public static string Range(object first, object last) => first + Locale.Text("~") + last;

    /// <summary>A percentage: "4.7%". A plus or minus sign must be put before the result and not into the number, since Turkish writes "-%5".</summary>
    /// <param name="number">A whole number, or a text from the methods that write numbers.</param>
    public static string Percent(object number) => Locale.Text("{0}%", number);

    /// <summary>By how much something grows: "+4.7%".</summary>
    /// <param name="share">The growth as a part of the former value, such as 0.047.</param>
    public static string Gain(float share) => $"+{Percent((100f * share).ToDecimalPointFormat())}";

    /// <summary>
    /// The value of the stat that shortens cool-downs: "20%". Korean calls the stat "cool-down" and not "cool-down reduction", and therefore writes "-20%".
    /// </summary>
    public static string CooldownReduction(object number) => Locale.Text("-{0}%@쿨타임", number);

    /// <summary>A date with its time: "01-05 09:00:00", and "05.01. 09:00:00" in German. The year is only written when it isn't the present one.</summary>
    /// <param name="time">A time of the server's clock. A text that isn't a time is returned as it is.</param>
    public static string DateAndTime(string? time)
    {
        if (!time.IsTime(out DateTime parsedTime))
            return time ?? "";

        bool isThisYear = parsedTime.Year == Util.GetNowDateTime().Year;
        string format = Locale.Text(isThisYear ? "MM-dd HH:mm:ss" : "yyyy-MM-dd HH:mm:ss");
        return parsedTime.ToString(format, CultureInfo.InvariantCulture);
    }

    /// <summary>A remaining time: "2d left".</summary>
    public static string TimeLeft(string time) => Locale.Text("{0} 남음", time);

    /// <summary>A level: "Lv.12", and "12 레벨" in Korean.</summary>
    public static string Level(long level) => Locale.Text("{0} 레벨", level.ToNumberFormat());

    /// <summary>A level in its shortest form: "Lv.12", also in Korean.</summary>
    public static string ShortLevel(long level) => ShortLevel(level.ToNumberFormat());

    public static string ShortLevel(string level) => Locale.Text("Lv.{0}", level);

    /// <summary>What the first level of a research would bring: "Lv.1: +1.0% gold from stages".</summary>
    public static string BonusOfFirstLevel(string bonus) => NameAndValue(ShortLevel(1), bonus);

    /// <summary>The research that a guild needs before it can start another one: "Requires: Automation A Lv.3".</summary>
    public static string RequiredResearch(string research, int level) => NameAndValue(Locale.Text("선행 연구 필요"), $"{research} {ShortLevel(level)}");

    /// <summary>Replaces the spaces of a text by non-breaking ones, so that it stays in one line.</summary>
    public static string WithoutLineBreaks(string text) => text.Replace(' ', '\u00A0');

    /// <summary>A kind of item with one of its parts: "Gear · Weapon".</summary>
    public static string KindAndPart(string kind, string part) => Locale.Text("{0}-{1}", kind, part);
}
