using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The way of the armies as the game finds it.</summary>
static class StagePath
{
    const int StagesPerPage = 800, StagesPerBoss = 500;

    public static List<(int Row, int Column)> Find(WalkGrid grid, int page) =>
        PathSearch.Find(grid.Walk, grid.Nearest(grid.BaseCamp(page)), grid.Nearest(grid.BaseCamp(page + 1)))
        ?? throw new InvalidOperationException($"No way over page {page}");

    /// <summary>Where the game puts the bosses: every 500 stages, by their share of the cells of their page.</summary>
    public static IReadOnlyList<SKPoint> BossSpots(WalkGrid grid)
    {
        List<(int Row, int Column)>[] ways = [.. Enumerable.Range(0, grid.Pages).Select(page => Find(grid, page))];
        var spots = new List<SKPoint>();
        for (int stage = StagesPerBoss; stage < StagesPerPage * grid.Pages; stage += StagesPerBoss)
        {
            var way = ways[stage / StagesPerPage];
            var (row, column) = way[(int)MathF.Ceiling(stage % StagesPerPage / (float)StagesPerPage * way.Count)];
            spots.Add(grid.Middle(row, column));
        }
        return spots;
    }
}
