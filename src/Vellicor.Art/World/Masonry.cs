using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Stone of the buildings on a land, and what lies on it.</summary>
sealed record Masonry(SKColor Stone, SKColor Shade, SKColor Moss, bool Snow)
{
    public static Masonry Of(Land land) => land.Growth switch
    {
        Growth.Snow => new(Color.FromHex("B4C6E2"), Color.FromHex("7088B4"), Color.FromHex("F4FAFF"), Snow: true),
        Growth.Ash => new(Color.FromHex("86626A"), Color.FromHex("4C3040"), Color.FromHex("C0583C"), Snow: false),
        _ => new(Color.FromHex("98A2B6"), Color.FromHex("5D667E"), Color.Mix(land.Light, land.Tree.Body, 0.5f), Snow: false),
    };
}
