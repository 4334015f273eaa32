using System.Collections.Concurrent;
using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The fonts of this machine: one Korean sans for everything it can write, others of the same weight for the rest.</summary>
static class Fonts
{
    /// <summary>Width of an upright stroke, for a font size of 1000, from which on a font is as bold as most bold ones.</summary>
    const float BoldStroke = 125f;

    /// <summary>The best is the first that is installed.</summary>
    static readonly string[] koreanFamilies =
    [
        "NanumSquareRound", "NanumSquare", "NanumBarunGothic", "NanumGothic",    // Debian: fonts-nanum
        "Noto Sans CJK KR", "Noto Sans KR", "Apple SD Gothic Neo", "Malgun Gothic",
    ];

    static readonly SKTypeface korean = FindKorean();

    /// <summary>The bold cut of NanumSquareRound is no heavier than the plain cut of others.</summary>
    static readonly SKFontStyle otherStyle = Read(korean, new Rune('l'))?.Outline?.TightBounds.Width > BoldStroke ? SKFontStyle.Bold : SKFontStyle.Normal;

    /// <summary>
    /// Korean fonts know some Chinese letters. A text in two hands looks odd, so all of them come from a font that knows the simplified ones
    /// too.
    /// </summary>
    static readonly SKTypeface? chinese = SKFontManager.Default.MatchCharacter(null, otherStyle, ["zh"], '设');

    static readonly SKTypeface? thaiFont = SKFontManager.Default.MatchCharacter(null, otherStyle, ["th"], 'ก');
    static readonly ThaiLetters? thai = ThaiLetters.Create(thaiFont);

    static readonly ConcurrentDictionary<Rune, Glyph> glyphs = new();
    static readonly ConcurrentDictionary<(Rune, string), Glyph> clusters = new();

    /// <param name="carried">What stands above and below the letter, as Thai vowels and tones do.</param>
    public static Glyph GetGlyph(Rune letter, string carried) =>
        carried.Length == 0 ? glyphs.GetOrAdd(letter, Read) : clusters.GetOrAdd((letter, carried), static key => thai?.Read(key.Item1, key.Item2) ?? GetGlyph(key.Item1, ""));

    /// <summary>Letters as the font has them, at the size in which shapes are kept.</summary>
    public static SKFont Outlines(SKTypeface face) => new(face, Glyph.UnitsPerEm) { Hinting = SKFontHinting.None, LinearMetrics = true };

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
            return Glyph.Empty;
        return Read(IsChineseOrJapanese(letter) ? chinese : letter.Value is >= 0x0E00 and < 0x0E80 ? thaiFont : null, letter)
            ?? LetterComposer.Replace(letter, part => Read(korean, part))
            ?? Read(korean, letter)
            ?? LetterComposer.Compose(letter, part => Read(korean, part))
            ?? ReadRareSyllable(letter)
            ?? Read(SKFontManager.Default.MatchCharacter(null, otherStyle, null, letter.Value), letter)
            ?? Glyph.Unknown;
    }

    /// <summary>The best Korean fonts have the 2,479 usual syllables; while one is typed, others stand there too.</summary>
    static Glyph? ReadRareSyllable(Rune letter) => !IsSyllable(letter) ? null : koreanFamilies
        .Select(family => Read(SKFontManager.Default.MatchFamily(family, otherStyle), letter))
        .FirstOrDefault(glyph => glyph is not null);

    static bool IsSyllable(Rune letter) => letter.Value is >= '가' and <= '힣';

    static bool IsChineseOrJapanese(Rune letter) =>
        letter.Value is >= 0x2E80 and < 0xA000 and not (>= 0x3130 and < 0x3190) or >= 0xF900 and < 0xFB00 or >= 0xFF00 and < 0xFFF0 or >= 0x20000 and < 0x30000;

    static Glyph? Read(SKTypeface? face, Rune letter)
    {
        if (face is null)
            return null;
        using SKFont font = Outlines(face);
        ushort index = font.GetGlyph(letter.Value);
        if (index == 0)
            return null;
        SKPath? outline = font.GetGlyphPath(index);
        if (outline is { IsEmpty: false })
            return new Glyph(font.GetGlyphWidths([index])[0], outline);
        // Fonts have blanks in place of the syllables that they don't know.
        return IsSyllable(letter) ? null : new Glyph(font.GetGlyphWidths([index])[0], null);
    }
}
