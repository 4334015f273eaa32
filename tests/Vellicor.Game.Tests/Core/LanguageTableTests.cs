using System.Text.RegularExpressions;

namespace Vellicor.Game.Tests;

/// <summary>Tests the language table, which has a row for each text of the game. `dotnet run --project tests/Vellicor.Texts` adds and removes rows.</summary>
public partial class LanguageTableTests
{
    [Fact]
    public void The_language_table_has_a_row_for_each_text_in_the_code()
    {
        string[] texts = [.. SourceTexts.In(typeof(Locale).Assembly)];

        Assert.NotEmpty(texts);
        Assert.All(texts, text => Assert.True(LocaleData.Find(text) is not null, $"No row has this text: {text}"));
    }

    /// <summary>Translators would still work on a row that nothing uses.</summary>
    [Fact]
    public void The_language_table_has_no_row_for_a_text_that_was_deleted_from_the_code() => Assert.Empty(SourceTexts.FindDeleted());

    [Fact]
    public void Every_text_is_translated_into_all_languages()
    {
        Assert.All(LocaleData.SourceTexts, text =>
        {
            string[] translations = LocaleData.Find(text)!;
            Assert.Equal((int)eSupportLanguage.Max, translations.Length);
            Assert.DoesNotContain("", translations);
        });
    }

    /// <summary>{0} stands for a value, and [b] begins bold letters.</summary>
    [Fact]
    public void Every_translation_has_the_same_values_and_the_same_markup_as_the_text_in_the_code()
    {
        Assert.All(LocaleData.SourceTexts, text =>
            Assert.All(LocaleData.Find(text)!, translation => Assert.Equal(FindValuesAndMarkup(text), FindValuesAndMarkup(translation))));
    }

    static IEnumerable<string> FindValuesAndMarkup(string text) =>
        ValueOrMarkup().Matches(text).Select(match => match.Value).Distinct().Order(StringComparer.Ordinal);

    [GeneratedRegex(@"\{\d+[^}]*\}|\[(?:/?(?:b|u|s|sub)|[0-9A-Fa-f]{6}|[0-9A-Fa-f]{8}|-)\]")]
    private static partial Regex ValueOrMarkup();
}
