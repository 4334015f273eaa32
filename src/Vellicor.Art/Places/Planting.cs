using SkiaSharp;

namespace Vellicor.Art;

/// <summary>A kind of plant, rock or other object in its colours, as it stands in a battle picture.</summary>
/// <param name="Density">The ratio of the possible positions at which the object really stands, from 0 to 1.</param>
sealed record Planting(LandscapeObject Object, PlantColors Colors, float Density = 1f)
{
    public static readonly Planting None = new(LandscapeObject.None, default, 0f);

    /// <param name="colors">Hex values separated by spaces: body, shade, trunk and highlight.</param>
    public static Planting FromHex(LandscapeObject landscapeObject, string colors, float density = 1f)
    {
        SKColor[] parts = Scenery.ParseColors(colors);
        return new(landscapeObject, new PlantColors(parts[0], parts[1], parts[2], parts[3]), density);
    }
}
