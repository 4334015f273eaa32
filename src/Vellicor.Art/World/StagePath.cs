using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The way of the armies as the game finds it.</summary>
static class StagePath
{
    const int StagesPerPage = 800, StagesPerBoss = 500;

    public static List<(int Row, int Column)> Find(WalkGrid grid, int page) =>
        PathSearch.Find(grid.IsWalkable, grid.FindNearestWalkable(grid.GetBaseCamp(page)), grid.FindNearestWalkable(grid.GetBaseCamp(page + 1)))
        ?? throw new InvalidOperationException($"No way over page {page}");

    /// <summary>Where the game puts the bosses: every 500 stages, by their share of the cells of their page.</summary>
    public static IReadOnlyList<SKPoint> FindBossSpots(WalkGrid grid)
    {
        List<(int Row, int Column)>[] ways = [.. Enumerable.Range(0, grid.PageCount).Select(page => Find(grid, page))];
        var spots = new List<SKPoint>();
        for (int stage = StagesPerBoss; stage < StagesPerPage * grid.PageCount; stage += StagesPerBoss)
        {
            var way = ways[stage / StagesPerPage];
            var (row, column) = way[(int)MathF.Ceiling(stage % StagesPerPage / (float)StagesPerPage * way.Count)];
            spots.Add(grid.GetCenter(row, column));
        }
        return spots;
    }
}
