using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Colours by their hex text, and the two ways in which they get darker and lighter.</summary>
static class Colour
{
    public static readonly SKColor Ink = Of("171320");
    public static readonly SKColor White = SKColors.White;
    static readonly SKColor night = Of("2A184A"), sun = Of("FFF6DC");

    public static SKColor Of(string hex) => SKColor.Parse(hex);

    public static SKColor Mix(SKColor a, SKColor b, float share) => new(
        Blend(a.Red, b.Red, share), Blend(a.Green, b.Green, share), Blend(a.Blue, b.Blue, share), Blend(a.Alpha, b.Alpha, share));

    public static SKColor Darker(this SKColor colour, float share) => Mix(colour, night.WithAlpha(colour.Alpha), share);
    public static SKColor Lighter(this SKColor colour, float share) => Mix(colour, sun.WithAlpha(colour.Alpha), share);

    /// <summary>The colour at a part of its strength, 0 to 1.</summary>
    public static SKColor Faint(this SKColor colour, float strength) => colour.WithAlpha((byte)(255f * Math.Clamp(strength, 0f, 1f)));

    static byte Blend(byte a, byte b, float share) => (byte)(a + (b - a) * share + 0.5f);
}
