using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The sea of the island region and the places of the six islands on it.</summary>
static class Sea
{
    /// <summary>One view of 602 units and the way that the region scrolls.</summary>
    public const float Height = 602f + 864.2f;

    /// <summary>Middles of the islands, the first the lowest.</summary>
    public static readonly SKPoint[] IslandCenters = [new(214, 1290), new(506, 1096), new(226, 880), new(500, 660), new(214, 440), new(474, 226)];

    public static void Draw(Pen pen)
    {
        pen.FillGradient(new SKRect(0, 0, MapRegion.Width, Height), (0f, Color.FromHex("2C5A9A")), (0.5f, Color.FromHex("3478B4")), (1f, Color.FromHex("48A4C8")));
        var random = new SeededRandom("sea");
        for (int i = 0; i < 70; i++)
            pen.FillOval(random.NextFloat(-20, 720), random.NextFloat(0, Height), random.NextFloat(40, 130), random.NextFloat(10, 26),
                Color.FromHex(random.NextBool(0.5f) ? "7CD0E0" : "1E4684").WithOpacity(0.16f));
        DrawRoute(pen);
        for (int i = 0; i < 210; i++)
        {
            using var wave = pen.PushTransform(random.NextFloat(0, 700), random.NextFloat(0, Height), random.NextFloat(0.6f, 1.2f));
            pen.Stroke("M-18 0q5-6 10 0q5-6 10 0q5-6 10 0", Color.White.WithOpacity(random.NextFloat(0.16f, 0.5f)), 2.4f);
        }
        foreach (var (x, y, scale) in new[] { (620f, 1330f, 0.8f), (80f, 1080f, 0.7f), (640f, 890f, 0.9f), (70f, 660f, 0.8f), (640f, 440f, 0.8f), (100f, 226f, 1f) })
            DrawReef(pen, x, y, scale);
        DrawShip(pen, 410, 1372, "E8605A");
        DrawShip(pen, 350, 552, "F0AF3C");
    }

    static void DrawRoute(Pen pen)
    {
        var stops = IslandCenters.Prepend(new SKPoint(350, Height + 30)).ToArray();
        pen.StrokeDashed(new Curve(stops).Path, Color.White.WithOpacity(0.5f), 5f, 2f, 17f);
    }

    static void DrawReef(Pen pen, float x, float y, float scale)
    {
        using var place = pen.PushTransform(x, y, scale);
        pen.FillOval(0, 4, 52, 18, Color.FromHex("B4F4EC").WithOpacity(0.5f));
        pen.FillOval(0, 3, 42, 13, Color.White.WithOpacity(0.8f));
        var stone = PlantColors.FromHex("98A2B6", "5D667E", "000000", "C4CCDA");
        using (pen.PushTransform(-12, 0, 0.72f))
            LandscapeObjects.DrawBoulder(pen, stone);
        using (pen.PushTransform(18, 4, 0.5f))
            LandscapeObjects.DrawBoulder(pen, stone);
    }

    static void DrawShip(Pen pen, float x, float y, string flag)
    {
        using var place = pen.PushTransform(x, y, 0.9f);
        pen.FillOval(0, 4, 46, 10, Color.White.WithOpacity(0.6f));
        pen.CelShade("M-2-12h4v-58h-4z", Color.FromHex("A87648"), Color.FromHex("6E4728"), 1, 2.4f);
        pen.CelShade("M-4-22Q-40-26-24-62Q-14-58-4-62zM6-18Q34-22 26-54Q16-50 6-56z", Color.FromHex("FFF6E0"), Color.FromHex("D2BC94"), 4, 2.8f);
        pen.CelShade("M2-70q10-4 18 3q-9 2-18 7z", Color.FromHex(flag), Color.FromHex(flag).Darken(0.3f), 2, 2);
        pen.CelShade("M-40-16Q0-8 42-18Q36 6 22 6H-22Q-36 4-40-16z", Color.FromHex("B98352"), Color.FromHex("6E4728"), 5, 3);
        pen.Stroke("M-34-8Q0-1 36-9", Color.FromHex("F0D08A"), 2.4f);
    }

    /// <summary>Clouds 1 and 2, in the 260 x 120 units from (0, 0).</summary>
    public static void DrawCloud(Pen pen, int kind)
    {
        (float X, float Y, float Radius)[] balls = kind == 1
            ? [(60, 72, 32), (104, 52, 42), (156, 58, 38), (202, 76, 28)]
            : [(50, 78, 26), (90, 64, 34), (140, 48, 42), (188, 66, 34), (220, 82, 20)];
        foreach (var (x, y, radius) in balls)
            pen.FillOval(x, y + 4, radius, radius * 0.9f, Color.FromHex("A8C4E0"));
        pen.FillBox(34, 76, 200, 34, Color.FromHex("A8C4E0"), 17);
        foreach (var (x, y, radius) in balls)
            pen.FillOval(x - 1, y - 2, radius - 4, radius * 0.9f - 4, Color.White);
        pen.FillBox(40, 70, 186, 30, Color.White, 13);
    }
}
