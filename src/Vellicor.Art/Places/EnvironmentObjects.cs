/*
 * Composes the objects that can be laid over a battle picture, each from one tall group near the
 * horizon and smaller things in the corners. EnvironmentPictures reads Lists once, numbers the
 * objects of each list from 1 and records an object by calling its method when it is first needed.
 * The order within a list is thus part of the picture's name: swapping two methods swaps
 * "forest/1" and "forest/2". Since a list can be replaced by "winter", "rock area" or "forest"
 * under the same number, these three need an object for every number in use. The methods share the
 * colours below and pass through DrawGroup or one of the prop methods.
 */
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// The objects that the game lays over battle pictures. Each method draws a tall group at the horizon, between the two teams, and low plants or rocks in the
/// corners that no button covers.
/// </summary>
static partial class EnvironmentObjects
{
    /// <summary>The y coordinate of the ground on which tall objects stand, behind the fighters.</summary>
    const float Horizon = 312f;

    /// <summary>
    /// Partly transparent, so the ground shows through and shadows that overlap become darker.
    /// </summary>
    static readonly SKColor shadow = Color.FromHex("14202E").WithOpacity(0.34f);

    // The colours of each kind of plant or rock: its body, its shade, its trunk and its highlight.
    static readonly ObjectColors oakColors = ObjectColors.FromHex("78B45E", "467C48", "6A4C38", "A4D27A");
    static readonly ObjectColors firColors = ObjectColors.FromHex("5E9E68", "386C4E", "5A4632", "88C07E");
    /// <summary>
    /// Serves both the crown of the willow and the bush in its corner, which keeps the two in one
    /// tone.
    /// </summary>
    static readonly ObjectColors willowColors = ObjectColors.FromHex("7E9E52", "4C6C40", "4A4034", "A4BE66");
    /// <summary>
    /// DrawShrine also takes its moss from the body colour, so a change here reaches the shrines of
    /// the forest and of the rock area.
    /// </summary>
    static readonly ObjectColors bushColors = ObjectColors.FromHex("6CA85C", "42784A", "42784A", "94CA74");
    /// <summary>
    /// The highlight is pink and not a lighter green, so it can't be derived from the body colour
    /// as for the other plants.
    /// </summary>
    static readonly ObjectColors cactusColors = ObjectColors.FromHex("7CAA62", "4C7A4C", "4C7A4C", "F08A9A");
    static readonly ObjectColors palmColors = ObjectColors.FromHex("74BC64", "3C8052", "A87A4A", "B0DC78");
    static readonly ObjectColors sandColors = ObjectColors.FromHex("D8A878", "9C7050", "9C7050", "F4CE9C");
    /// <summary>
    /// The shrine is painted in this body and shade too, which makes it match the boulders that
    /// surround it in DrawRockShrine.
    /// </summary>
    static readonly ObjectColors stoneColors = ObjectColors.FromHex("A49EAC", "686276", "686276", "CAC4CC");
    static readonly ObjectColors iceColors = ObjectColors.FromHex("BCD6EE", "7C9CC8", "7C9CC8", "FFFFFF");
    static readonly ObjectColors mireColors = ObjectColors.FromHex("5C6A5A", "3C4A44", "5E4E3C", "7C8A70");
    static readonly ObjectColors snowFirColors = ObjectColors.FromHex("5C92AC", "3C6888", "54505C", "F8FCFF");
    /// <summary>
    /// Only the body is set here and in the next three. They are used just for mushrooms and
    /// crystals; a shape that needs shade, trunk or highlight would find these colours unset.
    /// </summary>
    static readonly ObjectColors redHatColors = new() { Body = Color.FromHex("DC5A50") };
    static readonly ObjectColors greenHatColors = new() { Body = Color.FromHex("A8BE48") };
    static readonly ObjectColors frostColors = new() { Body = Color.FromHex("7FD4F6") };
    static readonly ObjectColors amberColors = new() { Body = Color.FromHex("FFC04A") };
    static readonly ObjectColors daisyColors = ObjectColors.FromHex("FFFFFF", "FFFFFF", "FFFFFF", "F0AF3C");

    /// <summary>
    /// The lists of objects with the names by which the game knows these lists. Each object is given by the method that draws it.
    /// </summary>
    public static readonly (string List, Action<Pen>[] Objects)[] Lists =
    [
        ("forest", [DrawOak, DrawFirs, DrawForestShrine]),
        ("desert", [DrawCactuses, DrawDesertPalms, DrawSkullAmongBoulders]),
        ("swamp", [DrawDeadTrees, DrawLargeMushrooms, DrawWillow]),
        ("winter", [DrawSnowyFirs, DrawSnowmanAndFir, DrawIceCrystals]),
        ("rock area", [DrawStoneNeedles, DrawBoulders, DrawRockShrine]),
        ("island", [DrawPalms, DrawTreasure, DrawPalmBetweenRocks]),
    ];

    /// <summary>
    /// The bush in the corner crosses the left edge of the picture: its shadow is centred at 34 + 3
    /// * 3 = 43 with a radius of 19 * 3 = 57, so it reaches from x = -14 to 100. The recording
    /// leaves a margin for this.
    /// </summary>
    static void DrawOak(Pen pen)
    {
        DrawGroup(pen, LandscapeObject.RoundTree, oakColors, (358, Horizon, 1.35f));
        DrawGroup(pen, LandscapeObject.Bush, bushColors, (322, Horizon + 4, 1.2f), (398, Horizon + 5, 1.4f), (34, 536, 3f));
        DrawGroup(pen, LandscapeObject.Mushroom, redHatColors, (690, 446, 1.3f), (668, 452, 0.9f));
    }

    /// <summary>
    /// The middle fir comes last and stands 6 to 7 units lower than the others, so it covers them
    /// and looks nearer.
    /// </summary>
    static void DrawFirs(Pen pen)
    {
        DrawGroup(pen, LandscapeObject.Pine, firColors, (328, Horizon - 3, 1.05f), (386, Horizon - 4, 1.15f), (358, Horizon + 3, 0.9f));
        DrawGroup(pen, LandscapeObject.Stump, oakColors, (46, 520, 2.1f), (688, 448, 1.5f));
        DrawGroup(pen, LandscapeObject.Mushroom, redHatColors, (86, 524, 1.1f));
    }

    static void DrawForestShrine(Pen pen)
    {
        DrawShrine(pen, 358, Horizon);
        DrawGroup(pen, LandscapeObject.Bush, bushColors, (312, Horizon + 3, 1.2f), (404, Horizon + 3, 1.2f), (690, 448, 1.8f));
        DrawGroup(pen, LandscapeObject.Flower, daisyColors, (30, 516, 1.8f), (56, 530, 1.5f), (22, 540, 1.4f));
    }

    static void DrawCactuses(Pen pen)
    {
        DrawGroup(pen, LandscapeObject.Cactus, cactusColors, (332, Horizon - 2, 0.85f), (366, Horizon + 3, 1.2f), (402, Horizon, 0.7f));
        DrawGroup(pen, LandscapeObject.Boulder, sandColors, (40, 532, 1.2f), (690, 450, 0.8f));
    }

    static void DrawDesertPalms(Pen pen)
    {
        DrawGroup(pen, LandscapeObject.Palm, palmColors, (336, Horizon, 1.1f), (376, Horizon + 2, 1.3f));
        DrawGroup(pen, LandscapeObject.Bush, bushColors, (352, Horizon + 6, 1.2f));
        DrawGroup(pen, LandscapeObject.Cactus, cactusColors, (36, 534, 0.9f));
    }

    static void DrawSkullAmongBoulders(Pen pen)
    {
        DrawSkull(pen, 360, Horizon + 4);
        DrawGroup(pen, LandscapeObject.Boulder, sandColors, (304, Horizon + 2, 0.6f), (690, 450, 0.7f), (36, 534, 1.1f));
    }

    static void DrawDeadTrees(Pen pen)
    {
        DrawGroup(pen, LandscapeObject.BareTree, mireColors, (340, Horizon, 1.3f), (392, Horizon + 2, 0.95f));
        DrawGroup(pen, LandscapeObject.Mushroom, greenHatColors, (366, Horizon + 6, 1.2f), (40, 530, 2.2f), (690, 448, 1.4f));
    }

    /// <summary>
    /// The scale alone makes these mushrooms tall: 3 here against 0.9 to 1.3 in the forest.
    /// </summary>
    static void DrawLargeMushrooms(Pen pen)
    {
        DrawGroup(pen, LandscapeObject.Mushroom, greenHatColors, (346, Horizon + 2, 3f), (386, Horizon + 5, 2.1f), (318, Horizon + 5, 1.5f));
        DrawGroup(pen, LandscapeObject.Stump, mireColors, (42, 524, 2f));
    }

    /// <summary>
    /// There is no willow shape; a round tree in willowColors stands for it.
    /// </summary>
    static void DrawWillow(Pen pen)
    {
        DrawGroup(pen, LandscapeObject.RoundTree, willowColors, (360, Horizon, 1.25f));
        DrawGroup(pen, LandscapeObject.BareTree, mireColors, (690, 452, 0.8f));
        DrawGroup(pen, LandscapeObject.Bush, willowColors, (36, 536, 2.8f));
    }

    static void DrawSnowyFirs(Pen pen)
    {
        DrawGroup(pen, LandscapeObject.SnowyPine, snowFirColors, (332, Horizon - 2, 1f), (386, Horizon - 1, 1.1f), (358, Horizon + 4, 0.85f));
        DrawGroup(pen, LandscapeObject.Boulder, iceColors, (38, 532, 1.2f), (690, 450, 0.8f));
    }

    static void DrawSnowmanAndFir(Pen pen)
    {
        DrawSnowman(pen, 360, Horizon + 3);
        DrawGroup(pen, LandscapeObject.SnowyPine, snowFirColors, (316, Horizon - 1, 0.8f), (36, 540, 1.1f));
        DrawGroup(pen, LandscapeObject.Boulder, iceColors, (690, 450, 0.8f));
    }

    static void DrawIceCrystals(Pen pen)
    {
        DrawGroup(pen, LandscapeObject.Crystal, frostColors, (340, Horizon + 2, 1.3f), (384, Horizon + 4, 1f), (38, 532, 1.3f));
        DrawGroup(pen, LandscapeObject.Boulder, iceColors, (362, Horizon + 7, 0.7f), (690, 450, 0.9f));
    }

    static void DrawStoneNeedles(Pen pen)
    {
        DrawGroup(pen, LandscapeObject.StoneNeedles, stoneColors, (342, Horizon, 1.3f), (390, Horizon + 3, 0.9f));
        DrawGroup(pen, LandscapeObject.Boulder, stoneColors, (38, 532, 1.3f), (690, 450, 0.9f));
    }

    /// <summary>
    /// The third boulder lies at y = 286, well above the ground line, and is drawn last so that it
    /// rests on the other two. Its shadow falls on them.
    /// </summary>
    static void DrawBoulders(Pen pen)
    {
        DrawGroup(pen, LandscapeObject.Boulder, stoneColors, (336, Horizon, 1.4f), (386, Horizon + 4, 1f), (360, Horizon - 26, 0.8f));
        DrawGroup(pen, LandscapeObject.Crystal, amberColors, (410, Horizon + 7, 0.6f), (40, 530, 1.1f));
    }

    static void DrawRockShrine(Pen pen)
    {
        DrawShrine(pen, 360, Horizon);
        DrawGroup(pen, LandscapeObject.Boulder, stoneColors, (308, Horizon + 3, 0.7f), (410, Horizon + 3, 0.8f), (690, 450, 0.9f), (34, 534, 1.2f));
    }

    static void DrawPalms(Pen pen)
    {
        DrawGroup(pen, LandscapeObject.Palm, palmColors, (334, Horizon, 1.2f), (378, Horizon + 2, 1.45f));
        DrawGroup(pen, LandscapeObject.Boulder, sandColors, (40, 532, 1.1f), (690, 450, 0.7f));
    }

    /// <summary>
    /// The chest is drawn before the palm, so the palm would cover it where they meet.
    /// </summary>
    static void DrawTreasure(Pen pen)
    {
        DrawChest(pen, 360, Horizon + 6);
        DrawGroup(pen, LandscapeObject.Palm, palmColors, (318, Horizon, 1.2f));
        DrawGroup(pen, LandscapeObject.Flower, daisyColors, (30, 520, 2f), (58, 532, 1.6f));
    }

    static void DrawPalmBetweenRocks(Pen pen)
    {
        DrawGroup(pen, LandscapeObject.Boulder, stoneColors, (340, Horizon + 2, 1.1f), (380, Horizon + 5, 0.8f));
        DrawGroup(pen, LandscapeObject.Palm, palmColors, (362, Horizon - 2, 1.1f), (690, 456, 0.9f));
        DrawGroup(pen, LandscapeObject.Bush, bushColors, (36, 536, 2.6f));
    }

    /// <summary>Draws the same plant or rock at several positions, with shadows on the ground.</summary>
    static void DrawGroup(Pen pen, LandscapeObject landscapeObject, ObjectColors colors, params (float X, float Y, float Scale)[] positions)
    {
        const float smallShadowRadius = 19, largeShadowRadius = 34;
        // Low or narrow shapes get the smaller radius, everything else the larger one. The choice
        // depends on the kind and not on the scale, which is applied afterwards: a mushroom at
        // scale 3 has a shadow of radius 57, a fir at 1.05 one of 35.7.
        bool isSmall = landscapeObject is LandscapeObject.Bush or LandscapeObject.Mushroom or LandscapeObject.Stump;
        // Later positions cover earlier ones, so list the distant objects first. The transform
        // ends after each position; otherwise the next one would be moved and scaled relative to
        // it.
        foreach (var (x, y, scale) in positions)
            using (pen.PushTransform(x, y, scale))
            {
                // Flowers get no shadow. For the rest it is painted before the object, which then
                // hides the part of it behind its foot.
                if (landscapeObject != LandscapeObject.Flower)
                    pen.FillOval(3, 1, isSmall ? smallShadowRadius : largeShadowRadius, 7, shadow);
                LandscapeObjects.Draw(pen, landscapeObject, colors);
            }
    }
}
