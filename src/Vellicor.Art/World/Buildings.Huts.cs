/*
 * Paints the three huts, the market stall and the storehouse as vector shapes around a local
 * origin at the middle of the building's foot, where y grows downwards and heights are negative.
 * DrawHut paints the body that the alchemist, the enchantress and the smith share; their methods
 * pass the roof colours and then add their own objects. Nothing stores a depth, so the order of
 * the calls is the order from back to front, and a shape moved up or down the list changes what it
 * covers.
 */
using SkiaSharp;

namespace Vellicor.Art;

static partial class Buildings
{
    /// <summary>Draws a hut with a high roof, in which an alchemist, an enchantress or a smith lives.</summary>
    static void DrawHut(Pen pen, SKColor roofColor, SKColor roofShade, bool isSnowy)
    {
        const string chimney = "M18-62h13v-22h-13z";
        const string walls = "M-32-42h64v40q-32 5-64 0z";
        // The horizontal beams stop at x -13 and 13, because the door takes up -10 to 10. The
        // uprights at -31 and 31 lie just inside the edges of the walls.
        const string beams = "M-31-21h18M13-21h18M-31-40v38M31-40v38";
        const string door = "M-10 1v-19q0-9 10-9t10 9v19z";
        const string roof = "M-48-35Q-22-52-3-87h6Q22-52 48-35Q0-27-48-35z";
        const string roofLines = "M-33-43Q0-37 33-43M-22-54Q0-49 22-54M-12-67Q0-63 12-67";
        const string snowOnRoof = "M-40-40Q-20-55-3-87h6Q22-52 42-39Q34-44 28-50Q20-44 13-56Q4-48-4-58Q-12-46-20-52Q-28-40-40-40z";

        DrawShadow(pen, radius: 46);
        pen.CelShade(chimney, Color.FromHex("A39A9C"), Color.FromHex("6E6672"), shadeHeight: 3, outlineWidth: 2.6f);
        pen.CelShade(walls, plaster, plasterShade, shadeHeight: 5, outlineWidth: 3);
        pen.Stroke(beams, woodShade, width: 2.6f);
        pen.CelShade(door, wood, woodShade, shadeHeight: 3, outlineWidth: 2.2f);
        DrawDoorknob();
        DrawWindow(pen, 22, -30);
        DrawWindow(pen, -22, -30);
        // The roof has to follow the walls and the windows, since its eaves hang over both. A
        // window frame at x 22 begins at y -35.5, while the eaves there reach down to about -32,
        // so they cut off the top of the frame.
        pen.CelShade(roof, roofColor, roofShade, shadeHeight: 6, outlineWidth: 3);
        pen.Stroke(roofLines, roofShade, width: 2.2f);
        if (isSnowy)
            pen.Fill(snowOnRoof, snow);

        void DrawDoorknob() => pen.FillOval(6, -9, radiusX: 1.5f, radiusY: 1.5f, lampLight);
    }

    /// <summary>
    /// The point x, y is the middle of the window, in the coordinates of the building that calls
    /// this. For 22, -30 the frame starts at 16.5, -35.5 and the pane 1.7 further in, which leaves
    /// an ink border of (11 - 7.6) / 2 = 1.7. The bar is 8 high, so it overlaps the 7.6 high pane
    /// by 0.2 at both ends and leaves no gap of light.
    /// </summary>
    static void DrawWindow(Pen pen, float x, float y)
    {
        const float frameSize = 11f, paneSize = 7.6f, barWidth = 1.4f, barHeight = 8f;
        pen.FillGlow(x, y, radiusX: 14, radiusY: 14, lampLight.WithOpacity(0.5f));
        pen.FillBox(x - frameSize / 2f, y - frameSize / 2f, frameSize, frameSize, Color.Ink, radius: 2);
        pen.FillBox(x - paneSize / 2f, y - paneSize / 2f, paneSize, paneSize, lampLight, radius: 1);
        pen.FillBox(x - barWidth / 2f, y - barHeight / 2f, barWidth, barHeight, woodShade);
    }

    /// <summary>Draws a hut with a large bottle beside it.</summary>
    static void DrawAlchemistHut(Pen pen, bool isSnowy)
    {
        const string bottle = "M-4-26h8v8q9 4 9 12t-13 8t-13-8t9-12z";
        const string potion = "M-10-8q10-4 20 0q1 8-10 8t-10-8z";

        DrawHut(pen, roofColor: Color.FromHex("7C8FD6"), roofShade: Color.FromHex("434F8C"), isSnowy);
        // The bottle is 13 wide to either side of its own origin, so this shift puts it at x -61
        // to -35, clear of the wall that starts at -32.
        using (pen.PushTransform(-48, 0))
        {
            pen.CelShade(bottle, Color.FromHex("BFE8F2"), Color.FromHex("7FB0C8"), shadeHeight: 2, outlineWidth: 2.4f);
            pen.Fill(potion, Color.FromHex("B060F0"));
        }
    }

    /// <summary>Draws a hut with a star on its roof and crystals beside it.</summary>
    static void DrawEnchantressHut(Pen pen)
    {
        const string star = "M0-11L3-3L11-2L5 3L7 11L0 7L-7 11L-5 3L-11-2L-3-3z";

        // Snow is switched off here and the method takes no land colours, so this hut looks the
        // same in every region.
        DrawHut(pen, roofColor: Color.FromHex("B26AD6"), roofShade: Color.FromHex("663488"), isSnowy: false);
        using (pen.PushTransform(0, -92))
            pen.CelShade(star, Color.FromHex("FFE27A"), Color.FromHex("D89A3A"), shadeHeight: 2, outlineWidth: 2.2f);
        using (pen.PushTransform(-44, 0, scale: 0.42f))
            LandscapeObjects.DrawCrystals(pen, Color.FromHex("E08CFF"));
    }

    /// <summary>Draws a hut with a burning furnace beside it.</summary>
    static void DrawSmithy(Pen pen, bool isSnowy)
    {
        const string furnace = "M-60 2v-20q0-8 13-8t13 8v20z";
        const string fire = "M-54 1v-14q7-8 14 0v14z";
        const string flame = "M-51 1v-8q4-6 8 0v8z";

        DrawHut(pen, roofColor: Color.FromHex("D2695A"), roofShade: Color.FromHex("8A3A34"), isSnowy);
        SKColor firelight = Color.FromHex("FF8A2A");
        // The glow is painted over the finished hut and reaches from x -72 to -20, so it also
        // lights the wall, which starts at -32. The furnace follows and covers the middle of the
        // glow.
        pen.FillGlow(-46, -10, radiusX: 26, radiusY: 22, firelight.WithOpacity(0.65f));
        pen.CelShade(furnace, Color.FromHex("8E8A9C"), Color.FromHex("565266"), shadeHeight: 3, outlineWidth: 2.4f);
        pen.Fill(fire, Color.FromHex("FF9A34"));
        pen.Fill(flame, Color.FromHex("FFE88A"));
    }

    static void DrawStall(Pen pen, bool isSnowy)
    {
        const string posts = "M-36-58h6v60h-6zM30-58h6v60h-6z";
        const string counter = "M-40-21h80v21q-40 5-80 0z";
        const string boards = "M-20-20v20M0-20v22M20-20v20";
        const string awning = "M-40-84h80l10 28q-4 8-10 8t-10-6q-4 6-10 6t-10-6q-4 6-10 6t-10-6q-4 6-10 6t-10-6q-4 6-10 6t-10-8z";
        const string stripes = "M-40-84h16l-4 31q-5 7-11 7t-11-8zM-8-84h16l2 31q-10 12-20 0zM24-84h16l10 30q-5 8-11 8t-11-8z";
        const string snowOnAwning = "M-42-83q42-12 84 0l4 10q-10 6-18 0q-8 8-18 0q-10 9-20 0q-10 8-18 0q-9 6-18 0z";

        SKColor darkInside = Color.FromHex("5A3E46");
        DrawShadow(pen, radius: 50);
        pen.CelShade(posts, wood, woodShade, shadeHeight: 2, outlineWidth: 2.4f);
        pen.FillBox(left: -33, top: -50, width: 66, height: 30, darkInside);
        (float X, string Color)[] goods = [(-22f, "FF8A5A"), (-7f, "8CE06A"), (8f, "7FC8FF"), (22f, "FFD24A")];
        // Each item is an ink oval with a smaller coloured one on top, and the visible rim is the
        // outline. The coloured oval sits half a unit higher, so the rim is 1.5 wide above and 2.5
        // below. The goods reach down to y -19, and the counter, whose top is at -21, hides their
        // lowest part.
        foreach (var (x, color) in goods)
        {
            pen.FillOval(x, -26, radiusX: 6.5f, radiusY: 7, Color.Ink);
            pen.FillOval(x, -26.5f, radiusX: 4.6f, radiusY: 5, Color.FromHex(color));
        }
        pen.CelShade(counter, wood.Lighten(0.15f), woodShade, shadeHeight: 4, outlineWidth: 3);
        pen.Stroke(boards, woodShade, width: 2);
        pen.CelShade(awning, Color.FromHex("FFF0D2"), Color.FromHex("D8B98C"), shadeHeight: 4, outlineWidth: 3);
        pen.Fill(stripes, Color.FromHex("E0A03C"));
        if (isSnowy)
            pen.Fill(snowOnAwning, snow);
    }

    static void DrawStorehouse(Pen pen, bool isSnowy)
    {
        const string walls = "M-42-44h84v44q-42 5-84 0z";
        const string boards = "M-41-30h82M-41-15h82";
        const string gate = "M-17 2v-34h34v34z";
        const string gateBeams = "M-16 1L16-31M16 1L-16-31";
        const string roof = "M-52-40Q-40-78 0-80T52-40Q0-32-52-40z";
        const string roofLines = "M-34-50Q0-44 34-50M-26-62Q0-57 26-62";
        const string snowOnRoof = "M-46-44Q-36-76 0-80T46-44Q36-56 26-50Q14-62 4-52Q-10-64-20-52Q-32-60-46-44z";
        const string crate = "M-10-20h20v20h-20z";

        DrawShadow(pen, radius: 54);
        pen.CelShade(walls, Color.FromHex("B98352"), woodShade, shadeHeight: 5, outlineWidth: 3);
        pen.Stroke(boards, woodShade, width: 2);
        pen.CelShade(gate, wood, woodShade, shadeHeight: 3, outlineWidth: 2.4f);
        pen.Stroke(gateBeams, woodShade, width: 3);
        pen.CelShade(roof, Color.FromHex("8C9A6A"), Color.FromHex("56623F"), shadeHeight: 6, outlineWidth: 3);
        pen.Stroke(roofLines, Color.FromHex("56623F"), width: 2.2f);
        if (isSnowy)
            pen.Fill(snowOnRoof, snow);
        // The crate's base lies at y 6, lower than the foot of the walls, so it stands nearer to
        // the viewer and is painted last.
        using (pen.PushTransform(-34, 6))
            pen.CelShade(crate, Color.FromHex("D8A868"), woodShade, shadeHeight: 3, outlineWidth: 2.4f);
    }
}
