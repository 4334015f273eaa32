using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Inside the forest mine, 700 x 602: three ore walls above, quiet rock for the miners' rows below.</summary>
static class MineHall
{
    /// <summary>Feet of the three miners and the middle of the gold basket's foot.</summary>
    public static readonly SKPoint[] Miners = [new(140, 250), new(350, 256), new(560, 250)];
    public static readonly SKPoint Basket = new(246, 276);

    static readonly PlantColors rock = PlantColors.FromHex("9A7A6C", "6E544E", "000000", "C09C84");

    public static void Draw(Pen pen)
    {
        pen.FillGradient(new SKRect(0, 0, 700, 602), (0f, Color.FromHex("241C28")), (0.26f, Color.FromHex("5A4440")), (0.42f, Color.FromHex("4A3638")), (1f, Color.FromHex("1C1720")));
        var random = new SeededRandom("mine hall");
        for (int i = 0; i < 90; i++)
            using (pen.PushTransform(random.NextFloat(-20, 720), random.NextFloat(60, 220), random.NextFloat(0.7f, 1.6f)))
                pen.Fill("M-22 6L-16-12L4-17L21-8L18 8L-2 13z", (random.NextBool(0.5f) ? Color.FromHex("8A6A5A") : Color.FromHex("362830")).WithOpacity(0.35f));
        for (int niche = 0; niche < 3; niche++)
            DrawOreNiche(pen, Miners[niche].X, niche);
        DrawFloor(pen, random);
        foreach (float x in new[] { 8f, 245f, 455f, 692f })
            DrawSupport(pen, x);
        pen.CelShade("M-20 52h740v22h-740z", Color.FromHex("A87648"), Color.FromHex("5E3E28"), 5, 3);
        DrawStalactites(pen, random);
        foreach (float x in new[] { 245f, 455f })
            DrawLantern(pen, x, 84);
        pen.FillGradient(new SKRect(0, 280, 700, 602), (0f, Color.FromHex("141018").WithOpacity(0f)), (0.16f, Color.FromHex("141018").WithOpacity(0.55f)), (1f, Color.FromHex("0E0C14").WithOpacity(0.8f)));
    }

    static void DrawOreNiche(Pen pen, float x, int kind)
    {
        SKColor ore = new[] { Color.FromHex("7FE0D2"), Color.FromHex("FFC24A"), Color.FromHex("D08CFF") }[kind];
        using var place = pen.PushTransform(x, 232);
        pen.Fill("M-88 8Q-96-110-40-138Q0-154 44-136Q96-110 88 8z", Color.FromHex("2E2230"));
        pen.FillGlow(0, -50, 92, 84, ore.WithOpacity(0.42f));
        foreach (var (dx, dy, scale) in new[] { (-56f, 2f, 1.3f), (50f, 4f, 1.4f), (0f, -6f, 1.5f) })
            using (pen.PushTransform(dx, dy, scale))
                LandscapeObjects.DrawBoulder(pen, rock);
        foreach (var (dx, dy, scale) in new[] { (-40f, -36f, 0.62f), (4f, -52f, 0.86f), (44f, -40f, 0.66f), (-66f, 0f, 0.4f), (68f, 2f, 0.44f) })
            using (pen.PushTransform(dx, dy, scale))
                LandscapeObjects.DrawCrystals(pen, ore);
    }

    static void DrawFloor(Pen pen, SeededRandom random)
    {
        pen.Fill("M-10 236Q120 224 260 234T480 230T710 236V602H-10z", Color.FromHex("6E5448"));
        pen.Fill("M-10 246Q120 234 260 244T480 240T710 246V602H-10z", Color.FromHex("8C6C56"));
        pen.FillGradient(new SKRect(0, 250, 700, 602), (0f, Color.FromHex("3A2A2C").WithOpacity(0f)), (0.3f, Color.FromHex("3A2A2C").WithOpacity(0.9f)), (1f, Color.FromHex("241A22")));
        for (int i = 0; i < 46; i++)
            pen.FillOval(random.NextFloat(0, 700), random.NextFloat(246, 290), random.NextFloat(3, 12), random.NextFloat(1.4f, 4),
                Color.FromHex(random.NextBool(0.5f) ? "C09A72" : "4A3634").WithOpacity(0.5f));
        for (int x = -10; x < 710; x += 26)
            pen.FillBox(x, 281, 13, 14, Color.FromHex("5E3E28"), 2);
        pen.FillBox(-10, 283, 720, 3.4f, Color.FromHex("B8B4C4"));
        pen.FillBox(-10, 290, 720, 3.4f, Color.FromHex("8A8698"));
    }

    static void DrawSupport(Pen pen, float x)
    {
        pen.CelShade($"M{x - 10} 66h20v184h-20z", Color.FromHex("A87648"), Color.FromHex("5E3E28"), 4, 3);
        pen.Stroke($"M{x - 3} 84v60M{x + 3} 160v60", Color.FromHex("6E4728"), 2);
        pen.CelShade($"M{x - 15} 252h30v-10h-30z", Color.FromHex("8A8A9C"), Color.FromHex("54546A"), 3, 2.6f);
    }

    static void DrawStalactites(Pen pen, SeededRandom random)
    {
        for (float x = -10; x < 720; x += random.NextFloat(24, 44))
            using (pen.PushTransform(x, 0, random.NextFloat(0.7f, 1.2f)))
                pen.Fill("M-26-4H26Q14 20 4 54Q-8 24-26-4z", Color.FromHex("2A2029"));
    }

    static void DrawLantern(Pen pen, float x, float y)
    {
        using var place = pen.PushTransform(x, y);
        pen.FillGlow(0, 16, 92, 92, Color.FromHex("FFC46A").WithOpacity(0.5f));
        pen.Stroke("M0-14v12", Color.Ink, 2.4f);
        pen.CelShade("M-9 0h18l3 24h-24z", Color.FromHex("FFE08A"), Color.FromHex("E89A3A"), 4, 2.8f);
        pen.CelShade("M-11-4h22v6h-22zM-13 22h26v6h-26z", Color.FromHex("7A7488"), Color.FromHex("4A465A"), 2, 2.2f);
    }
}
