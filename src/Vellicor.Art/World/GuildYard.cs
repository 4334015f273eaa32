/*
 * Paints the scene through Pen from back to front, so that a later call covers an earlier one.
 * Draw makes one seeded generator and hands it first to the wall, then to the ground, so bricks,
 * flagstones and tufts take their numbers from one sequence in that order. Lamps, barrels and fire
 * follow on the finished ground, and the darkening comes last, over all of them. The flagstone
 * rings, the glow on the ground and the fire share one centre, firePosition.
 */
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The yard of the guild's castle at dusk: a wall with banners, and the ground on which the members stand around a fire.</summary>
static class GuildYard
{
    /// <summary>
    /// Positions below are plain numbers chosen to fit this size: the fire's x of 350 is half the
    /// width, and the lamps at 60 and 640 stand 60 from either edge. A new width means moving them
    /// too.
    /// </summary>
    public const float Width = 700f, Height = 356f;

    static readonly SKPoint firePosition = new(350, 246);

    static readonly SKColor stone = Color.FromHex("9C93AC");
    static readonly SKColor stoneShade = Color.FromHex("5E5674");
    static readonly SKColor ground = Color.FromHex("A98C74");
    static readonly SKColor groundShade = Color.FromHex("5C4650");
    static readonly SKColor firelight = Color.FromHex("FFB04A");
    static readonly SKColor shadow = Color.FromHex("14202E");
    static readonly SKColor night = Color.FromHex("141824");

    public static void Draw(Pen pen)
    {
        // One more random number taken for the bricks shifts all later ones, which changes the
        // flagstones and tufts as well.
        var random = new SeededRandom("guild yard");
        DrawWall(pen, random);
        DrawGround(pen, random);
        // The lamps stand at y 128, farther away than the barrels at about 150 and the fire at
        // 246, so this order lets nearer things cover farther ones.
        foreach (float x in new[] { 60f, 640f })
            DrawLamp(pen, x, 128);
        DrawBarrels(pen, 22, 150);
        DrawBarrels(pen, 676, 152);
        DrawFire(pen);
        DarkenLowerPart(pen);
    }

    /// <summary>
    /// Has no effect at y 250 and reaches 0.7 at the lower edge; halfway, at 303, it is 0.35.
    /// </summary>
    static void DarkenLowerPart(Pen pen) =>
        pen.FillGradient(new SKRect(0, 250, Width, Height), (0f, night.WithOpacity(0f)), (1f, night.WithOpacity(0.7f)));

    static void DrawWall(Pen pen, SeededRandom random)
    {
        pen.FillGradient(new SKRect(0, 0, Width, 120), (0f, Color.FromHex("4A4468")), (1f, stone));
        DrawBricks(pen, random);
        SKColor red = Color.FromHex("C65F4D");
        SKColor blue = Color.FromHex("4F6CB8");
        foreach (float x in new[] { 130f, 250f, 450f, 570f })
            DrawWindow(pen, x, 92);
        DrawGate(pen, 350, 112);
        // The two loops together give banners at 70, 190, 292, 408, 510 and 630 in alternating
        // colours, with windows and gate in the gaps. The rods at 292 and 408 reach about 4 units
        // over the arch, so the gate has to be drawn before them.
        foreach (float x in new[] { 70f, 292f, 510f })
            DrawBanner(pen, x, 44, cloth: red);
        foreach (float x in new[] { 190f, 408f, 630f })
            DrawBanner(pen, x, 44, cloth: blue);
        // The shade runs to 116, but the ground is later painted from 114 down, so the two overlap
        // and leave no gap.
        DrawShadeAtWallFoot();

        void DrawShadeAtWallFoot() => pen.FillGradient(new SKRect(0, 100, Width, 116), (0f, stoneShade.WithOpacity(0f)), (1f, stoneShade));
    }

    static void DrawBricks(Pen pen, SeededRandom random)
    {
        const float firstRowTop = 4, wallFoot = 112, brickWidth = 44, brickHeight = 18, joint = 1.5f;
        // The rows start at 4, 22, 40, 58, 76 and 94, and the last one ends at 112, exactly at the
        // foot of the wall.
        for (float rowTop = firstRowTop; rowTop < wallFoot; rowTop += brickHeight)
        {
            // The cast drops the offset of 4: 22 / 18 gives row 1 and 94 / 18 gives row 5. This
            // works as long as firstRowTop is smaller than brickHeight.
            int row = (int)(rowTop / brickHeight);
            bool isShiftedRow = row % 2 == 1;
            float rowShift = isShiftedRow ? brickWidth / 2 : 0;
            // Starts at -30, or at -8 in odd rows, so that a cut brick fills the left edge. The
            // shift of half a brick keeps the joints of neighbouring rows from lining up.
            for (float x = -30 + rowShift; x < Width; x += brickWidth)
            {
                SKColor brick = random.NextBool(0.5f) ? stoneShade : stone.Lighten(0.15f);
                pen.FillBox(x + joint, rowTop + joint, brickWidth - 2 * joint, brickHeight - 2 * joint, brick.WithOpacity(0.3f), radius: 3);
            }
        }
    }

    /// <summary>
    /// The pane rises 42 units from (x, y), so with y 92 it spans 50 to 92. The glow is drawn first
    /// and shows around the pane.
    /// </summary>
    static void DrawWindow(Pen pen, float x, float y)
    {
        const string window = "M-11 0v-30q0-12 11-12t11 12v30z";
        const string bars = "M0-41v40M-11-20h22";

        using var transform = pen.PushTransform(x, y);
        SKColor lamplight = Color.FromHex("FFD07A");
        pen.FillGlow(0, -14, radiusX: 40, radiusY: 40, lamplight.WithOpacity(0.5f));
        pen.CelShade(window, Color.FromHex("FFE3A0"), Color.FromHex("E8A04A"), shadeHeight: 4, outlineWidth: 3);
        pen.Stroke(bars, Color.FromHex("6E4728"), width: 2.4f);
    }

    /// <summary>
    /// With y 112 the arch ends at 114, where the ground begins. The firelight lies over the dark
    /// gateway and under the grating, so the bars stand out against it.
    /// </summary>
    static void DrawGate(Pen pen, float x, float y)
    {
        const string arch = "M-42 2v-66q0-34 42-34t42 34v66z";
        const string gateway = "M-30 2v-62q0-26 30-26t30 26v62z";
        const string grating = "M-18 2v-80M0 2v-86M18 2v-80M-30-30h60M-30-56h60";

        using var transform = pen.PushTransform(x, y);
        pen.CelShade(arch, stone.Lighten(0.2f), stoneShade, shadeHeight: 5, outlineWidth: 3);
        pen.Fill(gateway, Color.FromHex("2A2140"));
        pen.FillGlow(0, -14, radiusX: 28, radiusY: 34, firelight.WithOpacity(0.5f));
        pen.Stroke(grating, Color.FromHex("4A3A44"), width: 3);
    }

    /// <summary>
    /// The rod takes the 5 units above (x, y) and the cloth hangs 56 below, so with y 44 a banner
    /// spans 39 to 100.
    /// </summary>
    static void DrawBanner(Pen pen, float x, float y, SKColor cloth)
    {
        const string banner = "M-16 0h32v44l-16 12l-16-12z";
        const string star = "M0 10L4 20L14 21L6 27L8 37L0 31L-8 37L-6 27L-14 21L-4 20z";

        using var transform = pen.PushTransform(x, y);
        SKColor rodColor = Color.FromHex("8A6A4C");
        pen.FillBox(left: -20, top: -5, width: 40, height: 5, rodColor, radius: 2);
        pen.CelShade(banner, cloth, cloth.Darken(0.35f), shadeHeight: 4, outlineWidth: 2.4f);
        pen.Fill(star, Color.FromHex("F3CE7E"));
    }

    static void DrawGround(Pen pen, SeededRandom random)
    {
        // The middle stop lies at 114 + 0.4 * 242, about y 211, so the ground is brightest a
        // little behind the fire.
        pen.FillGradient(new SKRect(0, 114, Width, Height), (0f, ground.Darken(0.25f)), (0.4f, ground), (1f, groundShade));
        DrawFlagstones(pen, random);
        DrawTufts(pen, random);
        // Drawn after the stones and tufts to tint them; the lamps, barrels and fire come later
        // and keep their own colours.
        pen.FillGlow(firePosition.X, firePosition.Y, radiusX: 330, radiusY: 130, firelight.WithOpacity(0.5f));
    }

    /// <summary>Draws tufts of grass at the foot of the wall and at the lower edge, where nobody walks.</summary>
    static void DrawTufts(Pen pen, SeededRandom random)
    {
        const int tuftCount = 26;
        for (int i = 0; i < tuftCount; i++)
        {
            float x = random.NextFloat(0, Width);
            bool isAtWall = random.NextBool(0.5f);
            float y = isAtWall ? random.NextFloat(118, 130) : random.NextFloat(310, 336);
            using (pen.PushTransform(x, y, random.NextFloat(0.5f, 0.9f)))
                LandscapeObjects.DrawGrass(pen, Color.FromHex("6E8A5A"));
        }
    }

    /// <summary>Draws flagstones in rings around the fire. The rings are flat ovals, because the ground is seen from the side.</summary>
    static void DrawFlagstones(Pen pen, SeededRandom random)
    {
        const int ringCount = 8;
        const float innerRadius = 66, ringDistance = 52, flatness = 0.34f, wallFoot = 122;
        for (int ring = 0; ring < ringCount; ring++)
        {
            // Radii grow from 66 to 430 and stone counts from 10 to 45. With a fixed count the
            // stones of the outer rings would lie far apart.
            float ringRadius = innerRadius + ringDistance * ring;
            int stoneCount = 10 + 5 * ring;
            float stoneRadiusX = 21 + ring * 0.6f;
            float stoneRadiusY = 7.4f + ring * 0.25f;
            for (int i = 0; i < stoneCount; i++)
            {
                // Odd rings are turned by half a step so that they don't all begin on the same
                // line: ring 1 starts at 0.5 * 360 / 15 = 12 degrees.
                float angle = (i + ring * 0.5f) * MathF.Tau / stoneCount;
                float x = firePosition.X + ringRadius * MathF.Cos(angle);
                float y = firePosition.Y + ringRadius * flatness * MathF.Sin(angle);
                // This affects the two outer rings: ring 7 would rise to 246 - 430 * 0.34, about y
                // 100, and ring 6 to about 117, while ring 5 stays below 135. A skipped stone
                // takes no random number.
                bool isBehindWall = y < wallFoot;
                if (isBehindWall)
                    continue;
                SKColor stoneColor = random.NextBool(0.5f) ? ground.Lighten(0.22f) : groundShade.Lighten(0.12f);
                pen.FillOval(x, y, stoneRadiusX, stoneRadiusY, stoneColor.WithOpacity(0.4f));
            }
        }
    }

    /// <summary>
    /// Post, lantern and roof meet at 36 and 56 units above (x, y), so a change to one height means
    /// moving the parts above it.
    /// </summary>
    static void DrawLamp(Pen pen, float x, float y)
    {
        const string post = "M-3 0v-36h6v36z";
        const string lantern = "M-9-36h18l3-20h-24z";
        const string roof = "M-14-56L0-66L14-56z";

        using var transform = pen.PushTransform(x, y);
        pen.FillGlow(0, -44, radiusX: 60, radiusY: 60, firelight.WithOpacity(0.6f));
        pen.FillOval(2, 1, radiusX: 13, radiusY: 4, shadow.WithOpacity(0.4f));
        pen.CelShade(post, Color.FromHex("8A6A4C"), Color.FromHex("4A3A44"), shadeHeight: 2, outlineWidth: 2.4f);
        pen.CelShade(lantern, Color.FromHex("FFE08A"), Color.FromHex("E89A3A"), shadeHeight: 4, outlineWidth: 2.6f);
        pen.CelShade(roof, Color.FromHex("7A7488"), Color.FromHex("4A465A"), shadeHeight: 2, outlineWidth: 2.2f);
    }

    static void DrawBarrels(Pen pen, float x, float y)
    {
        const string barrel = "M-11 0Q-16-15-11-30h22Q16-15 11 0Q0 4-11 0z";
        const string hoops = "M-13-8Q0-4 13-8M-13-22Q0-18 13-22";

        (float X, float Y, float Scale)[] barrels = [(-10f, -10f, 0.9f), (12f, 0f, 1f)];
        // The rear barrel comes first, 10 units higher and at 0.9 of the size, so the front one
        // overlaps it.
        foreach (var (offsetX, offsetY, scale) in barrels)
            using (pen.PushTransform(x + offsetX, y + offsetY, scale))
            {
                pen.FillOval(2, 1, radiusX: 16, radiusY: 5, shadow.WithOpacity(0.4f));
                pen.CelShade(barrel, Color.FromHex("B98352"), Color.FromHex("6E4728"), shadeHeight: 4, outlineWidth: 2.6f);
                pen.Stroke(hoops, Color.FromHex("4A465A"), width: 2.6f);
            }
    }

    static void DrawFire(Pen pen)
    {
        const string logs = "M-26 2L22-14l4 6L-20 9zM26 2L-22-14l-4 6L20 9z";
        const string outerFlame = "M-24-2Q-30-28-12-46Q-12-34-5-32Q-8-56 8-74Q6-52 16-44Q18-50 17-56Q32-32 24-4Q0 8-24-2z";
        const string middleFlame = "M-17-2Q-21-20-9-34Q-7-24-2-22Q-4-42 6-54Q6-38 13-30Q22-16 16-2Q0 6-17-2z";
        const string innerFlame = "M-9-1Q-11-14-2-24Q1-32 3-34Q4-22 8-16Q12-8 8-1Q0 4-9-1z";

        // DrawFireplace takes no position and relies on this moved origin.
        using var transform = pen.PushTransform(firePosition.X, firePosition.Y);
        DrawFireplace(pen);
        pen.CelShade(logs, Color.FromHex("A87648"), Color.FromHex("5E3E28"), shadeHeight: 3, outlineWidth: 2.4f);
        pen.FillGlow(0, -26, radiusX: 74, radiusY: 74, firelight.WithOpacity(0.75f));
        // The flames go from largest to smallest, because each smaller one covers the middle of
        // the one before.
        pen.Fill(outerFlame, Color.FromHex("F0702E"));
        pen.Fill(middleFlame, Color.FromHex("FFB43E"));
        pen.Fill(innerFlame, Color.FromHex("FFF0A8"));
    }

    /// <summary>Draws a pit with a ring of stones, in which the fire burns.</summary>
    static void DrawFireplace(Pen pen)
    {
        const string ringStone = "M-9 4Q-10-7 0-8T9 4Q0 8-9 4z";
        const int stoneCount = 14;
        const float ringRadiusX = 46, ringRadiusY = 13.5f;

        SKColor pitWall = stoneShade;
        SKColor pitBottom = Color.FromHex("3A2030");
        pen.FillOval(0, 4, radiusX: 62, radiusY: 20, shadow.WithOpacity(0.45f));
        // This oval is 3 units wider on either side than the pit wall drawn over it, and the part
        // left visible forms the outline.
        pen.FillOval(0, 0, radiusX: 54, radiusY: 18, Color.Ink);
        pen.FillOval(0, -1, radiusX: 51, radiusY: 15.5f, pitWall);
        pen.FillOval(0, -2, radiusX: 40, radiusY: 11, pitBottom);
        for (int i = 0; i < stoneCount; i++)
        {
            // The 14 stones lie about 26 degrees apart on an oval between the edge of the pit's
            // bottom, 40 by 11, and that of its wall, 51 by 15.5.
            float angle = i * MathF.Tau / stoneCount;
            using (pen.PushTransform(ringRadiusX * MathF.Cos(angle), ringRadiusY * MathF.Sin(angle)))
                pen.CelShade(ringStone, stone.Lighten(0.15f), stoneShade, shadeHeight: 3, outlineWidth: 2.2f);
        }
    }
}
