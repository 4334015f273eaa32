using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The colours and plants of one battle picture. Lists of colours run from top to bottom or from light to dark.</summary>
sealed record Scenery
{
    public Backdrop Backdrop { get; init; } = Backdrop.Hills;
    public required SKColor[] SkyColors { get; init; }        // top, middle, horizon
    public required SKColor LightColor { get; init; }        // sun, rays, mist and motes
    public float RayOpacity { get; init; } = 0.5f;            // strength of the rays of light
    public required SKColor[] BackdropColors { get; init; }        // far hills, near hills; or far wall, near wall
    public required SKColor[] GroundColors { get; init; }     // back, middle, front
    public required SKColor[] PathColors { get; init; }       // back, front
    public required SKColor GrassColor { get; init; }
    public Planting BackRow { get; init; } = Planting.None;      // row before the hills
    public Planting MiddleRow { get; init; } = Planting.None;    // row before that
    public Planting HedgeRow { get; init; } = Planting.None;     // bushes where the ground begins
    public Planting JoinObject { get; init; } = Planting.None;      // large and shady, where two pictures meet
    public Planting[] SmallObjects { get; init; } = [];             // on the ground, behind and before the fighters
    public SKColor FireColor { get; init; }                      // fire of torches and windows
    public SKColor LavaColor { get; init; }                      // cracks in the ground
    public SKColor SummitColor { get; init; }                      // tops of far mountains; no mountains when transparent
    public bool IsWooded { get; init; }                     // neither snowmen nor cactuses stand here
    public bool IsSnowy { get; init; }                      // only what belongs to winter stands here
    public bool IsNight { get; init; }                        // a night sky; else clouds

    public static SKColor[] ParseColors(string text) => [.. text.Split(' ').Select(Color.FromHex)];
}
