using SkiaSharp;

namespace Vellicor.Art;

/// <summary>A kind of plant, rock or other object in its colours, as it stands in a battle picture.</summary>
/// <param name="Density">The ratio of the possible positions at which the object really stands, from 0 to 1.</param>
sealed record SceneryObject(LandscapeObject Kind, ObjectColors Colors, float Density = 1f)
{
    public static readonly SceneryObject None = new(LandscapeObject.None, default, 0f);

    /// <param name="hexValues">
    /// The colours of body, shade, trunk and highlight, separated by spaces. Crystals and mushrooms only have the colour of the body.
    /// </param>
    public static SceneryObject FromHex(LandscapeObject kind, string hexValues, float density = 1f)
    {
        SKColor[] colors = Scenery.ParseColors(hexValues);
        bool hasOnlyBodyColor = colors.Length == 1;
        ObjectColors objectColors = hasOnlyBodyColor ? new() { Body = colors[0] } : new(colors[0], colors[1], colors[2], colors[3]);
        return new(kind, objectColors, density);
    }

    public static SceneryObject CreateFlowers(string petals, string center, float density) =>
        new(LandscapeObject.Flower, new ObjectColors { Body = Color.FromHex(petals), Highlight = Color.FromHex(center) }, density);

    public static SceneryObject CreateStumps(string trunk, float density) =>
        new(LandscapeObject.Stump, new ObjectColors { Trunk = Color.FromHex(trunk) }, density);
}
