using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Colours of a tree: body, shade, trunk and the light on top.</summary>
readonly record struct PlantColors(SKColor Body, SKColor Shade, SKColor Trunk, SKColor Highlight)
{
    public static PlantColors FromHex(string body, string shade, string trunk, string shine) =>
        new(Color.FromHex(body), Color.FromHex(shade), Color.FromHex(trunk), Color.FromHex(shine));

    public static PlantColors Mix(PlantColors a, PlantColors b, float share) => new(
        Color.Mix(a.Body, b.Body, share), Color.Mix(a.Shade, b.Shade, share), Color.Mix(a.Trunk, b.Trunk, share), Color.Mix(a.Highlight, b.Highlight, share));

    /// <summary>The same tree seen through mist or in the shade.</summary>
    public PlantColors MixWith(SKColor color, float share) => Mix(this, new(color, color, color, color), share);
}
