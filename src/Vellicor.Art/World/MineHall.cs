/*
 * Paints the mine as one picture of a page's size, from back to front: wall, niches, floor,
 * supports, beam, stalactites, lanterns and at last the shade over the lower part. Draw passes a
 * single random generator to the wall, the floor and the stalactites in turn, so another number of
 * rocks or pebbles also changes what is drawn after them. Miners and Basket are only positions;
 * neither figures nor basket are painted here, but the niches take their x from Miners.
 */
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// The inside of the forest mine. Three miners work in its upper part; the lower part is plain rock, on which the game lists the miners.
/// </summary>
static class MineHall
{
    const float Width = MapRegion.Width, Height = MapRegion.PageHeight;

    /// <summary>The positions of the miners' feet.</summary>
    public static readonly SKPoint[] Miners = [new(140, 250), new(350, 256), new(560, 250)];

    /// <summary>The middle of the gold basket's foot.</summary>
    public static readonly SKPoint Basket = new(246, 276);

    /// <summary>
    /// The colours belong to the miners by index, so there must be at least as many colours as
    /// miners.
    /// </summary>
    static readonly SKColor[] oreColors = [Color.FromHex("7FE0D2"), Color.FromHex("FFC24A"), Color.FromHex("D08CFF")];
    static readonly ObjectColors boulderColors = ObjectColors.FromHex(body: "9A7A6C", shade: "6E544E", trunk: "000000", highlight: "C09C84");

    public static void Draw(Pen pen)
    {
        const string beam = "M-20 52h740v22h-740z";
        // The inner two supports stand between the miners at 140, 350 and 560, and the lanterns
        // hang at the same x in front of them.
        float[] supports = [8f, 245f, 455f, 692f];
        float[] lanterns = [245f, 455f];

        var random = new SeededRandom("mine hall");
        DrawBackWall(pen, random);
        for (int i = 0; i < Miners.Length; i++)
            DrawOreNiche(pen, Miners[i].X, oreColors[i]);
        // The floor must follow the niches, because it hides their flat lower edge at y = 240.
        DrawFloor(pen, random);
        // The posts begin at y = 66 and the beam reaches down to 74, so the beam has to come later
        // to cover their tops.
        foreach (float x in supports)
            DrawSupport(pen, x);
        pen.CelShade(beam, Color.FromHex("A87648"), Color.FromHex("5E3E28"), shadeHeight: 5, outlineWidth: 3);
        // At their largest scale the stalactites reach down to about y = 65, so they hang in front
        // of the beam, which begins at 52.
        DrawStalactites(pen, random);
        foreach (float x in lanterns)
            DrawLantern(pen, x, 84);
        DarkenLowerPart(pen);
    }

    static void DrawBackWall(Pen pen, SeededRandom random)
    {
        const string rock = "M-22 6L-16-12L4-17L21-8L18 8L-2 13z";
        const int rockCount = 90;

        // The lightest stop, 0.26, lies at about y = 157, so the wall is brightest behind the
        // miners and darker above and below.
        pen.FillGradient(new SKRect(0, 0, Width, Height),
            (0f, Color.FromHex("241C28")), (0.26f, Color.FromHex("5A4440")), (0.42f, Color.FromHex("4A3638")), (1f, Color.FromHex("1C1720")));
        // Each rock takes four random values in a fixed order: x, y, scale and colour.
        for (int i = 0; i < rockCount; i++)
            using (pen.PushTransform(random.NextFloat(-20, 720), random.NextFloat(60, 220), random.NextFloat(0.7f, 1.6f)))
            {
                SKColor rockColor = random.NextBool(0.5f) ? Color.FromHex("8A6A5A") : Color.FromHex("362830");
                pen.Fill(rock, rockColor.WithOpacity(0.35f));
            }
    }

    /// <summary>Darkens the part in which the game lists the miners, so that its texts can be read.</summary>
    static void DarkenLowerPart(Pen pen)
    {
        SKColor shade = Color.FromHex("141018");
        SKColor deepShade = Color.FromHex("0E0C14");
        // The rectangle is 322 units high. The shade begins fully clear at y = 280, so that no
        // edge shows, and reaches 55 percent at about y = 332.
        pen.FillGradient(new SKRect(0, 280, Width, Height),
            (0f, shade.WithOpacity(0f)), (0.16f, shade.WithOpacity(0.55f)), (1f, deepShade.WithOpacity(0.8f)));
    }

    /// <summary>Draws a hollow in the rock with crystals of one colour, in front of which a miner works.</summary>
    static void DrawOreNiche(Pen pen, float x, SKColor oreColor)
    {
        const string niche = "M-88 8Q-96-110-40-138Q0-154 44-136Q96-110 88 8z";
        (float X, float Y, float Scale)[] boulders = [(-56f, 2f, 1.3f), (50f, 4f, 1.4f), (0f, -6f, 1.5f)];
        (float X, float Y, float Scale)[] crystals =
            [(-40f, -36f, 0.62f), (4f, -52f, 0.86f), (44f, -40f, 0.66f), (-66f, 0f, 0.4f), (68f, 2f, 0.44f)];

        // The height is fixed, so the niches stay level although the middle miner stands 6 units
        // lower than the others.
        using var transform = pen.PushTransform(x, 232);
        pen.Fill(niche, Color.FromHex("2E2230"));
        // The glow comes before boulders and crystals and so lies behind them; the crystals come
        // last and stand in front of the boulders.
        pen.FillGlow(0, -50, radiusX: 92, radiusY: 84, oreColor.WithOpacity(0.42f));
        foreach (var (offsetX, offsetY, scale) in boulders)
            using (pen.PushTransform(offsetX, offsetY, scale))
                LandscapeObjects.DrawBoulder(pen, boulderColors);
        foreach (var (offsetX, offsetY, scale) in crystals)
            using (pen.PushTransform(offsetX, offsetY, scale))
                LandscapeObjects.DrawCrystals(pen, oreColor);
    }

    static void DrawFloor(Pen pen, SeededRandom random)
    {
        // Both paths have the same curve, 10 units apart. The lower one covers all but a strip,
        // which stays visible as the rim of the floor.
        const string floorEdge = "M-10 236Q120 224 260 234T480 230T710 236V602H-10z";
        const string floor = "M-10 246Q120 234 260 244T480 240T710 246V602H-10z";

        pen.Fill(floorEdge, Color.FromHex("6E5448"));
        pen.Fill(floor, Color.FromHex("8C6C56"));
        SKColor shade = Color.FromHex("3A2A2C");
        // The floor fades to 90 percent shade at about y = 356. Pebbles and rails are drawn
        // afterwards and aren't darkened by this gradient.
        pen.FillGradient(new SKRect(0, 250, Width, Height),
            (0f, shade.WithOpacity(0f)), (0.3f, shade.WithOpacity(0.9f)), (1f, Color.FromHex("241A22")));
        DrawPebbles(pen, random);
        DrawRails(pen);
    }

    static void DrawPebbles(Pen pen, SeededRandom random)
    {
        const int pebbleCount = 46;
        for (int i = 0; i < pebbleCount; i++)
        {
            float x = random.NextFloat(0, Width);
            // Pebbles lie between the front of the rim and the rails.
            float y = random.NextFloat(246, 290);
            float radiusX = random.NextFloat(3, 12);
            float radiusY = random.NextFloat(1.4f, 4);
            SKColor color = Color.FromHex(random.NextBool(0.5f) ? "C09A72" : "4A3634");
            pen.FillOval(x, y, radiusX, radiusY, color.WithOpacity(0.5f));
        }
    }

    static void DrawRails(Pen pen)
    {
        // Sleepers start at -10, 16, 42 and so on up to 692. Each is 13 wide, so the gaps are as
        // wide as the sleepers, and the row runs past both sides of the picture.
        const int left = -10, right = 710, sleeperDistance = 26;
        for (int sleeperLeft = left; sleeperLeft < right; sleeperLeft += sleeperDistance)
            pen.FillBox(sleeperLeft, top: 281, width: 13, height: 14, Color.FromHex("5E3E28"), radius: 2);

        // The rails lie on the sleepers, which reach from y = 281 to 295, and must be drawn after
        // them.
        DrawRail(top: 283, Color.FromHex("B8B4C4"));
        DrawRail(top: 290, Color.FromHex("8A8698"));

        void DrawRail(float top, SKColor color) => pen.FillBox(left, top, width: right - left, height: 3.4f, color);
    }

    /// <summary>Draws a wooden post that carries the beam under the ceiling.</summary>
    static void DrawSupport(Pen pen, float x)
    {
        // Only the start point is absolute, so x moves the whole shape. Pass whole numbers: a
        // fraction would be written with the decimal sign of the current culture, which can be a
        // comma.
        string post = $"M{x - 10} 66h20v184h-20z";
        string cracks = $"M{x - 3} 84v60M{x + 3} 160v60";
        // The stone reaches from y = 242 to 252 and is drawn last, so it hides the post's lower
        // end at 250.
        string footStone = $"M{x - 15} 252h30v-10h-30z";

        pen.CelShade(post, Color.FromHex("A87648"), Color.FromHex("5E3E28"), shadeHeight: 4, outlineWidth: 3);
        pen.Stroke(cracks, Color.FromHex("6E4728"), width: 2);
        pen.CelShade(footStone, Color.FromHex("8A8A9C"), Color.FromHex("54546A"), shadeHeight: 3, outlineWidth: 2.6f);
    }

    static void DrawStalactites(Pen pen, SeededRandom random)
    {
        const string stalactite = "M-26-4H26Q14 20 4 54Q-8 24-26-4z";

        const float overlap = 20;
        // The row starts left of the picture and runs past its right side, so that stalactites can
        // cross both edges. The random step is at least 24, so the loop ends.
        for (float x = -10; x < Width + overlap; x += random.NextFloat(24, 44))
            using (pen.PushTransform(x, 0, random.NextFloat(0.7f, 1.2f)))
                pen.Fill(stalactite, Color.FromHex("2A2029"));
    }

    /// <summary>
    /// The point (x, y) is the top of the glass. With y = 84 the chain starts at 70, which is on
    /// the beam.
    /// </summary>
    static void DrawLantern(Pen pen, float x, float y)
    {
        const string chain = "M0-14v12";
        const string glass = "M-9 0h18l3 24h-24z";
        const string frame = "M-11-4h22v6h-22zM-13 22h26v6h-26z";

        using var transform = pen.PushTransform(x, y);
        SKColor lanternLight = Color.FromHex("FFC46A");
        // The glow comes first, so it lights the wall, the post and the beam but doesn't veil the
        // lantern.
        pen.FillGlow(0, 16, radiusX: 92, radiusY: 92, lanternLight.WithOpacity(0.5f));
        pen.Stroke(chain, Color.Ink, width: 2.4f);
        pen.CelShade(glass, Color.FromHex("FFE08A"), Color.FromHex("E89A3A"), shadeHeight: 4, outlineWidth: 2.8f);
        // The two parts of the frame overlap the glass by 2 units at its top and bottom, so they
        // must follow it.
        pen.CelShade(frame, Color.FromHex("7A7488"), Color.FromHex("4A465A"), shadeHeight: 2, outlineWidth: 2.2f);
    }
}
