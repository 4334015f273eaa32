/*
 * Scatters trees and undergrowth over a map region by trying random points and dropping those that
 * fail a noise or distance test. Trees() hands out each accepted tree as a foot height with a
 * delayed drawing, while DrawUndergrowth paints at once. Both take numbers from one sequence
 * seeded with the region's name, so the order in which they run changes the picture. Enumerate
 * Trees() only once, because a second pass continues the sequence and must also avoid the feet
 * already stored.
 */
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>What grows by itself. It keeps off paths, water and places, and stands in groves with meadows between.</summary>
sealed class Wilds(MapRegion region, IReadOnlyList<SKPoint> kept)
{
    readonly SeededRandom random = new(region.Name + " wilds");
    readonly List<SKPoint> trees = [];

    /// <summary>Trees as drawings with the height of their foot, by which all that stands is sorted.</summary>
    public IEnumerable<(float Y, Action<Pen> Draw)> Trees()
    {
        for (int i = 0; i < 1500 * region.Pages.Count; i++)
        {
            var foot = new SKPoint(random.NextFloat(-20f, 720f), random.NextFloat(region.Top - 10f, MapRegion.PageHeight + 60f));
            float scale = random.NextFloat(0.56f, 0.74f), kind = random.NextFloat(0f, 1f);
            int variant = random.NextInt(12);
            // The threshold is drawn even for points that fail, so each try uses up the same
            // amount of random numbers and a moved road doesn't reshuffle later tries. Stretching
            // Y by 1.3 makes groves wider than high.
            bool grove = Noise.GetHeight(foot.X, foot.Y * 1.3f, 105f, 3) > random.NextFloat(0.36f, 0.6f);
            // The second test looks 42 above the foot, where the crown would cover things.
            if (!grove || !IsFree(foot, 34f) || !IsFree(foot with { Y = foot.Y - 42f }, 36f) || trees.Any(tree => Distance(tree, foot) < 29f))
                continue;
            trees.Add(foot);
            Land land = region.LandAt(foot.Y);
            // Noise outweighs chance, so pines cluster. With Pines at 0.5 the limit is 0.5, and
            // noise of 0.5 then gives a pine if kind is below 0.5.
            bool pine = Noise.GetHeight(foot.X, foot.Y, 150f, 9) * 0.7f + kind * 0.3f < 0.2f + land.Pines * 0.6f;
            yield return (foot.Y, pen => Tree(pen, land, foot, scale, pine, variant));
        }
    }

    static void Tree(Pen pen, Land land, SKPoint foot, float scale, bool pine, int variant)
    {
        using var place = pen.PushTransform(foot.X, foot.Y, scale, isMirrored: variant % 2 == 0);
        pen.FillOval(6, 1, 32, 10, Color.FromHex("142C2C").WithOpacity(0.36f));
        // Variant 7, for example, leans towards Shade by 2 * 0.06 = 0.12, and multiples of 5 keep
        // the plain colours.
        Leaf leaf = (pine ? land.Pine : land.Tree).Towards(variant % 3 == 0 ? land.Light : land.Shade, variant % 5 * 0.06f);
        // The order of cases matters: in snow, variants 0 to 4 become pines, 5 to 7 boulders and 8
        // to 11 bare trees, unless pine already decided.
        switch (land.Growth)
        {
            case Growth.Wood when pine: Plants.Pine(pen, leaf); break;
            case Growth.Wood: Plants.Round(pen, leaf, variant); break;
            case Growth.Snow when pine || variant < 5: Plants.Pine(pen, leaf, snow: true); break;
            case Growth.Snow when variant < 8: Plants.Boulder(pen, land.Tree); break;
            case Growth.Snow: Plants.Bare(pen, land.Tree); break;
            case Growth.Ash when pine: Plants.Spikes(pen, leaf); break;
            case Growth.Ash when variant < 4: Plants.Boulder(pen, land.Pine); break;
            default: Plants.Bare(pen, leaf); break;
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
            Land land = region.LandAt(foot.Y);
            using var place = pen.PushTransform(foot.X, foot.Y, scale);
            bool flowery = Noise.GetHeight(foot.X, foot.Y, 80f, 21) > 0.6f;
            // Kinds 0 to 5 glow in ash and are tufts elsewhere, as are 6 to 10. Kinds 11 to 16
            // outside a flowery wood, and 19, draw nothing.
            if (land.Growth == Growth.Ash && kind < 6)
                pen.FillGlow(0, 0, 9, 7, Color.FromHex("FFB04A").WithOpacity(0.85f));
            else if (kind < 11)
                Plants.Tuft(pen, Color.Mix(land.Light, land.Tree.Shine, 0.3f).WithOpacity(0.85f));
            else if (kind < 17 && flowery && land.Growth == Growth.Wood)
                Plants.Flower(pen, land.Flower, Color.FromHex("F0AF3C"));
            else if (kind == 17)
                using (pen.PushTransform(0, 0, 0.42f))
                    Plants.Boulder(pen, new(
                        Color.Mix(land.Ground, Color.FromHex("A8A8B8"), 0.6f), Color.Mix(land.Shade, Color.FromHex("5A5C72"), 0.6f),
                        default, Color.Mix(land.Light, Color.White, 0.3f)));
            else if (kind == 18 && land.Growth == Growth.Wood && IsFree(foot, 26f))
                using (pen.PushTransform(0, 0, 1.6f))
                    Plants.Bush(pen, land.Tree);
        }
    }

    /// <summary>
    /// The distance applies to the main path; 34 becomes 29 for trails and 36 for rivers.
    /// Buildings, marks and kept spots use their own radii.
    /// </summary>
    bool IsFree(SKPoint place, float distance) =>
        !region.Path.IsNear(place, distance) && !region.Trails.Any(trail => trail.IsNear(place, distance - 5f))
        && !region.Rivers.Any(river => river.IsNear(place, distance + 2f))
        && !region.Places.Any(built => SKPoint.Distance(new(built.X, built.Y + 10f), place) < built.Building.Clearing + 6f)
        && !region.Marks.Any(mark => Distance(new(mark.X, mark.Y), place) < 40f)
        && !kept.Any(spot => Distance(spot, place) < 60f);

    /// <summary>Heights count more: things stand closer side by side than behind each other.</summary>
    static float Distance(SKPoint a, SKPoint b) => MathF.Sqrt((a.X - b.X) * (a.X - b.X) + (a.Y - b.Y) * (a.Y - b.Y) * 1.8f);
}
