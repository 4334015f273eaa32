using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// The colours and numbers that a sketch asks for by name. What a scheme lacks comes from the one around it, colours at last from the palette.
/// </summary>
sealed class SketchVariables(SketchVariables? around = null)
{
    readonly Dictionary<string, SKColor> colors = new(StringComparer.Ordinal);
    readonly Dictionary<string, float> numbers = new(StringComparer.Ordinal);

    /// <summary>How much darker the colours marked with "~" are: limbs on the side turned away.</summary>
    public float FarSideDarkness { get; set; } = around?.FarSideDarkness ?? 0f;

    public SketchVariables Set(string name, SKColor color)
    {
        colors[name] = color;
        return this;
    }

    public SketchVariables Set(string name, float number)
    {
        numbers[name] = number;
        return this;
    }

    public SKColor GetColor(string name)
    {
        for (SketchVariables? scheme = this; scheme is not null; scheme = scheme.Outer)
            if (scheme.colors.TryGetValue(name, out SKColor color))
                return color;
        return Palette.Find(name);
    }

    public float GetNumber(string name) => FindNumber(name) ?? throw new FormatException($"No number {name}");

    public float? FindNumber(string name)
    {
        for (SketchVariables? scheme = this; scheme is not null; scheme = scheme.Outer)
            if (scheme.numbers.TryGetValue(name, out float number))
                return number;
        return null;
    }

    SketchVariables? Outer => around;
}
