using System.Globalization;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Colours from top to bottom, written as "F7CB68 DC9A35@55 C27F26": a stop without a place lies at its end.</summary>
sealed class VerticalGradient
{
    readonly SKColor[] colors;
    readonly float[] places;

    public VerticalGradient(string text)
    {
        string[] stops = text.Split(' ');
        colors = [.. stops.Select(stop => Color.FromHex(stop.Split('@')[0]))];
        places = [.. stops.Select((stop, i) => stop.Split('@') is [_, string percent]
            ? float.Parse(percent, CultureInfo.InvariantCulture) / 100f
            : i == 0 ? 0f : 1f)];
    }

    public SKShader CreateShader(float top, float bottom) => SKShader.CreateLinearGradient(
        new SKPoint(0f, top), new SKPoint(0f, bottom), colors.Length > 1 ? colors : [colors[0], colors[0]],
        places.Length > 1 ? places : [0f, 1f], SKShaderTileMode.Clamp);
}
