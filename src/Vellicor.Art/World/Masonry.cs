using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Stone of the buildings on a land, and what lies on it.</summary>
sealed record Masonry(SKColor Stone, SKColor Shade, SKColor Moss, bool Snow)
{
    public static Masonry Of(Land land) => land.Growth switch
    {
        Growth.Snow => new(Colour.Of("B4C6E2"), Colour.Of("7088B4"), Colour.Of("F4FAFF"), Snow: true),
        Growth.Ash => new(Colour.Of("86626A"), Colour.Of("4C3040"), Colour.Of("C0583C"), Snow: false),
        _ => new(Colour.Of("98A2B6"), Colour.Of("5D667E"), Colour.Mix(land.Light, land.Tree.Body, 0.5f), Snow: false),
    };
}
