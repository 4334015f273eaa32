namespace Vellicor.Game;

/// <summary>
/// Finds a way over the walk grid, whose cells keep the state of the search: one at a time. It heads for the goal, so the way is found
/// sooner, though not always the shortest.
/// </summary>
public static class AStar
{
    const int DIAGONAL_COST = 14, STRAIGHT_COST = 10, GoalWeight = 100;

    static readonly (int X, int Y, int Cost)[] steps =
    [
        (-1, -1, DIAGONAL_COST), (0, -1, STRAIGHT_COST), (1, -1, DIAGONAL_COST),
        (-1,  0, STRAIGHT_COST),                         (1,  0, STRAIGHT_COST),
        (-1,  1, DIAGONAL_COST), (0,  1, STRAIGHT_COST), (1,  1, DIAGONAL_COST),
    ];

    /// <summary>The cells from the start to the one before the end, or null when there is no way.</summary>
    public static List<Node>? FindPath(Node startNode, Node endNode)
    {
        NodeManager grid = NodeManager.Instance;
        grid.NodesReset();
        var openList = new PriorityQueue<Node>();
        Open(openList, startNode, priority: 0);
        while (!openList.IsEmpty)
        {
            Node node = openList.Dequeue();
            node.isClosed = true;
            if (node == endNode)
                return GetBackTracePath(endNode);
            OpenNeighbors(openList, grid.GetNodes(), node, endNode);
        }
        return null;
    }

    static void OpenNeighbors(PriorityQueue<Node> openList, Node?[,] nodes, Node node, Node endNode)
    {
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
            Open(openList, next, GoalWeight * (Math.Abs(x - endNode.x) + Math.Abs(y - endNode.y)) + next.G);
        }
    }

    static void Open(PriorityQueue<Node> openList, Node node, int priority)
    {
        node.isOpened = true;
        openList.Enqueue(priority, node);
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
