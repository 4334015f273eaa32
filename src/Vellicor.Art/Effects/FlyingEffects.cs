namespace Vellicor.Art;

/// <summary>What flies, drawn on its way to the right with its trail behind it.</summary>
static class FlyingEffects
{
    /// <summary>A ball with a tail.</summary>
    public static void DrawOrb(EffectPen pen, Effect effect, float time)
    {
        pen.FillGlow(6f, 0f, 25f, 0.7f);
        DrawTail(pen, time, 11f);
        DrawSparks(pen, time);
    }

    /// <summary>A burning rock.</summary>
    public static void DrawRock(EffectPen pen, Effect effect, float time)
    {
        pen.FillGlow(6f, 0f, 25f, 0.7f);
        DrawTail(pen, time, 12.5f);
        using (pen.PushTransform(9f, 0f, time * 360f, 1.25f, 1.25f))
        {
            pen.Fill(Paths.GetClosedPath("-8,-3! -3,-8! 5,-7! 9,0! 5,7! -3,8! -8,4!"), Color.FromHex("2A1A1E"));
            pen.Fill(Paths.GetClosedPath("-6.4,-2.4! -2.4,-6.4! 4,-5.6! 7.2,0! 4,5.6! -2.4,6.4! -6.4,3.2!"), Color.FromHex("6B4A3E"));
            pen.FillDisc(-1f, -2f, 1.8f, Color.FromHex("2A1A1E"));
            pen.FillDisc(3f, 2.4f, 1.4f, Color.FromHex("2A1A1E"));
        }
    }

    /// <summary>A flying skull.</summary>
    public static void DrawSkull(EffectPen pen, Effect effect, float time)
    {
        pen.FillGlow(6f, 0f, 25f, 0.7f);
        DrawTail(pen, time, 11f);
        using (pen.PushTransform(9f, 0f, 0f, 1.1f, 1.1f))
        {
            pen.Fill(Paths.GetClosedPath("-9,0 -7,-8 0,-11 7,-8 9,-1 7,4! 7,9! -5,9! -6,5!"), Color.FromHex("2A1A3A"));
            pen.Fill(Paths.GetClosedPath("-7.6,0 -6,-7 0,-9.6 6,-7 7.6,-1 5.6,3! 5.6,7.6! -3.8,7.6! -4.6,4!"), Color.FromHex("F2E7D0"));
            pen.FillOval(-1f, -1f, 2.1f, 2.7f, Color.FromHex("2A1A3A"));
            pen.FillOval(4.4f, -1f, 1.7f, 2.5f, Color.FromHex("2A1A3A"));
            pen.FillDisc(-0.6f, -0.8f, 0.9f, pen.Colors.Core);
            pen.FillDisc(4.6f, -0.8f, 0.8f, pen.Colors.Core);
        }
    }

    /// <summary>A bomb with a burning fuse.</summary>
    public static void DrawBomb(EffectPen pen, Effect effect, float time)
    {
        using (pen.PushTransform(2f, 0f, time * 360f))
        {
            pen.FillDisc(0f, 0f, 13.6f, Color.FromHex("171320"));
            pen.FillDisc(0f, 0f, 12f, Color.FromHex("44405A"));
            pen.FillDisc(-4f, -4f, 3.4f, Color.FromHex("8C8EA0"));
            using (pen.PushTransform(11f, -11f))
            {
                pen.FillGlow(0f, 0f, 12f, 0.9f);
                pen.DrawShape(Symbols.Glint);
            }
        }
    }

    public static void DrawDart(EffectPen pen, Effect effect, float time)
    {
        pen.FillGlow(12f, 0f, 17f, 0.5f);
        for (int i = 0; i < 3; i++)
        {
            float length = 14f + 6f * MathF.Sin(MathF.Tau * 2f * time + i * 2f);
            pen.Fill(Paths.CreateBox(-8f - length, (i - 1) * 4.4f - 1f, length + 8f, 2f, 1f), pen.Colors.Body.WithOpacity(i == 1 ? 0.66f : 0.4f));
        }
        DrawArrow(pen, 1f);
    }

    public static void DrawArrow(EffectPen pen, float strength)
    {
        pen.DrawShape("-12,-1.6! 14,-1.6! 14,1.6! -12,1.6!", strength, core: 0f);
        pen.DrawShape("12,-6! 27,0! 12,6! 15,0!", strength);
        pen.DrawShape("-16,-5! -7,-5! -3,0! -7,5! -16,5! -12,0!", strength);
    }

    /// <summary>A beam of light.</summary>
    public static void DrawLaser(EffectPen pen, Effect effect, float time)
    {
        float beat = 1f + 0.15f * MathF.Sin(MathF.Tau * 2f * time);
        pen.FillGlow(8f, 0f, 22f, 0.6f);
        using (pen.PushTransform(0f, 0f, 0f, 1f, beat))
            pen.DrawShape("-28,0! -6,-3.4 16,-4.4 27,0 16,4.4 -6,3.4", core: 0.62f);
    }

    /// <summary>A horse of fire or water at full gallop.</summary>
    public static void DrawHorse(EffectPen pen, Effect effect, float time)
    {
        float leap = MathF.Sin(MathF.Tau * time), stride = 9f * MathF.Cos(MathF.Tau * time);
        pen.FillGlow(0f, 0f, 31f, 0.5f);
        using (pen.PushTransform(0f, -2f * leap, -5f * leap, 0.92f, 0.92f))
        {
            for (int i = 0; i < 3; i++)
            {
                float way = (time + i / 3f) % 1f;
                pen.DrawBalls([(-16f - way * 12f, 2f + MathF.Sin(i * 2.4f) * 7f, 4.6f * (1f - way))]);
            }
            foreach ((float x, float way) in new[] { (-10f, -stride), (9f, stride), (-7f, stride), (12f, -stride) })
                using (pen.PushTransform(x, 7f, -way * 4f))
                    pen.DrawShape("-2.6,-3 2.6,-3 2,5 3.4,14! -1.6,14! -1.6,5", core: 0f);
            pen.DrawShape("-14,-1 -28,-9! -22,1! -29,4! -16,6", core: 0.4f);
            pen.DrawShape("-15,7 -17,-2 -8,-5 4,-4 9,-12 15,-19 19,-24! 21,-19! 29,-11 27,-7! 20,-9 17,0 15,7 6,9 -8,9", core: 0f);
            pen.DrawShape("17,-22! 9,-20! 10,-16! 3,-14! 5,-10! -2,-8! 2,-3 9,-6 14,-15", core: 0.5f);
            pen.FillDisc(20.4f, -15f, 1.5f, pen.Colors.Edge);
        }
    }

    public static void DrawHammer(EffectPen pen, Effect effect, float time)
    {
        pen.FillGlow(0f, 0f, 29f, 0.6f);
        using (pen.PushTransform(0f, 0f, time * 360f))
        {
            pen.DrawShape("-2.4,-6! 2.4,-6! 2.4,24! -2.4,24!", core: 0f);
            pen.DrawShape("-15,-17! 15,-17! 17,-4! -17,-4!");
        }
    }

    static void DrawTail(EffectPen pen, float time, float head)
    {
        const int count = 7;
        Span<(float, float, float)> balls = stackalloc (float, float, float)[count];
        for (int i = 0; i < count; i++)
        {
            int place = count - 1 - i;    // the smallest first, so that the head lies on top
            balls[i] = (8f - place * 5.6f, MathF.Sin(MathF.Tau * 2f * time + place * 1.1f) * (0.5f + place * 0.55f), head * (1f - place * 0.135f));
        }
        pen.DrawBalls(balls);
    }

    static void DrawSparks(EffectPen pen, float time)
    {
        for (int i = 0; i < 4; i++)
        {
            float way = (time * 2f + i * 0.25f) % 1f;
            pen.DrawBalls([(-4f - way * 24f, MathF.Sin(i * 2.4f + MathF.Tau * time) * 8f, 2.6f * (1f - way))]);
        }
    }
}
