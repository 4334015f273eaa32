namespace Vellicor.Game;

/// <summary>Texts that come from a server or a save: source texts of the game, or anything else.</summary>
static class OptionalTranslation
{
    /// <summary>Translated when the language table knows it, else as it is.</summary>
    public static string TranslateIfKnown(string? text) => string.IsNullOrEmpty(text) ? "" : LocaleData.Find(text) is null ? text : Locale.Text(text);
}
