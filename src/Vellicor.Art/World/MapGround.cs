/*
 * Paints the ground of a region in the region's own coordinates, in which y grows downwards and
 * higher pages have negative y. The public methods paint straight onto the pen and keep nothing
 * between calls, so the caller's order decides what covers what: land fills the whole area and
 * belongs first, and bridges belong after rivers and roads. Shapes are strokes along the region's
 * curves or ovals placed at their samples. Scattered details take their values from generators
 * seeded with the region's name, so an added, removed or moved random call changes the values of
 * those after it.
 */
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Draws the flat parts of a region: land, rivers, roads, bridges and the circles of the stage bosses.</summary>
static class MapGround
{
    /// <summary>Draws the land. Its colour changes from page to page, and soft patches lie on it.</summary>
    public static void DrawLand(Pen pen, MapRegion region)
    {
        const int colorSteps = 48, patchesPerPage = 62;
        SKRect area = region.Bounds;
        // There is one more stop than steps, so that both ends get a colour: i = 0 gives area.Top
        // at position 0, and i = 48 gives area.Bottom at position 1.
        var colors = new (float Position, SKColor Color)[colorSteps + 1];
        for (int i = 0; i < colors.Length; i++)
        {
            float y = area.Top + area.Height * i / colorSteps;
            // Without the cast, integer division would put each stop but the last at position 0.
            colors[i] = (Position: i / (float)colorSteps, region.GetLand(y).Ground);
        }
        pen.FillGradient(area, colors);

        var random = new SeededRandom(region.Name + " patches");
        for (int i = 0; i < patchesPerPage * region.Pages.Count; i++)
        {
            // Centres may lie 20 units outside the region, so that patches also cross its edges
            // instead of thinning out there.
            float x = random.NextFloat(-20f, 720f);
            float y = random.NextFloat(area.Top - 20f, area.Bottom + 20f);
            float radius = random.NextFloat(26f, 90f);
            // The land is looked up at the patch's centre, so a patch keeps one colour even where
            // it reaches across the mix of two pages.
            Land land = region.GetLand(y);
            SKColor color = random.NextBool(0.5f) ? land.LightPatch : land.DarkPatch;
            pen.FillOval(x, y, radius, radius * 0.34f, color.WithOpacity(0.36f));
        }
    }

    /// <summary>
    /// Draws the rivers with what floats on them. Each layer is drawn for all rivers before the next one, so that rivers flow into each other.
    /// </summary>
    public static void DrawRivers(Pen pen, MapRegion region)
    {
        RiverColors colors = region.RiverColors;
        (SKColor Color, float Width, float Y)[] layers =
            [(colors.Bank, 54f, 1f), (colors.Shore, 45f, 0f), (colors.Deep, 35f, 0f), (colors.Body, 29f, 3f)];
        // From wide to narrow, each layer leaves a rim of the one below. The body is also moved 3
        // down: on a level river it covers -11.5 to 17.5 while the deep colour covers -17.5 to
        // 17.5, so the deep rim shows only along the upper bank.
        foreach (var (color, width, y) in layers)
            foreach (Curve river in region.Rivers)
                using (pen.PushTransform(0, y))
                    pen.Stroke(river.Line, color, width);

        // This second pass starts when all river layers are done; otherwise the body of a later
        // river would cover foam and floating objects where rivers meet.
        foreach (Curve river in region.Rivers)
        {
            if (colors.IsGlowing)
                DrawGlow(pen, river, colors.Body);
            // One dash of 8 units comes every 94 units, so the foam is a few short streaks rather
            // than a line.
            using (pen.PushTransform(0, 1))
                pen.StrokeDashed(river.Line, colors.Foam.WithOpacity(0.45f), width: 2f, dash: 8f, gap: 86f, offset: 60f);
            DrawFloatingObjects(pen, region, river);
        }
    }

    static void DrawGlow(Pen pen, Curve river, SKColor color)
    {
        // Counted in samples, not in map units: a river of 100 samples glows at samples 0, 46 and
        // 92.
        const int distance = 46;
        for (int i = 0; i < river.Samples.Length; i += distance)
            pen.FillGlow(river.Samples[i].X, river.Samples[i].Y, radiusX: 74, radiusY: 58, color.WithOpacity(0.2f));
    }

    /// <summary>Draws what lies on a river: reeds and water lilies, floes of ice, or crusts on lava.</summary>
    static void DrawFloatingObjects(Pen pen, MapRegion region, Curve river)
    {
        // On a level river, 20 units from the middle is on the shore, between the deep colour's
        // edge at 17.5 and the shore's at 22.5, while 9 units is on the body. The distance is
        // applied to y alone, so on a steep stretch the objects stay nearer to the middle line.
        const float reedsFromMiddle = 20f, floeFromMiddle = 9f;
        // The sample count is part of the seed, so a change to a river's points can also rearrange
        // what floats on it.
        var random = new SeededRandom($"{region.Name} drift {river.Samples.Length}");
        // The lowest page decides for the whole region; unlike the land's colours, the climate
        // isn't mixed from page to page.
        Climate climate = region.Pages[0].Land.Climate;
        // The index is a float so that fractions of the random steps add up; it is cut to a whole
        // number only for the lookup. It starts at 10 or more, so a river with fewer samples stays
        // empty.
        float sampleIndex = random.NextFloat(10f, 40f);
        while (sampleIndex < river.Samples.Length)
        {
            SKPoint middleOfRiver = river.Samples[(int)sampleIndex];
            bool isAtLowerBank = random.NextBool(0.5f);
            float downOrUp = isAtLowerBank ? 1f : -1f;
            float scale = random.NextFloat(0.8f, 1.3f);
            // Outside the forest, && skips the random call, so the later values of the sequence
            // depend on the climate too.
            bool hasReeds = climate == Climate.Forest && random.NextBool(0.6f);
            if (hasReeds)
                using (pen.PushTransform(middleOfRiver.X, middleOfRiver.Y + reedsFromMiddle * downOrUp, scale))
                    DrawReeds(pen);
            else
                using (pen.PushTransform(middleOfRiver.X, middleOfRiver.Y + floeFromMiddle * downOrUp, scale))
                    DrawWaterLilyOrFloe(pen, climate);
            sampleIndex += random.NextFloat(34f, 96f);
        }
    }

    /// <summary>
    /// The reeds grow upwards from about y = 0, so the caller moves the origin to their foot.
    /// </summary>
    static void DrawReeds(Pen pen)
    {
        const string stalks = "M-5 1q-2-8-4-14M0 2q-1-12 1-21M5 1q1-8 5-13";
        // Drawn after the stalks and thicker, the heads hide the tips: the middle stalk ends at y
        // = -19 and its head reaches from -22 to -15. The left stalk has no head.
        const string heads = "M1-22v7M10-13l-1 5";

        pen.Stroke(stalks, Color.FromHex("4E8A4A"), width: 2.2f);
        pen.Stroke(heads, Color.FromHex("7A4E30"), width: 3.4f);
    }

    /// <summary>Draws a water lily, a floe of ice or a crust on lava.</summary>
    static void DrawWaterLilyOrFloe(Pen pen, Climate climate)
    {
        (SKColor color, SKColor shade) = climate switch
        {
            Climate.Forest => (Color.FromHex("7CC46A"), Color.FromHex("3E8460")),
            Climate.Snow => (SKColors.White, Color.FromHex("8CBCDC")),
            _ => (Color.FromHex("6E2E2A"), Color.FromHex("3A1620")),
        };
        // The shade is lower and larger than the leaf or floe above it. It ends at y = 5 and the
        // upper oval at 3.2, which leaves a rim only at the lower side.
        pen.FillOval(0, 1.4f, radiusX: 7.5f, radiusY: 3.6f, shade);
        pen.FillOval(0, 0, radiusX: 7f, radiusY: 3.2f, color);
        bool hasBlossom = climate == Climate.Forest;
        if (hasBlossom)
            pen.FillOval(2, -1.4f, radiusX: 2f, radiusY: 1.6f, Color.FromHex("FFD0E4"));
    }

    /// <summary>
    /// Draws the main road and the side roads. All shadows come first, then all edges, then all bodies, so that side roads flow into the main
    /// road.
    /// </summary>
    public static void DrawRoads(Pen pen, MapRegion region)
    {
        RoadColors colors = region.RoadColors;
        (SKColor Color, float MainRoadWidth, float SideRoadWidth, float Y)[] layers =
            [(colors.Shadow.WithOpacity(0.5f), 40f, 24f, 4f), (colors.Edge, 34f, 19f, 0f), (colors.Body, 28f, 14f, 0f)];
        // The shadow is wider than the edge and 4 lower. On a level main road it covers -16 to 24
        // and the edge -17 to 17, so it shows only below the road.
        foreach (var (color, mainRoadWidth, sideRoadWidth, y) in layers)
            using (pen.PushTransform(0, y))
            {
                // A side road ends on the middle line of the main road. Drawing it first in each
                // layer lets the main road cover that end.
                foreach (Curve sideRoad in region.SideRoads)
                    pen.Stroke(sideRoad.Line, color, sideRoadWidth);
                pen.Stroke(region.MainRoad.Line, color, mainRoadWidth);
            }
        DrawPebbles(pen, region);
        // Dashes of 1 unit with a width of 3 look like a row of dots, one every 18 units. They
        // come after the pebbles so that none covers them.
        pen.StrokeDashed(region.MainRoad.Line, colors.Highlight.WithOpacity(0.9f), width: 3f, dash: 1f, gap: 17f);
    }

    static void DrawPebbles(Pen pen, MapRegion region)
    {
        const int samplesPerPebble = 5;
        // The body of the main road reaches 14 units from its middle, so the centres of pebbles
        // stay on it where the road runs level or upright.
        const float maxOffset = 11f;
        var random = new SeededRandom(region.Name + " pebbles");
        // The first pebble is at sample 4, then 9, 14 and so on; a road with fewer than five
        // samples gets none.
        for (int i = samplesPerPebble - 1; i < region.MainRoad.Samples.Length; i += samplesPerPebble)
        {
            SKPoint middleOfRoad = region.MainRoad.Samples[i];
            float radius = random.NextFloat(1.4f, 4.4f);
            float x = middleOfRoad.X + random.NextFloat(-maxOffset, maxOffset);
            float y = middleOfRoad.Y + random.NextFloat(-maxOffset, maxOffset);
            SKColor color = random.NextBool(0.6f) ? region.RoadColors.Edge : region.RoadColors.Highlight;
            pen.FillOval(x, y, radius, radius * 0.6f, color.WithOpacity(0.38f));
        }
    }

    /// <summary>Draws a wooden bridge wherever the main road or a side road crosses a river.</summary>
    public static void DrawBridges(Pen pen, MapRegion region)
    {
        const int testedSampleStep = 2;
        // The river's curve is its middle line, so the small distance places a bridge near the
        // middle of the water and not at the bank.
        const float riverDistance = 3.2f, minBridgeDistance = 50f;
        var bridges = new List<SKPoint>();
        // The main road comes first and the list of bridges is shared by all roads, so a side road
        // that crosses close to a main road's bridge adds no second one.
        foreach (Curve road in region.SideRoads.Prepend(region.MainRoad))
        {
            float bridgeScale = road == region.MainRoad ? 1f : 0.7f;
            for (int i = 0; i < road.Samples.Length; i += testedSampleStep)
            {
                SKPoint point = road.Samples[i];
                bool isOnRiver = region.Rivers.Any(river => river.IsNear(point, riverDistance));
                // Several samples in a row can be near the same river. The first gets the bridge,
                // and those within 50 units of it are skipped.
                bool isAtEarlierBridge = bridges.Any(bridge => SKPoint.Distance(bridge, point) <= minBridgeDistance);
                if (!isOnRiver || isAtEarlierBridge)
                    continue;
                bridges.Add(point);
                using (pen.PushTransform(point.X, point.Y, bridgeScale, rotation: road.GetAngle(i)))
                    DrawBridge(pen);
            }
        }
    }

    /// <summary>
    /// The bridge is centred on the origin with its length along x; the caller turns it to the
    /// road's direction. Its boards measure 78 by 38 units, or about 55 by 27 at the scale of side
    /// roads.
    /// </summary>
    static void DrawBridge(Pen pen)
    {
        const string boards = "M-36-19h72q3 0 3 3v32q0 3-3 3h-72q-3 0-3-3v-32q0-3 3-3z";
        const string gaps = "M-26-17v34M-13-17v34M0-17v34M13-17v34M26-17v34";
        const string rail = "M-40-3h80v5h-80z";
        const string railPosts = "M-40-6h7v11h-7zM33-6h7v11h-7z";

        SKColor plankColor = Color.FromHex("B98352");
        SKColor shade = Color.FromHex("7F5433");
        SKColor gapColor = Color.FromHex("5A3B26");
        SKColor shadowOnWater = Color.FromHex("10202A").WithOpacity(0.3f);
        // The shadow ends at y = 27 and the boards at 19, so 8 units of it show on the water.
        pen.FillBox(left: -36, top: -15, width: 74, height: 42, shadowOnWater, radius: 5);
        pen.CelShade(boards, plankColor, shade, shadeHeight: 3, outlineWidth: 2.8f);
        pen.Stroke(gaps, gapColor, width: 2.2f);
        // The rail's own path lies around y = 0, so these two shifts put it on the two long edges
        // of the boards.
        foreach (float y in new[] { -20f, 18f })
            using (pen.PushTransform(0, y))
            {
                pen.CelShade(rail, plankColor.Lighten(0.2f), shade, shadeHeight: 2, outlineWidth: 2.2f);
                pen.CelShade(railPosts, plankColor.Lighten(0.3f), shade, shadeHeight: 2, outlineWidth: 2.2f);
            }
    }

    /// <summary>Draws the stone circle on which a stage boss stands.</summary>
    public static void DrawBossCircle(Pen pen, SKPoint center, StoneColors colors)
    {
        const string runes = "M0-14v5M0 5v6M-29-2h6M23-2h6M-20-12l4 4M20-12l-4 4M-20 9l4-4M20 9l-4-4";
        const string crown = "M-9-3L0-9L9-3L6 5H-6z";

        using var transform = pen.PushTransform(center.X, center.Y);
        SKColor shadow = Color.FromHex("14202E").WithOpacity(0.35f);
        SKColor groove = colors.Shade.WithOpacity(0.8f);
        SKColor innerStone = colors.Stone.Lighten(0.35f);
        // The ovals go from the outermost inwards. The shade and the stone share their top at y =
        // -21, but end at 21 and 17, which gives the stone a visible thickness at the front.
        pen.FillOval(0, 3, radiusX: 35, radiusY: 23, shadow);
        pen.FillOval(0, 0, radiusX: 34, radiusY: 21, colors.Shade);
        pen.FillOval(0, -2, radiusX: 32, radiusY: 19, colors.Stone);
        // The groove shows 2.5 units above the inner stone but only 0.5 below it, so the middle
        // looks sunken.
        pen.FillOval(0, -2, radiusX: 24, radiusY: 13.5f, groove);
        pen.FillOval(0, -1, radiusX: 22, radiusY: 12, innerStone);
        pen.Stroke(runes, colors.Shade, width: 1.8f);
        pen.Stroke(crown, Color.FromHex("C65F4D").WithOpacity(0.75f), width: 2.4f);
    }
}
