using System.Text.RegularExpressions;

namespace Vellicor.Game;

/// <summary>Korean marks an object by its last sound: "검을", but "투구를". A text that says so behind a value takes what fits the value.</summary>
static partial class KoreanParticles
{
    const char AfterConsonant = '을', AfterVowel = '를', Open = '\uFFFF';

    /// <summary>Digits and letters that end in a consonant when a Korean reads them.</summary>
    const string Consonants = "013678lmnLMN";

    public static string Format(IFormatProvider numbers, string text, ReadOnlySpan<object?> values)
    {
        string written = string.Format(numbers, BehindValue().Replace(text, $"$1{Open} "), values);
        for (int place; (place = written.IndexOf(Open)) >= 0;)
            written = $"{written[..place]}{(EndsInConsonant(written.AsSpan(0, place)) ? AfterConsonant : AfterVowel)}{written[(place + 1)..]}";
        return written;
    }

    /// <summary>Either of them behind a value, whose colour may end in between. Spelt in codes: it is no text to be translated.</summary>
    [GeneratedRegex(@"(\}(?:\[-\])?)[\uC744\uB97C] ")]
    private static partial Regex BehindValue();

    static bool EndsInConsonant(ReadOnlySpan<char> text)
    {
        const int endings = 28;    // the first is none
        while (text is [.., ']' or ')'])
            text = text[^1] == ')' ? text[..^1] : text[..Math.Max(0, text.LastIndexOf('['))];
        return text is [.., var last] && (last is >= '가' and <= '힣' ? (last - '가') % endings > 0 : Consonants.Contains(last));
    }
}
