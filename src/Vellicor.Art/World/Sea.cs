using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The sea on which the six islands lie, and the clouds above them.</summary>
static class Sea
{
    /// <summary>The height of the sea: 602 units can be seen at once, and the view can be scrolled by 864.2.</summary>
    public const float Height = 602f + 864.2f;

    /// <summary>The centres of the islands from the lowest to the highest.</summary>
    public static readonly SKPoint[] IslandCenters = [new(214, 1290), new(506, 1096), new(226, 880), new(500, 660), new(214, 440), new(474, 226)];

    public static void Draw(Pen pen)
    {
        pen.FillGradient(new SKRect(0, 0, MapRegion.Width, Height),
            (0f, Color.FromHex("2C5A9A")), (0.5f, Color.FromHex("3478B4")), (1f, Color.FromHex("48A4C8")));
        var random = new SeededRandom("sea");
        DrawShoals(pen, random);
        DrawRoute(pen);
        DrawWaves(pen, random);
        (float X, float Y, float Scale)[] reefs =
            [(620, 1330, 0.8f), (80, 1080, 0.7f), (640, 890, 0.9f), (70, 660, 0.8f), (640, 440, 0.8f), (100, 226, 1f)];
        foreach (var (x, y, scale) in reefs)
            DrawReef(pen, x, y, scale);
        DrawShip(pen, 410, 1372, flagColor: Color.FromHex("E8605A"));
        DrawShip(pen, 350, 552, flagColor: Color.FromHex("F0AF3C"));
    }

    /// <summary>Draws lighter and darker patches, so that some parts of the sea look deeper than others.</summary>
    static void DrawShoals(Pen pen, SeededRandom random)
    {
        const int shoalCount = 70;
        for (int i = 0; i < shoalCount; i++)
        {
            float x = random.NextFloat(-20, 720);
            float y = random.NextFloat(0, Height);
            float radiusX = random.NextFloat(40, 130);
            float radiusY = random.NextFloat(10, 26);
            SKColor color = Color.FromHex(random.NextBool(0.5f) ? "7CD0E0" : "1E4684");
            pen.FillOval(x, y, radiusX, radiusY, color.WithOpacity(0.16f));
        }
    }

    static void DrawWaves(Pen pen, SeededRandom random)
    {
        const string wave = "M-18 0q5-6 10 0q5-6 10 0q5-6 10 0";
        const int waveCount = 210;

        for (int i = 0; i < waveCount; i++)
        {
            using var transform = pen.PushTransform(random.NextFloat(0, 700), random.NextFloat(0, Height), random.NextFloat(0.6f, 1.2f));
            pen.Stroke(wave, SKColors.White.WithOpacity(random.NextFloat(0.16f, 0.5f)), width: 2.4f);
        }
    }

    /// <summary>Draws the route of the ships as a dotted line from the lower edge of the sea over all islands.</summary>
    static void DrawRoute(Pen pen)
    {
        var start = new SKPoint(350, Height + 30);
        var route = new Curve([start, .. IslandCenters]);
        pen.StrokeDashed(route.Line, SKColors.White.WithOpacity(0.5f), width: 5f, dash: 2f, gap: 17f);
    }

    static void DrawReef(Pen pen, float x, float y, float scale)
    {
        using var transform = pen.PushTransform(x, y, scale);
        SKColor shallowWater = Color.FromHex("B4F4EC").WithOpacity(0.5f);
        SKColor foam = SKColors.White.WithOpacity(0.8f);
        pen.FillOval(0, 4, radiusX: 52, radiusY: 18, shallowWater);
        pen.FillOval(0, 3, radiusX: 42, radiusY: 13, foam);
        var stoneColors = ObjectColors.FromHex(body: "98A2B6", shade: "5D667E", trunk: "000000", highlight: "C4CCDA");
        using (pen.PushTransform(-12, 0, scale: 0.72f))
            LandscapeObjects.DrawBoulder(pen, stoneColors);
        using (pen.PushTransform(18, 4, scale: 0.5f))
            LandscapeObjects.DrawBoulder(pen, stoneColors);
    }

    static void DrawShip(Pen pen, float x, float y, SKColor flagColor)
    {
        const string mast = "M-2-12h4v-58h-4z";
        const string sails = "M-4-22Q-40-26-24-62Q-14-58-4-62zM6-18Q34-22 26-54Q16-50 6-56z";
        const string flag = "M2-70q10-4 18 3q-9 2-18 7z";
        const string hull = "M-40-16Q0-8 42-18Q36 6 22 6H-22Q-36 4-40-16z";
        const string hullLine = "M-34-8Q0-1 36-9";

        using var transform = pen.PushTransform(x, y, scale: 0.9f);
        SKColor foam = SKColors.White.WithOpacity(0.6f);
        pen.FillOval(0, 4, radiusX: 46, radiusY: 10, foam);
        pen.CelShade(mast, Color.FromHex("A87648"), Color.FromHex("6E4728"), shadeHeight: 1, outlineWidth: 2.4f);
        pen.CelShade(sails, Color.FromHex("FFF6E0"), Color.FromHex("D2BC94"), shadeHeight: 4, outlineWidth: 2.8f);
        pen.CelShade(flag, flagColor, flagColor.Darken(0.3f), shadeHeight: 2, outlineWidth: 2);
        pen.CelShade(hull, Color.FromHex("B98352"), Color.FromHex("6E4728"), shadeHeight: 5, outlineWidth: 3);
        pen.Stroke(hullLine, Color.FromHex("F0D08A"), width: 2.4f);
    }

    /// <summary>Draws the first of two different clouds. It fills an area of 260 × 120 units.</summary>
    public static void DrawFirstCloud(Pen pen) => DrawCloud(pen, (60, 72, 32), (104, 52, 42), (156, 58, 38), (202, 76, 28));

    /// <summary>Draws the second of two different clouds. It fills an area of 260 × 120 units.</summary>
    public static void DrawSecondCloud(Pen pen) => DrawCloud(pen, (50, 78, 26), (90, 64, 34), (140, 48, 42), (188, 66, 34), (220, 82, 20));

    /// <summary>Draws a cloud of overlapping balls on a flat base, which is the same for all clouds. The cloud is white with a shade below.</summary>
    static void DrawCloud(Pen pen, params (float X, float Y, float Radius)[] balls)
    {
        // The shade is a little larger and lower than the white cloud, so that it shows along the lower edge.
        SKColor shade = Color.FromHex("A8C4E0");
        foreach (var (x, y, radius) in balls)
            pen.FillOval(x, y + 4, radius, radius * 0.9f, shade);
        pen.FillBox(left: 34, top: 76, width: 200, height: 34, shade, radius: 17);

        foreach (var (x, y, radius) in balls)
            pen.FillOval(x - 1, y - 2, radius - 4, radius * 0.9f - 4, SKColors.White);
        pen.FillBox(left: 40, top: 70, width: 186, height: 30, SKColors.White, radius: 13);
    }
}
