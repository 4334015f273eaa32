using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Colours by their hex text, and the two ways in which they get darker and lighter.</summary>
static class Color
{
    public static readonly SKColor Ink = FromHex("171320");
    public static readonly SKColor White = SKColors.White;
    static readonly SKColor night = FromHex("2A184A"), sun = FromHex("FFF6DC");

    public static SKColor FromHex(string hex) => SKColor.Parse(hex);

    public static SKColor Mix(SKColor a, SKColor b, float share) => new(
        Blend(a.Red, b.Red, share), Blend(a.Green, b.Green, share), Blend(a.Blue, b.Blue, share), Blend(a.Alpha, b.Alpha, share));

    public static SKColor Darken(this SKColor color, float share) => Mix(color, night.WithAlpha(color.Alpha), share);
    public static SKColor Lighten(this SKColor color, float share) => Mix(color, sun.WithAlpha(color.Alpha), share);

    /// <summary>The colour at a part of its strength, 0 to 1.</summary>
    public static SKColor WithOpacity(this SKColor color, float strength) => color.WithAlpha((byte)(255f * Math.Clamp(strength, 0f, 1f)));

    static byte Blend(byte a, byte b, float share) => (byte)(a + (b - a) * share + 0.5f);
}
