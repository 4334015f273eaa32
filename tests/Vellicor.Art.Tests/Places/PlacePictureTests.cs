using SkiaSharp;

namespace Vellicor.Art.Tests;

public class PlacePictureTests
{
    static readonly MapRegion[] regions = [ForestMap.Region, IceKingdomMap.Region, HellfireMap.Region];

    /// <summary>Sets of battle pictures that slide past each other; a single picture joins itself.</summary>
    static readonly string[][] battles =
    [
        Numbered("bg{0}", 7), Numbered("w{0}", 7), Numbered("hellfire{0}", 5), Numbered("infinitydungeonbg{0}", 14), Numbered("mine{0}", 3),
        .. new[] { "dungeonbg1", "dungeonbg2", "dungeonbg3", "pvpbg1", "guild_pvp01", "guild_pvp02", "guild_pvp03",
                   "worldmapbg1", "worldmapbg2", "islandbf1", "islandbf2", "islandbf3" }.Select(name => new[] { name }),
    ];

    static readonly string[] others =
    [
        .. Numbered("Map/forest {0}", 6, first: 0), .. Numbered("Map/ice kingdom {0}", 3, first: 0), .. Numbered("Map/hellfire {0}", 3, first: 0),
        "Map/shade", "Map/sea", "Map/cloud1", "Map/cloud2", "Map/forest mine",
        .. Numbered("Island/island_0{0}", 6), "Island/worker_base",
        .. new[] { "gold_box", "lumber", "flower" }.SelectMany(box => Numbered($"Island/{box}_0{{0}}", 5, first: 0)),
        .. new[] { "forest", "desert", "swamp", "winter", "rock area", "island" }.SelectMany(list => Numbered($"Environment/{list}/{{0}}", 3)),
        "Environment/winter/2/bg1",
    ];

    [Fact]
    public void Every_name_is_drawn_on_any_thread() => Parallel.ForEach(battles.SelectMany(set => set).Select(name => "Battle/" + name).Concat(others), name =>
    {
        using SKImage image = Find(name).Render(0.2f);
        using SKBitmap pixels = SKBitmap.FromImage(image);
        Assert.True(pixels.Pixels.Where(pixel => pixel.Alpha > 0).Distinct().Count() > 5, name);
    });

    [Fact]
    public void Battle_pictures_join() => Parallel.ForEach(battles, set =>
    {
        for (int i = 0; i < set.Length; i++)
        {
            string left = "Battle/" + set[i], right = "Battle/" + set[(i + 1) % set.Length];
            AssertSame(Edge(left, new SKRect(719f, 0f, 720f, 572f)), Edge(right, new SKRect(0f, 0f, 1f, 572f)), $"{left} and {right}");
        }
    });

    [Theory]
    [InlineData("desert/1", "w3", "winter/1")]
    [InlineData("winter/2", "hellfire5", "rock area/2")]
    [InlineData("winter/2", "bg1", "forest/2")]
    public void What_stands_in_a_place_belongs_there(string asked, string place, string shown) =>
        Assert.Equal(Find($"Environment/{shown}").Bounds, Find($"Environment/{asked}/{place}").Bounds);

    /// <summary>Pages overlap by one unit.</summary>
    [Fact]
    public void Map_pages_join()
    {
        foreach (MapRegion region in regions)
            for (int page = 0; page + 1 < region.Pages.Count; page++)
                AssertSame(Edge($"Map/{region.Name} {page}", new SKRect(0f, 0f, 700f, 1f)), Edge($"Map/{region.Name} {page + 1}", new SKRect(0f, 601f, 700f, 602f)), $"{region.Name} {page}");
    }

    [Fact]
    public void Buildings_can_be_touched_up_to_their_roofs()
    {
        const int width = 200, height = 200, narrowest = 30, flags = 28;
        Assert.All(regions.SelectMany(region => region.Buildings).Select(place => place.Building).Distinct(), building =>
        {
            var picture = new Picture(SKRect.Create(-width / 2f, -height, width, height), Pen.CreateDrawing(pen => building.Draw(pen, StoneColors.ForLand(ForestMap.Region.GetLand(0f)), 0)));
            using SKBitmap pixels = SKBitmap.FromImage(picture.Render(1f));
            int roof = height - Enumerable.Range(0, height).First(y => Enumerable.Range(0, width).Count(x => pixels.GetPixel(x, y).Alpha == byte.MaxValue) > narrowest);
            Assert.InRange(building.Height, roof, roof + flags);
        });
    }

    /// <summary>A tall building may hide a path that lies behind it.</summary>
    [Fact]
    public void Nothing_is_built_on_a_path_or_in_a_river()
    {
        const float mostDepth = 62f;
        foreach (MapRegion region in regions)
            foreach (MapBuilding place in region.Buildings)
            {
                var box = new SKRect(place.X - place.Building.Width / 2f, place.Y - MathF.Min(place.Building.Height, mostDepth), place.X + place.Building.Width / 2f, place.Y + 4f);
                string name = $"{region.Name}: {place.Building.Name} at {place.X}, {place.Y}";
                Assert.True(box.Left >= 0f && box.Right <= MapRegion.Width, name);
                Assert.DoesNotContain(region.Path.Samples, step => SKRect.Inflate(box, 15f, 15f).Contains(step));
                Assert.All(region.Rivers, river => Assert.DoesNotContain(river.Samples, step => SKRect.Inflate(box, 22f, 22f).Contains(step)));
            }
    }

    static string[] Numbered(string pattern, int count, int first = 1) => [.. Enumerable.Range(first, count).Select(number => string.Format(pattern, number))];

    static Picture Find(string name) => PictureBook.Find(name) ?? throw new InvalidOperationException($"No picture {name}");

    static SKColor[] Edge(string name, SKRect edge)
    {
        using SKImage image = (Find(name) with { Bounds = edge }).Render(1f);
        using SKBitmap pixels = SKBitmap.FromImage(image);
        return pixels.Pixels;
    }

    /// <summary>An outline crosses a few pixels of the join, a seam all of them: so the middle one of all differences counts.</summary>
    static void AssertSame(SKColor[] one, SKColor[] other, string join)
    {
        const int visible = 3;
        int[] differences = [.. one.Zip(other, (a, b) => Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue)).Order()];
        Assert.True(differences[differences.Length / 2] <= visible, $"{join} differ by {differences[differences.Length / 2]}");
    }
}
