using System.Runtime.CompilerServices;
using System.Text;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>White pictures of all letters, which labels tint, and the widths of the letters. Any thread may call these methods.</summary>
public static class LetterBook
{
    /// <summary>Width of the stroke that thickens titles and numbers, as a ratio of their font size.</summary>
    const float BoldStrokeRatio = 1f / 34f;

    /// <summary>
    /// Searches this machine for fonts, which takes a moment. If this method isn't called, the search takes place when the first letter is needed.
    /// </summary>
    public static void FindFonts() => RuntimeHelpers.RunClassConstructor(typeof(Fonts).TypeHandle);

    /// <summary>Whether a font on this machine has the letter.</summary>
    public static bool CanDraw(Rune letter) => Fonts.GetGlyph(letter, "") != Glyph.Unknown;

    /// <summary>The distance from the origin of the letter to that of the next one.</summary>
    /// <param name="combiningMarks">Marks above and below the letter, such as Thai vowels and tones.</param>
    public static float GetAdvance(Rune letter, float size, string combiningMarks = "") =>
        Fonts.GetGlyph(letter, combiningMarks).Advance * size / Glyph.UnitsPerEm;

    /// <summary>The picture of a letter, with its origin on the base line. Returns null for a letter that can't be seen, such as a space.</summary>
    /// <param name="outlineWidth">Width of a stroke along the letter's edge, half of which lies outside the letter; 0 for none.</param>
    /// <param name="isBold">Whether the letter is thickened, as in titles and numbers.</param>
    /// <param name="combiningMarks">Marks above and below the letter, such as Thai vowels and tones.</param>
    public static Picture? Find(Rune letter, float size, float outlineWidth = 0f, bool isBold = false, string combiningMarks = "")
    {
        SKPath? shape = Fonts.GetGlyph(letter, combiningMarks).Outline;
        if (shape is null)
            return null;

        float scale = size / Glyph.UnitsPerEm;
        float boldStrokeWidth = isBold ? size * BoldStrokeRatio : 0f;
        float strokeWidth = outlineWidth + boldStrokeWidth;
        const float smoothEdgeWidth = 1f;
        float margin = strokeWidth / 2f + smoothEdgeWidth;
        SKRect box = shape.TightBounds;
        var bounds = new SKRect(
            MathF.Floor(box.Left * scale - margin),
            MathF.Floor(box.Top * scale - margin),
            MathF.Ceiling(box.Right * scale + margin),
            MathF.Ceiling(box.Bottom * scale + margin));
        return new Picture(bounds, canvas => Draw(canvas, shape, scale, strokeWidth));
    }

    static void Draw(SKCanvas canvas, SKPath shape, float scale, float strokeWidth)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        if (strokeWidth > 0f)
        {
            paint.Style = SKPaintStyle.StrokeAndFill;
            paint.StrokeWidth = strokeWidth / scale;
            paint.StrokeJoin = SKStrokeJoin.Round;
        }
        canvas.Scale(scale);
        canvas.DrawPath(shape, paint);
    }
}
