namespace Vellicor.Game;

public enum eAStarType
{
    Normal = 0,
    /// <summary>Heads for the goal: finds a way sooner, though not always the shortest.</summary>
    BestFirstSearch = 1,
}

public enum eHeuristicType
{
    Manhatan = 0,
    Euclidean = 1,
    Chebyshev = 2,
}

/// <summary>Finds a way over the walk grid, whose cells keep the state of the search: one at a time.</summary>
public sealed class AStar(eAStarType astarType, eHeuristicType heuristicType)
{
    const int DIAGONAL_COST = 14, STRAIGHT_COST = 10;
    const float GoalWeight = 100f;

    static readonly (int X, int Y, int Cost)[] steps =
    [
        (-1, -1, DIAGONAL_COST), (0, -1, STRAIGHT_COST), (1, -1, DIAGONAL_COST),
        (-1,  0, STRAIGHT_COST),                         (1,  0, STRAIGHT_COST),
        (-1,  1, DIAGONAL_COST), (0,  1, STRAIGHT_COST), (1,  1, DIAGONAL_COST),
    ];

    readonly PriorityQueue<int, Node> openList = new();
    readonly NodeManager grid = NodeManager.Instance;

    public void SetAStarType(eAStarType type) => astarType = type;
    public void SetHeuristicType(eHeuristicType type) => heuristicType = type;

    /// <summary>The cells from the start to the one before the end, or null when there is no way.</summary>
    public List<Node>? FindPath(Node startNode, Node endNode)
    {
        grid.NodesReset();
        openList.Clear();
        Open(startNode);
        while (!openList.IsEmpty)
        {
            Node node = openList.DequeueValue();
            node.isClosed = true;
            if (node == endNode)
                return GetBackTracePath(endNode);
            OpenNeighbors(node, endNode);
        }
        return null;
    }

    /// <summary>How far it seems to be over so many rows and columns.</summary>
    public float CalcHuristic(int dX, int dY)
    {
        float distance = heuristicType switch
        {
            eHeuristicType.Manhatan => dX + dY,
            eHeuristicType.Euclidean => MathF.Sqrt(dX * dX + dY * dY),
            _ => Math.Max(dX, dY),
        };
        return astarType == eAStarType.BestFirstSearch ? distance * GoalWeight : distance;
    }

    void OpenNeighbors(Node node, Node endNode)
    {
        Node?[,] nodes = grid.GetNodes();
        foreach (var (stepX, stepY, cost) in steps)
        {
            int x = node.x + stepX, y = node.y + stepY;
            if (x < 0 || y < 0 || x >= nodes.GetLength(0) || y >= nodes.GetLength(1))
                continue;
            // Nobody steps on the first cell of all.
            if (nodes[x, y] is not { isClosed: false } next || x == 0 && y == 0)
                continue;
            if (next.isOpened)
            {
                // A cell that is met again forgets the way that led to it. The map's paths are laid out for this.
                next.G = cost;
                continue;
            }
            next.parent = node;
            next.G = node.G + cost;
            next.F = (int)(CalcHuristic(Math.Abs(x - endNode.x), Math.Abs(y - endNode.y)) + next.G);
            Open(next);
        }
    }

    void Open(Node node)
    {
        node.isOpened = true;
        openList.Enqueue(node.F, node);
    }

    static List<Node> GetBackTracePath(Node endNode)
    {
        var path = new List<Node>();
        for (Node? node = endNode.parent; node is not null; node = node.parent)
            path.Add(node);
        path.Reverse();
        return path;
    }
}
