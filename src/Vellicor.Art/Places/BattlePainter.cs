using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// Draws one picture of a strip, 720 x 572. Every shape lies at a place along the whole strip, so the
/// neighbours show the same tree from the other side. Colours of flat layers fade over into the neighbour's.
/// </summary>
sealed class BattlePainter(BattleStrip strip)
{
    const float Fading = 130f;      // width of the fade on each side of a join
    const float Margin = 170f;      // how far a tree may reach into the neighbour
    const float Horizon = 270f;

    /// <summary>Plants side by side along the whole strip.</summary>
    /// <param name="Number">Names the row's random.</param>
    /// <param name="Depth">How far in front of the line a plant may stand.</param>
    sealed record Row(int Number, Func<Scenery, Growing> Kind, float Gap, float Feet, float Depth, float Least, float Most);

    static readonly Row
        //                 kind                   gap                feet  depth size
        mountains = new(6, Mountains,             144f,              268f, 6f,   0.8f,  1.5f),
        back      = new(1, scene => scene.Back,   52f,               264f, 7f,   0.62f, 0.84f),
        middle    = new(2, scene => scene.Middle, 80f,               286f, 8f,   0.84f, 1.1f),
        hedge     = new(3, scene => scene.Hedge,  29f,               298f, 5f,   1.3f,  1.9f),
        near      = new(5, scene => scene.Near,   BattleStrip.Width, 322f, 8f,   1.65f, 1.75f);

    public void Draw(SKCanvas canvas, int picture)
    {
        using var pen = new Pen(canvas);
        Scenery scenery = strip.Pictures[picture];
        float left = BattleStrip.Width * picture;
        canvas.ClipRect(new SKRect(0f, 0f, BattleStrip.Width, BattleStrip.Height));
        using (new SKAutoCanvasRestore(canvas, doSave: true))
        {
            canvas.Translate(-left, 0f);
            Blended(pen, left, (owner, x) => Backdrops.Draw(pen, strip, owner, x));
            foreach (Row row in (Row[])[mountains, back, middle, hedge])
                Grow(pen, left, row);
            Blended(pen, left, (owner, x) => BattleFloor.Draw(pen, strip, owner, x, Horizon));
            Small(pen, left);
        }
        Mist(pen, left);
        using (new SKAutoCanvasRestore(canvas, doSave: true))
        {
            canvas.Translate(-left, 0f);
            Grow(pen, left, near);
        }
        Light(pen, scenery, strip.Name(picture));
    }

    /// <summary>Draws a flat layer in the picture's colours, then the neighbours' over it, half strong at the join.</summary>
    void Blended(Pen pen, float left, Action<Scenery, float> draw)
    {
        draw(strip.At(left + 1f), left);
        foreach (var (edge, inside) in new[] { (left, left + Fading), (left + BattleStrip.Width, left + BattleStrip.Width - Fading) })
        {
            Scenery neighbour = strip.At(edge + (edge - inside) * 0.1f);
            if (neighbour == strip.At(left + 1f))
                continue;
            var area = new SKRect(MathF.Min(edge, inside), 0f, MathF.Max(edge, inside), BattleStrip.Height);
            pen.Canvas.SaveLayer(area, null);
            pen.Canvas.ClipRect(area);
            draw(neighbour, left);
            using SKShader fade = SKShader.CreateLinearGradient(new(edge, 0f), new(inside, 0f), [Color.White.WithOpacity(0.5f), Color.White.WithOpacity(0f)], SKShaderTileMode.Clamp);
            using var mask = new SKPaint { BlendMode = SKBlendMode.DstIn, Shader = fade };
            pen.Canvas.DrawRect(area, mask);
            pen.Canvas.Restore();
        }
    }

    /// <summary>Each plant takes kind and colours from the picture it stands in.</summary>
    void Grow(Pen pen, float left, Row row)
    {
        int count = (int)MathF.Round(strip.Length / row.Gap);
        for (int i = (int)((left - Margin) / row.Gap) - 1; i <= (left + BattleStrip.Width + Margin) / row.Gap; i++)
        {
            var random = new SeededRandom($"{strip.Prefix} {row.Number} {(i + count) % count}");
            float x = i * row.Gap + (row == near ? 4f : random.NextFloat(-0.3f, 0.3f) * row.Gap);
            Growing growing = row == near ? AtJoin(row.Kind(strip.At(x - 0.1f * BattleStrip.Width)), row.Kind(strip.At(x))) : row.Kind(strip.At(x));
            float foot = row.Feet + random.NextFloat(0f, row.Depth), scale = random.NextFloat(row.Least, row.Most);
            if (growing.Plant == Plant.None || !random.NextBool(growing.Share))
                continue;
            if (row == hedge)
                scale *= Plants.AsSmall(growing.Plant);
            using (pen.PushTransform(x, foot, scale, isMirrored: growing.Plant != Plant.Peak && random.NextBool(0.5f)))
                Plants.Draw(pen, growing.Plant, growing.Leaf, random.NextInt(3));
        }
    }

    /// <summary>Half of it is seen in either picture, so it has the colours of both.</summary>
    static Growing AtJoin(Growing before, Growing after) =>
        before.Plant == after.Plant ? after with { Leaf = Leaf.Mix(before.Leaf, after.Leaf, 0.5f) } : after;

    static Growing Mountains(Scenery scenery)
    {
        SKColor far = scenery.Far[0], body = Color.Mix(far, scenery.Sky[2], 0.3f), shade = Color.Mix(far, scenery.Sky[1], 0.35f);
        return scenery.Caps.Alpha == 0 ? Growing.None : new(Plant.Peak, new Leaf(body, shade, Trunk: default, scenery.Caps.WithOpacity(0.7f)), 0.75f);
    }

    /// <summary>Grass and small things behind the fighters and before them, never between.</summary>
    void Small(Pen pen, float left)
    {
        const float gap = 15f;
        int count = (int)(strip.Length / gap);
        for (int i = (int)((left - 30f) / gap) - 1; i <= (left + BattleStrip.Width + 30f) / gap; i++)
        {
            var random = new SeededRandom($"{strip.Prefix} small {(i + count) % count}");
            bool front = random.NextBool(0.62f);
            float x = i * gap + random.NextFloat(-7f, 7f), y = front ? random.NextFloat(456f, 540f) : random.NextFloat(300f, 318f);
            Scenery scenery = strip.At(x);
            float size = front ? 0.9f + (y - 456f) / 200f : 0.62f;
            using var place = pen.PushTransform(x, y, size, isMirrored: random.NextBool(0.5f));
            Growing? small = scenery.Small.Length > 0 ? random.Pick(scenery.Small) : null;
            if (small is not null && random.NextBool(small.Share))
                using (pen.PushTransform(0f, 0f, Plants.AsSmall(small.Plant)))
                    Plants.Draw(pen, small.Plant, small.Leaf, random.NextInt(3));
            else if (scenery.Grass.Alpha > 0)
                Plants.Tuft(pen, front ? Color.Mix(scenery.Grass, scenery.Ground[2], 0.3f) : scenery.Grass);
        }
    }

    /// <summary>Mist at the tree line: as strong everywhere, its colour halfway to the neighbour's at the joins.</summary>
    void Mist(Pen pen, float left)
    {
        SKColor own = strip.At(left + 1f).Light;
        SKColor before = Color.Mix(own, strip.At(left - 1f).Light, 0.5f), after = Color.Mix(own, strip.At(left + BattleStrip.Width + 1f).Light, 0.5f);
        float fade = Fading / BattleStrip.Width;
        using SKShader strength = Pen.CreateVerticalGradient(190f, 322f, (0f, Color.White.WithOpacity(0f)), (0.55f, Color.White.WithOpacity(0.32f)), (1f, Color.White.WithOpacity(0f)));
        using SKShader colors = SKShader.CreateLinearGradient(default, new(BattleStrip.Width, 0f), [before, own, own, after], [0f, fade, 1f - fade, 1f], SKShaderTileMode.Clamp);
        using SKShader mist = SKShader.CreateCompose(strength, colors, SKBlendMode.SrcIn);
        pen.Fill(Pen.GetSvgPath("M0 190H720V322H0z"), mist);
    }

    /// <summary>Rays, motes and the shade at the upper and lower edge. Nothing of it touches the joins.</summary>
    static void Light(Pen pen, Scenery scenery, string name)
    {
        var random = new SeededRandom(name + " light");
        Rays(pen, scenery, random);
        for (int i = 0; i < 26; i++)
        {
            float x = random.NextFloat(90f, 630f), y = random.NextFloat(90f, 420f), size = random.NextFloat(1.1f, 3.1f);
            pen.FillOval(x, y, size * 2.6f, size * 2.6f, scenery.Light.WithOpacity(0.15f));
            pen.FillOval(x, y, size, size, scenery.Light.Lighten(0.5f).WithOpacity(0.8f));
        }
        SKColor shade = Color.FromHex("0C1322");
        pen.FillGradient(new SKRect(0f, 0f, BattleStrip.Width, BattleStrip.Height), (0f, shade.WithOpacity(0.5f)), (0.22f, shade.WithOpacity(0f)), (0.8f, shade.WithOpacity(0f)), (1f, shade.WithOpacity(0.55f)));
    }

    /// <summary>Three soft beams that lean the same way, different in every picture.</summary>
    static void Rays(Pen pen, Scenery scenery, SeededRandom random)
    {
        float lean = random.NextFloat(-190f, -60f);
        using SKShader light = Pen.CreateVerticalGradient(0f, 420f, (0f, scenery.Light.WithOpacity(scenery.Rays * 0.8f)), (1f, scenery.Light.WithOpacity(0f)));
        using SKMaskFilter blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4f);
        using var paint = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.Screen, Shader = light, MaskFilter = blur };
        for (int i = 0; i < 3; i++)
        {
            float x = 360f + 95f * i + random.NextFloat(-20f, 20f), width = random.NextFloat(30f, 62f), foot = x + lean * (1f - 0.35f * i);
            var beam = new SKPathBuilder();
            beam.AddPoly([new(x, -20f), new(x + width, -20f), new(foot + width * 2.1f, 420f), new(foot, 420f)], close: true);
            using SKPath path = beam.Detach();
            pen.Canvas.DrawPath(path, paint);
        }
    }
}
