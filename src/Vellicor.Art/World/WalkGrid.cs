using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// The walk grid of a region, filled along the same lines that the picture is stroked along.
/// Row 0 is the top row of the top page. Grid pages are 600 units high, picture pages 601 apart:
/// a cell is therefore looked up by its true place and never by its place on a page.
/// </summary>
sealed class WalkGrid
{
    public const int Columns = 175, Rows = 150;
    public const float Cell = 4f;

    public int Pages { get; }
    public bool[,] Walk { get; }
    public char[,] Marks { get; }

    public WalkGrid(MapRegion region)
    {
        Pages = region.Pages.Count;
        Walk = new bool[Rows * Pages, Columns];
        Marks = new char[Rows * Pages, Columns];
        foreach (Curve line in region.Trails.Prepend(region.Path))
            Fill(line);
        foreach (MapMark mark in region.Marks)
        {
            var (row, column) = CellAt(new SKPoint(mark.X, mark.Y));
            Marks[row, column] = mark.Kind;
        }
    }

    /// <summary>Middle of a cell in region coordinates.</summary>
    public SKPoint Middle(int row, int column) => new(2f + Cell * column, 4f + Cell * (row - Rows * (Pages - 1)));

    public (int Row, int Column) CellAt(SKPoint place) =>
        ((int)MathF.Round((place.Y - 4f) / Cell) + Rows * (Pages - 1), (int)MathF.Round((place.X - 2f) / Cell));

    public bool Holds(int row, int column) => row >= 0 && column >= 0 && row < Rows * Pages && column < Columns;

    /// <summary>One cell wide: a cell that only fills the corner of a diagonal step is left out.</summary>
    void Fill(Curve line)
    {
        var cells = new List<(int Row, int Column)>();
        foreach (SKPoint step in line.Samples)
        {
            var cell = CellAt(step);
            if (!Holds(cell.Row, cell.Column) || cells.Count > 0 && cells[^1] == cell)
                continue;
            if (cells.Count > 1 && Math.Abs(cells[^2].Row - cell.Row) <= 1 && Math.Abs(cells[^2].Column - cell.Column) <= 1)
                cells.RemoveAt(cells.Count - 1);
            cells.Add(cell);
        }
        foreach (var (row, column) in cells)
            Walk[row, column] = true;
    }

    /// <summary>The walkable cell nearest to a place; of equals the first in row order.</summary>
    public (int Row, int Column) Nearest(SKPoint place)
    {
        (int, int) best = default;
        float least = float.MaxValue;
        for (int row = 0; row < Rows * Pages; row++)
            for (int column = 0; column < Columns; column++)
                if (Walk[row, column] && SKPoint.DistanceSquared(Middle(row, column), place) is var distance && distance < least)
                    (best, least) = ((row, column), distance);
        return best;
    }

    /// <summary>Base camp i: the bottom left cell of page i; above the last page its top left cell.</summary>
    public SKPoint BaseCamp(int index) => Middle(index == Pages ? 0 : Rows * (Pages - index) - 1, 0);
}
