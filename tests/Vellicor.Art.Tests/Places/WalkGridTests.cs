using SkiaSharp;

namespace Vellicor.Art.Tests;

/// <summary>The walk grid of the game fits the roads in the pictures of the map, and units can reach whatever they walk to.</summary>
public class WalkGridTests
{
    static readonly string[] productionObjects = ["mine wagon", "lumber box", "flower box", "worker base"];
    static readonly string[] workers = ["worker", "gardener", "logger", "alchemist", "smith", "merchant"];

    readonly MapRegion region = ForestMap.Region;
    readonly WalkGrid grid = new(ForestMap.Region);
    readonly GameGrid game = new(ForestMap.Region.Pages.Count);

    /// <summary>The map's files only say in which cells there is a dungeon, for example. Their order decides which one it is for the game.</summary>
    [Fact]
    public void The_game_finds_each_dungeon_worker_and_box_where_the_maps_picture_shows_it()
    {
        Assert.Equal(productionObjects, GetSpotNames(MapSpotKind.ProductionObject));
        Assert.Equal(Enumerable.Range(1, 13).Select(level => $"dungeon {level}"), GetSpotNames(MapSpotKind.Dungeon));
        Assert.Equal(workers, GetSpotNames(MapSpotKind.Worker));
    }

    [Fact]
    public void Nobody_can_leave_the_map_at_its_sides()
    {
        const int firstColumn = 0, lastColumn = WalkGrid.Columns - 1;

        for (int row = 0; row < WalkGrid.RowsPerPage * grid.PageCount; row++)
            Assert.False(game.IsWalkable[row, firstColumn] || game.IsWalkable[row, lastColumn], $"A side is open in row {row}");
    }

    /// <summary>The road begins at the lower edge of the map, and ends on its highest page.</summary>
    [Fact]
    public void Only_the_road_leads_from_one_page_of_the_map_to_the_next()
    {
        int lowerEdgeOfMap = WalkGrid.RowsPerPage * grid.PageCount - 1;

        Assert.Equal(0, CountWaysAcross(row: 0));
        Assert.Equal(1, CountWaysAcross(lowerEdgeOfMap));
        for (int page = 1; page < grid.PageCount; page++)
            Assert.Equal(1, CountWaysAcross(page * WalkGrid.RowsPerPage));
    }

    [Fact]
    public void From_the_beginning_of_the_road_every_walkable_cell_can_be_reached()
    {
        int walkableCells = game.IsWalkable.Cast<bool>().Count(isWalkable => isWalkable);

        int reachableCells = CountReachableCells(grid.FindNearestWalkable(grid.GetBaseCamp(0)));

        Assert.Equal(walkableCells, reachableCells);
    }

    [Fact]
    public void Armies_walk_along_the_drawn_road_on_each_page_of_the_map()
    {
        for (int page = 0; page < grid.PageCount; page++)
            AssertFollowsRoad(StageRoute.FindCells(grid, page));
    }

    [Fact]
    public void Armies_begin_each_page_of_the_map_at_its_lower_edge()
    {
        for (int page = 0; page < grid.PageCount; page++)
        {
            int lowerEdgeOfPage = WalkGrid.RowsPerPage * (grid.PageCount - page) - 1;

            Assert.Equal(lowerEdgeOfPage, grid.FindNearestWalkable(grid.GetBaseCamp(page)).Row);
        }
    }

    /// <summary>The game searches faster if it estimates how far the goal is, and then doesn't always find the shortest way.</summary>
    [Theory]
    [InlineData(100)]
    [InlineData(0)]
    public void The_way_from_the_beginning_of_the_map_to_its_end_has_no_short_cut_beside_the_road(int estimatePerCell)
    {
        var start = grid.FindNearestWalkable(grid.GetBaseCamp(0));
        var end = grid.FindNearestWalkable(grid.GetBaseCamp(grid.PageCount));

        var path = PathSearch.Find(game.IsWalkable, start, end, estimatePerCell);

        Assert.NotNull(path);
        AssertFollowsRoad(path);
    }

    /// <summary>He carries gold, wood and flowers home. The player sees him only while the map shows this page.</summary>
    [Theory]
    [InlineData("mine wagon")]
    [InlineData("lumber box")]
    [InlineData("flower box")]
    public void The_worker_stays_on_one_page_of_the_map_on_his_way_to_a_box_and_back(string box)
    {
        var home = FindSpotCell("worker base");

        var wayToBox = PathSearch.Find(game.IsWalkable, home, FindSpotCell(box));
        var wayBack = PathSearch.Find(game.IsWalkable, FindSpotCell(box), home);

        Assert.NotNull(wayToBox);
        Assert.NotNull(wayBack);
        Assert.All(wayToBox.Concat(wayBack), cell => Assert.Equal(GetPage(home), GetPage(cell)));
    }

    [Fact]
    public void A_boss_stands_on_the_map_at_every_500th_stage()
    {
        const int stagesPerPage = 800;
        int stages = stagesPerPage * grid.PageCount;

        Assert.Equal(stages / 500, StageRoute.FindBossSpots(grid).Count);
    }

    static int GetPage((int Row, int Column) cell) => cell.Row / WalkGrid.RowsPerPage;

    /// <summary>The number of places at which units can cross a row of the map.</summary>
    int CountWaysAcross(int row) =>
        Enumerable.Range(1, WalkGrid.Columns - 1).Count(column => game.IsWalkable[row, column] && !game.IsWalkable[row, column - 1]);

    int CountReachableCells((int Row, int Column) start)
    {
        var openCells = new Stack<(int Row, int Column)>([start]);
        var reachedCells = new HashSet<(int, int)>(openCells);
        int lastRow = game.IsWalkable.GetLength(0) - 1;
        while (openCells.TryPop(out var cell))
            for (int row = Math.Max(cell.Row - 1, 0); row <= Math.Min(cell.Row + 1, lastRow); row++)
                for (int column = cell.Column - 1; column <= cell.Column + 1; column++)
                    if (game.IsWalkable[row, column] && reachedCells.Add((row, column)))
                        openCells.Push((row, column));
        return reachedCells.Count;
    }

    /// <summary>Checks that cells stay on the drawn road, which is 28 units wide, and never leave out a part of it.</summary>
    void AssertFollowsRoad(List<(int Row, int Column)> cells)
    {
        const float maxDistance = 6f;
        const int maxStep = 9;
        int previousSample = region.MainRoad.FindNearestSample(grid.GetCenter(cells[0].Row, cells[0].Column));
        foreach (var (row, column) in cells)
        {
            SKPoint center = grid.GetCenter(row, column);
            int sample = region.MainRoad.FindNearestSample(center);
            Assert.True(SKPoint.Distance(region.MainRoad.Samples[sample], center) <= maxDistance, $"{center} lies off the road");
            Assert.InRange(sample - previousSample, 0, maxStep);
            previousSample = sample;
        }
    }

    IEnumerable<string> GetSpotNames(MapSpotKind kind) =>
        game.Spots[kind].Select(cell => region.Spots.First(spot => spot.Kind == kind && grid.GetCell(new(spot.X, spot.Y)) == cell).Name);

    /// <summary>The walkable cell next to a spot.</summary>
    (int Row, int Column) FindSpotCell(string name)
    {
        MapSpot spot = region.Spots.First(spot => spot.Name == name);
        return grid.FindNearestWalkable(new SKPoint(spot.X, spot.Y));
    }
}
