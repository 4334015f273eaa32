using SkiaSharp;

namespace Vellicor.Art;

/// <summary>What the rivers of a region are made of.</summary>
sealed record Water(SKColor Body, SKColor Deep, SKColor Foam, SKColor Shore, SKColor Bank, bool Glows = false)
{
    public static readonly Water River = new(Colour.Of("66B4CE"), Colour.Of("3F85A8"), Colour.Of("C9EEF2"), Colour.Of("E6D6A2"), Colour.Of("3E6B4A"));
    public static readonly Water Ice = new(Colour.Of("A9DDF0"), Colour.Of("7DB9DC"), Colour.Of("F6FDFF"), Colour.Of("F4FAFF"), Colour.Of("7C9CC4"));
    public static readonly Water Lava = new(Colour.Of("FF9A34"), Colour.Of("E2531F"), Colour.Of("FFE88A"), Colour.Of("5C2A2A"), Colour.Of("1C0E1A"), Glows: true);
}
