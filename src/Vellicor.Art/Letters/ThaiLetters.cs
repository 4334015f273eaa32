using System.Text;
using HarfBuzzSharp;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// Thai letters with the vowels and tones above and below them. HarfBuzz arranges these marks, because only the rules of the font tell their heights and forms.
/// </summary>
sealed class ThaiLetters
{
    readonly SKTypeface typeface;
    readonly Font shapingFont;

    ThaiLetters(SKTypeface typeface, SKStreamAsset fontFile, int fontIndex)
    {
        this.typeface = typeface;
        using SKData bytes = SKData.Create(fontFile, fontFile.Length);
        using var blob = new Blob(bytes.Data, (int)bytes.Size, MemoryMode.Duplicate);
        shapingFont = new Font(new Face(blob, fontIndex));
        shapingFont.SetScale((int)Glyph.UnitsPerEm, (int)Glyph.UnitsPerEm);
    }

    /// <summary>Prepares the Thai letters of a font. Returns null if there is no Thai font, or if the system doesn't give access to its file.</summary>
    public static ThaiLetters? Create(SKTypeface? typeface)
    {
        if (typeface is null)
            return null;
        using SKStreamAsset? fontFile = typeface.OpenStream(out int fontIndex);
        return fontFile is null ? null : new ThaiLetters(typeface, fontFile, fontIndex);
    }

    /// <summary>A letter and its marks as one shape, or null if the font lacks one of them.</summary>
    public Glyph? FindGlyph(Rune letter, string combiningMarks)
    {
        using HarfBuzzSharp.Buffer arrangement = ArrangeLetterAndMarks($"{letter}{combiningMarks}");
        using SKFont font = Fonts.CreateOutlineFont(typeface);
        using var shape = new SKPathBuilder();
        float x = 0f;
        foreach ((GlyphInfo glyph, GlyphPosition position) in arrangement.GlyphInfos.Zip(arrangement.GlyphPositions))
        {
            bool isMissing = glyph.Codepoint == 0;
            if (isMissing)
                return null;
            using SKPath? outline = font.GetGlyphPath((ushort)glyph.Codepoint);
            if (outline is not null)
                shape.AddPath(outline, x + position.XOffset, -position.YOffset);
            x += position.XAdvance;
        }
        return new Glyph(x, shape.Detach());
    }

    /// <summary>
    /// Lets HarfBuzz choose the form and the position of each letter and mark. Only one thread at a time may do this, because they share the font.
    /// </summary>
    HarfBuzzSharp.Buffer ArrangeLetterAndMarks(string text)
    {
        var buffer = new HarfBuzzSharp.Buffer();
        buffer.AddUtf16(text);
        buffer.GuessSegmentProperties();
        lock (shapingFont)
            shapingFont.Shape(buffer);
        return buffer;
    }
}
