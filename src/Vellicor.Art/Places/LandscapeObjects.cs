using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Plants and stones. Each stands on (0, 0) and is about 100 units tall, or as said.</summary>
static class LandscapeObjects
{
    public static void Draw(Pen pen, LandscapeObject plant, PlantColors leaf, int variant = 0)
    {
        switch (plant)
        {
            case LandscapeObject.RoundTree: DrawRoundTree(pen, leaf, variant); break;
            case LandscapeObject.Pine: DrawPine(pen, leaf); break;
            case LandscapeObject.SnowyPine: DrawPine(pen, leaf, snow: true); break;
            case LandscapeObject.BareTree: DrawBareTree(pen, leaf); break;
            case LandscapeObject.Cactus: DrawCactus(pen, leaf); break;
            case LandscapeObject.Palm: DrawPalm(pen, leaf); break;
            case LandscapeObject.StoneNeedles: DrawStoneNeedles(pen, leaf); break;
            case LandscapeObject.Boulder: DrawBoulder(pen, leaf); break;
            case LandscapeObject.Crystal: DrawCrystals(pen, leaf.Body); break;
            case LandscapeObject.Bush: DrawBush(pen, leaf); break;
            case LandscapeObject.Mushroom: DrawMushroom(pen, leaf.Body); break;
            case LandscapeObject.Stump: DrawStump(pen, leaf); break;
            case LandscapeObject.Flower: DrawFlower(pen, leaf.Body, leaf.Highlight); break;
            case LandscapeObject.Mountain: DrawMountain(pen, leaf); break;
            case LandscapeObject.Pillar: DrawPillar(pen, leaf); break;
        }
    }

    /// <summary>What a large thing must shrink by to stand among bushes and grass.</summary>
    public static float GetScaleAmongGrass(LandscapeObject plant) => plant switch
    {
        LandscapeObject.Boulder or LandscapeObject.StoneNeedles or LandscapeObject.Crystal => 0.5f,
        LandscapeObject.Cactus or LandscapeObject.BareTree => 0.4f,
        _ => 1f,
    };

    // Balls of a crown: x, y, radius. The first three also carry the light.
    static readonly (float X, float Y, float Radius)[][] crowns =
    [
        [(0, -84, 30), (-24, -62, 25), (24, -62, 25), (-13, -46, 22), (15, -44, 22), (0, -62, 28)],
        [(6, -88, 27), (-22, -70, 27), (27, -58, 23), (-18, -46, 21), (10, -44, 23), (4, -64, 28)],
        [(-5, -78, 32), (-29, -56, 22), (22, -66, 26), (-8, -44, 23), (20, -46, 21), (0, -60, 28)],
    ];

    public static void DrawRoundTree(Pen pen, PlantColors leaf, int variant = 0)
    {
        var crown = crowns[variant % crowns.Length];
        pen.Fill("M-6 1l3-42h7l3 42q-7 3-13 0z", leaf.Trunk);
        foreach (var (x, y, radius) in crown)
            pen.FillOval(x, y, radius, radius, leaf.Shade);
        foreach (var (x, y, radius) in crown)
            pen.FillOval(x + 1, y - 6, radius - 6, radius - 6, leaf.Body);
        foreach (var (x, y, radius) in crown[..3])
            pen.FillOval(x - 4, y - 13, radius - 16, radius - 16, leaf.Highlight);
    }

    public static void DrawPine(Pen pen, PlantColors leaf, bool snow = false)
    {
        pen.Fill("M-5 1h10v-22h-10z", leaf.Trunk);
        for (int tier = 0; tier < 3; tier++)
        {
            float y = -12f - 25f * tier, width = 42f - 8.5f * tier;
            using var skirt = CreatePineTier(y, width, 50f);
            pen.Fill(skirt, leaf.Shade);
            using var light = CreatePineTier(y - 7f, width * 0.62f, 43f);
            pen.Fill(light, leaf.Body);
            if (!snow)
                continue;
            using var cap = CreatePineTier(y - 17f, width * 0.6f, 33f);
            pen.Fill(cap, leaf.Highlight);
        }
    }

    static SKPath CreatePineTier(float y, float width, float height)
    {
        var path = new SKPathBuilder();
        path.MoveTo(-width, y);
        path.QuadTo(-width * 0.5f, y + 8f, 0f, y + 5f);
        path.QuadTo(width * 0.5f, y + 8f, width, y);
        path.QuadTo(width * 0.3f, y - height * 0.55f, 0f, y - height);
        path.QuadTo(-width * 0.3f, y - height * 0.55f, -width, y);
        return path.Detach();
    }

    /// <summary>A bare tree, burnt or frozen.</summary>
    public static void DrawBareTree(Pen pen, PlantColors leaf)
    {
        pen.Fill("M-9 1q5-20 2-44q-14-8-18-28q8 14 17 17q2-20-6-36q13 15 15 34q12-6 16-24q2 22-15 34q0 26 8 47q-10 4-19 0z", leaf.Shade);
        pen.Fill("M-4 0q3-22 0-46q2-14-1-26q8 12 7 28q-1 24 4 44z", leaf.Body);
    }

    public static void DrawCactus(Pen pen, PlantColors leaf)
    {
        pen.Fill("M-9 1v-74q0-11 9-11t9 11v22q10 0 10-10v-9q0-6 6-6t6 6v12q0 18-22 19v40q-9 4-18 0zM-9-24q-22-1-22-19v-14q0-6 6-6t6 6v11q0 9 10 10z", leaf.Shade);
        pen.Fill("M-6-4v-68q0-7 6-8q-3 40-1 76zM-28-43v-12q0-4 3-4q-1 10 1 19zM24-58v-10q0-4 3-4q-1 10-1 15z", leaf.Body);
        pen.FillOval(0, -85, 5, 4, leaf.Highlight);
    }

    public static void DrawPalm(Pen pen, PlantColors leaf)
    {
        pen.Fill("M-6 1q4-40-6-72l8-2q14 36 10 74q-6 3-12 0z", leaf.Trunk);
        pen.Stroke("M-5-10l11-2M-4-24l12-3M-6-38l12-3M-8-52l11-3", leaf.Trunk.Darken(0.3f), 1.6f);
        pen.Fill("M-8-72q-22-22-46 4q22-8 30 2q-16 6-20 26q20-20 34-22q2 14 14 26q0-16-4-26q16-2 32 16q-4-20-22-26q10-10 28-4q-22-24-38-2q0-16 12-28q-24 8-20 34z", leaf.Shade);
        pen.Fill("M-10-74q-20-16-38 2q18-8 32 0zM-2-76q12-16 30-2q-16-2-26 4zM-8-70q-14 4-24 22q14-14 26-18zM-2-70q14 0 24 12q-10-4-22-8z", leaf.Body);
    }

    /// <summary>A group of stone needles.</summary>
    public static void DrawStoneNeedles(Pen pen, PlantColors leaf)
    {
        pen.Fill("M-34 2L-24-34L-16-18L-4-92L8-40L16-58L26-20L36 2Q0 8-34 2z", leaf.Shade);
        pen.Fill("M-28 0L-24-34L-18-12zM-12 0L-4-92L-2-30L-4 2zM10 0L16-58L18-20L14 2z", leaf.Body);
        pen.Fill("M-8-40L-4-92L-4-50zM13-32L16-58L16-36z", leaf.Highlight);
    }

    public static void DrawBoulder(Pen pen, PlantColors leaf)
    {
        pen.Fill("M-34 2L-33-15Q-32-20-28-24L-19-35Q-16-39-11-40L3-44Q7-45 11-43L22-37Q26-35 28-30L34-14L35 2Q0 8-34 2z", leaf.Shade);
        pen.Fill("M-32 1L-31-14L-11-10L-8 4Q-20 3-32 1z", Color.Mix(leaf.Shade, leaf.Body, 0.4f));
        pen.Fill("M-31-14L-17-35L5-42L23-35L31-15L10-20L-11-10z", leaf.Body);
        pen.Fill("M-31-14L-17-35L5-42L10-20L-11-10z", Color.Mix(leaf.Body, leaf.Highlight, 0.55f));
        pen.Fill("M-27-18L-17-35L5-42L6-37L-14-30z", leaf.Highlight);
    }

    /// <summary>A mountain far away, lit from the left, with a cap.</summary>
    static void DrawMountain(Pen pen, PlantColors leaf)
    {
        pen.Fill("M-92 6L-52-38L-40-34L-8-92L4-100L14-90L34-52L46-56L92 6z", leaf.Shade);
        pen.Fill("M-92 6L-52-38L-40-34L-8-92L4-100L0-62L12-40L-2-18L2 6z", leaf.Body);
        pen.Fill("M-23-65L-8-92L4-100L14-90L28-64L18-68L12-56L2-70L-8-56L-12-68z", leaf.Highlight);
    }

    /// <summary>A pillar that stands near the viewer, 200 tall.</summary>
    static void DrawPillar(Pen pen, PlantColors leaf)
    {
        pen.Fill("M-17 0V-210H17V0z", leaf.Shade);
        pen.Fill("M-17 0V-210H-6V0zM0-12V-210H5V-12z", leaf.Body);
        pen.Fill("M-24 3V-12H24V3zM-22-168H22V-180H-22z", leaf.Highlight);
    }

    /// <summary>Three crystals with their own light.</summary>
    public static void DrawCrystals(Pen pen, SKColor color)
    {
        pen.FillGlow(0, -26, 60, 50, color.WithOpacity(0.4f));
        DrawCrystal(pen, color, -13, -24, 0.62f);
        DrawCrystal(pen, color, 14, 22, 0.7f);
        DrawCrystal(pen, color, 0, -2, 1f);
    }

    static void DrawCrystal(Pen pen, SKColor color, float x, float turn, float scale)
    {
        using (pen.PushTransform(x, 2, scale, turn))
        {
            pen.Fill("M-10 0L-13-42L0-64L12-40L9 0z", color.Darken(0.35f));
            pen.Fill("M-10 0L-13-42L0-64L-1 0z", color);
            pen.Fill("M-13-42L0-64L-3-40z", color.Lighten(0.6f));
        }
    }

    /// <summary>A low round bush, 36 wide.</summary>
    public static void DrawBush(Pen pen, PlantColors leaf)
    {
        foreach (var (x, y, radius) in bush)
            pen.FillOval(x, y, radius, radius * 0.9f, leaf.Shade);
        foreach (var (x, y, radius) in bush)
            pen.FillOval(x + 0.5f, y - 3f, radius - 3f, radius * 0.9f - 3f, leaf.Body);
        pen.FillOval(-1, -16, 5, 4, leaf.Highlight);
    }

    static readonly (float X, float Y, float Radius)[] bush = [(-11, -6, 8), (11, -6, 8), (0, -10, 11)];

    /// <summary>Blades of grass, 18 tall.</summary>
    public static void DrawGrass(Pen pen, SKColor color) =>
        pen.Fill("M-9 0q1-9-3-15q8 5 8 11q0-12 4-18q3 8 2 16q4-8 10-11q-6 8-5 17z", color);

    /// <summary>A flower of 14 units, seen from above.</summary>
    public static void DrawFlower(Pen pen, SKColor petal, SKColor heart)
    {
        foreach (var (x, y) in new[] { (-4f, 0f), (4f, 0f), (0f, -4f), (0f, 4f) })
            pen.FillOval(x, y, 3.5f, 3.5f, petal);
        pen.FillOval(0, 0, 2.8f, 2.8f, heart);
    }

    public static void DrawMushroom(Pen pen, SKColor hat)
    {
        pen.Fill("M-5 0q1-8 0-14h10q-1 8 0 14q-5 3-10 0z", Color.FromHex("F0E2C4"));
        pen.Fill("M-16-12Q-14-30 0-30T16-12Q0-6-16-12z", hat.Darken(0.25f));
        pen.Fill("M-14-15Q-12-29-1-29T13-17Q0-12-14-15z", hat);
        pen.FillOval(-6, -20, 2.6f, 2.2f, Color.White);
        pen.FillOval(3, -24, 2.4f, 2f, Color.White);
        pen.FillOval(8, -17, 2f, 1.7f, Color.White);
    }

    public static void DrawStump(Pen pen, PlantColors leaf)
    {
        pen.Fill("M-18 1Q-13-4-13-18h26q0 14 6 19Q0 7-18 1z", leaf.Trunk.Darken(0.12f));
        pen.FillOval(0, -18, 13, 5.4f, Color.FromHex("E0BE8A"));
        pen.FillOval(0, -18, 7.5f, 3f, Color.FromHex("C99F68"));
        pen.FillOval(0, -18, 3f, 1.2f, Color.FromHex("E0BE8A"));
    }
}
