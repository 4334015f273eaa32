using SkiaSharp;

namespace Vellicor.Art;

/// <summary>What closes the view: hills, sea, walls. Drawn for one window of the strip, from its left edge.</summary>
static class BackdropPainter
{
    public static void Draw(Pen pen, BattleStrip strip, Scenery scenery, float left)
    {
        pen.FillGradient(new SKRect(left, 0f, left + BattleStrip.Width, 300f), (0f, scenery.SkyColors[0]), (0.55f, scenery.SkyColors[1]), (0.92f, scenery.SkyColors[2]));
        pen.FillGlow(left + 430f, 172f, 210f, 210f, scenery.LightColor.WithOpacity(scenery.RayOpacity * 1.4f));
        if (scenery.Backdrop is not (Backdrop.Hall or Backdrop.Cave or Backdrop.Mine))
            DrawSkyObjects(pen, strip, scenery, left);
        switch (scenery.Backdrop)
        {
            case Backdrop.Hills: DrawHills(pen, strip, scenery, left); break;
            case Backdrop.Sea: DrawSea(pen, strip, scenery, left); break;
            case Backdrop.Hall: DrawHall(pen, scenery, left); break;
            case Backdrop.Cave: DrawCave(pen, strip, scenery, left); break;
            case Backdrop.Mine: DrawCave(pen, strip, scenery, left); DrawMineFrames(pen, scenery, left); break;
            case Backdrop.Arena: DrawArena(pen, scenery, left); break;
            case Backdrop.Fortress: DrawHills(pen, strip, scenery, left); DrawFortress(pen, scenery, left); break;
        }
    }

    /// <summary>Clouds by day, stars and a moon by night.</summary>
    static void DrawSkyObjects(Pen pen, BattleStrip strip, Scenery scenery, float left)
    {
        float gap = scenery.IsNight ? 24f : 180f;
        int count = (int)(strip.Length / gap);
        for (int i = (int)(left / gap) - 2; i <= (left + BattleStrip.Width) / gap + 2; i++)
        {
            var random = new SeededRandom($"{strip.NamePattern} sky {(i + count) % count}");
            float x = i * gap + random.NextFloat(0f, gap), y = random.NextFloat(66f, 165f);
            if (scenery.IsNight)
                pen.FillOval(x, y, random.NextFloat(0.8f, 2f), random.NextFloat(0.8f, 2f), Color.White.WithOpacity(0.7f));
            else
                using (pen.PushTransform(x, y, random.NextFloat(0.5f, 1f)))
                    pen.Fill("M-70 8Q-72-6-52-8Q-46-24-26-20Q-12-40 12-28Q32-34 38-16Q64-18 70 0Q72 8 62 8z", Color.Mix(scenery.SkyColors[2], Color.White, 0.5f).WithOpacity(0.5f));
        }
        if (!scenery.IsNight)
            return;
        pen.FillGlow(left + 250f, 120f, 70f, 70f, scenery.LightColor.WithOpacity(0.5f));
        pen.FillOval(left + 250f, 120f, 24f, 24f, scenery.LightColor.Lighten(0.5f));
        pen.FillOval(left + 244f, 114f, 6f, 5f, scenery.SkyColors[1].WithOpacity(0.25f));
        pen.FillOval(left + 258f, 128f, 4f, 3.4f, scenery.SkyColors[1].WithOpacity(0.25f));
    }

    static void DrawHills(Pen pen, BattleStrip strip, Scenery scenery, float left)
    {
        DrawRidge(pen, strip, scenery.BackdropColors[0], scenery.LightColor, left, 184f, 32f, 330f, 1);
        DrawRidge(pen, strip, scenery.BackdropColors[1], scenery.LightColor, left, 222f, 20f, 210f, 2);
    }

    static void DrawRidge(Pen pen, BattleStrip strip, SKColor color, SKColor haze, float left, float height, float rise, float size, int seed)
    {
        var outline = new SKPathBuilder();
        outline.MoveTo(left - 20f, 330f);
        for (float x = left - 20f; x <= left + BattleStrip.Width + 20f; x += 10f)
            outline.LineTo(x, height - rise * strip.GetWave(x, size, seed));
        outline.LineTo(left + BattleStrip.Width + 20f, 330f);
        outline.Close();
        using SKPath path = outline.Detach();
        using SKShader shader = Pen.CreateVerticalGradient(height - rise, 300f, (0f, color), (1f, Color.Mix(color, haze, 0.4f)));
        pen.Fill(path, shader);
    }

    static void DrawSea(Pen pen, BattleStrip strip, Scenery scenery, float left)
    {
        DrawRidge(pen, strip, Color.Mix(scenery.BackdropColors[0], scenery.SkyColors[2], 0.4f), scenery.LightColor, left, 214f, 20f, 300f, 3);
        pen.FillGradient(new SKRect(left, 214f, left + BattleStrip.Width, 300f), (0f, scenery.BackdropColors[0]), (1f, scenery.BackdropColors[1]));
        for (int i = 0; i < 36; i++)
        {
            float y = 218f + i * 37 % 72, x = left + i * 197 % 700;
            pen.FillBox(x, y, 10f + (y - 214f) * 0.4f, 2f, scenery.LightColor.WithOpacity(0.5f), 1f);
        }
        pen.FillBox(left, 284f, BattleStrip.Width, 5f, Color.White.WithOpacity(0.8f), 2f);
    }

    /// <summary>Six arches to a picture, with torches between them.</summary>
    static void DrawHall(Pen pen, Scenery scenery, float left)
    {
        pen.FillGradient(new SKRect(left, 60f, left + BattleStrip.Width, 300f), (0f, scenery.BackdropColors[0].Darken(0.3f)), (0.5f, scenery.BackdropColors[0]), (1f, scenery.BackdropColors[1]));
        for (float y = 84f; y < 290f; y += 24f)
            for (float x = left - 60f + (int)(y / 24f) % 2 * 30f; x < left + BattleStrip.Width + 60f; x += 60f)
                pen.FillBox(x + 1.5f, y + 1.5f, 57f, 21f, scenery.BackdropColors[1].WithOpacity(0.16f), 3f);
        for (int i = -1; i <= 6; i++)
            using (pen.PushTransform(left + 60f + 120f * i, 296f))
            {
                pen.Fill("M-42 0v-108Q-42-158 0-160T42-108V0z", scenery.BackdropColors[1].Lighten(0.12f));
                pen.Fill("M-33 0v-106Q-33-148 0-150T33-106V0z", scenery.SkyColors[0].Darken(0.25f));
                pen.FillGlow(0, -40, 40, 70, scenery.LightColor.WithOpacity(0.3f));
            }
        for (int i = 0; i <= 6; i++)
            using (pen.PushTransform(left + 120f * i, 298f))
            {
                pen.Fill("M-15 0v-216h30V0z", scenery.BackdropColors[1]);
                pen.Fill("M-15 0v-216h10V0z", scenery.BackdropColors[1].Lighten(0.2f));
                pen.Fill("M-22 2v-16h44v16zM-21-190h42v12h-42z", scenery.BackdropColors[1].Lighten(0.28f));
                if (scenery.FireColor.Alpha == 0)
                    continue;
                pen.FillGlow(0, -118, 62, 62, scenery.FireColor.WithOpacity(0.55f));
                pen.Fill("M-8-96h16l-4 14h-8z", Color.FromHex("4A3A44"));
                pen.Fill("M-9-98Q-10-114 0-130Q11-114 9-98Q0-92-9-98z", scenery.FireColor);
                pen.Fill("M-4-98Q-5-108 0-116Q6-108 4-98z", scenery.FireColor.Lighten(0.75f));
            }
    }

    /// <summary>Rock behind and teeth of rock above, the nearer ones darker.</summary>
    static void DrawCave(Pen pen, BattleStrip strip, Scenery scenery, float left)
    {
        DrawRidge(pen, strip, scenery.BackdropColors[0], scenery.LightColor, left, 150f, 34f, 260f, 1);
        DrawRidge(pen, strip, scenery.BackdropColors[1], scenery.LightColor, left, 222f, 22f, 170f, 2);
        const float gap = 36f;
        int count = (int)(strip.Length / gap);
        foreach (var (layer, least, most) in new[] { (0.5f, 1.2f, 2.3f), (0.2f, 1f, 1.5f) })
            for (int i = (int)(left / gap) - 2; i <= (left + BattleStrip.Width) / gap + 2; i++)
            {
                var random = new SeededRandom($"{strip.NamePattern} tooth {layer} {(i + count) % count}");
                using (pen.PushTransform((i + layer) * gap, 88f, random.NextFloat(least, most)))
                    pen.Fill("M-34-90H34V-16Q12-10 4 30Q0 38-4 30Q-10-8-34-16z", Color.Mix(scenery.SkyColors[0], scenery.BackdropColors[0], layer));
            }
    }

    /// <summary>Posts and beams that carry the rock, three frames to a picture, with lanterns.</summary>
    static void DrawMineFrames(Pen pen, Scenery scenery, float left)
    {
        SKColor wood = Color.Mix(Color.FromHex("A87648"), scenery.BackdropColors[1], 0.3f), shade = Color.Mix(Color.FromHex("5E3E28"), scenery.BackdropColors[1], 0.3f);
        pen.FillBox(left - 10f, 84f, BattleStrip.Width + 20f, 20f, shade);
        pen.FillBox(left - 10f, 84f, BattleStrip.Width + 20f, 13f, wood);
        for (int i = 0; i < 3; i++)
            using (pen.PushTransform(left + 120f + 240f * i, 300f))
            {
                pen.Fill("M-11 0V-200H11V0zM11-160L44-198H28L11-178zM-11-160L-44-198H-28L-11-178z", shade);
                pen.Fill("M-11 0V-200H3V0z", wood);
                pen.FillGlow(0, -132, 74, 74, scenery.LightColor.WithOpacity(0.6f));
                pen.Fill("M-2-160H2V-144H-2zM-10-146H10L12-118H-12z", Color.FromHex("4A3A44"));
                pen.Fill("M-7-142H7L8-122H-8z", scenery.LightColor.Lighten(0.4f));
            }
    }

    /// <summary>Rows of spectators under banners.</summary>
    static void DrawArena(Pen pen, Scenery scenery, float left)
    {
        string[] coats = ["C65F4D", "5B78C0", "D9A24A", "6BA06A", "9A6CC0", "D8CDB2"], hair = ["5A3826", "2E2A3C", "C98A3E", "8E3E2E", "B8B4C4"];
        for (int row = 0; row < 4; row++)
        {
            float y = 138f + 35f * row;
            pen.FillGradient(new SKRect(left, y - 6f, left + BattleStrip.Width, y + 40f), (0f, scenery.BackdropColors[0].Lighten(0.05f * row)), (1f, scenery.BackdropColors[1]));
            for (int i = 0; i <= 30; i++)
            {
                var random = new SeededRandom($"crowd {row} {i % 30}");
                float x = left + 24f * i + (i % 30 == 0 ? 0f : random.NextFloat(-3f, 3f));
                SKColor coat = Color.Mix(Color.FromHex(coats[random.NextInt(coats.Length)]), scenery.BackdropColors[1], 0.4f);
                pen.FillOval(x, y + 14f, 10.5f, 12f, coat.Darken(0.2f));
                pen.FillOval(x, y, 7.4f, 7.8f, Color.Mix(Color.FromHex("F4C8A0"), scenery.BackdropColors[1], 0.2f));
                using (pen.PushTransform(x, y))
                    pen.Fill("M-8.4 1Q-9-9 0-9T8.4 1Q5-4-1-3.4T-8.4 1z", Color.Mix(Color.FromHex(hair[random.NextInt(hair.Length)]), scenery.BackdropColors[1], 0.25f));
            }
        }
        pen.FillGradient(new SKRect(left, 264f, left + BattleStrip.Width, 300f), (0f, scenery.BackdropColors[1].Lighten(0.35f)), (1f, scenery.BackdropColors[1]));
        pen.FillBox(left, 262f, BattleStrip.Width, 6f, scenery.BackdropColors[1].Lighten(0.55f));
        for (int i = 0; i < 6; i++)
            DrawBanner(pen, left + 60f + 120f * i, 84f, i % 2 == 0 ? "C65F4D" : "4F6CB8", scenery.LightColor);
    }

    /// <summary>A castle wall on the hill, with towers and flags.</summary>
    static void DrawFortress(Pen pen, Scenery scenery, float left)
    {
        SKColor stone = Color.Mix(Color.FromHex("A8B0C4"), scenery.BackdropColors[1], 0.35f), shade = stone.Darken(0.3f);
        pen.FillGradient(new SKRect(left, 196f, left + BattleStrip.Width, 300f), (0f, stone), (1f, shade));
        for (float x = left; x < left + BattleStrip.Width; x += 24f)
            pen.FillBox(x, 184f, 14f, 14f, stone);
        for (int i = 0; i <= 3; i++)
            using (pen.PushTransform(left + 240f * i, 300f))
            {
                pen.Fill("M-34 0v-168h68V0z", stone.Lighten(0.12f));
                pen.Fill("M8 0v-168h26V0z", shade.WithOpacity(0.5f));
                pen.Fill("M-40-166v-22h16v8h10v-8h28v8h10v-8h16v22z", stone.Lighten(0.2f));
                pen.Fill("M-7-104v-18q0-8 7-8t7 8v18z", scenery.FireColor.Alpha > 0 ? scenery.FireColor : shade.Darken(0.3f));
            }
        for (int i = 0; i < 3; i++)
            DrawBanner(pen, left + 120f + 240f * i, 204f, i % 2 == 0 ? "C65F4D" : "4F6CB8", scenery.LightColor);
    }

    static void DrawBanner(Pen pen, float x, float y, string color, SKColor light)
    {
        using var place = pen.PushTransform(x, y);
        SKColor cloth = Color.Mix(Color.FromHex(color), light, 0.15f);
        pen.FillBox(-19f, -4f, 38f, 5f, Color.FromHex("8A6A4C"), 2f);
        pen.Fill("M-16 0h32v48l-16 12l-16-12z", cloth.Darken(0.25f));
        pen.Fill("M-16 0h26v46l-12 8l-14-8z", cloth);
        pen.Fill("M0 12L4 22L14 23L6 29L8 39L0 33L-8 39L-6 29L-14 23L-4 22z", Color.FromHex("F3CE7E"));
    }
}
