namespace Vellicor.Game;

/// <summary>Translates the texts of the game, which stand in the code in Korean.</summary>
public sealed class Locale : Singleton<Locale>
{
    /// <summary>The languages' names in chat channels, in their order.</summary>
    static readonly string[] flags =
        ["EN", "KR", "JP", "CN", "DE", "RU", "BR", "PL", "ES", "FR", "IT", "IN", "TH", "DK", "SE", "NO", "NL", "VN", "TR"];

    readonly HashSet<string> missing = [];

    /// <summary>The text in the player's language. A text that the table lacks shows as nothing.</summary>
    public static string Text(string text) => Instance.GetText(text);

    /// <summary>Once at the start of the game.</summary>
    public void Init() => missing.Clear();

    public eSupportLanguage GetCurrentSupportLanguage() => DataManager.GetSystemLanguage();

    public string GetCurrentSupportLanguageFlag() => flags[(int)GetCurrentSupportLanguage()];

    string GetText(string text)
    {
        if (text.Length == 0)
            return "";
        if (LocaleData.Find(text) is { } row)
            return row[(int)GetCurrentSupportLanguage()];
        if (missing.Add(text))
            Log.Warning($"The language table has no row for \"{text}\".");
        return "";
    }
}
