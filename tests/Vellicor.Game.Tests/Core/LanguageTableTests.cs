using System.Text.RegularExpressions;

namespace Vellicor.Game.Tests;

public partial class LanguageTableTests
{
    [Fact]
    public void Every_text_of_the_game_has_a_row()
    {
        string[] texts = [.. SourceTexts.In(typeof(Locale).Assembly)];
        Assert.Contains("체력", texts);
        // `dotnet run --project tests/Vellicor.Texts` adds the missing rows.
        Assert.All(texts, text => Assert.True(LocaleData.Find(text) is not null, $"No row has this text: {text}"));
    }

    /// <summary>Rows of deleted texts would still be translated. `dotnet run --project tests/Vellicor.Texts` removes them.</summary>
    [Fact]
    public void No_row_belongs_to_a_deleted_text() => Assert.Empty(SourceTexts.FindDeleted());

    /// <summary>Each language has the text, with all that is filled in and with the same markup.</summary>
    [Fact]
    public void Every_row_is_whole()
    {
        string[] broken = [.. from source in LocaleData.SourceTexts
                              let row = LocaleData.Find(source)!
                              where row.Length != (int)eSupportLanguage.Max || row.Any(text => text.Length == 0 || !Marks(text).SequenceEqual(Marks(source)))
                              select source];
        Assert.Empty(broken);
    }

    static IEnumerable<string> Marks(string text) => Mark().Matches(text).Select(mark => mark.Value).Distinct().Order(StringComparer.Ordinal);

    [GeneratedRegex(@"\{\d+[^}]*\}|\[(?:/?(?:b|u|s|sub)|[0-9A-Fa-f]{6}|[0-9A-Fa-f]{8}|-)\]")]
    private static partial Regex Mark();
}
