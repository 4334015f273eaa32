using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The three colours of an effect.</summary>
/// <param name="Edge">The colour of outlines.</param>
/// <param name="Core">The bright colour in the middle of shapes.</param>
readonly record struct EffectColors(SKColor Edge, SKColor Body, SKColor Core)
{
    public EffectColors(string edge, string body, string core) : this(Color.FromHex(edge), Color.FromHex(body), Color.FromHex(core)) { }
}
