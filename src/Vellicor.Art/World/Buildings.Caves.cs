/*
 * Draws the entrances of dungeons by combining a rock, a light colour and a decoration from one
 * table. DrawCave picks a row and paints from back to front: shadow, rock, dark entrance, glow,
 * decoration. The rocks share one coordinate system, with the middle of the foot at the origin and
 * y growing downwards, and must leave room for the same entrance, about 54 wide and 46 high.
 * Decorations are drawn once around their own foot and placed on both sides by DrawOnBothSides.
 */
using SkiaSharp;

namespace Vellicor.Art;

static partial class Buildings
{
    /// <summary>
    /// The looks of the dungeons' entrances, in the order of the dungeons. Each has another rock, light or decoration, so that players recognise the dungeon.
    /// </summary>
    static readonly (Action<Pen, StoneColors> DrawRock, SKColor Light, Action<Pen, SKColor> DrawDecoration)[] caves =
    [
        (DrawHill,       Color.FromHex("7FE0D2"), DrawCrystals),
        (DrawHollowTree, Color.FromHex("FF9B4A"), DrawTorches),
        (DrawNeedleRock, Color.FromHex("8CB8FF"), DrawCrystals),
        (DrawSkullRock,  Color.FromHex("FF6E7E"), DrawStakes),
        (DrawGraveMound, Color.FromHex("8CE06A"), DrawTorches),
        (DrawTemple,     Color.FromHex("FFC24A"), DrawBanners),
        (DrawNeedleRock, Color.FromHex("FF6E7E"), DrawBanners),
        (DrawHollowTree, Color.FromHex("8CE06A"), DrawStakes),
        (DrawHill,       Color.FromHex("8CB8FF"), DrawStakes),
        (DrawSkullRock,  Color.FromHex("B77BFF"), DrawTorches),
        (DrawTemple,     Color.FromHex("7FE0D2"), DrawTorches),
        (DrawGraveMound, Color.FromHex("FFC24A"), DrawBanners),
    ];

    /// <param name="caveIndex">Index of the cave among those of its region.</param>
    static void DrawCave(Pen pen, StoneColors colors, int caveIndex)
    {
        // T mirrors the control point -32,-44 at 0,-46, which gives 32,-48 for the right half of
        // the arch. The threshold sags to y 4.5, just above the lowest edge of the rocks.
        const string entrance = "M-27 2Q-32-44 0-46T27 2Q0 7-27 2z";

        // More caves than rows start the table again: with 12 rows, index 12 looks like index 0.
        // The index must not be negative, as the remainder would be negative too.
        var cave = caves[caveIndex % caves.Length];
        DrawShadow(pen, radius: 56);
        // The rock has to come before the entrance, which would otherwise be covered by it.
        cave.DrawRock(pen, colors);
        pen.CelShade(entrance, darkness, deepDarkness, shadeHeight: 4, outlineWidth: 2.4f);
        DrawLightInEntrance(pen, cave.Light);
        cave.DrawDecoration(pen, cave.Light);
    }

    static void DrawLightInEntrance(Pen pen, SKColor light)
    {
        // Spans x from -24 to 24 and y from -40 to 4, so the light stays within the dark entrance.
        pen.FillGlow(0, -18, radiusX: 24, radiusY: 22, light.WithOpacity(0.85f));
        pen.FillOval(0, -13, radiusX: 7, radiusY: 11, light.Lighten(0.4f).WithOpacity(0.9f));
    }

    static void DrawHill(Pen pen, StoneColors colors)
    {
        // The last curve bends the foot down to y 5, as (1 + 2*9 + 1) / 4 = 5, which is deep
        // enough to hold the threshold.
        const string rock = "M-52 1C-58-30-38-52-28-66Q-14-78 0-72Q22-80 32-60C46-48 56-28 52 1Q0 9-52 1z";
        const string cracks = "M-40-16l10-14M-22-60l12 6M36-40l-10-8M42-14l-8-10";
        const string moss = "M-29-64Q-14-77 0-71Q22-79 33-58Q24-64 18-61Q14-50 9-62Q0-70-8-62Q-12-52-16-62z";

        pen.CelShade(rock, colors.Stone, colors.Shade, shadeHeight: 6, outlineWidth: 3);
        pen.Stroke(cracks, colors.Shade, width: 2.4f);
        pen.Fill(moss, colors.Moss);
    }

    static void DrawNeedleRock(Pen pen, StoneColors colors)
    {
        const string needles = "M-54 1L-50-30L-37-42L-31-74L-17-58L-3-94L13-64L27-78L35-44L48-32L54 1Q0 9-54 1z";
        // Each facet starts two units below the tip of its needle, such as -92 under -94, so the
        // outline at the tip stays visible.
        const string shadedSides = "M-3-92L11-63L6-50L-4-56zM27-76L34-44L26-48zM-31-72L-24-50L-33-44z";
        const string cracks = "M-42-14l8-12M44-12l-9-12M-14-54l5 8";
        const string moss = "M-50-29L-37-41L-35-30Q-42-20-47-22zM35-43L48-31Q44-22 39-29z";

        pen.CelShade(needles, colors.Stone, colors.Shade, shadeHeight: 6, outlineWidth: 3);
        pen.Fill(shadedSides, colors.Shade.WithOpacity(0.45f));
        pen.Stroke(cracks, colors.Shade, width: 2.4f);
        pen.Fill(moss, colors.Moss);
    }

    /// <summary>Draws a hollow tree as thick as a house.</summary>
    static void DrawHollowTree(Pen pen, StoneColors colors)
    {
        const string trunk = "M-60 3Q-40-4-39-26Q-36-50-40-72Q0-86 40-72Q36-50 39-26Q40-4 60 3Q34 8 0 6T-60 3z";
        const string bark = "M-33-22q2-22-1-42M-20-56q0-6-1-10M20-56q0-6 1-10M33-22q-2-22 1-42M-44-2l6-8M44-2l-6-8";
        const string moss = "M-40-66Q-30-60-26-64Q-24-48-30-46Q-36-50-39-44zM40-66Q32-58 24-63Q26-54 34-52Q37-48 38-52z";
        // Shared by the four ovals of the cut, which must stay concentric.
        const float cutY = -74;

        pen.CelShade(trunk, wood, woodShade, shadeHeight: 6, outlineWidth: 3);
        pen.Stroke(bark, woodShade, width: 2.4f);
        // The ovals go from large to small, since each covers the middle of the one before. What
        // remains visible is an ink rim 3 wide at the sides, then wood, then a growth ring between
        // the radii 22 and 12.
        pen.FillOval(0, cutY, radiusX: 39, radiusY: 10, Color.Ink);
        pen.FillOval(0, cutY, radiusX: 36, radiusY: 7.6f, cutWood);
        pen.FillOval(0, cutY, radiusX: 22, radiusY: 4.4f, growthRing);
        pen.FillOval(0, cutY, radiusX: 12, radiusY: 2.4f, cutWood);
        pen.Fill(moss, colors.Moss);
    }

    /// <summary>Draws a rock with the face of a skull, whose mouth is the entrance.</summary>
    static void DrawSkullRock(Pen pen, StoneColors colors)
    {
        const string skull = "M-46 1L-44-24Q-60-36-54-62Q-44-92 0-92T54-62Q60-36 44-24L46 1Q0 9-46 1z";
        const string eyes = "M-38-58q12-12 24 0q2 14-10 16q-16 0-14-16zM38-58q-12-12-24 0q-2 14 10 16q16 0 14-16z";
        // Ends at y -46, where the top of the entrance lies that DrawCave paints later as the
        // mouth.
        const string nose = "M-5-46L0-56L5-46z";
        const string cracks = "M-20-88l6 10l-3 8M44-44l-8-4";
        const string moss = "M-50-68Q-38-92-6-91Q-12-82-20-84Q-24-72-32-80Q-40-66-50-68z";

        pen.CelShade(skull, colors.Stone.Lighten(0.3f), colors.Shade, shadeHeight: 6, outlineWidth: 3);
        pen.Fill(eyes, deepDarkness);
        pen.Fill(nose, deepDarkness);
        pen.Stroke(cracks, colors.Shade, width: 2.4f);
        pen.Fill(moss, colors.Moss);
    }

    /// <summary>Draws a grave mound with a doorway of great stones.</summary>
    static void DrawGraveMound(Pen pen, StoneColors colors)
    {
        const string mound = "M-64 2C-60-50-38-86 0-86S60-50 64 2Q0 10-64 2z";
        const string standingStones = "M-38 4L-36-44L-22-46L-20 4zM38 4L36-44L22-46L20 4z";
        const string lintel = "M-46-42L-42-60Q0-66 44-59L47-42Q0-48-46-42z";

        SKColor turf = colors.Moss.Lighten(0.25f);
        pen.CelShade(mound, turf, colors.Moss.Darken(0.25f), shadeHeight: 9, outlineWidth: 3);
        (float X, float Y)[] tufts = [(-10f, -70f), (24f, -66f), (-40f, -42f), (49f, -30f)];
        // Each transform ends with its pass, so the positions don't add up. The tufts come before
        // the stones, which therefore stand in front of them.
        foreach (var (x, y) in tufts)
            using (pen.PushTransform(x, y, scale: 0.7f))
                LandscapeObjects.DrawGrass(pen, colors.Moss.Darken(0.15f));
        pen.CelShade(standingStones, colors.Stone, colors.Shade, shadeHeight: 4, outlineWidth: 2.8f);
        // Drawn after the standing stones to hide their upper ends, which reach a little above its
        // lower edge.
        pen.CelShade(lintel, colors.Stone.Lighten(0.15f), colors.Shade, shadeHeight: 5, outlineWidth: 3);
    }

    /// <summary>Draws the front of a sunken temple.</summary>
    static void DrawTemple(Pen pen, StoneColors colors)
    {
        const string steps = "M-52 4v-9h104v9q-52 5-104 0z";
        const string columns = "M-46-4v-48h16v48zM46-4v-48h-16v48z";
        const string grooves = "M-41-8v-40M-35-8v-40M41-8v-40M35-8v-40";
        const string gable = "M-56-50h112v-10L0-88L-56-60z";
        const string moss = "M-56-60L-30-73Q-32-62-38-62Q-40-52-46-58Q-50-50-56-52zM30-73L42-67Q40-58 34-62z";

        SKColor stone = colors.Stone.Lighten(0.35f);
        pen.CelShade(steps, stone, colors.Shade, shadeHeight: 3, outlineWidth: 2.8f);
        // Must come before the columns and the gable, which hide the edges of this box: its sides
        // at -38 and 38 lie behind columns from 30 to 46, and its top at -54 behind the gable,
        // whose base is at -50.
        DrawRoomBehindColumns();
        pen.CelShade(columns, stone, colors.Shade, shadeHeight: 4, outlineWidth: 2.8f);
        pen.Stroke(grooves, colors.Shade.WithOpacity(0.7f), width: 1.6f);
        pen.CelShade(gable, stone, colors.Shade, shadeHeight: 5, outlineWidth: 3);
        DrawRoundWindow();
        pen.Fill(moss, colors.Moss);

        void DrawRoomBehindColumns() => pen.FillBox(left: -38, top: -54, width: 76, height: 50, colors.Shade);

        void DrawRoundWindow() => pen.FillOval(0, -66, radiusX: 7, radiusY: 7, colors.Shade);
    }

    /// <summary>
    /// The flames have fixed colours; the light is a parameter only because the table expects this
    /// signature.
    /// </summary>
    static void DrawTorches(Pen pen, SKColor light) => DrawOnBothSides(pen, scale: 1f, DrawTorch);

    static void DrawTorch(Pen pen)
    {
        const string handle = "M-2 0V-26H2V0z";
        const string outerFlame = "M-5-27Q-6-35 0-43Q6-35 5-27Q0-24-5-27z";
        const string innerFlame = "M-2-27Q-3-32 0-36Q3-32 2-27z";

        pen.CelShade(handle, wood, woodShade, shadeHeight: 1, outlineWidth: 1.8f);
        // Lies between handle and flames, so it shines over the wood but doesn't tint the flames.
        pen.FillGlow(0, -32, radiusX: 18, radiusY: 18, torchlight.WithOpacity(0.7f));
        pen.Fill(outerFlame, Color.FromHex("FF9A34"));
        pen.Fill(innerFlame, Color.FromHex("FFE88A"));
    }

    /// <summary>
    /// The lambda carries the light along, because DrawOnBothSides passes nothing but the pen.
    /// </summary>
    static void DrawCrystals(Pen pen, SKColor light) => DrawOnBothSides(pen, scale: 0.4f, crystalPen => LandscapeObjects.DrawCrystals(crystalPen, light));

    /// <summary>
    /// The delegate type Action&lt;Pen&gt; selects the overload with one parameter, so this doesn't
    /// call itself.
    /// </summary>
    static void DrawStakes(Pen pen, SKColor light) => DrawOnBothSides(pen, scale: 1f, DrawStakes);

    static void DrawStakes(Pen pen)
    {
        const string stakes = "M-9 1L-13-22L-4-2L0-29L4-2L13-22L9 1z";
        pen.CelShade(stakes, Color.FromHex("C9A070"), woodShade, shadeHeight: 2, outlineWidth: 1.8f);
    }

    static void DrawBanners(Pen pen, SKColor light)
    {
        // Mixing in a dark red gives each cave's banners their own tone, related to its light.
        SKColor cloth = Color.Mix(light, Color.FromHex("8A2A3A"), 0.45f);
        DrawOnBothSides(pen, scale: 1f, bannerPen => DrawBanner(bannerPen, cloth));
    }

    static void DrawBanner(Pen pen, SKColor cloth)
    {
        const string pole = "M-2 0V-46H2V0z";
        const string banner = "M-9-44H9V-18L0-24L-9-18z";

        pen.CelShade(pole, wood, woodShade, shadeHeight: 1, outlineWidth: 1.8f);
        pen.CelShade(banner, cloth, cloth.Darken(0.35f), shadeHeight: 3, outlineWidth: 2f);
    }

    /// <summary>Draws the same thing on the left and on the right side of an entrance.</summary>
    static void DrawOnBothSides(Pen pen, float scale, Action<Pen> draw)
    {
        // The thing to draw must have its foot at its origin. At 43 from the middle, even stakes
        // 13 wide to each side end at 30, clear of the entrance's edge at about 27.
        foreach (float x in new[] { -43f, 43f })
            using (pen.PushTransform(x, 5, scale))
                draw(pen);
    }
}
