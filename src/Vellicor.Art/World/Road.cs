/*
 * Keeps four colours together in a record, so two palettes with the same colours are equal.
 */
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>What the paths of a region are made of.</summary>
sealed record Road(SKColor Body, SKColor Edge, SKColor Shine, SKColor Shadow)
{
    /// <summary>
    /// Each palette darkens from Shine through Body and Edge to Shadow, here F6E9C2, E3CF98,
    /// A88B58, 3B5F3E.
    /// </summary>
    public static readonly Road Sand = new(Color.FromHex("E3CF98"), Color.FromHex("A88B58"), Color.FromHex("F6E9C2"), Color.FromHex("3B5F3E"));
    public static readonly Road Frost = new(Color.FromHex("D9C9AE"), Color.FromHex("8D96B4"), Color.FromHex("F4ECDC"), Color.FromHex("6E8DB4"));
    public static readonly Road Cinder = new(Color.FromHex("B39A8C"), Color.FromHex("5E4048"), Color.FromHex("DCC6B2"), Color.FromHex("24121E"));
}
