using SkiaSharp;

namespace Vellicor.Art;

/// <summary>One kind of plant or stone in its colours. `Share` is the part of the places that it takes.</summary>
sealed record Planting(LandscapeObject Object, PlantColors Colors, float Density = 1f)
{
    public static readonly Planting None = new(LandscapeObject.None, default, 0f);

    /// <summary>Colours in the order body, shade, trunk, shine.</summary>
    public static Planting FromHex(LandscapeObject plant, string colors, float share = 1f)
    {
        SKColor[] parts = Scenery.ParseColors(colors);
        return new(plant, new PlantColors(parts[0], parts[1], parts[2], parts[3]), share);
    }
}
