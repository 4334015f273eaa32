using SkiaSharp;

namespace Vellicor.Art.Tests;

public class PlacePictureTests
{
    static readonly MapRegion[] regions = [ForestMap.Region, IceKingdomMap.Region, HellfireMap.Region];

    /// <summary>Battle pictures that slide past one after the other. The last one continues with the first one, a single picture with itself.</summary>
    static readonly string[][] battles =
    [
        CreateNames("bg{0}", 7),
        CreateNames("w{0}", 7),
        CreateNames("hellfire{0}", 5),
        CreateNames("infinitydungeonbg{0}", 14),
        CreateNames("mine{0}", 3),
        ["dungeonbg1"], ["dungeonbg2"], ["dungeonbg3"], ["pvpbg1"], ["guild_pvp01"], ["guild_pvp02"], ["guild_pvp03"],
        ["worldmapbg1"], ["worldmapbg2"], ["islandbf1"], ["islandbf2"], ["islandbf3"],
    ];

    static readonly string[] otherPictures =
    [
        .. CreateNames("Map/forest {0}", 6, first: 0),
        .. CreateNames("Map/ice kingdom {0}", 3, first: 0),
        .. CreateNames("Map/hellfire {0}", 3, first: 0),
        "Map/shade", "Map/sea", "Map/cloud1", "Map/cloud2", "Map/forest mine",
        .. CreateNames("Island/island_0{0}", 6),
        "Island/worker_base",
        .. new[] { "gold_box", "lumber", "flower" }.SelectMany(box => CreateNames($"Island/{box}_0{{0}}", 5, first: 0)),
        .. new[] { "forest", "desert", "swamp", "winter", "rock area", "island" }.SelectMany(list => CreateNames($"Environment/{list}/{{0}}", 3)),
        "Environment/winter/2/bg1",
    ];

    [Fact]
    public void Every_name_is_drawn_on_any_thread()
    {
        const int minColors = 5;
        IEnumerable<string> names = battles.SelectMany(set => set).Select(name => "Battle/" + name).Concat(otherPictures);
        Parallel.ForEach(names, name =>
        {
            using SKImage image = Find(name).Render(0.2f);
            using SKBitmap bitmap = SKBitmap.FromImage(image);
            Assert.True(bitmap.Pixels.Where(pixel => pixel.Alpha > 0).Distinct().Count() > minColors, name);
        });
    }

    [Fact]
    public void Battle_pictures_join() => Parallel.ForEach(battles, set =>
    {
        var leftEdge = new SKRect(0f, 0f, 1f, BattleStrip.Height);
        var rightEdge = new SKRect(BattleStrip.Width - 1f, 0f, BattleStrip.Width, BattleStrip.Height);
        for (int i = 0; i < set.Length; i++)
        {
            string name = "Battle/" + set[i];
            string nextName = "Battle/" + set[(i + 1) % set.Length];
            AssertSimilar(RenderPart(name, rightEdge), RenderPart(nextName, leftEdge), $"{name} and {nextName}");
        }
    });

    [Theory]
    [InlineData("desert/1", "w3", "winter/1")]
    [InlineData("winter/2", "hellfire5", "rock area/2")]
    [InlineData("winter/2", "bg1", "forest/2")]
    public void What_stands_in_a_place_belongs_there(string requestedObject, string battle, string shownObject) =>
        Assert.Equal(Find($"Environment/{shownObject}").Bounds, Find($"Environment/{requestedObject}/{battle}").Bounds);

    [Fact]
    public void Map_pages_join()
    {
        // Pages overlap by one unit.
        var upperEdge = new SKRect(0f, 0f, MapRegion.Width, 1f);
        var lowerEdge = new SKRect(0f, MapRegion.PageStep, MapRegion.Width, MapRegion.PageHeight);
        foreach (MapRegion region in regions)
            for (int page = 0; page + 1 < region.Pages.Count; page++)
                AssertSimilar(RenderPart($"Map/{region.Name} {page}", upperEdge), RenderPart($"Map/{region.Name} {page + 1}", lowerEdge), $"{region.Name} {page}");
    }

    [Fact]
    public void Buildings_can_be_touched_up_to_their_roofs()
    {
        const int maxFlagHeight = 28;
        IEnumerable<Building> buildings = regions.SelectMany(region => region.Buildings).Select(mapBuilding => mapBuilding.Building).Distinct();
        Assert.All(buildings, building =>
        {
            int roofHeight = MeasureRoofHeight(building);
            Assert.InRange(building.Height, roofHeight, roofHeight + maxFlagHeight);
        });
    }

    /// <summary>The height of a building's highest part that is more than 30 units wide.</summary>
    static int MeasureRoofHeight(Building building)
    {
        const int width = 200, height = 200, minRoofWidth = 30;
        StoneColors colors = StoneColors.ForLand(ForestMap.Region.GetLand(0f));
        var picture = new Picture(SKRect.Create(-width / 2f, -height, width, height), Pen.CreateDrawing(pen => building.Draw(pen, colors, 0)));
        using SKBitmap bitmap = SKBitmap.FromImage(picture.Render(1f));
        return height - Enumerable.Range(0, height).First(y => CountOpaquePixels(y) > minRoofWidth);

        int CountOpaquePixels(int y) => Enumerable.Range(0, width).Count(x => bitmap.GetPixel(x, y).Alpha == byte.MaxValue);
    }

    [Fact]
    public void Nothing_is_built_on_a_road_or_in_a_river()
    {
        const float minRoadDistance = 15f, minRiverDistance = 22f;
        foreach (MapRegion region in regions)
            foreach (MapBuilding mapBuilding in region.Buildings)
            {
                SKRect ground = GetGround(mapBuilding);
                string name = $"{region.Name}: {mapBuilding.Building.Name} at {mapBuilding.X}, {mapBuilding.Y}";
                Assert.True(ground.Left >= 0f && ground.Right <= MapRegion.Width, $"{name} stands on the edge.");
                SKRect groundWithoutRoad = SKRect.Inflate(ground, minRoadDistance, minRoadDistance);
                SKRect groundWithoutRiver = SKRect.Inflate(ground, minRiverDistance, minRiverDistance);
                Assert.False(region.MainRoad.Samples.Any(groundWithoutRoad.Contains), $"{name} stands on the road.");
                Assert.False(region.Rivers.Any(river => river.Samples.Any(groundWithoutRiver.Contains)), $"{name} stands in a river.");
            }
    }

    /// <summary>The area on which a building stands. A tall building may hide a road that lies behind it.</summary>
    static SKRect GetGround(MapBuilding mapBuilding)
    {
        const float maxDepth = 62f;
        Building building = mapBuilding.Building;
        float top = mapBuilding.Y - MathF.Min(building.Height, maxDepth);
        return new SKRect(mapBuilding.X - building.Width / 2f, top, mapBuilding.X + building.Width / 2f, mapBuilding.Y + 4f);
    }

    /// <summary>Names with ascending numbers in the place of "{0}".</summary>
    static string[] CreateNames(string pattern, int count, int first = 1) => [.. Enumerable.Range(first, count).Select(number => string.Format(pattern, number))];

    static Picture Find(string name) => PictureBook.Find(name) ?? throw new InvalidOperationException($"No picture {name}");

    static SKColor[] RenderPart(string name, SKRect part)
    {
        using SKImage image = (Find(name) with { Bounds = part }).Render(1f);
        using SKBitmap bitmap = SKBitmap.FromImage(image);
        return bitmap.Pixels;
    }

    /// <summary>
    /// Checks that two edges have the same colours. The median of the differences counts, because an outline that crosses the join changes a few
    /// pixels, but a visible join changes all of them.
    /// </summary>
    static void AssertSimilar(SKColor[] first, SKColor[] second, string join)
    {
        const int maxDifference = 3;
        int[] differences = [.. first.Zip(second, GetDifference).Order()];
        int median = differences[differences.Length / 2];
        Assert.True(median <= maxDifference, $"{join} differ by {median}");
    }

    static int GetDifference(SKColor a, SKColor b) => Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue);
}
