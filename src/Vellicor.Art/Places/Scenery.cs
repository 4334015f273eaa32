using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The colours and objects of one battle picture.</summary>
sealed record Scenery
{
    public Backdrop Backdrop { get; init; } = Backdrop.Hills;

    public required SkyColors SkyColors { get; init; }

    /// <summary>The colour of the sun or moon, its rays, the mist and the dust in the air.</summary>
    public required SKColor LightColor { get; init; }

    /// <summary>Opacity of the rays of light, from 0 to 1.</summary>
    public float RayOpacity { get; init; } = 0.5f;

    /// <summary>The far and the near colour of what stands behind the ground, such as hills, walls or rocks.</summary>
    public required DepthColors BackdropColors { get; init; }

    public required GroundColors GroundColors { get; init; }

    /// <summary>The colours of the road on which the fighters stand, at its upper and its lower edge.</summary>
    public required DepthColors RoadColors { get; init; }

    /// <summary>The colour of the grass; transparent if no grass grows.</summary>
    public required SKColor GrassColor { get; init; }

    /// <summary>The most distant row of plants.</summary>
    public SceneryObject BackRow { get; init; } = SceneryObject.None;

    /// <summary>The row of plants in front of the back row.</summary>
    public SceneryObject MiddleRow { get; init; } = SceneryObject.None;

    /// <summary>The row of low bushes or rocks where the ground begins.</summary>
    public SceneryObject HedgeRow { get; init; } = SceneryObject.None;

    /// <summary>The large object that stands where this picture meets the next one.</summary>
    public SceneryObject ObjectOnPictureEdge { get; init; } = SceneryObject.None;

    /// <summary>What lies between the grass, behind and in front of the fighters.</summary>
    public SceneryObject[] SmallObjects { get; init; } = [];

    /// <summary>The colour of fire in torches and behind windows; transparent if there is no fire.</summary>
    public SKColor FireColor { get; init; }

    /// <summary>The colour of glowing cracks in the ground; transparent if there are no cracks.</summary>
    public SKColor LavaColor { get; init; }

    /// <summary>The colour of the summits of distant mountains; transparent if there are no mountains.</summary>
    public SKColor SummitColor { get; init; }

    /// <summary>Whether this is a forest, in which objects of a desert or of winter would look wrong.</summary>
    public bool IsWooded { get; init; }

    /// <summary>Whether snow lies here, so that only objects of winter fit.</summary>
    public bool IsSnowy { get; init; }

    /// <summary>Whether the sky shows stars and a moon instead of clouds.</summary>
    public bool IsNight { get; init; }

    public static SKColor[] ParseColors(string text) => [.. text.Split(' ').Select(Color.FromHex)];
}
