using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Finds the route on which the armies of the players walk over the map. It is the same route that the game finds.</summary>
static class StageRoute
{
    const int StagesPerPage = 800, StagesPerBoss = 500;

    /// <summary>The cells of the route over one page, from the base camp at the bottom of the page to the base camp at its top.</summary>
    public static List<(int Row, int Column)> FindCells(WalkGrid grid, int page)
    {
        var start = grid.FindNearestWalkable(grid.GetBaseCamp(page));
        var end = grid.FindNearestWalkable(grid.GetBaseCamp(page + 1));
        return PathSearch.Find(grid.IsWalkable, start, end) ?? throw new InvalidOperationException($"No route over page {page}");
    }

    /// <summary>
    /// The positions of the bosses on the map. One waits at every 500th stage. A page of the map contains 800 stages, which are spread evenly over the cells of
    /// the route on that page.
    /// </summary>
    public static IReadOnlyList<SKPoint> FindBossSpots(WalkGrid grid)
    {
        List<(int Row, int Column)>[] cellsOfPages = [.. Enumerable.Range(0, grid.PageCount).Select(page => FindCells(grid, page))];
        var bossSpots = new List<SKPoint>();
        int stageCount = StagesPerPage * grid.PageCount;
        for (int stage = StagesPerBoss; stage < stageCount; stage += StagesPerBoss)
        {
            List<(int Row, int Column)> cells = cellsOfPages[stage / StagesPerPage];
            float progressOnPage = stage % StagesPerPage / (float)StagesPerPage;
            int cellIndexRoundedAsInGame = Math.Min((int)MathF.Ceiling(progressOnPage * cells.Count), cells.Count - 1);
            var (row, column) = cells[cellIndexRoundedAsInGame];
            bossSpots.Add(grid.GetCenter(row, column));
        }
        return bossSpots;
    }
}
