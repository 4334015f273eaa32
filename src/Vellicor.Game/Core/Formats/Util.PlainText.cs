using System.Buffers;
using System.Text;
using System.Text.RegularExpressions;

namespace Vellicor.Game;

/// <summary>Checks and converts texts that come from the server or from the player's keyboard.</summary>
public static partial class Util
{
    /// <summary>The characters that names and codes may not contain.</summary>
    static readonly SearchValues<char> specialCharacters = SearchValues.Create("~!@#$%^&*()=+|\\/:;?\"<>'");

    /// <summary>Characters that may be markup. If a text has none of them and no two spaces in a row, <see cref="ToPlainText"/> returns it as it is.</summary>
    static readonly SearchValues<char> markupCharacters = SearchValues.Create("<&\r\n\t");

    /// <summary>
    /// The replacements that turn HTML into plain text, in their order. Their patterns are compiled when they are first needed, since they take megabytes of
    /// memory.
    /// </summary>
    static readonly Lazy<(Regex Pattern, string Text)[]> plainTextSteps = new(() => [.. new (string Pattern, string Text)[]
    {
        ("[\r\n]", " "),
        ("\t", ""),
        ("( )+", " "),

        ("<( )*head([^>])*>", "<head>"),        ("(<( )*(/)( )*head( )*>)", "</head>"),        ("(<head>).*(</head>)", ""),
        ("<( )*script([^>])*>", "<script>"),    ("(<( )*(/)( )*script( )*>)", "</script>"),    ("(<script>).*(</script>)", ""),
        ("<( )*style([^>])*>", "<style>"),      ("(<( )*(/)( )*style( )*>)", "</style>"),      ("(<style>).*(</style>)", ""),

        ("<( )*td([^>])*>", "\t"),
        ("<( )*br( )*>", "\r"),
        ("<( )*li( )*>", "\r"),
        ("<( )*div([^>])*>", "\r\r"),
        ("<( )*tr([^>])*>", "\r\r"),
        ("<( )*p([^>])*>", "\r\r"),
        ("<[^>]*>", ""),

        ("&bull;", " * "),
        ("&lsaquo;", "<"),
        ("&rsaquo;", ">"),
        ("&trade;", "(tm)"),
        ("&frasl;", "/"),
        ("&lt;", "<"),
        ("&gt;", ">"),
        ("&copy;", "(c)"),
        ("&reg;", "(r)"),
        ("&(.{2,6});", ""),

        ("(\r)( )+(\r)", "\r\r"),
        ("(\t)( )+(\t)", "\t\t"),
        ("(\t)( )+(\r)", "\t\r"),
        ("(\r)( )+(\t)", "\r\t"),
        ("(\r)(\t)+(\r)", "\r\r"),
        ("(\r)(\t)+", "\r\t"),
    }.Select(step => (new Regex(step.Pattern, RegexOptions.IgnoreCase | RegexOptions.CultureInvariant | RegexOptions.NonBacktracking), step.Text))]);

    /// <summary>Converts HTML, which chat lines and tips may contain, to plain text.</summary>
    public static string ToPlainText(string source)
    {
        bool mayContainMarkup = source.AsSpan().ContainsAny(markupCharacters);
        bool hasRepeatedSpaces = source.Contains("  ", StringComparison.Ordinal);
        if (!mayContainMarkup && !hasRepeatedSpaces)
            return source;

        string text = source;
        foreach (var (pattern, replacement) in plainTextSteps.Value)
            text = pattern.Replace(text, replacement);

        return ShortenBreaksAndTabsRoughly(text);
    }

    /// <summary>
    /// Shortens groups of more than two line breaks, and groups of more than four tabs. Not all of them end up with two breaks or four tabs: four breaks
    /// become three.
    /// </summary>
    static string ShortenBreaksAndTabsRoughly(string text)
    {
        const string twoBreaks = "\r\r";
        const string fourTabs = "\t\t\t\t";

        string searchedBreaks = twoBreaks + '\r';
        string searchedTabs = fourTabs + '\t';
        while (text.Contains(searchedBreaks) || text.Contains(searchedTabs))
        {
            text = text.Replace(searchedBreaks, twoBreaks).Replace(searchedTabs, fourTabs);
            searchedBreaks += '\r';
            searchedTabs += '\t';
        }
        return text;
    }

    /// <summary>Whether a text contains special characters, which names and codes may not have.</summary>
    public static bool HasSpecialCharacters(string text) => text.AsSpan().ContainsAny(specialCharacters);

    public static bool HasLatinLetter(string text) => text.Any(char.IsAsciiLetter);

    public static bool HasDigit(string text) => text.Any(char.IsAsciiDigit);

    public static bool HasLatinLetterOrDigit(string text) => text.Any(char.IsAsciiLetterOrDigit);

    public static string EncodeBase64(string text, Encoding? encoding = null) => Convert.ToBase64String((encoding ?? Encoding.UTF8).GetBytes(text));

    public static string DecodeBase64(string base64, Encoding? encoding = null) => (encoding ?? Encoding.UTF8).GetString(Convert.FromBase64String(base64));
}
