using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Where something is dug, grown or felled.</summary>
static partial class Buildings
{
    static void DrawGarden(Pen pen)
    {
        DrawShadow(pen, 50);
        (float, float, string, string)[] beds =
            [(-28f, -20f, "FF8AA8", "FFD24A"), (28f, -20f, "A98CFF", "FFFFFF"), (-28f, 0f, "FFD24A", "FF9A5A"), (28f, 0f, "FFFFFF", "FF8AA8")];
        foreach (var (x, y, color, second) in beds)
            using (pen.PushTransform(x, y))
            {
                pen.CelShade("M-24-8h48v11h-48z", Color.FromHex("8A5A3A"), Color.FromHex("5A3826"), 3, 2.4f);
                for (int i = 0; i < 5; i++)
                {
                    using var spot = pen.PushTransform(-18 + 9 * i, -9 - i % 2 * 4, 0.8f);
                    pen.Fill("M-5 6q5-10 10 0q-5 6-10 0z", Color.FromHex("4E8A4A"));
                    LandscapeObjects.DrawFlower(pen, Color.FromHex(i % 2 == 0 ? color : second), Color.FromHex("F0AF3C"));
                }
            }
    }

    static void DrawLumberCamp(Pen pen)
    {
        DrawShadow(pen, 52);
        foreach (var (x, y) in new[] { (-34f, -20f), (-44f, 4f) })
            using (pen.PushTransform(x, y, 0.9f))
                LandscapeObjects.DrawStump(pen, PlantColors.FromHex("000000", "000000", "8A5A38", "000000"));
        foreach (var (x, y) in new[] { (8f, -2f), (30f, -2f), (52f, -2f), (19f, -18f), (41f, -18f), (30f, -34f) })
            using (pen.PushTransform(x, y))
            {
                pen.FillOval(0, -8, 12, 12, Color.Ink);
                pen.FillOval(0, -8, 9.6f, 9.6f, Color.FromHex("C08A54"));
                pen.FillOval(-0.5f, -8.8f, 7.4f, 7.4f, Color.FromHex("E8C490"));
                pen.FillOval(-0.5f, -8.8f, 3.6f, 3.6f, Color.FromHex("C9975C"));
            }
        using (pen.PushTransform(-34, -36, 1f, -28f))
        {
            pen.CelShade("M-2-20h4v26h-4z", wood, woodShade, 1, 1.8f);
            pen.CelShade("M2-20q10-4 13 4q-1 8-13 6z", Color.FromHex("D8E2EE"), Color.FromHex("8E9CB4"), 2, 1.8f);
        }
    }

    static void DrawMine(Pen pen, StoneColors masonry, SKColor ore)
    {
        DrawShadow(pen, 60);
        pen.CelShade("M-58 1C-62-30-44-46-36-60Q-24-78-4-76Q22-82 36-58C50-44 60-28 58 1Q0 9-58 1z", masonry.Stone, masonry.Shade, 6, 3);
        pen.Stroke("M-44-18l12-12M-30-56l14 4M40-20l-8-14", masonry.Shade, 2.4f);
        if (masonry.IsSnowy)
            pen.Fill("M-38-58Q-24-78-4-76Q22-82 38-56Q26-64 20-56Q8-66-2-58Q-14-66-22-54Q-30-60-38-58z", snow);
        pen.CelShade("M-26 2v-34q4-14 26-14t26 14v34z", dark, darkest, 4, 2.4f);
        pen.FillGlow(0, -10, 24, 24, ore.WithOpacity(0.6f));
        pen.CelShade("M-32 3v-46h9v46zM23 3v-46h9v46z", wood, woodShade, 2, 2.4f);
        pen.CelShade("M-38-42h76v-10h-76z", wood.Lighten(0.1f), woodShade, 3, 2.4f);
        pen.Stroke("M-8 6L-4-12M8 6L4-12M-8 2h16M-6-5h12", Color.FromHex("8A8496"), 2);
        foreach (var (x, y, size) in new[] { (-46f, 3f, 0.34f), (48f, 4f, 0.42f), (36f, -50f, 0.24f) })
            using (pen.PushTransform(x, y, size))
                LandscapeObjects.DrawCrystals(pen, ore);
    }

    /// <summary>A stone stair into the ground.</summary>
    static void DrawCellar(Pen pen, StoneColors masonry)
    {
        DrawShadow(pen, 50);
        pen.CelShade("M-44 2v-44q0-10 10-10h68q10 0 10 10v44z", masonry.Stone, masonry.Shade, 6, 3);
        pen.CelShade("M-28 3v-34q0-8 28-8t28 8v34z", dark, darkest, 3, 2.4f);
        pen.FillGlow(0, -24, 26, 20, Color.FromHex("FFB04A").WithOpacity(0.6f));
        for (int step = 0; step < 4; step++)
            pen.FillBox(-24 + 3 * step, -2 - 7 * step, 48 - 6 * step, 5, masonry.Stone.Darken(0.12f * step), 1);
        if (masonry.IsSnowy)
            pen.Fill("M-46-40q0-14 12-14h68q12 0 12 14q-10 4-16-2q-10 7-22 0q-12 7-24 0q-10 6-16 0q-8 5-14 2z", snow);
    }
}
