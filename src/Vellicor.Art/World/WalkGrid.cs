using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// The walk grid of a region, filled along the same lines that the picture is stroked along.
/// Row 0 is the top row of the top page. Grid pages are 600 units high, picture pages 601 apart:
/// a cell is therefore looked up by its true place and never by its place on a page.
/// </summary>
sealed class WalkGrid
{
    public const int Columns = 175, RowsPerPage = 150;
    public const float CellSize = 4f;

    public int PageCount { get; }
    public bool[,] IsWalkable { get; }
    public char[,] Spots { get; }

    public WalkGrid(MapRegion region)
    {
        PageCount = region.Pages.Count;
        IsWalkable = new bool[RowsPerPage * PageCount, Columns];
        Spots = new char[RowsPerPage * PageCount, Columns];
        foreach (Curve line in region.Trails.Prepend(region.Path))
            Fill(line);
        foreach (MapSpot mark in region.Spots)
        {
            var (row, column) = GetCell(new SKPoint(mark.X, mark.Y));
            Spots[row, column] = mark.Kind;
        }
    }

    /// <summary>Middle of a cell in region coordinates.</summary>
    public SKPoint GetCenter(int row, int column) => new(2f + CellSize * column, 4f + CellSize * (row - RowsPerPage * (PageCount - 1)));

    public (int Row, int Column) GetCell(SKPoint place) =>
        ((int)MathF.Round((place.Y - 4f) / CellSize) + RowsPerPage * (PageCount - 1), (int)MathF.Round((place.X - 2f) / CellSize));

    public bool Contains(int row, int column) => row >= 0 && column >= 0 && row < RowsPerPage * PageCount && column < Columns;

    /// <summary>One cell wide: a cell that only fills the corner of a diagonal step is left out.</summary>
    void Fill(Curve line)
    {
        var cells = new List<(int Row, int Column)>();
        foreach (SKPoint step in line.Samples)
        {
            var cell = GetCell(step);
            if (!Contains(cell.Row, cell.Column) || cells.Count > 0 && cells[^1] == cell)
                continue;
            if (cells.Count > 1 && Math.Abs(cells[^2].Row - cell.Row) <= 1 && Math.Abs(cells[^2].Column - cell.Column) <= 1)
                cells.RemoveAt(cells.Count - 1);
            cells.Add(cell);
        }
        foreach (var (row, column) in cells)
            IsWalkable[row, column] = true;
    }

    /// <summary>The walkable cell nearest to a place; of equals the first in row order.</summary>
    public (int Row, int Column) FindNearestWalkable(SKPoint place)
    {
        (int, int) best = default;
        float least = float.MaxValue;
        for (int row = 0; row < RowsPerPage * PageCount; row++)
            for (int column = 0; column < Columns; column++)
                if (IsWalkable[row, column] && SKPoint.DistanceSquared(GetCenter(row, column), place) is var distance && distance < least)
                    (best, least) = ((row, column), distance);
        return best;
    }

    /// <summary>Base camp i: the bottom left cell of page i; above the last page its top left cell.</summary>
    public SKPoint GetBaseCamp(int index) => GetCenter(index == PageCount ? 0 : RowsPerPage * (PageCount - index) - 1, 0);
}
