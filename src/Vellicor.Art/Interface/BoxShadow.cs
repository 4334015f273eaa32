using SkiaSharp;

namespace Vellicor.Art;

/// <summary>A shadow, a light or a line that follows the edge of a box, like a box shadow in CSS. It is drawn either behind the box or within it.</summary>
/// <param name="OffsetY">How far the shadow is moved down. Within the box, a positive offset leaves a line at the top, a negative one at the bottom.</param>
/// <param name="Blur">Width of the soft edge.</param>
/// <param name="Spread">How much wider the shadow is on all sides.</param>
readonly record struct BoxShadow(float OffsetY, float Blur, float Spread, SKColor Color)
{
    public static readonly BoxShadow None = default;

    /// <summary>How far the shadow reaches beyond the box.</summary>
    public float Reach => MathF.Abs(OffsetY) + Blur + Spread;

    /// <summary>A black shadow. Drawn within a box, it makes the box look hollow.</summary>
    public static BoxShadow Shadow(float offsetY, float blur, float opacity) => new(offsetY, blur, Spread: 0f, SKColors.Black.WithOpacity(opacity));

    public static BoxShadow Glow(float blur, string color, float opacity) => new(OffsetY: 0f, blur, Spread: 0f, GetColor(color, opacity));

    /// <summary>A line along all four edges.</summary>
    public static BoxShadow Border(float width, string color, float opacity = 1f) => new(OffsetY: 0f, Blur: 0f, width, GetColor(color, opacity));

    /// <summary>A line along the upper edge.</summary>
    public static BoxShadow Top(float width, string color, float opacity = 1f) => new(width, Blur: 0f, Spread: 0f, GetColor(color, opacity));

    /// <summary>A line along the lower edge.</summary>
    public static BoxShadow Bottom(float width, string color, float opacity = 1f) => Top(-width, color, opacity);

    /// <summary>A white line along the upper edge, where light falls on the box.</summary>
    public static BoxShadow TopLight(float opacity) => new(OffsetY: 2f, Blur: 0f, Spread: 0f, SKColors.White.WithOpacity(opacity));

    static SKColor GetColor(string hex, float opacity) => Art.Color.FromHex(hex).WithOpacity(opacity);
}
