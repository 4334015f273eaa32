using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The six resource islands. Each lies round (0, 0).</summary>
static class Islands
{
    public static readonly SKRect Bounds = new(-160f, -164f, 160f, 96f);

    sealed record Island(string Ground, string Cliff, string Beach, Action<Pen> Sights);

    static readonly PlantColors palm = PlantColors.FromHex("7CC46A", "3F8A56", "A87A4A", "B4E07C"), tree = PlantColors.FromHex("7DB56B", "4B8052", "5A4632", "A5D182");
    static readonly PlantColors pine = PlantColors.FromHex("6A9CB2", "446F90", "5A4A50", "F4FAFF"), burnt = PlantColors.FromHex("6A4A50", "3E2A34", "3C2832", "FF9A5A");
    static readonly PlantColors rock = PlantColors.FromHex("A8AEC0", "6A7088", "000000", "CED4E0"), gold = PlantColors.FromHex("F2C24A", "A8742A", "000000", "FFF0A8");

    static readonly Island[] islands =
    [
        new("8CC86A", "B08A54", "F2E0A8", pen => { DrawPlants(pen, LandscapeObjects.DrawPalm, palm, (-44, -14, 0.7f), (38, -22, 0.8f), (58, 4, 0.55f)); DrawBuilding(pen, Buildings.Stall, -4, 14, 0.62f); }),
        new("78B45E", "96744A", "EAD8A0", pen => { DrawPlants(pen, LandscapeObjects.DrawRoundTree, (-60, -6, 0.5f), (-36, -28, 0.56f), (0, -34, 0.6f), (34, -28, 0.55f), (62, -4, 0.5f)); DrawBuilding(pen, Buildings.LumberCamp, -6, 16, 0.66f); }),
        new("9AA884", "7C7A86", "D8D0B0", pen => { DrawPlants(pen, LandscapeObjects.DrawBoulder, rock, (-50, -14, 0.8f), (52, -16, 0.9f), (62, 12, 0.5f)); DrawBuilding(pen, Buildings.Mine, 0, 12, 0.82f); }),
        new("E4F0FA", "8CAAD0", "F6FBFF", pen => { DrawMountain(pen, "A4BEDE", "7090BE", "FFFFFF"); DrawPlants(pen, (brush, leaf) => LandscapeObjects.DrawPine(brush, leaf, snow: true), pine, (-62, 4, 0.5f), (-42, 18, 0.56f), (48, 16, 0.56f), (66, 0, 0.46f)); }),
        new("7A4A48", "4A2A38", "A87860", pen => { DrawMountain(pen, "7C4A4E", "4A2A3A", "FF9A34", burning: true); DrawPlants(pen, LandscapeObjects.DrawStoneNeedles, burnt, (-64, 6, 0.42f), (66, 8, 0.44f)); DrawPlants(pen, LandscapeObjects.DrawBareTree, burnt, (-40, 20, 0.5f), (46, 22, 0.46f)); }),
        new("A4C46A", "B88A3E", "FFF0C0", pen => { DrawBuilding(pen, Buildings.Castle, 0, -2, 0.74f); DrawPlants(pen, LandscapeObjects.DrawBoulder, gold, (-60, 14, 0.42f), (60, 16, 0.5f), (34, 26, 0.34f)); DrawPlants(pen, LandscapeObjects.DrawRoundTree, (-74, -4, 0.4f), (76, -6, 0.4f)); }),
    ];

    public static int Count => islands.Length;
    public static string GetName(int index) => $"island_0{index + 1}";

    public static void Draw(Pen pen, int index)
    {
        Island island = islands[index];
        using var place = pen.PushTransform(0f, 0f, 1.26f);
        using SKPath shore = Paths.CreateBlob(new SeededRandom("island " + (index + 1)), 100f, 52f, 0.09f);
        FillShore(pen, shore, 1.22f, 4f, Color.FromHex("8CECE8").WithOpacity(0.35f));
        FillShore(pen, shore, 1.13f, 4f, Color.FromHex("B4F4EC").WithOpacity(0.5f));
        FillShore(pen, shore, 1.05f, 7f, Color.White.WithOpacity(0.9f));
        FillShore(pen, shore, 1f, 6f, Color.FromHex(island.Beach).Darken(0.28f));
        FillShore(pen, shore, 1f, 0f, Color.FromHex(island.Beach));
        FillShore(pen, shore, 0.85f, -2f, Color.FromHex(island.Cliff));
        FillShore(pen, shore, 0.85f, -11f, Color.FromHex(island.Ground).Darken(0.15f));
        FillShore(pen, shore, 0.81f, -13f, Color.FromHex(island.Ground));
        island.Sights(pen);
    }

    static void FillShore(Pen pen, SKPath shore, float scale, float y, SKColor color)
    {
        using (pen.PushTransform(0, y, scale))
            pen.Fill(shore, color);
    }

    static void DrawPlants(Pen pen, Action<Pen, PlantColors> plant, PlantColors leaf, params (float X, float Y, float Scale)[] places)
    {
        foreach (var (x, y, scale) in places)
            using (pen.PushTransform(x, y, scale))
            {
                pen.FillOval(4, 1, 28, 8, Color.FromHex("142C2C").WithOpacity(0.3f));
                plant(pen, leaf);
            }
    }

    static void DrawPlants(Pen pen, Action<Pen, PlantColors, int> plant, params (float X, float Y, float Scale)[] places) =>
        DrawPlants(pen, (brush, leaf) => plant(brush, leaf, 1), tree, places);

    static void DrawBuilding(Pen pen, Building building, float x, float y, float scale)
    {
        using (pen.PushTransform(x, y, scale))
            building.Draw(pen, new StoneColors(Color.FromHex("A8B0C4"), Color.FromHex("646E88"), Color.FromHex("8CC46A"), IsSnowy: false), 2);
    }

    static void DrawMountain(Pen pen, string light, string shade, string cap, bool burning = false)
    {
        if (burning)
            pen.FillGlow(0, -92, 46, 40, Color.FromHex("FF8A2A").WithOpacity(0.7f));
        pen.CelShade("M-60-2Q-32-30-17-90Q0-97 17-90Q32-30 60-2Q0 12-60-2z", Color.FromHex(light), Color.FromHex(shade), 4, 3);
        pen.Fill("M4-92L17-90Q32-30 59-3Q30 5 8 5L16-30L4-52z", Color.FromHex(shade).WithOpacity(0.5f));
        pen.Fill("M-24-66Q-19-80-17-90Q0-97 17-90Q20-76 25-62L15-56L7-68L-2-52L-12-64z", Color.FromHex(cap));
        if (burning)
            pen.Fill("M-4-66L4-68L2-44L10-28L2-8L-6-28L-2-46z", Color.FromHex("FFC24A"));
    }
}
