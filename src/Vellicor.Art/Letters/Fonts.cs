using System.Collections.Concurrent;
using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Finds letters in the fonts of this machine: in one Korean font if it has the letter, and otherwise in fonts of a similar weight.</summary>
static class Fonts
{
    /// <summary>
    /// The width of the letter "l", in <see cref="Glyph"/> units, above which a Korean font is as bold as the bold style of most other fonts.
    /// </summary>
    const float BoldStrokeWidth = 125f;

    /// <summary>Korean fonts in the order of preference. The first one that is installed is used.</summary>
    static readonly string[] koreanFamilies =
    [
        "NanumSquareRound", "NanumSquare", "NanumBarunGothic", "NanumGothic",    // Debian: fonts-nanum
        "Noto Sans CJK KR", "Noto Sans KR", "Apple SD Gothic Neo", "Malgun Gothic",
    ];

    static readonly SKTypeface koreanFont = FindKoreanFont();

    /// <summary>
    /// The style in which other fonts are as bold as the Korean one: NanumSquareRound's bold style is no heavier than the normal style of others.
    /// </summary>
    static readonly SKFontStyle styleAsBoldAsKoreanFont = GetStemWidth(koreanFont) > BoldStrokeWidth ? SKFontStyle.Bold : SKFontStyle.Normal;

    /// <summary>
    /// The font for all Chinese letters, chosen because it has the simplified letter 设. Korean fonts have only some Chinese letters, and a text from two
    /// fonts looks odd.
    /// </summary>
    static readonly SKTypeface? chineseFont = SKFontManager.Default.MatchCharacter(null, styleAsBoldAsKoreanFont, ["zh"], '设');

    static readonly SKTypeface? thaiFont = SKFontManager.Default.MatchCharacter(null, styleAsBoldAsKoreanFont, ["th"], 'ก');
    static readonly ThaiLetters? thaiLetters = ThaiLetters.Create(thaiFont);

    static readonly ConcurrentDictionary<Rune, Glyph> cachedLetters = new();
    static readonly ConcurrentDictionary<(Rune Letter, string CombiningMarks), Glyph> cachedLettersWithMarks = new();

    /// <param name="combiningMarks">Marks above and below the letter, such as Thai vowels and tones.</param>
    public static Glyph GetGlyph(Rune letter, string combiningMarks)
    {
        if (combiningMarks.Length == 0)
            return cachedLetters.GetOrAdd(letter, CreateGlyph);
        return cachedLettersWithMarks.GetOrAdd((letter, combiningMarks), static key =>
            thaiLetters?.FindGlyph(key.Letter, key.CombiningMarks) ?? GetGlyph(key.Letter, ""));
    }

    /// <summary>A font at the size in which the shapes of glyphs are stored, without adjustments to a pixel grid.</summary>
    public static SKFont CreateOutlineFont(SKTypeface typeface) => new(typeface, Glyph.UnitsPerEm) { Hinting = SKFontHinting.None, LinearMetrics = true };

    static SKTypeface FindKoreanFont()
    {
        var syllable = new Rune('가');
        foreach (string family in koreanFamilies)
        {
            SKTypeface? font = SKFontManager.Default.MatchFamily(family, SKFontStyle.Bold);
            if (font is not null && FindInFont(font, syllable) is not null)
                return font;
        }
        return SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, ["ko"], syllable.Value) ?? SKTypeface.Default;
    }

    static float GetStemWidth(SKTypeface font) => FindInFont(font, new Rune('l'))?.Outline?.TightBounds.Width ?? 0f;

    static Glyph CreateGlyph(Rune letter)
    {
        if (IsInvisible(letter))
            return Glyph.Empty;
        return FindInChineseOrThaiFont(letter)
            ?? LetterComposer.CreateBackslashOrQuotationMark(letter, FindInKoreanFont)
            ?? FindInKoreanFont(letter)
            ?? LetterComposer.ComposeMissingLetter(letter, FindInKoreanFont)
            ?? FindRareSyllable(letter)
            ?? FindInAnyFont(letter)
            ?? Glyph.Unknown;
    }

    static Glyph? FindInKoreanFont(Rune letter) => FindInFont(koreanFont, letter);

    static Glyph? FindInAnyFont(Rune letter)
    {
        SKTypeface? font = SKFontManager.Default.MatchCharacter(null, styleAsBoldAsKoreanFont, null, letter.Value);
        return FindInFont(font, letter);
    }

    static Glyph? FindInChineseOrThaiFont(Rune letter)
    {
        if (IsChineseOrJapanese(letter))
            return FindInFont(chineseFont, letter);
        if (IsThai(letter))
            return FindInFont(thaiFont, letter);
        return null;
    }

    /// <summary>
    /// Finds Korean syllables that are hardly ever used. The preferred fonts only have the 2,479 usual syllables, but rare ones appear for a moment while a
    /// player types a usual one.
    /// </summary>
    static Glyph? FindRareSyllable(Rune letter)
    {
        if (!IsKoreanSyllable(letter))
            return null;
        return koreanFamilies
            .Select(family => FindInFont(SKFontManager.Default.MatchFamily(family, styleAsBoldAsKoreanFont), letter))
            .FirstOrDefault(glyph => glyph is not null);
    }

    /// <summary>The glyph that a font has for a letter, or null if the font lacks the letter.</summary>
    static Glyph? FindInFont(SKTypeface? typeface, Rune letter)
    {
        if (typeface is null)
            return null;
        using SKFont font = CreateOutlineFont(typeface);
        ushort glyphIndex = font.GetGlyph(letter.Value);
        if (glyphIndex == 0)
            return null;

        float advance = font.GetGlyphWidths([glyphIndex])[0];
        SKPath? outline = font.GetGlyphPath(glyphIndex);
        bool isEmpty = outline is null || outline.IsEmpty;
        bool isPlaceholderOfMissingSyllable = isEmpty && IsKoreanSyllable(letter);    // some fonts have an empty glyph for each syllable that they lack
        if (isPlaceholderOfMissingSyllable)
            return null;
        return new Glyph(advance, isEmpty ? null : outline);
    }

    /// <summary>Whether a letter only controls the text, as a variation selector does.</summary>
    static bool IsInvisible(Rune letter) =>
        Rune.GetUnicodeCategory(letter) is UnicodeCategory.Control or UnicodeCategory.Format || letter.Value is >= 0xFE00 and <= 0xFE0F;

    static bool IsKoreanSyllable(Rune letter) => letter.Value is >= '가' and <= '힣';

    static bool IsThai(Rune letter) => letter.Value is >= 0x0E00 and < 0x0E80;

    /// <summary>
    /// Whether a letter is in one of the Unicode blocks of Chinese and Japanese letters. The Korean letters between these blocks, from U+3130 on, don't
    /// count.
    /// </summary>
    static bool IsChineseOrJapanese(Rune letter) =>
        letter.Value is (>= 0x2E80 and < 0xA000 and not (>= 0x3130 and < 0x3190))
            or (>= 0xF900 and < 0xFB00)
            or (>= 0xFF00 and < 0xFFF0)
            or (>= 0x20000 and < 0x30000);
}
