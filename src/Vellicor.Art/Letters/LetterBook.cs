using System.Text;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Every letter as a white picture that the scene tints, and how wide it is. Any thread may ask.</summary>
public static class LetterBook
{
    /// <summary>Titles and numbers are thickened by a stroke of this share of their size.</summary>
    const float HeavyStroke = 1f / 34f;

    /// <summary>False when no font on this machine can write the letter.</summary>
    public static bool CanDraw(Rune letter) => Fonts.GetGlyph(letter, "") != Glyph.Unknown;

    /// <summary>From this letter's origin to the next one's.</summary>
    /// <param name="carried">What stands above and below the letter, as Thai vowels and tones do.</param>
    public static float GetAdvance(Rune letter, float size, string carried = "") => Fonts.GetGlyph(letter, carried).Advance * size / Glyph.UnitsPerEm;

    /// <summary>The letter with its origin on the base line; null when it leaves no ink.</summary>
    /// <param name="outline">Width of the stroke on the letter's edge, half of which shows; 0 is the letter itself.</param>
    /// <param name="heavy">Thickened, as titles and numbers are.</param>
    /// <param name="carried">What stands above and below the letter, as Thai vowels and tones do.</param>
    public static Picture? Find(Rune letter, float size, float outline = 0f, bool heavy = false, string carried = "")
    {
        Glyph glyph = Fonts.GetGlyph(letter, carried);
        if (glyph.Outline is not { } shape)
            return null;
        float scale = size / Glyph.UnitsPerEm, stroke = outline + (heavy ? size * HeavyStroke : 0f);
        SKRect box = shape.TightBounds;
        // A whole unit more on each side keeps the soft edge.
        float reach = stroke / 2f + 1f;
        var bounds = new SKRect(
            MathF.Floor(box.Left * scale - reach), MathF.Floor(box.Top * scale - reach),
            MathF.Ceiling(box.Right * scale + reach), MathF.Ceiling(box.Bottom * scale + reach));
        return new Picture(bounds, canvas => Draw(canvas, shape, scale, stroke));
    }

    static void Draw(SKCanvas canvas, SKPath shape, float scale, float stroke)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        if (stroke > 0f)
        {
            paint.Style = SKPaintStyle.StrokeAndFill;
            paint.StrokeWidth = stroke / scale;
            paint.StrokeJoin = SKStrokeJoin.Round;
        }
        canvas.Scale(scale);
        canvas.DrawPath(shape, paint);
    }
}
