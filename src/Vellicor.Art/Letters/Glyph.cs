using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The shape of a letter, for a font size of <see cref="UnitsPerEm"/>.</summary>
/// <param name="Advance">From this letter's origin to the next one's.</param>
/// <param name="Outline">Null for what leaves no ink, such as a space.</param>
sealed record Glyph(float Advance, SKPath? Outline)
{
    public const float UnitsPerEm = 1000f;

    /// <summary>For what no font on this machine can write.</summary>
    public static readonly Glyph Unknown = new(650f, Box());

    public static readonly Glyph Empty = new(0f, null);

    static SKPath Box()
    {
        using var path = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        path.AddRoundRect(new SKRoundRect(new SKRect(70f, -700f, 580f, 0f), 60f));
        path.AddRoundRect(new SKRoundRect(new SKRect(140f, -630f, 510f, -70f), 30f));
        return path.Detach();
    }
}
