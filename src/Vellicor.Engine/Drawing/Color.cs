using System.Globalization;

namespace Vellicor.Engine;

/// <summary>A colour with red, green, blue and alpha from 0 to 1. The colour values aren't premultiplied by alpha.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1f)
{
    const float MaxByte = 255f;

    public static readonly Color White = new(1f, 1f, 1f);
    public static readonly Color Black = new(0f, 0f, 0f);
    public static readonly Color Clear = new(0f, 0f, 0f, 0f);

    /// <summary>Reads a colour from hexadecimal digits, such as "F0AF3C" or, with alpha, "F0AF3C80".</summary>
    public static Color FromHex(ReadOnlySpan<char> text) =>
        TryParseHex(text, out Color color) ? color : throw new FormatException($"Not a colour: {text}");

    /// <summary>Reads a colour from hexadecimal digits, such as "F0AF3C" or "F0AF3C80". Returns false if the text isn't a colour.</summary>
    public static bool TryParseHex(ReadOnlySpan<char> text, out Color color)
    {
        color = White;
        if (text.Length is not (6 or 8) || !uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint rgba))
            return false;

        const uint opaque = 0xFF;
        bool hasAlpha = text.Length == 8;
        if (!hasAlpha)
            rgba = rgba << 8 | opaque;
        color = new Color((rgba >> 24) / MaxByte, (rgba >> 16 & 0xFF) / MaxByte, (rgba >> 8 & 0xFF) / MaxByte, (rgba & 0xFF) / MaxByte);
        return true;
    }

    /// <summary>Mixes two colours. A ratio of 0 gives the first one, 1 the second one.</summary>
    public static Color Lerp(Color from, Color to, float ratio)
    {
        ratio = Math.Clamp(ratio, 0f, 1f);
        return new Color(
            from.R + (to.R - from.R) * ratio,
            from.G + (to.G - from.G) * ratio,
            from.B + (to.B - from.B) * ratio,
            from.A + (to.A - from.A) * ratio);
    }

    /// <summary>The same colour with its alpha multiplied by an opacity from 0 to 1.</summary>
    public Color WithOpacity(float opacity) => this with { A = A * opacity };

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
}
