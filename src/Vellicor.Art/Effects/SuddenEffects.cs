using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Effects that happen once: explosions, hits, flashes.</summary>
static class SuddenEffects
{
    public static void DrawBurst(EffectPen pen, Effect effect, float time)
    {
        const int count = 11;
        const float coreTime = 0.55f;
        float outward = GetOutwardProgress(time), strength = effect.GetOpacity(time), growth = MathF.Sin(MathF.PI * MathF.Min(1f, 0.28f + time * 0.74f));
        SeededRandom random = effect.CreateRandom();
        pen.FillGlow(0f, 0f, 31f, 0.75f * strength);
        Span<(float, float, float)> balls = stackalloc (float, float, float)[count + 1];
        for (int i = 0; i < count; i++)
        {
            float angle = MathF.Tau * i / count + random.NextFloat(0f, 0.3f), way = (6f + random.NextFloat(7f, 14f)) * outward;
            balls[i] = (MathF.Cos(angle) * way, MathF.Sin(angle) * way, random.NextFloat(5.5f, 9f) * growth);
        }
        balls[count] = (0f, 0f, time < coreTime ? 15f * (1f - time * 1.4f) : 0f);
        pen.DrawBalls(balls);
        for (int i = 0; i < 7; i++)
        {
            float angle = i * 0.9f + 0.3f, way = 11f + 16f * outward;
            using (pen.PushTransform(MathF.Cos(angle) * way, MathF.Sin(angle) * way, angle * 180f / MathF.PI + 90f, 0.7f, 0.9f))
                pen.DrawShape(Symbols.Spark, strength);
        }
    }

    /// <summary>Crystals shoot out of the ground.</summary>
    public static void DrawShards(EffectPen pen, Effect effect, float time)
    {
        float strength = effect.GetOpacity(time), outward = GetOutwardProgress(time);
        SeededRandom random = effect.CreateRandom();
        pen.FillGlow(0f, 6f, 25f, 0.6f * strength);
        foreach (int i in (ReadOnlySpan<int>)[0, 6, 1, 5, 2, 4, 3])
        {
            float height = MathF.Min(1f, time * 3.2f) * (1.1f - MathF.Abs(i - 3) * 0.14f);
            using (pen.PushTransform((i - 3) * 3f, 21f, -60f + i * 20f + random.NextFloat(-4f, 4f), 1f, height))
                pen.DrawShape("-4.6,0! -6,-19! 0,-34! 6,-19! 4.6,0!", strength);
        }
        for (int i = 0; i < 8; i++)
        {
            float angle = -2.9f + i * 0.37f, way = 12f + 15f * outward;
            using (pen.PushTransform(MathF.Cos(angle) * way, 16f + MathF.Sin(angle) * way, 0f, 0.45f, 0.45f))
                pen.DrawShape(Symbols.Glint, time > 0.2f ? strength : 0f, core: 0f);
        }
    }

    /// <summary>Lightning from above; it finds another way eight times.</summary>
    public static void DrawLightning(EffectPen pen, Effect effect, float time)
    {
        float strength = time < 0.75f ? 1f : (1f - time) * 4f, width = 1f - time * 0.4f;
        pen.FillGlow(0f, 18f, 13f, 0.8f * strength);
        var random = new SeededRandom($"{effect.Name}{(int)(time * 8f)}");
        Span<SKPoint> way = stackalloc SKPoint[6];
        for (int i = 0; i < way.Length; i++)
            way[i] = new SKPoint(i == 5 ? 0f : (i % 2 == 0 ? -1f : 1f) * random.NextFloat(3f, 9f), -26f + i * 9.4f);
        pen.DrawLine(CreateZigzag(way), 6f * width, strength);
        Span<SKPoint> branch = [way[2], new(way[2].X + 9f, way[2].Y + 8f), new(way[2].X + 6f, way[2].Y + 15f), new(way[2].X + 14f, way[2].Y + 23f)];
        pen.DrawLine(CreateZigzag(branch), 2.6f * width, strength * 0.85f);
        pen.FillOval(0f, 21f, 6f + 16f * time, 2f + 4f * time, pen.Colors.Body.WithOpacity(0.8f * strength));
        pen.FillOval(0f, 21f, 4f + 8f * time, 1.4f + 2f * time, pen.Colors.Core.WithOpacity(0.85f * strength));
    }

    /// <summary>The trace of a blade: a crescent whose head runs ahead of its tail.</summary>
    public static void DrawSlash(EffectPen pen, Effect effect, float time)
    {
        const float start = -150f, sweep = 215f;
        float head = start + 20f + Interpolation.Smoothstep(time / 0.5f) * (sweep - 20f), tail = start + Interpolation.Smoothstep((time - 0.25f) / 0.72f) * sweep;
        if (head - tail <= 4f)
            return;
        pen.Fill(CreateCrescent(tail, head, 30f, 15f), pen.Colors.Edge);
        pen.Fill(CreateCrescent(tail + 3f, head, 28.4f, 17.5f), pen.Colors.Body);
        pen.Fill(CreateCrescent(tail + 6f, head, 27f, 22f), pen.Colors.Core);
        for (int i = 0; i < 5 && time is > 0.2f and < 0.85f; i++)
        {
            float angle = (head - 12f - i * 19f) * MathF.PI / 180f, way = 28.5f - i * 1.4f;
            using (pen.PushTransform(MathF.Cos(angle) * way, MathF.Sin(angle) * way, 0f, 0.36f, 0.36f))
                pen.DrawShape(Symbols.Glint);
        }
    }

    public static void DrawSmoke(EffectPen pen, Effect effect, float time)
    {
        SeededRandom random = effect.CreateRandom();
        float outward = GetOutwardProgress(time), size = (1f - 0.75f * time) * MathF.Min(1f, 0.5f + time * 3f);
        Span<(float, float, float)> balls = stackalloc (float, float, float)[9];
        for (int i = 0; i < balls.Length; i++)
        {
            float angle = MathF.Tau * i / balls.Length, way = 5f + 13f * outward;
            balls[i] = (MathF.Cos(angle) * way * 1.1f, 6f + MathF.Sin(angle) * way * 0.72f - time * 7f, (9f + random.NextFloat(-2f, 2f)) * size);
        }
        pen.DrawBalls(balls, 1f - Interpolation.Smoothstep((time - 0.45f) / 0.55f));
    }

    /// <summary>Rocks break out of the ground.</summary>
    public static void DrawBreakingGround(EffectPen pen, Effect effect, float time)
    {
        float strength = effect.GetOpacity(time), outward = GetOutwardProgress(time), rise = MathF.Sin(MathF.PI * MathF.Min(1f, 0.15f + time * 0.95f));
        pen.FillGlow(0f, 12f, 19f, 0.55f * strength);
        pen.FillOval(0f, 18f, 10f + 20f * outward, 3f + 5f * outward, pen.Colors.Edge.WithOpacity(0.8f * strength));
        pen.FillOval(0f, 18f, 7f + 16f * outward, 2f + 3.6f * outward, pen.Colors.Body.WithOpacity(0.85f * strength));
        foreach (int i in (ReadOnlySpan<int>)[0, 4, 1, 3, 2])
            using (pen.PushTransform((i - 2) * 8.6f, 18f, (i - 2) * 16f, 1.1f, rise * (1.35f - MathF.Abs(i - 2) * 0.3f)))
                pen.DrawShape("-6,2! -5,-13! 0,-24! 5,-11! 7,2!", strength);
        for (int i = 0; i < 7; i++)
        {
            float angle = -2.7f + i * 0.38f, way = 8f + 21f * outward;
            using (pen.PushTransform(MathF.Cos(angle) * way, 12f + MathF.Sin(angle) * way + time * time * 14f, time * 300f + i * 40f, 0.9f, 0.9f))
                pen.DrawShape("-2.6,0! 0,-3! 3,-0.6! 1,2.6!", strength);
        }
    }

    /// <summary>A column of light with rising sparks.</summary>
    public static void DrawPillar(EffectPen pen, Effect effect, float time)
    {
        float strength = effect.GetOpacity(time), width = 11f * (effect.IsLooping
            ? 0.9f + 0.1f * MathF.Sin(MathF.Tau * time)
            : MathF.Sin(MathF.PI * MathF.Min(1f, 0.12f + time * 0.95f)));
        pen.FillGlow(0f, 10f, 21f, 0.6f * strength);
        foreach ((SKColor color, float share, float alpha) in new[] { (pen.Colors.Edge, 1.35f, 0.47f), (pen.Colors.Body, 1f, 0.78f), (pen.Colors.Core, 0.5f, 1f) })
        {
            pen.FillBeam(new SKRect(-width * share, -32f, width * share, 22f), color.WithOpacity(alpha * strength));
            pen.FillOval(0f, 22f, width * share * 1.5f, width * share * 0.42f, color.WithOpacity(alpha * strength));
        }
        for (int i = 0; i < 8; i++)
        {
            float way = (time + i * 0.19f) % 1f;
            using (pen.PushTransform(MathF.Sin(i * 2.1f) * 19f, 20f - way * 44f, 0f, 0.7f - way * 0.3f, 0.7f - way * 0.3f))
                pen.DrawShape(effect.Symbol.Length > 0 ? effect.Symbol : Symbols.Glint, strength * MathF.Sin(MathF.PI * way));
        }
    }

    /// <summary>Fast at first, then slower.</summary>
    static float GetOutwardProgress(float time) => 1f - (1f - time) * (1f - time);

    static SKPath CreateZigzag(ReadOnlySpan<SKPoint> corners)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(corners[0]);
        foreach (SKPoint corner in corners[1..])
            path.LineTo(corner);
        return path.Detach();
    }

    static SKPath CreateCrescent(float from, float to, float outer, float inner)
    {
        const int steps = 16;
        using var path = new SKPathBuilder();
        path.AddArc(new SKRect(-outer, -outer, outer, outer), from, to - from);
        for (int i = steps; i >= 0; i--)
        {
            float share = i / (float)steps, angle = (from + (to - from) * share) * MathF.PI / 180f;
            float radius = outer - (outer - inner) * MathF.Sin(MathF.PI * MathF.Pow(share, 0.6f));
            path.LineTo(MathF.Cos(angle) * radius, MathF.Sin(angle) * radius);
        }
        path.Close();
        return path.Detach();
    }
}
