using SkiaSharp;

namespace Vellicor.Art;

/// <summary>What the paths of a region are made of.</summary>
sealed record Road(SKColor Body, SKColor Edge, SKColor Shine, SKColor Shadow)
{
    public static readonly Road Sand = new(Color.Of("E3CF98"), Color.Of("A88B58"), Color.Of("F6E9C2"), Color.Of("3B5F3E"));
    public static readonly Road Frost = new(Color.Of("D9C9AE"), Color.Of("8D96B4"), Color.Of("F4ECDC"), Color.Of("6E8DB4"));
    public static readonly Road Cinder = new(Color.Of("B39A8C"), Color.Of("5E4048"), Color.Of("DCC6B2"), Color.Of("24121E"));
}
