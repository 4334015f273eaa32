using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The large sights of the pages.</summary>
static partial class Buildings
{
    static void DrawCastle(Pen pen, StoneColors masonry)
    {
        SKColor roof = Color.FromHex("6C86D0"), roofShade = Color.FromHex("3E4F92");
        DrawShadow(pen, 84);
        DrawTower(pen, 0, -30, 1.15f, masonry, roof, roofShade);
        pen.CelShade("M-56-46h112v46q-56 7-112 0z", masonry.Stone.Lighten(0.25f), masonry.Shade, 6, 3);
        pen.CelShade("M-60-54h14v8h10v-8h14v8h10v-8h14v8h10v-8h14v8h10v-8h14v8h10v-8h10v16h-130z", masonry.Stone.Lighten(0.35f), masonry.Shade, 4, 2.6f);
        pen.CelShade("M-15 3v-24q0-14 15-14t15 14v24z", wood, woodShade, 3, 2.6f);
        pen.Stroke("M-7 1v-32M0 2v-36M7 1v-32", woodShade, 2);
        DrawWindow(pen, -36, -22);
        DrawWindow(pen, 36, -22);
        DrawTower(pen, -62, 2, 0.92f, masonry, roof, roofShade);
        DrawTower(pen, 62, 2, 0.92f, masonry, roof, roofShade);
    }

    static void DrawTower(Pen pen, float x, float y, float scale, StoneColors masonry, SKColor roof, SKColor roofShade)
    {
        using var place = pen.PushTransform(x, y, scale);
        pen.Stroke("M0-112v-22", Color.Ink, 3);
        pen.CelShade("M1-134q12-4 22 4q-10 2-22 9z", Color.FromHex("F3B84A"), Color.FromHex("B9772A"), 2, 2);
        pen.CelShade("M-19-64h38v62q-19 6-38 0z", masonry.Stone.Lighten(0.3f), masonry.Shade, 5, 3);
        pen.Stroke("M-14-20h8M4-34h9M-12-48h7M6-12h7", masonry.Shade, 2);
        pen.CelShade("M-4-36v-8q0-5 4-5t4 5v8z", lamp, Color.FromHex("C9964A"), 1, 2);
        pen.CelShade("M-27-62Q-10-84 0-114Q10-84 27-62Q0-54-27-62z", roof, roofShade, 5, 3);
    }

    static void DrawWindmill(Pen pen)
    {
        DrawShadow(pen, 46);
        pen.CelShade("M-28 0L-19-66h38L28 0Q0 7-28 0z", wall, wallShade, 5, 3);
        pen.CelShade("M-9 3v-18q0-9 9-9t9 9v18z", wood, woodShade, 3, 2.4f);
        DrawWindow(pen, 0, -44);
        pen.CelShade("M-25-62Q-14-92 0-94T25-62Q0-54-25-62z", Color.FromHex("CC6A54"), Color.FromHex("853A34"), 5, 3);
        using (pen.PushTransform(0, -72, 1f, 22f))
        {
            for (int sail = 0; sail < 4; sail++)
                using (pen.PushTransform(0, 0, 1f, 90f * sail))
                {
                    pen.CelShade("M-2 0h4v-46h-4z", wood, woodShade, 1, 2);
                    pen.CelShade("M3-12h12v-32h-12z", Color.FromHex("FFF4DC"), Color.FromHex("D2BC94"), 3, 2);
                    pen.Stroke("M4-23h10M4-34h10", Color.FromHex("B59E74"), 1.6f);
                }
            pen.FillOval(0, 0, 5, 5, Color.Ink);
            pen.FillOval(0, 0, 3, 3, lamp);
        }
    }

    static void DrawInfinityGate(Pen pen, StoneColors masonry)
    {
        DrawShadow(pen, 56);
        pen.FillGlow(0, -44, 70, 66, Color.FromHex("A070FF").WithOpacity(0.55f));
        pen.CelShade("M-44 3v-52Q-44-98 0-98T44-49V3H26v-50Q26-78 0-78T-26-47V3z", masonry.Stone.Lighten(0.1f), masonry.Shade, 5, 3);
        pen.Fill("M-26 2v-49Q-26-78 0-78T26-47V2Q0 6-26 2z", Color.FromHex("3A1E78"));
        pen.FillOval(0, -38, 21, 31, Color.FromHex("7A4AE0"));
        pen.FillOval(0, -38, 14, 22, Color.FromHex("B07CFF"));
        pen.FillOval(0, -38, 7, 11, Color.FromHex("F0DCFF"));
        pen.Stroke("M-16-54Q0-68 15-50M16-22Q0-6-15-26", Color.FromHex("E4C8FF"), 2.4f);
        foreach (float x in new[] { -35f, 35f })
            pen.Stroke(x < 0 ? "M-35-12l5-6l-5-6M-35-34l5-6l-5-6" : "M35-12l-5-6l5-6M35-34l-5-6l5-6", Color.FromHex("C9A4FF"), 2.4f);
        pen.CelShade("M-12-92L0-112L12-92L0-84z", Color.FromHex("C9A4FF"), Color.FromHex("7A4AC8"), 3, 2.6f);
        pen.CelShade("M-50 4h30v-9h-30zM20 4h30v-9h-30z", masonry.Stone, masonry.Shade, 3, 2.6f);
    }

    static void DrawStoneCircle(Pen pen, StoneColors masonry)
    {
        pen.FillOval(0, -6, 62, 24, Color.FromHex("DCEFD0").WithOpacity(0.28f));
        pen.FillGlow(0, -10, 52, 26, Color.FromHex("9CF0E0").WithOpacity(0.5f));
        foreach (var (x, y, scale) in new[] { (-30f, -20f, 0.8f), (2f, -26f, 0.9f), (32f, -19f, 0.78f), (-52f, 0f, 1f), (52f, 2f, 0.95f), (-20f, 12f, 0.7f), (24f, 13f, 0.74f) })
            using (pen.PushTransform(x, y, scale))
            {
                DrawShadow(pen, 14);
                pen.CelShade("M-10 1L-9-38Q-2-50 8-42L10 1Q0 5-10 1z", masonry.Stone, masonry.Shade, 4, 2.6f);
                pen.Stroke("M0-32v14M-3-26l6-4", Color.FromHex("B4FFF0"), 2.4f);
            }
    }

    static void DrawRuin(Pen pen, StoneColors masonry)
    {
        SKColor stone = masonry.Stone.Lighten(0.4f);
        pen.FillOval(0, -4, 66, 22, stone.WithOpacity(0.3f));
        foreach (var (x, y, height) in new[] { (-44f, -12f, 62f), (-14f, -16f, 34f), (18f, -16f, 70f), (48f, -10f, 24f) })
            using (pen.PushTransform(x, y))
            {
                DrawShadow(pen, 14);
                pen.CelShade($"M-9 0v{-height}l6 4l5-6l7 4v{height - 2}z", stone, masonry.Shade, 4, 2.6f);
                pen.Stroke($"M-3-4v{-height + 12}M3-4v{-height + 12}", masonry.Shade.WithOpacity(0.6f), 1.6f);
                pen.CelShade("M-13 3h26v-8h-26z", stone, masonry.Shade, 3, 2.4f);
            }
        using (pen.PushTransform(-4, 8, 1f, 84f))
            pen.CelShade("M-8 16h16v-44h-16z", stone, masonry.Shade, 4, 2.6f);
        pen.Fill("M-56-50q10 4 10 18q-6 6-8-4q-4 8-6-2zM12-70q14 0 16 16q-8 6-8-4q-6 4-8-12z", masonry.Moss);
    }

    static void DrawDragonGate(Pen pen, StoneColors masonry)
    {
        SKColor stone = masonry.Stone.Darken(0.1f), bone = Color.FromHex("F0E4C4"), boneShade = Color.FromHex("B8A07C");
        DrawShadow(pen, 66);
        pen.FillGlow(0, -34, 56, 50, Color.FromHex("FF7A3A").WithOpacity(0.6f));
        pen.CelShade("M-54 3v-58h26v58zM28 3v-58h26v58z", stone, masonry.Shade, 5, 3);
        pen.Fill("M-28 2v-50h56v50Q0 7-28 2z", Color.FromHex("4A1630"));
        pen.FillGlow(0, -14, 28, 32, Color.FromHex("FFB04A").WithOpacity(0.9f));
        pen.CelShade("M-60-50h120v-16h-120z", stone.Lighten(0.1f), masonry.Shade, 4, 3);
        pen.CelShade("M-42-66q-18-6-20-34q10 16 32 18zM42-66q18-6 20-34q-10 16-32 18z", bone, boneShade, 3, 2.6f);
        pen.CelShade("M-30-62Q-34-92-12-96Q0-102 12-96Q34-92 30-62Q20-54 12-46h-24Q-20-54-30-62z", bone, boneShade, 5, 3);
        pen.Fill("M-20-78l14 6q-4 8-12 4zM20-78l-14 6q4 8 12 4z", Color.FromHex("B92F2C"));
        pen.Stroke("M-8-50v-6M0-49v-7M8-50v-6M-4-64v3M4-64v3", Color.Ink, 2.2f);
        pen.CelShade("M-49-44h16v30l-8-6l-8 6zM33-44h16v30l-8-6l-8 6z", Color.FromHex("D04A44"), Color.FromHex("7C2D2B"), 3, 2.2f);
    }
}
