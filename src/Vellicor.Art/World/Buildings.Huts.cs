namespace Vellicor.Art;

/// <summary>Houses of the people who work for the player.</summary>
static partial class Buildings
{
    static void DrawHut(Pen pen, string roof, string roofShade, bool snowy)
    {
        DrawShadow(pen, 46);
        pen.CelShade("M18-62h13v-22h-13z", Color.FromHex("A39A9C"), Color.FromHex("6E6672"), 3, 2.6f);
        pen.CelShade("M-32-42h64v40q-32 5-64 0z", wall, wallShade, 5, 3);
        pen.Stroke("M-31-21h18M13-21h18M-31-40v38M31-40v38", woodShade, 2.6f);
        pen.CelShade("M-10 1v-19q0-9 10-9t10 9v19z", wood, woodShade, 3, 2.2f);
        pen.FillOval(6, -9, 1.5f, 1.5f, lamp);
        DrawWindow(pen, 22, -30);
        DrawWindow(pen, -22, -30);
        pen.CelShade("M-48-35Q-22-52-3-87h6Q22-52 48-35Q0-27-48-35z", Color.FromHex(roof), Color.FromHex(roofShade), 6, 3);
        pen.Stroke("M-33-43Q0-37 33-43M-22-54Q0-49 22-54M-12-67Q0-63 12-67", Color.FromHex(roofShade), 2.2f);
        if (snowy)
            pen.Fill("M-40-40Q-20-55-3-87h6Q22-52 42-39Q34-44 28-50Q20-44 13-56Q4-48-4-58Q-12-46-20-52Q-28-40-40-40z", snow);
    }

    static void DrawWindow(Pen pen, float x, float y)
    {
        pen.FillGlow(x, y, 14, 14, lamp.WithOpacity(0.5f));
        pen.FillBox(x - 5.5f, y - 5.5f, 11, 11, Color.Ink, 2);
        pen.FillBox(x - 3.8f, y - 3.8f, 7.6f, 7.6f, lamp, 1);
        pen.FillBox(x - 0.7f, y - 4f, 1.4f, 8f, woodShade);
    }

    static void DrawAlchemist(Pen pen, bool snowy)
    {
        DrawHut(pen, "7C8FD6", "434F8C", snowy);
        using (pen.PushTransform(-48, 0))
        {
            pen.CelShade("M-4-26h8v8q9 4 9 12t-13 8t-13-8t9-12z", Color.FromHex("BFE8F2"), Color.FromHex("7FB0C8"), 2, 2.4f);
            pen.Fill("M-10-8q10-4 20 0q1 8-10 8t-10-8z", Color.FromHex("B060F0"));
        }
    }

    static void DrawEnchantress(Pen pen)
    {
        DrawHut(pen, "B26AD6", "663488", snowy: false);
        using (pen.PushTransform(0, -92))
            pen.CelShade("M0-11L3-3L11-2L5 3L7 11L0 7L-7 11L-5 3L-11-2L-3-3z", Color.FromHex("FFE27A"), Color.FromHex("D89A3A"), 2, 2.2f);
        using (pen.PushTransform(-44, 0, 0.42f))
            LandscapeObjects.DrawCrystals(pen, Color.FromHex("E08CFF"));
    }

    static void DrawSmithy(Pen pen, bool snowy)
    {
        DrawHut(pen, "D2695A", "8A3A34", snowy);
        pen.FillGlow(-46, -10, 26, 22, Color.FromHex("FF8A2A").WithOpacity(0.65f));
        pen.CelShade("M-60 2v-20q0-8 13-8t13 8v20z", Color.FromHex("8E8A9C"), Color.FromHex("565266"), 3, 2.4f);
        pen.Fill("M-54 1v-14q7-8 14 0v14z", Color.FromHex("FF9A34"));
        pen.Fill("M-51 1v-8q4-6 8 0v8z", Color.FromHex("FFE88A"));
    }

    static void DrawStall(Pen pen, bool snowy)
    {
        DrawShadow(pen, 50);
        pen.CelShade("M-36-58h6v60h-6zM30-58h6v60h-6z", wood, woodShade, 2, 2.4f);
        pen.FillBox(-33, -50, 66, 30, Color.FromHex("5A3E46"));
        foreach (var (x, color) in new[] { (-22f, "FF8A5A"), (-7f, "8CE06A"), (8f, "7FC8FF"), (22f, "FFD24A") })
        {
            pen.FillOval(x, -26, 6.5f, 7, Color.Ink);
            pen.FillOval(x, -26.5f, 4.6f, 5, Color.FromHex(color));
        }
        pen.CelShade("M-40-21h80v21q-40 5-80 0z", wood.Lighten(0.15f), woodShade, 4, 3);
        pen.Stroke("M-20-20v20M0-20v22M20-20v20", woodShade, 2);
        pen.CelShade("M-40-84h80l10 28q-4 8-10 8t-10-6q-4 6-10 6t-10-6q-4 6-10 6t-10-6q-4 6-10 6t-10-6q-4 6-10 6t-10-8z", Color.FromHex("FFF0D2"), Color.FromHex("D8B98C"), 4, 3);
        pen.Fill("M-40-84h16l-4 31q-5 7-11 7t-11-8zM-8-84h16l2 31q-10 12-20 0zM24-84h16l10 30q-5 8-11 8t-11-8z", Color.FromHex("E0A03C"));
        if (snowy)
            pen.Fill("M-42-83q42-12 84 0l4 10q-10 6-18 0q-8 8-18 0q-10 9-20 0q-10 8-18 0q-9 6-18 0z", snow);
    }

    static void DrawStorehouse(Pen pen, bool snowy)
    {
        DrawShadow(pen, 54);
        pen.CelShade("M-42-44h84v44q-42 5-84 0z", Color.FromHex("B98352"), woodShade, 5, 3);
        pen.Stroke("M-41-30h82M-41-15h82", woodShade, 2);
        pen.CelShade("M-17 2v-34h34v34z", wood, woodShade, 3, 2.4f);
        pen.Stroke("M-16 1L16-31M16 1L-16-31", woodShade, 3);
        pen.CelShade("M-52-40Q-40-78 0-80T52-40Q0-32-52-40z", Color.FromHex("8C9A6A"), Color.FromHex("56623F"), 6, 3);
        pen.Stroke("M-34-50Q0-44 34-50M-26-62Q0-57 26-62", Color.FromHex("56623F"), 2.2f);
        if (snowy)
            pen.Fill("M-46-44Q-36-76 0-80T46-44Q36-56 26-50Q14-62 4-52Q-10-64-20-52Q-32-60-46-44z", snow);
        using (pen.PushTransform(-34, 6))
            pen.CelShade("M-10-20h20v20h-20z", Color.FromHex("D8A868"), woodShade, 3, 2.4f);
    }
}
