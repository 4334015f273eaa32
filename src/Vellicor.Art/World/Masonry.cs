using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Stone of the buildings on a land, and what lies on it.</summary>
sealed record Masonry(SKColor Stone, SKColor Shade, SKColor Moss, bool Snow)
{
    public static Masonry Of(Land land) => land.Growth switch
    {
        Growth.Snow => new(Color.Of("B4C6E2"), Color.Of("7088B4"), Color.Of("F4FAFF"), Snow: true),
        Growth.Ash => new(Color.Of("86626A"), Color.Of("4C3040"), Color.Of("C0583C"), Snow: false),
        _ => new(Color.Of("98A2B6"), Color.Of("5D667E"), Color.Mix(land.Light, land.Tree.Body, 0.5f), Snow: false),
    };
}
