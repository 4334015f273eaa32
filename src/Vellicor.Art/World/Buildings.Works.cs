/*
 * Paints the places where things are grown, felled or dug: garden, lumber camp, mine and cellar.
 * Each method lays down a shadow and the large shapes first, then places small objects in loops
 * over tables of positions. Flowers, stumps and crystals come from LandscapeObjects; beds, logs
 * and stairs have helpers here that paint around their own origin. The mine and the cellar take
 * their stone and the decision about snow from the land's colours.
 */
using SkiaSharp;

namespace Vellicor.Art;

static partial class Buildings
{
    static void DrawGarden(Pen pen)
    {
        DrawShadow(pen, radius: 50);
        (float X, float Y, string FirstColor, string SecondColor)[] beds =
        [
            (-28f, -20f, "FF8AA8", "FFD24A"),
            (28f, -20f, "A98CFF", "FFFFFF"),
            (-28f, 0f, "FFD24A", "FF9A5A"),
            (28f, 0f, "FFFFFF", "FF8AA8"),
        ];
        // The two back beds at y -20 come first, so that the flowers of the front beds can overlap
        // them. Beds are 48 wide and centred at -28 and 28, which leaves a path of 8 between them.
        foreach (var (x, y, firstColor, secondColor) in beds)
            using (pen.PushTransform(x, y))
                DrawFlowerBed(pen, Color.FromHex(firstColor), Color.FromHex(secondColor));
    }

    /// <summary>Draws a bed with five flowers. Those of the first colour stand in front of those of the second.</summary>
    static void DrawFlowerBed(Pen pen, SKColor firstColor, SKColor secondColor)
    {
        const string bed = "M-24-8h48v11h-48z";
        const string leaves = "M-5 6q5-10 10 0q-5 6-10 0z";
        const int flowerCount = 5;
        const float firstX = -18, flowerDistance = 9, frontY = -9, backY = -13;

        pen.CelShade(bed, Color.FromHex("8A5A3A"), Color.FromHex("5A3826"), shadeHeight: 3, outlineWidth: 2.4f);
        for (int i = 0; i < flowerCount; i++)
        {
            // Flowers 0, 2 and 4 use the first colour and y -9; flowers 1 and 3 use the second
            // colour and y -13. Their x values are -18, -9, 0, 9 and 18, which keeps all of them
            // within the bed.
            bool isInFront = i % 2 == 0;
            using var flowerTransform = pen.PushTransform(firstX + flowerDistance * i, isInFront ? frontY : backY, scale: 0.8f);
            pen.Fill(leaves, Color.FromHex("4E8A4A"));
            LandscapeObjects.DrawFlower(pen, isInFront ? firstColor : secondColor, Color.FromHex("F0AF3C"));
        }
    }

    static void DrawLumberCamp(Pen pen)
    {
        const string axeHandle = "M-2-20h4v26h-4z";
        const string axeBlade = "M2-20q10-4 13 4q-1 8-13 6z";

        DrawShadow(pen, radius: 52);
        (float X, float Y)[] stumps = [(-34f, -20f), (-44f, 4f)];
        (float X, float Y)[] stackedLogs = [(8f, -2f), (30f, -2f), (52f, -2f), (19f, -18f), (41f, -18f), (30f, -34f)];
        var stumpColors = new ObjectColors { Trunk = Color.FromHex("8A5A38") };
        foreach (var (x, y) in stumps)
            using (pen.PushTransform(x, y, scale: 0.9f))
                LandscapeObjects.DrawStump(pen, stumpColors);
        // The logs form a pile of three, two and one, listed from the bottom up so that upper logs
        // cover lower ones. Neighbours are 22 apart and each row is shifted by half of that. A log
        // is 24 wide with its outline, so neighbours overlap by 2 and the pile has no gaps between
        // them.
        foreach (var (x, y) in stackedLogs)
            using (pen.PushTransform(x, y))
                DrawLog(pen);
        using (pen.PushTransform(-34, -36, rotation: -28f))
        {
            pen.CelShade(axeHandle, wood, woodShade, shadeHeight: 1, outlineWidth: 1.8f);
            pen.CelShade(axeBlade, Color.FromHex("D8E2EE"), Color.FromHex("8E9CB4"), shadeHeight: 2, outlineWidth: 1.8f);
        }
    }

    /// <summary>Draws a log, seen from its end.</summary>
    static void DrawLog(Pen pen)
    {
        SKColor bark = Color.FromHex("C08A54");
        SKColor lightWood = Color.FromHex("E8C490");
        SKColor heartwood = Color.FromHex("C9975C");
        pen.FillOval(0, -8, radiusX: 12, radiusY: 12, Color.Ink);
        pen.FillOval(0, -8, radiusX: 9.6f, radiusY: 9.6f, bark);
        // The cut face is shifted up and to the left of the bark. The bark therefore shows 1.4
        // wide at the top and 3 wide at the bottom, which makes the log look round.
        pen.FillOval(-0.5f, -8.8f, radiusX: 7.4f, radiusY: 7.4f, lightWood);
        pen.FillOval(-0.5f, -8.8f, radiusX: 3.6f, radiusY: 3.6f, heartwood);
    }

    static void DrawMine(Pen pen, StoneColors colors, SKColor oreColor)
    {
        const string rock = "M-58 1C-62-30-44-46-36-60Q-24-78-4-76Q22-82 36-58C50-44 60-28 58 1Q0 9-58 1z";
        const string cracks = "M-44-18l12-12M-30-56l14 4M40-20l-8-14";
        const string snowOnRock = "M-38-58Q-24-78-4-76Q22-82 38-56Q26-64 20-56Q8-66-2-58Q-14-66-22-54Q-30-60-38-58z";
        const string entrance = "M-26 2v-34q4-14 26-14t26 14v34z";
        const string posts = "M-32 3v-46h9v46zM23 3v-46h9v46z";
        const string beam = "M-38-42h76v-10h-76z";
        const string rails = "M-8 6L-4-12M8 6L4-12M-8 2h16M-6-5h12";

        DrawShadow(pen, radius: 60);
        pen.CelShade(rock, colors.Stone, colors.Shade, shadeHeight: 6, outlineWidth: 3);
        pen.Stroke(cracks, colors.Shade, width: 2.4f);
        // Snow is painted before the entrance, so the opening and its timber stay free of it.
        if (colors.IsSnowy)
            pen.Fill(snowOnRock, snow);
        pen.CelShade(entrance, darkness, deepDarkness, shadeHeight: 4, outlineWidth: 2.4f);
        pen.FillGlow(0, -10, radiusX: 24, radiusY: 24, oreColor.WithOpacity(0.6f));
        // The posts cover the side edges of the entrance at x -26 and 26. The beam then covers the
        // tops of the posts at y -43 and the top of the opening at -46.
        pen.CelShade(posts, wood, woodShade, shadeHeight: 2, outlineWidth: 2.4f);
        pen.CelShade(beam, wood.Lighten(0.1f), woodShade, shadeHeight: 3, outlineWidth: 2.4f);
        pen.Stroke(rails, Color.FromHex("8A8496"), width: 2);
        (float X, float Y, float Scale)[] crystals = [(-46f, 3f, 0.34f), (48f, 4f, 0.42f), (36f, -50f, 0.24f)];
        foreach (var (x, y, scale) in crystals)
            using (pen.PushTransform(x, y, scale))
                LandscapeObjects.DrawCrystals(pen, oreColor);
    }

    /// <summary>Draws a cellar: stone stairs that lead into the ground.</summary>
    static void DrawCellar(Pen pen, StoneColors colors)
    {
        const string walls = "M-44 2v-44q0-10 10-10h68q10 0 10 10v44z";
        const string entrance = "M-28 3v-34q0-8 28-8t28 8v34z";
        const string snowOnWalls = "M-46-40q0-14 12-14h68q12 0 12 14q-10 4-16-2q-10 7-22 0q-12 7-24 0q-10 6-16 0q-8 5-14 2z";

        DrawShadow(pen, radius: 50);
        pen.CelShade(walls, colors.Stone, colors.Shade, shadeHeight: 6, outlineWidth: 3);
        pen.CelShade(entrance, darkness, deepDarkness, shadeHeight: 3, outlineWidth: 2.4f);
        pen.FillGlow(0, -24, radiusX: 26, radiusY: 20, torchlight.WithOpacity(0.6f));
        DrawStairsIntoDarkness(pen, colors.Stone);
        if (colors.IsSnowy)
            pen.Fill(snowOnWalls, snow);
    }

    /// <summary>Draws four steps. Each is higher up, narrower and darker than the one before.</summary>
    static void DrawStairsIntoDarkness(Pen pen, SKColor stone)
    {
        const int stepCount = 4;
        for (int step = 0; step < stepCount; step++)
        {
            // Steps 0 to 3 are 48, 42, 36 and 30 wide, with their tops at y -2, -9, -16 and -23,
            // and are darkened by 0, 0.12, 0.24 and 0.36. A step is 5 high but they are 7 apart,
            // so a dark strip of 2 stays between them. The width would reach 0 at step 8, which
            // limits how many steps fit.
            float width = 48 - 6 * step;
            float top = -2 - 7 * step;
            pen.FillBox(-width / 2, top, width, height: 5, stone.Darken(0.12f * step), radius: 1);
        }
    }
}
