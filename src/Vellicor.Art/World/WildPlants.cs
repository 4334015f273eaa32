using SkiaSharp;

namespace Vellicor.Art;

/// <summary>What grows by itself. It keeps off paths, water and places, and stands in groves with meadows between.</summary>
sealed class WildPlants(MapRegion region, IReadOnlyList<SKPoint> kept)
{
    readonly SeededRandom random = new(region.Name + " wilds");
    readonly List<SKPoint> trees = [];

    /// <summary>Trees as drawings with the height of their foot, by which all that stands is sorted.</summary>
    public IEnumerable<(float Y, Action<Pen> Draw)> CreateTrees()
    {
        for (int i = 0; i < 1500 * region.Pages.Count; i++)
        {
            var foot = new SKPoint(random.NextFloat(-20f, 720f), random.NextFloat(region.Top - 10f, MapRegion.PageHeight + 60f));
            float scale = random.NextFloat(0.56f, 0.74f), kind = random.NextFloat(0f, 1f);
            int variant = random.NextInt(12);
            bool grove = Noise.GetHeight(foot.X, foot.Y * 1.3f, 105f, 3) > random.NextFloat(0.36f, 0.6f);
            if (!grove || !IsFree(foot, 34f) || !IsFree(foot with { Y = foot.Y - 42f }, 36f) || trees.Any(tree => GetDistance(tree, foot) < 29f))
                continue;
            trees.Add(foot);
            Land land = region.GetLand(foot.Y);
            bool pine = Noise.GetHeight(foot.X, foot.Y, 150f, 9) * 0.7f + kind * 0.3f < 0.2f + land.PineRatio * 0.6f;
            yield return (foot.Y, pen => DrawTree(pen, land, foot, scale, pine, variant));
        }
    }

    static void DrawTree(Pen pen, Land land, SKPoint foot, float scale, bool pine, int variant)
    {
        using var place = pen.PushTransform(foot.X, foot.Y, scale, isMirrored: variant % 2 == 0);
        pen.FillOval(6, 1, 32, 10, Color.FromHex("142C2C").WithOpacity(0.36f));
        PlantColors leaf = (pine ? land.Pine : land.Tree).MixWith(variant % 3 == 0 ? land.LightPatch : land.DarkPatch, variant % 5 * 0.06f);
        switch (land.Climate)
        {
            case Climate.Forest when pine: LandscapeObjects.DrawPine(pen, leaf); break;
            case Climate.Forest: LandscapeObjects.DrawRoundTree(pen, leaf, variant); break;
            case Climate.Snow when pine || variant < 5: LandscapeObjects.DrawPine(pen, leaf, snow: true); break;
            case Climate.Snow when variant < 8: LandscapeObjects.DrawBoulder(pen, land.Tree); break;
            case Climate.Snow: LandscapeObjects.DrawBareTree(pen, land.Tree); break;
            case Climate.Ash when pine: LandscapeObjects.DrawStoneNeedles(pen, leaf); break;
            case Climate.Ash when variant < 4: LandscapeObjects.DrawBoulder(pen, land.Pine); break;
            default: LandscapeObjects.DrawBareTree(pen, leaf); break;
        }
    }

    /// <summary>Grass, flowers and stones: small, flat and everywhere.</summary>
    public void DrawUndergrowth(Pen pen)
    {
        for (int i = 0; i < 420 * region.Pages.Count; i++)
        {
            var foot = new SKPoint(random.NextFloat(0f, 700f), random.NextFloat(region.Top, MapRegion.PageHeight));
            float scale = random.NextFloat(0.4f, 0.72f);
            int kind = random.NextInt(20);
            if (region.Path.IsNear(foot, 21f) || region.Rivers.Any(river => river.IsNear(foot, 27f)))
                continue;
            Land land = region.GetLand(foot.Y);
            using var place = pen.PushTransform(foot.X, foot.Y, scale);
            bool flowery = Noise.GetHeight(foot.X, foot.Y, 80f, 21) > 0.6f;
            if (land.Climate == Climate.Ash && kind < 6)
                pen.FillGlow(0, 0, 9, 7, Color.FromHex("FFB04A").WithOpacity(0.85f));
            else if (kind < 11)
                LandscapeObjects.DrawGrass(pen, Color.Mix(land.LightPatch, land.Tree.Highlight, 0.3f).WithOpacity(0.85f));
            else if (kind < 17 && flowery && land.Climate == Climate.Forest)
                LandscapeObjects.DrawFlower(pen, land.Flower, Color.FromHex("F0AF3C"));
            else if (kind == 17)
                using (pen.PushTransform(0, 0, 0.42f))
                    LandscapeObjects.DrawBoulder(pen, new(
                        Color.Mix(land.Ground, Color.FromHex("A8A8B8"), 0.6f), Color.Mix(land.DarkPatch, Color.FromHex("5A5C72"), 0.6f),
                        default, Color.Mix(land.LightPatch, Color.White, 0.3f)));
            else if (kind == 18 && land.Climate == Climate.Forest && IsFree(foot, 26f))
                using (pen.PushTransform(0, 0, 1.6f))
                    LandscapeObjects.DrawBush(pen, land.Tree);
        }
    }

    bool IsFree(SKPoint place, float distance) =>
        !region.Path.IsNear(place, distance) && !region.Trails.Any(trail => trail.IsNear(place, distance - 5f))
        && !region.Rivers.Any(river => river.IsNear(place, distance + 2f))
        && !region.Buildings.Any(built => SKPoint.Distance(new(built.X, built.Y + 10f), place) < built.Building.ClearRadius + 6f)
        && !region.Spots.Any(mark => GetDistance(new(mark.X, mark.Y), place) < 40f)
        && !kept.Any(spot => GetDistance(spot, place) < 60f);

    /// <summary>Heights count more: things stand closer side by side than behind each other.</summary>
    static float GetDistance(SKPoint a, SKPoint b) => MathF.Sqrt((a.X - b.X) * (a.X - b.X) + (a.Y - b.Y) * (a.Y - b.Y) * 1.8f);
}
