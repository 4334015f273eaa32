/*
 * Draws an island in two steps: Draw paints one random shoreline several times in different
 * colours and sizes, from the water up to the ground, and then calls the island's own method for
 * the objects on top. Those methods share helpers for plants, buildings and mountains, and work in
 * the scaled space that Draw has set up. The table of islands ties index, colours and method
 * together, and its order also decides the picture names and the shape of each shore.
 */
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Draws the six islands, on which players gain resources. The centre of each is at the origin.</summary>
static class Islands
{
    /// <summary>
    /// Has to hold what Draw paints at its scale of 1.26: the shallow water reaches about 100 *
    /// 1.22 * 1.26 = 154 to either side, before the roughness of the shore. There is more room
    /// above the centre than below, because mountains and buildings rise. MapFiles uses the same
    /// rectangle as the touch area.
    /// </summary>
    public static readonly SKRect Bounds = new(-160f, -164f, 160f, 96f);

    /// <summary>The colours of an island, and the method that draws the plants and buildings on it.</summary>
    sealed record Island(string Ground, string Cliff, string Beach, Action<Pen> DrawObjects);

    /// <summary>Where an object stands, measured from the centre of the island, and the ratio of its usual size.</summary>
    readonly record struct Place(float X, float Y, float Scale);

    //                                                          body      shade     trunk     highlight
    static readonly ObjectColors palmColors  = ObjectColors.FromHex("7CC46A", "3F8A56", "A87A4A", "B4E07C");
    static readonly ObjectColors treeColors  = ObjectColors.FromHex("7DB56B", "4B8052", "5A4632", "A5D182");
    /// <summary>
    /// These are the same values as the pines of the snowfield in IceKingdomMap, but a change there
    /// doesn't reach this copy.
    /// </summary>
    static readonly ObjectColors pineColors  = ObjectColors.FromHex("6A9CB2", "446F90", "5A4A50", "F4FAFF");
    static readonly ObjectColors burntColors = ObjectColors.FromHex("6A4A50", "3E2A34", "3C2832", "FF9A5A");
    static readonly ObjectColors rockColors  = ObjectColors.FromHex("A8AEC0", "6A7088", "000000", "CED4E0");
    /// <summary>
    /// Used with the ordinary boulder shape, so the colours alone turn rocks into gold.
    /// </summary>
    static readonly ObjectColors goldColors  = ObjectColors.FromHex("F2C24A", "A8742A", "000000", "FFF0A8");
    static readonly StoneColors stoneColors = new(Color.FromHex("A8B0C4"), Color.FromHex("646E88"), Color.FromHex("8CC46A"), IsSnowy: false);

    /// <summary>The islands from the lowest to the highest.</summary>
    static readonly Island[] islands =
    [
        new(Ground: "8CC86A", Cliff: "B08A54", Beach: "F2E0A8", DrawPalmsAndStall),
        new(Ground: "78B45E", Cliff: "96744A", Beach: "EAD8A0", DrawForestAndLumberCamp),
        new(Ground: "9AA884", Cliff: "7C7A86", Beach: "D8D0B0", DrawMine),
        new(Ground: "E4F0FA", Cliff: "8CAAD0", Beach: "F6FBFF", DrawSnowyMountain),
        new(Ground: "7A4A48", Cliff: "4A2A38", Beach: "A87860", DrawVolcano),
        new(Ground: "A4C46A", Cliff: "B88A3E", Beach: "FFF0C0", DrawCastleAndGold),
    ];

    /// <summary>
    /// IslandPictures makes one picture for each index below this count. MapFiles goes by
    /// Sea.IslandCenters instead, so a new island needs a centre there as well.
    /// </summary>
    public static int Count => islands.Length;

    /// <summary>The name of an island's picture: "island_01" for the island with the index 0.</summary>
    public static string GetName(int index) => $"island_0{index + 1}";

    /// <summary>
    /// An index outside the table throws. The index also seeds the shore, so moving an island
    /// within the table gives it another outline.
    /// </summary>
    public static void Draw(Pen pen, int index)
    {
        Island island = islands[index];
        using var transform = pen.PushTransform(0f, 0f, scale: 1.26f);
        using SKPath shore = Paths.CreateBlob(new SeededRandom("island " + (index + 1)), radiusX: 100f, radiusY: 52f, roughness: 0.09f);
        SKColor ground = Color.FromHex(island.Ground);
        SKColor beach = Color.FromHex(island.Beach);
        SKColor cliff = Color.FromHex(island.Cliff);
        SKColor shallowWater = Color.FromHex("8CECE8").WithOpacity(0.35f);
        SKColor veryShallowWater = Color.FromHex("B4F4EC").WithOpacity(0.5f);
        SKColor foam = SKColors.White.WithOpacity(0.9f);
        (SKColor Color, float Scale, float Y)[] layers =
        [
            (shallowWater, 1.22f, 4f),
            (veryShallowWater, 1.13f, 4f),
            (foam, 1.05f, 7f),
            (beach.Darken(0.28f), 1f, 6f),
            (beach, 1f, 0f),
            (cliff, 0.85f, -2f),
            (ground.Darken(0.15f), 0.85f, -11f),
            (ground, 0.81f, -13f),
        ];
        // Later layers cover earlier ones, and the offsets create height: cliff and darker ground
        // have the same size but lie at -2 and -11, so 9 units of cliff stay visible at the front.
        // In the same way, the darker beach shows 6 units below the beach.
        foreach (var (color, scale, y) in layers)
            using (pen.PushTransform(0, y, scale))
                pen.Fill(shore, color);
        // Runs while the scale of 1.26 is still in force, so a building drawn at 0.62 ends up at
        // about 0.78 of its usual size.
        island.DrawObjects(pen);
    }

    static void DrawPalmsAndStall(Pen pen)
    {
        DrawLandscapeObjects(pen, LandscapeObject.Palm, palmColors,
            new Place(-44, -14, Scale: 0.7f), new Place(38, -22, Scale: 0.8f), new Place(58, 4, Scale: 0.55f));
        // Drawn after the palms because its foot, at y 14, is nearer than theirs, the lowest of
        // which is at 4.
        DrawBuilding(pen, Buildings.Stall, -4, 14, scale: 0.62f);
    }

    static void DrawForestAndLumberCamp(Pen pen)
    {
        DrawLandscapeObjects(pen, LandscapeObject.RoundTree, treeColors,
            new Place(-60, -6, Scale: 0.5f), new Place(-36, -28, Scale: 0.56f), new Place(0, -34, Scale: 0.6f),
            new Place(34, -28, Scale: 0.55f), new Place(62, -4, Scale: 0.5f));
        DrawBuilding(pen, Buildings.LumberCamp, -6, 16, scale: 0.66f);
    }

    static void DrawMine(Pen pen)
    {
        DrawLandscapeObjects(pen, LandscapeObject.Boulder, rockColors,
            new Place(-50, -14, Scale: 0.8f), new Place(52, -16, Scale: 0.9f), new Place(62, 12, Scale: 0.5f));
        DrawBuilding(pen, Buildings.Mine, 0, 12, scale: 0.82f);
    }

    static void DrawSnowyMountain(Pen pen)
    {
        DrawMountain(pen, Color.FromHex("A4BEDE"), shade: Color.FromHex("7090BE"), summitColor: SKColors.White);
        // The pines come after the mountain, so they stand in front of its slopes, which end at
        // about 60 units to either side.
        DrawLandscapeObjects(pen, LandscapeObject.SnowyPine, pineColors,
            new Place(-62, 4, Scale: 0.5f), new Place(-42, 18, Scale: 0.56f), new Place(48, 16, Scale: 0.56f), new Place(66, 0, Scale: 0.46f));
    }

    static void DrawVolcano(Pen pen)
    {
        const string lava = "M-4-66L4-68L2-44L10-28L2-8L-6-28L-2-46z";

        SKColor glowAboveCrater = Color.FromHex("FF8A2A").WithOpacity(0.7f);
        // Drawn before the mountain, which hides the lower part of the glow and leaves the light
        // above the crater.
        pen.FillGlow(0, -92, radiusX: 46, radiusY: 40, glowAboveCrater);
        DrawMountain(pen, Color.FromHex("7C4A4E"), shade: Color.FromHex("4A2A3A"), summitColor: Color.FromHex("FF9A34"));
        // Painted over the orange summit and the shaded side, so the stream stays bright from the
        // crater at -68 down to -8.
        pen.Fill(lava, Color.FromHex("FFC24A"));
        DrawLandscapeObjects(pen, LandscapeObject.StoneNeedles, burntColors, new Place(-64, 6, Scale: 0.42f), new Place(66, 8, Scale: 0.44f));
        DrawLandscapeObjects(pen, LandscapeObject.BareTree, burntColors, new Place(-40, 20, Scale: 0.5f), new Place(46, 22, Scale: 0.46f));
    }

    static void DrawCastleAndGold(Pen pen)
    {
        // The castle comes first, since the gold lies in front of it, with feet at y 14 to 26
        // against -2.
        DrawBuilding(pen, Buildings.Castle, 0, -2, scale: 0.74f);
        DrawLandscapeObjects(pen, LandscapeObject.Boulder, goldColors,
            new Place(-60, 14, Scale: 0.42f), new Place(60, 16, Scale: 0.5f), new Place(34, 26, Scale: 0.34f));
        DrawLandscapeObjects(pen, LandscapeObject.RoundTree, treeColors, new Place(-74, -4, Scale: 0.4f), new Place(76, -6, Scale: 0.4f));
    }

    /// <summary>Draws an object, such as a tree, at each of the given places.</summary>
    static void DrawLandscapeObjects(Pen pen, LandscapeObject landscapeObject, ObjectColors colors, params Place[] places)
    {
        SKColor shadow = Color.FromHex("142C2C").WithOpacity(0.3f);
        // Objects are drawn in the order of the arguments, so a nearer one should come after those
        // it overlaps.
        foreach (var (x, y, scale) in places)
            using (pen.PushTransform(x, y, scale))
            {
                // Lies inside the transform and shrinks with the object: at a scale of 0.5 the
                // shadow is 14 by 4.
                pen.FillOval(4, 1, radiusX: 28, radiusY: 8, shadow);
                LandscapeObjects.Draw(pen, landscapeObject, colors, crownIndex: 1);
            }
    }

    static void DrawBuilding(Pen pen, Building building, float x, float y, float scale)
    {
        const int indexOfMineWithGold = 2;    // all other buildings on islands look the same with every index
        using (pen.PushTransform(x, y, scale))
            building.Draw(pen, stoneColors, indexOfMineWithGold);
    }

    /// <summary>
    /// The foot is near the origin and the top about 93 units above it. Snowy mountain and volcano
    /// share this shape and differ in their colours, so a new outline has to suit both, including
    /// the lava drawn on top.
    /// </summary>
    static void DrawMountain(Pen pen, SKColor color, SKColor shade, SKColor summitColor)
    {
        const string mountain = "M-60-2Q-32-30-17-90Q0-97 17-90Q32-30 60-2Q0 12-60-2z";
        const string shadedSide = "M4-92L17-90Q32-30 59-3Q30 5 8 5L16-30L4-52z";
        const string summit = "M-24-66Q-19-80-17-90Q0-97 17-90Q20-76 25-62L15-56L7-68L-2-52L-12-64z";

        pen.CelShade(mountain, color, shade, shadeHeight: 4, outlineWidth: 3);
        // Half transparent, so it darkens the right side without hiding the colour beneath. The
        // summit follows and covers its upper end.
        pen.Fill(shadedSide, shade.WithOpacity(0.5f));
        pen.Fill(summit, summitColor);
    }
}
