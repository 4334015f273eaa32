using System.Text.RegularExpressions;

namespace Vellicor.Game;

/// <summary>Translates texts from a server or a save. They may be Korean texts of the game, but also any other text.</summary>
static partial class OptionalTranslation
{
    /// <summary>
    /// Returns the translation, or the text itself when the language table doesn't contain it. The numbers of a Korean text may be filled in already:
    /// "20 스테이지" is translated with the row of "{0} 스테이지".
    /// </summary>
    public static string TranslateIfKnown(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return "";
        if (LocaleData.Find(text) is not null)
            return Locale.Text(text);

        Match rankInRanking = RankInRanking().Match(text);
        string ranking = rankInRanking.Groups["ranking"].Value;
        if (LocaleData.Find(ranking) is not null && int.TryParse(rankInRanking.Groups["rank"].Value, out int rank))
            return Phrase.NameAndValue(Locale.Text(ranking), Phrase.Rank(rank));

        List<string> numbers = [];
        string textWithPlaceholders = WholeNumber().Replace(text, number =>
        {
            string placeholder = "{" + numbers.Count + "}";
            numbers.Add(number.Value);
            return placeholder;
        });
        string? source = FindApartFromSpaces(textWithPlaceholders);
        return source is not null ? Locale.Text(source, [.. numbers]) : text;
    }

    /// <summary>
    /// Finds the game's text that has the same letters. The spaces of some Korean texts have been corrected, and the mails of older saves still have the
    /// former ones.
    /// </summary>
    static string? FindApartFromSpaces(string text)
    {
        string letters = RemoveSpaces(text);
        return LocaleData.Find(text) is not null ? text : LocaleData.SourceTexts.FirstOrDefault(source => RemoveSpaces(source) == letters);
    }

    static string RemoveSpaces(string text) => text.Replace(" ", "");

    /// <summary>The title of a mail with the reward of a season, such as "시즌 PvP: 12위". The letter behind the number is the Korean word for a rank.</summary>
    [GeneratedRegex(@"^(?<ranking>.+): (?<rank>[0-9]+)\p{L}$")]
    private static partial Regex RankInRanking();

    [GeneratedRegex("[0-9]+")]
    private static partial Regex WholeNumber();
}
