using System.Globalization;

namespace Vellicor.Engine;

/// <summary>A colour whose parts go from 0 to 1; not premultiplied.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1f)
{
    public static readonly Color White = new(1f, 1f, 1f), Black = new(0f, 0f, 0f), Clear = new(0f, 0f, 0f, 0f);

    /// <summary>From a text such as "F0AF3C" or "F0AF3C80".</summary>
    public static Color FromHex(ReadOnlySpan<char> text) =>
        TryParseHex(text, out Color color) ? color : throw new FormatException($"Not a colour: {text}");

    public static bool TryParseHex(ReadOnlySpan<char> text, out Color color)
    {
        color = White;
        if (text.Length is not (6 or 8) || !uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint bits))
            return false;
        if (text.Length == 6)
            bits = bits << 8 | 0xFF;
        color = new Color((bits >> 24) / 255f, (bits >> 16 & 0xFF) / 255f, (bits >> 8 & 0xFF) / 255f, (bits & 0xFF) / 255f);
        return true;
    }

    public static Color Lerp(Color from, Color to, float share)
    {
        share = Math.Clamp(share, 0f, 1f);
        return new Color(from.R + (to.R - from.R) * share, from.G + (to.G - from.G) * share,
            from.B + (to.B - from.B) * share, from.A + (to.A - from.A) * share);
    }

    public Color WithOpacity(float strength) => this with { A = A * strength };

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
}
