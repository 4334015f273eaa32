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
        const float size = 0.8f;
        for (int i = 0; i * pitch < landHeight; i++)
        {
            var home = new Vector2(Scatter(i, 0.618f) * 480f - 240f, MapScroll.Height / 2f - 60f - i * pitch);
            var circle = new Vector2(70f * MathF.Sin(0.31f * time + i), 34f * MathF.Sin(0.47f * time + 2f * i));
            var flutter = new Vector2(16f * MathF.Sin(1.7f * time), 8f * MathF.Sin(2.9f * time + i));
            float wingOpening = 0.25f + 0.75f * MathF.Abs(MathF.Sin(9f * time + i));
            DrawImageAt(context, butterfly!, home + circle + flutter, new Vector2(size * wingOpening, size), butterflyColors[i % butterflyColors.Length]);
        }
    }

    /// <summary>Draws birds that now and then cross the land, with their shadows.</summary>
    void DrawBirds(in DrawContext context, float time)
    {
        // The distance from one bird's route to the next, along the height of the land.
        const float pitch = 420f;
        // A bird flies from -edgeX to edgeX. The rest of its route lies outside the view.
        const float speed = 62f, routeLength = 1500f, edgeX = 400f;
        const float shadowDistance = 90f, shadowSize = 0.7f;
        for (int i = 0; i * pitch < landHeight; i++)
        {
            float x = (time * speed + Scatter(i, 0.414f) * routeLength) % routeLength - edgeX;
            if (x > edgeX)
                continue;
            bool fliesRight = i % 2 == 0;
            float y = MapScroll.Height / 2f - 160f - i * pitch + 20f * MathF.Sin(0.8f * time + i) - 0.2f * x;
            var position = new Vector2(fliesRight ? x : -x, y);

            // The bird beats its wings a few times, then it glides.
            bool isBeatingWings = MathF.Sin(0.7f * time + i) > -0.2f;
            float wingOpening = isBeatingWings ? MathF.Sin(8f * time + i) : 0.4f;
            var scale = new Vector2(0.8f, 0.8f * (0.35f + 0.65f * wingOpening));
            DrawImageAt(context, bird!, position + new Vector2(0f, shadowDistance), scale * shadowSize, Color.Black.WithOpacity(0.16f));
            DrawImageAt(context, bird!, position, scale, Color.White);
        }
    }

    /// <summary>Draws pollen, snowflakes or embers.</summary>
    void DrawParticles(in DrawContext context, float time)
    {
        const float swayWidth = 14f;
        int count = (int)(air.ParticlesPerPage * landHeight / MapScroll.Height);
        for (int i = 0; i < count; i++)
        {
            // Each particle has its own speed, start, size and phase.
            float speedFactor = 0.7f + 0.6f * Scatter(i, 0.754f);
            float fallDistance = (Scatter(i, 0.618f) * landHeight + time * air.FallSpeed * speedFactor) % landHeight;

            // The remainder is negative for particles that rise.
            if (fallDistance < 0f)
                fallDistance += landHeight;

            float x = (Scatter(i, 0.414f) - 0.5f) * MapScroll.Width + swayWidth * MathF.Sin(0.6f * time + i);
            var position = new Vector2(x, MapScroll.Height / 2f - landHeight + fallDistance);
            float scale = air.ParticleSize * (0.6f + 0.8f * Scatter(i, 0.236f)) / puff!.Bounds.Width;
            float opacity = 0.6f + 0.4f * MathF.Sin(1.3f * time + i);
            DrawImageAt(context, puff, position, new Vector2(1.5f * scale), air.RimColor.WithOpacity(opacity));
            DrawImageAt(context, puff, position, new Vector2(scale), air.ParticleColor.WithOpacity(opacity));
        }
    }

    /// <summary>Gets a number between 0 and 1 for an index. The numbers of successive indices are evenly spread without a visible pattern.</summary>
    /// <param name="step">The distance between the numbers of two successive indices. Fractions such as 0.618 spread best.</param>
    static float Scatter(int index, float step) => (index + 1) * step % 1f;

    /// <summary>Draws an image whose origin lies at a position of the land. Nothing is drawn outside the view.</summary>
    internal static void DrawImageAt(in DrawContext context, Image image, Vector2 position, Vector2 scale, Color color)
    {
        float radius = image.Bounds.Width;
        if (!context.IsVisible(new Rect(position.X - radius, position.Y - radius, 2f * radius, 2f * radius)))
            return;
        context.WithTransform(Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(position)).Draw(image, image.Bounds, color);
    }
}
