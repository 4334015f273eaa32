using System.Text;
using HarfBuzzSharp;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// Thai writes vowels and tones above and below a letter. How high they stand there, and which form they and the letter take, only the font
/// knows.
/// </summary>
sealed class ThaiLetters
{
    readonly SKTypeface face;
    readonly Font font;

    ThaiLetters(SKTypeface face, SKStreamAsset file, int index)
    {
        this.face = face;
        using SKData bytes = SKData.Create(file, file.Length);
        using var blob = new Blob(bytes.Data, (int)bytes.Size, MemoryMode.Duplicate);
        font = new Font(new Face(blob, index));
        font.SetScale((int)Glyph.UnitsPerEm, (int)Glyph.UnitsPerEm);
    }

    /// <summary>Null when there is no font, or the system doesn't hand out its file.</summary>
    public static ThaiLetters? Create(SKTypeface? face)
    {
        int index = 0;
        using SKStreamAsset? file = face?.OpenStream(out index);
        return file is null ? null : new ThaiLetters(face!, file, index);
    }

    /// <summary>The letter with all that it carries, in one shape; null when the font lacks a part of it.</summary>
    public Glyph? Read(Rune letter, string carried)
    {
        using var buffer = new HarfBuzzSharp.Buffer();
        buffer.AddUtf16($"{letter}{carried}");
        buffer.GuessSegmentProperties();
        lock (font)
            font.Shape(buffer);
        using SKFont outlines = Fonts.Outlines(face);
        using var shape = new SKPathBuilder();
        float x = 0f;
        foreach (var (part, place) in buffer.GlyphInfos.Zip(buffer.GlyphPositions))
        {
            if (part.Codepoint == 0)
                return null;
            using SKPath? outline = outlines.GetGlyphPath((ushort)part.Codepoint);
            if (outline is not null)
                shape.AddPath(outline, x + place.XOffset, -place.YOffset);
            x += place.XAdvance;
        }
        return new Glyph(x, shape.Detach());
    }
}
