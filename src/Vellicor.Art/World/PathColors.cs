/*
 * Groups four colours into an immutable value and offers three ready palettes as shared static
 * instances.
 */
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>What the paths of a region are made of.</summary>
sealed record PathColors(SKColor Body, SKColor Edge, SKColor Highlight, SKColor Shadow)
{
    /// <summary>
    /// All four arguments are of one type and go by position, so a swapped pair still compiles.
    /// </summary>
    public static readonly PathColors Sand = new(Color.FromHex("E3CF98"), Color.FromHex("A88B58"), Color.FromHex("F6E9C2"), Color.FromHex("3B5F3E"));
    public static readonly PathColors Frost = new(Color.FromHex("D9C9AE"), Color.FromHex("8D96B4"), Color.FromHex("F4ECDC"), Color.FromHex("6E8DB4"));
    public static readonly PathColors Cinder = new(Color.FromHex("B39A8C"), Color.FromHex("5E4048"), Color.FromHex("DCC6B2"), Color.FromHex("24121E"));
}
