using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The yard of the guild's castle at dusk, 700 x 356: a wall with banners above, and free ground round a fire for the members.</summary>
static class GuildYard
{
    public const float Width = 700f, Height = 356f;

    /// <summary>The middle of the fire's foot.</summary>
    static readonly SKPoint fire = new(350, 246);

    static readonly SKColor stone = Color.FromHex("9C93AC"), stoneShade = Color.FromHex("5E5674"), ground = Color.FromHex("A98C74"), groundShade = Color.FromHex("5C4650"), flame = Color.FromHex("FFB04A");

    public static void Draw(Pen pen)
    {
        var random = new SeededRandom("guild yard");
        DrawWall(pen, random);
        DrawGround(pen, random);
        foreach (float x in new[] { 60f, 640f })
            DrawLamp(pen, x, 128);
        DrawBarrels(pen, 22, 150);
        DrawBarrels(pen, 676, 152);
        DrawFire(pen);
        pen.FillGradient(new SKRect(0, 250, Width, Height), (0f, Color.FromHex("141824").WithOpacity(0f)), (1f, Color.FromHex("141824").WithOpacity(0.7f)));
    }

    static void DrawWall(Pen pen, SeededRandom random)
    {
        pen.FillGradient(new SKRect(0, 0, Width, 120), (0f, Color.FromHex("4A4468")), (1f, stone));
        for (float y = 4; y < 112; y += 18)
            for (float x = -30 + (int)(y / 18) % 2 * 22; x < Width; x += 44)
                pen.FillBox(x + 1.5f, y + 1.5f, 41, 15, (random.NextBool(0.5f) ? stoneShade : stone.Lighten(0.15f)).WithOpacity(0.3f), 3);
        foreach (float x in new[] { 130f, 250f, 450f, 570f })
            DrawWindow(pen, x, 92);
        DrawGate(pen, 350, 112);
        string[] cloths = ["C65F4D", "4F6CB8"];
        for (int i = 0; i < 6; i++)
            DrawBanner(pen, new[] { 70f, 190f, 292f, 408f, 510f, 630f }[i], 44, Color.FromHex(cloths[i % 2]));
        pen.FillGradient(new SKRect(0, 100, Width, 116), (0f, stoneShade.WithOpacity(0f)), (1f, stoneShade));
    }

    static void DrawWindow(Pen pen, float x, float y)
    {
        using var place = pen.PushTransform(x, y);
        pen.FillGlow(0, -14, 40, 40, Color.FromHex("FFD07A").WithOpacity(0.5f));
        pen.CelShade("M-11 0v-30q0-12 11-12t11 12v30z", Color.FromHex("FFE3A0"), Color.FromHex("E8A04A"), 4, 3);
        pen.Stroke("M0-41v40M-11-20h22", Color.FromHex("6E4728"), 2.4f);
    }

    static void DrawGate(Pen pen, float x, float y)
    {
        using var place = pen.PushTransform(x, y);
        pen.CelShade("M-42 2v-66q0-34 42-34t42 34v66z", stone.Lighten(0.2f), stoneShade, 5, 3);
        pen.Fill("M-30 2v-62q0-26 30-26t30 26v62z", Color.FromHex("2A2140"));
        pen.FillGlow(0, -14, 28, 34, flame.WithOpacity(0.5f));
        pen.Stroke("M-18 2v-80M0 2v-86M18 2v-80M-30-30h60M-30-56h60", Color.FromHex("4A3A44"), 3);
    }

    static void DrawBanner(Pen pen, float x, float y, SKColor cloth)
    {
        using var place = pen.PushTransform(x, y);
        pen.FillBox(-20, -5, 40, 5, Color.FromHex("8A6A4C"), 2);
        pen.CelShade("M-16 0h32v44l-16 12l-16-12z", cloth, cloth.Darken(0.35f), 4, 2.4f);
        pen.Fill("M0 10L4 20L14 21L6 27L8 37L0 31L-8 37L-6 27L-14 21L-4 20z", Color.FromHex("F3CE7E"));
    }

    static void DrawGround(Pen pen, SeededRandom random)
    {
        pen.FillGradient(new SKRect(0, 114, Width, Height), (0f, ground.Darken(0.25f)), (0.4f, ground), (1f, groundShade));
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
                SKColor slab = random.NextBool(0.5f) ? ground.Lighten(0.22f) : groundShade.Lighten(0.12f);
                pen.FillOval(x, y, 21 + ring * 0.6f, 7.4f + ring * 0.25f, slab.WithOpacity(0.4f));
            }
        }
        for (int i = 0; i < 26; i++)
            using (pen.PushTransform(random.NextFloat(0, Width), random.NextBool(0.5f) ? random.NextFloat(118, 130) : random.NextFloat(310, 336), random.NextFloat(0.5f, 0.9f)))
                LandscapeObjects.DrawGrass(pen, Color.FromHex("6E8A5A"));
        pen.FillGlow(fire.X, fire.Y, 330, 130, flame.WithOpacity(0.5f));
    }

    static void DrawLamp(Pen pen, float x, float y)
    {
        using var place = pen.PushTransform(x, y);
        pen.FillGlow(0, -44, 60, 60, flame.WithOpacity(0.6f));
        pen.FillOval(2, 1, 13, 4, Color.FromHex("14202E").WithOpacity(0.4f));
        pen.CelShade("M-3 0v-36h6v36z", Color.FromHex("8A6A4C"), Color.FromHex("4A3A44"), 2, 2.4f);
        pen.CelShade("M-9-36h18l3-20h-24z", Color.FromHex("FFE08A"), Color.FromHex("E89A3A"), 4, 2.6f);
        pen.CelShade("M-14-56L0-66L14-56z", Color.FromHex("7A7488"), Color.FromHex("4A465A"), 2, 2.2f);
    }

    static void DrawBarrels(Pen pen, float x, float y)
    {
        foreach (var (dx, dy, scale) in new[] { (-10f, -10f, 0.9f), (12f, 0f, 1f) })
            using (pen.PushTransform(x + dx, y + dy, scale))
            {
                pen.FillOval(2, 1, 16, 5, Color.FromHex("14202E").WithOpacity(0.4f));
                pen.CelShade("M-11 0Q-16-15-11-30h22Q16-15 11 0Q0 4-11 0z", Color.FromHex("B98352"), Color.FromHex("6E4728"), 4, 2.6f);
                pen.Stroke("M-13-8Q0-4 13-8M-13-22Q0-18 13-22", Color.FromHex("4A465A"), 2.6f);
            }
    }

    static void DrawFire(Pen pen)
    {
        using var place = pen.PushTransform(fire.X, fire.Y);
        pen.FillOval(0, 4, 62, 20, Color.FromHex("14202E").WithOpacity(0.45f));
        pen.FillOval(0, 0, 54, 18, Color.Ink);
        pen.FillOval(0, -1, 51, 15.5f, stoneShade);
        pen.FillOval(0, -2, 40, 11, Color.FromHex("3A2030"));
        for (int i = 0; i < 14; i++)
        {
            float angle = i * MathF.Tau / 14f;
            using (pen.PushTransform(46 * MathF.Cos(angle), 13.5f * MathF.Sin(angle)))
                pen.CelShade("M-9 4Q-10-7 0-8T9 4Q0 8-9 4z", stone.Lighten(0.15f), stoneShade, 3, 2.2f);
        }
        pen.CelShade("M-26 2L22-14l4 6L-20 9zM26 2L-22-14l-4 6L20 9z", Color.FromHex("A87648"), Color.FromHex("5E3E28"), 3, 2.4f);
        pen.FillGlow(0, -26, 74, 74, flame.WithOpacity(0.75f));
        pen.Fill("M-24-2Q-30-28-12-46Q-12-34-5-32Q-8-56 8-74Q6-52 16-44Q18-50 17-56Q32-32 24-4Q0 8-24-2z", Color.FromHex("F0702E"));
        pen.Fill("M-17-2Q-21-20-9-34Q-7-24-2-22Q-4-42 6-54Q6-38 13-30Q22-16 16-2Q0 6-17-2z", Color.FromHex("FFB43E"));
        pen.Fill("M-9-1Q-11-14-2-24Q1-32 3-34Q4-22 8-16Q12-8 8-1Q0 4-9-1z", Color.FromHex("FFF0A8"));
    }
}
