using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The climate decides what grows in a region. All pages of a region have the same climate, because they blend into each other.</summary>
enum Climate { Forest, Snow, Ash }

/// <summary>The colours and trees of one page of the map.</summary>
/// <param name="Ground">The colour of most of the ground.</param>
/// <param name="LightPatch">The colour of sunny patches on the ground.</param>
/// <param name="DarkPatch">The colour of dark patches on the ground.</param>
/// <param name="PineRatio">How many of the trees are pines, from 0 to 1.</param>
sealed record Land(Climate Climate, SKColor Ground, SKColor LightPatch, SKColor DarkPatch,
    ObjectColors TreeColors, ObjectColors PineColors, float PineRatio, SKColor FlowerColor)
{
    public static Land FromHex(Climate climate, string ground, string lightPatch, string darkPatch,
        ObjectColors tree, ObjectColors pine, float pineRatio, string flower) =>
        new(climate, Color.FromHex(ground), Color.FromHex(lightPatch), Color.FromHex(darkPatch), tree, pine, pineRatio, Color.FromHex(flower));

    /// <summary>Mixes the colours of two lands. A ratio of 0 gives the first land, 1 the second.</summary>
    public static Land Mix(Land first, Land second, float ratio) => new(
        first.Climate,
        Color.Mix(first.Ground, second.Ground, ratio),
        Color.Mix(first.LightPatch, second.LightPatch, ratio),
        Color.Mix(first.DarkPatch, second.DarkPatch, ratio),
        ObjectColors.Mix(first.TreeColors, second.TreeColors, ratio),
        ObjectColors.Mix(first.PineColors, second.PineColors, ratio),
        first.PineRatio + (second.PineRatio - first.PineRatio) * ratio,
        ratio < 0.5f ? first.FlowerColor : second.FlowerColor);
}
