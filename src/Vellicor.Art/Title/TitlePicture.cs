/*
 * Paints the title background, 720 by 1280 units with y growing downwards, and offers it under the
 * name "dawn". Draw works like a painter, from the sky to the heroes, and each step covers part of
 * what the steps before it left, so their order decides what is seen. Shapes are SVG paths, many
 * drawn in their own coordinates and put in place with PushTransform. Stars and pines are
 * scattered by random generators with fixed seed texts. The heroes themselves come from
 * PictureBook.
 */
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The background of the title screen: a party of heroes on a hill at dawn, in front of a castle and mountains.</summary>
static class TitlePicture
{
    const float Width = 720f;
    const float Height = 1280f;

    static readonly SKRect area = new(0f, 0f, Width, Height);
    /// <summary>
    /// Also used with opacity 0, so that the darkening fades out without changing its hue.
    /// </summary>
    static readonly SKColor nightColor = Color.FromHex("0A0F1E");
    static readonly ObjectColors distantPine = ObjectColors.FromHex("37546A", "2A4258", "22344A", "37546A");
    static readonly ObjectColors nearTree = ObjectColors.FromHex("35624C", "244638", "1F2A2A", "527F56");

    /// <summary>The heroes from back to front, with the position of their feet.</summary>
    static readonly (string Unit, float X, float Y, float Scale)[] party =
    [
        ("Prophetess", 178f, 800f, 1.22f),
        ("Redmage",    548f, 800f, 1.22f),
        ("Ranger",     296f, 814f, 1.28f),
        ("Champion",   424f, 822f, 1.4f),
    ];

    /// <summary>
    /// Positions and sizes of one shared outline, about 140 units wide: a scale of 1.5 makes it
    /// about 210 wide.
    /// </summary>
    static readonly (float X, float Y, float Scale)[] clouds =
        [(80f, 470f, 0.9f), (520f, 400f, 1.5f), (610f, 455f, 1.1f), (420f, 512f, 0.8f), (300f, 430f, 0.6f), (690f, 520f, 0.7f)];

    /// <summary>
    /// In the castle's own coordinates. Each point is the left end of a window's arch, so (74, 70)
    /// covers x from 74 to 84 and y from 65 to 84.
    /// </summary>
    static readonly (float X, float Y)[] castleWindows = [(74f, 70f), (74f, 110f), (10f, 120f), (140f, 120f), (40f, 150f), (112f, 150f)];

    [Pictures("Title")]
    public static Picture? Find(string name) => name == "dawn" ? new Picture(area, Pen.CreateDrawing(Draw)) : null;

    static void Draw(Pen pen)
    {
        DrawSky(pen);
        DrawMountains(pen);
        // The castle's foot lies at y = 430 + 230 = 660, close to the crest of the distant hill,
        // which therefore has to be drawn later to ground it.
        DrawCastle(pen);
        DrawHills(pen);
        DrawParty(pen);
        // Comes last because it also shades the heroes. It leaves y = 320 to 704 clear (0.25 and
        // 0.55 of the height) and grows darker towards both ends.
        DarkenTopAndBottom(pen);
    }

    static void DrawSky(Pen pen)
    {
        // The stops are shares of the height: 0.5 lies at y = 640. The hills cover the sky from y
        // = 730 at the latest.
        pen.FillGradient(area,
            (0f, Color.FromHex("0E1630")), (0.3f, Color.FromHex("2B3F70")), (0.5f, Color.FromHex("7D7FA0")), (0.62f, Color.FromHex("F2B978")),
            (0.7f, Color.FromHex("FFE2A0")));
        // The sun's glow reaches up to y = 600 - 360 = 240 and the stars down to 360, so the stars
        // come first and the glow veils the lowest.
        DrawStars(pen);

        DrawRisingSun(pen, x: 470f, y: 600f);
        DrawClouds(pen);
    }

    static void DrawRisingSun(Pen pen, float x, float y)
    {
        // The disc spans y = 554 to 646, but the mountains drawn later hide all except its upper
        // edge, near their saddle at (440, 590). Moving either one changes how far the sun has
        // risen.
        pen.FillGlow(x, y, radiusX: 360f, radiusY: 360f, Color.FromHex("FFEBB0").WithOpacity(0.85f));
        pen.FillOval(x, y, radiusX: 46f, radiusY: 46f, Color.FromHex("FFFBE8"));
    }

    static void DrawClouds(Pen pen)
    {
        const string cloud = "M-70 8Q-72-6-52-8Q-46-24-26-20Q-12-40 12-28Q32-34 38-16Q64-18 70 0Q72 8 62 8z";
        SKColor cloudColor = Color.FromHex("FFD9B0").WithOpacity(0.28f);
        foreach ((float x, float y, float scale) in clouds)
            using (pen.PushTransform(x, y, scale))
                pen.Fill(cloud, cloudColor);
    }

    static void DrawStars(Pen pen)
    {
        const int starCount = 70;
        const float lowestY = 360f;
        // Every star takes four numbers in a fixed order: radius, x, y and opacity. Another order
        // or an additional call would change the whole sky.
        var random = new SeededRandom("title sky");
        for (int i = 0; i < starCount; i++)
        {
            float radius = random.NextFloat(0.7f, 2.2f);
            float x = random.NextFloat(0f, Width);
            float y = random.NextFloat(0f, lowestY);
            pen.FillOval(x, y, radius, radius, SKColors.White.WithOpacity(random.NextFloat(0.25f, 0.85f)));
        }
    }

    static void DrawMountains(Pen pen)
    {
        // The highest peaks are at y = 470 here and 580 in the nearer range. These are the values
        // passed as top, so each gradient starts exactly at its summit.
        const string distantMountains = "M0 620L70 540l50 40 90-110 80 90 60-50 90 80 70-60 80 70 60-50 70 60v200H0z";
        const string nearMountains = "M0 680l90-70 80 50 110-80 100 80 90-50 110 70 140-90v240H0z";
        DrawRidge(pen, distantMountains, top: 470f, upperColor: "6F7FA8", lowerColor: "D9B59A");
        DrawRidge(pen, nearMountains, top: 580f, upperColor: "44598A", lowerColor: "8C8A9C");
    }

    /// <param name="top">The y coordinate at which the ridge has its upper colour.</param>
    static void DrawRidge(Pen pen, string svgPath, float top, string upperColor, string lowerColor)
    {
        // Shared by both mountain ranges and the distant hill. Their lower edges, at y = 810 to
        // 830, stay hidden because the near hill's crest is nowhere below 820.
        const float bottom = 820f;
        using SKShader gradient = Pen.CreateVerticalGradient(top, bottom, (0f, Color.FromHex(upperColor)), (1f, Color.FromHex(lowerColor)));
        pen.Fill(Pen.GetSvgPath(svgPath), gradient);
    }

    static void DrawCastle(Pen pen)
    {
        const string wallAndSideTowers = "M20 120h120v110h-120zM0 90h30v140h-30zM130 90h30v140h-30z";
        const string mainTower = "M56 40h48v190h-48z";
        // Strips 6 units wide on the right edges of the main and right towers, since the sun
        // stands to the right of the castle. They must follow the walls they lie on.
        const string sunlitWalls = "M98 40h6v190h-6zM154 90h6v140h-6z";
        const string roofs = "M-7 90L15 36L37 90zM123 90L145 36L167 90zM48 40L80-38L112 40z";
        const string sunlitRoofs = "M15 36L37 90h-13zM145 36L167 90h-13zM80-38L112 40h-19z";
        const string window = "M0 0a5 5 0 0 1 10 0v14h-10z";
        const string flagpole = "M80-38v-24";
        const string flag = "M80-62l22 7-22 8z";

        using var transform = pen.PushTransform(128f, 430f);
        SKColor stone = Color.FromHex("2A3556");
        pen.Fill(wallAndSideTowers, stone);
        pen.Fill(mainTower, Color.FromHex("313E63"));
        pen.Fill(sunlitWalls, Color.FromHex("D9A070"));
        pen.Fill(roofs, Color.FromHex("4A3F66"));
        pen.Fill(sunlitRoofs, Color.FromHex("C9845A").WithOpacity(0.75f));
        foreach ((float x, float y) in castleWindows)
            using (pen.PushTransform(x, y))
                pen.Fill(window, Color.FromHex("FFD873"));
        pen.Stroke(flagpole, stone, width: 3f);
        pen.Fill(flag, Color.FromHex("E8705C"));
    }

    static void DrawHills(Pen pen)
    {
        const string distantHill = "M0 730c110-90 220-100 330-50s250-20 390-20v160H0z";
        const string nearHill = "M0 820c90-50 200-72 340-64s260 20 380-14v540H0z";
        // The upper edge of the near hill, moved down by 2 and left open. A stroke 4 wide thus
        // ends at the hill's edge; change both paths together.
        const string sunlitCrest = "M0 822c90-50 200-72 340-64s260 20 380-14";

        DrawRidge(pen, distantHill, top: 650f, upperColor: "2C4166", lowerColor: "3E5A6C");
        DrawForest(pen);
        using SKShader grass = Pen.CreateVerticalGradient(
            740f, Height, (0f, Color.FromHex("6E9A5A")), (0.12f, Color.FromHex("3F6C4C")), (1f, Color.FromHex("101826")));
        // The second stop lies at 740 + 0.12 * 540, about y = 805, so the bright green stays near
        // the crest.
        pen.Fill(Pen.GetSvgPath(nearHill), grass);
        pen.Stroke(sunlitCrest, Color.FromHex("C9DB86").WithOpacity(0.6f), width: 4f);

        using (pen.PushTransform(20f, 846f, scale: 1.9f))
            LandscapeObjects.DrawRoundTree(pen, nearTree);
        using (pen.PushTransform(706f, 820f, scale: 1.8f))
            LandscapeObjects.DrawRoundTree(pen, nearTree, crownIndex: 1);
    }

    /// <summary>Draws a row of pines along the crest of the distant hill.</summary>
    static void DrawForest(Pen pen)
    {
        const int pineCount = 30;
        const float pineDistance = 25f, meanCrestY = 724f;
        var random = new SeededRandom("title wood");
        for (int i = 0; i < pineCount; i++)
        {
            // The row runs from about x = 0 to 29 * 25 = 725, so it leaves no gap at either side.
            float x = i * pineDistance + random.NextFloat(-8f, 4f);
            // A full wave takes about 11 pines. For i = 3 the sine is almost 1, which puts the
            // pine near y = 742.
            float crestY = meanCrestY + MathF.Sin(i * 0.55f) * 18f;
            float y = crestY + random.NextFloat(0f, 10f);
            using (pen.PushTransform(x, y, scale: random.NextFloat(0.6f, 0.94f)))
                LandscapeObjects.DrawPine(pen, distantPine);
        }
    }

    static void DrawParty(Pen pen)
    {
        // The order of the array matters: later heroes, and their shadows, cover earlier ones.
        foreach ((string unit, float x, float y, float scale) in party)
        {
            SKColor shadow = Color.Ink.WithOpacity(0.38f);
            // Drawn outside the hero's transform, so the radii are scaled by hand: 61.6 by 12.6
            // for a scale of 1.4.
            pen.FillOval(x, y + 2f, 44f * scale, 9f * scale, shadow);
            // Each name in the party needs an idle frame in PictureBook, or drawing fails here.
            using (pen.PushTransform(x, y, scale))
                PictureBook.Find($"Unit/{unit}/idle/0")!.Draw(pen.Canvas);
        }
    }

    /// <summary>Makes the areas dark in which the title and the buttons stand.</summary>
    static void DarkenTopAndBottom(Pen pen) => pen.FillGradient(area,
        (0f, nightColor.WithOpacity(0.7f)), (0.25f, nightColor.WithOpacity(0f)), (0.55f, nightColor.WithOpacity(0f)), (0.8f, nightColor.WithOpacity(0.75f)),
        (1f, nightColor.WithOpacity(0.95f)));
}
