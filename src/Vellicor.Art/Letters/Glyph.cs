using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The shape of a letter at a font size of <see cref="UnitsPerEm"/>.</summary>
/// <param name="Advance">Distance from the origin of this letter to that of the next one.</param>
/// <param name="Outline">Null for letters that can't be seen, such as a space.</param>
sealed record Glyph(float Advance, SKPath? Outline)
{
    public const float UnitsPerEm = 1000f;

    /// <summary>A box, which stands for letters that no font on this machine has.</summary>
    public static readonly Glyph Unknown = new(650f, CreateEmptyBox());

    public static readonly Glyph Empty = new(0f, null);

    static SKPath CreateEmptyBox()
    {
        using var path = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        path.AddRoundRect(new SKRoundRect(new SKRect(70f, -700f, 580f, 0f), 60f));
        path.AddRoundRect(new SKRoundRect(new SKRect(140f, -630f, 510f, -70f), 30f));
        return path.Detach();
    }
}
