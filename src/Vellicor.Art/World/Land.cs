using SkiaSharp;

namespace Vellicor.Art;

enum Growth { Wood, Snow, Ash }

/// <summary>The colours of one page's land. Pages blend into one another, so a region needs one growth.</summary>
sealed record Land(
    Growth Growth,
    SKColor Ground, SKColor Light, SKColor Shade,     // grass, its sunny patches, its dark patches
    Leaf Tree, Leaf Pine, float Pines,                // two kinds of tree and the share of the second
    SKColor Flower)
{
    public static Land Of(Growth growth, string ground, string light, string shade, Leaf tree, Leaf pine, float pines, string flower) =>
        new(growth, Color.FromHex(ground), Color.FromHex(light), Color.FromHex(shade), tree, pine, pines, Color.FromHex(flower));

    public static Land Mix(Land a, Land b, float share) => new(
        a.Growth, Color.Mix(a.Ground, b.Ground, share), Color.Mix(a.Light, b.Light, share), Color.Mix(a.Shade, b.Shade, share),
        Leaf.Mix(a.Tree, b.Tree, share), Leaf.Mix(a.Pine, b.Pine, share), a.Pines + (b.Pines - a.Pines) * share, share < 0.5f ? a.Flower : b.Flower);
}
