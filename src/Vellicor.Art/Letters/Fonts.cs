using System.Collections.Concurrent;
using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The fonts of this machine: one Korean sans for everything it can write, the nearest bold one for the rest.</summary>
static class Fonts
{
    const int LeastBoldWeight = 600;
    const float PlainFontThickening = 34f;

    /// <summary>The best is the first that is installed.</summary>
    static readonly string[] koreanFamilies =
    [
        "NanumSquareRound", "NanumSquare", "NanumBarunGothic", "NanumGothic",    // Debian: fonts-nanum
        "Noto Sans CJK KR", "Noto Sans KR", "Apple SD Gothic Neo", "Malgun Gothic",
    ];

    static readonly SKTypeface korean = FindKorean();
    static readonly ConcurrentDictionary<Rune, Glyph> glyphs = new();

    public static Glyph Find(Rune letter) => glyphs.GetOrAdd(letter, Read);

    static SKTypeface FindKorean()
    {
        foreach (string family in koreanFamilies)
            if (SKFontManager.Default.MatchFamily(family, SKFontStyle.Bold) is { } found && Read(found, new Rune('가')) is not null)
                return found;
        return SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, ["ko"], '가') ?? SKTypeface.Default;
    }

    static Glyph Read(Rune letter)
    {
        if (Rune.GetUnicodeCategory(letter) is UnicodeCategory.Control or UnicodeCategory.Format || letter.Value is >= 0xFE00 and <= 0xFE0F)
            return Glyph.Nothing;
        if (Read(korean, letter) is { } found)
            return found;
        SKTypeface? other = SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, null, letter.Value);
        return other is null ? Glyph.Unknown : Read(other, letter) ?? Glyph.Unknown;
    }

    static Glyph? Read(SKTypeface face, Rune letter)
    {
        using var font = new SKFont(face, Glyph.Em) { Hinting = SKFontHinting.None, LinearMetrics = true };
        ushort index = font.GetGlyph(letter.Value);
        if (index == 0)
            return null;
        SKPath? outline = font.GetGlyphPath(index);
        return new Glyph(font.GetGlyphWidths([index])[0], outline is { IsEmpty: false } ? outline : null,
            face.FontWeight < LeastBoldWeight ? PlainFontThickening : 0f);
    }
}
