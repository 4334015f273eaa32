using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// The cells of a region on which units can walk, which lie along its roads. Row 0 is the upper edge of the highest page. Cells must be found by their position
/// in the region, never by their position on a page: pages of the grid are 600 units high, but those of the picture are 601 units apart.
/// </summary>
sealed class WalkGrid
{
    public const int Columns = 175, RowsPerPage = 150;

    /// <summary>Width and height of a cell in units of the map.</summary>
    public const float CellSize = 4f;

    /// <summary>The centre of the first cell of the lowest page, in units of the map.</summary>
    const float FirstCenterX = 2f, FirstCenterY = 4f;

    public WalkGrid(MapRegion region)
    {
        PageCount = region.Pages.Count;
        IsWalkable = new bool[RowsPerPage * PageCount, Columns];
        SpotCharacters = new char[RowsPerPage * PageCount, Columns];
        foreach (Curve road in region.SideRoads.Prepend(region.MainRoad))
            MakeWalkableAlong(road);
        foreach (MapSpot spot in region.Spots)
        {
            var (row, column) = GetCell(new SKPoint(spot.X, spot.Y));
            SpotCharacters[row, column] = GetMapFileCharacter(spot.Kind);
        }
    }

    static char GetMapFileCharacter(MapSpotKind kind) => (char)kind;

    public int PageCount { get; }

    /// <summary>Whether units can walk on a cell, by its row and column.</summary>
    public bool[,] IsWalkable { get; }

    /// <summary>What is in each cell, as a character of the game's map files: '3' for a dungeon, for example. Cells in which nothing is have '\0'.</summary>
    public char[,] SpotCharacters { get; }

    int LowestPageRow => RowsPerPage * (PageCount - 1);

    /// <summary>The centre of a cell in coordinates of the region.</summary>
    public SKPoint GetCenter(int row, int column) => new(FirstCenterX + CellSize * column, FirstCenterY + CellSize * (row - LowestPageRow));

    public (int Row, int Column) GetCell(SKPoint point)
    {
        int row = (int)MathF.Round((point.Y - FirstCenterY) / CellSize) + LowestPageRow;
        int column = (int)MathF.Round((point.X - FirstCenterX) / CellSize);
        return (row, column);
    }

    public bool Contains(int row, int column) => row >= 0 && column >= 0 && row < RowsPerPage * PageCount && column < Columns;

    /// <summary>
    /// Makes the cells along a line walkable. The road is one cell wide: where it runs diagonally, the cells beside the diagonal are left out.
    /// </summary>
    void MakeWalkableAlong(Curve line)
    {
        var cells = new List<(int Row, int Column)>();
        foreach (SKPoint point in line.Samples)
        {
            var cell = GetCell(point);
            bool isSameCell = cells.Count > 0 && cells[^1] == cell;
            if (!Contains(cell.Row, cell.Column) || isSameCell)
                continue;

            bool isLastCellDetour = cells.Count > 1 && AreNeighbors(cells[^2], cell);
            if (isLastCellDetour)
                cells.RemoveAt(cells.Count - 1);
            cells.Add(cell);
        }
        foreach (var (row, column) in cells)
            IsWalkable[row, column] = true;
    }

    /// <summary>Whether two cells touch each other, at least at a corner.</summary>
    static bool AreNeighbors((int Row, int Column) first, (int Row, int Column) second) =>
        Math.Abs(first.Row - second.Row) <= 1 && Math.Abs(first.Column - second.Column) <= 1;

    /// <summary>The walkable cell nearest to a point. Among equally near cells, the upper and then the left one is chosen.</summary>
    public (int Row, int Column) FindNearestWalkable(SKPoint point)
    {
        (int, int) nearestCell = default;
        float minSquaredDistance = float.MaxValue;
        for (int row = 0; row < RowsPerPage * PageCount; row++)
            for (int column = 0; column < Columns; column++)
            {
                if (!IsWalkable[row, column])
                    continue;
                float squaredDistance = SKPoint.DistanceSquared(GetCenter(row, column), point);
                if (squaredDistance < minSquaredDistance)
                {
                    nearestCell = (row, column);
                    minSquaredDistance = squaredDistance;
                }
            }
        return nearestCell;
    }

    /// <summary>
    /// The base camp with an index from 0 to the number of pages. Each page has one in its bottom left corner, and the highest page also has
    /// the last one in its top left corner.
    /// </summary>
    public SKPoint GetBaseCamp(int index)
    {
        int row = index == PageCount ? 0 : RowsPerPage * (PageCount - index) - 1;
        return GetCenter(row, column: 0);
    }
}
