using System.Text.RegularExpressions;

namespace Vellicor.Game;

/// <summary>
/// Chooses the object particle behind a value in a Korean text: 을 after a consonant ("검을"), 를 after a vowel ("투구를"). The texts have one of the two behind each
/// placeholder such as {0}, and it is replaced if the value needs the other one.
/// </summary>
static partial class KoreanParticles
{
    const char AfterConsonant = '을';
    const char AfterVowel = '를';

    /// <summary>Takes the place of the grammatical particle 을 or 를 until the value in front of it is known.</summary>
    const char Placeholder = '\uFFFF';

    /// <summary>Digits and Latin letters whose Korean names end in a consonant.</summary>
    const string ConsonantEndings = "013678lmnLMN";

    /// <summary>Puts the values into a text, as string.Format does, and corrects the particles behind them.</summary>
    public static string Format(IFormatProvider numberFormat, string text, ReadOnlySpan<object?> values)
    {
        string textWithoutParticles = ParticleBehindValue().Replace(text, Placeholder.ToString());
        string formatted = string.Format(numberFormat, textWithoutParticles, values);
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
    /// Finds the grammatical particles 을 and 를 behind a placeholder such as {0}. The tag [-], which ends a colour, may stand between them. The pattern contains
    /// the particles as character codes, because every Korean text in the code must have a translation.
    /// </summary>
    [GeneratedRegex(@"(?<=\}(?:\[-\])?)[\uC744\uB97C](?= )")]
    private static partial Regex ParticleBehindValue();

    /// <summary>Whether a text ends in a consonant when it is read in Korean. Markup and closing brackets at its end are skipped.</summary>
    static bool EndsInConsonant(ReadOnlySpan<char> text)
    {
        const int endingsPerSyllable = 28;

        ReadOnlySpan<char> spokenText = RemoveTagsAndBracketsAtEnd(text);
        if (spokenText.IsEmpty)
            return false;

        char lastLetter = spokenText[^1];
        bool isKoreanSyllable = lastLetter is >= '가' and <= '힣';
        if (!isKoreanSyllable)
            return ConsonantEndings.Contains(lastLetter);

        // The syllables stand in groups of 28 that differ only in their ending: the first one ends in a vowel, the others in consonants.
        bool endsInVowel = (lastLetter - '가') % endingsPerSyllable == 0;
        return !endsInVowel;
    }

    /// <summary>Removes markup tags such as "[-]", and closing brackets.</summary>
    static ReadOnlySpan<char> RemoveTagsAndBracketsAtEnd(ReadOnlySpan<char> text)
    {
        while (true)
        {
            if (text.EndsWith(')'))
                text = text[..^1];
            else if (text.EndsWith(']'))
                text = text[..Math.Max(0, text.LastIndexOf('['))];
            else
                return text;
        }
    }
}
