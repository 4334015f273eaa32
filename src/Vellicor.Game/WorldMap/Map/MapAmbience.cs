using System.Numerics;

namespace Vellicor.Game;

/// <summary>What moves in the air over a region: pollen, snow or embers, butterflies and birds.</summary>
sealed class MapAmbience : Graphic
{
    /// <param name="Rim">Snow needs one, to be seen on snow.</param>
    /// <param name="PerPage">Specks in view.</param>
    /// <param name="Fall">Units a second; embers rise.</param>
    sealed record Kind(Color Speck, Color Rim, int PerPage, float Size, float Fall, bool HasAnimals);

    static readonly Dictionary<string, Kind> kinds = new()
    {
        ["forest"] =      new(Color.FromHex("FFF4B8").WithOpacity(0.6f), Color.Clear,                    14, 2.6f, 6f,   HasAnimals: true),
        ["ice kingdom"] = new(Color.White,                    Color.FromHex("5E8CC0").WithOpacity(0.6f), 60, 6.5f, 26f,  HasAnimals: false),
        ["hellfire"] =    new(Color.FromHex("FFB04A").WithOpacity(0.9f), Color.Clear,                    26, 3.4f, -24f, HasAnimals: false),
    };

    /// <summary>Seconds after which all begins anew: larger numbers would make it jerk.</summary>
    internal const double LoopTime = 20_000.0;

    static readonly Color[] wings = [Color.FromHex("FFB347"), Color.FromHex("8FD3FF"), Color.FromHex("FF9AC0"), Color.White];

    Kind kind = null!;    // bound by Build
    float height;
    Image? puff, butterfly, bird;

    /// <param name="height">Of the land.</param>
    public static void Build(SceneObject land, string region, float height)
    {
        MapAmbience air = new SceneObject("air", land) { DrawOrder = 1 }.AddComponent<MapAmbience>();
        (air.kind, air.height) = (kinds[region], height);
    }

    protected override void Draw(in DrawContext context)
    {
        IImageSource images = World.GetService<IImageSource>();
        puff ??= images.GetPicture("Map/puff");
        float time = (float)(World.ElapsedTime.TotalSeconds % LoopTime);
        if (kind.HasAnimals)
        {
            butterfly ??= images.GetPicture("Map/butterfly");
            bird ??= images.GetPicture("Map/bird");
            DrawButterflies(context, time);
            DrawBirds(context, time);
        }
        DrawSpecks(context, time);
    }

    /// <summary>Each flutters about a place of its own.</summary>
    void DrawButterflies(in DrawContext context, float time)
    {
        const float pitch = 190f, size = 0.8f;
        for (int i = 0; i * pitch < height; i++)
        {
            var home = new Vector2(Scatter(i, 0.618f) * 480f - 240f, MapScroll.Height / 2f - 60f - i * pitch);
            var round = new Vector2(70f * MathF.Sin(0.31f * time + i), 34f * MathF.Sin(0.47f * time + 2f * i));
            var flutter = new Vector2(16f * MathF.Sin(1.7f * time), 8f * MathF.Sin(2.9f * time + i));
            DrawImageAt(context, butterfly!, home + round + flutter,
                new Vector2(size * (0.25f + 0.75f * MathF.Abs(MathF.Sin(9f * time + i))), size), wings[i % wings.Length]);
        }
    }

    /// <summary>Now and then one crosses the land, and its shadow with it.</summary>
    void DrawBirds(in DrawContext context, float time)
    {
        const float pitch = 420f, speed = 62f, round = 1500f, edge = 400f, shadowBelow = 90f;
        for (int i = 0; i * pitch < height; i++)
        {
            float x = (time * speed + Scatter(i, 0.414f) * round) % round - edge;
            if (x > edge)
                continue;
            var place = new Vector2(i % 2 == 0 ? x : -x, MapScroll.Height / 2f - 160f - i * pitch + 20f * MathF.Sin(0.8f * time + i) - 0.2f * x);
            // Some strokes, then it glides.
            float stroke = MathF.Sin(0.7f * time + i) > -0.2f ? MathF.Sin(8f * time + i) : 0.4f;
            var flight = new Vector2(0.8f, 0.8f * (0.35f + 0.65f * stroke));
            DrawImageAt(context, bird!, place + new Vector2(0f, shadowBelow), flight * 0.7f, Color.Black.WithOpacity(0.16f));
            DrawImageAt(context, bird!, place, flight, Color.White);
        }
    }

    void DrawSpecks(in DrawContext context, float time)
    {
        const float sway = 14f;
        int count = (int)(kind.PerPage * height / MapScroll.Height);
        for (int i = 0; i < count; i++)
        {
            float down = (Scatter(i, 0.618f) * height + time * kind.Fall * (0.7f + 0.6f * Scatter(i, 0.754f))) % height;
            var place = new Vector2(
                (Scatter(i, 0.414f) - 0.5f) * MapScroll.Width + sway * MathF.Sin(0.6f * time + i),
                MapScroll.Height / 2f - height + (down < 0f ? down + height : down));
            float size = kind.Size * (0.6f + 0.8f * Scatter(i, 0.236f)) / puff!.Bounds.Width;
            float strength = 0.6f + 0.4f * MathF.Sin(1.3f * time + i);
            DrawImageAt(context, puff, place, new Vector2(1.5f * size), kind.Rim.WithOpacity(strength));
            DrawImageAt(context, puff, place, new Vector2(size), kind.Speck.WithOpacity(strength));
        }
    }

    /// <summary>Spreads numbers evenly between 0 and 1 without a pattern that one sees.</summary>
    static float Scatter(int i, float share) => (i + 1) * share % 1f;

    internal static void DrawImageAt(in DrawContext context, Image image, Vector2 place, Vector2 scale, Color color)
    {
        float reach = image.Bounds.Width;
        if (context.IsVisible(new Rect(place.X - reach, place.Y - reach, 2f * reach, 2f * reach)))
            context.WithTransform(Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(place)).Draw(image, image.Bounds, color);
    }
}
