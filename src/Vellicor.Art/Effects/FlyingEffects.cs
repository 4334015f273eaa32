using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Draws effects that fly, such as arrows and fireballs. They fly to the right.</summary>
static class FlyingEffects
{
    /// <summary>Radians of two full swings. Whatever swings in a flying effect does so twice from its first frame to its last.</summary>
    const float TwoSwings = MathF.Tau * 2f;

    static readonly SKColor rockOutline = Color.FromHex("2A1A1E"), rockColor = Color.FromHex("6B4A3E");
    static readonly SKColor skullOutline = Color.FromHex("2A1A3A"), boneColor = Color.FromHex("F2E7D0");

    /// <summary>A ball with a tail and sparks.</summary>
    public static void DrawOrb(EffectPen pen, Effect effect, float progress)
    {
        pen.FillGlow(6f, 0f, 25f, opacity: 0.7f);
        DrawTail(pen, progress, headRadius: 11f);
        DrawSparks(pen, progress);
    }

    /// <summary>A spinning rock with a burning tail.</summary>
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

    /// <summary>A skull with glowing eyes and a tail.</summary>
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

    /// <summary>A spinning bomb with a burning fuse.</summary>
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

    /// <summary>An arrow, a bolt or a spear with three lines of air behind it.</summary>
    public static void DrawDart(EffectPen pen, Effect effect, float progress)
    {
        pen.FillGlow(12f, 0f, 17f, opacity: 0.5f);
        for (int i = 0; i < 3; i++)
        {
            bool isMiddle = i == 1;
            float length = 14f + 6f * MathF.Sin(TwoSwings * progress + i * 2f);
            SKPath line = Paths.CreateBox(-8f - length, (i - 1) * 4.4f - 1f, length + 8f, 2f, radius: 1f);
            pen.Fill(line, pen.Colors.Body.WithOpacity(isMiddle ? 0.66f : 0.4f));
        }
        DrawArrow(pen, opacity: 1f);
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

    /// <summary>A beam of light whose width pulsates.</summary>
    public static void DrawLaser(EffectPen pen, Effect effect, float progress)
    {
        const string beam = "-28,0! -6,-3.4 16,-4.4 27,0 16,4.4 -6,3.4";

        float width = 1f + 0.15f * MathF.Sin(TwoSwings * progress);
        pen.FillGlow(8f, 0f, 22f, opacity: 0.6f);
        using (pen.PushTransform(0f, 0f, rotation: 0f, scaleX: 1f, scaleY: width))
            pen.DrawShape(beam, coreScale: 0.62f);
    }

    /// <summary>A galloping horse of fire or water.</summary>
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

    /// <summary>Three balls of fire or water that fall behind the horse and shrink.</summary>
    static void DrawHorseTrail(EffectPen pen, float progress)
    {
        for (int i = 0; i < 3; i++)
        {
            float ballProgress = (progress + i / 3f) % 1f;
            pen.DrawBalls([(-16f - ballProgress * 12f, 2f + MathF.Sin(i * 2.4f) * 7f, 4.6f * (1f - ballProgress))]);
        }
    }

    static void DrawHorseLegs(EffectPen pen, float progress)
    {
        const string leg = "-2.6,-3 2.6,-3 2,5 3.4,14! -1.6,14! -1.6,5";

        float stride = 9f * MathF.Cos(MathF.Tau * progress);
        foreach ((float x, float legStride) in new[] { (-10f, -stride), (9f, stride), (-7f, stride), (12f, -stride) })
            using (pen.PushTransform(x, 7f, rotation: -legStride * 4f))
                pen.DrawShape(leg, coreScale: 0f);
    }

    /// <summary>A spinning hammer.</summary>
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

    /// <summary>A row of balls that become smaller and swing more towards the end of the tail.</summary>
    static void DrawTail(EffectPen pen, float progress, float headRadius)
    {
        const int count = 7;
        Span<(float, float, float)> balls = stackalloc (float, float, float)[count];
        for (int i = 0; i < count; i++)
        {
            // The smallest ball is drawn first, so that the head lies on top.
            int ballsFromHead = count - 1 - i;
            float x = 8f - ballsFromHead * 5.6f;
            float y = MathF.Sin(TwoSwings * progress + ballsFromHead * 1.1f) * (0.5f + ballsFromHead * 0.55f);
            balls[i] = (x, y, headRadius * (1f - ballsFromHead * 0.135f));
        }
        pen.DrawBalls(balls);
    }

    static void DrawSparks(EffectPen pen, float progress)
    {
        const int count = 4;
        for (int i = 0; i < count; i++)
        {
            float sparkProgress = (progress * 2f + i * 0.25f) % 1f;
            float y = MathF.Sin(i * 2.4f + MathF.Tau * progress) * 8f;
            pen.DrawBalls([(-4f - sparkProgress * 24f, y, 2.6f * (1f - sparkProgress))]);
        }
    }
}
