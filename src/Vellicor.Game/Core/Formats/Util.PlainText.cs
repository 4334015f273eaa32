using System.Buffers;
using System.Text;
using System.Text.RegularExpressions;

namespace Vellicor.Game;

public static partial class Util
{
    static readonly SearchValues<char> specialLetters = SearchValues.Create("~!@#$%^&*()=+|\\/:;?\"<>'"), markupLetters = SearchValues.Create("<&\r\n\t");

    /// <summary>From HTML to plain text, one replacement after the other. They take megabytes, and most players never meet any markup.</summary>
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

    /// <summary>Chat and tips may arrive as HTML.</summary>
    public static string ToPlainText(string source)
    {
        if (!source.AsSpan().ContainsAny(markupLetters) && !source.Contains("  ", StringComparison.Ordinal))
            return source;
        string text = source;
        foreach (var (pattern, replacement) in plainTextSteps.Value)
            text = pattern.Replace(text, replacement);
        for (int i = 0; HasRun(text, i); i++)
            text = text.Replace(new string('\r', 3 + i), "\r\r").Replace(new string('\t', 5 + i), "\t\t\t\t");
        return text;
    }

    /// <summary>Names and codes that a player types may not hold any of these letters.</summary>
    public static bool CheckingSpecialText(string txt) => txt.AsSpan().ContainsAny(specialLetters);

    /// <summary>Whether a text has a letter of the kind.</summary>
    public static bool CheckEnglish(string letter) => letter.Any(char.IsAsciiLetter);
    public static bool CheckNumber(string letter) => letter.Any(char.IsAsciiDigit);
    public static bool CheckEnglishNumber(string letter) => letter.Any(char.IsAsciiLetterOrDigit);

    /// <param name="oEncoding">UTF-8 without it.</param>
    public static string Base64Encoding(string EncodingText, Encoding? oEncoding = null) =>
        Convert.ToBase64String((oEncoding ?? Encoding.UTF8).GetBytes(EncodingText));
    public static string Base64Decoding(string DecodingText, Encoding? oEncoding = null) =>
        (oEncoding ?? Encoding.UTF8).GetString(Convert.FromBase64String(DecodingText));

    static bool HasRun(string text, int i) => text.Contains(new string('\r', 3 + i)) || text.Contains(new string('\t', 5 + i));
}
