using System.Numerics;
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public sealed class WalkGridTests
{
    [Fact]
    public void The_forest_is_built_page_by_page_and_tells_where_things_stand()
    {
        using var play = Headless.NewPlayer(seed: 1);
        NodeManager grid = NodeManager.Instance;
        WorldMap.Instance.Init();
        for (int page = 1; page <= 6; page++, play.World.Step(0.02f))
        {
            Assert.False(grid.FinishInit());
            Assert.Equal(page / 70f, grid.GetProgress(), tolerance: 1e-6f);
        }
        Assert.True(grid.FinishInit());
        Assert.Equal(new Vector3(-348f, -299f, 0f), grid.GetBaseCampPos(0));
        Assert.Equal(new Vector3(-348f, 3297f, 0f), grid.GetBaseCampPos(6));
        Assert.Equal(grid.GetBaseCampPos(2), grid.GetNodeLocalPos(mapIndex: 2, x: 0, y: 149));
        Assert.Equal(Vector2.UnitY * 600f, grid.GetNodeWorldPos(0, 9, 9) - grid.GetNodeWorldPos(1, 9, 9));
        Assert.Equal([0, 3], new[] { 0, 3 }.Select(page => (int)(grid.GetNearestNode(page, default)!.GetLocalPos().Y + 300f) / 600));
        Assert.Equal([0, 1, 2, 3], grid.objectPosList.Select(spot => spot.level));
        // From the foot of the forest to its top; of two in a row, the right one comes first.
        UserData player = DataManager.Instance.userData;
        Assert.Equal(player.worldMapDungeonData.dungeonList.OrderBy(dungeon => dungeon.pos.Y).ThenByDescending(dungeon => dungeon.pos.X),
            player.worldMapDungeonData.dungeonList);
        Assert.InRange(player.worldMapNPCData.GetNPC(eNPCID.Gardener)!.pos.Y, -300f, 300f);
    }

    [Fact]
    public void A_damaged_file_costs_its_own_cells()
    {
        using var play = Headless.NewPlayer(seed: 1);
        var log = new LogKeeper();
        play.World.SetService<ILog>(log);
        Build("111", "11");
        Assert.True(NodeManager.Instance.FinishInit());
        Assert.Single(log.Errors, error => error.Contains("map0", StringComparison.Ordinal));
        Assert.Equal([true, true, true, true, true, false], NodeManager.Instance.GetNodes().Cast<Node?>().Select(node => node is not null));
    }

    /// <summary>The numbers are those for which the boss circles are painted.</summary>
    [Fact]
    public void The_path_leads_through_the_forest()
    {
        using var play = Headless.NewPlayer(seed: 1);
        NodeManager grid = NodeManager.Instance;
        WorldMap.Instance.Init();
        play.StepUntil(grid.FinishInit, seconds: 1f);
        Assert.Equal([407, 360, 317, 517, 338, 401], Enumerable.Range(0, 6).Select(page =>
            Search(grid.GetNearestNode(grid.GetBaseCampPos(page))!, grid.GetNearestNode(grid.GetBaseCampPos(page + 1))!)!.Count));
    }

    [Theory]
    [InlineData("#S.E", "01 02")]
    [InlineData("#S##/##.#/###E", "01 12")]    // between two walls
    [InlineData("#SE#", "01")]
    [InlineData("#S#E", null)]
    [InlineData(".S/E#", "01")]                // the first cell of all is no way
    public void A_way_leads_from_the_start_to_the_cell_before_the_end(string map, string? way)
    {
        using var play = Headless.NewPlayer(seed: 1);
        string[] rows = map.Split('/');
        Build([.. rows.Select(row => row.Replace('#', '0').Replace('.', '1').Replace('S', '1').Replace('E', '1'))]);
        Node?[,] nodes = NodeManager.Instance.GetNodes();
        List<Node>? found = Search(Cell('S'), Cell('E'));
        Assert.Equal(way, found is null ? null : string.Join(' ', found.Select(node => $"{node.x}{node.y}")));
        // There is only one, however it is looked for.
        var search = new AStar(eAStarType.BestFirstSearch, eHeuristicType.Manhatan);
        search.SetAStarType(eAStarType.Normal);
        search.SetHeuristicType(eHeuristicType.Chebyshev);
        Assert.Equal(found, search.FindPath(Cell('S'), Cell('E')));

        Node Cell(char mark)
        {
            int row = Array.FindIndex(rows, row => row.Contains(mark));
            return nodes[row, rows[row].IndexOf(mark)]!;
        }
    }

    [Fact]
    public void Equal_priorities_leave_the_queue_as_its_heap_holds_them()
    {
        var queue = new PriorityQueue<int, char>();
        foreach (var (priority, value) in new[] { (2, 'a'), (2, 'b'), (2, 'c'), (1, 'd') })
            queue.Enqueue(priority, value);
        Assert.Equal("dbca", string.Concat(Enumerable.Range(0, 4).Select(_ => queue.DequeueValue())));
        Assert.Throws<InvalidOperationException>(() => queue.Peek());
    }

    [Fact]
    public void Queues_that_compare_alike_can_be_merged()
    {
        var one = new PriorityQueue<int, char>([new(3, 'c'), new(1, 'a')]);
        var other = new PriorityQueue<int, char>(capacity: 4, Comparer<int>.Create((a, b) => a.CompareTo(b)));
        other.Enqueue(2, 'b');
        Assert.Throws<InvalidOperationException>(() => PriorityQueue<int, char>.MergeQueues(one, other));
        var both = PriorityQueue<int, char>.MergeQueues(one, other, Comparer<int>.Default);
        Assert.Equal("abc", string.Concat(Enumerable.Range(0, 3).Select(_ => both.DequeueValue())));
    }

    static List<Node>? Search(Node start, Node end) => new AStar(eAStarType.BestFirstSearch, eHeuristicType.Manhatan).FindPath(start, end);

    static void Build(params string[] rows)
    {
        string walks = string.Concat(rows);
        NodeManager.Instance.Init(rows[0].Length, rows.Length, mapCount: 1, default,
            name => name == "map0" ? walks : new string('0', rows[0].Length * rows.Length));
        World.Current.Step(0.02f);
    }
}
