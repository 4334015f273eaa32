using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The ground with the broad path on which the fighters stand (their feet are at y 300 to 424).</summary>
static class GroundPainter
{
    public static void Draw(Pen pen, BattleStrip strip, Scenery scenery, float left, float horizon)
    {
        float right = left + BattleStrip.Width;
        bool built = scenery.Backdrop == Backdrop.Hall;
        using SKPath ground = CreateBand(left, right, x => horizon + (built ? 26f : 18f + 5f * strip.GetWave(x, 420f, 4)), _ => BattleStrip.Height + 10f);
        using (SKShader shader = Pen.CreateVerticalGradient(horizon, BattleStrip.Height, (0f, scenery.GroundColors[0]), (0.35f, scenery.GroundColors[1]), (1f, scenery.GroundColors[2])))
            pen.Fill(ground, shader);
        using SKPath shade = CreateBand(left, right, x => horizon + (built ? 24f : 14f + 5f * strip.GetWave(x, 420f, 4)), x => horizon + 40f + 4f * strip.GetWave(x, 260f, 5));
        pen.Fill(shade, scenery.GroundColors[2].WithOpacity(0.42f));
        if (built)
        {
            DrawTiles(pen, scenery, left, right, horizon + 26f);
            DrawCarpet(pen, scenery, left, right);
            return;
        }
        float Top(float x) => 336f + 10f * strip.GetWave(x, 620f, 6);
        float Bottom(float x) => 438f + 12f * strip.GetWave(x, 540f, 7);
        using SKPath rim = CreateBand(left, right, x => Top(x) - 8f, x => Bottom(x) + 9f);
        pen.Fill(rim, Color.Mix(scenery.PathColors[1], scenery.GroundColors[1], 0.55f).WithOpacity(0.7f));
        using SKPath path = CreateBand(left, right, Top, Bottom);
        using (SKShader shader = Pen.CreateVerticalGradient(330f, 446f, (0f, scenery.PathColors[0]), (1f, scenery.PathColors[1])))
            pen.Fill(path, shader);
        DrawPebbles(pen, strip, scenery, left, right);
        if (scenery.Backdrop == Backdrop.Mine)
            DrawRails(pen, scenery, left, right);
        if (scenery.LavaColor.Alpha > 0)
            DrawLavaCracks(pen, strip, scenery.LavaColor, left, right);
    }

    static SKPath CreateBand(float left, float right, Func<float, float> top, Func<float, float> bottom)
    {
        const float step = 24f;
        var outline = new SKPathBuilder();
        outline.MoveTo(left - step, top(left - step));
        for (float x = left; x <= right + step; x += step)
            outline.LineTo(x, top(x));
        for (float x = right + step; x >= left - step; x -= step)
            outline.LineTo(x, bottom(x));
        outline.Close();
        return outline.Detach();
    }

    static void DrawPebbles(Pen pen, BattleStrip strip, Scenery scenery, float left, float right)
    {
        const float gap = 17f;
        int count = (int)(strip.Length / gap);
        for (int i = (int)(left / gap) - 2; i <= right / gap + 2; i++)
        {
            var random = new SeededRandom($"{strip.NamePattern} pebble {(i + count) % count}");
            float width = random.NextFloat(4f, 13f);
            pen.FillOval(i * gap + random.NextFloat(-8f, 8f), random.NextFloat(348f, 428f), width, width * 0.34f,
                (random.NextBool(0.5f) ? scenery.PathColors[0].Lighten(0.3f) : scenery.PathColors[1].Darken(0.08f)).WithOpacity(0.55f));
        }
    }

    /// <summary>Joints of stone slabs, running to a point far above the picture.</summary>
    static void DrawTiles(Pen pen, Scenery scenery, float left, float right, float top)
    {
        SKColor joint = scenery.GroundColors[2].WithOpacity(0.5f);
        float[] rows = [top + 14f, top + 36f, top + 68f, top + 112f, top + 170f, top + 244f];
        for (int row = 0; row < rows.Length; row++)
        {
            pen.FillBox(left - 10f, rows[row], right - left + 20f, 2f, joint);
            float next = row + 1 < rows.Length ? rows[row + 1] : BattleStrip.Height;
            for (float x = left - left % 90f - 90f + row % 2 * 45f; x < right + 90f; x += 90f)
                pen.FillBox(x, rows[row], 2f, next - rows[row], joint);
        }
    }

    static void DrawRails(Pen pen, Scenery scenery, float left, float right)
    {
        for (float x = left - 8f; x < right + 20f; x += 24f)
            pen.FillBox(x, 312f, 11f, 15f, scenery.GroundColors[2].WithOpacity(0.8f), 2f);
        foreach (float y in new[] { 314f, 322f })
        {
            pen.FillBox(left - 10f, y, right - left + 20f, 3.4f, Color.FromHex("6E6A7C"));
            pen.FillBox(left - 10f, y, right - left + 20f, 1.4f, Color.FromHex("C4C0D0"));
        }
    }

    static void DrawCarpet(Pen pen, Scenery scenery, float left, float right)
    {
        var area = new SKRect(left - 10f, 334f, right + 10f, 438f);
        pen.FillBox(area.Left, area.Bottom, area.Width, 7f, scenery.GroundColors[2].WithOpacity(0.6f));
        pen.FillGradient(area, (0f, scenery.PathColors[0].WithOpacity(0.8f)), (1f, scenery.PathColors[1].WithOpacity(0.8f)));
        foreach (float y in new[] { 341f, 426f })
            pen.FillBox(area.Left, y, area.Width, 4f, scenery.PathColors[0].Lighten(0.5f).WithOpacity(0.7f));
        for (float x = left + 30f; x < right; x += 60f)
            foreach (float y in new[] { 353f, 416f })
                using (pen.PushTransform(x, y))
                    pen.Fill("M-9 0L0-4L9 0L0 4z", scenery.PathColors[0].Lighten(0.4f).WithOpacity(0.5f));
    }

    static void DrawLavaCracks(Pen pen, BattleStrip strip, SKColor glow, float left, float right)
    {
        const float gap = 180f;
        int count = (int)(strip.Length / gap);
        for (int i = (int)(left / gap) - 1; i <= right / gap + 1; i++)
        {
            var random = new SeededRandom($"{strip.NamePattern} crack {(i + count) % count}");
            foreach (float y in new[] { 318f, 470f, 520f })
                using (pen.PushTransform(i * gap + random.NextFloat(0f, 120f), y + random.NextFloat(-6f, 10f), random.NextFloat(0.6f, 1.1f), isMirrored: random.NextBool(0.5f)))
                {
                    pen.Stroke("M-40 0L-24-5L-10 3L8-4L20 2L42-3M8-4L16-12", glow.WithOpacity(0.35f), 11f);
                    pen.Stroke("M-40 0L-24-5L-10 3L8-4L20 2L42-3M8-4L16-12", glow, 4f);
                    pen.Stroke("M-36 0L-24-5L-10 3L8-4L20 2L36-3", glow.Lighten(0.7f), 1.6f);
                }
        }
    }
}
