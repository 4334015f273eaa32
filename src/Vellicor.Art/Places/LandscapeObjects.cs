/*
 * Draws single objects of a landscape from fixed shapes in a small coordinate system where up is
 * negative y. Draw chooses the method for a kind of object, and most of these methods can also be
 * called directly. They share one scheme: the whole outline is filled in a dark colour first, then
 * smaller shapes for the lit parts and the brightest spots go on top, so the order of the fills
 * matters. No state is kept; place and size come from the transform that the caller has set on the
 * pen.
 */
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// Draws plants, rocks and other objects of a landscape. The middle of an object's foot is at the origin. Objects are about 100 units high, unless the summary
/// of their method says otherwise.
/// </summary>
static class LandscapeObjects
{
    /// <summary>The circles that form a bush.</summary>
    static readonly (float X, float Y, float Radius)[] bushCircles = [(-11, -6, 8), (11, -6, 8), (0, -10, 11)];

    /// <summary>The circles that form the crown of a round tree, for each shape of the tree. Light falls on the first three circles.</summary>
    static readonly (float X, float Y, float Radius)[][] crowns =
    [
        [(0, -84, 30), (-24, -62, 25), (24, -62, 25), (-13, -46, 22), (15, -44, 22), (0, -62, 28)],
        [(6, -88, 27), (-22, -70, 27), (27, -58, 23), (-18, -46, 21), (10, -44, 23), (4, -64, 28)],
        [(-5, -78, 32), (-29, -56, 22), (22, -66, 26), (-8, -44, 23), (20, -46, 21), (0, -60, 28)],
    ];

    /// <summary>How many shapes the crown of a round tree can have.</summary>
    public static int CrownCount => crowns.Length;

    /// <param name="crownIndex">Chooses between the shapes of a round tree's crown. Other objects have only one shape.</param>
    public static void Draw(Pen pen, LandscapeObject landscapeObject, ObjectColors colors, int crownIndex = 0)
    {
        // None has no case and draws nothing, and so does any new kind until it gets a case here.
        // Crystals and mushrooms receive only the body colour; a flower takes the body colour for
        // its petals and the highlight for its centre.
        switch (landscapeObject)
        {
            case LandscapeObject.RoundTree: DrawRoundTree(pen, colors, crownIndex); break;
            case LandscapeObject.Pine: DrawPine(pen, colors); break;
            case LandscapeObject.SnowyPine: DrawPine(pen, colors, isSnowy: true); break;
            case LandscapeObject.BareTree: DrawBareTree(pen, colors); break;
            case LandscapeObject.Cactus: DrawCactus(pen, colors); break;
            case LandscapeObject.Palm: DrawPalm(pen, colors); break;
            case LandscapeObject.StoneNeedles: DrawStoneNeedles(pen, colors); break;
            case LandscapeObject.Boulder: DrawBoulder(pen, colors); break;
            case LandscapeObject.Crystal: DrawCrystals(pen, colors.Body); break;
            case LandscapeObject.Bush: DrawBush(pen, colors); break;
            case LandscapeObject.Mushroom: DrawMushroom(pen, colors.Body); break;
            case LandscapeObject.Stump: DrawStump(pen, colors); break;
            case LandscapeObject.Flower: DrawFlower(pen, colors.Body, colors.Highlight); break;
            case LandscapeObject.Mountain: DrawMountain(pen, colors); break;
            case LandscapeObject.Pillar: DrawPillar(pen, colors); break;
        }
    }

    /// <summary>The scale at which an object fits among bushes and grass.</summary>
    public static float GetScaleAsLowObject(LandscapeObject landscapeObject) => landscapeObject switch
    {
        LandscapeObject.Boulder or LandscapeObject.StoneNeedles or LandscapeObject.Crystal => 0.5f,
        LandscapeObject.Cactus or LandscapeObject.BareTree => 0.4f,
        _ => 1f,
    };

    public static void DrawRoundTree(Pen pen, ObjectColors colors, int crownIndex = 0)
    {
        const string trunk = "M-6 1l3-42h7l3 42q-7 3-13 0z";

        // The remainder lets any index from 0 up choose a crown: with three crowns, index 4 gives
        // crown 1. A negative index would fall outside the array.
        var crownCircles = crowns[crownIndex % crowns.Length];
        // Each crown needs at least three circles, and the first three need a radius above 16,
        // because the highlight is 16 smaller. The smallest now is 22, which leaves 6.
        var sunlitCircles = crownCircles[..3];
        pen.Fill(trunk, colors.Trunk);
        // All dark circles come before all lit ones, so that they merge into one crown instead of
        // covering each other's light. The circle at (0, -84) with radius 30 gets a lit one at (1,
        // -90) with radius 24: both end at y -114 at the top, and a dark rim 12 units high remains
        // below.
        foreach (var (x, y, radius) in crownCircles)
            pen.FillOval(x, y, radius, radius, colors.Shade);
        foreach (var (x, y, radius) in crownCircles)
            pen.FillOval(x + 1, y - 6, radius - 6, radius - 6, colors.Body);
        foreach (var (x, y, radius) in sunlitCircles)
            pen.FillOval(x - 4, y - 13, radius - 16, radius - 16, colors.Highlight);
    }

    public static void DrawPine(Pen pen, ObjectColors colors, bool isSnowy = false)
    {
        const string trunk = "M-5 1h10v-22h-10z";

        const int tierCount = 3;
        pen.Fill(trunk, colors.Trunk);
        // Goes from the lowest tier up, so that each tier overlaps the one below. The lower edges
        // lie at -12, -37 and -62 and the half widths are 42, 33.5 and 25; the topmost tip is at
        // -112.
        for (int tier = 0; tier < tierCount; tier++)
        {
            float bottom = -12f - 25f * tier;
            float halfWidth = 42f - 8.5f * tier;
            using SKPath branches = CreatePineTier(bottom, halfWidth, height: 50f);
            // Shade, light and snow of a tier end in the same tip, because each raised lower edge
            // is matched by a smaller height: 50, 7 + 43 and 17 + 33. Change these numbers in
            // pairs.
            pen.Fill(branches, colors.Shade);
            using SKPath litBranches = CreatePineTier(bottom - 7f, halfWidth * 0.62f, height: 43f);
            pen.Fill(litBranches, colors.Body);
            // Without snow the highlight colour stays unused.
            if (!isSnowy)
                continue;
            using SKPath snow = CreatePineTier(bottom - 17f, halfWidth * 0.6f, height: 33f);
            pen.Fill(snow, colors.Highlight);
        }
    }

    /// <summary>One of the three layers of a pine's branches: a triangle with curved sides.</summary>
    static SKPath CreatePineTier(float bottom, float halfWidth, float height)
    {
        SKPoint leftCorner = new(-halfWidth, bottom);
        SKPoint rightCorner = new(halfWidth, bottom);
        SKPoint middleOfLowerEdge = new(0f, bottom + 5f);
        SKPoint tip = new(0f, bottom - height);
        float edgeBendY = bottom + 8f;
        // A straight side would be at 0.45 of the half width at this height. The control points
        // lie at 0.3, which bends the sides inwards. For the lowest tier, with half width 42, the
        // right one is at (12.6, -39.5).
        float sideBendY = bottom - height * 0.55f;

        var path = new SKPathBuilder();
        path.MoveTo(leftCorner);
        path.QuadTo(new SKPoint(-halfWidth * 0.5f, edgeBendY), middleOfLowerEdge);
        path.QuadTo(new SKPoint(halfWidth * 0.5f, edgeBendY), rightCorner);
        path.QuadTo(new SKPoint(halfWidth * 0.3f, sideBendY), tip);
        // The last curve ends where the path began, so the outline is closed without a further
        // call.
        path.QuadTo(new SKPoint(-halfWidth * 0.3f, sideBendY), leftCorner);
        return path.Detach();
    }

    /// <summary>Draws a tree without leaves, burnt or frozen.</summary>
    public static void DrawBareTree(Pen pen, ObjectColors colors)
    {
        const string tree = "M-9 1q5-20 2-44q-14-8-18-28q8 14 17 17q2-20-6-36q13 15 15 34q12-6 16-24q2 22-15 34q0 26 8 47q-10 4-19 0z";
        const string litSide = "M-4 0q3-22 0-46q2-14-1-26q8 12 7 28q-1 24 4 44z";

        // Only the shade and body colours count here; trunk and highlight are ignored.
        pen.Fill(tree, colors.Shade);
        pen.Fill(litSide, colors.Body);
    }

    public static void DrawCactus(Pen pen, ObjectColors colors)
    {
        const string cactus = "M-9 1v-74q0-11 9-11t9 11v22q10 0 10-10v-9q0-6 6-6t6 6v12q0 18-22 19v40q-9 4-18 0zM-9-24q-22-1-22-19v-14q0-6 6-6t6 6v11q0 9 10 10z";
        const string litSides = "M-6-4v-68q0-7 6-8q-3 40-1 76zM-28-43v-12q0-4 3-4q-1 10 1 19zM24-58v-10q0-4 3-4q-1 10-1 15z";

        SKColor blossomColor = colors.Highlight;
        pen.Fill(cactus, colors.Shade);
        pen.Fill(litSides, colors.Body);
        // The highlight serves as the colour of the blossom, which sits on the top of the stem at
        // y -84.
        pen.FillOval(0, -85, radiusX: 5, radiusY: 4, blossomColor);
    }

    public static void DrawPalm(Pen pen, ObjectColors colors)
    {
        const string trunk = "M-6 1q4-40-6-72l8-2q14 36 10 74q-6 3-12 0z";
        const string rings = "M-5-10l11-2M-4-24l12-3M-6-38l12-3M-8-52l11-3";
        const string leaves = "M-8-72q-22-22-46 4q22-8 30 2q-16 6-20 26q20-20 34-22q2 14 14 26q0-16-4-26q16-2 32 16q-4-20-22-26q10-10 28-4q-22-24-38-2q0-16 12-28q-24 8-20 34z";
        const string litLeaves = "M-10-74q-20-16-38 2q18-8 32 0zM-2-76q12-16 30-2q-16-2-26 4zM-8-70q-14 4-24 22q14-14 26-18zM-2-70q14 0 24 12q-10-4-22-8z";

        // The leaves come after the trunk and its rings, so that they hide the trunk's upper end.
        // The highlight is not used.
        pen.Fill(trunk, colors.Trunk);
        pen.Stroke(rings, colors.Trunk.Darken(0.3f), width: 1.6f);
        pen.Fill(leaves, colors.Shade);
        pen.Fill(litLeaves, colors.Body);
    }

    public static void DrawStoneNeedles(Pen pen, ObjectColors colors)
    {
        const string needles = "M-34 2L-24-34L-16-18L-4-92L8-40L16-58L26-20L36 2Q0 8-34 2z";
        const string litSides = "M-28 0L-24-34L-18-12zM-12 0L-4-92L-2-30L-4 2zM10 0L16-58L18-20L14 2z";
        const string edges = "M-8-40L-4-92L-4-50zM13-32L16-58L16-36z";

        // The three lit sides share their tips with the outline, at (-24, -34), (-4, -92) and (16,
        // -58). To move a tip, change it in each string that contains it. Only the two taller
        // needles have bright edges.
        pen.Fill(needles, colors.Shade);
        pen.Fill(litSides, colors.Body);
        pen.Fill(edges, colors.Highlight);
    }

    public static void DrawBoulder(Pen pen, ObjectColors colors)
    {
        const string boulder = "M-34 2L-33-15Q-32-20-28-24L-19-35Q-16-39-11-40L3-44Q7-45 11-43L22-37Q26-35 28-30L34-14L35 2Q0 8-34 2z";
        const string leftSide = "M-32 1L-31-14L-11-10L-8 4Q-20 3-32 1z";
        const string litSides = "M-31-14L-17-35L5-42L23-35L31-15L10-20L-11-10z";
        const string upperSide = "M-31-14L-17-35L5-42L10-20L-11-10z";
        const string edge = "M-27-18L-17-35L5-42L6-37L-14-30z";

        // Five tones make the stone look angular. The upper side covers only the left part of the
        // lit area, so the right part keeps the plain body colour and reads as a separate face.
        pen.Fill(boulder, colors.Shade);
        pen.Fill(leftSide, Color.Mix(colors.Shade, colors.Body, 0.4f));
        pen.Fill(litSides, colors.Body);
        pen.Fill(upperSide, Color.Mix(colors.Body, colors.Highlight, 0.55f));
        pen.Fill(edge, colors.Highlight);
    }

    /// <summary>Draws a distant mountain whose summit has a colour of its own. The light comes from the left.</summary>
    static void DrawMountain(Pen pen, ObjectColors colors)
    {
        const string mountain = "M-92 6L-52-38L-40-34L-8-92L4-100L14-90L34-52L46-56L92 6z";
        const string litSide = "M-92 6L-52-38L-40-34L-8-92L4-100L0-62L12-40L-2-18L2 6z";
        const string summit = "M-23-65L-8-92L4-100L14-90L28-64L18-68L12-56L2-70L-8-56L-12-68z";

        pen.Fill(mountain, colors.Shade);
        pen.Fill(litSide, colors.Body);
        // The summit lies across the border of the lit and the dark side and has to come last. The
        // highlight is therefore the summit's colour.
        pen.Fill(summit, colors.Highlight);
    }

    /// <summary>Draws a pillar, 210 units high.</summary>
    static void DrawPillar(Pen pen, ObjectColors colors)
    {
        const string pillar = "M-17 0V-210H17V0z";
        const string litSides = "M-17 0V-210H-6V0zM0-12V-210H5V-12z";
        const string footAndHead = "M-24 3V-12H24V3zM-22-168H22V-180H-22z";

        pen.Fill(pillar, colors.Shade);
        pen.Fill(litSides, colors.Body);
        // Foot and head come last because they are wider than the shaft and cross it. The shaft
        // goes on above the head, from -180 to -210.
        pen.Fill(footAndHead, colors.Highlight);
    }

    /// <summary>Draws three glowing crystals that grow from one point.</summary>
    public static void DrawCrystals(Pen pen, SKColor color)
    {
        // The glow lies behind everything, and the large middle crystal comes last so that it
        // stands in front of the other two. Their heights are about 40, 45 and 64 units.
        pen.FillGlow(0, -26, radiusX: 60, radiusY: 50, color.WithOpacity(0.4f));
        DrawCrystal(pen, color, -13, rotation: -24, scale: 0.62f);
        DrawCrystal(pen, color, 14, rotation: 22, scale: 0.7f);
        DrawCrystal(pen, color, 0, rotation: -2, scale: 1f);
    }

    static void DrawCrystal(Pen pen, SKColor color, float x, float rotation, float scale)
    {
        const string crystal = "M-10 0L-13-42L0-64L12-40L9 0z";
        const string litSide = "M-10 0L-13-42L0-64L-1 0z";
        const string tip = "M-13-42L0-64L-3-40z";

        // All three tones are derived from the one colour. The transform ends with this block, so
        // the next crystal starts again from the origin of the group.
        using (pen.PushTransform(x, 2, scale, rotation))
        {
            pen.Fill(crystal, color.Darken(0.35f));
            pen.Fill(litSide, color);
            pen.Fill(tip, color.Lighten(0.6f));
        }
    }

    /// <summary>Draws a low, round bush, 36 units wide.</summary>
    public static void DrawBush(Pen pen, ObjectColors colors)
    {
        // Works like the crown of a round tree: all dark ovals first, then the lit ones, raised by
        // 3 and smaller by 3. For the middle circle both tops lie at y -19.9, which leaves a dark
        // rim only at the sides and below.
        foreach (var (x, y, radius) in bushCircles)
            pen.FillOval(x, y, radius, radius * 0.9f, colors.Shade);
        foreach (var (x, y, radius) in bushCircles)
            pen.FillOval(x + 0.5f, y - 3f, radius - 3f, radius * 0.9f - 3f, colors.Body);
        DrawLightSpot();

        void DrawLightSpot() => pen.FillOval(-1, -16, radiusX: 5, radiusY: 4, colors.Highlight);
    }

    /// <summary>Draws a tuft of grass, 18 units high.</summary>
    public static void DrawGrass(Pen pen, SKColor color)
    {
        // One closed outline with three blades, whose tips are at (-12, -15), (0, -22) and (12,
        // -17).
        const string blades = "M-9 0q1-9-3-15q8 5 8 11q0-12 4-18q3 8 2 16q4-8 10-11q-6 8-5 17z";
        pen.Fill(blades, color);
    }

    /// <summary>Draws a flower with four petals, 15 units wide, seen from above.</summary>
    public static void DrawFlower(Pen pen, SKColor petalColor, SKColor centerColor)
    {
        // The petals reach 4 + 3.5 = 7.5 units from the origin, which here is the middle of the
        // flower and not its foot. The centre comes last and covers the place where the petals
        // meet.
        foreach (var (x, y) in new[] { (-4f, 0f), (4f, 0f), (0f, -4f), (0f, 4f) })
            pen.FillOval(x, y, radiusX: 3.5f, radiusY: 3.5f, petalColor);
        pen.FillOval(0, 0, radiusX: 2.8f, radiusY: 2.8f, centerColor);
    }

    public static void DrawMushroom(Pen pen, SKColor capColor)
    {
        const string stalk = "M-5 0q1-8 0-14h10q-1 8 0 14q-5 3-10 0z";
        const string cap = "M-16-12Q-14-30 0-30T16-12Q0-6-16-12z";
        const string litCap = "M-14-15Q-12-29-1-29T13-17Q0-12-14-15z";

        // The stalk comes first because its upper end, at y -14, has to disappear under the cap.
        // Only the cap takes the given colour; stalk and dots are the same for each mushroom.
        pen.Fill(stalk, Color.FromHex("F0E2C4"));
        pen.Fill(cap, capColor.Darken(0.25f));
        pen.Fill(litCap, capColor);
        (float X, float Y, float RadiusX, float RadiusY)[] dots = [(-6f, -20f, 2.6f, 2.2f), (3f, -24f, 2.4f, 2f), (8f, -17f, 2f, 1.7f)];
        foreach (var (x, y, radiusX, radiusY) in dots)
            pen.FillOval(x, y, radiusX, radiusY, SKColors.White);
    }

    public static void DrawStump(Pen pen, ObjectColors colors)
    {
        const string stump = "M-18 1Q-13-4-13-18h26q0 14 6 19Q0 7-18 1z";

        const float cutY = -18;
        SKColor bark = colors.Trunk.Darken(0.12f);
        SKColor cutWood = Color.FromHex("E0BE8A");
        SKColor growthRing = Color.FromHex("C99F68");
        pen.Fill(stump, bark);
        // The cut surface is as wide as the stump's flat top, from -13 to 13 at y -18. The ovals
        // go from large to small, so that the middle one remains visible as a ring between radius
        // 3 and 7.5. Of the given colours only the trunk's is used.
        pen.FillOval(0, cutY, radiusX: 13, radiusY: 5.4f, cutWood);
        pen.FillOval(0, cutY, radiusX: 7.5f, radiusY: 3f, growthRing);
        pen.FillOval(0, cutY, radiusX: 3f, radiusY: 1.2f, cutWood);
    }
}
