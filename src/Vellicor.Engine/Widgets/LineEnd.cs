using System.Text;

namespace Vellicor.Engine;

/// <summary>How well a line can end between two letters.</summary>
enum LineEnd
{
    Never,
    /// <summary>Within a word, when there is no better place.</summary>
    InWord,
    /// <summary>Within a Thai clause, which has no spaces: a syllable begins here.</summary>
    InClause,
    Well,
}

static class LineEnds
{
    /// <summary>Never the first in a line.</summary>
    const string Trailing = "ーぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ々" + Closing;

    /// <summary>A phrase ends behind them.</summary>
    const string Closing = "、。，．・！？：；）」』】〉》";

    /// <summary>Never the last in a line.</summary>
    const string Opening = "([（「『【〈《";

    /// <summary>They stand before the word that they make polite.</summary>
    const string Polite = "おご";

    enum Script { Other, Hiragana, Katakana, Han }

    /// <summary>
    /// Chinese breaks between any two letters; Japanese where a phrase ends, which is seen by the kind of its letters: endings and particles are
    /// written in hiragana; Thai at spaces, or else before the vowels that open a syllable; Korean and all others at spaces and hyphens.
    /// </summary>
    public static LineEnd Between(Rune before, Rune next, bool isJapanese)
    {
        if (Contains(Opening, before))
            return LineEnd.Never;
        if (next.Value is >= 0x3040 and < 0xA000)
        {
            if (Contains(Trailing, next))
                return LineEnd.Never;
            if (Rune.IsDigit(before))
                return LineEnd.InWord;
            return !isJapanese || Contains(Closing, before) || EndsPhrase(before, next) ? LineEnd.Well : LineEnd.InWord;
        }
        if (Contains(Opening, next))
            return before.Value is > 0x3000 and < 0xA000 ? LineEnd.Well : LineEnd.Never;
        if (next.Value is >= 0x0E40 and <= 0x0E44)
            return LineEnd.InClause;
        return before.Value == '-' && Rune.IsLetter(next) ? LineEnd.Well : LineEnd.Never;
    }

    public static bool IsKana(Rune letter) => ScriptOf(letter) is Script.Hiragana or Script.Katakana;

    static bool EndsPhrase(Rune before, Rune next) =>
        ScriptOf(next) is var script && script != Script.Hiragana && script != ScriptOf(before) && !Contains(Polite, before);

    static Script ScriptOf(Rune letter) => letter.Value switch
    {
        >= 0x3040 and < 0x30A0 => Script.Hiragana,
        >= 0x30A0 and < 0x3100 => Script.Katakana,
        >= 0x3400 and < 0xA000 => Script.Han,
        _ => Script.Other,
    };

    static bool Contains(string letters, Rune letter) => letter.IsBmp && letters.Contains((char)letter.Value);
}
