namespace Vellicor.Game;

/// <summary>Translates the game's texts. In the code they are written in Korean.</summary>
public sealed class Locale : Singleton<Locale>
{
    /// <summary>The texts without a translation that were already logged.</summary>
    readonly HashSet<string> loggedTexts = [];

    /// <summary>A text in the player's language, or an empty text when the language table has no row for it.</summary>
    public static string Text(string text) => Instance.GetText(text);

    /// <summary>
    /// A text in the player's language, whose placeholders {0}, {1}, … are replaced by the values. Numbers are written as usual in this language.
    /// </summary>
    public static string Text(string text, params ReadOnlySpan<object?> values) => KoreanParticles.Format(Language.Current.NumberFormat, Text(text), values);

    /// <summary>Forgets for which texts the log has already reported a missing translation. Called once at the start of the game.</summary>
    public void Init() => loggedTexts.Clear();

    string GetText(string text)
    {
        if (text.Length == 0)
            return "";
        string[]? row = LocaleData.Find(text);
        if (row is not null)
            return LocaleData.GetInLanguage(Language.Current.ID, row);
        if (loggedTexts.Add(text))
            Log.Warning($"The language table has no row for \"{text}\".");
        return "";
    }
}
