using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Stone of the buildings on a land, and what lies on it.</summary>
sealed record StoneColors(SKColor Stone, SKColor Shade, SKColor Moss, bool IsSnowy)
{
    public static StoneColors ForLand(Land land) => land.Climate switch
    {
        Climate.Snow => new(Color.FromHex("B4C6E2"), Color.FromHex("7088B4"), Color.FromHex("F4FAFF"), IsSnowy: true),
        Climate.Ash => new(Color.FromHex("86626A"), Color.FromHex("4C3040"), Color.FromHex("C0583C"), IsSnowy: false),
        _ => new(Color.FromHex("98A2B6"), Color.FromHex("5D667E"), Color.Mix(land.LightPatch, land.Tree.Body, 0.5f), IsSnowy: false),
    };
}
