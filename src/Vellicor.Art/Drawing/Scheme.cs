using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// The colours and numbers that a sketch asks for by name. What a scheme lacks comes from the one around it, colours at last from the palette.
/// </summary>
sealed class Scheme(Scheme? around = null)
{
    readonly Dictionary<string, SKColor> colors = new(StringComparer.Ordinal);
    readonly Dictionary<string, float> numbers = new(StringComparer.Ordinal);

    /// <summary>How much darker the colours marked with "~" are: limbs on the side turned away.</summary>
    public float Far { get; set; } = around?.Far ?? 0f;

    public Scheme With(string name, SKColor color)
    {
        colors[name] = color;
        return this;
    }

    public Scheme With(string name, float number)
    {
        numbers[name] = number;
        return this;
    }

    public SKColor Color(string name)
    {
        for (Scheme? scheme = this; scheme is not null; scheme = scheme.Outer)
            if (scheme.colors.TryGetValue(name, out SKColor color))
                return color;
        return Palette.Find(name);
    }

    public float Number(string name) => TryNumber(name) ?? throw new FormatException($"No number {name}");

    public float? TryNumber(string name)
    {
        for (Scheme? scheme = this; scheme is not null; scheme = scheme.Outer)
            if (scheme.numbers.TryGetValue(name, out float number))
                return number;
        return null;
    }

    Scheme? Outer => around;
}
