using System.Numerics;

namespace Vellicor.Game;

/// <summary>Small things that move in the air over a region: pollen, snow or embers, butterflies and birds.</summary>
sealed class MapAmbience : Graphic
{
    /// <summary>The air of a region.</summary>
    /// <param name="ParticleColor">The colour of pollen, snowflakes or embers.</param>
    /// <param name="RimColor">The colour of an edge around each particle, without which snowflakes couldn't be seen on snow.</param>
    /// <param name="ParticlesPerPage">The number of particles on an area as large as the view.</param>
    /// <param name="FallSpeed">The speed at which particles fall, in units a second. It is negative for embers, which rise.</param>
    sealed record Air(Color ParticleColor, Color RimColor, int ParticlesPerPage, float ParticleSize, float FallSpeed, bool HasAnimals);

    static readonly Dictionary<string, Air> airOfRegions = new()
    {
        ["forest"] =      new(Color.FromHex("FFF4B8").WithOpacity(0.6f), Color.Clear,                    14, 2.6f, 6f,   HasAnimals: true),
        ["ice kingdom"] = new(Color.White,                    Color.FromHex("5E8CC0").WithOpacity(0.6f), 60, 6.5f, 26f,  HasAnimals: false),
        ["hellfire"] =    new(Color.FromHex("FFB04A").WithOpacity(0.9f), Color.Clear,                    26, 3.4f, -24f, HasAnimals: false),
    };

    /// <summary>Seconds after which all movements start anew. A longer time would be too imprecise as a float, so that the movements would jerk.</summary>
    internal const double LoopTime = 20_000.0;

    static readonly Color[] butterflyColors = [Color.FromHex("FFB347"), Color.FromHex("8FD3FF"), Color.FromHex("FF9AC0"), Color.White];

    Air air = null!;    // assigned by Build
    float landHeight;
    Image? puff, butterfly, bird;

    public static void Build(SceneObject land, string region, float landHeight)
    {
        MapAmbience ambience = new SceneObject("air", land) { DrawOrder = 1 }.AddComponent<MapAmbience>();
        ambience.air = airOfRegions[region];
        ambience.landHeight = landHeight;
    }

    protected override void Draw(in DrawContext context)
    {
        IImageSource images = World.GetService<IImageSource>();
        puff ??= images.GetPicture("Map/puff");
        float time = (float)(World.ElapsedTime.TotalSeconds % LoopTime);
        if (air.HasAnimals)
        {
            butterfly ??= images.GetPicture("Map/butterfly");
            bird ??= images.GetPicture("Map/bird");
            DrawButterflies(context, time);
            DrawBirds(context, time);
        }
        DrawParticles(context, time);
    }

    /// <summary>Draws butterflies, each of which circles around a fixed position.</summary>
    void DrawButterflies(in DrawContext context, float time)
    {
        // The distance from one butterfly to the next, along the height of the land.
        const float pitch = 190f;
        const float size = 0.8f, homeAreaWidth = 480f, distanceFromLowerEdge = 60f;
        for (int i = 0; i * pitch < landHeight; i++)
        {
            float homeX = GetScatteredRatio(i, step: 0.618f) * homeAreaWidth - homeAreaWidth / 2f;
            float homeY = MapScroll.Height / 2f - distanceFromLowerEdge - i * pitch;
            float circleX = Swing(width: 70f, speed: 0.31f, time, phase: i);
            float circleY = Swing(width: 34f, speed: 0.47f, time, phase: 2f * i);
            float flutterX = Swing(width: 16f, speed: 1.7f, time, phase: 0f);
            float flutterY = Swing(width: 8f, speed: 2.9f, time, phase: i);
            var position = new Vector2(homeX + circleX + flutterX, homeY + circleY + flutterY);

            float wingBeat = MathF.Abs(Swing(width: 1f, speed: 9f, time, phase: i));
            float wingWidth = size * (0.25f + 0.75f * wingBeat);
            DrawImageAt(context, butterfly!, position, new Vector2(wingWidth, size), butterflyColors[i % butterflyColors.Length]);
        }
    }

    /// <summary>Draws birds that now and then cross the land, with their shadows.</summary>
    void DrawBirds(in DrawContext context, float time)
    {
        // The distance from one bird's route to the next, along the height of the land.
        const float pitch = 420f;
        // A bird flies from -edgeX to edgeX. The rest of its route lies outside the view.
        const float speed = 62f, routeLength = 1500f, edgeX = 400f;
        const float distanceFromLowerEdge = 160f, climbRatio = 0.2f;
        for (int i = 0; i * pitch < landHeight; i++)
        {
            float flownDistance = (time * speed + GetScatteredRatio(i, step: 0.414f) * routeLength) % routeLength;
            float x = flownDistance - edgeX;
            bool hasLeftView = x > edgeX;
            if (hasLeftView)
                continue;

            float routeY = MapScroll.Height / 2f - distanceFromLowerEdge - i * pitch;
            float y = routeY + Swing(width: 20f, speed: 0.8f, time, phase: i) - climbRatio * x;
            bool fliesRight = i % 2 == 0;
            DrawBird(context, new Vector2(fliesRight ? x : -x, y), time, phase: i);
        }
    }

    /// <summary>Draws a bird with its shadow. The bird beats its wings a few times, then it glides.</summary>
    /// <param name="phase">A number that is different for each bird, so that they don't beat their wings at the same time.</param>
    void DrawBird(in DrawContext context, Vector2 position, float time, float phase)
    {
        const float size = 0.8f, glidingWingOpening = 0.4f;
        const float shadowDistance = 90f, shadowSize = 0.7f, shadowOpacity = 0.16f;

        bool isBeatingWings = MathF.Sin(0.7f * time + phase) > -0.2f;
        float wingOpening = isBeatingWings ? MathF.Sin(8f * time + phase) : glidingWingOpening;
        var scale = new Vector2(size, size * (0.35f + 0.65f * wingOpening));

        Vector2 shadowPosition = position + new Vector2(0f, shadowDistance);
        DrawImageAt(context, bird!, shadowPosition, scale * shadowSize, Color.Black.WithOpacity(shadowOpacity));
        DrawImageAt(context, bird!, position, scale, Color.White);
    }

    /// <summary>Draws pollen, snowflakes or embers.</summary>
    void DrawParticles(in DrawContext context, float time)
    {
        const float rimSize = 1.5f;
        int particleCount = (int)(air.ParticlesPerPage * landHeight / MapScroll.Height);
        float landTop = MapScroll.Height / 2f - landHeight;
        for (int i = 0; i < particleCount; i++)
        {
            float middleX = (GetScatteredRatio(i, step: 0.414f) - 0.5f) * MapScroll.Width;
            float x = middleX + Swing(width: 14f, speed: 0.6f, time, phase: i);
            var position = new Vector2(x, landTop + GetDistanceFromTop(i, time));

            float size = air.ParticleSize * (0.6f + 0.8f * GetScatteredRatio(i, step: 0.236f));
            float scale = size / puff!.Bounds.Width;
            float opacity = 0.6f + Swing(width: 0.4f, speed: 1.3f, time, phase: i);
            DrawImageAt(context, puff, position, new Vector2(rimSize * scale), air.RimColor.WithOpacity(opacity));
            DrawImageAt(context, puff, position, new Vector2(scale), air.ParticleColor.WithOpacity(opacity));
        }
    }

    /// <summary>Gets the distance between the upper edge of the land and a particle, which falls or rises and then starts again at the other edge.</summary>
    float GetDistanceFromTop(int particleIndex, float time)
    {
        float startDistance = GetScatteredRatio(particleIndex, step: 0.618f) * landHeight;
        float speedFactor = 0.7f + 0.6f * GetScatteredRatio(particleIndex, step: 0.754f);
        float distance = (startDistance + time * air.FallSpeed * speedFactor) % landHeight;
        bool hasRisenOverTop = distance < 0f;
        return hasRisenOverTop ? distance + landHeight : distance;
    }

    /// <summary>Gets a number between 0 and 1 for an index. The numbers of successive indices are evenly spread without a visible pattern.</summary>
    /// <param name="step">The distance between the numbers of two successive indices. Fractions such as 0.618 spread best.</param>
    static float GetScatteredRatio(int index, float step) => (index + 1) * step % 1f;

    /// <summary>Gets the current value of a movement that swings between -width and width.</summary>
    static float Swing(float width, float speed, float time, float phase) => width * MathF.Sin(speed * time + phase);

    /// <summary>Draws an image whose origin lies at a position of the land. Nothing is drawn outside the view.</summary>
    internal static void DrawImageAt(in DrawContext context, Image image, Vector2 position, Vector2 scale, Color color)
    {
        float radius = image.Bounds.Width;
        if (!context.IsVisible(new Rect(position.X - radius, position.Y - radius, 2f * radius, 2f * radius)))
            return;
        context.WithTransform(Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(position)).Draw(image, image.Bounds, color);
    }
}
