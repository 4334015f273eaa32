using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The colours of a plant or a rock.</summary>
/// <param name="Highlight">The colour of the parts on which the sun or snow lies.</param>
readonly record struct ObjectColors(SKColor Body, SKColor Shade, SKColor Trunk, SKColor Highlight)
{
    public static ObjectColors FromHex(string body, string shade, string trunk, string highlight) =>
        new(Color.FromHex(body), Color.FromHex(shade), Color.FromHex(trunk), Color.FromHex(highlight));

    /// <summary>Mixes two sets of colours. A ratio of 0 gives the first set, 1 the second.</summary>
    public static ObjectColors Mix(ObjectColors first, ObjectColors second, float ratio) => new(
        Color.Mix(first.Body, second.Body, ratio),
        Color.Mix(first.Shade, second.Shade, ratio),
        Color.Mix(first.Trunk, second.Trunk, ratio),
        Color.Mix(first.Highlight, second.Highlight, ratio));

    /// <summary>Mixes a single colour into all colours, as mist or shade does.</summary>
    public ObjectColors MixWith(SKColor color, float ratio) => Mix(this, new(color, color, color, color), ratio);
}
