using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Effects that stay: around a unit, over its head or on the ground.</summary>
static class LastingEffects
{
    /// <summary>A ring at the feet from which symbols rise.</summary>
    public static void DrawRisingSymbols(EffectPen pen, Effect effect, float time)
    {
        const int count = 7;
        float strength = effect.GetOpacity(time), growth = effect.IsLooping ? 0.8f : time;
        pen.FillGlow(0f, 4f, 26f, 0.45f * strength);
        pen.DrawRing(0f, 22f, 8f + 16f * growth, 2.4f + 4f * growth, 2.6f, 0.9f * strength);
        for (int i = 0; i < count; i++)
        {
            float way = (time + i * 0.31f) % 1f, size = MathF.Sin(MathF.PI * way) * (i % 2 == 0 ? 0.95f : 0.68f);
            using (pen.PushTransform((i - (count - 1) / 2f) * 7.2f, 20f - way * 44f, 0f, size, size))
                pen.DrawSymbol(effect.Symbol, size * strength * 1.4f);
        }
    }

    /// <summary>Symbols that circle over the head.</summary>
    public static void DrawCirclingSymbols(EffectPen pen, Effect effect, float time)
    {
        const int count = 4;
        pen.Fill(Paths.CreateBand(Paths.CreateOval(0f, 0f, 21f, 6.5f), 1.6f), pen.Colors.Body.WithOpacity(0.3f));
        for (int pass = 0; pass < 2; pass++)    // those behind the head first
            for (int i = 0; i < count; i++)
            {
                float angle = MathF.Tau * (time + i) / count, size = 0.85f + 0.25f * MathF.Sin(angle);
                if (MathF.Sin(angle) < 0f == (pass == 0))
                    using (pen.PushTransform(MathF.Cos(angle) * 21f, MathF.Sin(angle) * 6.5f, MathF.Sin(angle) * 14f, size, size))
                        pen.DrawSymbol(effect.Symbol);
            }
    }

    /// <summary>One large symbol over the head that swells and shrinks.</summary>
    public static void DrawSign(EffectPen pen, Effect effect, float time)
    {
        float beat = 1.9f + 0.25f * MathF.Sin(MathF.Tau * time);
        pen.FillGlow(0f, 0f, 28f, 0.55f);
        using (pen.PushTransform(0f, -2f * MathF.Sin(MathF.Tau * time), 0f, beat, beat))
            pen.DrawSymbol(effect.Symbol);
    }

    public static void DrawCloud(EffectPen pen, Effect effect, float time)
    {
        const int count = 10;
        float strength = 0.9f * effect.GetOpacity(time), growth = effect.GetSize(time, 0.25f);
        Span<(float, float, float)> balls = stackalloc (float, float, float)[count];
        for (int i = 0; i < count; i++)
            balls[i] = ((i - (count - 1) / 2f) * 4.3f + MathF.Sin(MathF.Tau * time + i) * 2f,
                12f - MathF.Abs(MathF.Sin(i * 1.9f)) * 13f + MathF.Cos(MathF.Tau * time + i * 2f) * 1.6f, (6.4f + 2.2f * MathF.Sin(i * 2.3f)) * growth);
        pen.DrawBalls(balls, strength);
        for (int i = 0; i < 4; i++)
        {
            float way = (time + i * 0.25f) % 1f;
            pen.DrawBalls([((i - 1.5f) * 11f, 4f - way * 26f, 2.6f * (1f - way))], strength);
        }
    }

    /// <summary>A dome around a unit.</summary>
    public static void DrawBubble(EffectPen pen, Effect effect, float time)
    {
        float strength = effect.GetOpacity(time), size = effect.GetSize(time, 0.18f) * (1f + 0.02f * MathF.Sin(MathF.Tau * time));
        float width = 25f * size, height = 26.5f * size;
        using (SKShader glass = Pen.CreateRadialGradient(new SKPoint(-6f, -9f), 34f * size + 0.1f,
            (0f, pen.Colors.Core.WithOpacity(0.1f * strength)), (0.55f, pen.Colors.Body.WithOpacity(0.24f * strength)), (1f, pen.Colors.Body.WithOpacity(0.7f * strength))))
        using (var paint = new SKPaint { IsAntialias = true, Shader = glass })
            pen.Canvas.DrawOval(0f, 0f, width, height, paint);
        pen.DrawRing(0f, 0f, width, height, 1.6f, 0.9f * strength);
        using SKPath glint = CreateArc(width - 6f, height - 6f, 196f, 46f);
        pen.Fill(Paths.CreateBand(glint, 3f), pen.Colors.Core.WithOpacity(0.85f * strength));
        for (int i = 0; i < 5; i++)
        {
            float angle = MathF.Tau * (i / 5f + time / 5f), shine = 0.5f + 0.5f * MathF.Sin(MathF.Tau * (time + i * 0.4f));
            using (pen.PushTransform(MathF.Cos(angle) * width, MathF.Sin(angle) * height, 0f, 0.55f * shine, 0.55f * shine))
                pen.DrawSymbol(effect.Symbol.Length > 0 ? effect.Symbol : Symbols.Glint, strength);
        }
    }

    /// <summary>A magic circle on the ground.</summary>
    public static void DrawMagicCircle(EffectPen pen, Effect effect, float time)
    {
        const float ground = 14f;
        float strength = effect.GetOpacity(time), size = effect.GetSize(time, 0.25f);
        using (pen.PushTransform(0f, ground, 0f, 1f, 0.42f))
        {
            pen.FillGlow(0f, 0f, 31f * size, 0.6f * strength);
            pen.DrawRing(0f, 0f, 27f * size, 27f * size, 2.2f, strength);
            pen.DrawRing(0f, 0f, 19f * size, 19f * size, 2.2f, strength);
            using (pen.PushTransform(0f, 0f, time * 72f))
                pen.DrawLine(CreatePentagram(19f * size), 2.2f, strength);
        }
        DrawFlames(pen, effect, time, ground, strength);
    }

    /// <summary>A pool on the ground that bubbles.</summary>
    public static void DrawPool(EffectPen pen, Effect effect, float time)
    {
        const float ground = 14f;
        float strength = effect.GetOpacity(time), size = effect.GetSize(time, 0.25f);
        pen.FillGlow(0f, ground, 17f, 0.6f * strength);
        using (pen.PushTransform(0f, ground, 0f, size, size))
            pen.DrawShape("-29,0 -22,-7 -10,-8 0,-11 12,-8 24,-7 29,1 20,8 8,9 -4,12 -18,8", strength, core: 0f);
        for (int i = 0; i < 6; i++)
        {
            float way = (time + i * 0.37f) % 1f, x = GetSpread(i) * 22f, y = ground + MathF.Cos(i * 2.9f) * 5f;
            pen.DrawBalls([(x, y - way * 4f, 4.2f * MathF.Sin(MathF.PI * way) * size)], strength);
        }
        DrawFlames(pen, effect, time, ground, strength);
    }

    /// <summary>Arms that turn and swallow what falls in.</summary>
    public static void DrawVortex(EffectPen pen, Effect effect, float time)
    {
        float size = effect.GetSize(time, 0.25f) * effect.GetOpacity(time);
        pen.FillGlow(0f, 0f, 31f * size, 0.7f);
        for (int i = 0; i < 5; i++)
            using (pen.PushTransform(0f, 0f, i * 72f + time * 288f, size, size * 0.85f))
                pen.DrawShape("0,-9! 13,-11 23,0 21,15! 26,1 19,-16 5,-19! -7,-16 -10,-9!", 0.95f, core: 0f);
        pen.FillDisc(0f, 0f, 12.5f * size, pen.Colors.Edge);
        pen.FillDisc(0f, 0f, 10f * size, Color.FromHex("0A0414"));
        for (int i = 0; i < 8; i++)
        {
            float angle = MathF.Tau * (i / 8f - time), way = 1f - (time * 2f + i * 0.37f) % 1f;
            pen.FillDisc(MathF.Cos(angle) * way * 29f, MathF.Sin(angle) * way * 24f, 1.5f * size, pen.Colors.Core);
        }
    }

    /// <summary>Arrows fall on a marked place.</summary>
    public static void DrawArrowRain(EffectPen pen, Effect effect, float time)
    {
        float strength = effect.GetOpacity(time);
        pen.FillGlow(0f, 20f, 11f, 0.7f * strength);
        pen.DrawRing(0f, 22f, 25f, 6f, 2f, strength);
        for (int i = 0; i < 9; i++)
        {
            float way = (time * 2f + i * 0.37f) % 1f, x = (i - 4f) * 4.8f;
            using (pen.PushTransform(x + 6f - way * 6f, -26f + way * (44f + MathF.Cos(i * 2f) * 3f), 98f, 0.5f, 0.62f))
                FlyingEffects.DrawArrow(pen, strength * MathF.Min(1f, 4f * (1f - way)));
        }
    }

    static void DrawFlames(EffectPen pen, Effect effect, float time, float ground, float strength)
    {
        for (int i = 0; i < 7; i++)
        {
            float way = (time + i * 0.29f) % 1f, size = 1.2f * MathF.Sin(MathF.PI * way);
            using (pen.PushTransform(GetSpread(i) * 22f, ground + MathF.Cos(i * 2.2f) * 7f - way * 24f, 0f, size, size * 1.3f))
                pen.DrawSymbol(effect.Symbol.Length > 0 ? effect.Symbol : Symbols.Spark, strength);
        }
    }

    /// <summary>Places between -1 and 1, neighbours in time far from each other.</summary>
    static float GetSpread(int i) => (i * 3 % 7 - 3) / 3f;

    static SKPath CreateArc(float width, float height, float start, float sweep)
    {
        using var path = new SKPathBuilder();
        path.AddArc(new SKRect(-width, -height, width, height), start, sweep);
        return path.Detach();
    }

    static SKPath CreatePentagram(float radius)
    {
        using var path = new SKPathBuilder();
        var corners = new SKPoint[5];
        for (int i = 0; i < corners.Length; i++)
            corners[i] = new SKPoint(MathF.Cos(MathF.Tau * i * 0.4f) * radius, MathF.Sin(MathF.Tau * i * 0.4f) * radius);
        path.AddPoly(corners, close: true);
        return path.Detach();
    }
}
