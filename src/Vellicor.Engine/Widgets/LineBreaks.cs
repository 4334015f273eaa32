using System.Text;

namespace Vellicor.Engine;

/// <summary>How well a line can end before a letter.</summary>
enum LineBreakQuality
{
    Never,
    /// <summary>Within a word, when there is no better place.</summary>
    InWord,
    /// <summary>Between words that belong together, when the line would be half empty otherwise: at a hyphen, in a Thai clause, in a compound.</summary>
    InPhrase,
    Well,
}

static class LineBreaks
{
    /// <summary>Keeps the words beside it in one line.</summary>
    public const int HardSpace = 0xA0;

    /// <summary>Never the first in a line.</summary>
    const string Trailing = "ーぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ々" + Stops + Closing;

    /// <summary>A phrase ends behind them.</summary>
    const string Stops = "、。，．・！？：；";

    /// <summary>A phrase ends behind them, unless a particle or an ending follows.</summary>
    const string Closing = "）」』】〉》”’";

    /// <summary>Never the last in a line.</summary>
    const string Opening = "([（「『【〈《“‘";

    /// <summary>They stand before the word that they make polite.</summary>
    const string Polite = "おご";

    /// <summary>Alone between two characters they join two verbs to one, as in 引き継ぐ.</summary>
    const string Stems = "いきぎしちびみりえけげせねべめれ";

    /// <summary>Before "no" they point at the word that follows, as in その内容.</summary>
    const string Pointing = "こそあど";

    /// <summary>Alone before a word they belong to it.</summary>
    const string Signs = "*+×";

    enum Script { Other, Letter, Digit, Hiragana, Katakana, Han }

    /// <summary>
    /// Chinese breaks between any two letters; Japanese where a phrase ends, which is seen by the kind of its letters: endings and particles are
    /// written in hiragana; Thai at spaces, or else before the vowels that open a syllable; Korean and all others at spaces and hyphens.
    /// </summary>
    public static LineBreakQuality Before(List<FormattedLetter> letters, int place, bool isJapanese)
    {
        Rune before = letters[place - 1].Rune, next = letters[place].Rune;
        if (letters[place].CombiningMarks is null || before.Value is ' ' or HardSpace || Contains(Opening, before))
            return LineBreakQuality.Never;
        if (Contains(Opening, next))
            return before.Value is > 0x3000 and < 0xA000 ? LineBreakQuality.Well : LineBreakQuality.Never;
        if (Contains(Trailing, next))
            return LineBreakQuality.Never;
        if (isJapanese)
            return InJapanese(letters, place);
        if (ScriptOf(next) == Script.Han || Contains(Stops, before))
            return ScriptOf(before) is Script.Digit or Script.Letter ? LineBreakQuality.InWord : LineBreakQuality.Well;
        if (ThaiWords.IsOpeningVowel(next))
            return ThaiWords.IsWithin(letters, place) ? LineBreakQuality.InWord : LineBreakQuality.InPhrase;
        return before.Value == '-' && Rune.IsLetter(next) && !FollowsSingleLetter(letters, place) ? LineBreakQuality.InPhrase : LineBreakQuality.Never;
    }

    /// <summary>A line can end at this space.</summary>
    public static bool At(List<FormattedLetter> letters, int space) =>
        space == 0 || !Contains(Signs, letters[space - 1].Rune) || space > 1 && Rune.IsLetterOrDigit(letters[space - 2].Rune);

    public static bool IsKana(Rune letter) => ScriptOf(letter) is Script.Hiragana or Script.Katakana;

    static LineBreakQuality InJapanese(List<FormattedLetter> letters, int place)
    {
        Rune before = letters[place - 1].Rune;
        Script last = ScriptOf(before), next = ScriptOf(letters[place].Rune);
        if (Contains(Stops, before))
            return LineBreakQuality.Well;
        return (last, next) switch
        {
            (_, Script.Other) => LineBreakQuality.Never,
            (Script.Letter or Script.Digit or Script.Other, Script.Letter or Script.Digit) => LineBreakQuality.Never,
            (_, Script.Hiragana) or (Script.Digit, _) => LineBreakQuality.InWord,
            (Script.Other, _) => LineBreakQuality.Well,
            (Script.Hiragana, _) when Contains(Polite, before) => LineBreakQuality.InWord,
            (Script.Hiragana, _) when before.Value == 'の' && place > 1 && Contains(Pointing, letters[place - 2].Rune) => LineBreakQuality.InWord,
            (Script.Hiragana, Script.Han) when Contains(Stems, before) && ScriptAt(letters, place - 2) == Script.Han => LineBreakQuality.InWord,
            (Script.Hiragana, _) => LineBreakQuality.Well,
            (_, Script.Digit) => LineBreakQuality.Never,
            (Script.Letter, Script.Han) => LineBreakQuality.InWord,
            // One character alone counts, or says which: フレーム数, 全ステージ.
            (Script.Katakana, Script.Han) when ScriptAt(letters, place + 1) != Script.Han => LineBreakQuality.InWord,
            (Script.Han, Script.Katakana) when ScriptAt(letters, place - 2) != Script.Han => LineBreakQuality.InWord,
            _ => last == next ? LineBreakQuality.InWord : LineBreakQuality.InPhrase,
        };
    }

    /// <summary>"E-Mail" stays whole.</summary>
    static bool FollowsSingleLetter(List<FormattedLetter> letters, int place) =>
        place < 3 || letters[place - 3].Rune is var before && before.Value != '-' && !Rune.IsLetterOrDigit(before);

    static Script ScriptAt(List<FormattedLetter> letters, int place) =>
        place >= 0 && place < letters.Count ? ScriptOf(letters[place].Rune) : Script.Other;

    static Script ScriptOf(Rune letter) => letter.Value switch
    {
        >= 0x3040 and < 0x30A0 => Script.Hiragana,
        >= 0x30A0 and < 0x3100 => Script.Katakana,
        >= 0x3400 and < 0xA000 => Script.Han,
        _ => Rune.IsDigit(letter) ? Script.Digit : Rune.IsLetter(letter) ? Script.Letter : Script.Other,
    };

    static bool Contains(string letters, Rune letter) => letter.IsBmp && letters.Contains((char)letter.Value);
}
