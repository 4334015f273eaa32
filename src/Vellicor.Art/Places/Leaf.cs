using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Colours of a tree: body, shade, trunk and the light on top.</summary>
readonly record struct Leaf(SKColor Body, SKColor Shade, SKColor Trunk, SKColor Shine)
{
    public static Leaf Of(string body, string shade, string trunk, string shine) =>
        new(Colour.Of(body), Colour.Of(shade), Colour.Of(trunk), Colour.Of(shine));

    public static Leaf Mix(Leaf a, Leaf b, float share) => new(
        Colour.Mix(a.Body, b.Body, share), Colour.Mix(a.Shade, b.Shade, share), Colour.Mix(a.Trunk, b.Trunk, share), Colour.Mix(a.Shine, b.Shine, share));

    /// <summary>The same tree seen through mist or in the shade.</summary>
    public Leaf Towards(SKColor colour, float share) => Mix(this, new(colour, colour, colour, colour), share);
}
