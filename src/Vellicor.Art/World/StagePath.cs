using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The path on which the armies of the players walk, as the game finds it.</summary>
static class StagePath
{
    const int StagesPerPage = 800, StagesPerBoss = 500;

    /// <summary>The cells of the path over one page, from its lower base camp to its upper one.</summary>
    public static List<(int Row, int Column)> Find(WalkGrid grid, int page)
    {
        var start = grid.FindNearestWalkable(grid.GetBaseCamp(page));
        var end = grid.FindNearestWalkable(grid.GetBaseCamp(page + 1));
        return PathSearch.Find(grid.IsWalkable, start, end) ?? throw new InvalidOperationException($"No path over page {page}");
    }

    /// <summary>
    /// The positions of the stage bosses. The game puts one at every 500th stage, and spreads the stages of a page evenly over the cells of
    /// its path.
    /// </summary>
    public static IReadOnlyList<SKPoint> FindBossSpots(WalkGrid grid)
    {
        List<(int Row, int Column)>[] paths = [.. Enumerable.Range(0, grid.PageCount).Select(page => Find(grid, page))];
        var spots = new List<SKPoint>();
        for (int stage = StagesPerBoss; stage < StagesPerPage * grid.PageCount; stage += StagesPerBoss)
        {
            var path = paths[stage / StagesPerPage];
            float pageProgress = stage % StagesPerPage / (float)StagesPerPage;
            var (row, column) = path[(int)MathF.Ceiling(pageProgress * path.Count)];
            spots.Add(grid.GetCenter(row, column));
        }
        return spots;
    }
}
