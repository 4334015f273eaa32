namespace Vellicor.Game;

/// <summary>Translates texts from a server or a save. They may be source texts of the game, but also any other text.</summary>
static class OptionalTranslation
{
    /// <summary>Returns the translation, or the text itself when the language table doesn't contain it.</summary>
    public static string TranslateIfKnown(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return "";
        bool isSourceText = LocaleData.Find(text) is not null;
        return isSourceText ? Locale.Text(text) : text;
    }
}
