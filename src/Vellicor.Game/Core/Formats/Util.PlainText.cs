using System.Buffers;
using System.Text;
using System.Text.RegularExpressions;

namespace Vellicor.Game;

/// <summary>Checks and converts texts that come from the server or from the player's keyboard.</summary>
public static partial class Util
{
    static readonly SearchValues<char> specialLetters = SearchValues.Create("~!@#$%^&*()=+|\\/:;?\"<>'"), markupLetters = SearchValues.Create("<&\r\n\t");

    /// <summary>The replacements that turn HTML into plain text, in their order. They are compiled when they are first needed, since they take megabytes.</summary>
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
        if (!source.AsSpan().ContainsAny(markupLetters) && !source.Contains("  ", StringComparison.Ordinal))
            return source;

        string text = source;
        foreach (var (pattern, replacement) in plainTextSteps.Value)
            text = pattern.Replace(text, replacement);

        // Leaves at most two line breaks and four tabs in a row.
        for (int extra = 1; HasLongRun(text, extra); extra++)
            text = text.Replace(new string('\r', 2 + extra), "\r\r").Replace(new string('\t', 4 + extra), "\t\t\t\t");
        return text;
    }

    /// <summary>Whether a text contains special characters, which names and codes may not have.</summary>
    public static bool CheckingSpecialText(string txt) => txt.AsSpan().ContainsAny(specialLetters);

    /// <summary>Whether a text contains at least one Latin letter.</summary>
    public static bool CheckEnglish(string letter) => letter.Any(char.IsAsciiLetter);

    /// <summary>Whether a text contains at least one digit.</summary>
    public static bool CheckNumber(string letter) => letter.Any(char.IsAsciiDigit);

    /// <summary>Whether a text contains at least one Latin letter or digit.</summary>
    public static bool CheckEnglishNumber(string letter) => letter.Any(char.IsAsciiLetterOrDigit);

    /// <param name="oEncoding">The encoding of the text, by default UTF-8.</param>
    public static string Base64Encoding(string EncodingText, Encoding? oEncoding = null) =>
        Convert.ToBase64String((oEncoding ?? Encoding.UTF8).GetBytes(EncodingText));
    public static string Base64Decoding(string DecodingText, Encoding? oEncoding = null) =>
        (oEncoding ?? Encoding.UTF8).GetString(Convert.FromBase64String(DecodingText));

    /// <summary>Whether a text contains more than two line breaks or four tabs in a row.</summary>
    /// <param name="extra">How many more.</param>
    static bool HasLongRun(string text, int extra) => text.Contains(new string('\r', 2 + extra)) || text.Contains(new string('\t', 4 + extra));
}
