using SkiaSharp;

namespace Vellicor.Art;

/// <summary>A kind of plant, rock or other object in its colours, as it stands in a battle picture.</summary>
/// <param name="Density">The ratio of the possible positions at which the object really stands, from 0 to 1.</param>
sealed record SceneryObject(LandscapeObject Kind, ObjectColors Colors, float Density = 1f)
{
    public static readonly SceneryObject None = new(LandscapeObject.None, default, 0f);

    /// <param name="colors">
    /// Hex values separated by spaces: body, shade, trunk and highlight. Crystals and mushrooms have only the first of them.
    /// </param>
    public static SceneryObject FromHex(LandscapeObject landscapeObject, string colors, float density = 1f)
    {
        SKColor[] parsed = Scenery.ParseColors(colors);
        ObjectColors plantColors = parsed.Length == 1 ? new() { Body = parsed[0] } : new(parsed[0], parsed[1], parsed[2], parsed[3]);
        return new(landscapeObject, plantColors, density);
    }

    public static SceneryObject CreateFlowers(string petals, string center, float density) =>
        new(LandscapeObject.Flower, new ObjectColors { Body = Color.FromHex(petals), Highlight = Color.FromHex(center) }, density);

    public static SceneryObject CreateStumps(string trunk, float density) =>
        new(LandscapeObject.Stump, new ObjectColors { Trunk = Color.FromHex(trunk) }, density);
}
