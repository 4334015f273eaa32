using SkiaSharp;
using static Vellicor.Art.EffectMotion;

namespace Vellicor.Art;

/// <summary>Draws effects that fly, such as arrows and fireballs. They fly to the right.</summary>
static class FlyingEffects
{
    static readonly SKColor rockEdgeColor = Color.FromHex("2A1A1E"), rockColor = Color.FromHex("6B4A3E");
    static readonly SKColor skullEdgeColor = Color.FromHex("2A1A3A"), boneColor = Color.FromHex("F2E7D0");

    /// <summary>Draws a ball with a tail and sparks.</summary>
    public static void DrawOrb(EffectPen pen, Effect effect, float progress)
    {
        pen.FillGlow(6f, 0f, radius: 25f, opacity: 0.7f);
        DrawTail(pen, progress, headRadius: 11f);
        DrawSparks(pen, progress);
    }

    /// <summary>Draws a spinning rock with a burning tail.</summary>
    public static void DrawRock(EffectPen pen, Effect effect, float progress)
    {
        pen.FillGlow(6f, 0f, radius: 25f, opacity: 0.7f);
        DrawTail(pen, progress, headRadius: 12.5f);
        using (pen.PushTransform(9f, 0f, rotation: progress * 360f, scale: 1.25f))
        {
            pen.Fill(Paths.GetClosedPath(EffectShapes.RockWithEdge), rockEdgeColor);
            pen.Fill(Paths.GetClosedPath(EffectShapes.Rock), rockColor);
            DrawHole(x: -1f, y: -2f, radius: 1.8f);
            DrawHole(x: 3f, y: 2.4f, radius: 1.4f);
        }

        void DrawHole(float x, float y, float radius) => pen.FillCircle(x, y, radius, rockEdgeColor);
    }

    /// <summary>Draws a skull with glowing eyes and a tail.</summary>
    public static void DrawSkull(EffectPen pen, Effect effect, float progress)
    {
        pen.FillGlow(6f, 0f, radius: 25f, opacity: 0.7f);
        DrawTail(pen, progress, headRadius: 11f);
        using (pen.PushTransform(9f, 0f, scale: 1.1f))
        {
            pen.Fill(Paths.GetClosedPath(EffectShapes.SkullWithEdge), skullEdgeColor);
            pen.Fill(Paths.GetClosedPath(EffectShapes.Skull), boneColor);
            DrawEyeSockets(pen);
            DrawGlowInEyes(pen);
        }
    }

    static void DrawEyeSockets(EffectPen pen)
    {
        pen.FillOval(-1f, -1f, radiusX: 2.1f, radiusY: 2.7f, skullEdgeColor);
        pen.FillOval(4.4f, -1f, radiusX: 1.7f, radiusY: 2.5f, skullEdgeColor);
    }

    static void DrawGlowInEyes(EffectPen pen)
    {
        pen.FillCircle(-0.6f, -0.8f, radius: 0.9f, pen.Colors.Core);
        pen.FillCircle(4.6f, -0.8f, radius: 0.8f, pen.Colors.Core);
    }

    /// <summary>Draws a spinning bomb with a burning fuse.</summary>
    public static void DrawBomb(EffectPen pen, Effect effect, float progress)
    {
        SKColor edgeColor = Color.FromHex("171320");
        SKColor ironColor = Color.FromHex("44405A");
        SKColor reflectionColor = Color.FromHex("8C8EA0");
        using (pen.PushTransform(2f, 0f, rotation: progress * 360f))
        {
            pen.FillCircle(0f, 0f, radius: 13.6f, edgeColor);
            pen.FillCircle(0f, 0f, radius: 12f, ironColor);
            pen.FillCircle(-4f, -4f, radius: 3.4f, reflectionColor);
            DrawBurningFuse(pen, x: 11f, y: -11f);
        }
    }

    static void DrawBurningFuse(EffectPen pen, float x, float y)
    {
        using (pen.PushTransform(x, y))
        {
            pen.FillGlow(0f, 0f, radius: 12f, opacity: 0.9f);
            pen.DrawShape(Symbols.Glint);
        }
    }

    /// <summary>Draws an arrow, a bolt or a spear with three lines of air behind it.</summary>
    public static void DrawDart(EffectPen pen, Effect effect, float progress)
    {
        pen.FillGlow(12f, 0f, radius: 17f, opacity: 0.5f);
        DrawLineOfAir(pen, progress, phase: 0f, centerY: -4.4f, opacity: 0.4f);
        DrawLineOfAir(pen, progress, phase: 2f, centerY: 0f, opacity: 0.66f);
        DrawLineOfAir(pen, progress, phase: 4f, centerY: 4.4f, opacity: 0.4f);
        DrawArrow(pen, opacity: 1f);
    }

    /// <summary>Draws a thin line behind a dart. Its length changes all the time.</summary>
    static void DrawLineOfAir(EffectPen pen, float progress, float phase, float centerY, float opacity)
    {
        const float thickness = 2f;
        const float middleOfDart = 0f, endOfDart = -8f;
        float lengthBehindDart = 14f + 6f * SwingTwice(progress, phase);
        float left = endOfDart - lengthBehindDart;
        float top = centerY - thickness / 2f;
        using SKPath line = Paths.CreateBox(left, top, width: middleOfDart - left, height: thickness, radius: thickness / 2f);
        pen.Fill(line, pen.Colors.Body.WithOpacity(opacity));
    }

    public static void DrawArrow(EffectPen pen, float opacity)
    {
        pen.DrawShape(EffectShapes.ArrowShaft, opacity, coreScale: 0f);
        pen.DrawShape(EffectShapes.ArrowHead, opacity);
        pen.DrawShape(EffectShapes.ArrowFeathers, opacity);
    }

    /// <summary>Draws a beam of light whose width pulsates.</summary>
    public static void DrawLaser(EffectPen pen, Effect effect, float progress)
    {
        float pulsatingScale = 1f + 0.15f * SwingTwice(progress);
        pen.FillGlow(8f, 0f, radius: 22f, opacity: 0.6f);
        using (pen.PushTransform(0f, 0f, rotation: 0f, scaleX: 1f, scaleY: pulsatingScale))
            pen.DrawShape(EffectShapes.LaserBeam, coreScale: 0.62f);
    }

    /// <summary>Draws a galloping horse of fire or water.</summary>
    public static void DrawHorse(EffectPen pen, Effect effect, float progress)
    {
        float leap = MathF.Sin(MathF.Tau * progress);
        pen.FillGlow(0f, 0f, radius: 31f, opacity: 0.5f);
        using (pen.PushTransform(0f, -2f * leap, rotation: -5f * leap, scale: 0.92f))
        {
            DrawHorseTrail(pen, progress);
            DrawHorseLegs(pen, progress);
            pen.DrawShape(EffectShapes.HorseTail, coreScale: 0.4f);
            pen.DrawShape(EffectShapes.HorseBody, coreScale: 0f);
            pen.DrawShape(EffectShapes.HorseMane, coreScale: 0.5f);
            DrawHorseEye(pen);
        }
    }

    static void DrawHorseEye(EffectPen pen) => pen.FillCircle(20.4f, -15f, radius: 1.5f, pen.Colors.Edge);

    /// <summary>Draws three balls of fire or water that fall behind the horse and shrink.</summary>
    static void DrawHorseTrail(EffectPen pen, float progress)
    {
        const int ballCount = 3;
        for (int i = 0; i < ballCount; i++)
        {
            float ballProgress = GetLoopProgress(progress, headStart: i / (float)ballCount);
            float x = -16f - ballProgress * 12f;
            float y = 2f + GetPseudoRandomSine(i, seed: 2.4f) * 7f;
            float radius = 4.6f * (1f - ballProgress);
            pen.DrawBall(x, y, radius);
        }
    }

    /// <summary>Draws four legs that swing to and fro. The outer two swing together, and the inner two against them.</summary>
    static void DrawHorseLegs(EffectPen pen, float progress)
    {
        const float hipY = 7f;
        float angle = 36f * MathF.Cos(MathF.Tau * progress);
        (float HipX, float Rotation)[] legs = [(-10f, angle), (9f, -angle), (-7f, -angle), (12f, angle)];
        foreach ((float hipX, float rotation) in legs)
            using (pen.PushTransform(hipX, hipY, rotation))
                pen.DrawShape(EffectShapes.HorseLeg, coreScale: 0f);
    }

    /// <summary>Draws a spinning hammer.</summary>
    public static void DrawHammer(EffectPen pen, Effect effect, float progress)
    {
        pen.FillGlow(0f, 0f, radius: 29f, opacity: 0.6f);
        using (pen.PushTransform(0f, 0f, rotation: progress * 360f))
        {
            pen.DrawShape(EffectShapes.HammerHandle, coreScale: 0f);
            pen.DrawShape(EffectShapes.HammerHead);
        }
    }

    /// <summary>Draws a row of balls that become smaller and swing more towards the end of the tail.</summary>
    static void DrawTail(EffectPen pen, float progress, float headRadius)
    {
        const int ballCount = 7;
        const float headX = 8f, ballDistance = 5.6f, shrinkagePerBall = 0.135f;
        Span<(float X, float Y, float Radius)> balls = stackalloc (float, float, float)[ballCount];
        for (int i = 0; i < ballCount; i++)
        {
            // The index of the ball, counted from the head. The end of the tail is drawn first, so that the head lies on top.
            int ballsFromHead = ballCount - 1 - i;
            float swingWidth = 0.5f + ballsFromHead * 0.55f;
            float x = headX - ballsFromHead * ballDistance;
            float y = SwingTwice(progress, phase: ballsFromHead * 1.1f) * swingWidth;
            float radius = headRadius * (1f - ballsFromHead * shrinkagePerBall);
            balls[i] = (x, y, radius);
        }
        pen.DrawBalls(balls);
    }

    /// <summary>Draws four small balls that fly away from an orb to the left, one after the other, and shrink.</summary>
    static void DrawSparks(EffectPen pen, float progress)
    {
        const int sparkCount = 4;
        const float flightsPerLoop = 2f;
        for (int i = 0; i < sparkCount; i++)
        {
            float sparkProgress = GetLoopProgress(progress * flightsPerLoop, headStart: i / (float)sparkCount);
            float x = -4f - sparkProgress * 24f;
            float y = MathF.Sin(i * 2.4f + MathF.Tau * progress) * 8f;
            float radius = 2.6f * (1f - sparkProgress);
            pen.DrawBall(x, y, radius);
        }
    }

    /// <summary>A value that swings from -1 to 1 and back twice between the first frame of an effect and its last.</summary>
    /// <param name="phase">Radians by which the swing is ahead.</param>
    static float SwingTwice(float progress, float phase = 0f) => MathF.Sin(MathF.Tau * 2f * progress + phase);
}
