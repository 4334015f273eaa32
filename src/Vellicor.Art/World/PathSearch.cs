namespace Vellicor.Art;

/// <summary>A plain search with the costs of the game: straight steps 10, diagonal ones 14, a cell of remaining distance 100.</summary>
static class PathSearch
{
    static readonly (int Row, int Column, int Cost)[] steps =
        [(-1, -1, 14), (0, -1, 10), (1, -1, 14), (-1, 0, 10), (1, 0, 10), (-1, 1, 14), (0, 1, 10), (1, 1, 14)];

    /// <summary>The cells from start to the one before the end; null when there is no way. Guess 0 finds the shortest way.</summary>
    public static List<(int Row, int Column)>? Find(bool[,] walk, (int Row, int Column) start, (int Row, int Column) end, int guess = 100)
    {
        var parents = new Dictionary<(int, int), (int, int)> { [start] = start };
        var costs = new Dictionary<(int, int), int> { [start] = 0 };
        var open = new PriorityQueue<(int Row, int Column), int>();
        open.Enqueue(start, 0);
        while (open.TryDequeue(out var cell, out _))
        {
            if (cell == end)
                return CreatePath(parents, start, end);
            foreach (var (down, right, cost) in steps)
            {
                var next = (Row: cell.Row + down, Column: cell.Column + right);
                if (next.Row < 0 || next.Column < 0 || next.Row >= walk.GetLength(0) || next.Column >= walk.GetLength(1)
                    || !walk[next.Row, next.Column] || next == (0, 0) || !parents.TryAdd(next, cell))
                    continue;
                costs[next] = costs[cell] + cost;
                open.Enqueue(next, costs[next] + guess * (Math.Abs(next.Row - end.Row) + Math.Abs(next.Column - end.Column)));
            }
        }
        return null;
    }

    static List<(int, int)> CreatePath(Dictionary<(int, int), (int, int)> parents, (int, int) start, (int, int) end)
    {
        var way = new List<(int, int)>();
        for (var cell = end; cell != start;)
            way.Add(cell = parents[cell]);
        way.Reverse();
        return way;
    }
}
