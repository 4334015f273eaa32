using SkiaSharp;
using static Vellicor.Art.EffectMotion;

namespace Vellicor.Art;

/// <summary>Draws effects that happen once, such as explosions, hits and flashes.</summary>
static class SuddenEffects
{
    /// <summary>Draws an explosion of balls and sparks.</summary>
    public static void DrawBurst(EffectPen pen, Effect effect, float progress)
    {
        const int outerBallCount = 11;
        float flightProgress = EaseOut(progress);
        float opacity = effect.GetOpacity(progress);
        float scale = RiseAndFallToZero(progress, skippedRise: 0.28f, speed: 0.74f);
        SeededRandom random = effect.CreateRandom();
        pen.FillGlow(0f, 0f, radius: 31f, 0.75f * opacity);

        Span<(float X, float Y, float Radius)> balls = stackalloc (float, float, float)[outerBallCount + 1];
        for (int i = 0; i < outerBallCount; i++)
        {
            float angle = MathF.Tau * i / outerBallCount + random.NextFloat(0f, 0.3f);
            float distance = (6f + random.NextFloat(7f, 14f)) * flightProgress;
            float radius = random.NextFloat(5.5f, 9f) * scale;
            balls[i] = (MathF.Cos(angle) * distance, MathF.Sin(angle) * distance, radius);
        }
        balls[^1] = (0f, 0f, GetCenterRadius(progress));
        pen.DrawBalls(balls);
        DrawSparks(pen, distance: 11f + 16f * flightProgress, opacity);
    }

    /// <summary>The radius of the ball in the middle of an explosion. It shrinks and disappears after half the time.</summary>
    static float GetCenterRadius(float progress)
    {
        const float maxRadius = 15f, end = 0.55f;
        return progress < end ? maxRadius * (1f - progress * 1.4f) : 0f;
    }

    /// <summary>Draws seven sparks around the middle that point away from it.</summary>
    static void DrawSparks(EffectPen pen, float distance, float opacity)
    {
        const int sparkCount = 7;
        const float firstAngle = 0.3f, angleBetweenSparks = 0.9f;
        const float rotationFromUpToRight = 90f;    // the spark points up, and an angle of 0 is to the right
        for (int i = 0; i < sparkCount; i++)
        {
            float angle = i * angleBetweenSparks + firstAngle;
            float rotation = angle * 180f / MathF.PI + rotationFromUpToRight;
            using (pen.PushTransform(MathF.Cos(angle) * distance, MathF.Sin(angle) * distance, rotation, scaleX: 0.7f, scaleY: 0.9f))
                pen.DrawShape(Symbols.Spark, opacity);
        }
    }

    /// <summary>Draws crystals that shoot out of the ground, and splinters.</summary>
    public static void DrawShards(EffectPen pen, Effect effect, float progress)
    {
        float opacity = effect.GetOpacity(progress);
        float growth = MathF.Min(1f, progress * 3.2f);
        SeededRandom random = effect.CreateRandom();
        pen.FillGlow(0f, 6f, radius: 25f, 0.6f * opacity);
        // The positions of the crystals, in which 0 is the middle. The middle crystal is drawn last, because it stands in front. The others are lower and lean
        // outwards.
        ReadOnlySpan<int> positionsFromOutsideIn = [-3, 3, -2, 2, -1, 1, 0];
        foreach (int position in positionsFromOutsideIn)
        {
            float maxScaleY = 1.1f - MathF.Abs(position) * 0.14f;
            float rotation = position * 20f + random.NextFloat(-4f, 4f);
            using (pen.PushTransform(position * 3f, 21f, rotation, scaleX: 1f, scaleY: growth * maxScaleY))
                pen.DrawShape(EffectShapes.Crystal, opacity);
        }
        DrawSplinters(pen, progress, opacity);
    }

    /// <summary>Draws splinters that fly upwards in a half circle. They appear a little later than the crystals.</summary>
    static void DrawSplinters(EffectPen pen, float progress, float opacity)
    {
        const int splinterCount = 8;
        const float startProgress = 0.2f, centerY = 16f, firstAngle = -2.9f, angleBetweenSplinters = 0.37f;
        if (progress <= startProgress)
            return;

        float distance = 12f + 15f * EaseOut(progress);
        for (int i = 0; i < splinterCount; i++)
        {
            float angle = firstAngle + i * angleBetweenSplinters;
            using (pen.PushTransform(MathF.Cos(angle) * distance, centerY + MathF.Sin(angle) * distance, scale: 0.45f))
                pen.DrawShape(Symbols.Glint, opacity, coreScale: 0f);
        }
    }

    /// <summary>Draws lightning that strikes the ground from above. Its path changes eight times.</summary>
    public static void DrawLightning(EffectPen pen, Effect effect, float progress)
    {
        const float fadeStart = 0.75f;
        const int pathCount = 8, cornerCount = 6, forkIndex = 2;
        float opacity = progress < fadeStart ? 1f : (1f - progress) / (1f - fadeStart);
        float widthRatio = 1f - progress * 0.4f;
        pen.FillGlow(0f, 18f, radius: 13f, 0.8f * opacity);

        int pathIndex = (int)(progress * pathCount);
        Span<SKPoint> corners = stackalloc SKPoint[cornerCount];
        FillLightningCorners(corners, new SeededRandom($"{effect.Name}{pathIndex}"));
        pen.DrawLine(CreateZigzag(corners), 6f * widthRatio, opacity);

        SKPoint fork = corners[forkIndex];
        Span<SKPoint> branch = [fork, new(fork.X + 9f, fork.Y + 8f), new(fork.X + 6f, fork.Y + 15f), new(fork.X + 14f, fork.Y + 23f)];
        pen.DrawLine(CreateZigzag(branch), 2.6f * widthRatio, opacity * 0.85f);
        DrawStruckGround(pen, progress, opacity);
    }

    /// <summary>Draws the bright spot that grows where lightning strikes the ground.</summary>
    static void DrawStruckGround(EffectPen pen, float progress, float opacity)
    {
        const float groundY = 21f;
        pen.FillOval(0f, groundY, 6f + 16f * progress, 2f + 4f * progress, pen.Colors.Body.WithOpacity(0.8f * opacity));
        pen.FillOval(0f, groundY, 4f + 8f * progress, 1.4f + 2f * progress, pen.Colors.Core.WithOpacity(0.85f * opacity));
    }

    /// <summary>
    /// Chooses the corners of a lightning from the top to the ground. They lie left and right of the middle in turn, the last one in the
    /// middle.
    /// </summary>
    static void FillLightningCorners(Span<SKPoint> corners, SeededRandom random)
    {
        const float top = -26f, heightBetweenCorners = 9.4f;
        for (int i = 0; i < corners.Length; i++)
        {
            bool isLast = i == corners.Length - 1;
            float side = i % 2 == 0 ? -1f : 1f;
            float x = isLast ? 0f : side * random.NextFloat(3f, 9f);
            corners[i] = new SKPoint(x, top + i * heightBetweenCorners);
        }
    }

    /// <summary>Draws the bright trail of a blade: a crescent whose front end runs ahead of its rear end.</summary>
    public static void DrawSlash(EffectPen pen, Effect effect, float progress)
    {
        const float rearStartAngle = -150f, frontStartAngle = -130f, endAngle = 65f, minTrailAngle = 4f;
        float frontAngle = Interpolation.Lerp(frontStartAngle, endAngle, GetProgressOfFront(progress));
        float rearAngle = Interpolation.Lerp(rearStartAngle, endAngle, GetProgressOfRear(progress));
        bool hasRearCaughtUp = frontAngle - rearAngle <= minTrailAngle;
        if (hasRearCaughtUp)
            return;

        pen.Fill(CreateCrescent(rearAngle, frontAngle, outerRadius: 30f, innerRadius: 15f), pen.Colors.Edge);
        pen.Fill(CreateCrescent(rearAngle + 3f, frontAngle, outerRadius: 28.4f, innerRadius: 17.5f), pen.Colors.Body);
        pen.Fill(CreateCrescent(rearAngle + 6f, frontAngle, outerRadius: 27f, innerRadius: 22f), pen.Colors.Core);
        bool hasGlints = progress is > 0.2f and < 0.85f;
        if (hasGlints)
            DrawGlintsBehindBlade(pen, frontAngle);
    }

    /// <summary>How far the front end of a blade's bright trail has come, from 0 to 1. It arrives after half the time of the effect.</summary>
    static float GetProgressOfFront(float progress)
    {
        const float duration = 0.5f;
        return Interpolation.Smoothstep(progress / duration);
    }

    /// <summary>How far the rear end of a blade's bright trail has come, from 0 to 1. It starts later than the front end and moves more slowly.</summary>
    static float GetProgressOfRear(float progress)
    {
        const float start = 0.25f, duration = 0.72f;
        return Interpolation.Smoothstep((progress - start) / duration);
    }

    /// <summary>Draws five glints on the trace of a blade.</summary>
    /// <param name="bladeAngle">The angle at which the blade is now, in degrees.</param>
    static void DrawGlintsBehindBlade(EffectPen pen, float bladeAngle)
    {
        const int glintCount = 5;
        for (int i = 0; i < glintCount; i++)
        {
            float degrees = bladeAngle - 12f - i * 19f;
            float angle = degrees * MathF.PI / 180f;
            float distance = 28.5f - i * 1.4f;
            using (pen.PushTransform(MathF.Cos(angle) * distance, MathF.Sin(angle) * distance, scale: 0.36f))
                pen.DrawShape(Symbols.Glint);
        }
    }

    /// <summary>Draws a cloud of smoke that spreads, rises and disappears.</summary>
    public static void DrawSmoke(EffectPen pen, Effect effect, float progress)
    {
        const int ballCount = 9;
        const float fadeStart = 0.45f, startY = 6f, riseHeight = 7f;
        const float widthRatio = 1.1f, heightRatio = 0.72f;    // as ratios of the distance
        SeededRandom random = effect.CreateRandom();
        float distance = 5f + 13f * EaseOut(progress);
        float quickGrowth = MathF.Min(1f, 0.5f + progress * 3f);
        float slowShrinkage = 1f - 0.75f * progress;
        float scale = slowShrinkage * quickGrowth;
        Span<(float X, float Y, float Radius)> balls = stackalloc (float, float, float)[ballCount];
        for (int i = 0; i < ballCount; i++)
        {
            float angle = MathF.Tau * i / ballCount;
            float x = MathF.Cos(angle) * distance * widthRatio;
            float y = startY + MathF.Sin(angle) * distance * heightRatio - progress * riseHeight;
            float radius = 9f + random.NextFloat(-2f, 2f);
            balls[i] = (x, y, radius * scale);
        }
        float fadeOut = Interpolation.Smoothstep((progress - fadeStart) / (1f - fadeStart));
        pen.DrawBalls(balls, opacity: 1f - fadeOut);
    }

    /// <summary>Draws rocks that break out of the ground, and flying stones.</summary>
    public static void DrawBreakingGround(EffectPen pen, Effect effect, float progress)
    {
        const float groundY = 18f;
        float opacity = effect.GetOpacity(progress);
        float spread = EaseOut(progress);
        pen.FillGlow(0f, 12f, radius: 19f, 0.55f * opacity);
        pen.FillOval(0f, groundY, 10f + 20f * spread, 3f + 5f * spread, pen.Colors.Edge.WithOpacity(0.8f * opacity));
        pen.FillOval(0f, groundY, 7f + 16f * spread, 2f + 3.6f * spread, pen.Colors.Body.WithOpacity(0.85f * opacity));

        float riseAndFall = RiseAndFallToZero(progress, skippedRise: 0.15f, speed: 0.95f);
        // The positions of the rocks, in which 0 is the middle. The middle rock is drawn last, because it stands in front. The others are lower and lean
        // outwards.
        ReadOnlySpan<int> positionsFromOutsideIn = [-2, 2, -1, 1, 0];
        foreach (int position in positionsFromOutsideIn)
        {
            float maxScaleY = 1.35f - MathF.Abs(position) * 0.3f;
            using (pen.PushTransform(position * 8.6f, groundY, rotation: position * 16f, scaleX: 1.1f, scaleY: riseAndFall * maxScaleY))
                pen.DrawShape(EffectShapes.StandingRock, opacity);
        }
        DrawFlyingStones(pen, progress, opacity);
    }

    /// <summary>Draws spinning stones that fly upwards in a half circle and fall ever faster.</summary>
    static void DrawFlyingStones(EffectPen pen, float progress, float opacity)
    {
        const int stoneCount = 7;
        const float centerY = 12f, firstAngle = -2.7f, angleBetweenStones = 0.38f;
        float distance = 8f + 21f * EaseOut(progress);
        float fall = progress * progress * 14f;
        for (int i = 0; i < stoneCount; i++)
        {
            float angle = firstAngle + i * angleBetweenStones;
            float x = MathF.Cos(angle) * distance;
            float y = centerY + MathF.Sin(angle) * distance + fall;
            using (pen.PushTransform(x, y, rotation: progress * 300f + i * 40f, scale: 0.9f))
                pen.DrawShape(EffectShapes.SmallStone, opacity);
        }
    }

    /// <summary>Draws a column of light with rising symbols.</summary>
    public static void DrawPillar(EffectPen pen, Effect effect, float progress)
    {
        const int symbolCount = 8;
        const float riseHeight = 44f, headStartPerSymbol = 0.19f;
        float opacity = effect.GetOpacity(progress);
        pen.FillGlow(0f, 10f, radius: 21f, 0.6f * opacity);
        DrawLightColumn(pen, halfWidth: 11f * GetPillarScale(effect, progress), opacity);

        string symbol = effect.Symbol.Length > 0 ? effect.Symbol : Symbols.Glint;
        for (int i = 0; i < symbolCount; i++)
        {
            float riseProgress = GetLoopProgress(progress, headStart: i * headStartPerSymbol);
            float scatteredX = GetPseudoRandomSine(i, seed: 2.1f) * 19f;
            float y = 20f - riseProgress * riseHeight;
            using (pen.PushTransform(scatteredX, y, scale: 0.7f - riseProgress * 0.3f))
                pen.DrawShape(symbol, opacity * RiseAndFall(riseProgress));
        }
    }

    /// <summary>
    /// The width of a column of light as a ratio of its largest width. The column pulsates in looping effects; in all others it widens once and becomes narrow
    /// again.
    /// </summary>
    static float GetPillarScale(Effect effect, float progress)
    {
        if (effect.IsLooping)
            return 0.9f + 0.1f * MathF.Sin(MathF.Tau * progress);
        return RiseAndFallToZero(progress, skippedRise: 0.12f, speed: 0.95f);
    }

    /// <summary>Draws a beam with a bright oval at its foot, in all three colours of the effect. The core is the narrowest.</summary>
    static void DrawLightColumn(EffectPen pen, float halfWidth, float opacity)
    {
        const float top = -32f, bottom = 22f;
        (SKColor Color, float WidthRatio, float Opacity)[] layers =
            [(pen.Colors.Edge, 1.35f, 0.47f), (pen.Colors.Body, 1f, 0.78f), (pen.Colors.Core, 0.5f, 1f)];
        foreach ((SKColor color, float widthRatio, float layerOpacity) in layers)
        {
            float halfLayerWidth = halfWidth * widthRatio;
            SKColor layerColor = color.WithOpacity(layerOpacity * opacity);
            pen.FillBeam(new SKRect(-halfLayerWidth, top, halfLayerWidth, bottom), layerColor);
            pen.FillOval(0f, bottom, halfLayerWidth * 1.5f, halfLayerWidth * 0.42f, layerColor);
        }
    }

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

        // Adds the inner edge, from the end of the crescent back to its start.
        for (int i = steps; i >= 0; i--)
        {
            float positionAlongArc = i / (float)steps;
            float degrees = startAngle + (endAngle - startAngle) * positionAlongArc;
            float radians = degrees * MathF.PI / 180f;
            float width = (outerRadius - innerRadius) * GetWidthRatioOfCrescent(positionAlongArc);
            float innerEdge = outerRadius - width;
            path.LineTo(MathF.Cos(radians) * innerEdge, MathF.Sin(radians) * innerEdge);
        }
        path.Close();
        return path.Detach();
    }

    /// <summary>
    /// How wide a crescent is at a position along its arc: 0 at its tips, and 1 at its widest point, which is nearer to its start than to its end.
    /// </summary>
    static float GetWidthRatioOfCrescent(float positionAlongArc)
    {
        const float skewTowardsStart = 0.6f;
        return RiseAndFall(MathF.Pow(positionAlongArc, skewTowardsStart));
    }
}
