using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The colours of the rivers in a region, which carry water, ice or lava.</summary>
/// <param name="Deep">The colour of the river at its edges.</param>
/// <param name="Shore">The colour of the strip beside the river.</param>
/// <param name="Bank">The colour of the shadow around the shore.</param>
sealed record RiverColors(SKColor Body, SKColor Deep, SKColor Foam, SKColor Shore, SKColor Bank)
{
    public static readonly RiverColors Water = FromHex(body: "66B4CE", deep: "3F85A8", foam: "C9EEF2", shore: "E6D6A2", bank: "3E6B4A");
    public static readonly RiverColors Ice = FromHex(body: "A9DDF0", deep: "7DB9DC", foam: "F6FDFF", shore: "F4FAFF", bank: "7C9CC4");
    public static readonly RiverColors Lava = FromHex(body: "FF9A34", deep: "E2531F", foam: "FFE88A", shore: "5C2A2A", bank: "1C0E1A") with { IsGlowing = true };

    public bool IsGlowing { get; init; }

    static RiverColors FromHex(string body, string deep, string foam, string shore, string bank) =>
        new(Color.FromHex(body), Color.FromHex(deep), Color.FromHex(foam), Color.FromHex(shore), Color.FromHex(bank));
}
