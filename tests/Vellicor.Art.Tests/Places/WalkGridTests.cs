using SkiaSharp;

namespace Vellicor.Art.Tests;

/// <summary>The walk grid of the game keeps its rules and follows the lines of the picture.</summary>
public class WalkGridTests
{
    static readonly string[] objects = ["mine wagon", "lumber box", "flower box", "worker base"];
    static readonly string[] workers = ["worker", "gardener", "logger", "alchemist", "smith", "merchant"];

    readonly MapRegion region = ForestMap.Region;
    readonly WalkGrid grid = new(ForestMap.Region);
    readonly GameGrid game = new(ForestMap.Region.Pages.Count);

    [Fact]
    public void Marks_are_read_in_their_order()
    {
        Assert.Equal(objects, Names('2'));
        Assert.Equal(Enumerable.Range(1, 13).Select(level => $"dungeon {level}"), Names('3'));
        Assert.Equal(workers, Names('4'));
        Assert.Single(game.Marks['2'].Select(cell => cell.Row / WalkGrid.RowsPerPage).Distinct());
    }

    [Fact]
    public void Pages_open_into_each_other_once_and_nowhere_else()
    {
        int last = WalkGrid.RowsPerPage * grid.PageCount - 1;
        for (int row = 0; row <= last; row++)
            Assert.False(game.Walk[row, 0] || game.Walk[row, WalkGrid.Columns - 1], $"A side is open in row {row}");
        // The way ends on the last page.
        for (int page = 0; page <= grid.PageCount; page++)
            Assert.Equal(page == 0 ? 0 : 1, Enumerable.Range(1, WalkGrid.Columns - 1).Count(column => IsOpening(Math.Min(page * WalkGrid.RowsPerPage, last), column)));

        bool IsOpening(int row, int column) => game.Walk[row, column] && !game.Walk[row, column - 1];
    }

    [Fact]
    public void Every_walkable_cell_can_be_reached()
    {
        var open = new Stack<(int Row, int Column)>([grid.FindNearestWalkable(grid.GetBaseCamp(0))]);
        var reached = new HashSet<(int, int)>(open);
        while (open.TryPop(out var cell))
            for (int row = Math.Max(cell.Row - 1, 0); row <= Math.Min(cell.Row + 1, game.Walk.GetLength(0) - 1); row++)
                for (int column = cell.Column - 1; column <= cell.Column + 1; column++)
                    if (game.Walk[row, column] && reached.Add((row, column)))
                        open.Push((row, column));
        Assert.Equal(game.Walk.Cast<bool>().Count(walkable => walkable), reached.Count);
    }

    [Fact]
    public void Armies_walk_along_the_drawn_path()
    {
        for (int page = 0; page < grid.PageCount; page++)
        {
            Assert.Equal(WalkGrid.RowsPerPage * (grid.PageCount - page) - 1, grid.FindNearestWalkable(grid.GetBaseCamp(page)).Row);
            AssertFollows(StagePath.Find(grid, page));
        }
    }

    [Theory]
    [InlineData(100)]    // as the game searches
    [InlineData(0)]      // the shortest way
    public void There_is_no_short_cut(int guess)
    {
        var way = PathSearch.Find(game.Walk, grid.FindNearestWalkable(grid.GetBaseCamp(0)), grid.FindNearestWalkable(grid.GetBaseCamp(grid.PageCount)), guess);
        Assert.NotNull(way);
        AssertFollows(way);
    }

    [Fact]
    public void The_worker_reaches_every_box_without_leaving_the_page()
    {
        var home = Cell("worker base");
        foreach (string name in objects[..3])
            foreach (var way in new[] { PathSearch.Find(game.Walk, home, Cell(name)), PathSearch.Find(game.Walk, Cell(name), home) })
            {
                Assert.True(way is { Count: > 20 }, name);
                Assert.All(way, cell => Assert.Equal(home.Row / WalkGrid.RowsPerPage, cell.Row / WalkGrid.RowsPerPage));
            }
    }

    [Fact]
    public void Bosses_stand_at_every_500th_stage() => Assert.Equal(9, StagePath.FindBossSpots(grid).Count);

    /// <summary>Never off the path, which is 28 wide, and never leaping ahead on it.</summary>
    void AssertFollows(List<(int Row, int Column)> way)
    {
        const float beside = 6f;
        const int ahead = 9;
        int before = region.Path.FindNearestSample(grid.GetCenter(way[0].Row, way[0].Column));
        foreach (var (row, column) in way)
        {
            SKPoint place = grid.GetCenter(row, column);
            int step = region.Path.FindNearestSample(place);
            Assert.True(SKPoint.Distance(region.Path.Samples[step], place) <= beside, $"{place} lies off the path");
            Assert.InRange(step - before, 0, ahead);
            before = step;
        }
    }

    IEnumerable<string> Names(char kind) =>
        game.Marks[kind].Select(cell => region.Spots.First(mark => mark.Kind == kind && grid.GetCell(new(mark.X, mark.Y)) == cell).Name);

    (int Row, int Column) Cell(string name) => grid.FindNearestWalkable(region.Spots.Where(mark => mark.Name == name).Select(mark => new SKPoint(mark.X, mark.Y)).First());
}
