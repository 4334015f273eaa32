using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// A light, a line or a shadow that follows the outline of a plate: moved down (or up), softened, and made wider.
/// Behind the plate it is its shadow, on the plate it runs along the inner edge.
/// </summary>
readonly record struct BoxShadow(float Down, float Blur, float Spread, SKColor Tone)
{
    public static readonly BoxShadow None = default;

    public float Reach => MathF.Abs(Down) + Blur + Spread;

    /// <summary>On a plate it makes a hollow of it.</summary>
    public static BoxShadow Shadow(float down, float blur, float strength) => new(down, blur, 0f, SKColors.Black.WithOpacity(strength));
    public static BoxShadow Light(float strength) => new(2f, 0f, 0f, SKColors.White.WithOpacity(strength));
    public static BoxShadow Top(float width, string color, float strength = 1f) => new(width, 0f, 0f, Color.FromHex(color).WithOpacity(strength));
    public static BoxShadow Bottom(float width, string color, float strength = 1f) => Top(-width, color, strength);
    public static BoxShadow Line(float width, string color, float strength = 1f) => new(0f, 0f, width, Color.FromHex(color).WithOpacity(strength));
    public static BoxShadow Glow(float blur, string color, float strength) => new(0f, blur, 0f, Color.FromHex(color).WithOpacity(strength));
}
