using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Draws effects that happen once, such as explosions, hits and flashes.</summary>
static class SuddenEffects
{
    /// <summary>An explosion of balls and sparks.</summary>
    public static void DrawBurst(EffectPen pen, Effect effect, float progress)
    {
        const int count = 11, sparkCount = 7;
        const float centerEnd = 0.55f;
        float outwardProgress = GetOutwardProgress(progress);
        float opacity = effect.GetOpacity(progress);
        float scale = MathF.Sin(MathF.PI * MathF.Min(1f, 0.28f + progress * 0.74f));
        SeededRandom random = effect.CreateRandom();
        pen.FillGlow(0f, 0f, 31f, 0.75f * opacity);

        Span<(float, float, float)> balls = stackalloc (float, float, float)[count + 1];
        for (int i = 0; i < count; i++)
        {
            float angle = MathF.Tau * i / count + random.NextFloat(0f, 0.3f);
            float distance = (6f + random.NextFloat(7f, 14f)) * outwardProgress;
            balls[i] = (MathF.Cos(angle) * distance, MathF.Sin(angle) * distance, random.NextFloat(5.5f, 9f) * scale);
        }
        balls[count] = (0f, 0f, progress < centerEnd ? 15f * (1f - progress * 1.4f) : 0f);
        pen.DrawBalls(balls);

        for (int i = 0; i < sparkCount; i++)
        {
            float angle = i * 0.9f + 0.3f;
            float distance = 11f + 16f * outwardProgress;
            float rotation = angle * 180f / MathF.PI + 90f;
            using (pen.PushTransform(MathF.Cos(angle) * distance, MathF.Sin(angle) * distance, rotation, scaleX: 0.7f, scaleY: 0.9f))
                pen.DrawShape(Symbols.Spark, opacity);
        }
    }

    /// <summary>Crystals that shoot out of the ground, and splinters.</summary>
    public static void DrawShards(EffectPen pen, Effect effect, float progress)
    {
        const string crystal = "-4.6,0! -6,-19! 0,-34! 6,-19! 4.6,0!";
        const int splinterCount = 8, middle = 3;
        const float splinterStart = 0.2f;

        float opacity = effect.GetOpacity(progress);
        SeededRandom random = effect.CreateRandom();
        pen.FillGlow(0f, 6f, 25f, 0.6f * opacity);
        // From the outer crystals to the middle one, which lies in front.
        foreach (int i in (ReadOnlySpan<int>)[0, 6, 1, 5, 2, 4, middle])
        {
            float height = MathF.Min(1f, progress * 3.2f) * (1.1f - MathF.Abs(i - middle) * 0.14f);
            float rotation = -60f + i * 20f + random.NextFloat(-4f, 4f);
            using (pen.PushTransform((i - middle) * 3f, 21f, rotation, scaleX: 1f, scaleY: height))
                pen.DrawShape(crystal, opacity);
        }

        for (int i = 0; i < splinterCount; i++)
        {
            float angle = -2.9f + i * 0.37f;
            float distance = 12f + 15f * GetOutwardProgress(progress);
            using (pen.PushTransform(MathF.Cos(angle) * distance, 16f + MathF.Sin(angle) * distance, scale: 0.45f))
                pen.DrawShape(Symbols.Glint, progress > splinterStart ? opacity : 0f, coreScale: 0f);
        }
    }

    /// <summary>Lightning from above that strikes the ground. Its path changes eight times.</summary>
    public static void DrawLightning(EffectPen pen, Effect effect, float progress)
    {
        const float fadeStart = 0.75f, pathsPerEffect = 8f, groundY = 21f;
        float opacity = progress < fadeStart ? 1f : (1f - progress) * 4f;
        float width = 1f - progress * 0.4f;
        pen.FillGlow(0f, 18f, 13f, 0.8f * opacity);

        Span<SKPoint> corners = stackalloc SKPoint[6];
        FillLightningCorners(corners, new SeededRandom($"{effect.Name}{(int)(progress * pathsPerEffect)}"));
        pen.DrawLine(CreateZigzag(corners), 6f * width, opacity);
        SKPoint start = corners[2];
        Span<SKPoint> branch = [start, new(start.X + 9f, start.Y + 8f), new(start.X + 6f, start.Y + 15f), new(start.X + 14f, start.Y + 23f)];
        pen.DrawLine(CreateZigzag(branch), 2.6f * width, opacity * 0.85f);

        pen.FillOval(0f, groundY, 6f + 16f * progress, 2f + 4f * progress, pen.Colors.Body.WithOpacity(0.8f * opacity));
        pen.FillOval(0f, groundY, 4f + 8f * progress, 1.4f + 2f * progress, pen.Colors.Core.WithOpacity(0.85f * opacity));
    }

    /// <summary>
    /// Chooses the corners of a lightning from the top to the ground. They lie left and right of the middle in turn, the last one in the
    /// middle.
    /// </summary>
    static void FillLightningCorners(Span<SKPoint> corners, SeededRandom random)
    {
        for (int i = 0; i < corners.Length; i++)
        {
            bool isLast = i == corners.Length - 1;
            float side = i % 2 == 0 ? -1f : 1f;
            float x = isLast ? 0f : side * random.NextFloat(3f, 9f);
            corners[i] = new SKPoint(x, -26f + i * 9.4f);
        }
    }

    /// <summary>The trace of a blade: a crescent whose front end runs ahead of its rear end.</summary>
    public static void DrawSlash(EffectPen pen, Effect effect, float progress)
    {
        const float startAngle = -150f, sweepAngle = 215f, firstLength = 20f, minLength = 4f;
        const int glintCount = 5;
        float front = startAngle + firstLength + Interpolation.Smoothstep(progress / 0.5f) * (sweepAngle - firstLength);
        float rear = startAngle + Interpolation.Smoothstep((progress - 0.25f) / 0.72f) * sweepAngle;
        if (front - rear <= minLength)
            return;

        pen.Fill(CreateCrescent(rear, front, outerRadius: 30f, innerRadius: 15f), pen.Colors.Edge);
        pen.Fill(CreateCrescent(rear + 3f, front, outerRadius: 28.4f, innerRadius: 17.5f), pen.Colors.Body);
        pen.Fill(CreateCrescent(rear + 6f, front, outerRadius: 27f, innerRadius: 22f), pen.Colors.Core);
        bool hasGlints = progress is > 0.2f and < 0.85f;
        if (!hasGlints)
            return;

        for (int i = 0; i < glintCount; i++)
        {
            float angle = (front - 12f - i * 19f) * MathF.PI / 180f;
            float distance = 28.5f - i * 1.4f;
            using (pen.PushTransform(MathF.Cos(angle) * distance, MathF.Sin(angle) * distance, scale: 0.36f))
                pen.DrawShape(Symbols.Glint);
        }
    }

    /// <summary>A cloud of smoke that spreads, rises and disappears.</summary>
    public static void DrawSmoke(EffectPen pen, Effect effect, float progress)
    {
        const int count = 9;
        const float fadeStart = 0.45f;
        SeededRandom random = effect.CreateRandom();
        float distance = 5f + 13f * GetOutwardProgress(progress);
        float scale = (1f - 0.75f * progress) * MathF.Min(1f, 0.5f + progress * 3f);
        Span<(float, float, float)> balls = stackalloc (float, float, float)[count];
        for (int i = 0; i < count; i++)
        {
            float angle = MathF.Tau * i / count;
            float x = MathF.Cos(angle) * distance * 1.1f;
            float y = 6f + MathF.Sin(angle) * distance * 0.72f - progress * 7f;
            balls[i] = (x, y, (9f + random.NextFloat(-2f, 2f)) * scale);
        }
        pen.DrawBalls(balls, 1f - Interpolation.Smoothstep((progress - fadeStart) / 0.55f));
    }

    /// <summary>Rocks that break out of the ground, and flying stones.</summary>
    public static void DrawBreakingGround(EffectPen pen, Effect effect, float progress)
    {
        const string rock = "-6,2! -5,-13! 0,-24! 5,-11! 7,2!";
        const string stone = "-2.6,0! 0,-3! 3,-0.6! 1,2.6!";
        const int stoneCount = 7, middle = 2;
        const float groundY = 18f;

        float opacity = effect.GetOpacity(progress);
        float outwardProgress = GetOutwardProgress(progress);
        float rockHeight = MathF.Sin(MathF.PI * MathF.Min(1f, 0.15f + progress * 0.95f));
        pen.FillGlow(0f, 12f, 19f, 0.55f * opacity);
        pen.FillOval(0f, groundY, 10f + 20f * outwardProgress, 3f + 5f * outwardProgress, pen.Colors.Edge.WithOpacity(0.8f * opacity));
        pen.FillOval(0f, groundY, 7f + 16f * outwardProgress, 2f + 3.6f * outwardProgress, pen.Colors.Body.WithOpacity(0.85f * opacity));

        // From the outer rocks to the middle one, which lies in front.
        foreach (int i in (ReadOnlySpan<int>)[0, 4, 1, 3, middle])
        {
            float scaleY = rockHeight * (1.35f - MathF.Abs(i - middle) * 0.3f);
            using (pen.PushTransform((i - middle) * 8.6f, groundY, rotation: (i - middle) * 16f, scaleX: 1.1f, scaleY: scaleY))
                pen.DrawShape(rock, opacity);
        }

        for (int i = 0; i < stoneCount; i++)
        {
            float angle = -2.7f + i * 0.38f;
            float distance = 8f + 21f * outwardProgress;
            float fall = progress * progress * 14f;
            using (pen.PushTransform(MathF.Cos(angle) * distance, 12f + MathF.Sin(angle) * distance + fall, rotation: progress * 300f + i * 40f, scale: 0.9f))
                pen.DrawShape(stone, opacity);
        }
    }

    /// <summary>A column of light with rising symbols.</summary>
    public static void DrawPillar(EffectPen pen, Effect effect, float progress)
    {
        const int symbolCount = 8;
        float opacity = effect.GetOpacity(progress);
        float scale = effect.IsLooping ? 0.9f + 0.1f * MathF.Sin(MathF.Tau * progress) : MathF.Sin(MathF.PI * MathF.Min(1f, 0.12f + progress * 0.95f));
        pen.FillGlow(0f, 10f, 21f, 0.6f * opacity);
        DrawLightColumn(pen, halfWidth: 11f * scale, opacity);

        string symbol = effect.Symbol.Length > 0 ? effect.Symbol : Symbols.Glint;
        for (int i = 0; i < symbolCount; i++)
        {
            float riseProgress = (progress + i * 0.19f) % 1f;
            using (pen.PushTransform(MathF.Sin(i * 2.1f) * 19f, 20f - riseProgress * 44f, scale: 0.7f - riseProgress * 0.3f))
                pen.DrawShape(symbol, opacity * MathF.Sin(MathF.PI * riseProgress));
        }
    }

    /// <summary>Draws a beam with a bright oval at its foot, in all three colours of the effect. The core is the narrowest.</summary>
    static void DrawLightColumn(EffectPen pen, float halfWidth, float opacity)
    {
        const float top = -32f, bottom = 22f;
        (SKColor Color, float WidthRatio, float Opacity)[] layers =
            [(pen.Colors.Edge, 1.35f, 0.47f), (pen.Colors.Body, 1f, 0.78f), (pen.Colors.Core, 0.5f, 1f)];
        foreach ((SKColor color, float widthRatio, float layerOpacity) in layers)
        {
            SKColor layerColor = color.WithOpacity(layerOpacity * opacity);
            pen.FillBeam(new SKRect(-halfWidth * widthRatio, top, halfWidth * widthRatio, bottom), layerColor);
            pen.FillOval(0f, bottom, halfWidth * widthRatio * 1.5f, halfWidth * widthRatio * 0.42f, layerColor);
        }
    }

    /// <summary>How far something has flown outwards, from 0 to 1. It flies fast at first and becomes slower.</summary>
    static float GetOutwardProgress(float progress) => 1f - (1f - progress) * (1f - progress);

    static SKPath CreateZigzag(ReadOnlySpan<SKPoint> corners)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(corners[0]);
        foreach (SKPoint corner in corners[1..])
            path.LineTo(corner);
        return path.Detach();
    }

    /// <summary>A crescent around the origin. Angles are degrees, clockwise from the right.</summary>
    /// <param name="innerRadius">The distance of the crescent's inner edge from the origin where the crescent is widest.</param>
    static SKPath CreateCrescent(float startAngle, float endAngle, float outerRadius, float innerRadius)
    {
        const int steps = 16;
        using var path = new SKPathBuilder();
        path.AddArc(new SKRect(-outerRadius, -outerRadius, outerRadius, outerRadius), startAngle, endAngle - startAngle);
        for (int i = steps; i >= 0; i--)
        {
            float ratio = i / (float)steps;
            float angle = (startAngle + (endAngle - startAngle) * ratio) * MathF.PI / 180f;
            float width = (outerRadius - innerRadius) * MathF.Sin(MathF.PI * MathF.Pow(ratio, 0.6f));
            float radius = outerRadius - width;
            path.LineTo(MathF.Cos(angle) * radius, MathF.Sin(angle) * radius);
        }
        path.Close();
        return path.Detach();
    }
}
