using SkiaSharp;

namespace Vellicor.Art;

/// <summary>What the rivers of a region are made of.</summary>
sealed record RiverColors(SKColor Body, SKColor Deep, SKColor Foam, SKColor Shore, SKColor Bank, bool Glows = false)
{
    public static readonly RiverColors River = new(Color.FromHex("66B4CE"), Color.FromHex("3F85A8"), Color.FromHex("C9EEF2"), Color.FromHex("E6D6A2"), Color.FromHex("3E6B4A"));
    public static readonly RiverColors Ice = new(Color.FromHex("A9DDF0"), Color.FromHex("7DB9DC"), Color.FromHex("F6FDFF"), Color.FromHex("F4FAFF"), Color.FromHex("7C9CC4"));
    public static readonly RiverColors Lava = new(Color.FromHex("FF9A34"), Color.FromHex("E2531F"), Color.FromHex("FFE88A"), Color.FromHex("5C2A2A"), Color.FromHex("1C0E1A"), Glows: true);
}
