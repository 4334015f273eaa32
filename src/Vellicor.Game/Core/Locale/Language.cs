using System.Globalization;
using System.Text;
using static Vellicor.Protocol.eSupportLanguage;

namespace Vellicor.Game;

/// <summary>
/// What sets a language apart beside its texts. A new one is a row at the end, a member of <see cref="eSupportLanguage"/>, and a
/// column in every file of the language table.
/// </summary>
/// <param name="Flag">Its name in chat channels.</param>
/// <param name="Codes">What machines call it.</param>
/// <param name="Name">In itself: whoever got lost finds the way back.</param>
/// <param name="Thousands">Stands between groups of three digits.</param>
/// <param name="Point">Stands before decimals.</param>
public sealed record Language(eSupportLanguage ID, string Flag, string Codes, string Name, string Thousands, string Point)
{
    /// <summary>Keeps a number in one line.</summary>
    const string Space = "\u00A0";

    /// <summary>In the order of the option <see cref="eOptionType.GameLanguage"/>, which counts from 1.</summary>
    public static readonly Language[] All =
    [
        new(Korean,             "KR",  "ko",        "한국어",            ",",    "."),
        new(English,            "EN",  "en",        "English",          ",",    "."),
        new(Japanese,           "JP",  "ja",        "日本語",            ",",    "."),
        new(ChineseSimplified,  "CN",  "zh",        "中文(简体)",         ",",    "."),
        new(German,             "DE",  "de",        "Deutsch",          ".",    ","),
        new(Russian,            "RU",  "ru",        "Русский",          Space,  ","),
        new(Portuguese,         "BR",  "pt",        "Português",        ".",    ","),
        new(Polish,             "PL",  "pl",        "Polski",           Space,  ","),
        new(Spanish,            "ES",  "es",        "Español",          ".",    ","),
        new(French,             "FR",  "fr",        "Français",         Space,  ","),
        new(Italian,            "IT",  "it",        "Italiano",         ".",    ","),
        new(Indonesian,         "IN",  "id",        "Bahasa Indonesia", ".",    ","),
        new(Thai,               "TH",  "th",        "ไทย",              ",",    "."),
        new(Danish,             "DK",  "da",        "Dansk",            ".",    ","),
        new(Swedish,            "SE",  "sv",        "Svenska",          Space,  ","),
        new(Norwegian,          "NO",  "no nb nn",  "Norsk",            Space,  ","),
        new(Dutch,              "NL",  "nl",        "Nederlands",       ".",    ","),
        new(Vietnamese,         "VN",  "vi",        "Tiếng Việt",       ".",    ","),
        new(Turkish,            "TR",  "tr",        "Türkçe",           ".",    ","),
    ];

    static readonly Language[] byID = [.. All.OrderBy(language => language.ID)];

    static readonly Dictionary<string, Language>.AlternateLookup<ReadOnlySpan<char>> byCode = All
        .SelectMany(language => language.Codes.Split(' '), (language, code) => (code, language)).ToDictionary().GetAlternateLookup<ReadOnlySpan<char>>();

    /// <summary>The player's.</summary>
    public static Language Current => byID[(int)DataManager.GetSystemLanguage()];

    public NumberFormatInfo Numbers { get; } = new() { NumberGroupSeparator = Thousands, NumberDecimalSeparator = Point };

    /// <summary>Whether the machine's fonts have its letters. Korean ones have those of 日本語, but lack many that Japanese texts need.</summary>
    public bool CanBeWritten(Func<Rune, bool> isKnown) => LocaleData.Find("전투")![(int)ID].EnumerateRunes().All(isKnown);

    /// <summary>English when the game lacks the machine's.</summary>
    /// <param name="machineLanguage">May end in a region, as in "pt-BR".</param>
    public static Language OfMachine(ReadOnlySpan<char> machineLanguage)
    {
        int region = machineLanguage.IndexOf('-');
        return byCode.TryGetValue(region < 0 ? machineLanguage : machineLanguage[..region], out Language? language) ? language : byID[(int)English];
    }
}
