using System.Globalization;
using System.Text;
using static Vellicor.Protocol.eSupportLanguage;

namespace Vellicor.Game;

/// <summary>A language of the game. Its texts are a column in the language table. To add one, see "A language" in docs/code.md.</summary>
/// <param name="ChatCode">The code of the chat channel for this language. It is that of a country, such as "KR", except for "EN".</param>
/// <param name="Codes">The language's ISO 639-1 codes, separated by spaces.</param>
/// <param name="Name">The language's name in the language itself, so that players who chose a wrong language find theirs again.</param>
/// <param name="GroupSeparator">The character between groups of three digits.</param>
/// <param name="DecimalSeparator">The character before decimals.</param>
public sealed record Language(eSupportLanguage ID, string ChatCode, string Codes, string Name, string GroupSeparator, string DecimalSeparator)
{
    /// <summary>A non-breaking space, so that a number stays in one line.</summary>
    const string Space = "\u00A0";

    /// <summary>All languages. The option <see cref="eOptionType.GameLanguage"/> stores their position in this list, counted from 1.</summary>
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
        new(Indonesian,         "ID",  "id",        "Bahasa Indonesia", ".",    ","),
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

    /// <summary>The language that the player has chosen. If he hasn't chosen any, the language of the machine.</summary>
    public static Language Current => byID[(int)DataManager.GetSystemLanguage()];

    public NumberFormatInfo NumberFormat { get; } = new() { NumberGroupSeparator = GroupSeparator, NumberDecimalSeparator = DecimalSeparator };

    /// <summary>
    /// Whether the machine's fonts have the language's letters. A text of the game is tested and not the language's name, because Korean fonts contain the
    /// letters of "日本語", but few other Japanese letters.
    /// </summary>
    /// <param name="hasLetter">Whether the fonts have this letter.</param>
    public bool CanBeWritten(Func<Rune, bool> hasLetter)
    {
        string sample = LocaleData.Find("전투")![(int)ID];
        return sample.EnumerateRunes().All(hasLetter);
    }

    /// <summary>The language of the machine. If the game isn't translated into it, English.</summary>
    /// <param name="machineLanguage">An ISO 639-1 code. A region may follow, as in "pt-BR".</param>
    public static Language GetMachineLanguage(ReadOnlySpan<char> machineLanguage)
    {
        int regionStart = machineLanguage.IndexOf('-');
        ReadOnlySpan<char> code = regionStart < 0 ? machineLanguage : machineLanguage[..regionStart];
        return byCode.TryGetValue(code, out Language? language) ? language : byID[(int)English];
    }
}
