using System.Text.RegularExpressions;

namespace Vellicor.Game;

/// <summary>
/// Chooses the right object particle behind a value in a Korean text: 을 after a consonant ("검을"), 를 after a vowel ("투구를"). The texts contain either
/// of them behind a place for a value.
/// </summary>
static partial class KoreanParticles
{
    const char AfterConsonant = '을';
    const char AfterVowel = '를';

    /// <summary>Stands for a particle until the value in front of it is known.</summary>
    const char Placeholder = '\uFFFF';

    /// <summary>Digits and Latin letters whose Korean names end in a consonant.</summary>
    const string ConsonantEndings = "013678lmnLMN";

    /// <summary>Puts the values into a text, as string.Format does, and corrects the particles behind them.</summary>
    public static string Format(IFormatProvider numbers, string text, ReadOnlySpan<object?> values)
    {
        string formatted = string.Format(numbers, ParticleBehindValue().Replace(text, $"$1{Placeholder} "), values);
        int position = formatted.IndexOf(Placeholder);
        while (position >= 0)
        {
            string before = formatted[..position];
            char particle = EndsInConsonant(before) ? AfterConsonant : AfterVowel;
            formatted = before + particle + formatted[(position + 1)..];
            position = formatted.IndexOf(Placeholder);
        }
        return formatted;
    }

    /// <summary>
    /// A particle behind a place for a value. A colour may end between them. The particles are written as codes here, because every Korean text in the
    /// code has to be translated.
    /// </summary>
    [GeneratedRegex(@"(\}(?:\[-\])?)[\uC744\uB97C] ")]
    private static partial Regex ParticleBehindValue();

    /// <summary>Whether a text ends in a consonant when it is read in Korean. Markup and closing brackets at its end are skipped.</summary>
    static bool EndsInConsonant(ReadOnlySpan<char> text)
    {
        const int endingsPerSyllable = 28;    // the first of them is a vowel

        while (text.EndsWith(']') || text.EndsWith(')'))
            text = text[^1] == ')' ? text[..^1] : text[..Math.Max(0, text.LastIndexOf('['))];
        if (text.IsEmpty)
            return false;

        char last = text[^1];
        bool isKoreanSyllable = last is >= '가' and <= '힣';
        return isKoreanSyllable ? (last - '가') % endingsPerSyllable > 0 : ConsonantEndings.Contains(last);
    }
}
