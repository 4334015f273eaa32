namespace Vellicor.Game;

/// <summary>
/// Finds paths over the walk grid with the A* algorithm. The grid's cells contain the state of a search, so only one search can run at a time.
/// </summary>
public sealed class AStar(eAStarType astarType, eHeuristicType heuristicType)
{
    const int DIAGONAL_COST = 14, STRAIGHT_COST = 10;

    /// <summary>The factor by which a best-first search multiplies the estimated distance to the goal.</summary>
    const float BestFirstWeight = 100f;

    static readonly (int Rows, int Columns, int Cost)[] steps =
    [
        (-1, -1, DIAGONAL_COST), (0, -1, STRAIGHT_COST), (1, -1, DIAGONAL_COST),
        (-1,  0, STRAIGHT_COST),                         (1,  0, STRAIGHT_COST),
        (-1,  1, DIAGONAL_COST), (0,  1, STRAIGHT_COST), (1,  1, DIAGONAL_COST),
    ];

    /// <summary>The cells that the search has reached, but from which it hasn't continued yet. The one with the lowest estimated cost comes first.</summary>
    readonly PriorityQueue<int, Node> openNodes = new();
    readonly ForestGrid grid = ForestGrid.Instance;

    public void SetAStarType(eAStarType type) => astarType = type;
    public void SetHeuristicType(eHeuristicType type) => heuristicType = type;

    /// <summary>Finds a path between two cells.</summary>
    /// <returns>The path's cells without the last one, or null if there is no path.</returns>
    public List<Node>? FindPath(Node startNode, Node endNode)
    {
        grid.ResetNodes();
        openNodes.Clear();
        Open(startNode);
        while (!openNodes.IsEmpty)
        {
            Node node = openNodes.DequeueValue();
            node.isClosed = true;
            if (node == endNode)
                return TracePathBack(endNode);
            OpenNeighbors(node, endNode);
        }
        return null;
    }

    public float EstimateCost(int rows, int columns)
    {
        float distance = heuristicType switch
        {
            eHeuristicType.Manhattan => rows + columns,
            eHeuristicType.Euclidean => MathF.Sqrt(rows * rows + columns * columns),
            _ => Math.Max(rows, columns),
        };
        return astarType == eAStarType.BestFirstSearch ? distance * BestFirstWeight : distance;
    }

    void OpenNeighbors(Node node, Node endNode)
    {
        foreach (var (rowStep, columnStep, stepCost) in steps)
        {
            Node? neighbor = GetWalkableNode(node.Row + rowStep, node.Column + columnStep);
            if (neighbor is null || neighbor.isClosed)
                continue;

            bool wasReachedBefore = neighbor.isOpened;
            if (wasReachedBefore)
            {
                SetCostThatMapPicturesNeed(neighbor, stepCost);
                continue;
            }
            neighbor.parent = node;
            neighbor.costFromStart = node.costFromStart + stepCost;
            float estimatedRemainingCost = EstimateCost(Math.Abs(neighbor.Row - endNode.Row), Math.Abs(neighbor.Column - endNode.Column));
            neighbor.estimatedTotalCost = (int)(estimatedRemainingCost + neighbor.costFromStart);
            Open(neighbor);
        }
    }

    /// <summary>
    /// Called when the search reaches a cell again. A usual A* search would keep the cheaper of both paths. This one keeps the first path, and sets its cost to
    /// that of the last step, because the map's pictures were made for the paths that result from this.
    /// </summary>
    static void SetCostThatMapPicturesNeed(Node node, int lastStepCost) => node.costFromStart = lastStepCost;

    /// <summary>Gets a cell of the grid, or null if nobody can walk there. The first cell of the grid is never part of a path.</summary>
    Node? GetWalkableNode(int row, int column)
    {
        Node?[,] nodes = grid.Nodes;
        bool isInGrid = row >= 0 && column >= 0 && row < nodes.GetLength(0) && column < nodes.GetLength(1);
        bool isFirstCell = row == 0 && column == 0;
        return isInGrid && !isFirstCell ? nodes[row, column] : null;
    }

    void Open(Node node)
    {
        node.isOpened = true;
        openNodes.Enqueue(node.estimatedTotalCost, node);
    }

    /// <summary>Collects the cells from the start to the cell before the end.</summary>
    static List<Node> TracePathBack(Node endNode)
    {
        var path = new List<Node>();
        for (Node? node = endNode.parent; node is not null; node = node.parent)
            path.Add(node);
        path.Reverse();
        return path;
    }
}
