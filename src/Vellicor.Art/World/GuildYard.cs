using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The yard of the guild's castle at dusk, 700 x 356: a wall with banners above, and free ground round a fire for the members.</summary>
static class GuildYard
{
    public const float Width = 700f, Height = 356f;

    /// <summary>The middle of the fire's foot.</summary>
    static readonly SKPoint fire = new(350, 246);

    static readonly SKColor stone = Color.Of("9C93AC"), stoneShade = Color.Of("5E5674"), ground = Color.Of("A98C74"), groundShade = Color.Of("5C4650"), flame = Color.Of("FFB04A");

    public static void Draw(Pen pen)
    {
        var dice = new Dice("guild yard");
        Wall(pen, dice);
        Ground(pen, dice);
        foreach (float x in new[] { 60f, 640f })
            Lamp(pen, x, 128);
        Barrels(pen, 22, 150);
        Barrels(pen, 676, 152);
        Fire(pen);
        pen.Fade(new SKRect(0, 250, Width, Height), (0f, Color.Of("141824").WithOpacity(0f)), (1f, Color.Of("141824").WithOpacity(0.7f)));
    }

    static void Wall(Pen pen, Dice dice)
    {
        pen.Fade(new SKRect(0, 0, Width, 120), (0f, Color.Of("4A4468")), (1f, stone));
        for (float y = 4; y < 112; y += 18)
            for (float x = -30 + (int)(y / 18) % 2 * 22; x < Width; x += 44)
                pen.Box(x + 1.5f, y + 1.5f, 41, 15, (dice.Chance(0.5f) ? stoneShade : stone.Lighter(0.15f)).WithOpacity(0.3f), 3);
        foreach (float x in new[] { 130f, 250f, 450f, 570f })
            Window(pen, x, 92);
        Gate(pen, 350, 112);
        string[] cloths = ["C65F4D", "4F6CB8"];
        for (int i = 0; i < 6; i++)
            Banner(pen, new[] { 70f, 190f, 292f, 408f, 510f, 630f }[i], 44, Color.Of(cloths[i % 2]));
        pen.Fade(new SKRect(0, 100, Width, 116), (0f, stoneShade.WithOpacity(0f)), (1f, stoneShade));
    }

    static void Window(Pen pen, float x, float y)
    {
        using var place = pen.PushTransform(x, y);
        pen.Glow(0, -14, 40, 40, Color.Of("FFD07A").WithOpacity(0.5f));
        pen.CelShade("M-11 0v-30q0-12 11-12t11 12v30z", Color.Of("FFE3A0"), Color.Of("E8A04A"), 4, 3);
        pen.Line("M0-41v40M-11-20h22", Color.Of("6E4728"), 2.4f);
    }

    static void Gate(Pen pen, float x, float y)
    {
        using var place = pen.PushTransform(x, y);
        pen.CelShade("M-42 2v-66q0-34 42-34t42 34v66z", stone.Lighter(0.2f), stoneShade, 5, 3);
        pen.Fill("M-30 2v-62q0-26 30-26t30 26v62z", Color.Of("2A2140"));
        pen.Glow(0, -14, 28, 34, flame.WithOpacity(0.5f));
        pen.Line("M-18 2v-80M0 2v-86M18 2v-80M-30-30h60M-30-56h60", Color.Of("4A3A44"), 3);
    }

    static void Banner(Pen pen, float x, float y, SKColor cloth)
    {
        using var place = pen.PushTransform(x, y);
        pen.Box(-20, -5, 40, 5, Color.Of("8A6A4C"), 2);
        pen.CelShade("M-16 0h32v44l-16 12l-16-12z", cloth, cloth.Darker(0.35f), 4, 2.4f);
        pen.Fill("M0 10L4 20L14 21L6 27L8 37L0 31L-8 37L-6 27L-14 21L-4 20z", Color.Of("F3CE7E"));
    }

    static void Ground(Pen pen, Dice dice)
    {
        pen.Fade(new SKRect(0, 114, Width, Height), (0f, ground.Darker(0.25f)), (0.4f, ground), (1f, groundShade));
        // Rings of flagstones, flat as the ground is seen.
        for (int ring = 0; ring < 8; ring++)
        {
            float across = 66 + 52 * ring, down = across * 0.34f;
            int count = 10 + 5 * ring;
            for (int i = 0; i < count; i++)
            {
                float angle = (i + ring * 0.5f) * MathF.Tau / count;
                float x = fire.X + across * MathF.Cos(angle), y = fire.Y + down * MathF.Sin(angle);
                if (y < 122)
                    continue;
                SKColor slab = dice.Chance(0.5f) ? ground.Lighter(0.22f) : groundShade.Lighter(0.12f);
                pen.Oval(x, y, 21 + ring * 0.6f, 7.4f + ring * 0.25f, slab.WithOpacity(0.4f));
            }
        }
        for (int i = 0; i < 26; i++)
            using (pen.PushTransform(dice.Between(0, Width), dice.Chance(0.5f) ? dice.Between(118, 130) : dice.Between(310, 336), dice.Between(0.5f, 0.9f)))
                Plants.Tuft(pen, Color.Of("6E8A5A"));
        pen.Glow(fire.X, fire.Y, 330, 130, flame.WithOpacity(0.5f));
    }

    static void Lamp(Pen pen, float x, float y)
    {
        using var place = pen.PushTransform(x, y);
        pen.Glow(0, -44, 60, 60, flame.WithOpacity(0.6f));
        pen.Oval(2, 1, 13, 4, Color.Of("14202E").WithOpacity(0.4f));
        pen.CelShade("M-3 0v-36h6v36z", Color.Of("8A6A4C"), Color.Of("4A3A44"), 2, 2.4f);
        pen.CelShade("M-9-36h18l3-20h-24z", Color.Of("FFE08A"), Color.Of("E89A3A"), 4, 2.6f);
        pen.CelShade("M-14-56L0-66L14-56z", Color.Of("7A7488"), Color.Of("4A465A"), 2, 2.2f);
    }

    static void Barrels(Pen pen, float x, float y)
    {
        foreach (var (dx, dy, scale) in new[] { (-10f, -10f, 0.9f), (12f, 0f, 1f) })
            using (pen.PushTransform(x + dx, y + dy, scale))
            {
                pen.Oval(2, 1, 16, 5, Color.Of("14202E").WithOpacity(0.4f));
                pen.CelShade("M-11 0Q-16-15-11-30h22Q16-15 11 0Q0 4-11 0z", Color.Of("B98352"), Color.Of("6E4728"), 4, 2.6f);
                pen.Line("M-13-8Q0-4 13-8M-13-22Q0-18 13-22", Color.Of("4A465A"), 2.6f);
            }
    }

    static void Fire(Pen pen)
    {
        using var place = pen.PushTransform(fire.X, fire.Y);
        pen.Oval(0, 4, 62, 20, Color.Of("14202E").WithOpacity(0.45f));
        pen.Oval(0, 0, 54, 18, Color.Ink);
        pen.Oval(0, -1, 51, 15.5f, stoneShade);
        pen.Oval(0, -2, 40, 11, Color.Of("3A2030"));
        for (int i = 0; i < 14; i++)
        {
            float angle = i * MathF.Tau / 14f;
            using (pen.PushTransform(46 * MathF.Cos(angle), 13.5f * MathF.Sin(angle)))
                pen.CelShade("M-9 4Q-10-7 0-8T9 4Q0 8-9 4z", stone.Lighter(0.15f), stoneShade, 3, 2.2f);
        }
        pen.CelShade("M-26 2L22-14l4 6L-20 9zM26 2L-22-14l-4 6L20 9z", Color.Of("A87648"), Color.Of("5E3E28"), 3, 2.4f);
        pen.Glow(0, -26, 74, 74, flame.WithOpacity(0.75f));
        pen.Fill("M-24-2Q-30-28-12-46Q-12-34-5-32Q-8-56 8-74Q6-52 16-44Q18-50 17-56Q32-32 24-4Q0 8-24-2z", Color.Of("F0702E"));
        pen.Fill("M-17-2Q-21-20-9-34Q-7-24-2-22Q-4-42 6-54Q6-38 13-30Q22-16 16-2Q0 6-17-2z", Color.Of("FFB43E"));
        pen.Fill("M-9-1Q-11-14-2-24Q1-32 3-34Q4-22 8-16Q12-8 8-1Q0 4-9-1z", Color.Of("FFF0A8"));
    }
}
