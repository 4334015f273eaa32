using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Creates colours from hex text and mixes them.</summary>
static class Color
{
    /// <summary>The nearly black colour of all outlines.</summary>
    public static readonly SKColor Ink = FromHex("171320");

    static readonly SKColor darkViolet = FromHex("2A184A");
    static readonly SKColor sunlight = FromHex("FFF6DC");

    /// <summary>Reads a colour from hex text such as "F7CB68", or "80F7CB68", which begins with the alpha value.</summary>
    public static SKColor FromHex(string hex) => SKColor.Parse(hex);

    /// <param name="ratio">0 gives the first colour, 1 the second.</param>
    public static SKColor Mix(SKColor first, SKColor second, float ratio) => new(
        MixChannel(first.Red, second.Red, ratio),
        MixChannel(first.Green, second.Green, ratio),
        MixChannel(first.Blue, second.Blue, ratio),
        MixChannel(first.Alpha, second.Alpha, ratio));

    /// <summary>Mixes the colour with a dark violet; a ratio of 0 leaves the colour as it is.</summary>
    public static SKColor Darken(this SKColor color, float ratio) => Mix(color, darkViolet.WithAlpha(color.Alpha), ratio);

    /// <summary>Mixes the colour with the pale yellow of sunlight; a ratio of 0 leaves the colour as it is.</summary>
    public static SKColor Lighten(this SKColor color, float ratio) => Mix(color, sunlight.WithAlpha(color.Alpha), ratio);

    public static SKColor WithOpacity(this SKColor color, float opacity) => color.WithAlpha((byte)(255f * Math.Clamp(opacity, 0f, 1f)));

    static byte MixChannel(byte first, byte second, float ratio) => (byte)(first + (second - first) * ratio + 0.5f);
}
