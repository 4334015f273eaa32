using System.Text;

namespace Vellicor.Engine;

/// <summary>How good a position is for ending a line, from worst to best.</summary>
enum LineBreakQuality
{
    /// <summary>The line must not end here.</summary>
    Never,

    /// <summary>Within a word. Used only if the line has no better position.</summary>
    InWord,

    /// <summary>
    /// The line can end here, but the words before and after this position belong together, such as the parts of a compound. Used if the line would be half
    /// empty otherwise.
    /// </summary>
    InPhrase,

    /// <summary>A good place to end a line, such as between two words.</summary>
    Good,
}

/// <summary>
/// Tells where lines can end. Chinese can be broken between any two characters. Japanese is broken where a phrase ends, which the kinds of characters
/// show: particles and endings are written in hiragana. Thai is broken at spaces or before vowels that begin a syllable, all other languages at
/// spaces and hyphens.
/// </summary>
static class LineBreaks
{
    /// <summary>A space at which no line ends.</summary>
    public const int HardSpace = 0xA0;

    /// <summary>Chinese and Japanese punctuation after which a phrase ends.</summary>
    const string EastAsianPhraseEnds = "、。，．・！？：；";

    /// <summary>Closing brackets and quotation marks. A phrase ends after them, unless a particle follows.</summary>
    const string ClosingBrackets = "）」』】〉》”’";

    /// <summary>Characters with which no line begins.</summary>
    const string NeverFirst = "ーぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ々" + EastAsianPhraseEnds + ClosingBrackets;

    /// <summary>Opening brackets and quotation marks, with which no line ends.</summary>
    const string OpeningBrackets = "([（「『【〈《“‘";

    /// <summary>Japanese prefixes that make the following word polite, and belong to it.</summary>
    const string PolitePrefixes = "おご";

    /// <summary>Japanese verb endings that, alone between two Chinese characters, join two verbs into one, as in 引き継ぐ.</summary>
    const string JoiningVerbEndings = "いきぎしちびみりえけげせねべめれ";

    /// <summary>Characters that, before の, make a Japanese word such as "this" or "that", which belongs to the following noun, as in その内容.</summary>
    const string DemonstrativeStarts = "こそあど";

    /// <summary>Signs that belong to the word after them, even if there is a space between them.</summary>
    const string Signs = "*+×";

    enum Script { Punctuation, Letter, Digit, Hiragana, Katakana, Han }

    /// <summary>How well a line can end before the letter at an index. Spaces are judged by <see cref="CanBreakAtSpace"/>.</summary>
    /// <param name="index">At least 1.</param>
    public static LineBreakQuality GetQualityWithoutSpace(List<FormattedLetter> letters, int index, bool isJapanese)
    {
        Rune previous = letters[index - 1].Rune;
        Rune next = letters[index].Rune;
        bool isAfterSpace = previous.Value is ' ' or HardSpace;
        bool canBeFirst = !letters[index].IsCombiningMark && !Contains(NeverFirst, next);
        if (isAfterSpace || !canBeFirst || Contains(OpeningBrackets, previous))
            return LineBreakQuality.Never;
        if (Contains(OpeningBrackets, next))
            return IsEastAsian(previous) ? LineBreakQuality.Good : LineBreakQuality.Never;

        // Each language has its own rules. Chinese and Thai are recognised by their letters.
        if (isJapanese)
            return GetJapaneseQuality(letters, index);
        bool isInChineseText = GetScript(next) == Script.Han || Contains(EastAsianPhraseEnds, previous);
        if (isInChineseText)
            return GetChineseQuality(GetScript(previous));
        bool isThaiSyllable = ThaiWords.IsLeadingVowel(next);
        if (isThaiSyllable)
            return ThaiWords.IsWithinWord(letters, index) ? LineBreakQuality.InWord : LineBreakQuality.InPhrase;
        return CanBreakAfterHyphen(letters, index) ? LineBreakQuality.InPhrase : LineBreakQuality.Never;
    }

    /// <summary>
    /// How well a line can end in a Chinese text. A number or a foreign word stays together with the character after it, which may be its unit.
    /// </summary>
    static LineBreakQuality GetChineseQuality(Script previousScript) =>
        previousScript is Script.Digit or Script.Letter ? LineBreakQuality.InWord : LineBreakQuality.Good;

    /// <summary>Whether a line can end at a space. It can't if the space follows a sign that belongs to the next word, as in "+ 5".</summary>
    public static bool CanBreakAtSpace(List<FormattedLetter> letters, int spaceIndex)
    {
        if (spaceIndex == 0 || !Contains(Signs, letters[spaceIndex - 1].Rune))
            return true;
        bool isSignAfterWord = spaceIndex > 1 && Rune.IsLetterOrDigit(letters[spaceIndex - 2].Rune);
        return isSignAfterWord;
    }

    /// <summary>Whether a letter belongs to one of the two syllabaries that only Japanese uses.</summary>
    public static bool IsKana(Rune letter) => GetScript(letter) is Script.Hiragana or Script.Katakana;

    static LineBreakQuality GetJapaneseQuality(List<FormattedLetter> letters, int index)
    {
        Rune previous = letters[index - 1].Rune;
        if (Contains(EastAsianPhraseEnds, previous))
            return LineBreakQuality.Good;

        Script nextScript = GetScript(letters[index].Rune);
        if (nextScript == Script.Punctuation)
            return LineBreakQuality.Never;

        // Particles and endings are written in hiragana and belong to the word before them.
        bool continuesWord = nextScript == Script.Hiragana;
        if (continuesWord)
            return LineBreakQuality.InWord;

        Script previousScript = GetScript(previous);
        if (previousScript == Script.Hiragana)
            return GetQualityAfterHiragana(letters, index, nextScript);
        if (previousScript is Script.Katakana or Script.Han)
            return GetQualityAfterKatakanaOrHan(letters, index, nextScript);

        bool isForeignWordOrNumber = nextScript is Script.Letter or Script.Digit;
        if (isForeignWordOrNumber)
            return LineBreakQuality.Never;
        return previousScript switch
        {
            Script.Punctuation => LineBreakQuality.Good,
            Script.Letter when nextScript == Script.Katakana => LineBreakQuality.InPhrase,
            _ => LineBreakQuality.InWord,
        };
    }

    /// <summary>
    /// How well a line can end after katakana or a Chinese character, with which Japanese nouns are written. Where the kind of character changes, another part
    /// of a compound begins.
    /// </summary>
    static LineBreakQuality GetQualityAfterKatakanaOrHan(List<FormattedLetter> letters, int index, Script nextScript)
    {
        if (nextScript == Script.Digit)
            return LineBreakQuality.Never;
        Script previousScript = GetScript(letters[index - 1].Rune);
        if (previousScript == nextScript)
            return LineBreakQuality.InWord;

        // A single Chinese character before or after katakana belongs to that word, as in フレーム数 (number of frames) and 全ステージ (all stages).
        bool isHanSuffixOfKatakanaWord = previousScript == Script.Katakana && nextScript == Script.Han && GetScriptAt(letters, index + 1) != Script.Han;
        bool isHanPrefixOfKatakanaWord = previousScript == Script.Han && nextScript == Script.Katakana && GetScriptAt(letters, index - 2) != Script.Han;
        return isHanSuffixOfKatakanaWord || isHanPrefixOfKatakanaWord ? LineBreakQuality.InWord : LineBreakQuality.InPhrase;
    }

    /// <summary>How well a line can end after hiragana. A phrase usually ends with them, but some belong to the word after them.</summary>
    static LineBreakQuality GetQualityAfterHiragana(List<FormattedLetter> letters, int index, Script nextScript)
    {
        Rune previous = letters[index - 1].Rune;
        bool isPolitePrefix = Contains(PolitePrefixes, previous);
        bool isDemonstrative = previous.Value == 'の' && index > 1 && Contains(DemonstrativeStarts, letters[index - 2].Rune);
        bool isWithinVerb = nextScript == Script.Han && Contains(JoiningVerbEndings, previous) && GetScriptAt(letters, index - 2) == Script.Han;
        return isPolitePrefix || isDemonstrative || isWithinVerb ? LineBreakQuality.InWord : LineBreakQuality.Good;
    }

    /// <summary>Whether the letter at an index follows a hyphen at which a line can end. Words such as "E-Mail" aren't broken.</summary>
    static bool CanBreakAfterHyphen(List<FormattedLetter> letters, int index)
    {
        int hyphenIndex = index - 1;
        bool isWithinWord = letters[hyphenIndex].Rune.Value == '-' && Rune.IsLetter(letters[index].Rune);
        return isWithinWord && !IsAfterSingleLetter(letters, hyphenIndex);
    }

    /// <summary>Whether the part of a word before a hyphen is a single letter.</summary>
    static bool IsAfterSingleLetter(List<FormattedLetter> letters, int hyphenIndex)
    {
        if (hyphenIndex < 2)
            return true;
        Rune beforeLetter = letters[hyphenIndex - 2].Rune;
        return beforeLetter.Value != '-' && !Rune.IsLetterOrDigit(beforeLetter);
    }

    /// <summary>Whether a letter lies in the blocks of Chinese and Japanese characters and their punctuation.</summary>
    static bool IsEastAsian(Rune letter) => letter.Value is > 0x3000 and < 0xA000;

    static Script GetScriptAt(List<FormattedLetter> letters, int index) =>
        index >= 0 && index < letters.Count ? GetScript(letters[index].Rune) : Script.Punctuation;

    static Script GetScript(Rune letter) => letter.Value switch
    {
        >= 0x3040 and < 0x30A0 => Script.Hiragana,
        >= 0x30A0 and < 0x3100 => Script.Katakana,
        >= 0x3400 and < 0xA000 => Script.Han,
        _ when Rune.IsDigit(letter) => Script.Digit,
        _ when Rune.IsLetter(letter) => Script.Letter,
        _ => Script.Punctuation,
    };

    static bool Contains(string characters, Rune letter) => letter.IsBmp && characters.Contains((char)letter.Value);
}
