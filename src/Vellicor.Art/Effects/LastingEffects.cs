using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Draws effects that last for a while around a unit, over its head or on the ground.</summary>
static class LastingEffects
{
    /// <summary>The height of the ground below the middle of the picture, for effects that lie on it.</summary>
    const float GroundY = 14f;

    /// <summary>The progress, from 0 to 1, at which effects on the ground have reached their full size.</summary>
    const float GrownAt = 0.25f;

    /// <summary>Symbols that rise from a ring around the feet of a unit.</summary>
    public static void DrawRisingSymbols(EffectPen pen, Effect effect, float progress)
    {
        const int count = 7;
        const float symbolDistance = 7.2f, riseHeight = 44f, feetY = 20f;
        float opacity = effect.GetOpacity(progress);
        float ringGrowth = effect.IsLooping ? 0.8f : progress;
        pen.FillGlow(0f, 4f, 26f, 0.45f * opacity);
        pen.DrawRing(0f, 22f, 8f + 16f * ringGrowth, 2.4f + 4f * ringGrowth, 2.6f, 0.9f * opacity);
        for (int i = 0; i < count; i++)
        {
            float riseProgress = (progress + i * 0.31f) % 1f;
            float maxScale = i % 2 == 0 ? 0.95f : 0.68f;
            float scale = MathF.Sin(MathF.PI * riseProgress) * maxScale;
            using (pen.PushTransform((i - (count - 1) / 2f) * symbolDistance, feetY - riseProgress * riseHeight, scale: scale))
                pen.DrawSymbol(effect.Symbol, scale * opacity * 1.4f);
        }
    }

    /// <summary>Symbols that circle over the head of a unit.</summary>
    public static void DrawCirclingSymbols(EffectPen pen, Effect effect, float progress)
    {
        using SKPath orbit = Paths.CreateBand(Paths.CreateOval(0f, 0f, 21f, 6.5f), 1.6f);
        pen.Fill(orbit, pen.Colors.Body.WithOpacity(0.3f));
        DrawHalfOfCircle(pen, effect, progress, isBehindHead: true);
        DrawHalfOfCircle(pen, effect, progress, isBehindHead: false);
    }

    /// <summary>Draws the circling symbols that are behind the head, or those that are in front of it.</summary>
    static void DrawHalfOfCircle(EffectPen pen, Effect effect, float progress, bool isBehindHead)
    {
        const int count = 4;
        for (int i = 0; i < count; i++)
        {
            float angle = MathF.Tau * (progress + i) / count;
            float nearness = MathF.Sin(angle);
            if (nearness < 0f != isBehindHead)
                continue;
            using (pen.PushTransform(MathF.Cos(angle) * 21f, nearness * 6.5f, rotation: nearness * 14f, scale: 0.85f + 0.25f * nearness))
                pen.DrawSymbol(effect.Symbol);
        }
    }

    /// <summary>A large symbol over the head of a unit. It pulsates and moves up and down.</summary>
    public static void DrawSign(EffectPen pen, Effect effect, float progress)
    {
        float swing = MathF.Sin(MathF.Tau * progress);
        pen.FillGlow(0f, 0f, 28f, opacity: 0.55f);
        using (pen.PushTransform(0f, -2f * swing, scale: 1.9f + 0.25f * swing))
            pen.DrawSymbol(effect.Symbol);
    }

    /// <summary>A cloud from which small balls rise.</summary>
    public static void DrawCloud(EffectPen pen, Effect effect, float progress)
    {
        const int count = 10, risingCount = 4;
        float opacity = 0.9f * effect.GetOpacity(progress);
        float scale = effect.GetScale(progress, GrownAt);
        Span<(float, float, float)> balls = stackalloc (float, float, float)[count];
        for (int i = 0; i < count; i++)
        {
            float x = (i - (count - 1) / 2f) * 4.3f + MathF.Sin(MathF.Tau * progress + i) * 2f;
            float y = 12f - MathF.Abs(MathF.Sin(i * 1.9f)) * 13f + MathF.Cos(MathF.Tau * progress + i * 2f) * 1.6f;
            balls[i] = (x, y, (6.4f + 2.2f * MathF.Sin(i * 2.3f)) * scale);
        }
        pen.DrawBalls(balls, opacity);

        for (int i = 0; i < risingCount; i++)
        {
            float riseProgress = (progress + i * 0.25f) % 1f;
            pen.DrawBalls([((i - 1.5f) * 11f, 4f - riseProgress * 26f, 2.6f * (1f - riseProgress))], opacity);
        }
    }

    /// <summary>A transparent dome around a unit, with symbols that move along its edge.</summary>
    public static void DrawBubble(EffectPen pen, Effect effect, float progress)
    {
        float opacity = effect.GetOpacity(progress);
        float scale = effect.GetScale(progress, grownAt: 0.18f) * (1f + 0.02f * MathF.Sin(MathF.Tau * progress));
        float radiusX = 25f * scale;
        float radiusY = 26.5f * scale;
        FillGlass(pen, radiusX, radiusY, lightRadius: 34f * scale + 0.1f, opacity);
        pen.DrawRing(0f, 0f, radiusX, radiusY, 1.6f, 0.9f * opacity);
        DrawReflection(pen, radiusX, radiusY, opacity);
        DrawSymbolsAtEdge(pen, effect, progress, radiusX, radiusY, opacity);
    }

    static void FillGlass(EffectPen pen, float radiusX, float radiusY, float lightRadius, float opacity)
    {
        var lightCenter = new SKPoint(-6f, -9f);
        using SKShader glass = Pen.CreateRadialGradient(lightCenter, lightRadius,
            (0f, pen.Colors.Core.WithOpacity(0.1f * opacity)), (0.55f, pen.Colors.Body.WithOpacity(0.24f * opacity)),
            (1f, pen.Colors.Body.WithOpacity(0.7f * opacity)));
        using var paint = new SKPaint { IsAntialias = true, Shader = glass };
        pen.Canvas.DrawOval(0f, 0f, radiusX, radiusY, paint);
    }

    /// <summary>The reflection of light at the upper left edge of a bubble.</summary>
    static void DrawReflection(EffectPen pen, float radiusX, float radiusY, float opacity)
    {
        const float distanceFromEdge = 6f, startAngle = 196f, sweepAngle = 46f;
        using SKPath arc = CreateArc(radiusX - distanceFromEdge, radiusY - distanceFromEdge, startAngle, sweepAngle);
        pen.Fill(Paths.CreateBand(arc, 3f), pen.Colors.Core.WithOpacity(0.85f * opacity));
    }

    static void DrawSymbolsAtEdge(EffectPen pen, Effect effect, float progress, float radiusX, float radiusY, float opacity)
    {
        const int count = 5;
        string symbol = effect.Symbol.Length > 0 ? effect.Symbol : Symbols.Glint;
        for (int i = 0; i < count; i++)
        {
            float angle = MathF.Tau * (i / 5f + progress / 5f);
            float brightness = 0.5f + 0.5f * MathF.Sin(MathF.Tau * (progress + i * 0.4f));
            using (pen.PushTransform(MathF.Cos(angle) * radiusX, MathF.Sin(angle) * radiusY, scale: 0.55f * brightness))
                pen.DrawSymbol(symbol, opacity);
        }
    }

    /// <summary>Two rings and a turning pentagram on the ground, with small flames.</summary>
    public static void DrawMagicCircle(EffectPen pen, Effect effect, float progress)
    {
        const float flatness = 0.42f, lineWidth = 2.2f, degreesBetweenCorners = 360f / 5f;
        float opacity = effect.GetOpacity(progress);
        float scale = effect.GetScale(progress, GrownAt);
        float outerRadius = 27f * scale;
        float innerRadius = 19f * scale;
        using (pen.PushTransform(0f, GroundY, rotation: 0f, scaleX: 1f, scaleY: flatness))
        {
            pen.FillGlow(0f, 0f, 31f * scale, 0.6f * opacity);
            pen.DrawRing(0f, 0f, outerRadius, outerRadius, lineWidth, opacity);
            pen.DrawRing(0f, 0f, innerRadius, innerRadius, lineWidth, opacity);
            using (pen.PushTransform(0f, 0f, rotation: progress * degreesBetweenCorners))
                pen.DrawLine(CreatePentagram(innerRadius), lineWidth, opacity);
        }
        DrawFlames(pen, effect, progress, opacity);
    }

    /// <summary>A pool on the ground with bubbles and small flames.</summary>
    public static void DrawPool(EffectPen pen, Effect effect, float progress)
    {
        const string pool = "-29,0 -22,-7 -10,-8 0,-11 12,-8 24,-7 29,1 20,8 8,9 -4,12 -18,8";
        const int bubbleCount = 6;

        float opacity = effect.GetOpacity(progress);
        float scale = effect.GetScale(progress, GrownAt);
        pen.FillGlow(0f, GroundY, 17f, 0.6f * opacity);
        using (pen.PushTransform(0f, GroundY, scale: scale))
            pen.DrawShape(pool, opacity, coreScale: 0f);
        for (int i = 0; i < bubbleCount; i++)
        {
            float bubbleProgress = (progress + i * 0.37f) % 1f;
            float x = GetSpreadPosition(i) * 22f;
            float y = GroundY + MathF.Cos(i * 2.9f) * 5f;
            pen.DrawBalls([(x, y - bubbleProgress * 4f, 4.2f * MathF.Sin(MathF.PI * bubbleProgress) * scale)], opacity);
        }
        DrawFlames(pen, effect, progress, opacity);
    }

    /// <summary>A black hole with turning arms, into which dust falls.</summary>
    public static void DrawVortex(EffectPen pen, Effect effect, float progress)
    {
        const string arm = "0,-9! 13,-11 23,0 21,15! 26,1 19,-16 5,-19! -7,-16 -10,-9!";
        const int armCount = 5, dustCount = 8;
        const float degreesPerArm = 360f / armCount, turnPerLoop = 4f * degreesPerArm;

        float scale = effect.GetScale(progress, GrownAt) * effect.GetOpacity(progress);
        pen.FillGlow(0f, 0f, 31f * scale, opacity: 0.7f);
        for (int i = 0; i < armCount; i++)
            using (pen.PushTransform(0f, 0f, rotation: i * degreesPerArm + progress * turnPerLoop, scaleX: scale, scaleY: scale * 0.85f))
                pen.DrawShape(arm, opacity: 0.95f, coreScale: 0f);
        pen.FillCircle(0f, 0f, 12.5f * scale, pen.Colors.Edge);
        pen.FillCircle(0f, 0f, 10f * scale, Color.FromHex("0A0414"));
        for (int i = 0; i < dustCount; i++)
        {
            float angle = MathF.Tau * (i / 8f - progress);
            float distance = 1f - (progress * 2f + i * 0.37f) % 1f;
            pen.FillCircle(MathF.Cos(angle) * distance * 29f, MathF.Sin(angle) * distance * 24f, 1.5f * scale, pen.Colors.Core);
        }
    }

    /// <summary>Arrows that fall into a ring on the ground.</summary>
    public static void DrawArrowRain(EffectPen pen, Effect effect, float progress)
    {
        const int count = 9;
        const float arrowRotation = 98f;
        float opacity = effect.GetOpacity(progress);
        pen.FillGlow(0f, 20f, 11f, 0.7f * opacity);
        pen.DrawRing(0f, 22f, 25f, 6f, 2f, opacity);
        for (int i = 0; i < count; i++)
        {
            float fallProgress = (progress * 2f + i * 0.37f) % 1f;
            float arrowOpacity = opacity * MathF.Min(1f, 4f * (1f - fallProgress));
            float x = (i - 4f) * 4.8f + 6f - fallProgress * 6f;
            float y = -26f + fallProgress * (44f + MathF.Cos(i * 2f) * 3f);
            using (pen.PushTransform(x, y, arrowRotation, scaleX: 0.5f, scaleY: 0.62f))
                FlyingEffects.DrawArrow(pen, arrowOpacity);
        }
    }

    /// <summary>Small symbols that rise from the ground like flames.</summary>
    static void DrawFlames(EffectPen pen, Effect effect, float progress, float opacity)
    {
        const int count = 7;
        string symbol = effect.Symbol.Length > 0 ? effect.Symbol : Symbols.Spark;
        for (int i = 0; i < count; i++)
        {
            float riseProgress = (progress + i * 0.29f) % 1f;
            float scale = 1.2f * MathF.Sin(MathF.PI * riseProgress);
            float x = GetSpreadPosition(i) * 22f;
            float y = GroundY + MathF.Cos(i * 2.2f) * 7f - riseProgress * 24f;
            using (pen.PushTransform(x, y, rotation: 0f, scaleX: scale, scaleY: scale * 1.3f))
                pen.DrawSymbol(symbol, opacity);
        }
    }

    /// <summary>A position from -1 to 1 for each index. Following indices have positions far from each other.</summary>
    static float GetSpreadPosition(int index) => (index * 3 % 7 - 3) / 3f;

    static SKPath CreateArc(float radiusX, float radiusY, float startAngle, float sweepAngle)
    {
        using var path = new SKPathBuilder();
        path.AddArc(new SKRect(-radiusX, -radiusY, radiusX, radiusY), startAngle, sweepAngle);
        return path.Detach();
    }

    static SKPath CreatePentagram(float radius)
    {
        const float turnToNextCorner = 0.4f;
        using var path = new SKPathBuilder();
        var corners = new SKPoint[5];
        for (int i = 0; i < corners.Length; i++)
        {
            float angle = MathF.Tau * i * turnToNextCorner;
            corners[i] = new SKPoint(MathF.Cos(angle) * radius, MathF.Sin(angle) * radius);
        }
        path.AddPoly(corners, close: true);
        return path.Detach();
    }
}
