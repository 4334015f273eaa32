using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>The forest's walk grid, and the search for paths on it.</summary>
public sealed class WalkGridTests
{
    static ForestGrid Grid => ForestGrid.Instance;

    [Fact]
    public void The_grid_is_built_page_by_page_and_knows_where_things_stand()
    {
        const int pageCount = 6;
        using var play = Headless.NewPlayer(seed: 1);
        WorldMap.Instance.Init();
        for (int page = 1; page <= pageCount; page++)
        {
            Assert.False(Grid.IsBuilt);
            // The grid is a tenth of the loading screen's progress. The last step positions dungeons and workers.
            Assert.Equal(page / 10f / (pageCount + 1), Grid.GetProgress(), tolerance: 1e-6f);
            play.World.Step(0.02f);
        }
        Assert.True(Grid.IsBuilt);

        Assert.Equal(new Vector3(-348f, -299f, 0f), Grid.GetPageCorner(0));
        Assert.Equal(new Vector3(-348f, 3297f, 0f), Grid.GetPageCorner(6));
        Assert.Equal(Grid.GetPageCorner(2), Grid.GetLandPosition(page: 2, x: 0, y: 149));
        Assert.Equal(Vector2.UnitY * 600f, Grid.GetCanvasPosition(0, 9, 9) - Grid.GetCanvasPosition(1, 9, 9));
        Assert.Equal(0, GetPageOfNearestNode(mapIndex: 0));
        Assert.Equal(3, GetPageOfNearestNode(mapIndex: 3));
        Assert.Equal([0, 1, 2, 3], Grid.objectPositions.Select(info => info.index));

        // Dungeons are numbered from the foot of the forest to its top. Of two at the same height, the right one comes first.
        UserData player = DataManager.Instance.userData;
        List<WorldMapDungeonInfo> dungeons = player.worldMapDungeonData.dungeonList;
        Assert.Equal(dungeons.OrderBy(dungeon => dungeon.pos.Y).ThenByDescending(dungeon => dungeon.pos.X), dungeons);
        Assert.InRange(player.worldMapNPCData.GetNPC(eNPCID.Gardener)!.pos.Y, -300f, 300f);
        Vector3[] positions = [.. dungeons.Select(dungeon => dungeon.pos), .. player.worldMapNPCData.npcList.Select(person => person.pos)];
        Assert.Equal(positions.Length, positions.Distinct().Count());

        static int GetPageOfNearestNode(int mapIndex) => (int)(Grid.GetNearestNode(mapIndex, default)!.Position.Y + 300f) / 600;
    }

    /// <summary>The file with the cells lacks the last one.</summary>
    [Fact]
    public void Nobody_can_walk_on_cells_that_a_damaged_file_lacks()
    {
        using var play = Headless.NewPlayer(seed: 1);
        var log = new LogKeeper();
        play.World.SetService<ILog>(log);
        BuildGrid("111", "11");
        Assert.True(Grid.IsBuilt);
        Assert.Single(log.Errors, error => error.Contains("map0", StringComparison.Ordinal));
        Assert.Equal([true, true, true, true, true, false], Grid.Nodes.Cast<Node?>().Select(node => node is not null));
    }

    /// <summary>The circles below the bosses are painted in the pictures of the map. They only fit if the paths have these lengths.</summary>
    [Fact]
    public void The_paths_through_the_forest_fit_the_pictures()
    {
        using var play = Headless.NewPlayer(seed: 1);
        WorldMap.Instance.Init();
        play.StepUntil(() => Grid.IsBuilt, seconds: 1f);
        Assert.Equal([407, 360, 317, 517, 338, 401], Enumerable.Range(0, 6).Select(GetPathLength));

        static int GetPathLength(int page)
        {
            Node start = Grid.GetNearestNode(Grid.GetPageCorner(page))!;
            Node end = Grid.GetNearestNode(Grid.GetPageCorner(page + 1))!;
            return FindPath(start, end)!.Count;
        }
    }

    /// <param name="map">Rows of cells: walls (#), free cells (.), the start (S) and the end (E).</param>
    /// <param name="expectedPath">Row and column of each cell on the path, or null if there is no path.</param>
    [Theory]
    [InlineData("#S.E", "01 02")]
    [InlineData("#S##/##.#/###E", "01 12")]    // diagonally between two walls
    [InlineData("#SE#", "01")]
    [InlineData("#S#E", null)]
    [InlineData(".S/E#", "01")]                // the grid's first cell is never part of a path
    public void A_path_leads_from_the_start_to_the_cell_before_the_end(string map, string? expectedPath)
    {
        using var play = Headless.NewPlayer(seed: 1);
        string[] rows = map.Split('/');
        BuildGrid([.. rows.Select(row => string.Concat(row.Select(cell => cell == '#' ? '0' : '1')))]);
        Node start = GetNode('S');
        Node end = GetNode('E');
        List<Node>? path = FindPath(start, end);
        Assert.Equal(expectedPath, path is null ? null : string.Join(' ', path.Select(node => $"{node.Row}{node.Column}")));

        // There is only one path, so the other kinds of search find the same.
        var search = new AStar(eAStarType.BestFirstSearch, eHeuristicType.Manhattan);
        search.SetAStarType(eAStarType.Normal);
        search.SetHeuristicType(eHeuristicType.Chebyshev);
        Assert.Equal(path, search.FindPath(start, end));

        Node GetNode(char cell)
        {
            int row = Array.FindIndex(rows, row => row.Contains(cell));
            return Grid.Nodes[row, rows[row].IndexOf(cell)]!;
        }
    }

    /// <summary>The paths through the forest depend on this order.</summary>
    [Fact]
    public void Values_with_equal_priorities_leave_the_queue_in_the_order_of_its_heap()
    {
        var queue = new PriorityQueue<int, char>();
        queue.Enqueue(2, 'a');
        queue.Enqueue(2, 'b');
        queue.Enqueue(2, 'c');
        queue.Enqueue(1, 'd');
        Assert.Equal("dbca", DequeueAll(queue));
        Assert.Throws<InvalidOperationException>(() => queue.Peek());
    }

    /// <summary>Any value can be removed before its turn. The others keep their order.</summary>
    [Fact]
    public void Values_leave_the_queue_in_the_order_of_their_priorities()
    {
        int[] priorities = [0, 10, 1, 11, 12, 2, 3];
        foreach (int removed in priorities)
        {
            var queue = new PriorityQueue<int, int>();
            foreach (int priority in priorities)
                queue.Enqueue(priority, priority);
            Assert.Equal((true, false), (queue.Remove(new(removed, removed)), queue.Remove(new(removed, removed))));
            Assert.DoesNotContain(new(removed, removed), queue);
            List<int> values = [];
            while (!queue.IsEmpty)
                values.Add(queue.DequeueValue());
            Assert.Equal(priorities.Order().Where(priority => priority != removed), values);
        }
    }

    /// <summary>The cells are three rows and four columns apart.</summary>
    [Theory]
    [InlineData(eHeuristicType.Manhattan, 7f)]
    [InlineData(eHeuristicType.Euclidean, 5f)]
    [InlineData(eHeuristicType.Chebyshev, 4f)]
    public void The_distance_of_two_cells_is_measured_in_three_ways(eHeuristicType heuristic, float distance)
    {
        using var play = Headless.NewPlayer(seed: 1);
        Assert.Equal(distance, new AStar(eAStarType.Normal, heuristic).EstimateCost(rows: 3, columns: 4));
    }

    [Fact]
    public void Queues_with_different_comparers_are_only_merged_if_the_caller_names_one()
    {
        var queue1 = new PriorityQueue<int, char>([new(3, 'c'), new(1, 'a')]);
        var queue2 = new PriorityQueue<int, char>(capacity: 4, Comparer<int>.Create((priority1, priority2) => priority1.CompareTo(priority2)));
        queue2.Enqueue(2, 'b');
        Assert.Throws<InvalidOperationException>(() => PriorityQueue<int, char>.MergeQueues(queue1, queue2));
        Assert.Equal("abc", DequeueAll(PriorityQueue<int, char>.MergeQueues(queue1, queue2, Comparer<int>.Default)));
    }

    static string DequeueAll(PriorityQueue<int, char> queue)
    {
        string values = "";
        while (!queue.IsEmpty)
            values += queue.DequeueValue();
        return values;
    }

    static List<Node>? FindPath(Node start, Node end) => new AStar(eAStarType.BestFirstSearch, eHeuristicType.Manhattan).FindPath(start, end);

    /// <summary>Builds a grid with a single page on which nothing stands.</summary>
    /// <param name="rows">A character for each cell: '1' if one can walk there. The first row decides the width.</param>
    static void BuildGrid(params string[] rows)
    {
        int width = rows[0].Length;
        string walkableCells = string.Concat(rows);
        string objectCells = new('0', width * rows.Length);
        Grid.Init(width, rows.Length, pageCount: 1, lowerLeftCorner: default, fileName => fileName == "map0" ? walkableCells : objectCells);
        World.Current.Step(0.02f);
    }
}
