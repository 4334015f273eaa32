using SkiaSharp;

namespace Vellicor.Art;

enum Climate { Forest, Snow, Ash }

/// <summary>The colours of one page's land. Pages blend into one another, so a region needs one growth.</summary>
sealed record Land(
    Climate Climate,
    SKColor Ground, SKColor LightPatch, SKColor DarkPatch,     // grass, its sunny patches, its dark patches
    PlantColors Tree, PlantColors Pine, float PineRatio,                // two kinds of tree and the share of the second
    SKColor Flower)
{
    public static Land FromHex(Climate growth, string ground, string light, string shade, PlantColors tree, PlantColors pine, float pines, string flower) =>
        new(growth, Color.FromHex(ground), Color.FromHex(light), Color.FromHex(shade), tree, pine, pines, Color.FromHex(flower));

    public static Land Mix(Land a, Land b, float share) => new(
        a.Climate, Color.Mix(a.Ground, b.Ground, share), Color.Mix(a.LightPatch, b.LightPatch, share), Color.Mix(a.DarkPatch, b.DarkPatch, share),
        PlantColors.Mix(a.Tree, b.Tree, share), PlantColors.Mix(a.Pine, b.Pine, share), a.PineRatio + (b.PineRatio - a.PineRatio) * share, share < 0.5f ? a.Flower : b.Flower);
}
