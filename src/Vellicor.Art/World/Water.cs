/*
 * Gives three shared colour sets for rivers, where only Lava turns Glows on; the five colours are
 * positional and of one type, so swapping two still compiles but paints wrong parts.
 */
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>What the rivers of a region are made of.</summary>
sealed record Water(SKColor Body, SKColor Deep, SKColor Foam, SKColor Shore, SKColor Bank, bool Glows = false)
{
    public static readonly Water River = new(Color.Of("66B4CE"), Color.Of("3F85A8"), Color.Of("C9EEF2"), Color.Of("E6D6A2"), Color.Of("3E6B4A"));
    public static readonly Water Ice = new(Color.Of("A9DDF0"), Color.Of("7DB9DC"), Color.Of("F6FDFF"), Color.Of("F4FAFF"), Color.Of("7C9CC4"));
    public static readonly Water Lava = new(Color.Of("FF9A34"), Color.Of("E2531F"), Color.Of("FFE88A"), Color.Of("5C2A2A"), Color.Of("1C0E1A"), Glows: true);
}
