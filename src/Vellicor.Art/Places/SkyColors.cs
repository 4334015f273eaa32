using SkiaSharp;

namespace Vellicor.Art;

readonly record struct SkyColors(SKColor Top, SKColor Middle, SKColor Horizon)
{
    /// <param name="hexValues">The three colours from the top down, separated by spaces.</param>
    public SkyColors(string hexValues) : this(Scenery.ParseColors(hexValues)) { }

    SkyColors(SKColor[] colors) : this(colors[0], colors[1], colors[2]) { }
}
