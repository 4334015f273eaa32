using SkiaSharp;

namespace Vellicor.Art;

/// <summary>What lies flat: land, rivers, paths, bridges and boss circles.</summary>
static class MapGround
{
    /// <summary>The land as one fade over all pages, with soft patches on it.</summary>
    public static void DrawLand(Pen pen, MapRegion region)
    {
        var area = new SKRect(0f, region.Top, MapRegion.Width, MapRegion.PageHeight);
        const int bands = 48;
        pen.FillGradient(area, [.. Enumerable.Range(0, bands + 1).Select(i => (i / (float)bands, region.GetLand(area.Top + area.Height * i / bands).Ground))]);
        var random = new SeededRandom(region.Name + " patches");
        for (int i = 0; i < 62 * region.Pages.Count; i++)
        {
            float x = random.NextFloat(-20f, 720f), y = random.NextFloat(area.Top - 20f, area.Bottom + 20f), width = random.NextFloat(26f, 90f);
            Land land = region.GetLand(y);
            pen.FillOval(x, y, width, width * 0.34f, (random.NextBool(0.5f) ? land.LightPatch : land.DarkPatch).WithOpacity(0.36f));
        }
    }

    public static void DrawRivers(Pen pen, MapRegion region)
    {
        RiverColors water = region.RiverColors;
        foreach (var (color, width, down) in new[] { (water.Bank, 54f, 1f), (water.Shore, 45f, 0f), (water.Deep, 35f, 0f), (water.Body, 29f, 3f) })
            foreach (Curve river in region.Rivers)
                using (pen.PushTransform(0, down))
                    pen.Stroke(river.Path, color, width);
        foreach (Curve river in region.Rivers)
        {
            if (water.Glows)
                DrawGlow(pen, river, water.Body);
            using (pen.PushTransform(0, 1))
                pen.StrokeDashed(river.Path, water.Foam.WithOpacity(0.45f), 2f, 8f, 86f, 60f);
            DrawFloatingObjects(pen, region, river);
        }
    }

    /// <summary>Reeds and lilies in a river, floes on ice, crust on lava.</summary>
    static void DrawFloatingObjects(Pen pen, MapRegion region, Curve river)
    {
        var random = new SeededRandom($"{region.Name} drift {river.Samples.Length}");
        Climate growth = region.Pages[0].Land.Climate;
        for (float i = random.NextFloat(10f, 40f); i < river.Samples.Length; i += random.NextFloat(34f, 96f))
        {
            SKPoint step = river.Samples[(int)i];
            float side = random.NextBool(0.5f) ? 1f : -1f, size = random.NextFloat(0.8f, 1.3f);
            if (growth == Climate.Forest && random.NextBool(0.6f))
                using (pen.PushTransform(step.X, step.Y + 20f * side, size))
                {
                    pen.Stroke("M-5 1q-2-8-4-14M0 2q-1-12 1-21M5 1q1-8 5-13", Color.FromHex("4E8A4A"), 2.2f);
                    pen.Stroke("M1-22v7M10-13l-1 5", Color.FromHex("7A4E30"), 3.4f);
                }
            else
                using (pen.PushTransform(step.X, step.Y + 9f * side, size))
                {
                    (SKColor top, SKColor shade) = growth switch
                    {
                        Climate.Forest => (Color.FromHex("7CC46A"), Color.FromHex("3E8460")),
                        Climate.Snow => (Color.White, Color.FromHex("8CBCDC")),
                        _ => (Color.FromHex("6E2E2A"), Color.FromHex("3A1620")),
                    };
                    pen.FillOval(0, 1.4f, 7.5f, 3.6f, shade);
                    pen.FillOval(0, 0, 7f, 3.2f, top);
                    if (growth == Climate.Forest)
                        pen.FillOval(2, -1.4f, 2f, 1.6f, Color.FromHex("FFD0E4"));
                }
        }
    }

    static void DrawGlow(Pen pen, Curve river, SKColor color)
    {
        for (int i = 0; i < river.Samples.Length; i += 46)
            pen.FillGlow(river.Samples[i].X, river.Samples[i].Y, 74, 58, color.WithOpacity(0.2f));
    }

    /// <summary>All shadows first, then all edges, then all bodies: so side paths flow into the main path.</summary>
    public static void DrawPaths(Pen pen, MapRegion region)
    {
        PathColors road = region.PathColors;
        foreach (var (color, wide, narrow, down) in new[] { (road.Shadow.WithOpacity(0.5f), 40f, 24f, 4f), (road.Edge, 34f, 19f, 0f), (road.Body, 28f, 14f, 0f) })
            using (pen.PushTransform(0, down))
            {
                foreach (Curve trail in region.Trails)
                    pen.Stroke(trail.Path, color, narrow);
                pen.Stroke(region.Path.Path, color, wide);
            }
        var random = new SeededRandom(region.Name + " pebbles");
        for (int i = 4; i < region.Path.Samples.Length; i += 5)
        {
            SKPoint step = region.Path.Samples[i];
            float size = random.NextFloat(1.4f, 4.4f);
            pen.FillOval(step.X + random.NextFloat(-11f, 11f), step.Y + random.NextFloat(-11f, 11f), size, size * 0.6f,
                (random.NextBool(0.6f) ? road.Edge : road.Highlight).WithOpacity(0.38f));
        }
        pen.StrokeDashed(region.Path.Path, road.Highlight.WithOpacity(0.9f), 3f, 1f, 17f);
    }

    /// <summary>A wooden bridge wherever a path or a side path crosses a river.</summary>
    public static void DrawBridges(Pen pen, MapRegion region)
    {
        var places = new List<SKPoint>();
        foreach (Curve road in region.Trails.Prepend(region.Path))
            for (int i = 0; i < road.Samples.Length; i += 2)
                if (region.Rivers.Any(river => river.IsNear(road.Samples[i], 3.2f)) && places.All(place => SKPoint.Distance(place, road.Samples[i]) > 50f))
                {
                    places.Add(road.Samples[i]);
                    using (pen.PushTransform(road.Samples[i].X, road.Samples[i].Y, road == region.Path ? 1f : 0.7f, road.GetAngle(i)))
                        DrawBridge(pen);
                }
    }

    static void DrawBridge(Pen pen)
    {
        SKColor plank = Color.FromHex("B98352"), shade = Color.FromHex("7F5433"), gap = Color.FromHex("5A3B26");
        pen.FillBox(-36, -15, 74, 42, Color.FromHex("10202A").WithOpacity(0.3f), 5);
        pen.CelShade("M-36-19h72q3 0 3 3v32q0 3-3 3h-72q-3 0-3-3v-32q0-3 3-3z", plank, shade, 3, 2.8f);
        pen.Stroke("M-26-17v34M-13-17v34M0-17v34M13-17v34M26-17v34", gap, 2.2f);
        foreach (float y in new[] { -20f, 18f })
            using (pen.PushTransform(0, y))
            {
                pen.CelShade("M-40-3h80v5h-80z", plank.Lighten(0.2f), shade, 2, 2.2f);
                pen.CelShade("M-40-6h7v11h-7zM33-6h7v11h-7z", plank.Lighten(0.3f), shade, 2, 2.2f);
            }
    }

    /// <summary>A ring of stones under the mark of a stage boss.</summary>
    public static void DrawBossCircle(Pen pen, SKPoint place, StoneColors masonry)
    {
        using var spot = pen.PushTransform(place.X, place.Y);
        pen.FillOval(0, 3, 35, 23, Color.FromHex("14202E").WithOpacity(0.35f));
        pen.FillOval(0, 0, 34, 21, masonry.Shade);
        pen.FillOval(0, -2, 32, 19, masonry.Stone);
        pen.FillOval(0, -2, 24, 13.5f, masonry.Shade.WithOpacity(0.8f));
        pen.FillOval(0, -1, 22, 12, masonry.Stone.Lighten(0.35f));
        pen.Stroke("M0-14v5M0 5v6M-29-2h6M23-2h6M-20-12l4 4M20-12l-4 4M-20 9l4-4M20 9l-4-4", masonry.Shade, 1.8f);
        pen.Stroke("M-9-3L0-9L9-3L6 5H-6z", Color.FromHex("C65F4D").WithOpacity(0.75f), 2.4f);
    }
}
