using System.Globalization;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// A gradient from top to bottom as text: "F7CB68 DC9A35@55 C27F26" has its second colour at 55 % of the height. The first colour stands at the top
/// and the last one at the bottom, unless they have a percentage, too.
/// </summary>
sealed class VerticalGradient
{
    readonly SKColor[] colors;
    readonly float[] positions;

    public VerticalGradient(string text)
    {
        string[] stops = text.Split(' ');
        colors = [.. stops.Select(stop => Color.FromHex(stop.Split('@')[0]))];
        positions = [.. stops.Select(ParsePosition)];
        bool hasSingleColor = stops.Length == 1;
        if (hasSingleColor)    // Skia needs two colours
        {
            colors = [colors[0], colors[0]];
            positions = [0f, 1f];
        }
    }

    static float ParsePosition(string stop, int index)
    {
        if (stop.Split('@') is [_, string percent])
            return float.Parse(percent, CultureInfo.InvariantCulture) / 100f;
        return index == 0 ? 0f : 1f;
    }

    public SKShader CreateShader(float top, float bottom) =>
        SKShader.CreateLinearGradient(new SKPoint(0f, top), new SKPoint(0f, bottom), colors, positions, SKShaderTileMode.Clamp);
}
