using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Colours of a tree: body, shade, trunk and the light on top.</summary>
readonly record struct Leaf(SKColor Body, SKColor Shade, SKColor Trunk, SKColor Shine)
{
    public static Leaf Of(string body, string shade, string trunk, string shine) =>
        new(Color.FromHex(body), Color.FromHex(shade), Color.FromHex(trunk), Color.FromHex(shine));

    public static Leaf Mix(Leaf a, Leaf b, float share) => new(
        Color.Mix(a.Body, b.Body, share), Color.Mix(a.Shade, b.Shade, share), Color.Mix(a.Trunk, b.Trunk, share), Color.Mix(a.Shine, b.Shine, share));

    /// <summary>The same tree seen through mist or in the shade.</summary>
    public Leaf Towards(SKColor color, float share) => Mix(this, new(color, color, color, color), share);
}
