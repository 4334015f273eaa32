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

    /// <summary>The game draws pictures on several threads at once.</summary>
    [Fact]
    public void Each_picture_of_a_place_shows_more_than_a_few_colors()
    {
        const int fewColors = 5;
        IEnumerable<string> pictures = battles.SelectMany(set => set).Select(name => "Battle/" + name).Concat(otherPictures);

        IEnumerable<string> emptyPictures = pictures.AsParallel().Where(name => CountColors(name) <= fewColors);

        Assert.Empty(emptyPictures);
    }

    /// <summary>The backgrounds slide past one after the other, and after the last one comes the first one again.</summary>
    [Fact]
    public void Each_background_of_a_battle_continues_the_one_before_without_a_visible_join() => Parallel.ForEach(battles, backgrounds =>
    {
        for (int i = 0; i < backgrounds.Length; i++)
        {
            string background = backgrounds[i];
            string nextBackground = backgrounds[(i + 1) % backgrounds.Length];

            AssertSimilar(RenderRightEdge(background), RenderLeftEdge(nextBackground), $"{background} and {nextBackground}");
        }
    });

    /// <summary>The game asks for a tree or rock of any landscape, and adds the background of the battle.</summary>
    [Theory]
    //          the game asks for            it gets
    [InlineData("desert/1",    "w3",         "winter/1")]       // a background with snow
    [InlineData("winter/2",    "hellfire5",  "rock area/2")]    // with lava
    [InlineData("winter/2",    "bg1",        "forest/2")]       // with trees
    public void Trees_and_rocks_fit_the_background_of_the_battle(string requestedObject, string background, string drawnObject)
    {
        Picture picture = Find($"Environment/{requestedObject}/{background}");

        Assert.Equal(Find($"Environment/{drawnObject}").Bounds, picture.Bounds);
    }

    [Fact]
    public void Each_page_of_the_map_continues_the_one_below_without_a_visible_join()
    {
        foreach (MapRegion region in regions)
            for (int page = 1; page < region.Pages.Count; page++)
                AssertSimilar(RenderLowerEdge(region, page), RenderUpperEdge(region, page - 1), $"{region.Name}, page {page}");
    }

    /// <summary>The height of a building decides how far up it reacts to a touch. A flag may rise above it.</summary>
    [Fact]
    public void Buildings_on_the_map_can_be_touched_up_to_their_roofs()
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
    public void No_building_is_cut_off_at_a_side_of_the_map()
    {
        foreach (MapRegion region in regions)
            Assert.All(region.Buildings, building =>
            {
                SKRect ground = GetGround(building);
                Assert.InRange(ground.Left, 0f, MapRegion.Width);
                Assert.InRange(ground.Right, 0f, MapRegion.Width);
            });
    }

    [Fact]
    public void No_building_stands_on_the_road()
    {
        const float halfWidthOfRoad = 15f;

        foreach (MapRegion region in regions)
            Assert.All(region.Buildings, building => Assert.False(IsCrossedBy(region.MainRoad, building, halfWidthOfRoad)));
    }

    [Fact]
    public void No_building_stands_in_a_river()
    {
        const float halfWidthOfRiver = 22f;

        foreach (MapRegion region in regions)
            foreach (Curve river in region.Rivers)
                Assert.All(region.Buildings, building => Assert.False(IsCrossedBy(river, building, halfWidthOfRiver)));
    }

    /// <summary>Whether a road or river runs over the ground of a building.</summary>
    static bool IsCrossedBy(Curve line, MapBuilding building, float halfWidthOfLine)
    {
        SKRect groundWithoutLine = SKRect.Inflate(GetGround(building), halfWidthOfLine, halfWidthOfLine);
        return line.Samples.Any(groundWithoutLine.Contains);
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

    static int CountColors(string name)
    {
        using SKImage image = Find(name).Render(0.2f);
        using SKBitmap bitmap = SKBitmap.FromImage(image);
        return bitmap.Pixels.Where(pixel => pixel.Alpha > 0).Distinct().Count();
    }

    static SKColor[] RenderLeftEdge(string background) => RenderPart($"Battle/{background}", new SKRect(0f, 0f, 1f, BattleStrip.Height));

    static SKColor[] RenderRightEdge(string background) =>
        RenderPart($"Battle/{background}", new SKRect(BattleStrip.Width - 1f, 0f, BattleStrip.Width, BattleStrip.Height));

    static SKColor[] RenderUpperEdge(MapRegion region, int page) => RenderPart($"Map/{region.Name} {page}", new SKRect(0f, 0f, MapRegion.Width, 1f));

    /// <summary>The part of a page that the next one below also shows. Pages overlap by one unit.</summary>
    static SKColor[] RenderLowerEdge(MapRegion region, int page) =>
        RenderPart($"Map/{region.Name} {page}", new SKRect(0f, MapRegion.PageStep, MapRegion.Width, MapRegion.PageHeight));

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
