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
    sealed record Row(int Number, Func<Scenery, Planting> Kind, float Gap, float Feet, float Depth, float Least, float Most);

    static readonly Row
        //                 kind                   gap                feet  depth size
        mountains = new(6, GetMountains,             144f,              268f, 6f,   0.8f,  1.5f),
        back      = new(1, scene => scene.BackRow,   52f,               264f, 7f,   0.62f, 0.84f),
        middle    = new(2, scene => scene.MiddleRow, 80f,               286f, 8f,   0.84f, 1.1f),
        hedge     = new(3, scene => scene.HedgeRow,  29f,               298f, 5f,   1.3f,  1.9f),
        near      = new(5, scene => scene.JoinObject,   BattleStrip.Width, 322f, 8f,   1.65f, 1.75f);

    public void Draw(SKCanvas canvas, int picture)
    {
        using var pen = new Pen(canvas);
        Scenery scenery = strip.Pictures[picture];
        float left = BattleStrip.Width * picture;
        canvas.ClipRect(new SKRect(0f, 0f, BattleStrip.Width, BattleStrip.Height));
        using (new SKAutoCanvasRestore(canvas, doSave: true))
        {
            canvas.Translate(-left, 0f);
            DrawBlended(pen, left, (owner, x) => BackdropPainter.Draw(pen, strip, owner, x));
            foreach (Row row in (Row[])[mountains, back, middle, hedge])
                DrawRow(pen, left, row);
            DrawBlended(pen, left, (owner, x) => GroundPainter.Draw(pen, strip, owner, x, Horizon));
            DrawSmallObjects(pen, left);
        }
        DrawMist(pen, left);
        using (new SKAutoCanvasRestore(canvas, doSave: true))
        {
            canvas.Translate(-left, 0f);
            DrawRow(pen, left, near);
        }
        DrawLight(pen, scenery, strip.GetName(picture));
    }

    /// <summary>Draws a flat layer in the picture's colours, then the neighbours' over it, half strong at the join.</summary>
    void DrawBlended(Pen pen, float left, Action<Scenery, float> draw)
    {
        draw(strip.GetScenery(left + 1f), left);
        foreach (var (edge, inside) in new[] { (left, left + Fading), (left + BattleStrip.Width, left + BattleStrip.Width - Fading) })
        {
            Scenery neighbour = strip.GetScenery(edge + (edge - inside) * 0.1f);
            if (neighbour == strip.GetScenery(left + 1f))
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
    void DrawRow(Pen pen, float left, Row row)
    {
        int count = (int)MathF.Round(strip.Length / row.Gap);
        for (int i = (int)((left - Margin) / row.Gap) - 1; i <= (left + BattleStrip.Width + Margin) / row.Gap; i++)
        {
            var random = new SeededRandom($"{strip.NamePattern} {row.Number} {(i + count) % count}");
            float x = i * row.Gap + (row == near ? 4f : random.NextFloat(-0.3f, 0.3f) * row.Gap);
            Planting growing = row == near ? MixAtJoin(row.Kind(strip.GetScenery(x - 0.1f * BattleStrip.Width)), row.Kind(strip.GetScenery(x))) : row.Kind(strip.GetScenery(x));
            float foot = row.Feet + random.NextFloat(0f, row.Depth), scale = random.NextFloat(row.Least, row.Most);
            if (growing.Object == LandscapeObject.None || !random.NextBool(growing.Density))
                continue;
            if (row == hedge)
                scale *= LandscapeObjects.GetScaleAmongGrass(growing.Object);
            using (pen.PushTransform(x, foot, scale, isMirrored: growing.Object != LandscapeObject.Mountain && random.NextBool(0.5f)))
                LandscapeObjects.Draw(pen, growing.Object, growing.Colors, random.NextInt(3));
        }
    }

    /// <summary>Half of it is seen in either picture, so it has the colours of both.</summary>
    static Planting MixAtJoin(Planting before, Planting after) =>
        before.Object == after.Object ? after with { Colors = PlantColors.Mix(before.Colors, after.Colors, 0.5f) } : after;

    static Planting GetMountains(Scenery scenery)
    {
        SKColor far = scenery.BackdropColors[0], body = Color.Mix(far, scenery.SkyColors[2], 0.3f), shade = Color.Mix(far, scenery.SkyColors[1], 0.35f);
        return scenery.SummitColor.Alpha == 0 ? Planting.None : new(LandscapeObject.Mountain, new PlantColors(body, shade, Trunk: default, scenery.SummitColor.WithOpacity(0.7f)), 0.75f);
    }

    /// <summary>Grass and small things behind the fighters and before them, never between.</summary>
    void DrawSmallObjects(Pen pen, float left)
    {
        const float gap = 15f;
        int count = (int)(strip.Length / gap);
        for (int i = (int)((left - 30f) / gap) - 1; i <= (left + BattleStrip.Width + 30f) / gap; i++)
        {
            var random = new SeededRandom($"{strip.NamePattern} small {(i + count) % count}");
            bool front = random.NextBool(0.62f);
            float x = i * gap + random.NextFloat(-7f, 7f), y = front ? random.NextFloat(456f, 540f) : random.NextFloat(300f, 318f);
            Scenery scenery = strip.GetScenery(x);
            float size = front ? 0.9f + (y - 456f) / 200f : 0.62f;
            using var place = pen.PushTransform(x, y, size, isMirrored: random.NextBool(0.5f));
            Planting? small = scenery.SmallObjects.Length > 0 ? random.Pick(scenery.SmallObjects) : null;
            if (small is not null && random.NextBool(small.Density))
                using (pen.PushTransform(0f, 0f, LandscapeObjects.GetScaleAmongGrass(small.Object)))
                    LandscapeObjects.Draw(pen, small.Object, small.Colors, random.NextInt(3));
            else if (scenery.GrassColor.Alpha > 0)
                LandscapeObjects.DrawGrass(pen, front ? Color.Mix(scenery.GrassColor, scenery.GroundColors[2], 0.3f) : scenery.GrassColor);
        }
    }

    /// <summary>Mist at the tree line: as strong everywhere, its colour halfway to the neighbour's at the joins.</summary>
    void DrawMist(Pen pen, float left)
    {
        SKColor own = strip.GetScenery(left + 1f).LightColor;
        SKColor before = Color.Mix(own, strip.GetScenery(left - 1f).LightColor, 0.5f), after = Color.Mix(own, strip.GetScenery(left + BattleStrip.Width + 1f).LightColor, 0.5f);
        float fade = Fading / BattleStrip.Width;
        using SKShader strength = Pen.CreateVerticalGradient(190f, 322f, (0f, Color.White.WithOpacity(0f)), (0.55f, Color.White.WithOpacity(0.32f)), (1f, Color.White.WithOpacity(0f)));
        using SKShader colors = SKShader.CreateLinearGradient(default, new(BattleStrip.Width, 0f), [before, own, own, after], [0f, fade, 1f - fade, 1f], SKShaderTileMode.Clamp);
        using SKShader mist = SKShader.CreateCompose(strength, colors, SKBlendMode.SrcIn);
        pen.Fill(Pen.GetSvgPath("M0 190H720V322H0z"), mist);
    }

    /// <summary>Rays, motes and the shade at the upper and lower edge. Nothing of it touches the joins.</summary>
    static void DrawLight(Pen pen, Scenery scenery, string name)
    {
        var random = new SeededRandom(name + " light");
        DrawRays(pen, scenery, random);
        for (int i = 0; i < 26; i++)
        {
            float x = random.NextFloat(90f, 630f), y = random.NextFloat(90f, 420f), size = random.NextFloat(1.1f, 3.1f);
            pen.FillOval(x, y, size * 2.6f, size * 2.6f, scenery.LightColor.WithOpacity(0.15f));
            pen.FillOval(x, y, size, size, scenery.LightColor.Lighten(0.5f).WithOpacity(0.8f));
        }
        SKColor shade = Color.FromHex("0C1322");
        pen.FillGradient(new SKRect(0f, 0f, BattleStrip.Width, BattleStrip.Height), (0f, shade.WithOpacity(0.5f)), (0.22f, shade.WithOpacity(0f)), (0.8f, shade.WithOpacity(0f)), (1f, shade.WithOpacity(0.55f)));
    }

    /// <summary>Three soft beams that lean the same way, different in every picture.</summary>
    static void DrawRays(Pen pen, Scenery scenery, SeededRandom random)
    {
        float lean = random.NextFloat(-190f, -60f);
        using SKShader light = Pen.CreateVerticalGradient(0f, 420f, (0f, scenery.LightColor.WithOpacity(scenery.RayOpacity * 0.8f)), (1f, scenery.LightColor.WithOpacity(0f)));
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
