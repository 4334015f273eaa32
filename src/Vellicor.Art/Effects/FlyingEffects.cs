using SkiaSharp;
using static Vellicor.Art.EffectMotion;

namespace Vellicor.Art;

/// <summary>Draws effects that fly, such as arrows and fireballs. They fly to the right.</summary>
static class FlyingEffects
{
    static readonly SKColor rockOutline = Color.FromHex("2A1A1E"), rockColor = Color.FromHex("6B4A3E");
    static readonly SKColor skullOutline = Color.FromHex("2A1A3A"), boneColor = Color.FromHex("F2E7D0");

    /// <summary>Draws a ball with a tail and sparks.</summary>
    public static void DrawOrb(EffectPen pen, Effect effect, float progress)
    {
        pen.FillGlow(6f, 0f, 25f, opacity: 0.7f);
        DrawTail(pen, progress, headRadius: 11f);
        DrawSparks(pen, progress);
    }

    /// <summary>Draws a spinning rock with a burning tail.</summary>
    public static void DrawRock(EffectPen pen, Effect effect, float progress)
    {
        const string outline = "-8,-3! -3,-8! 5,-7! 9,0! 5,7! -3,8! -8,4!";
        const string rock = "-6.4,-2.4! -2.4,-6.4! 4,-5.6! 7.2,0! 4,5.6! -2.4,6.4! -6.4,3.2!";

        pen.FillGlow(6f, 0f, 25f, opacity: 0.7f);
        DrawTail(pen, progress, headRadius: 12.5f);
        using (pen.PushTransform(9f, 0f, rotation: progress * 360f, scale: 1.25f))
        {
            pen.Fill(Paths.GetClosedPath(outline), rockOutline);
            pen.Fill(Paths.GetClosedPath(rock), rockColor);
            pen.FillCircle(-1f, -2f, 1.8f, rockOutline);
            pen.FillCircle(3f, 2.4f, 1.4f, rockOutline);
        }
    }

    /// <summary>Draws a skull with glowing eyes and a tail.</summary>
    public static void DrawSkull(EffectPen pen, Effect effect, float progress)
    {
        const string outline = "-9,0 -7,-8 0,-11 7,-8 9,-1 7,4! 7,9! -5,9! -6,5!";
        const string skull = "-7.6,0 -6,-7 0,-9.6 6,-7 7.6,-1 5.6,3! 5.6,7.6! -3.8,7.6! -4.6,4!";

        pen.FillGlow(6f, 0f, 25f, opacity: 0.7f);
        DrawTail(pen, progress, headRadius: 11f);
        using (pen.PushTransform(9f, 0f, scale: 1.1f))
        {
            pen.Fill(Paths.GetClosedPath(outline), skullOutline);
            pen.Fill(Paths.GetClosedPath(skull), boneColor);
            pen.FillOval(-1f, -1f, 2.1f, 2.7f, skullOutline);
            pen.FillOval(4.4f, -1f, 1.7f, 2.5f, skullOutline);
            pen.FillCircle(-0.6f, -0.8f, 0.9f, pen.Colors.Core);
            pen.FillCircle(4.6f, -0.8f, 0.8f, pen.Colors.Core);
        }
    }

    /// <summary>Draws a spinning bomb with a burning fuse.</summary>
    public static void DrawBomb(EffectPen pen, Effect effect, float progress)
    {
        using (pen.PushTransform(2f, 0f, rotation: progress * 360f))
        {
            pen.FillCircle(0f, 0f, 13.6f, Color.FromHex("171320"));
            pen.FillCircle(0f, 0f, 12f, Color.FromHex("44405A"));
            pen.FillCircle(-4f, -4f, 3.4f, Color.FromHex("8C8EA0"));
            using (pen.PushTransform(11f, -11f))
            {
                pen.FillGlow(0f, 0f, 12f, opacity: 0.9f);
                pen.DrawShape(Symbols.Glint);
            }
        }
    }

    /// <summary>Draws an arrow, a bolt or a spear with three lines of air behind it.</summary>
    public static void DrawDart(EffectPen pen, Effect effect, float progress)
    {
        pen.FillGlow(12f, 0f, 17f, opacity: 0.5f);
        DrawLineOfAir(pen, progress, phase: 0f, centerY: -4.4f, opacity: 0.4f);
        DrawLineOfAir(pen, progress, phase: 2f, centerY: 0f, opacity: 0.66f);
        DrawLineOfAir(pen, progress, phase: 4f, centerY: 4.4f, opacity: 0.4f);
        DrawArrow(pen, opacity: 1f);
    }

    /// <summary>Draws a thin line behind a dart. Its length changes all the time.</summary>
    static void DrawLineOfAir(EffectPen pen, float progress, float phase, float centerY, float opacity)
    {
        const float thickness = 2f;
        float lengthBehindFeathers = 14f + 6f * SwingTwice(progress, phase);
        float left = -8f - lengthBehindFeathers;
        using SKPath line = Paths.CreateBox(left, centerY - thickness / 2f, width: -left, height: thickness, radius: thickness / 2f);
        pen.Fill(line, pen.Colors.Body.WithOpacity(opacity));
    }

    public static void DrawArrow(EffectPen pen, float opacity)
    {
        const string shaft = "-12,-1.6! 14,-1.6! 14,1.6! -12,1.6!";
        const string head = "12,-6! 27,0! 12,6! 15,0!";
        const string feathers = "-16,-5! -7,-5! -3,0! -7,5! -16,5! -12,0!";

        pen.DrawShape(shaft, opacity, coreScale: 0f);
        pen.DrawShape(head, opacity);
        pen.DrawShape(feathers, opacity);
    }

    /// <summary>Draws a beam of light whose width pulsates.</summary>
    public static void DrawLaser(EffectPen pen, Effect effect, float progress)
    {
        const string beam = "-28,0! -6,-3.4 16,-4.4 27,0 16,4.4 -6,3.4";

        float pulsatingScale = 1f + 0.15f * SwingTwice(progress);
        pen.FillGlow(8f, 0f, 22f, opacity: 0.6f);
        using (pen.PushTransform(0f, 0f, rotation: 0f, scaleX: 1f, scaleY: pulsatingScale))
            pen.DrawShape(beam, coreScale: 0.62f);
    }

    /// <summary>Draws a galloping horse of fire or water.</summary>
    public static void DrawHorse(EffectPen pen, Effect effect, float progress)
    {
        const string tail = "-14,-1 -28,-9! -22,1! -29,4! -16,6";
        const string body = "-15,7 -17,-2 -8,-5 4,-4 9,-12 15,-19 19,-24! 21,-19! 29,-11 27,-7! 20,-9 17,0 15,7 6,9 -8,9";
        const string mane = "17,-22! 9,-20! 10,-16! 3,-14! 5,-10! -2,-8! 2,-3 9,-6 14,-15";

        float leap = MathF.Sin(MathF.Tau * progress);
        pen.FillGlow(0f, 0f, 31f, opacity: 0.5f);
        using (pen.PushTransform(0f, -2f * leap, rotation: -5f * leap, scale: 0.92f))
        {
            DrawHorseTrail(pen, progress);
            DrawHorseLegs(pen, progress);
            pen.DrawShape(tail, coreScale: 0.4f);
            pen.DrawShape(body, coreScale: 0f);
            pen.DrawShape(mane, coreScale: 0.5f);
            pen.FillCircle(20.4f, -15f, 1.5f, pen.Colors.Edge);
        }
    }

    /// <summary>Draws three balls of fire or water that fall behind the horse and shrink.</summary>
    static void DrawHorseTrail(EffectPen pen, float progress)
    {
        const int ballCount = 3;
        for (int i = 0; i < ballCount; i++)
        {
            float ballProgress = ShiftAndRepeat(progress, i / (float)ballCount);
            float x = -16f - ballProgress * 12f;
            float y = 2f + MathF.Sin(i * 2.4f) * 7f;
            float radius = 4.6f * (1f - ballProgress);
            pen.DrawBall(x, y, radius);
        }
    }

    /// <summary>Draws four legs that swing to and fro. The outer two swing together, and the inner two against them.</summary>
    static void DrawHorseLegs(EffectPen pen, float progress)
    {
        const string leg = "-2.6,-3 2.6,-3 2,5 3.4,14! -1.6,14! -1.6,5";

        float angle = 36f * MathF.Cos(MathF.Tau * progress);
        foreach ((float hipX, float rotation) in new[] { (-10f, angle), (9f, -angle), (-7f, -angle), (12f, angle) })
            using (pen.PushTransform(hipX, 7f, rotation))
                pen.DrawShape(leg, coreScale: 0f);
    }

    /// <summary>Draws a spinning hammer.</summary>
    public static void DrawHammer(EffectPen pen, Effect effect, float progress)
    {
        const string handle = "-2.4,-6! 2.4,-6! 2.4,24! -2.4,24!";
        const string head = "-15,-17! 15,-17! 17,-4! -17,-4!";

        pen.FillGlow(0f, 0f, 29f, opacity: 0.6f);
        using (pen.PushTransform(0f, 0f, rotation: progress * 360f))
        {
            pen.DrawShape(handle, coreScale: 0f);
            pen.DrawShape(head);
        }
    }

    /// <summary>Draws a row of balls that become smaller and swing more towards the end of the tail.</summary>
    static void DrawTail(EffectPen pen, float progress, float headRadius)
    {
        const int count = 7;
        const float ballDistance = 5.6f;
        Span<(float X, float Y, float Radius)> balls = stackalloc (float, float, float)[count];
        for (int i = 0; i < count; i++)
        {
            // The smallest ball is drawn first, so that the head lies on top.
            int ballsFromHead = count - 1 - i;
            float swingWidth = 0.5f + ballsFromHead * 0.55f;
            float x = 8f - ballsFromHead * ballDistance;
            float y = SwingTwice(progress, phase: ballsFromHead * 1.1f) * swingWidth;
            float radius = headRadius * (1f - ballsFromHead * 0.135f);
            balls[i] = (x, y, radius);
        }
        pen.DrawBalls(balls);
    }

    /// <summary>Draws four small balls that fly away from an orb to the left, one after the other, and shrink.</summary>
    static void DrawSparks(EffectPen pen, float progress)
    {
        const int count = 4;
        for (int i = 0; i < count; i++)
        {
            float sparkProgress = ShiftAndRepeat(progress * 2f, i / (float)count);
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
