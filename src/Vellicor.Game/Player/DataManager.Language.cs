using static Vellicor.Protocol.eSupportLanguage;

namespace Vellicor.Game;

public sealed partial class DataManager : Singleton<DataManager>
{
    /// <summary>The languages in the order of the option <see cref="eOptionType.GameLanguage"/>, which counts from 1.</summary>
    static readonly eSupportLanguage[] choices =
    [
        Korean, English, Japanese, ChineseSimplified, German, Russian, Portuguese, Polish, Spanish, French,
        Italian, Indonesian, Thai, Danish, Swedish, Norwegian, Dutch, Vietnamese, Turkish,
    ];

    /// <summary>The language that the player chose, else that of the machine, else English.</summary>
    public static eSupportLanguage GetSystemLanguage()
    {
        int choice = GameOption.GetOptionValue(eOptionType.GameLanguage);
        return choice >= 1 && choice <= choices.Length ? choices[choice - 1] : LanguageOf(World.Current.Service<IMachine>().Language);
    }

    /// <summary>Korean, Japanese and Chinese have fonts and word orders of their own.</summary>
    public static bool IsMultibyteLanguage() => GetSystemLanguage() is Korean or Japanese or ChineseSimplified;

    /// <param name="machineLanguage">May end in a region, as in "pt-BR".</param>
    static eSupportLanguage LanguageOf(ReadOnlySpan<char> machineLanguage)
    {
        int region = machineLanguage.IndexOf('-');
        return (region < 0 ? machineLanguage : machineLanguage[..region]) switch
        {
            "ko" => Korean,
            "ja" => Japanese,
            "zh" => ChineseSimplified,
            "de" => German,
            "ru" => Russian,
            "pt" => Portuguese,
            "pl" => Polish,
            "es" => Spanish,
            "fr" => French,
            "it" => Italian,
            "id" => Indonesian,
            "th" => Thai,
            "da" => Danish,
            "sv" => Swedish,
            "no" or "nb" or "nn" => Norwegian,
            "nl" => Dutch,
            "vi" => Vietnamese,
            "tr" => Turkish,
            _ => English,
        };
    }
}
