using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>The forest's walk grid, and the search for paths on it.</summary>
public sealed class WalkGridTests
{
    const int PageCount = 6;
    const float PageHeight = 600f;

    static ForestGrid Grid => ForestGrid.Instance;

    /// <summary>The grid takes the first tenth of the loading screen's progress bar. In the last step, dungeons and workers get their places.</summary>
    [Fact]
    public void The_grid_is_built_page_by_page_while_the_loading_screen_shows_the_progress()
    {
        const int steps = PageCount + 1;
        using var play = Headless.NewPlayer(seed: 1);
        WorldMap.Instance.Init();

        for (int step = 1; step < steps; step++)
        {
            Assert.False(Grid.IsBuilt);
            Assert.Equal(0.1f * step / steps, Grid.GetProgress(), tolerance: 1e-6f);
            play.World.Step(0.02f);
        }

        Assert.True(Grid.IsBuilt);
    }

    [Fact]
    public void The_pages_of_the_grid_lie_one_above_the_other_on_the_forests_pictures()
    {
        var lowerLeftCorner = new Vector3(-348f, -299f, 0f);

        using Headless play = StartWithGrid();

        for (int page = 0; page < PageCount; page++)
            Assert.Equal(lowerLeftCorner + page * PageHeight * Vector3.UnitY, Grid.GetPageCorner(page));
    }

    /// <summary>The path through the last page ends at the highest cell.</summary>
    [Fact]
    public void Behind_the_last_page_the_highest_cell_of_the_grid_stands_for_the_corner_of_the_next()
    {
        using Headless play = StartWithGrid();

        Vector3 highestCell = Grid.GetPageCorner(PageCount - 1) + (PageHeight - ForestGrid.CellSize) * Vector3.UnitY;
        Assert.Equal(highestCell, Grid.GetPageCorner(PageCount));
    }

    [Fact]
    public void On_the_screen_a_cell_lies_higher_than_the_same_cell_of_the_page_below()
    {
        const int page = 0, column = 9, row = 9;
        const float pageHeight = 600f;

        using Headless play = StartWithGrid();

        Vector2 cell = Grid.GetCanvasPosition(page, column, row);
        Vector2 sameCellOfNextPage = Grid.GetCanvasPosition(page + 1, column, row);
        Assert.Equal(pageHeight, cell.Y - sameCellOfNextPage.Y, tolerance: 0.01f);
        Assert.Equal(cell.X, sameCellOfNextPage.X, tolerance: 0.01f);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void The_nearest_cell_to_a_position_can_be_looked_for_on_a_single_page(int page)
    {
        const float lowerEdgeOfForest = -300f;
        using Headless play = StartWithGrid();

        Node nearestNode = Grid.GetNearestNode(page, position: Vector3.Zero)!;

        float lowerEdgeOfPage = lowerEdgeOfForest + page * PageHeight;
        Assert.InRange(nearestNode.Position.Y, lowerEdgeOfPage, lowerEdgeOfPage + PageHeight);
    }

    /// <summary>Of two at the same height, the right one comes first.</summary>
    [Fact]
    public void Dungeons_are_numbered_from_the_foot_of_the_forest_to_its_top()
    {
        using Headless play = StartWithGrid();

        List<WorldMapDungeonInfo> dungeons = DataManager.Instance.userData.worldMapDungeonData.dungeonList;

        Assert.Equal(dungeons.OrderBy(dungeon => dungeon.pos.Y).ThenByDescending(dungeon => dungeon.pos.X), dungeons);
    }

    [Fact]
    public void Each_dungeon_and_each_worker_has_a_place_of_its_own()
    {
        using Headless play = StartWithGrid();

        UserData player = DataManager.Instance.userData;
        IEnumerable<Vector3> dungeons = player.worldMapDungeonData.dungeonList.Select(dungeon => dungeon.pos);
        IEnumerable<Vector3> workers = player.worldMapNPCData.npcList.Select(person => person.pos);

        Assert.Distinct(dungeons.Concat(workers));
    }

    [Fact]
    public void The_gardener_works_at_the_foot_of_the_forest()
    {
        using Headless play = StartWithGrid();

        WorldMapNPCInfo gardener = DataManager.Instance.userData.worldMapNPCData.GetNPC(eNPCID.Gardener)!;

        Assert.InRange(gardener.pos.Y, -PageHeight / 2f, PageHeight / 2f);    // on the first page
    }

    [Fact]
    public void The_mines_wagon_both_boxes_and_the_workers_home_have_places_on_the_grid()
    {
        using Headless play = StartWithGrid();

        IEnumerable<eWorldMapObjectType> objects = Grid.objectPositions.Select(position => (eWorldMapObjectType)position.index);

        Assert.Equal([eWorldMapObjectType.MineWagon, eWorldMapObjectType.LumberBox, eWorldMapObjectType.FlowerBox, eWorldMapObjectType.WorkerBase], objects);
    }

    [Fact]
    public void Nobody_can_walk_on_cells_that_a_damaged_file_lacks()
    {
        using var play = Headless.NewPlayer(seed: 1);
        var log = new LogKeeper();
        play.World.SetService<ILog>(log);

        BuildGrid("111",
                  "11");

        Assert.Equal([true, true, true, true, true, false], Grid.Nodes.Cast<Node?>().Select(node => node is not null));
        Assert.Single(log.Errors, error => error.Contains("map0", StringComparison.Ordinal));
    }

    /// <summary>The circles below the bosses are painted in the pictures of the map. They only fit if the paths have these lengths.</summary>
    [Theory]
    //          page  cells
    [InlineData(0,    407)]
    [InlineData(1,    360)]
    [InlineData(2,    317)]
    [InlineData(3,    517)]
    [InlineData(4,    338)]
    [InlineData(5,    401)]
    public void The_path_through_each_page_of_the_forest_fits_its_picture(int page, int cells)
    {
        using Headless play = StartWithGrid();
        Node start = Grid.GetNearestNode(Grid.GetPageCorner(page))!;
        Node end = Grid.GetNearestNode(Grid.GetPageCorner(page + 1))!;

        List<Node> path = FindPath(start, end)!;

        Assert.Equal(cells, path.Count);
    }

    /// <summary>The maps consist of walls (#), free cells (.), the start (S) and the end (E), with a slash between two rows.</summary>
    [Theory]
    //          map               row and column of each cell on the path
    [InlineData("#S.E",           "01 02")]
    [InlineData("#S##/##.#/###E", "01 12")]    // diagonally between two walls
    [InlineData("#SE#",           "01")]
    [InlineData("#S#E",           null)]       // There is no path.
    [InlineData(".S/E#",          "01")]       // The grid's first cell is never part of a path.
    public void A_path_leads_from_the_start_to_the_cell_before_the_end(string map, string? expectedPath)
    {
        using var play = Headless.NewPlayer(seed: 1);
        var (start, end) = BuildGridWithStartAndEnd(map);

        List<Node>? path = FindPath(start, end);

        Assert.Equal(expectedPath, path is null ? null : string.Join(' ', path.Select(node => $"{node.Row}{node.Column}")));
    }

    [Fact]
    public void Where_there_is_only_one_path_all_kinds_of_search_find_it()
    {
        using var play = Headless.NewPlayer(seed: 1);
        var (start, end) = BuildGridWithStartAndEnd("#S##/##.#/###E");
        List<Node> path = FindPath(start, end)!;

        var otherSearch = new AStar(eAStarType.BestFirstSearch, eHeuristicType.Manhattan);
        otherSearch.SetAStarType(eAStarType.Normal);
        otherSearch.SetHeuristicType(eHeuristicType.Chebyshev);

        Assert.Equal(path, otherSearch.FindPath(start, end));
    }

    /// <summary>
    /// The paths through the forest depend on this order. The queue is a heap: when its first value leaves, the last one takes its place, and only gives way to a
    /// value that comes before it.
    /// </summary>
    [Fact]
    public void Values_with_equal_priorities_leave_the_queue_in_the_order_of_its_heap()
    {
        var queue = new PriorityQueue<int, char>();
        queue.Enqueue(2, 'a');
        queue.Enqueue(2, 'b');
        queue.Enqueue(2, 'c');
        queue.Enqueue(1, 'd');

        Assert.Equal("dbca", DequeueAll(queue));
    }

    [Fact]
    public void An_empty_queue_has_no_first_value() => Assert.Throws<InvalidOperationException>(() => new PriorityQueue<int, char>().Peek());

    /// <summary>The priority of each letter is its place in the alphabet.</summary>
    [Theory]
    [InlineData('a')]
    [InlineData('b')]
    [InlineData('c')]
    [InlineData('d')]
    [InlineData('k')]
    [InlineData('l')]
    [InlineData('m')]
    public void A_value_can_be_removed_from_the_queue_and_the_others_leave_it_in_the_order_of_their_priorities(char removed)
    {
        const string letters = "akblmcd";
        var queue = new PriorityQueue<int, char>();
        foreach (char letter in letters)
            queue.Enqueue(letter - 'a', letter);

        bool wasThere = queue.Remove(new(removed - 'a', removed));
        bool isStillThere = queue.Remove(new(removed - 'a', removed));

        Assert.True(wasThere);
        Assert.False(isStillThere);
        Assert.Equal("abcdklm".Replace($"{removed}", ""), DequeueAll(queue));
    }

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

        PriorityQueue<int, char> mergedQueue = PriorityQueue<int, char>.MergeQueues(queue1, queue2, Comparer<int>.Default);

        Assert.Equal("abc", DequeueAll(mergedQueue));
        Assert.Throws<InvalidOperationException>(() => PriorityQueue<int, char>.MergeQueues(queue1, queue2));
    }

    static string DequeueAll(PriorityQueue<int, char> queue)
    {
        string values = "";
        while (!queue.IsEmpty)
            values += queue.DequeueValue();
        return values;
    }

    static List<Node>? FindPath(Node start, Node end) => new AStar(eAStarType.BestFirstSearch, eHeuristicType.Manhattan).FindPath(start, end);

    /// <summary>Starts a game whose forest has its walk grid.</summary>
    static Headless StartWithGrid()
    {
        var play = Headless.NewPlayer(seed: 1);
        WorldMap.Instance.Init();
        WaitUntil(() => Grid.IsBuilt, seconds: 1f);
        return play;
    }

    /// <param name="map">Walls (#), free cells (.), the start (S) and the end (E), with a slash between two rows.</param>
    static (Node Start, Node End) BuildGridWithStartAndEnd(string map)
    {
        string[] rows = map.Split('/');
        BuildGrid([.. rows.Select(row => string.Concat(row.Select(cell => cell == '#' ? '0' : '1')))]);
        return (GetNode('S'), GetNode('E'));

        Node GetNode(char cell)
        {
            int row = Array.FindIndex(rows, row => row.Contains(cell));
            return Grid.Nodes[row, rows[row].IndexOf(cell)]!;
        }
    }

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
