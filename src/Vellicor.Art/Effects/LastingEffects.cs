using SkiaSharp;
using static Vellicor.Art.EffectMotion;

namespace Vellicor.Art;

/// <summary>Draws effects that last for a while around a unit, over its head or on the ground.</summary>
static class LastingEffects
{
    /// <summary>How far pools and magic circles lie below the middle of the picture.</summary>
    const float GroundY = 14f;

    /// <summary>The progress, from 0 to 1, at which effects on the ground have reached their full size.</summary>
    const float GrownAt = 0.25f;

    /// <summary>Half the width of the orbit on which symbols circle over a head.</summary>
    const float OrbitRadiusX = 21f;

    /// <summary>
    /// Half the height of the orbit on which symbols circle over a head. It is less than half the width, because the orbit is seen at a slant.
    /// </summary>
    const float OrbitRadiusY = 6.5f;

    /// <summary>Draws symbols that rise from a ring around the feet of a unit.</summary>
    public static void DrawRisingSymbols(EffectPen pen, Effect effect, float progress)
    {
        const int symbolCount = 7;
        const float symbolDistance = 7.2f, riseHeight = 44f, feetY = 20f, headStartPerSymbol = 0.31f;
        const float growthOfLoopingRing = 0.8f;
        float opacity = effect.GetOpacity(progress);
        pen.FillGlow(0f, 4f, radius: 26f, 0.45f * opacity);
        DrawRingAroundFeet(pen, growth: effect.IsLooping ? growthOfLoopingRing : progress, opacity);
        for (int i = 0; i < symbolCount; i++)
        {
            float riseProgress = GetLoopProgress(progress, headStart: i * headStartPerSymbol);
            float maxScale = i % 2 == 0 ? 0.95f : 0.68f;
            float scale = RiseAndFall(riseProgress) * maxScale;
            float x = GetPositionFromMiddle(i, symbolCount) * symbolDistance;
            float y = feetY - riseProgress * riseHeight;
            float opacityGrowingWithScale = scale * opacity * 1.4f;
            using (pen.PushTransform(x, y, scale: scale))
                pen.DrawSymbol(effect.Symbol, opacityGrowingWithScale);
        }
    }

    /// <param name="growth">0 for the smallest ring, 1 for the largest.</param>
    static void DrawRingAroundFeet(EffectPen pen, float growth, float opacity)
    {
        float radiusX = 8f + 16f * growth;
        float radiusY = 2.4f + 4f * growth;
        pen.DrawRing(0f, 22f, radiusX, radiusY, width: 2.6f, 0.9f * opacity);
    }

    /// <summary>Draws symbols that circle over the head of a unit.</summary>
    public static void DrawCirclingSymbols(EffectPen pen, Effect effect, float progress)
    {
        using SKPath orbit = Paths.CreateBand(Paths.CreateOval(0f, 0f, OrbitRadiusX, OrbitRadiusY), 1.6f);
        pen.Fill(orbit, pen.Colors.Body.WithOpacity(0.3f));
        DrawSymbolsOnHalfOfOrbit(pen, effect, progress, isBehindHead: true);
        DrawSymbolsOnHalfOfOrbit(pen, effect, progress, isBehindHead: false);
    }

    /// <summary>Draws the circling symbols that are behind the head at this moment, or, if `isBehindHead` is false, those in front of it.</summary>
    static void DrawSymbolsOnHalfOfOrbit(EffectPen pen, Effect effect, float progress, bool isBehindHead)
    {
        const int symbolCount = 4;
        for (int i = 0; i < symbolCount; i++)
        {
            float startPosition = i;    // each symbol moves on to where the next one began
            float angle = MathF.Tau * (startPosition + progress) / symbolCount;
            float nearness = MathF.Sin(angle);    // -1 for a symbol behind the head, 1 for one in front of it
            bool isInThisHalf = isBehindHead ? nearness < 0f : nearness >= 0f;
            if (!isInThisHalf)
                continue;
            float scale = 0.85f + 0.25f * nearness;
            using (pen.PushTransform(MathF.Cos(angle) * OrbitRadiusX, nearness * OrbitRadiusY, rotation: nearness * 14f, scale))
                pen.DrawSymbol(effect.Symbol);
        }
    }

    /// <summary>Draws a large symbol over the head of a unit. The symbol pulsates and moves up and down.</summary>
    public static void DrawSign(EffectPen pen, Effect effect, float progress)
    {
        float swing = MathF.Sin(MathF.Tau * progress);
        pen.FillGlow(0f, 0f, radius: 28f, opacity: 0.55f);
        using (pen.PushTransform(0f, -2f * swing, scale: 1.9f + 0.25f * swing))
            pen.DrawSymbol(effect.Symbol);
    }

    /// <summary>Draws a cloud from which small balls rise.</summary>
    public static void DrawCloud(EffectPen pen, Effect effect, float progress)
    {
        const int ballCount = 10;
        const float ballDistance = 4.3f, bottom = 12f;
        float opacity = 0.9f * effect.GetOpacity(progress);
        float scale = effect.GetScale(progress, GrownAt);
        Span<(float X, float Y, float Radius)> balls = stackalloc (float, float, float)[ballCount];
        for (int i = 0; i < ballCount; i++)
        {
            // Each ball has another height and size, and drifts a little to and fro.
            float height = MathF.Abs(GetPseudoRandomSine(i, seed: 1.9f)) * 13f;
            float radius = 6.4f + 2.2f * GetPseudoRandomSine(i, seed: 2.3f);
            float driftX = MathF.Sin(MathF.Tau * progress + i) * 2f;
            float driftY = MathF.Cos(MathF.Tau * progress + i * 2f) * 1.6f;
            balls[i] = (GetPositionFromMiddle(i, ballCount) * ballDistance + driftX, bottom - height + driftY, radius * scale);
        }
        pen.DrawBalls(balls, opacity);
        DrawRisingBalls(pen, progress, opacity);
    }

    /// <summary>Draws four small balls that leave a cloud upwards, one after the other, and shrink.</summary>
    static void DrawRisingBalls(EffectPen pen, float progress, float opacity)
    {
        const int ballCount = 4;
        for (int i = 0; i < ballCount; i++)
        {
            float riseProgress = GetLoopProgress(progress, headStart: i / (float)ballCount);
            float x = GetPositionFromMiddle(i, ballCount) * 11f;
            float y = 4f - riseProgress * 26f;
            float radius = 2.6f * (1f - riseProgress);
            pen.DrawBall(x, y, radius, opacity);
        }
    }

    /// <summary>Draws a transparent dome around a unit, with symbols that move along its edge.</summary>
    public static void DrawBubble(EffectPen pen, Effect effect, float progress)
    {
        float opacity = effect.GetOpacity(progress);
        float pulse = 1f + 0.02f * MathF.Sin(MathF.Tau * progress);
        float scale = effect.GetScale(progress, grownAt: 0.18f) * pulse;
        float radiusX = 25f * scale;
        float radiusY = 26.5f * scale;
        FillGlass(pen, radiusX, radiusY, scale, opacity);
        pen.DrawRing(0f, 0f, radiusX, radiusY, width: 1.6f, 0.9f * opacity);
        DrawReflection(pen, radiusX, radiusY, opacity);
        DrawSymbolsAtEdge(pen, effect, progress, radiusX, radiusY, opacity);
    }

    /// <summary>Fills a bubble with a colour that is almost transparent at the upper left and strong at the edge.</summary>
    static void FillGlass(EffectPen pen, float radiusX, float radiusY, float scale, float opacity)
    {
        var lightCenter = new SKPoint(-6f, -9f);
        const float minRadiusOfGradient = 0.1f;    // Skia needs one above 0
        float lightRadius = 34f * scale + minRadiusOfGradient;
        using SKShader glass = Pen.CreateRadialGradient(lightCenter, lightRadius,
            (0f, pen.Colors.Core.WithOpacity(0.1f * opacity)), (0.55f, pen.Colors.Body.WithOpacity(0.24f * opacity)),
            (1f, pen.Colors.Body.WithOpacity(0.7f * opacity)));
        using var paint = new SKPaint { IsAntialias = true, Shader = glass };
        pen.Canvas.DrawOval(0f, 0f, radiusX, radiusY, paint);
    }

    /// <summary>Draws the reflection of light at the upper left edge of a bubble.</summary>
    static void DrawReflection(EffectPen pen, float radiusX, float radiusY, float opacity)
    {
        const float distanceFromEdge = 6f, startAngle = 196f, sweepAngle = 46f;
        using SKPath arc = CreateArc(radiusX - distanceFromEdge, radiusY - distanceFromEdge, startAngle, sweepAngle);
        pen.Fill(Paths.CreateBand(arc, 3f), pen.Colors.Core.WithOpacity(0.85f * opacity));
    }

    /// <summary>
    /// Draws five symbols that move along the edge of a bubble. At the end of the effect, each has come to where the next one began, so that the positions
    /// don't jump when the animation is repeated.
    /// </summary>
    static void DrawSymbolsAtEdge(EffectPen pen, Effect effect, float progress, float radiusX, float radiusY, float opacity)
    {
        const int symbolCount = 5;
        const float pulseShiftPerSymbol = 0.4f;
        string symbol = effect.Symbol.Length > 0 ? effect.Symbol : Symbols.Glint;
        for (int i = 0; i < symbolCount; i++)
        {
            float start = i / (float)symbolCount;    // 1 is once around the bubble
            float wayTowardsNextStart = progress / symbolCount;
            float angle = MathF.Tau * (start + wayTowardsNextStart);
            float pulse = 0.5f + 0.5f * MathF.Sin(MathF.Tau * (progress + i * pulseShiftPerSymbol));
            using (pen.PushTransform(MathF.Cos(angle) * radiusX, MathF.Sin(angle) * radiusY, scale: 0.55f * pulse))
                pen.DrawSymbol(symbol, opacity);
        }
    }

    /// <summary>Draws two rings and a turning pentagram on the ground, with small flames.</summary>
    public static void DrawMagicCircle(EffectPen pen, Effect effect, float progress)
    {
        const float flatness = 0.42f, lineWidth = 2.2f, degreesBetweenCorners = 360f / 5f;
        float opacity = effect.GetOpacity(progress);
        float scale = effect.GetScale(progress, GrownAt);
        float outerRadius = 27f * scale;
        float innerRadius = 19f * scale;
        using (pen.PushTransform(0f, GroundY, rotation: 0f, scaleX: 1f, scaleY: flatness))
        {
            pen.FillGlow(0f, 0f, radius: 31f * scale, 0.6f * opacity);
            pen.DrawRing(0f, 0f, outerRadius, outerRadius, lineWidth, opacity);
            pen.DrawRing(0f, 0f, innerRadius, innerRadius, lineWidth, opacity);
            using (pen.PushTransform(0f, 0f, rotation: progress * degreesBetweenCorners))
                pen.DrawLine(CreatePentagram(innerRadius), lineWidth, opacity);
        }
        DrawRisingSparksOrSymbols(pen, effect, progress, opacity);
    }

    /// <summary>Draws a pool on the ground with bubbles and small flames.</summary>
    public static void DrawPool(EffectPen pen, Effect effect, float progress)
    {
        float opacity = effect.GetOpacity(progress);
        float scale = effect.GetScale(progress, GrownAt);
        pen.FillGlow(0f, GroundY, radius: 17f, 0.6f * opacity);
        using (pen.PushTransform(0f, GroundY, scale: scale))
            pen.DrawShape(EffectShapes.Pool, opacity, coreScale: 0f);
        DrawPoolBubbles(pen, progress, scale, opacity);
        DrawRisingSparksOrSymbols(pen, effect, progress, opacity);
    }

    /// <summary>Draws six bubbles on a pool. Each rises a little while it grows and shrinks again.</summary>
    static void DrawPoolBubbles(EffectPen pen, float progress, float scale, float opacity)
    {
        const int bubbleCount = 6;
        const float riseHeight = 4f, maxRadius = 4.2f, headStartPerBubble = 0.37f;
        for (int i = 0; i < bubbleCount; i++)
        {
            float bubbleProgress = GetLoopProgress(progress, headStart: i * headStartPerBubble);
            float scatteredX = GetPseudoRandomPosition(i) * 22f;
            float scatteredY = GroundY + GetPseudoRandomCosine(i, seed: 2.9f) * 5f;
            float radius = maxRadius * RiseAndFall(bubbleProgress) * scale;
            pen.DrawBall(scatteredX, scatteredY - bubbleProgress * riseHeight, radius, opacity);
        }
    }

    /// <summary>Draws a black hole with turning arms, into which dust falls.</summary>
    public static void DrawVortex(EffectPen pen, Effect effect, float progress)
    {
        const int armCount = 5;
        const float degreesBetweenArms = 360f / armCount;
        const float degreesPerLoop = 4f * degreesBetweenArms;    // each arm ends where another one began, so that the loop has no jump
        float growth = effect.GetScale(progress, GrownAt);
        float fadeOut = effect.GetOpacity(progress);    // the hole shrinks instead of becoming transparent
        float scale = growth * fadeOut;
        pen.FillGlow(0f, 0f, radius: 31f * scale, opacity: 0.7f);
        for (int i = 0; i < armCount; i++)
        {
            float rotation = i * degreesBetweenArms + progress * degreesPerLoop;
            using (pen.PushTransform(0f, 0f, rotation, scaleX: scale, scaleY: scale * 0.85f))
                pen.DrawShape(EffectShapes.VortexArm, opacity: 0.95f, coreScale: 0f);
        }
        DrawBlackHole(pen, scale);
        DrawDustFallingIntoHole(pen, progress, scale);
    }

    static void DrawBlackHole(EffectPen pen, float scale)
    {
        pen.FillCircle(0f, 0f, 12.5f * scale, pen.Colors.Edge);
        pen.FillCircle(0f, 0f, 10f * scale, Color.FromHex("0A0414"));
    }

    /// <summary>Draws specks of dust that circle around a black hole and fall into it.</summary>
    static void DrawDustFallingIntoHole(EffectPen pen, float progress, float scale)
    {
        const int speckCount = 8;
        const float startDistanceX = 29f, startDistanceY = 24f;
        const float fallsPerLoop = 2f, headStartPerSpeck = 0.37f;
        for (int i = 0; i < speckCount; i++)
        {
            float angle = MathF.Tau * (i / (float)speckCount - progress);
            float fallProgress = GetLoopProgress(progress * fallsPerLoop, headStart: i * headStartPerSpeck);
            float remainingRatio = 1f - fallProgress;
            float x = MathF.Cos(angle) * remainingRatio * startDistanceX;
            float y = MathF.Sin(angle) * remainingRatio * startDistanceY;
            pen.FillCircle(x, y, 1.5f * scale, pen.Colors.Core);
        }
    }

    /// <summary>Draws arrows that fall into a ring on the ground.</summary>
    public static void DrawArrowRain(EffectPen pen, Effect effect, float progress)
    {
        const int arrowCount = 9;
        const float arrowDistance = 4.8f, arrowRotation = 98f, startY = -26f, startRightOfTarget = 6f;
        const float fallsPerLoop = 2f, headStartPerArrow = 0.37f;
        float opacity = effect.GetOpacity(progress);
        pen.FillGlow(0f, 20f, radius: 11f, 0.7f * opacity);
        pen.DrawRing(0f, 22f, radiusX: 25f, radiusY: 6f, width: 2f, opacity);
        for (int i = 0; i < arrowCount; i++)
        {
            float fallProgress = GetLoopProgress(progress * fallsPerLoop, headStart: i * headStartPerArrow);
            float fallHeight = 44f + GetPseudoRandomCosine(i, seed: 2f) * 3f;
            float targetX = GetPositionFromMiddle(i, arrowCount) * arrowDistance;
            float x = targetX + startRightOfTarget - fallProgress * startRightOfTarget;
            float y = startY + fallProgress * fallHeight;
            float fadeOut = MathF.Min(1f, 4f * (1f - fallProgress));
            using (pen.PushTransform(x, y, arrowRotation, scaleX: 0.5f, scaleY: 0.62f))
                FlyingEffects.DrawArrow(pen, opacity * fadeOut);
        }
    }

    /// <summary>Draws small symbols that rise from the ground like flames. If the effect has no symbol, draws sparks instead.</summary>
    static void DrawRisingSparksOrSymbols(EffectPen pen, Effect effect, float progress, float opacity)
    {
        const int symbolCount = 7;
        const float riseHeight = 24f, maxScale = 1.2f, headStartPerSymbol = 0.29f;
        string symbol = effect.Symbol.Length > 0 ? effect.Symbol : Symbols.Spark;
        for (int i = 0; i < symbolCount; i++)
        {
            float riseProgress = GetLoopProgress(progress, headStart: i * headStartPerSymbol);
            float scatteredX = GetPseudoRandomPosition(i) * 22f;
            float scatteredY = GroundY + GetPseudoRandomCosine(i, seed: 2.2f) * 7f;
            float scale = maxScale * RiseAndFall(riseProgress);
            using (pen.PushTransform(scatteredX, scatteredY - riseProgress * riseHeight, rotation: 0f, scaleX: scale, scaleY: scale * 1.3f))
                pen.DrawSymbol(symbol, opacity);
        }
    }

    /// <summary>A position from -1 to 1 for each index. Neighbouring indexes get positions that are far from each other.</summary>
    static float GetPseudoRandomPosition(int index) => (index * 3 % 7 - 3) / 3f;

    static SKPath CreateArc(float radiusX, float radiusY, float startAngle, float sweepAngle)
    {
        using var path = new SKPathBuilder();
        path.AddArc(new SKRect(-radiusX, -radiusY, radiusX, radiusY), startAngle, sweepAngle);
        return path.Detach();
    }

    /// <summary>A star with five points that consists of five lines. Each line leads from a corner to the second corner after it.</summary>
    static SKPath CreatePentagram(float radius)
    {
        const float turnToNextCorner = 2f / 5f;    // in full circles
        var corners = new SKPoint[5];
        for (int i = 0; i < corners.Length; i++)
        {
            float angle = MathF.Tau * i * turnToNextCorner;
            corners[i] = new SKPoint(MathF.Cos(angle) * radius, MathF.Sin(angle) * radius);
        }
        using var path = new SKPathBuilder();
        path.AddPoly(corners, close: true);
        return path.Detach();
    }
}
