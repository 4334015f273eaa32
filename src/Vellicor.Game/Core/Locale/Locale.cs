namespace Vellicor.Game;

/// <summary>Translates the texts of the game, which stand in the code in Korean.</summary>
public sealed class Locale : Singleton<Locale>
{
    readonly HashSet<string> missing = [];

    /// <summary>The text in the player's language. A text that the table lacks shows as nothing.</summary>
    public static string Text(string text) => Instance.GetText(text);

    /// <summary>The same, with the values in its places {0}, {1}, …: numbers as the language writes them.</summary>
    public static string Text(string text, params ReadOnlySpan<object?> values) => KoreanParticles.Format(Language.Current.Numbers, Text(text), values);

    /// <summary>Once at the start of the game.</summary>
    public void Init() => missing.Clear();

    public eSupportLanguage GetCurrentSupportLanguage() => DataManager.GetSystemLanguage();

    public string GetCurrentSupportLanguageFlag() => Language.Current.Flag;

    string GetText(string text)
    {
        if (text.Length == 0)
            return "";
        if (LocaleData.Find(text) is { } row)
            return LocaleData.GetInLanguage(GetCurrentSupportLanguage(), row);
        if (missing.Add(text))
            Log.Warning($"The language table has no row for \"{text}\".");
        return "";
    }
}
