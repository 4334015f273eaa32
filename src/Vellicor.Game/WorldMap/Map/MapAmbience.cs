using System.Numerics;

namespace Vellicor.Game;

/// <summary>Small things that move in the air over a region: pollen, snow or embers, butterflies and birds.</summary>
sealed class MapAmbience : Graphic
{
    /// <summary>What moves in the air of a region.</summary>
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
            Vector2 position = GetButterflyPosition(new Vector2(homeX, homeY), time, butterfly: i);
            var scale = new Vector2(size * GetVisibleWingWidth(time, butterfly: i), size);
            DrawImageAt(context, butterfly!, position, scale, butterflyColors[i % butterflyColors.Length]);
        }
    }

    /// <summary>Gets the position of a butterfly, which slowly circles around the point <paramref name="home"/> and trembles while it flies.</summary>
    static Vector2 GetButterflyPosition(Vector2 home, float time, int butterfly)
    {
        float circleX = Swing(width: 70f, speed: 0.31f, time, phase: butterfly);
        float circleY = Swing(width: 34f, speed: 0.47f, time, phase: 2f * butterfly);
        float trembleX = Swing(width: 16f, speed: 1.7f, time, phase: 0f);
        float trembleY = Swing(width: 8f, speed: 2.9f, time, phase: butterfly);
        return new Vector2(home.X + circleX + trembleX, home.Y + circleY + trembleY);
    }

    /// <summary>Gets the width of a butterfly's wings as it is seen from above: 1 while they are open, and less while they are raised.</summary>
    static float GetVisibleWingWidth(float time, int butterfly)
    {
        const float widthOfRaisedWings = 0.25f;
        float openRatio = MathF.Abs(Swing(width: 1f, speed: 9f, time, phase: butterfly));
        return widthOfRaisedWings + (1f - widthOfRaisedWings) * openRatio;
    }

    /// <summary>Draws birds that now and then cross the land, with their shadows.</summary>
    void DrawBirds(in DrawContext context, float time)
    {
        // The distance from one bird's route to the next, along the height of the land.
        const float pitch = 420f;
        const float speed = 62f, leftEdge = -400f, rightEdge = 400f;
        const float distanceFlownOutsideView = 700f;
        const float routeLength = rightEdge - leftEdge + distanceFlownOutsideView;
        const float distanceFromLowerEdge = 160f, climbPerDistance = 0.2f;
        for (int i = 0; i * pitch < landHeight; i++)
        {
            float startDistance = GetScatteredRatio(i, step: 0.414f) * routeLength;
            float flownDistance = (startDistance + time * speed) % routeLength;
            float x = leftEdge + flownDistance;
            bool hasLeftView = x > rightEdge;
            if (hasLeftView)
                continue;

            float routeY = MapScroll.Height / 2f - distanceFromLowerEdge - i * pitch;
            float climbedHeight = climbPerDistance * x;
            float y = routeY + Swing(width: 20f, speed: 0.8f, time, phase: i) - climbedHeight;
            bool fliesRight = i % 2 == 0;
            DrawBird(context, new Vector2(fliesRight ? x : -x, y), time, phase: i);
        }
    }

    /// <summary>Draws a bird with its shadow.</summary>
    /// <param name="phase">A number that is different for each bird, so that they don't beat their wings at the same time.</param>
    void DrawBird(in DrawContext context, Vector2 position, float time, float phase)
    {
        const float size = 0.8f;
        const float shadowDistance = 90f, shadowSize = 0.7f, shadowOpacity = 0.16f;

        // The height of the bird's picture while the wings are level, in relation to the height while they are raised.
        const float heightWithLevelWings = 0.35f;

        // How much raised wings add to this height, and how much lowered wings take away. With lowered wings, the height becomes negative, and the picture is
        // drawn upside down.
        const float heightOfWingBeat = 0.65f;
        float pictureHeight = heightWithLevelWings + heightOfWingBeat * GetWingPosition(time, phase);
        var scale = new Vector2(size, size * pictureHeight);

        Vector2 shadowPosition = position + new Vector2(0f, shadowDistance);
        DrawImageAt(context, bird!, shadowPosition, scale * shadowSize, Color.Black.WithOpacity(shadowOpacity));
        DrawImageAt(context, bird!, position, scale, Color.White);
    }

    /// <summary>Gets the position of a bird's wings, from -1 for lowered to 1 for raised. The bird beats its wings a few times, then it glides.</summary>
    static float GetWingPosition(float time, float phase)
    {
        const float glidingPosition = 0.4f, maxSwingToGlide = -0.2f;
        bool isGliding = Swing(width: 1f, speed: 0.7f, time, phase) <= maxSwingToGlide;
        return isGliding ? glidingPosition : Swing(width: 1f, speed: 8f, time, phase);
    }

    /// <summary>Draws the particles that the region has: pollen, snowflakes or embers.</summary>
    void DrawParticles(in DrawContext context, float time)
    {
        int particleCount = (int)(air.ParticlesPerPage * landHeight / MapScroll.Height);
        float landTop = MapScroll.Height / 2f - landHeight;
        for (int i = 0; i < particleCount; i++)
        {
            float middleX = (GetScatteredRatio(i, step: 0.414f) - 0.5f) * MapScroll.Width;
            float x = middleX + Swing(width: 14f, speed: 0.6f, time, phase: i);
            var position = new Vector2(x, landTop + GetDistanceFromTop(i, time));

            float size = air.ParticleSize * GetScatteredNumber(i, step: 0.236f, min: 0.6f, range: 0.8f);
            float opacity = 0.6f + Swing(width: 0.4f, speed: 1.3f, time, phase: i);
            DrawParticleWithRim(context, position, size, opacity);
        }
    }

    void DrawParticleWithRim(in DrawContext context, Vector2 position, float size, float opacity)
    {
        const float rimSize = 1.5f;
        float scale = size / puff!.Bounds.Width;
        DrawImageAt(context, puff, position, new Vector2(rimSize * scale), air.RimColor.WithOpacity(opacity));
        DrawImageAt(context, puff, position, new Vector2(scale), air.ParticleColor.WithOpacity(opacity));
    }

    /// <summary>Gets the distance between the upper edge of the land and a particle, which falls or rises and then starts again at the other edge.</summary>
    float GetDistanceFromTop(int particleIndex, float time)
    {
        float startDistance = GetScatteredRatio(particleIndex, step: 0.618f) * landHeight;
        float speedFactor = GetScatteredNumber(particleIndex, step: 0.754f, min: 0.7f, range: 0.6f);
        float distance = (startDistance + time * air.FallSpeed * speedFactor) % landHeight;
        bool hasRisenOverTop = distance < 0f;
        return hasRisenOverTop ? distance + landHeight : distance;
    }

    /// <summary>Gets a number between 0 and 1 for an index. The numbers of successive indices are evenly spread without a visible pattern.</summary>
    /// <param name="step">The distance between the numbers of two successive indices. Fractions such as 0.618 spread best.</param>
    static float GetScatteredRatio(int index, float step) => (index + 1) * step % 1f;

    /// <summary>Gets a number between min and min + range for an index, spread as by <see cref="GetScatteredRatio"/>.</summary>
    static float GetScatteredNumber(int index, float step, float min, float range) => min + range * GetScatteredRatio(index, step);

    /// <summary>Gets the current value of a movement that swings between -width and width.</summary>
    static float Swing(float width, float speed, float time, float phase) => width * MathF.Sin(speed * time + phase);

    /// <summary>Draws an image whose origin lies at a position of the land. Nothing is drawn outside the view.</summary>
    internal static void DrawImageAt(in DrawContext context, Image image, Vector2 position, Vector2 scale, Color color)
    {
        float radius = image.Bounds.Width;
        if (!context.IsVisible(new Rect(position.X - radius, position.Y - radius, 2f * radius, 2f * radius)))
            return;
        context.WithTransform(Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(position)).DrawWithMargin(image, image.Bounds, color);
    }
}
