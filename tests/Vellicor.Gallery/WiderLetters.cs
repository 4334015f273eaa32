using System.Text;

namespace Vellicor.Gallery;

/// <summary>Letters as wide as in the widest Korean font that systems bring: texts in Noto Sans CJK need up to 6 % more than in Nanum's.</summary>
sealed class WiderLetters(ITextMeasure letters) : ITextMeasure
{
    const float More = 1.06f;

    public float GetAdvance(Rune letter, float size, string carried) => letters.GetAdvance(letter, size, carried) * More;
}
