using SkiaSharp;

namespace Vellicor.Art;

/// <summary>One kind of plant or stone in its colours. `Share` is the part of the places that it takes.</summary>
sealed record Growing(Plant Plant, Leaf Leaf, float Share = 1f)
{
    public static readonly Growing None = new(Plant.None, default, 0f);

    /// <summary>Colours in the order body, shade, trunk, shine.</summary>
    public static Growing Of(Plant plant, string colors, float share = 1f)
    {
        SKColor[] parts = Scenery.Colors(colors);
        return new(plant, new Leaf(parts[0], parts[1], parts[2], parts[3]), share);
    }
}
