/*
 * Paints the sky and the chosen backdrop for one slice of a long battle strip, from back to front,
 * so that later shapes cover earlier ones. Draw is the entry point: it fills the sky, adds stars
 * or clouds outdoors, and then calls the methods of the backdrop. Neighbouring slices have to meet
 * without a seam. Ridges, clouds and stalactites therefore depend on positions along the whole
 * strip, while pillars, towers and spectators repeat at fixed distances and stand on both edges.
 * Nothing is kept between calls but a few fixed colours.
 */
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// Draws what stands behind the ground of a battle picture. Each method draws the part of the landscape that begins at the given left edge and is
/// one picture wide.
/// </summary>
static class BackdropPainter
{
    /// <summary>The y coordinate at which the backdrop ends. The ground covers its lowest part.</summary>
    const float Bottom = 300f;

    /// <summary>
    /// Arena and fortress share the cloth colours, and torches and mine lanterns share the iron.
    /// </summary>
    static readonly SKColor redCloth = Color.FromHex("C65F4D"), blueCloth = Color.FromHex("4F6CB8"), iron = Color.FromHex("4A3A44");

    public static void Draw(Pen pen, BattleStrip strip, Scenery scenery, float left)
    {
        var area = new SKRect(left, 0f, left + BattleStrip.Width, Bottom);
        // The area is 300 high, so the middle colour is reached at y 165 and the horizon colour at
        // y 276.
        pen.FillGradient(area, (0f, scenery.SkyColors.Top), (0.55f, scenery.SkyColors.Middle), (0.92f, scenery.SkyColors.Horizon));
        // The glow has to come before the backdrop, which covers part of it, so that the light
        // seems to come from behind hills or walls.
        pen.FillGlow(left + 430f, 172f, radiusX: 210f, radiusY: 210f, scenery.LightColor.WithOpacity(scenery.RayOpacity * 1.4f));

        // These three have no open sky, so they get neither clouds nor stars, even at night. Arena
        // and Fortress count as outdoors. A new indoor backdrop has to be added here as well as to
        // the switch.
        bool isIndoors = scenery.Backdrop is Backdrop.Hall or Backdrop.Cave or Backdrop.Mine;
        if (!isIndoors && scenery.IsNight)
            DrawStarsAndMoon(pen, strip, scenery, left);
        else if (!isIndoors)
            DrawClouds(pen, strip, scenery, left);

        // A value without a case leaves just the sky that is already drawn.
        switch (scenery.Backdrop)
        {
            case Backdrop.Hills:
                DrawHills(pen, strip, scenery, left);
                break;
            case Backdrop.Sea:
                DrawSea(pen, strip, scenery, left);
                break;
            case Backdrop.Hall:
                DrawHall(pen, scenery, left);
                break;
            case Backdrop.Cave:
                DrawCave(pen, strip, scenery, left);
                break;
            case Backdrop.Mine:
                DrawCave(pen, strip, scenery, left);
                // The frames stand in front of the rocks and stalactites, so they come after the
                // cave.
                DrawMineFrames(pen, scenery, left);
                break;
            case Backdrop.Arena:
                DrawArena(pen, scenery, left);
                break;
            case Backdrop.Fortress:
                DrawHills(pen, strip, scenery, left);
                DrawFortress(pen, scenery, left);
                break;
        }
    }

    static void DrawClouds(Pen pen, BattleStrip strip, Scenery scenery, float left)
    {
        // The shape is centred on x 0 and about 140 wide, so factors from 0.5 to 1 give clouds 70
        // to 140 wide without moving them sideways.
        const string cloud = "M-70 8Q-72-6-52-8Q-46-24-26-20Q-12-40 12-28Q32-34 38-16Q64-18 70 0Q72 8 62 8z";

        SKColor color = Color.Mix(scenery.SkyColors.Horizon, SKColors.White, 0.5f).WithOpacity(0.5f);
        DrawInSky(strip, left, distance: 180f, (x, y, random) =>
        {
            using (pen.PushTransform(x, y, random.NextFloat(0.5f, 1f)))
                pen.Fill(cloud, color);
        });
    }

    static void DrawStarsAndMoon(Pen pen, BattleStrip strip, Scenery scenery, float left)
    {
        // Each radius takes its own random number, so stars are slightly oval.
        DrawInSky(strip, left, distance: 24f, (x, y, random) =>
            pen.FillOval(x, y, random.NextFloat(0.8f, 2f), random.NextFloat(0.8f, 2f), SKColors.White.WithOpacity(0.7f)));

        // The moon comes after the stars to cover those behind it. Unlike them, it has a fixed
        // place in each picture.
        DrawMoon(pen, scenery, x: left + 250f, y: 120f);
    }

    static void DrawMoon(Pen pen, Scenery scenery, float x, float y)
    {
        // The craters are a thin layer of sky colour, so they have to follow the disc that they
        // tint.
        SKColor crater = scenery.SkyColors.Middle.WithOpacity(0.25f);
        pen.FillGlow(x, y, radiusX: 70f, radiusY: 70f, scenery.LightColor.WithOpacity(0.5f));
        pen.FillOval(x, y, radiusX: 24f, radiusY: 24f, scenery.LightColor.Lighten(0.5f));
        pen.FillOval(x - 6f, y - 6f, radiusX: 6f, radiusY: 5f, crater);
        pen.FillOval(x + 8f, y + 8f, radiusX: 4f, radiusY: 3.4f, crater);
    }

    /// <summary>
    /// Draws objects of one kind, such as clouds, at random positions in the sky. Neighbouring pictures choose the same positions, so that a cloud that lies
    /// between two pictures continues in both.
    /// </summary>
    /// <param name="distance">The average distance between two objects.</param>
    /// <param name="draw">Draws an object at an x and a y coordinate, with a random source for its details.</param>
    static void DrawInSky(BattleStrip strip, float left, float distance, Action<float, float, SeededRandom> draw)
    {
        foreach ((int i, SeededRandom random) in strip.CreateRandomForEachObject("sky", distance, left, right: left + BattleStrip.Width))
        {
            // The index counts along the whole strip, which is why the left edge isn't added. Each
            // object stays in a stretch of its own: at a distance of 180, object 5 lies between x
            // 900 and 1080.
            float x = i * distance + random.NextFloat(0f, distance);
            float y = random.NextFloat(66f, 165f);
            // The details come from the same random source after x and y, so another number taken
            // before this call would change them.
            draw(x, y, random);
        }
    }

    static void DrawHills(Pen pen, BattleStrip strip, Scenery scenery, float left)
    {
        // The near ridge is drawn over the far one. Different seeds and wave lengths keep their
        // crests from lining up.
        DrawRidge(pen, strip, left, scenery.BackdropColors.Far, scenery.LightColor, y: 184f, waveHeight: 32f, waveLength: 330f, seed: 1);
        DrawRidge(pen, strip, left, scenery.BackdropColors.Near, scenery.LightColor, y: 222f, waveHeight: 20f, waveLength: 210f, seed: 2);
    }

    /// <summary>Draws a row of hills or rocks, which looks hazy at its foot.</summary>
    /// <param name="y">The y coordinate around which the upper edge of the row rises and falls.</param>
    static void DrawRidge(Pen pen, BattleStrip strip, float left, SKColor color, SKColor hazeColor,
        float y, float waveHeight, float waveLength, int seed)
    {
        // The overlap puts the upright sides of the outline outside the picture, where they can't
        // show as edges.
        const float overlap = 20f, step = 10f, bottom = 330f;
        float start = left - overlap;
        float end = left + BattleStrip.Width + overlap;
        var outline = new SKPathBuilder();
        outline.MoveTo(start, bottom);
        // The wave is read at the x coordinate of the strip, so that the ridge continues in the
        // next picture. As y grows downwards, a positive wave raises the edge: y 184, a height of
        // 32 and a wave of 0.5 give 168. If the last step falls short of the end, it does so by
        // less than 10 units, which the overlap of 20 hides.
        for (float x = start; x <= end; x += step)
            outline.LineTo(x, y - waveHeight * strip.GetWave(x, waveLength, seed));
        outline.LineTo(end, bottom);
        outline.Close();
        using SKPath ridge = outline.Detach();
        using SKShader shader = Pen.CreateVerticalGradient(y - waveHeight, Bottom, (0f, color), (1f, Color.Mix(color, hazeColor, 0.4f)));
        pen.Fill(ridge, shader);
    }

    static void DrawSea(Pen pen, BattleStrip strip, Scenery scenery, float left)
    {
        const float horizon = 214f, shore = 284f;
        SKColor coastColor = Color.Mix(scenery.BackdropColors.Far, scenery.SkyColors.Horizon, 0.4f);
        // The ridge lies around the horizon, and the water painted next covers all of it below y
        // 214. Only the parts that rise higher remain as a distant coast.
        DrawRidge(pen, strip, left, coastColor, scenery.LightColor, y: horizon, waveHeight: 20f, waveLength: 300f, seed: 3);
        pen.FillGradient(new SKRect(left, horizon, left + BattleStrip.Width, Bottom),
            (0f, scenery.BackdropColors.Far), (1f, scenery.BackdropColors.Near));
        DrawReflections(pen, left, horizon, scenery.LightColor);
        SKColor surf = SKColors.White.WithOpacity(0.8f);
        // The surf comes last, because the lowest reflections reach into its band from y 284 to
        // 289.
        pen.FillBox(left, shore, BattleStrip.Width, height: 5f, surf, radius: 2f);
    }

    /// <summary>Draws reflections of the light on the sea as short lines. The nearer ones are longer.</summary>
    static void DrawReflections(Pen pen, float left, float horizon, SKColor lightColor)
    {
        // The factors 197 and 37 share no divisor with the limits 700 and 72, so no two of the 36
        // reflections have the same distance from the left or from the horizon.
        const int reflectionCount = 36;
        for (int i = 0; i < reflectionCount; i++)
        {
            // For i = 4, 788 % 700 gives 88 units from the left, and 4 + 148 % 72 gives 8 units
            // below the horizon, so the length is 13.2. Lengths range from 11.6 to 40.
            float distanceFromLeft = GetPseudoRandomInt(i, seed: 197, limit: 700);
            float distanceFromHorizon = 4f + GetPseudoRandomInt(i, seed: 37, limit: 72);
            float length = 10f + distanceFromHorizon * 0.4f;
            pen.FillBox(left + distanceFromLeft, horizon + distanceFromHorizon, length, height: 2f, lightColor.WithOpacity(0.5f), radius: 1f);
        }
    }

    /// <summary>A whole number from 0 to `limit` - 1 for each index. The numbers look random, but are the same each time.</summary>
    static int GetPseudoRandomInt(int index, int seed, int limit) => index * seed % limit;

    /// <summary>Draws the brick wall at the back of a hall, with arches and with pillars between them.</summary>
    static void DrawHall(Pen pen, Scenery scenery, float left)
    {
        const int archesPerPicture = 6;
        // The pillars stand at 298 because their feet reach 2 units lower, to y 300, where the
        // backdrop ends.
        const float archDistance = BattleStrip.Width / archesPerPicture, archFootY = 296f, pillarFootY = 298f;
        DrawBrickWall(pen, scenery, left);
        for (int i = 0; i < archesPerPicture; i++)
            using (pen.PushTransform(left + archDistance / 2f + archDistance * i, archFootY))
                DrawArch(pen, scenery);
        // There is one pillar more than there are arches, because one stands on each edge. Both
        // pictures that meet there draw the whole pillar, and each shows its half.
        for (int i = 0; i <= archesPerPicture; i++)
            using (pen.PushTransform(left + archDistance * i, pillarFootY))
            {
                DrawPillar(pen, scenery.BackdropColors.Near);
                // An alpha of 0 means that the scenery has no fire.
                if (scenery.FireColor.Alpha > 0)
                    DrawTorch(pen, scenery.FireColor);
            }
    }

    static void DrawBrickWall(Pen pen, Scenery scenery, float left)
    {
        // The joint is left free on each side of a brick, so bricks measure 57 by 21 units and lie
        // 3 units apart.
        const float top = 60f, firstRowTop = 84f, lastRowTop = 276f, brickWidth = 60f, brickHeight = 24f, joint = 1.5f;
        SKColor light = scenery.BackdropColors.Far;
        SKColor dark = scenery.BackdropColors.Near;
        pen.FillGradient(new SKRect(left, top, left + BattleStrip.Width, Bottom), (0f, light.Darken(0.3f)), (0.5f, light), (1f, dark));
        for (float rowTop = firstRowTop; rowTop <= lastRowTop; rowTop += brickHeight)
        {
            // Rounding down still numbers the rows one by one: 84 / 24 = 3.5 becomes 3, which is
            // odd and shifted by half a brick, and 108 / 24 = 4.5 becomes 4, which isn't shifted.
            int row = (int)(rowTop / brickHeight);
            bool isShiftedRow = row % 2 == 1;
            float rowShift = isShiftedRow ? brickWidth / 2f : 0f;
            // Starting one brick early fills the gap that the shift would leave at the left edge.
            // The bricks are counted from this edge, so they continue in the next picture only if
            // the picture's width is a multiple of the brick width.
            for (float x = left - brickWidth + rowShift; x < left + BattleStrip.Width + brickWidth; x += brickWidth)
                pen.FillBox(x + joint, rowTop + joint, brickWidth - 2f * joint, brickHeight - 2f * joint, dark.WithOpacity(0.16f), radius: 3f);
        }
    }

    static void DrawArch(Pen pen, Scenery scenery)
    {
        // The opening is painted over the frame, of which a rim of 9 units at the sides and 10 at
        // the top remains.
        const string frame = "M-42 0v-108Q-42-158 0-160T42-108V0z";
        const string opening = "M-33 0v-106Q-33-148 0-150T33-106V0z";

        pen.Fill(frame, scenery.BackdropColors.Near.Lighten(0.12f));
        pen.Fill(opening, scenery.SkyColors.Top.Darken(0.25f));
        pen.FillGlow(0, -40, radiusX: 40, radiusY: 70, scenery.LightColor.WithOpacity(0.3f));
    }

    static void DrawPillar(Pen pen, SKColor color)
    {
        const string pillar = "M-15 0v-216h30V0z";
        // The light comes from the left, so this strip covers the left 10 of the pillar's 30
        // units.
        const string litSide = "M-15 0v-216h10V0z";
        const string footAndHead = "M-22 2v-16h44v16zM-21-190h42v12h-42z";

        pen.Fill(pillar, color);
        pen.Fill(litSide, color.Lighten(0.2f));
        pen.Fill(footAndHead, color.Lighten(0.28f));
    }

    static void DrawTorch(Pen pen, SKColor fireColor)
    {
        const string bracket = "M-8-96h16l-4 14h-8z";
        const string flame = "M-9-98Q-10-114 0-130Q11-114 9-98Q0-92-9-98z";
        const string flameCore = "M-4-98Q-5-108 0-116Q6-108 4-98z";

        // The coordinates are those of the pillar, with its foot at y 0. The glow comes first, so
        // that it doesn't veil the bracket and the flame.
        pen.FillGlow(0, -118, radiusX: 62, radiusY: 62, fireColor.WithOpacity(0.55f));
        pen.Fill(bracket, iron);
        pen.Fill(flame, fireColor);
        pen.Fill(flameCore, fireColor.Lighten(0.75f));
    }

    /// <summary>Draws the rocks of a cave with two rows of stalactites, of which the nearer one is darker.</summary>
    static void DrawCave(Pen pen, BattleStrip strip, Scenery scenery, float left)
    {
        DrawRidge(pen, strip, left, scenery.BackdropColors.Far, scenery.LightColor, y: 150f, waveHeight: 34f, waveLength: 260f, seed: 1);
        DrawRidge(pen, strip, left, scenery.BackdropColors.Near, scenery.LightColor, y: 222f, waveHeight: 22f, waveLength: 170f, seed: 2);
        SKColor farColor = Color.Mix(scenery.SkyColors.Top, scenery.BackdropColors.Far, 0.5f);
        SKColor nearColor = Color.Mix(scenery.SkyColors.Top, scenery.BackdropColors.Far, 0.2f);
        // The far row goes first. Shifts of 0.5 and 0.2 set the rows 10.8 units apart, so that
        // teeth of one show between those of the other.
        DrawStalactites(pen, strip, left, farColor, rowShift: 0.5f, minScale: 1.2f, maxScale: 2.3f);
        DrawStalactites(pen, strip, left, nearColor, rowShift: 0.2f, minScale: 1f, maxScale: 1.5f);
    }

    /// <summary>Draws a row of stalactites of random sizes.</summary>
    /// <param name="rowShift">How far the row is moved to the right, as a ratio of the distance between two stalactites.</param>
    static void DrawStalactites(Pen pen, BattleStrip strip, float left, SKColor color, float rowShift, float minScale, float maxScale)
    {
        // The shape is 68 wide, so neighbours at a distance of 36 overlap and form a closed
        // ceiling. At a scale of 1 it begins at y 88 - 90 = -2; scales below about 0.98 would
        // leave a gap above it. At 2.3, the tips hang down to about y 166.
        const string stalactite = "M-34-90H34V-16Q12-10 4 30Q0 38-4 30Q-10-8-34-16z";
        const float distance = 36f, ceiling = 88f;

        // The shift is part of the name, so that each row gets random sizes of its own. Changing
        // the shift therefore changes the sizes too.
        string kindOfThisRow = $"tooth {rowShift}";
        float right = left + BattleStrip.Width;
        foreach ((int i, SeededRandom random) in strip.CreateRandomForEachObject(kindOfThisRow, distance, left, right))
        {
            // Only the size is random. The place follows from the index along the strip: with a
            // shift of 0.5, index 10 hangs at x 378.
            float x = (i + rowShift) * distance;
            float scale = random.NextFloat(minScale, maxScale);
            using (pen.PushTransform(x, ceiling, scale))
                pen.Fill(stalactite, color);
        }
    }

    /// <summary>Draws three wooden frames with lanterns, which carry the ceiling of a mine.</summary>
    static void DrawMineFrames(Pen pen, Scenery scenery, float left)
    {
        // The post stands on y 300 and ends at y 100, inside the beam, which spans y 84 to 104, so
        // no gap shows between them.
        const string postAndBraces = "M-11 0V-200H11V0zM11-160L44-198H28L11-178zM-11-160L-44-198H-28L-11-178z";
        const string litPost = "M-11 0V-200H3V0z";
        const string lantern = "M-2-160H2V-144H-2zM-10-146H10L12-118H-12z";
        const string lanternGlass = "M-7-142H7L8-122H-8z";
        const int frameCount = 3;
        const float frameDistance = BattleStrip.Width / frameCount, beamTop = 84f, overlap = 10f, beamLength = BattleStrip.Width + 2f * overlap;

        SKColor wood = Color.Mix(Color.FromHex("A87648"), scenery.BackdropColors.Near, 0.3f);
        SKColor shade = Color.Mix(Color.FromHex("5E3E28"), scenery.BackdropColors.Near, 0.3f);
        // The dark box is 7 units higher than the light one painted over it, and the strip that
        // remains is the shaded underside of the beam.
        pen.FillBox(left - overlap, beamTop, beamLength, height: 20f, shade);
        pen.FillBox(left - overlap, beamTop, beamLength, height: 13f, wood);
        for (int i = 0; i < frameCount; i++)
            using (pen.PushTransform(left + frameDistance / 2f + frameDistance * i, Bottom))
            {
                pen.Fill(postAndBraces, shade);
                pen.Fill(litPost, wood);
                // The glow lies over the wood but under the lantern, which stays sharp.
                pen.FillGlow(0, -132, radiusX: 74, radiusY: 74, scenery.LightColor.WithOpacity(0.6f));
                pen.Fill(lantern, iron);
                pen.Fill(lanternGlass, scenery.LightColor.Lighten(0.4f));
            }
    }

    /// <summary>Draws the spectators of an arena in four rows, and banners above them.</summary>
    static void DrawArena(Pen pen, Scenery scenery, float left)
    {
        const int rowCount = 4, bannerCount = 6;
        const float firstRowY = 138f, rowDistance = 35f, wallTop = 264f, bannerTop = 84f, bannerDistance = BattleStrip.Width / bannerCount;
        float right = left + BattleStrip.Width;
        SKColor stone = scenery.BackdropColors.Near;
        // Rows are drawn from back to front. Each bench covers the lowest 11 units of the bench
        // behind it, but begins 3 units below the shoulders of the people there.
        for (int row = 0; row < rowCount; row++)
        {
            float headY = firstRowY + rowDistance * row;
            var bench = new SKRect(left, headY - 6f, right, headY + 40f);
            SKColor benchColor = scenery.BackdropColors.Far.Lighten(0.05f * row);
            pen.FillGradient(bench, (0f, benchColor), (1f, stone));
            DrawSpectators(pen, left, row, headY, stone);
        }

        SKColor brightWallEdge = stone.Lighten(0.55f);
        // The wall has to follow the spectators: the shoulders of the front row reach down to y
        // 269, and the wall with its edge hides them from y 262.
        pen.FillGradient(new SKRect(left, wallTop, right, Bottom), (0f, stone.Lighten(0.35f)), (1f, stone));
        pen.FillBox(left, wallTop - 2f, BattleStrip.Width, height: 6f, brightWallEdge);
        for (int i = 0; i < bannerCount; i++)
        {
            float x = left + bannerDistance / 2f + bannerDistance * i;
            // The number of banners is even, so a picture ends with blue and the next one goes on
            // with red.
            SKColor cloth = i % 2 == 0 ? redCloth : blueCloth;
            DrawBanner(pen, x, bannerTop, cloth, scenery.LightColor);
        }
    }

    /// <summary>
    /// Draws a row of spectators. Each picture shows only half of the spectator at its edge, so he must look the same in the neighbouring picture.
    /// </summary>
    static void DrawSpectators(Pen pen, float left, int row, float headY, SKColor stone)
    {
        const int spectatorsPerPicture = 30;
        const float distance = BattleStrip.Width / spectatorsPerPicture;
        string[] coatColors = ["C65F4D", "5B78C0", "D9A24A", "6BA06A", "9A6CC0", "D8CDB2"];
        string[] hairColors = ["5A3826", "2E2A3C", "C98A3E", "8E3E2E", "B8B4C4"];

        for (int i = 0; i <= spectatorsPerPicture; i++)
        {
            // The last spectator gets number 0 again, and so the same seed and colours as the
            // first. The seed doesn't contain the left edge, so the crowd is the same in each
            // picture.
            int spectator = i % spectatorsPerPicture;
            var random = new SeededRandom($"crowd {row} {spectator}");
            bool isHalfInNextPicture = spectator == 0;
            // The spectator on the edge is centred on it, while the others move up to 3 units to
            // either side.
            float offset = isHalfInNextPicture ? 0f : random.NextFloat(-3f, 3f);
            float x = left + distance * i + offset;
            // Coat and hair are picked from one random source, so their order decides how the
            // crowd looks. The stone colour dulls them.
            SKColor coatColor = Color.Mix(Color.FromHex(random.Pick(coatColors)), stone, 0.4f);
            SKColor hairColor = Color.Mix(Color.FromHex(random.Pick(hairColors)), stone, 0.25f);
            SKColor skinColor = Color.Mix(Color.FromHex("F4C8A0"), stone, 0.2f);
            DrawSpectator(pen, x, headY, coatColor.Darken(0.2f), skinColor, hairColor);
        }
    }

    /// <summary>Draws the shoulders and the head of a spectator.</summary>
    static void DrawSpectator(Pen pen, float x, float headY, SKColor coatColor, SKColor skinColor, SKColor hairColor)
    {
        const string hair = "M-8.4 1Q-9-9 0-9T8.4 1Q5-4-1-3.4T-8.4 1z";
        float shouldersY = headY + 14f;
        // The order matters: the head overlaps the shoulders, and the hair overlaps the head.
        pen.FillOval(x, shouldersY, radiusX: 10.5f, radiusY: 12f, coatColor);
        pen.FillOval(x, headY, radiusX: 7.4f, radiusY: 7.8f, skinColor);
        using (pen.PushTransform(x, headY))
            pen.Fill(hair, hairColor);
    }

    /// <summary>Draws the wall of a castle with towers and banners.</summary>
    static void DrawFortress(Pen pen, Scenery scenery, float left)
    {
        const int sectionCount = 3;    // stretches of the wall between two towers
        const float sectionWidth = BattleStrip.Width / sectionCount;
        const float wallTop = 196f, merlonTop = 184f, merlonSize = 14f, merlonDistance = 24f, bannerTop = 204f;
        float right = left + BattleStrip.Width;
        SKColor stone = Color.Mix(Color.FromHex("A8B0C4"), scenery.BackdropColors.Near, 0.35f);
        SKColor shade = stone.Darken(0.3f);
        pen.FillGradient(new SKRect(left, wallTop, right, Bottom), (0f, stone), (1f, shade));
        // Merlons have gaps of 10 units and reach 2 units into the wall. Their row starts anew at
        // each left edge, and the tower there hides the place where two rows meet.
        for (float x = left; x < right; x += merlonDistance)
            pen.FillBox(x, merlonTop, merlonSize, merlonSize, stone);

        bool hasFire = scenery.FireColor.Alpha > 0;
        // Without fire the windows are dark.
        SKColor windowColor = hasFire ? scenery.FireColor : shade.Darken(0.3f);
        // As in the hall, a tower stands on each edge and is completed by the neighbouring
        // picture.
        for (int i = 0; i <= sectionCount; i++)
            using (pen.PushTransform(left + sectionWidth * i, Bottom))
                DrawTower(pen, stone, shade, windowColor);
        for (int i = 0; i < sectionCount; i++)
        {
            SKColor cloth = i % 2 == 0 ? redCloth : blueCloth;
            DrawBanner(pen, left + sectionWidth / 2f + sectionWidth * i, bannerTop, cloth, scenery.LightColor);
        }
    }

    static void DrawTower(Pen pen, SKColor stone, SKColor shade, SKColor windowColor)
    {
        const string tower = "M-34 0v-168h68V0z";
        const string shadedSide = "M8 0v-168h26V0z";
        // The battlements reach 2 units below the top of the tower, so that no gap shows, and jut
        // out 6 units on each side.
        const string battlements = "M-40-166v-22h16v8h10v-8h28v8h10v-8h16v22z";
        const string window = "M-7-104v-18q0-8 7-8t7 8v18z";

        pen.Fill(tower, stone.Lighten(0.12f));
        pen.Fill(shadedSide, shade.WithOpacity(0.5f));
        pen.Fill(battlements, stone.Lighten(0.2f));
        pen.Fill(window, windowColor);
    }

    /// <summary>Draws a banner with a golden star.</summary>
    static void DrawBanner(Pen pen, float x, float y, SKColor color, SKColor colorOfSunlight)
    {
        const string wholeBanner = "M-16 0h32v48l-16 12l-16-12z";
        // This part is 6 units narrower and shorter than the whole banner, whose darker cloth
        // remains visible at the right and at the bottom.
        const string litPart = "M-16 0h26v46l-12 8l-14-8z";
        const string star = "M0 12L4 22L14 23L6 29L8 39L0 33L-8 39L-6 29L-14 23L-4 22z";

        // The transform lasts until the method returns, so all shapes below are measured from the
        // middle of the cloth's upper edge.
        using var transform = pen.PushTransform(x, y);
        // Only the cloth takes on the sunlight; the rod and the star have the same colours in each
        // scenery.
        SKColor cloth = Color.Mix(color, colorOfSunlight, 0.15f);
        SKColor rodColor = Color.FromHex("8A6A4C");
        pen.FillBox(left: -19f, top: -4f, width: 38f, height: 5f, rodColor, radius: 2f);
        pen.Fill(wholeBanner, cloth.Darken(0.25f));
        pen.Fill(litPart, cloth);
        pen.Fill(star, Color.FromHex("F3CE7E"));
    }
}
