using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Draws the boxes on the map from which a worker fetches goods, and the shed in which he lives.</summary>
static class ProductionObjects
{
    static readonly SKColor wood = Color.FromHex("B98352");
    static readonly SKColor woodShade = Color.FromHex("6E4728");
    static readonly SKColor shadow = Color.FromHex("14202E");
    static readonly SKPoint[] stackPositions = [new(-7, -11), new(6, -11), new(0, -14), new(1, -18)];

    /// <summary>The kinds of boxes: the beginning of their pictures' names, and what draws one stack of their goods.</summary>
    public static readonly (string Name, Action<Pen> DrawStack)[] BoxKinds = [("gold_box", DrawOre), ("lumber", DrawLog), ("flower", DrawFlower)];

    /// <summary>Draws a box with 0 to 4 stacks of goods. It is 30 units wide and high, with the origin in its middle.</summary>
    public static void DrawBox(Pen pen, Action<Pen> drawStack, int stackCount)
    {
        const string inside = "M-12-10h24v9q-12 3-24 0z";
        const string front = "M-13-8h26l-2 8q-11 2-22 0z";
        const string boards = "M-5-7v7M5-7v7";

        using var transform = pen.PushTransform(0f, 13f);
        pen.FillOval(1, 0, radiusX: 14, radiusY: 3, shadow.WithOpacity(0.4f));
        pen.CelShade(inside, woodShade, woodShade.Darken(0.4f), shadeHeight: 1, outlineWidth: 1.4f);
        foreach (SKPoint position in stackPositions[..stackCount])
            using (pen.PushTransform(position.X, position.Y))
                drawStack(pen);
        pen.CelShade(front, wood, woodShade, shadeHeight: 1.6f, outlineWidth: 1.4f);
        pen.Stroke(boards, woodShade, width: 1.2f);
    }

    static void DrawOre(Pen pen)
    {
        const string nugget = "M-6 4L-5-3L1-6L6-1L5 4z";

        pen.CelShade(nugget, Color.FromHex("FFD45A"), Color.FromHex("C08A2A"), shadeHeight: 1.6f, outlineWidth: 1.2f);
        pen.FillOval(-1, -1.6f, radiusX: 1.2f, radiusY: 1, SKColors.White);
    }

    static void DrawLog(Pen pen)
    {
        SKColor lightWood = Color.FromHex("E4BC86");
        SKColor heartwood = Color.FromHex("BA8650");
        pen.FillOval(0, 0, radiusX: 6, radiusY: 6, Color.Ink);
        pen.FillOval(0, 0, radiusX: 4.8f, radiusY: 4.8f, lightWood);
        pen.FillOval(0, 0, radiusX: 2.4f, radiusY: 2.4f, heartwood);
    }

    static void DrawFlower(Pen pen)
    {
        SKColor leafColor = Color.FromHex("4E8A4A");
        pen.FillOval(0, 2, radiusX: 6, radiusY: 4, leafColor);
        using (pen.PushTransform(0, -1, scale: 0.85f))
            LandscapeObjects.DrawFlower(pen, Color.FromHex("FF9AB8"), Color.FromHex("FFE07A"));
    }

    /// <summary>Draws an open shed with sacks and a barrel. It is 97 units wide and 62 high, with the origin in its middle.</summary>
    public static void DrawWorkerBase(Pen pen)
    {
        const string posts = "M-36-36h6V1h-6zM26-36h6V1h-6z";
        const string sack = "M-8 0Q-11-10-4-15L-6-19H6L4-15Q11-10 8 0Q0 2-8 0z";
        const string cord = "M-4-14h8";
        const string roof = "M-46-32L-30-56H28L42-32Q-2-26-46-32z";
        const string roofLines = "M-30-33L-20-54M-12-31L-8-54M8-31L6-54M26-33L18-54";
        const string barrel = "M-7-13h14v13q-7 2-14 0z";

        using var transform = pen.PushTransform(-0.5f, 26f, scale: 0.94f);
        SKColor darkInside = Color.FromHex("4E3630");
        pen.FillOval(2, 1, radiusX: 46, radiusY: 5, shadow.WithOpacity(0.42f));
        pen.FillBox(left: -33, top: -34, width: 62, height: 33, darkInside);
        pen.CelShade(posts, wood, woodShade, shadeHeight: 2, outlineWidth: 2);
        (float X, float Scale)[] sacks = [(-20f, 1f), (-4f, 1.12f), (12f, 0.95f)];
        foreach (var (x, scale) in sacks)
            using (pen.PushTransform(x, 0, scale))
            {
                pen.CelShade(sack, Color.FromHex("E8CFA0"), Color.FromHex("AE8C5E"), shadeHeight: 2, outlineWidth: 1.8f);
                pen.Stroke(cord, Color.FromHex("8A6A42"), width: 1.6f);
            }
        pen.CelShade(roof, Color.FromHex("8FA86A"), Color.FromHex("56703F"), shadeHeight: 4, outlineWidth: 2.2f);
        pen.Stroke(roofLines, Color.FromHex("56703F"), width: 1.8f);
        using (pen.PushTransform(38, 1))
            pen.CelShade(barrel, Color.FromHex("C99458"), woodShade, shadeHeight: 2, outlineWidth: 1.8f);
    }
}
