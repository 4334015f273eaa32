using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// The objects that the game shows before a battle picture, three for each of its six lists. A tall group stands
/// behind the fighters between the two teams, low things fill the corners that no button covers.
/// </summary>
static partial class EnvironmentObjects
{
    const float Back = 312f;

    public static readonly (string List, Action<Pen>[] Objects)[] Lists =
    [
        ("forest",
        [
            pen => { DrawGroup(pen, LandscapeObject.RoundTree, oak, (358, Back, 1.35f)); DrawGroup(pen, LandscapeObject.Bush, bush, (322, Back + 4, 1.2f), (398, Back + 5, 1.4f), (34, 536, 3f)); DrawGroup(pen, LandscapeObject.Mushroom, redHat, (690, 446, 1.3f), (668, 452, 0.9f)); },
            pen => { DrawGroup(pen, LandscapeObject.Pine, fir, (328, Back - 3, 1.05f), (386, Back - 4, 1.15f), (358, Back + 3, 0.9f)); DrawGroup(pen, LandscapeObject.Stump, oak, (46, 520, 2.1f), (688, 448, 1.5f)); DrawGroup(pen, LandscapeObject.Mushroom, redHat, (86, 524, 1.1f)); },
            pen => { DrawShrine(pen, 358, Back); DrawGroup(pen, LandscapeObject.Bush, bush, (312, Back + 3, 1.2f), (404, Back + 3, 1.2f), (690, 448, 1.8f)); DrawGroup(pen, LandscapeObject.Flower, daisy, (30, 516, 1.8f), (56, 530, 1.5f), (22, 540, 1.4f)); },
        ]),
        ("desert",
        [
            pen => { DrawGroup(pen, LandscapeObject.Cactus, cactus, (332, Back - 2, 0.85f), (366, Back + 3, 1.2f), (402, Back, 0.7f)); DrawGroup(pen, LandscapeObject.Boulder, sand, (40, 532, 1.2f), (690, 450, 0.8f)); },
            pen => { DrawGroup(pen, LandscapeObject.Palm, palm, (336, Back, 1.1f), (376, Back + 2, 1.3f)); DrawGroup(pen, LandscapeObject.Bush, bush, (352, Back + 6, 1.2f)); DrawGroup(pen, LandscapeObject.Cactus, cactus, (36, 534, 0.9f)); },
            pen => { DrawSkull(pen, 360, Back + 4); DrawGroup(pen, LandscapeObject.Boulder, sand, (304, Back + 2, 0.6f), (690, 450, 0.7f), (36, 534, 1.1f)); },
        ]),
        ("swamp",
        [
            pen => { DrawGroup(pen, LandscapeObject.BareTree, mire, (340, Back, 1.3f), (392, Back + 2, 0.95f)); DrawGroup(pen, LandscapeObject.Mushroom, greenHat, (366, Back + 6, 1.2f), (40, 530, 2.2f), (690, 448, 1.4f)); },
            pen => { DrawGroup(pen, LandscapeObject.Mushroom, greenHat, (346, Back + 2, 3f), (386, Back + 5, 2.1f), (318, Back + 5, 1.5f)); DrawGroup(pen, LandscapeObject.Stump, mire, (42, 524, 2f)); },
            pen => { DrawGroup(pen, LandscapeObject.RoundTree, willow, (360, Back, 1.25f)); DrawGroup(pen, LandscapeObject.BareTree, mire, (690, 452, 0.8f)); DrawGroup(pen, LandscapeObject.Bush, willow, (36, 536, 2.8f)); },
        ]),
        ("winter",
        [
            pen => { DrawGroup(pen, LandscapeObject.SnowyPine, snowFir, (332, Back - 2, 1f), (386, Back - 1, 1.1f), (358, Back + 4, 0.85f)); DrawGroup(pen, LandscapeObject.Boulder, ice, (38, 532, 1.2f), (690, 450, 0.8f)); },
            pen => { DrawSnowman(pen, 360, Back + 3); DrawGroup(pen, LandscapeObject.SnowyPine, snowFir, (316, Back - 1, 0.8f), (36, 540, 1.1f)); DrawGroup(pen, LandscapeObject.Boulder, ice, (690, 450, 0.8f)); },
            pen => { DrawGroup(pen, LandscapeObject.Crystal, frost, (340, Back + 2, 1.3f), (384, Back + 4, 1f), (38, 532, 1.3f)); DrawGroup(pen, LandscapeObject.Boulder, ice, (362, Back + 7, 0.7f), (690, 450, 0.9f)); },
        ]),
        ("rock area",
        [
            pen => { DrawGroup(pen, LandscapeObject.StoneNeedles, stone, (342, Back, 1.3f), (390, Back + 3, 0.9f)); DrawGroup(pen, LandscapeObject.Boulder, stone, (38, 532, 1.3f), (690, 450, 0.9f)); },
            pen => { DrawGroup(pen, LandscapeObject.Boulder, stone, (336, Back, 1.4f), (386, Back + 4, 1f), (360, Back - 26, 0.8f)); DrawGroup(pen, LandscapeObject.Crystal, amber, (410, Back + 7, 0.6f), (40, 530, 1.1f)); },
            pen => { DrawShrine(pen, 360, Back); DrawGroup(pen, LandscapeObject.Boulder, stone, (308, Back + 3, 0.7f), (410, Back + 3, 0.8f), (690, 450, 0.9f), (34, 534, 1.2f)); },
        ]),
        ("island",
        [
            pen => { DrawGroup(pen, LandscapeObject.Palm, palm, (334, Back, 1.2f), (378, Back + 2, 1.45f)); DrawGroup(pen, LandscapeObject.Boulder, sand, (40, 532, 1.1f), (690, 450, 0.7f)); },
            pen => { DrawChest(pen, 360, Back + 6); DrawGroup(pen, LandscapeObject.Palm, palm, (318, Back, 1.2f)); DrawGroup(pen, LandscapeObject.Flower, daisy, (30, 520, 2f), (58, 532, 1.6f)); },
            pen => { DrawGroup(pen, LandscapeObject.Boulder, stone, (340, Back + 2, 1.1f), (380, Back + 5, 0.8f)); DrawGroup(pen, LandscapeObject.Palm, palm, (362, Back - 2, 1.1f), (690, 456, 0.9f)); DrawGroup(pen, LandscapeObject.Bush, bush, (36, 536, 2.6f)); },
        ]),
    ];

    static readonly PlantColors oak = PlantColors.FromHex("78B45E", "467C48", "6A4C38", "A4D27A"), fir = PlantColors.FromHex("5E9E68", "386C4E", "5A4632", "88C07E"), willow = PlantColors.FromHex("7E9E52", "4C6C40", "4A4034", "A4BE66");
    static readonly PlantColors bush = PlantColors.FromHex("6CA85C", "42784A", "42784A", "94CA74"), cactus = PlantColors.FromHex("7CAA62", "4C7A4C", "4C7A4C", "F08A9A"), palm = PlantColors.FromHex("74BC64", "3C8052", "A87A4A", "B0DC78");
    static readonly PlantColors sand = PlantColors.FromHex("D8A878", "9C7050", "9C7050", "F4CE9C"), stone = PlantColors.FromHex("A49EAC", "686276", "686276", "CAC4CC"), ice = PlantColors.FromHex("BCD6EE", "7C9CC8", "7C9CC8", "FFFFFF");
    static readonly PlantColors mire = PlantColors.FromHex("5C6A5A", "3C4A44", "5E4E3C", "7C8A70"), snowFir = PlantColors.FromHex("5C92AC", "3C6888", "54505C", "F8FCFF");
    static readonly PlantColors redHat = PlantColors.FromHex("DC5A50", "000000", "000000", "000000"), greenHat = PlantColors.FromHex("A8BE48", "000000", "000000", "000000"), frost = PlantColors.FromHex("7FD4F6", "000000", "000000", "000000"), amber = PlantColors.FromHex("FFC04A", "000000", "000000", "000000");
    static readonly PlantColors daisy = PlantColors.FromHex("FFFFFF", "FFFFFF", "FFFFFF", "F0AF3C");

    static void DrawGroup(Pen pen, LandscapeObject plant, PlantColors leaf, params (float X, float Y, float Scale)[] places)
    {
        foreach (var (x, y, scale) in places)
            using (pen.PushTransform(x, y, scale))
            {
                if (plant != LandscapeObject.Flower)
                    pen.FillOval(3, 1, plant is LandscapeObject.Bush or LandscapeObject.Mushroom or LandscapeObject.Stump ? 19 : 34, 7, ShadowColor);
                LandscapeObjects.Draw(pen, plant, leaf);
            }
    }

    static SKColor ShadowColor => Color.FromHex("14202E").WithOpacity(0.34f);
}
