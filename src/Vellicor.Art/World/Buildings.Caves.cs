using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The entrances of the dungeons. No two on the map have the same rock, light and guard.</summary>
static partial class Buildings
{
    static readonly (Action<Pen, StoneColors> Rock, SKColor Light, Action<Pen, SKColor> Guard)[] caves =
    [
        // rock   light                  what warns of the dungeon
        (DrawHill,   Color.FromHex("7FE0D2"), DrawCrystals),
        (DrawHollowTree,  Color.FromHex("FF9B4A"), DrawTorches),
        (DrawNeedleRock,   Color.FromHex("8CB8FF"), DrawCrystals),
        (DrawSkullRock,  Color.FromHex("FF6E7E"), DrawStakes),
        (DrawGraveMound, Color.FromHex("8CE06A"), DrawTorches),
        (DrawTemple, Color.FromHex("FFC24A"), DrawBanners),
        (DrawNeedleRock,   Color.FromHex("FF6E7E"), DrawBanners),
        (DrawHollowTree,  Color.FromHex("8CE06A"), DrawStakes),
        (DrawHill,   Color.FromHex("8CB8FF"), DrawStakes),
        (DrawSkullRock,  Color.FromHex("B77BFF"), DrawTorches),
        (DrawTemple, Color.FromHex("7FE0D2"), DrawTorches),
        (DrawGraveMound, Color.FromHex("FFC24A"), DrawBanners),
    ];

    static void DrawCave(Pen pen, StoneColors masonry, int number)
    {
        var (rock, light, guard) = caves[number % caves.Length];
        DrawShadow(pen, 56);
        rock(pen, masonry);
        pen.CelShade("M-27 2Q-32-44 0-46T27 2Q0 7-27 2z", dark, darkest, 4, 2.4f);
        pen.FillGlow(0, -18, 24, 22, light.WithOpacity(0.85f));
        pen.FillOval(0, -13, 7, 11, light.Lighten(0.4f).WithOpacity(0.9f));
        guard(pen, light);
    }

    static void DrawHill(Pen pen, StoneColors masonry)
    {
        pen.CelShade("M-52 1C-58-30-38-52-28-66Q-14-78 0-72Q22-80 32-60C46-48 56-28 52 1Q0 9-52 1z", masonry.Stone, masonry.Shade, 6, 3);
        pen.Stroke("M-40-16l10-14M-22-60l12 6M36-40l-10-8M42-14l-8-10", masonry.Shade, 2.4f);
        pen.Fill("M-29-64Q-14-77 0-71Q22-79 33-58Q24-64 18-61Q14-50 9-62Q0-70-8-62Q-12-52-16-62z", masonry.Moss);
    }

    /// <summary>Steep needles.</summary>
    static void DrawNeedleRock(Pen pen, StoneColors masonry)
    {
        pen.CelShade("M-54 1L-50-30L-37-42L-31-74L-17-58L-3-94L13-64L27-78L35-44L48-32L54 1Q0 9-54 1z", masonry.Stone, masonry.Shade, 6, 3);
        pen.Fill("M-3-92L11-63L6-50L-4-56zM27-76L34-44L26-48zM-31-72L-24-50L-33-44z", masonry.Shade.WithOpacity(0.45f));
        pen.Stroke("M-42-14l8-12M44-12l-9-12M-14-54l5 8", masonry.Shade, 2.4f);
        pen.Fill("M-50-29L-37-41L-35-30Q-42-20-47-22zM35-43L48-31Q44-22 39-29z", masonry.Moss);
    }

    /// <summary>A hollow tree as thick as a house.</summary>
    static void DrawHollowTree(Pen pen, StoneColors masonry)
    {
        pen.CelShade("M-60 3Q-40-4-39-26Q-36-50-40-72Q0-86 40-72Q36-50 39-26Q40-4 60 3Q34 8 0 6T-60 3z", wood, woodShade, 6, 3);
        pen.Stroke("M-33-22q2-22-1-42M-20-56q0-6-1-10M20-56q0-6 1-10M33-22q-2-22 1-42M-44-2l6-8M44-2l-6-8", woodShade, 2.4f);
        pen.FillOval(0, -74, 39, 10, Color.Ink);
        pen.FillOval(0, -74, 36, 7.6f, Color.FromHex("E0BE8A"));
        pen.FillOval(0, -74, 22, 4.4f, Color.FromHex("C99F68"));
        pen.FillOval(0, -74, 12, 2.4f, Color.FromHex("E0BE8A"));
        pen.Fill("M-40-66Q-30-60-26-64Q-24-48-30-46Q-36-50-39-44zM40-66Q32-58 24-63Q26-54 34-52Q37-48 38-52z", masonry.Moss);
    }

    /// <summary>Rock with the face of a skull; its mouth is the way in.</summary>
    static void DrawSkullRock(Pen pen, StoneColors masonry)
    {
        pen.CelShade("M-46 1L-44-24Q-60-36-54-62Q-44-92 0-92T54-62Q60-36 44-24L46 1Q0 9-46 1z", masonry.Stone.Lighten(0.3f), masonry.Shade, 6, 3);
        pen.Fill("M-38-58q12-12 24 0q2 14-10 16q-16 0-14-16zM38-58q-12-12-24 0q-2 14 10 16q16 0 14-16z", darkest);
        pen.Fill("M-5-46L0-56L5-46z", darkest);
        pen.Stroke("M-20-88l6 10l-3 8M44-44l-8-4", masonry.Shade, 2.4f);
        pen.Fill("M-50-68Q-38-92-6-91Q-12-82-20-84Q-24-72-32-80Q-40-66-50-68z", masonry.Moss);
    }

    /// <summary>A grave mound with a doorway of great stones.</summary>
    static void DrawGraveMound(Pen pen, StoneColors masonry)
    {
        SKColor turf = masonry.Moss.Lighten(0.25f);
        pen.CelShade("M-64 2C-60-50-38-86 0-86S60-50 64 2Q0 10-64 2z", turf, masonry.Moss.Darken(0.25f), 9, 3);
        foreach (var (x, y) in new[] { (-10f, -70f), (24f, -66f), (-40f, -42f), (49f, -30f) })
            using (pen.PushTransform(x, y, 0.7f))
                LandscapeObjects.DrawGrass(pen, masonry.Moss.Darken(0.15f));
        pen.CelShade("M-38 4L-36-44L-22-46L-20 4zM38 4L36-44L22-46L20 4z", masonry.Stone, masonry.Shade, 4, 2.8f);
        pen.CelShade("M-46-42L-42-60Q0-66 44-59L47-42Q0-48-46-42z", masonry.Stone.Lighten(0.15f), masonry.Shade, 5, 3);
    }

    /// <summary>The front of a sunken temple.</summary>
    static void DrawTemple(Pen pen, StoneColors masonry)
    {
        SKColor stone = masonry.Stone.Lighten(0.35f);
        pen.CelShade("M-52 4v-9h104v9q-52 5-104 0z", stone, masonry.Shade, 3, 2.8f);
        pen.FillBox(-38, -54, 76, 50, masonry.Shade);
        pen.CelShade("M-46-4v-48h16v48zM46-4v-48h-16v48z", stone, masonry.Shade, 4, 2.8f);
        pen.Stroke("M-41-8v-40M-35-8v-40M41-8v-40M35-8v-40", masonry.Shade.WithOpacity(0.7f), 1.6f);
        pen.CelShade("M-56-50h112v-10L0-88L-56-60z", stone, masonry.Shade, 5, 3);
        pen.FillOval(0, -66, 7, 7, masonry.Shade);
        pen.Fill("M-56-60L-30-73Q-32-62-38-62Q-40-52-46-58Q-50-50-56-52zM30-73L42-67Q40-58 34-62z", masonry.Moss);
    }

    static void DrawTorches(Pen pen, SKColor light) => DrawOnBothSides(pen, 1f, () =>
    {
        pen.CelShade("M-2 0V-26H2V0z", wood, woodShade, 1, 1.8f);
        pen.FillGlow(0, -32, 18, 18, Color.FromHex("FFB04A").WithOpacity(0.7f));
        pen.Fill("M-5-27Q-6-35 0-43Q6-35 5-27Q0-24-5-27z", Color.FromHex("FF9A34"));
        pen.Fill("M-2-27Q-3-32 0-36Q3-32 2-27z", Color.FromHex("FFE88A"));
    });

    static void DrawCrystals(Pen pen, SKColor light) => DrawOnBothSides(pen, 0.4f, () => LandscapeObjects.DrawCrystals(pen, light));

    static void DrawStakes(Pen pen, SKColor light) => DrawOnBothSides(pen, 1f, () =>
        pen.CelShade("M-9 1L-13-22L-4-2L0-29L4-2L13-22L9 1z", Color.FromHex("C9A070"), woodShade, 2, 1.8f));

    static void DrawBanners(Pen pen, SKColor light) => DrawOnBothSides(pen, 1f, () =>
    {
        SKColor cloth = Color.Mix(light, Color.FromHex("8A2A3A"), 0.45f);
        pen.CelShade("M-2 0V-46H2V0z", wood, woodShade, 1, 1.8f);
        pen.CelShade("M-9-44H9V-18L0-24L-9-18z", cloth, cloth.Darken(0.35f), 3, 2f);
    });

    static void DrawOnBothSides(Pen pen, float scale, Action draw)
    {
        foreach (float x in new[] { -43f, 43f })
            using (pen.PushTransform(x, 5, scale))
                draw();
    }
}
