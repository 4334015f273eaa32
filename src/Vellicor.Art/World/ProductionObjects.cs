using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The sprites of the four production objects: boxes of 30 x 30 with 0 to 4 stacks, the worker base 97 x 62.</summary>
static class ProductionObjects
{
    static readonly SKColor wood = Color.FromHex("B98352"), woodShade = Color.FromHex("6E4728");
    static readonly SKPoint[] stackPositions = [new(-7, -11), new(6, -11), new(0, -14), new(1, -18)];

    public static readonly (string Name, Action<Pen> Fill)[] Kinds = [("gold_box", DrawOre), ("lumber", DrawLog), ("flower", DrawFlower)];

    /// <summary>A box in the 30 x 30 units round (0, 0).</summary>
    public static void DrawBox(Pen pen, Action<Pen> fill, int filled)
    {
        using var place = pen.PushTransform(0f, 13f);
        pen.FillOval(1, 0, 14, 3, Color.FromHex("14202E").WithOpacity(0.4f));
        pen.CelShade("M-12-10h24v9q-12 3-24 0z", woodShade, woodShade.Darken(0.4f), 1, 1.4f);
        foreach (SKPoint stack in stackPositions[..filled])
            using (pen.PushTransform(stack.X, stack.Y))
                fill(pen);
        pen.CelShade("M-13-8h26l-2 8q-11 2-22 0z", wood, woodShade, 1.6f, 1.4f);
        pen.Stroke("M-5-7v7M5-7v7", woodShade, 1.2f);
    }

    static void DrawOre(Pen pen)
    {
        pen.CelShade("M-6 4L-5-3L1-6L6-1L5 4z", Color.FromHex("FFD45A"), Color.FromHex("C08A2A"), 1.6f, 1.2f);
        pen.FillOval(-1, -1.6f, 1.2f, 1, Color.White);
    }

    static void DrawLog(Pen pen)
    {
        pen.FillOval(0, 0, 6, 6, Color.Ink);
        pen.FillOval(0, 0, 4.8f, 4.8f, Color.FromHex("E4BC86"));
        pen.FillOval(0, 0, 2.4f, 2.4f, Color.FromHex("BA8650"));
    }

    static void DrawFlower(Pen pen)
    {
        pen.FillOval(0, 2, 6, 4, Color.FromHex("4E8A4A"));
        using (pen.PushTransform(0, -1, 0.85f))
            LandscapeObjects.DrawFlower(pen, Color.FromHex("FF9AB8"), Color.FromHex("FFE07A"));
    }

    /// <summary>An open shed with sacks and a barrow, in the 97 x 62 units round (0, 0).</summary>
    public static void DrawWorkerBase(Pen pen)
    {
        using var place = pen.PushTransform(-0.5f, 26f, 0.94f);
        pen.FillOval(2, 1, 46, 5, Color.FromHex("14202E").WithOpacity(0.42f));
        pen.FillBox(-33, -34, 62, 33, Color.FromHex("4E3630"));
        pen.CelShade("M-36-36h6V1h-6zM26-36h6V1h-6z", wood, woodShade, 2, 2);
        foreach (var (x, size) in new[] { (-20f, 1f), (-4f, 1.12f), (12f, 0.95f) })
            using (pen.PushTransform(x, 0, size))
            {
                pen.CelShade("M-8 0Q-11-10-4-15L-6-19H6L4-15Q11-10 8 0Q0 2-8 0z", Color.FromHex("E8CFA0"), Color.FromHex("AE8C5E"), 2, 1.8f);
                pen.Stroke("M-4-14h8", Color.FromHex("8A6A42"), 1.6f);
            }
        pen.CelShade("M-46-32L-30-56H28L42-32Q-2-26-46-32z", Color.FromHex("8FA86A"), Color.FromHex("56703F"), 4, 2.2f);
        pen.Stroke("M-30-33L-20-54M-12-31L-8-54M8-31L6-54M26-33L18-54", Color.FromHex("56703F"), 1.8f);
        using (pen.PushTransform(38, 1))
            pen.CelShade("M-7-13h14v13q-7 2-14 0z", Color.FromHex("C99458"), woodShade, 2, 1.8f);
    }
}
