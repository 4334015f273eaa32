using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The colours and numbers that a sketch reads by name. What isn't set here is looked up in the outer variables.</summary>
/// <param name="outer">The variables of the surrounding block, or null.</param>
sealed class SketchVariables(SketchVariables? outer = null)
{
    readonly Dictionary<string, SKColor> colors = new(StringComparer.Ordinal);
    readonly Dictionary<string, float> numbers = new(StringComparer.Ordinal);

    /// <summary>
    /// How much darker the colours marked with "~" are drawn, from 0 to 1. The value is above 0 for what lies on the far side of a body, because it is in the
    /// shadow.
    /// </summary>
    public float FarSideDarkness { get; set; } = outer?.FarSideDarkness ?? 0f;

    SketchVariables? Outer => outer;

    /// <summary>Sets a colour and returns these variables, so that calls can be chained.</summary>
    public SketchVariables Set(string name, SKColor color)
    {
        colors[name] = color;
        return this;
    }

    /// <summary>Sets a number and returns these variables, so that calls can be chained.</summary>
    public SketchVariables Set(string name, float number)
    {
        numbers[name] = number;
        return this;
    }

    /// <summary>Sets a condition that sketches test with "if", and returns these variables, so that calls can be chained.</summary>
    public SketchVariables Set(string name, bool isTrue) => Set(name, isTrue ? 1f : 0f);

    /// <summary>
    /// Sets the variables in a text such as "gem=red mage": a colour for each word with "=", a condition for each other word. Returns these variables, so that
    /// calls can be chained.
    /// </summary>
    public SketchVariables SetAll(string text)
    {
        foreach (string word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            int equalsSign = word.IndexOf('=');
            if (equalsSign > 0)
                Set(word[..equalsSign], GetColor(word[(equalsSign + 1)..]));
            else
                Set(word, isTrue: true);
        }
        return this;
    }

    /// <summary>The colour that is set for a name. If none is set, returns the colour that the <see cref="Palette"/> has for the name.</summary>
    public SKColor GetColor(string name)
    {
        for (SketchVariables? scope = this; scope is not null; scope = scope.Outer)
            if (scope.colors.TryGetValue(name, out SKColor color))
                return color;
        return Palette.GetColor(name);
    }

    public float GetNumber(string name) => FindNumber(name) ?? throw new FormatException($"No number {name}");

    /// <summary>The number that is set for a name, here or in the outer variables; null if there is none.</summary>
    public float? FindNumber(string name)
    {
        for (SketchVariables? scope = this; scope is not null; scope = scope.Outer)
            if (scope.numbers.TryGetValue(name, out float number))
                return number;
        return null;
    }
}
