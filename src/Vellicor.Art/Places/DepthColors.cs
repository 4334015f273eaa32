using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Two colours of something that looks different in the distance, such as a row of hills.</summary>
readonly record struct DepthColors(SKColor Far, SKColor Near)
{
    /// <param name="hexValues">The far and the near colour, separated by a space.</param>
    public DepthColors(string hexValues) : this(Scenery.ParseColors(hexValues)) { }

    DepthColors(SKColor[] colors) : this(colors[0], colors[1]) { }
}
