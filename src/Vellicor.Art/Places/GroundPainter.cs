/*
 * Paints the floor of one picture of a battle strip, from just below the horizon to beyond the
 * lower edge. Draw is the only entry. A hall gets slabs and a carpet and stops there; every other
 * backdrop gets uneven ground with a road and pebbles, then rails in a mine and cracks where the
 * lava colour is visible. Each step paints over the one before, so the order of the calls decides
 * what covers what. Nothing is kept between calls: shapes come from the strip's waves and random
 * numbers, colours from the scenery.
 */
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// Draws the ground of a battle picture with the broad road on which the fighters stand. Their feet are at y coordinates from 300 to 424. Each method
/// draws the part of the landscape between the given left and right edge.
/// </summary>
static class GroundPainter
{
    public static void Draw(Pen pen, BattleStrip strip, Scenery scenery, float left, float horizon)
    {
        float right = left + BattleStrip.Width;
        // A hall returns before the road, rails and lava, so a lava colour in its scenery has no
        // effect.
        if (scenery.Backdrop == Backdrop.Hall)
        {
            DrawHallFloor(pen, strip, scenery, left, right, horizon);
            return;
        }

        // Ground and shade use the same wave, so the shade's top stays exactly 4 units above the
        // ground's (14 against 18). With different seeds the two lines could cross and leave
        // unshaded ground at the far edge.
        FillGround(pen, scenery, left, right, horizon, x => GetUnevenHeight(x, distanceFromHorizon: 18f));
        FillHorizonShade(pen, strip, scenery, left, right, horizon, x => GetUnevenHeight(x, distanceFromHorizon: 14f));
        DrawRoad(pen, strip, scenery, left, right);
        DrawPebbles(pen, strip, scenery, left, right);
        if (scenery.Backdrop == Backdrop.Mine)
            DrawRails(pen, scenery, left, right);
        if (scenery.LavaColor.Alpha > 0)
            DrawLavaCracks(pen, strip, scenery.LavaColor, left, right);

        float GetUnevenHeight(float x, float distanceFromHorizon) =>
            horizon + (distanceFromHorizon + 5f * strip.GetWave(x, size: 420f, seed: 4));
    }

    static void DrawHallFloor(Pen pen, BattleStrip strip, Scenery scenery, float left, float right, float horizon)
    {
        // With a horizon at 200 the floor starts at 226, its shade at 224 and the first joint at
        // 240.
        float floorTop = horizon + 26f;
        FillGround(pen, scenery, left, right, horizon, _ => floorTop);
        FillHorizonShade(pen, strip, scenery, left, right, horizon, _ => floorTop - 2f);
        DrawTiles(pen, scenery, left, right, floorTop);
        DrawCarpet(pen, scenery, left, right);
    }

    /// <summary>
    /// The gradient is measured from the horizon and not from the ground's own top, so the colours
    /// lie in level bands and do not ripple with the uneven edge. The shape runs 10 units past the
    /// lower edge of the picture.
    /// </summary>
    static void FillGround(Pen pen, Scenery scenery, float left, float right, float horizon, Func<float, float> getTop)
    {
        using SKPath ground = CreateBand(left, right, getTop, _ => BattleStrip.Height + 10f);
        using SKShader shader = Pen.CreateVerticalGradient(horizon, BattleStrip.Height,
            (0f, scenery.GroundColors.Far), (0.35f, scenery.GroundColors.Middle), (1f, scenery.GroundColors.Near));
        pen.Fill(ground, shader);
    }

    /// <summary>Darkens the far edge of the ground, below the row of bushes or boulders that stands there.</summary>
    static void FillHorizonShade(Pen pen, BattleStrip strip, Scenery scenery, float left, float right, float horizon, Func<float, float> getTop)
    {
        using SKPath shade = CreateBand(left, right, getTop, x => horizon + 40f + 4f * strip.GetWave(x, size: 260f, seed: 5));
        // The shade is translucent and lets the gradient show through, so it has to come after the
        // ground.
        pen.Fill(shade, scenery.GroundColors.Near.WithOpacity(0.42f));
    }

    static void DrawRoad(Pen pen, BattleStrip strip, Scenery scenery, float left, float right)
    {
        // Where both waves are zero, the road reaches from 336 to 438 and its edging from 328 to
        // 447. The edging uses the same two functions as the road, so it keeps its widths of 8 and
        // 9 along every bend.
        const float meanTop = 336f, meanBottom = 438f, upperEdgeWidth = 8f, lowerEdgeWidth = 9f;
        const float gradientTop = 330f, gradientBottom = 446f;
        using SKPath roadWithEdges = CreateBand(left, right, x => GetTop(x) - upperEdgeWidth, x => GetBottom(x) + lowerEdgeWidth);
        SKColor edgeColor = Color.Mix(scenery.RoadColors.Near, scenery.GroundColors.Middle, 0.55f).WithOpacity(0.7f);
        pen.Fill(roadWithEdges, edgeColor);

        using SKPath road = CreateBand(left, right, GetTop, GetBottom);
        using SKShader gradient = Pen.CreateVerticalGradient(
            gradientTop, gradientBottom, (0f, scenery.RoadColors.Far), (1f, scenery.RoadColors.Near));
        pen.Fill(road, gradient);

        float GetTop(float x) => meanTop + 10f * strip.GetWave(x, size: 620f, seed: 6);
        float GetBottom(float x) => meanBottom + 12f * strip.GetWave(x, size: 540f, seed: 7);
    }

    /// <summary>The area between an upper and a lower line, which are given by functions from x to y coordinates.</summary>
    static SKPath CreateBand(float left, float right, Func<float, float> getTop, Func<float, float> getBottom)
    {
        // The outline follows the upper line to the right and the lower line back to the left, so
        // it closes without a twist. With left 0 and right 48 the points lie at x -24, 0, 24, 48,
        // 72 and then from 72 back to -24. The extra step on each side keeps the upright ends out
        // of the drawn piece.
        const float step = 24f;
        var outline = new SKPathBuilder();
        outline.MoveTo(left - step, getTop(left - step));
        for (float x = left; x <= right + step; x += step)
            outline.LineTo(x, getTop(x));
        for (float x = right + step; x >= left - step; x -= step)
            outline.LineTo(x, getBottom(x));
        outline.Close();
        // The caller owns the path and has to dispose of it.
        return outline.Detach();
    }

    static void DrawPebbles(Pen pen, BattleStrip strip, Scenery scenery, float left, float right)
    {
        const float distance = 17f;
        foreach ((int i, SeededRandom random) in strip.CreateRandomForEachObject("pebble", distance, left, right))
        {
            float radius = random.NextFloat(4f, 13f);
            // The position depends on the index and not on `left`: pebble 10 lies between x 162
            // and 178, wherever the drawn piece begins. The values are taken from one generator in
            // turn, so a reordered or added call changes the pebbles.
            float x = i * distance + random.NextFloat(-8f, 8f);
            float y = random.NextFloat(348f, 428f);
            SKColor color = random.NextBool(0.5f) ? scenery.RoadColors.Far.Lighten(0.3f) : scenery.RoadColors.Near.Darken(0.08f);
            pen.FillOval(x, y, radius, radius * 0.34f, color.WithOpacity(0.55f));
        }
    }

    /// <summary>
    /// Draws the joints between the stone slabs of a hall. The nearer a row is to the viewer, the higher its slabs look, because the floor is seen at a slant.
    /// </summary>
    static void DrawTiles(Pen pen, Scenery scenery, float left, float right, float top)
    {
        const float tileWidth = 90f, jointWidth = 2f, overlap = 10f;
        SKColor jointColor = scenery.GroundColors.Near.WithOpacity(0.5f);
        // Rounds down to a multiple of the tile width and goes one tile further, so the joints
        // keep to one grid for different left edges. A left edge of 200 gives 200 - 20 - 90 = 90.
        float firstTileLeft = left - left % tileWidth - tileWidth;
        // The rows are 22, 32, 44, 58 and 74 units high, and the sixth takes what remains. The
        // last value only ends that row and gets no joint.
        float[] rowTops = [top + 14f, top + 36f, top + 68f, top + 112f, top + 170f, top + 244f, BattleStrip.Height];
        for (int row = 0; row < rowTops.Length - 1; row++)
        {
            float rowTop = rowTops[row];
            float rowHeight = rowTops[row + 1] - rowTop;
            pen.FillBox(left - overlap, rowTop, right - left + 2f * overlap, jointWidth, jointColor);

            bool isShiftedRow = row % 2 == 1;
            float rowShift = isShiftedRow ? tileWidth / 2f : 0f;
            for (float tileLeft = firstTileLeft + rowShift; tileLeft < right + tileWidth; tileLeft += tileWidth)
                pen.FillBox(tileLeft, rowTop, jointWidth, rowHeight, jointColor);
        }
    }

    /// <summary>Draws the rails of a mine, which run behind the fighters.</summary>
    static void DrawRails(Pen pen, Scenery scenery, float left, float right)
    {
        const float sleeperDistance = 24f, overlap = 10f;
        SKColor sleeperColor = scenery.GroundColors.Near.WithOpacity(0.8f);
        // Sleepers come first because the rails lie on them: they span y 312 to 327, the rails 314
        // to 325.4.
        for (float sleeperLeft = left - 8f; sleeperLeft < right + 20f; sleeperLeft += sleeperDistance)
            pen.FillBox(sleeperLeft, 312f, width: 11f, height: 15f, sleeperColor, radius: 2f);

        float railLength = right - left + 2f * overlap;
        foreach (float railTop in new[] { 314f, 322f })
        {
            pen.FillBox(left - overlap, railTop, railLength, height: 3.4f, Color.FromHex("6E6A7C"));
            pen.FillBox(left - overlap, railTop, railLength, height: 1.4f, Color.FromHex("C4C0D0"));
        }
    }

    /// <summary>Draws the long carpet that takes the place of the road in a hall.</summary>
    static void DrawCarpet(Pen pen, Scenery scenery, float left, float right)
    {
        const string diamond = "M-9 0L0-4L9 0L0 4z";
        const float diamondDistance = 60f;
        float[] stripeTops = [341f, 426f];
        float[] diamondRows = [353f, 416f];

        var carpet = new SKRect(left - 10f, 334f, right + 10f, 438f);
        SKColor shadowColor = scenery.GroundColors.Near.WithOpacity(0.6f);
        pen.FillBox(carpet.Left, carpet.Bottom, carpet.Width, height: 7f, shadowColor);
        pen.FillGradient(carpet, (0f, scenery.RoadColors.Far.WithOpacity(0.8f)), (1f, scenery.RoadColors.Near.WithOpacity(0.8f)));

        SKColor stripeColor = scenery.RoadColors.Far.Lighten(0.5f).WithOpacity(0.7f);
        foreach (float stripeTop in stripeTops)
            pen.FillBox(carpet.Left, stripeTop, carpet.Width, height: 4f, stripeColor);

        SKColor diamondColor = scenery.RoadColors.Far.Lighten(0.4f).WithOpacity(0.5f);
        // The first diamond stands half a distance inside the left edge, at 30, 90, 150 and so on.
        // Each transform has to end before the next begins, or the offsets would add up.
        for (float x = left + diamondDistance / 2f; x < right; x += diamondDistance)
            foreach (float y in diamondRows)
                using (pen.PushTransform(x, y))
                    pen.Fill(diamond, diamondColor);
    }

    static void DrawLavaCracks(Pen pen, BattleStrip strip, SKColor lavaColor, float left, float right)
    {
        const float distance = 180f;
        // The rows lie above the road's mean top of 336 and below its mean bottom of 438, which
        // keeps the cracks off the middle of the road.
        float[] rows = [318f, 470f, 520f];
        foreach ((int column, SeededRandom random) in strip.CreateRandomForEachObject("crack", distance, left, right))
            foreach (float rowY in rows)
            {
                float x = column * distance + random.NextFloat(0f, 120f);
                float y = rowY + random.NextFloat(-6f, 10f);
                float scale = random.NextFloat(0.6f, 1.1f);
                using (pen.PushTransform(x, y, scale, isMirrored: random.NextBool(0.5f)))
                    DrawLavaCrack(pen, lavaColor);
            }
    }

    static void DrawLavaCrack(Pen pen, SKColor lavaColor)
    {
        const string crack = "M-40 0L-24-5L-10 3L8-4L20 2L42-3M8-4L16-12";
        const string glowingCore = "M-36 0L-24-5L-10 3L8-4L20 2L36-3";

        // The strokes go from wide and faint to narrow and bright; in another order the wide ones
        // would cover the core.
        pen.Stroke(crack, lavaColor.WithOpacity(0.35f), width: 11f);
        pen.Stroke(crack, lavaColor, width: 4f);
        pen.Stroke(glowingCore, lavaColor.Lighten(0.7f), width: 1.6f);
    }
}
