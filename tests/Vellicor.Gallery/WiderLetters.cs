using System.Text;

namespace Vellicor.Gallery;

/// <summary>Measures texts as if the letters were wider, to find layouts that work only with this computer's font.</summary>
sealed class WiderLetters(ITextMeasure letters) : ITextMeasure
{
    /// <summary>The widest Korean font that systems have, Noto Sans CJK, needs up to 6 % more width than Nanum.</summary>
    const float WidthFactor = 1.06f;

    public float GetAdvance(Rune letter, float size, string carried) => letters.GetAdvance(letter, size, carried) * WidthFactor;
}
