using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The colours of the roads in a region.</summary>
/// <param name="Highlight">The colour of the dots along the middle of the main road and of its bright pebbles.</param>
sealed record RoadColors(SKColor Body, SKColor Edge, SKColor Highlight, SKColor Shadow)
{
    public static readonly RoadColors Sand = FromHex(body: "E3CF98", edge: "A88B58", highlight: "F6E9C2", shadow: "3B5F3E");
    public static readonly RoadColors Frost = FromHex(body: "D9C9AE", edge: "8D96B4", highlight: "F4ECDC", shadow: "6E8DB4");
    public static readonly RoadColors Cinder = FromHex(body: "B39A8C", edge: "5E4048", highlight: "DCC6B2", shadow: "24121E");

    static RoadColors FromHex(string body, string edge, string highlight, string shadow) =>
        new(Color.FromHex(body), Color.FromHex(edge), Color.FromHex(highlight), Color.FromHex(shadow));
}
