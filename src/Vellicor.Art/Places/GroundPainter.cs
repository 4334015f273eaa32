using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// Draws the ground of a battle picture with the broad path on which the fighters stand. Their feet are at heights from 300 to 424. Each method
/// draws the part of the landscape between the given edges.
/// </summary>
static class GroundPainter
{
    public static void Draw(Pen pen, BattleStrip strip, Scenery scenery, float left, float horizon)
    {
        float right = left + BattleStrip.Width;
        if (scenery.Backdrop == Backdrop.Hall)
        {
            const float floorTop = 26f;
            FillGround(pen, scenery, left, right, horizon, _ => horizon + floorTop);
            FillHorizonShade(pen, strip, scenery, left, right, horizon, _ => horizon + floorTop - 2f);
            DrawTiles(pen, scenery, left, right, horizon + floorTop);
            DrawCarpet(pen, scenery, left, right);
            return;
        }

        FillGround(pen, scenery, left, right, horizon, x => horizon + (18f + 5f * strip.GetWave(x, size: 420f, seed: 4)));
        FillHorizonShade(pen, strip, scenery, left, right, horizon, x => horizon + (14f + 5f * strip.GetWave(x, size: 420f, seed: 4)));
        DrawPath(pen, strip, scenery, left, right);
        DrawPebbles(pen, strip, scenery, left, right);
        if (scenery.Backdrop == Backdrop.Mine)
            DrawRails(pen, scenery, left, right);
        if (scenery.LavaColor.Alpha > 0)
            DrawLavaCracks(pen, strip, scenery.LavaColor, left, right);
    }

    static void FillGround(Pen pen, Scenery scenery, float left, float right, float horizon, Func<float, float> getTop)
    {
        using SKPath ground = CreateBand(left, right, getTop, _ => BattleStrip.Height + 10f);
        using SKShader shader = Pen.CreateVerticalGradient(horizon, BattleStrip.Height,
            (0f, scenery.GroundColors.Far), (0.35f, scenery.GroundColors.Middle), (1f, scenery.GroundColors.Near));
        pen.Fill(ground, shader);
    }

    /// <summary>Darkens the ground where it begins, below the plants of the hedge.</summary>
    static void FillHorizonShade(Pen pen, BattleStrip strip, Scenery scenery, float left, float right, float horizon, Func<float, float> getTop)
    {
        using SKPath shade = CreateBand(left, right, getTop, x => horizon + 40f + 4f * strip.GetWave(x, size: 260f, seed: 5));
        pen.Fill(shade, scenery.GroundColors.Near.WithOpacity(0.42f));
    }

    static void DrawPath(Pen pen, BattleStrip strip, Scenery scenery, float left, float right)
    {
        using SKPath edge = CreateBand(left, right, x => GetTop(x) - 8f, x => GetBottom(x) + 9f);
        pen.Fill(edge, Color.Mix(scenery.PathColors.Near, scenery.GroundColors.Middle, 0.55f).WithOpacity(0.7f));
        using SKPath path = CreateBand(left, right, GetTop, GetBottom);
        using SKShader shader = Pen.CreateVerticalGradient(330f, 446f, (0f, scenery.PathColors.Far), (1f, scenery.PathColors.Near));
        pen.Fill(path, shader);

        float GetTop(float x) => 336f + 10f * strip.GetWave(x, size: 620f, seed: 6);
        float GetBottom(float x) => 438f + 12f * strip.GetWave(x, size: 540f, seed: 7);
    }

    /// <summary>The area between two lines, each given by its height at every x.</summary>
    static SKPath CreateBand(float left, float right, Func<float, float> getTop, Func<float, float> getBottom)
    {
        const float step = 24f;
        var outline = new SKPathBuilder();
        outline.MoveTo(left - step, getTop(left - step));
        for (float x = left; x <= right + step; x += step)
            outline.LineTo(x, getTop(x));
        for (float x = right + step; x >= left - step; x -= step)
            outline.LineTo(x, getBottom(x));
        outline.Close();
        return outline.Detach();
    }

    static void DrawPebbles(Pen pen, BattleStrip strip, Scenery scenery, float left, float right)
    {
        const float distance = 17f;
        int count = (int)(strip.Length / distance);
        for (int i = (int)(left / distance) - 2; i <= right / distance + 2; i++)
        {
            var random = new SeededRandom($"{strip.NamePattern} pebble {(i + count) % count}");
            float radius = random.NextFloat(4f, 13f);
            float x = i * distance + random.NextFloat(-8f, 8f);
            float y = random.NextFloat(348f, 428f);
            SKColor color = random.NextBool(0.5f) ? scenery.PathColors.Far.Lighten(0.3f) : scenery.PathColors.Near.Darken(0.08f);
            pen.FillOval(x, y, radius, radius * 0.34f, color.WithOpacity(0.55f));
        }
    }

    /// <summary>The joints between the stone slabs of a hall. Nearer rows are higher, as the floor is seen at a flat angle.</summary>
    static void DrawTiles(Pen pen, Scenery scenery, float left, float right, float top)
    {
        const float tileWidth = 90f, jointWidth = 2f, overlap = 10f;
        SKColor joint = scenery.GroundColors.Near.WithOpacity(0.5f);
        float[] rowTops = [top + 14f, top + 36f, top + 68f, top + 112f, top + 170f, top + 244f, BattleStrip.Height];
        for (int row = 0; row < rowTops.Length - 1; row++)
        {
            float rowTop = rowTops[row];
            float rowHeight = rowTops[row + 1] - rowTop;
            pen.FillBox(left - overlap, rowTop, right - left + 2f * overlap, jointWidth, joint);

            float shift = row % 2 * tileWidth / 2f;
            for (float x = left - left % tileWidth - tileWidth + shift; x < right + tileWidth; x += tileWidth)
                pen.FillBox(x, rowTop, jointWidth, rowHeight, joint);
        }
    }

    /// <summary>The rails of a mine, behind the fighters.</summary>
    static void DrawRails(Pen pen, Scenery scenery, float left, float right)
    {
        const float sleeperDistance = 24f, overlap = 10f;
        for (float x = left - 8f; x < right + 20f; x += sleeperDistance)
            pen.FillBox(x, 312f, 11f, 15f, scenery.GroundColors.Near.WithOpacity(0.8f), radius: 2f);
        foreach (float y in new[] { 314f, 322f })
        {
            pen.FillBox(left - overlap, y, right - left + 2f * overlap, 3.4f, Color.FromHex("6E6A7C"));
            pen.FillBox(left - overlap, y, right - left + 2f * overlap, 1.4f, Color.FromHex("C4C0D0"));
        }
    }

    /// <summary>The long carpet that takes the place of the path in a hall.</summary>
    static void DrawCarpet(Pen pen, Scenery scenery, float left, float right)
    {
        const string diamond = "M-9 0L0-4L9 0L0 4z";
        const float diamondDistance = 60f;

        var area = new SKRect(left - 10f, 334f, right + 10f, 438f);
        pen.FillBox(area.Left, area.Bottom, area.Width, 7f, scenery.GroundColors.Near.WithOpacity(0.6f));
        pen.FillGradient(area, (0f, scenery.PathColors.Far.WithOpacity(0.8f)), (1f, scenery.PathColors.Near.WithOpacity(0.8f)));
        foreach (float y in new[] { 341f, 426f })
            pen.FillBox(area.Left, y, area.Width, 4f, scenery.PathColors.Far.Lighten(0.5f).WithOpacity(0.7f));
        for (float x = left + diamondDistance / 2f; x < right; x += diamondDistance)
            foreach (float y in new[] { 353f, 416f })
                using (pen.PushTransform(x, y))
                    pen.Fill(diamond, scenery.PathColors.Far.Lighten(0.4f).WithOpacity(0.5f));
    }

    static void DrawLavaCracks(Pen pen, BattleStrip strip, SKColor lavaColor, float left, float right)
    {
        const float distance = 180f;
        int count = (int)(strip.Length / distance);
        for (int i = (int)(left / distance) - 1; i <= right / distance + 1; i++)
        {
            var random = new SeededRandom($"{strip.NamePattern} crack {(i + count) % count}");
            foreach (float crackY in new[] { 318f, 470f, 520f })
            {
                float x = i * distance + random.NextFloat(0f, 120f);
                float y = crackY + random.NextFloat(-6f, 10f);
                using (pen.PushTransform(x, y, random.NextFloat(0.6f, 1.1f), isMirrored: random.NextBool(0.5f)))
                    DrawLavaCrack(pen, lavaColor);
            }
        }
    }

    static void DrawLavaCrack(Pen pen, SKColor lavaColor)
    {
        const string crack = "M-40 0L-24-5L-10 3L8-4L20 2L42-3M8-4L16-12";
        const string glowingCore = "M-36 0L-24-5L-10 3L8-4L20 2L36-3";

        pen.Stroke(crack, lavaColor.WithOpacity(0.35f), 11f);
        pen.Stroke(crack, lavaColor, 4f);
        pen.Stroke(glowingCore, lavaColor.Lighten(0.7f), 1.6f);
    }
}
