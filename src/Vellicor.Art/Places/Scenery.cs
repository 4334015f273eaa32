using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The colours and plants of one battle picture. Lists of colours run from top to bottom or from light to dark.</summary>
sealed record Scenery
{
    public Backdrop Backdrop { get; init; } = Backdrop.Hills;
    public required SKColor[] Sky { get; init; }        // top, middle, horizon
    public required SKColor Light { get; init; }        // sun, rays, mist and motes
    public float Rays { get; init; } = 0.5f;            // strength of the rays of light
    public required SKColor[] Far { get; init; }        // far hills, near hills; or far wall, near wall
    public required SKColor[] Ground { get; init; }     // back, middle, front
    public required SKColor[] Path { get; init; }       // back, front
    public required SKColor Grass { get; init; }
    public Growing Back { get; init; } = Growing.None;      // row before the hills
    public Growing Middle { get; init; } = Growing.None;    // row before that
    public Growing Hedge { get; init; } = Growing.None;     // bushes where the ground begins
    public Growing Near { get; init; } = Growing.None;      // large and shady, where two pictures meet
    public Growing[] Small { get; init; } = [];             // on the ground, behind and before the fighters
    public SKColor Glow { get; init; }                      // fire of torches and windows
    public SKColor Lava { get; init; }                      // cracks in the ground
    public SKColor Caps { get; init; }                      // tops of far mountains; no mountains when transparent
    public bool IsWooded { get; init; }                     // neither snowmen nor cactuses stand here
    public bool IsSnowy { get; init; }                      // only what belongs to winter stands here
    public bool Stars { get; init; }                        // a night sky; else clouds

    public static SKColor[] Colors(string text) => [.. text.Split(' ').Select(Color.FromHex)];
}
