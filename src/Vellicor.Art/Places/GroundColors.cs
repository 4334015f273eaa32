using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The colours of the ground at the horizon, behind the fighters and at the lower edge of the picture.</summary>
readonly record struct GroundColors(SKColor Far, SKColor Middle, SKColor Near)
{
    /// <param name="hexValues">The three colours from the horizon down, separated by spaces.</param>
    public GroundColors(string hexValues) : this(Scenery.ParseColors(hexValues)) { }

    GroundColors(SKColor[] colors) : this(colors[0], colors[1], colors[2]) { }
}
