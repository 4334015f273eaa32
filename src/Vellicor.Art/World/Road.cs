using SkiaSharp;

namespace Vellicor.Art;

/// <summary>What the paths of a region are made of.</summary>
sealed record Road(SKColor Body, SKColor Edge, SKColor Shine, SKColor Shadow)
{
    public static readonly Road Sand = new(Colour.Of("E3CF98"), Colour.Of("A88B58"), Colour.Of("F6E9C2"), Colour.Of("3B5F3E"));
    public static readonly Road Frost = new(Colour.Of("D9C9AE"), Colour.Of("8D96B4"), Colour.Of("F4ECDC"), Colour.Of("6E8DB4"));
    public static readonly Road Cinder = new(Colour.Of("B39A8C"), Colour.Of("5E4048"), Colour.Of("DCC6B2"), Colour.Of("24121E"));
}
