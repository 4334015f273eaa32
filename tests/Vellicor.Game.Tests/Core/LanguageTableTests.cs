using System.Text.RegularExpressions;

namespace Vellicor.Game.Tests;

public partial class LanguageTableTests
{
    [Fact]
    public void Every_text_of_the_game_has_a_row()
    {
        string[] texts = [.. SourceTexts.In(typeof(Locale).Assembly)];
        Assert.Contains("체력", texts);
        // `dotnet run --project tests/Vellicor.Texts` adds the rows that this finds lacking, to be translated.
        string[] lacking = [.. texts.Where(text => LocaleData.Find(text) is null)];
        Assert.Empty(lacking);
        // What is shown nowhere any more would go on being translated.
        Assert.Empty(LocaleData.SourceTexts.Where(SourceTexts.IsKorean).Except(texts.Select(text => text.ReplaceLineEndings("\n").Replace("/r/n", "\n"))));
    }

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
