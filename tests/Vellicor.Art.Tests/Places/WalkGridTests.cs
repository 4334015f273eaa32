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

    [Fact]
    public void Spots_are_read_in_their_order()
    {
        Assert.Equal(productionObjects, GetSpotNames(MapSpotKind.ProductionObject));
        Assert.Equal(Enumerable.Range(1, 13).Select(level => $"dungeon {level}"), GetSpotNames(MapSpotKind.Dungeon));
        Assert.Equal(workers, GetSpotNames(MapSpotKind.Worker));
    }

    [Fact]
    public void All_production_objects_lie_on_the_same_page() =>
        Assert.Single(game.Spots[MapSpotKind.ProductionObject].Select(cell => cell.Row / WalkGrid.RowsPerPage).Distinct());

    [Fact]
    public void Nobody_can_leave_the_map_at_its_sides()
    {
        for (int row = 0; row < WalkGrid.RowsPerPage * grid.PageCount; row++)
            Assert.False(game.IsWalkable[row, 0] || game.IsWalkable[row, WalkGrid.Columns - 1], $"A side is open in row {row}");
    }

    /// <summary>The road ends on the highest page, so that page has no opening at its top.</summary>
    [Fact]
    public void Pages_open_into_each_other_once()
    {
        int lastRow = WalkGrid.RowsPerPage * grid.PageCount - 1;
        Assert.Equal(0, CountOpenings(row: 0));
        for (int page = 1; page <= grid.PageCount; page++)
            Assert.Equal(1, CountOpenings(Math.Min(page * WalkGrid.RowsPerPage, lastRow)));

        int CountOpenings(int row) => Enumerable.Range(1, WalkGrid.Columns - 1).Count(column => game.IsWalkable[row, column] && !game.IsWalkable[row, column - 1]);
    }

    [Fact]
    public void Every_walkable_cell_can_be_reached()
    {
        var openCells = new Stack<(int Row, int Column)>([grid.FindNearestWalkable(grid.GetBaseCamp(0))]);
        var reachedCells = new HashSet<(int, int)>(openCells);
        int lastRow = game.IsWalkable.GetLength(0) - 1;
        while (openCells.TryPop(out var cell))
            for (int row = Math.Max(cell.Row - 1, 0); row <= Math.Min(cell.Row + 1, lastRow); row++)
                for (int column = cell.Column - 1; column <= cell.Column + 1; column++)
                    if (game.IsWalkable[row, column] && reachedCells.Add((row, column)))
                        openCells.Push((row, column));
        Assert.Equal(game.IsWalkable.Cast<bool>().Count(isWalkable => isWalkable), reachedCells.Count);
    }

    [Fact]
    public void Armies_walk_along_the_drawn_road()
    {
        for (int page = 0; page < grid.PageCount; page++)
        {
            int lastRowOfPage = WalkGrid.RowsPerPage * (grid.PageCount - page) - 1;
            Assert.Equal(lastRowOfPage, grid.FindNearestWalkable(grid.GetBaseCamp(page)).Row);
            AssertFollowsRoad(StageRoute.FindCells(grid, page));
        }
    }

    [Theory]
    [InlineData(100)]    // as the game searches
    [InlineData(0)]      // the shortest path
    public void There_is_no_short_cut(int estimatePerCell)
    {
        var start = grid.FindNearestWalkable(grid.GetBaseCamp(0));
        var end = grid.FindNearestWalkable(grid.GetBaseCamp(grid.PageCount));
        var path = PathSearch.Find(game.IsWalkable, start, end, estimatePerCell);
        Assert.NotNull(path);
        AssertFollowsRoad(path);
    }

    [Fact]
    public void The_worker_reaches_every_box_without_leaving_the_page()
    {
        const int minLength = 20;
        var home = FindSpotCell("worker base");
        foreach (string name in productionObjects[..3])
        {
            var box = FindSpotCell(name);
            foreach (var path in new[] { PathSearch.Find(game.IsWalkable, home, box), PathSearch.Find(game.IsWalkable, box, home) })
            {
                Assert.True(path is { Count: > minLength }, name);
                Assert.All(path, cell => Assert.Equal(home.Row / WalkGrid.RowsPerPage, cell.Row / WalkGrid.RowsPerPage));
            }
        }
    }

    [Fact]
    public void Bosses_stand_at_every_500th_stage() => Assert.Equal(9, StageRoute.FindBossSpots(grid).Count);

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
