using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The colours of rocks and stone buildings.</summary>
/// <param name="Moss">The colour of what grows or lies on the stone.</param>
/// <param name="IsSnowy">Whether snow lies on buildings.</param>
sealed record StoneColors(SKColor Stone, SKColor Shade, SKColor Moss, bool IsSnowy)
{
    /// <summary>The colours of stones that suit the climate and the plants of a page of the map.</summary>
    public static StoneColors ForLand(Land land) => land.Climate switch
    {
        Climate.Snow => new(Color.FromHex("B4C6E2"), Color.FromHex("7088B4"), Color.FromHex("F4FAFF"), IsSnowy: true),
        Climate.Ash => new(Color.FromHex("86626A"), Color.FromHex("4C3040"), Color.FromHex("C0583C"), IsSnowy: false),
        _ => new(Color.FromHex("98A2B6"), Color.FromHex("5D667E"), Color.Mix(land.LightPatch, land.TreeColors.Body, 0.5f), IsSnowy: false),
    };
}
