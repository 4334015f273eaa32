namespace Vellicor.Art;

/// <summary>
/// Finds paths on a walk grid almost as the game does (A* search). A straight step costs 10 and a diagonal step 14. The remaining cost is estimated at 100
/// per cell. This is far too much, so the path isn't always the shortest one.
/// </summary>
static class PathSearch
{
    const int StraightCost = 10, DiagonalCost = 14;

    static readonly (int Down, int Right, int Cost)[] steps =
    [
        (-1, -1, DiagonalCost), (0, -1, StraightCost), (1, -1, DiagonalCost),
        (-1, 0, StraightCost), (1, 0, StraightCost),
        (-1, 1, DiagonalCost), (0, 1, StraightCost), (1, 1, DiagonalCost),
    ];

    /// <summary>The cells of a path from its start to the cell before its end, or null if there is no path.</summary>
    /// <param name="estimatePerCell">The estimated cost of each cell that remains. With 0, the path is the shortest one, or hardly longer.</param>
    public static List<(int Row, int Column)>? Find(bool[,] isWalkable, (int Row, int Column) start, (int Row, int Column) end,
        int estimatePerCell = 100)
    {
        var previousCells = new Dictionary<(int, int), (int, int)> { [start] = start };
        var costs = new Dictionary<(int, int), int> { [start] = 0 };
        var openCells = new PriorityQueue<(int Row, int Column), int>();
        openCells.Enqueue(start, 0);
        while (openCells.TryDequeue(out var cell, out _))
        {
            if (cell == end)
                return GetCellsBeforeEnd(previousCells, start, end);

            foreach (var (down, right, cost) in steps)
            {
                var neighbor = (Row: cell.Row + down, Column: cell.Column + right);
                if (!CanEnter(isWalkable, neighbor.Row, neighbor.Column) || !previousCells.TryAdd(neighbor, cell))
                    continue;
                costs[neighbor] = costs[cell] + cost;
                int remainingCells = Math.Abs(neighbor.Row - end.Row) + Math.Abs(neighbor.Column - end.Column);
                openCells.Enqueue(neighbor, costs[neighbor] + estimatePerCell * remainingCells);
            }
        }
        return null;
    }

    /// <summary>Whether a cell is inside the grid and walkable. As in the game, the cell in row 0 and column 0 can never be entered.</summary>
    static bool CanEnter(bool[,] isWalkable, int row, int column)
    {
        bool isInside = row >= 0 && column >= 0 && row < isWalkable.GetLength(0) && column < isWalkable.GetLength(1);
        bool isFirstCell = row == 0 && column == 0;
        return isInside && !isFirstCell && isWalkable[row, column];
    }

    static List<(int, int)> GetCellsBeforeEnd(Dictionary<(int, int), (int, int)> previousCells, (int, int) start, (int, int) end)
    {
        var path = new List<(int, int)>();
        var cell = end;
        while (cell != start)
        {
            cell = previousCells[cell];
            path.Add(cell);
        }
        path.Reverse();
        return path;
    }
}
