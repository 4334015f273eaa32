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
            pen => { Group(pen, Plant.Round, oak, (358, Back, 1.35f)); Group(pen, Plant.Bush, bush, (322, Back + 4, 1.2f), (398, Back + 5, 1.4f), (34, 536, 3f)); Group(pen, Plant.Mushroom, redHat, (690, 446, 1.3f), (668, 452, 0.9f)); },
            pen => { Group(pen, Plant.Pine, fir, (328, Back - 3, 1.05f), (386, Back - 4, 1.15f), (358, Back + 3, 0.9f)); Group(pen, Plant.Stump, oak, (46, 520, 2.1f), (688, 448, 1.5f)); Group(pen, Plant.Mushroom, redHat, (86, 524, 1.1f)); },
            pen => { Shrine(pen, 358, Back); Group(pen, Plant.Bush, bush, (312, Back + 3, 1.2f), (404, Back + 3, 1.2f), (690, 448, 1.8f)); Group(pen, Plant.Flower, daisy, (30, 516, 1.8f), (56, 530, 1.5f), (22, 540, 1.4f)); },
        ]),
        ("desert",
        [
            pen => { Group(pen, Plant.Cactus, cactus, (332, Back - 2, 0.85f), (366, Back + 3, 1.2f), (402, Back, 0.7f)); Group(pen, Plant.Boulder, sand, (40, 532, 1.2f), (690, 450, 0.8f)); },
            pen => { Group(pen, Plant.Palm, palm, (336, Back, 1.1f), (376, Back + 2, 1.3f)); Group(pen, Plant.Bush, bush, (352, Back + 6, 1.2f)); Group(pen, Plant.Cactus, cactus, (36, 534, 0.9f)); },
            pen => { Skull(pen, 360, Back + 4); Group(pen, Plant.Boulder, sand, (304, Back + 2, 0.6f), (690, 450, 0.7f), (36, 534, 1.1f)); },
        ]),
        ("swamp",
        [
            pen => { Group(pen, Plant.Bare, mire, (340, Back, 1.3f), (392, Back + 2, 0.95f)); Group(pen, Plant.Mushroom, greenHat, (366, Back + 6, 1.2f), (40, 530, 2.2f), (690, 448, 1.4f)); },
            pen => { Group(pen, Plant.Mushroom, greenHat, (346, Back + 2, 3f), (386, Back + 5, 2.1f), (318, Back + 5, 1.5f)); Group(pen, Plant.Stump, mire, (42, 524, 2f)); },
            pen => { Group(pen, Plant.Round, willow, (360, Back, 1.25f)); Group(pen, Plant.Bare, mire, (690, 452, 0.8f)); Group(pen, Plant.Bush, willow, (36, 536, 2.8f)); },
        ]),
        ("winter",
        [
            pen => { Group(pen, Plant.SnowPine, snowFir, (332, Back - 2, 1f), (386, Back - 1, 1.1f), (358, Back + 4, 0.85f)); Group(pen, Plant.Boulder, ice, (38, 532, 1.2f), (690, 450, 0.8f)); },
            pen => { Snowman(pen, 360, Back + 3); Group(pen, Plant.SnowPine, snowFir, (316, Back - 1, 0.8f), (36, 540, 1.1f)); Group(pen, Plant.Boulder, ice, (690, 450, 0.8f)); },
            pen => { Group(pen, Plant.Crystal, frost, (340, Back + 2, 1.3f), (384, Back + 4, 1f), (38, 532, 1.3f)); Group(pen, Plant.Boulder, ice, (362, Back + 7, 0.7f), (690, 450, 0.9f)); },
        ]),
        ("rock area",
        [
            pen => { Group(pen, Plant.Spikes, stone, (342, Back, 1.3f), (390, Back + 3, 0.9f)); Group(pen, Plant.Boulder, stone, (38, 532, 1.3f), (690, 450, 0.9f)); },
            pen => { Group(pen, Plant.Boulder, stone, (336, Back, 1.4f), (386, Back + 4, 1f), (360, Back - 26, 0.8f)); Group(pen, Plant.Crystal, amber, (410, Back + 7, 0.6f), (40, 530, 1.1f)); },
            pen => { Shrine(pen, 360, Back); Group(pen, Plant.Boulder, stone, (308, Back + 3, 0.7f), (410, Back + 3, 0.8f), (690, 450, 0.9f), (34, 534, 1.2f)); },
        ]),
        ("island",
        [
            pen => { Group(pen, Plant.Palm, palm, (334, Back, 1.2f), (378, Back + 2, 1.45f)); Group(pen, Plant.Boulder, sand, (40, 532, 1.1f), (690, 450, 0.7f)); },
            pen => { Chest(pen, 360, Back + 6); Group(pen, Plant.Palm, palm, (318, Back, 1.2f)); Group(pen, Plant.Flower, daisy, (30, 520, 2f), (58, 532, 1.6f)); },
            pen => { Group(pen, Plant.Boulder, stone, (340, Back + 2, 1.1f), (380, Back + 5, 0.8f)); Group(pen, Plant.Palm, palm, (362, Back - 2, 1.1f), (690, 456, 0.9f)); Group(pen, Plant.Bush, bush, (36, 536, 2.6f)); },
        ]),
    ];

    static readonly Leaf oak = Leaf.Of("78B45E", "467C48", "6A4C38", "A4D27A"), fir = Leaf.Of("5E9E68", "386C4E", "5A4632", "88C07E"), willow = Leaf.Of("7E9E52", "4C6C40", "4A4034", "A4BE66");
    static readonly Leaf bush = Leaf.Of("6CA85C", "42784A", "42784A", "94CA74"), cactus = Leaf.Of("7CAA62", "4C7A4C", "4C7A4C", "F08A9A"), palm = Leaf.Of("74BC64", "3C8052", "A87A4A", "B0DC78");
    static readonly Leaf sand = Leaf.Of("D8A878", "9C7050", "9C7050", "F4CE9C"), stone = Leaf.Of("A49EAC", "686276", "686276", "CAC4CC"), ice = Leaf.Of("BCD6EE", "7C9CC8", "7C9CC8", "FFFFFF");
    static readonly Leaf mire = Leaf.Of("5C6A5A", "3C4A44", "5E4E3C", "7C8A70"), snowFir = Leaf.Of("5C92AC", "3C6888", "54505C", "F8FCFF");
    static readonly Leaf redHat = Leaf.Of("DC5A50", "000000", "000000", "000000"), greenHat = Leaf.Of("A8BE48", "000000", "000000", "000000"), frost = Leaf.Of("7FD4F6", "000000", "000000", "000000"), amber = Leaf.Of("FFC04A", "000000", "000000", "000000");
    static readonly Leaf daisy = Leaf.Of("FFFFFF", "FFFFFF", "FFFFFF", "F0AF3C");

    static void Group(Pen pen, Plant plant, Leaf leaf, params (float X, float Y, float Scale)[] places)
    {
        foreach (var (x, y, scale) in places)
            using (pen.PushTransform(x, y, scale))
            {
                if (plant != Plant.Flower)
                    pen.FillOval(3, 1, plant is Plant.Bush or Plant.Mushroom or Plant.Stump ? 19 : 34, 7, Shade);
                Plants.Draw(pen, plant, leaf);
            }
    }

    static SKColor Shade => Color.FromHex("14202E").WithOpacity(0.34f);
}
