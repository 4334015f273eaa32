/*
 * Paints the large landmarks: castle, windmill, portal, stone circle, ruin and dragon gate. Each
 * public look is built from path strings around an origin at the foot of the building, painted
 * from back to front, with helpers for parts that repeat or need their own origin, such as towers,
 * sails and the light in the portal. Parts are moved, scaled or turned with PushTransform, and a
 * using statement ends each transform before the next part is placed. Stone takes its colours from
 * the land through StoneColors, while wood, plaster and light come from the palette of the class.
 */
using SkiaSharp;

namespace Vellicor.Art;

static partial class Buildings
{
    /// <summary>
    /// The middle tower is painted before the front wall and stands 30 higher, so the wall hides
    /// its foot. The side towers are painted after the wall and cover its ends: scaled by 0.92,
    /// their walls reach from about 44.5 to 79.5 on either side, while the wall ends at 56.
    /// </summary>
    static void DrawCastle(Pen pen, StoneColors colors)
    {
        const string frontWall = "M-56-46h112v46q-56 7-112 0z";
        // Five teeth of 14, five gaps of 10 and a last piece of 10 add up to 130, which the
        // closing h-130 must match. The shape therefore runs from x -60 to 70, and the side towers
        // hide both of its ends.
        const string battlements = "M-60-54h14v8h10v-8h14v8h10v-8h14v8h10v-8h14v8h10v-8h14v8h10v-8h10v16h-130z";
        const string gate = "M-15 3v-24q0-14 15-14t15 14v24z";
        const string gateBoards = "M-7 1v-32M0 2v-36M7 1v-32";

        SKColor roofColor = Color.FromHex("6C86D0");
        SKColor roofShade = Color.FromHex("3E4F92");
        DrawShadow(pen, radius: 84);
        DrawTower(pen, 0, -30, scale: 1.15f, colors, roofColor, roofShade);
        pen.CelShade(frontWall, colors.Stone.Lighten(0.25f), colors.Shade, shadeHeight: 6, outlineWidth: 3);
        pen.CelShade(battlements, colors.Stone.Lighten(0.35f), colors.Shade, shadeHeight: 4, outlineWidth: 2.6f);
        pen.CelShade(gate, wood, woodShade, shadeHeight: 3, outlineWidth: 2.6f);
        pen.Stroke(gateBoards, woodShade, width: 2);
        DrawWindow(pen, -36, -22);
        DrawWindow(pen, 36, -22);
        DrawTower(pen, -62, 2, scale: 0.92f, colors, roofColor, roofShade);
        DrawTower(pen, 62, 2, scale: 0.92f, colors, roofColor, roofShade);
    }

    /// <summary>
    /// The point x, y is the middle of the tower's foot. The transform lasts until the method
    /// returns, so every path below is in the tower's own units and the caller continues in its
    /// own. No shadow is painted here, because the castle has one shadow for the whole building.
    /// </summary>
    static void DrawTower(Pen pen, float x, float y, float scale, StoneColors colors, SKColor roofColor, SKColor roofShade)
    {
        const string flagpole = "M0-112v-22";
        const string flag = "M1-134q12-4 22 4q-10 2-22 9z";
        const string walls = "M-19-64h38v62q-19 6-38 0z";
        const string stones = "M-14-20h8M4-34h9M-12-48h7M6-12h7";
        const string window = "M-4-36v-8q0-5 4-5t4 5v8z";
        const string roof = "M-27-62Q-10-84 0-114Q10-84 27-62Q0-54-27-62z";

        using var transform = pen.PushTransform(x, y, scale);
        // The pole starts at y -112, two units below the tip of the roof at -114, so the roof,
        // painted last, covers its lower end.
        pen.Stroke(flagpole, Color.Ink, width: 3);
        pen.CelShade(flag, Color.FromHex("F3B84A"), Color.FromHex("B9772A"), shadeHeight: 2, outlineWidth: 2);
        pen.CelShade(walls, colors.Stone.Lighten(0.3f), colors.Shade, shadeHeight: 5, outlineWidth: 3);
        pen.Stroke(stones, colors.Shade, width: 2);
        pen.CelShade(window, lampLight, Color.FromHex("C9964A"), shadeHeight: 1, outlineWidth: 2);
        pen.CelShade(roof, roofColor, roofShade, shadeHeight: 5, outlineWidth: 3);
    }

    static void DrawWindmill(Pen pen)
    {
        const string walls = "M-28 0L-19-66h38L28 0Q0 7-28 0z";
        const string door = "M-9 3v-18q0-9 9-9t9 9v18z";
        const string roof = "M-25-62Q-14-92 0-94T25-62Q0-54-25-62z";

        DrawShadow(pen, radius: 46);
        pen.CelShade(walls, plaster, plasterShade, shadeHeight: 5, outlineWidth: 3);
        pen.CelShade(door, wood, woodShade, shadeHeight: 3, outlineWidth: 2.4f);
        DrawWindow(pen, 0, -44);
        pen.CelShade(roof, Color.FromHex("CC6A54"), Color.FromHex("853A34"), shadeHeight: 5, outlineWidth: 3);
        // The origin moves to the hub, in front of the roof, before the sails are painted. Their
        // turns add to this one: the four sails stand at 22, 112, 202 and 292 degrees.
        using (pen.PushTransform(0, -72, rotation: 22f))
            DrawWindmillSails(pen);
    }

    /// <summary>Draws four sails around the origin, and the hub that holds them.</summary>
    static void DrawWindmillSails(Pen pen)
    {
        const string beam = "M-2 0h4v-46h-4z";
        const string sail = "M3-12h12v-32h-12z";
        const string sailLines = "M4-23h10M4-34h10";
        const float hubRadius = 3, hubRadiusWithEdge = 5;

        // One sail is described pointing up and repeated in quarter turns. Each transform ends
        // before the next begins, so the angle has to be 90 * i; a constant 90 would paint all
        // four sails on top of each other.
        for (int i = 0; i < 4; i++)
            using (pen.PushTransform(0, 0, rotation: 90f * i))
            {
                pen.CelShade(beam, wood, woodShade, shadeHeight: 1, outlineWidth: 2);
                pen.CelShade(sail, Color.FromHex("FFF4DC"), Color.FromHex("D2BC94"), shadeHeight: 3, outlineWidth: 2);
                pen.Stroke(sailLines, Color.FromHex("B59E74"), width: 1.6f);
            }
        // The hub comes after the sails, because it hides the place where the four beams meet.
        pen.FillOval(0, 0, hubRadiusWithEdge, hubRadiusWithEdge, Color.Ink);
        pen.FillOval(0, 0, hubRadius, hubRadius, lampLight);
    }

    /// <summary>Draws a stone arch around a violet portal: the entrance of the endless dungeon.</summary>
    static void DrawInfinityGate(Pen pen, StoneColors colors)
    {
        const string arch = "M-44 3v-52Q-44-98 0-98T44-49V3H26v-50Q26-78 0-78T-26-47V3z";
        // The sides and the top of this shape follow the inner edge of the arch, at x -26 and 26
        // and y -78, so that no background shows between them. A change to the opening of one path
        // needs the same change in the other.
        const string portal = "M-26 2v-49Q-26-78 0-78T26-47V2Q0 6-26 2z";
        const string swirls = "M-16-54Q0-68 15-50M16-22Q0-6-15-26";
        const string leftRunes = "M-35-12l5-6l-5-6M-35-34l5-6l-5-6";
        const string rightRunes = "M35-12l-5-6l5-6M35-34l-5-6l5-6";
        const string crystal = "M-12-92L0-112L12-92L0-84z";
        const string feet = "M-50 4h30v-9h-30zM20 4h30v-9h-30z";

        SKColor runeLight = Color.FromHex("C9A4FF");
        SKColor portalLight = Color.FromHex("A070FF");
        DrawShadow(pen, radius: 56);
        pen.FillGlow(0, -44, radiusX: 70, radiusY: 66, portalLight.WithOpacity(0.55f));
        pen.CelShade(arch, colors.Stone.Lighten(0.1f), colors.Shade, shadeHeight: 5, outlineWidth: 3);
        pen.Fill(portal, Color.FromHex("3A1E78"));
        DrawLightInPortal(pen);
        pen.Stroke(swirls, Color.FromHex("E4C8FF"), width: 2.4f);
        pen.Stroke(leftRunes, runeLight, width: 2.4f);
        pen.Stroke(rightRunes, runeLight, width: 2.4f);
        pen.CelShade(crystal, runeLight, Color.FromHex("7A4AC8"), shadeHeight: 3, outlineWidth: 2.6f);
        // The feet reach from 20 to 50 on either side. Painted last, they cover the ends of the
        // arch and the lower corners of the portal.
        pen.CelShade(feet, colors.Stone, colors.Shade, shadeHeight: 3, outlineWidth: 2.6f);
    }

    /// <summary>Draws ovals that become brighter towards the middle of the portal.</summary>
    static void DrawLightInPortal(Pen pen)
    {
        const float middleY = -38;
        // The ovals are opaque and share one middle, so they must go from large to small; in
        // another order the largest would hide the others. The largest spans y -69 to -7 and stays
        // inside the portal.
        pen.FillOval(0, middleY, radiusX: 21, radiusY: 31, Color.FromHex("7A4AE0"));
        pen.FillOval(0, middleY, radiusX: 14, radiusY: 22, Color.FromHex("B07CFF"));
        pen.FillOval(0, middleY, radiusX: 7, radiusY: 11, Color.FromHex("F0DCFF"));
    }

    /// <summary>Draws standing stones with glowing runes.</summary>
    static void DrawStoneCircle(Pen pen, StoneColors colors)
    {
        const string stone = "M-10 1L-9-38Q-2-50 8-42L10 1Q0 5-10 1z";
        const string rune = "M0-32v14M-3-26l6-4";

        SKColor trampledGrass = Color.FromHex("DCEFD0");
        SKColor magicLight = Color.FromHex("9CF0E0");
        pen.FillOval(0, -6, radiusX: 62, radiusY: 24, trampledGrass.WithOpacity(0.28f));
        pen.FillGlow(0, -10, radiusX: 52, radiusY: 26, magicLight.WithOpacity(0.5f));
        (float X, float Y, float Scale)[] stones =
            [(-30f, -20f, 0.8f), (2f, -26f, 0.9f), (32f, -19f, 0.78f), (-52f, 0f, 1f), (52f, 2f, 0.95f), (-20f, 12f, 0.7f), (24f, 13f, 0.74f)];
        // The list goes from the back stones to the front ones, as a stone with a larger y stands
        // nearer and must cover those behind it. The shadow is painted inside the transform and
        // shrinks with its stone: at scale 0.7 its radius of 14 becomes 9.8.
        foreach (var (x, y, scale) in stones)
            using (pen.PushTransform(x, y, scale))
            {
                DrawShadow(pen, radius: 14);
                pen.CelShade(stone, colors.Stone, colors.Shade, shadeHeight: 4, outlineWidth: 2.6f);
                pen.Stroke(rune, Color.FromHex("B4FFF0"), width: 2.4f);
            }
    }

    /// <summary>Draws broken columns, one of them fallen.</summary>
    static void DrawRuin(Pen pen, StoneColors colors)
    {
        const string brokenTop = "l6 4l5-6l7 4";
        // This is the sum of the vertical steps in brokenTop, 4 - 6 + 4 = 2, and must change with
        // them. The horizontal steps add up to 18, the width of a column from x -9 to 9.
        const float fallOfBrokenTop = 2f, capLength = 12f;
        const string columnFoot = "M-13 3h26v-8h-26z";
        const string fallenColumn = "M-8 16h16v-44h-16z";
        const string moss = "M-56-50q10 4 10 18q-6 6-8-4q-4 8-6-2zM12-70q14 0 16 16q-8 6-8-4q-6 4-8-12z";

        SKColor stone = colors.Stone.Lighten(0.4f);
        SKColor oldPavement = stone.WithOpacity(0.3f);
        pen.FillOval(0, -4, radiusX: 66, radiusY: 22, oldPavement);
        (float X, float Y, float Height)[] brokenColumns = [(-44f, -12f, 62f), (-14f, -16f, 34f), (18f, -16f, 70f), (48f, -10f, 24f)];
        foreach (var (x, y, height) in brokenColumns)
            using (pen.PushTransform(x, y))
            {
                DrawShadow(pen, radius: 14);
                // The right side is shorter than the left by the fall of the top, so the path
                // returns to y 0. For a height of 62 it goes up 62, ends the broken top at y -60
                // and goes down 60. The grooves start at -4 and are 62 - 12 = 50 long, so they
                // stop at -54, below the lowest notch at -58. A height has to be above 12, or the
                // grooves would run downwards.
                float rightSide = height - fallOfBrokenTop;
                float grooveLength = height - capLength;
                string brokenColumn = $"M-9 0v{-height}{brokenTop}v{rightSide}z";
                string grooves = $"M-3-4v{-grooveLength}M3-4v{-grooveLength}";
                pen.CelShade(brokenColumn, stone, colors.Shade, shadeHeight: 4, outlineWidth: 2.6f);
                pen.Stroke(grooves, colors.Shade.WithOpacity(0.6f), width: 1.6f);
                pen.CelShade(columnFoot, stone, colors.Shade, shadeHeight: 3, outlineWidth: 2.4f);
            }
        using (pen.PushTransform(-4, 8, rotation: 84f))
            pen.CelShade(fallenColumn, stone, colors.Shade, shadeHeight: 4, outlineWidth: 2.6f);
        // The moss is placed in the ruin's coordinates, not in those of a column. Its two patches
        // lie on the first and the third column, so they must be moved by hand if those columns
        // move.
        pen.Fill(moss, colors.Moss);
    }

    /// <summary>Draws a gate below the skull of a dragon.</summary>
    static void DrawDragonGate(Pen pen, StoneColors colors)
    {
        const string pillars = "M-54 3v-58h26v58zM28 3v-58h26v58z";
        const string gateway = "M-28 2v-50h56v50Q0 7-28 2z";
        const string beam = "M-60-50h120v-16h-120z";
        const string horns = "M-42-66q-18-6-20-34q10 16 32 18zM42-66q18-6 20-34q-10 16-32 18z";
        const string skull = "M-30-62Q-34-92-12-96Q0-102 12-96Q34-92 30-62Q20-54 12-46h-24Q-20-54-30-62z";
        const string eyes = "M-20-78l14 6q-4 8-12 4zM20-78l-14 6q4 8 12 4z";
        const string teeth = "M-8-50v-6M0-49v-7M8-50v-6M-4-64v3M4-64v3";
        // Each banner is 16 wide and centred on its pillar: the left one spans -49 to -33, around
        // the middle of the pillar at x -41. The two slanted lines cut the notch in its lower
        // edge.
        const string banners = "M-49-44h16v30l-8-6l-8 6zM33-44h16v30l-8-6l-8 6z";

        SKColor stone = colors.Stone.Darken(0.1f);
        SKColor bone = Color.FromHex("F0E4C4");
        SKColor boneShade = Color.FromHex("B8A07C");
        SKColor glowAroundGate = Color.FromHex("FF7A3A").WithOpacity(0.6f);
        SKColor fireInGateway = torchlight.WithOpacity(0.9f);
        DrawShadow(pen, radius: 66);
        pen.FillGlow(0, -34, radiusX: 56, radiusY: 50, glowAroundGate);
        pen.CelShade(pillars, stone, colors.Shade, shadeHeight: 5, outlineWidth: 3);
        pen.Fill(gateway, Color.FromHex("4A1630"));
        pen.FillGlow(0, -14, radiusX: 28, radiusY: 32, fireInGateway);
        // The beam covers the tops of the pillars, which end at y -55 between its edges at -66 and
        // -50. The horns start on its upper edge, and the skull comes after both so that it hangs
        // in front of them.
        pen.CelShade(beam, stone.Lighten(0.1f), colors.Shade, shadeHeight: 4, outlineWidth: 3);
        pen.CelShade(horns, bone, boneShade, shadeHeight: 3, outlineWidth: 2.6f);
        pen.CelShade(skull, bone, boneShade, shadeHeight: 5, outlineWidth: 3);
        pen.Fill(eyes, Color.FromHex("B92F2C"));
        pen.Stroke(teeth, Color.Ink, width: 2.2f);
        pen.CelShade(banners, Color.FromHex("D04A44"), Color.FromHex("7C2D2B"), shadeHeight: 3, outlineWidth: 2.2f);
    }
}
