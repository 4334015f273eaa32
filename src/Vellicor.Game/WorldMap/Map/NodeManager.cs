using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The walk grid of the forest: where armies and workers can go, and where things stand. It is built once, a page a frame.
/// Its places are places on the forest's land: y goes up, (0, 0, 0) is the middle of the lowest page.
/// </summary>
public sealed class NodeManager : SingletonMono<NodeManager>
{
    /// <summary>Width and height of a cell.</summary>
    public const float CellSize = 4f;

    const float Farthest = 9999f, ProgressShare = 0.1f;

    readonly List<Vector3> baseCampPosList = [], dungeonPosList = [], npcPosList = [];
    /// <summary>Null where nobody can walk, which is nearly everywhere.</summary>
    Node?[,] nodes = new Node?[0, 0];
    /// <summary>The others, in the order of the array.</summary>
    readonly List<Node> walkableNodes = [];
    int width, height, mapCount;
    Vector3 pivot;
    Func<string, string?> read = MapFiles.Read;
    bool inited;
    float progress;

    public List<WorldMapObjectPosInfo> objectPosList { get; } = [];

    /// <param name="width">Columns of a page.</param>
    /// <param name="height">Rows of a page.</param>
    /// <param name="pivot">Where the grid begins.</param>
    /// <param name="read">Gives the text of a file, or null; the game's own files when not given.</param>
    public void Init(int width, int height, int mapCount, Vector3 pivot, Func<string, string?>? read = null)
    {
        (this.width, this.height, this.mapCount, this.pivot) = (width, height, mapCount, pivot);
        this.read = read ?? MapFiles.Read;
        StartRoutine(coCreateNewNodes());
    }

    public bool FinishInit() => inited;

    /// <summary>The grid's part of the loading bar, 0 to 0.1.</summary>
    public float GetProgress() => progress * ProgressShare;

    public Node?[,] GetNodes() => nodes;

    /// <summary>The lower left corner of a page; after the last page, the upper left corner of the forest.</summary>
    public Vector3 GetBaseCampPos(int index) => baseCampPosList[index];

    /// <summary>The walkable cell that is nearest to a place; null when none is near.</summary>
    public Node? GetNearestNode(Vector3 pos) => GetNearestNode(pos, firstRow: 0, lastRow: int.MaxValue);

    /// <summary>The same on one page.</summary>
    public Node? GetNearestNode(int mapIndex, Vector3 pos) => GetNearestNode(pos, FirstRowOf(mapIndex), FirstRowOf(mapIndex) + height - 1);

    /// <param name="x">The column.</param>
    /// <param name="y">The row, from the top of its page.</param>
    public Vector3 GetNodeLocalPos(int mapIndex, int x, int y) => PosOf(FirstRowOf(mapIndex) + y, x);

    /// <summary>The same on the canvas, wherever the forest is scrolled to.</summary>
    public Vector2 GetNodeWorldPos(int mapIndex, int x, int y) => WorldMap.Instance.ToCanvas(GetNodeLocalPos(mapIndex, x, y));

    Node? GetNearestNode(Vector3 pos, int firstRow, int lastRow)
    {
        Node? nearest = null;
        float least = Farthest * Farthest;
        foreach (Node node in walkableNodes)
        {
            if (node.x < firstRow || node.x > lastRow)
                continue;
            float distance = Vector3.DistanceSquared(node.GetLocalPos(), pos);
            if (distance < least)
                (nearest, least) = (node, distance);
        }
        return nearest;
    }

    internal void NodesReset()
    {
        foreach (Node node in walkableNodes)
            node.Reset();
    }

    IEnumerator coCreateNewNodes()
    {
        nodes = new Node?[mapCount * height, width];
        for (int mapIndex = mapCount - 1; mapIndex >= 0; mapIndex--)
        {
            CreatePage(mapIndex, Read($"map{mapIndex}"), Read($"mapobject{mapIndex}"));
            if (mapIndex == mapCount - 1)
                baseCampPosList.Add(PosOf(0, 0));
            baseCampPosList.Add(PosOf((mapCount - mapIndex) * height - 1, 0));
            progress = (mapCount - mapIndex) / (mapCount + 1f);
            yield return null;
        }
        baseCampPosList.Reverse();
        UpdateUnit();
        inited = true;
    }

    void CreatePage(int mapIndex, string walks, string marks)
    {
        int firstRow = FirstRowOf(mapIndex);
        for (int i = 0; i < width * height; i++)
        {
            int row = firstRow + i / width, column = i % width;
            Vector3 pos = PosOf(row, column);
            if (walks[i] == '1')
                walkableNodes.Add(nodes[row, column] = new Node(row, column, pos));
            switch (marks[i])
            {
                case '2': objectPosList.Add(new(mapIndex, objectPosList.Count, pos)); break;
                case '3': dungeonPosList.Add(pos); break;
                case '4': npcPosList.Add(pos); break;
            }
        }
    }

    int FirstRowOf(int mapIndex) => height * (mapCount - 1 - mapIndex);

    Vector3 PosOf(int row, int column) => new(pivot.X + CellSize * column, pivot.Y + CellSize * (mapCount * height - row), 0f);

    /// <summary>What a damaged file lacks can't be walked on.</summary>
    string Read(string name)
    {
        string text = read(name) ?? "";
        if (text.Length < width * height)
            Log.Error($"The map's file \"{name}\" has {text.Length} of {width * height} letters; nobody can walk on the rest.");
        return text.PadRight(width * height, '0');
    }

    /// <summary>The grid was read from the top, but dungeons and workers are counted from the foot of the forest.</summary>
    void UpdateUnit()
    {
        UserData player = DataManager.Instance.userData;
        dungeonPosList.Reverse();
        foreach (var (dungeon, pos) in player.worldMapDungeonData.dungeonList.Zip(dungeonPosList))
            dungeon.SetPos(pos);
        npcPosList.Reverse();
        for (int i = 0; i < npcPosList.Count; i++)
            player.worldMapNPCData.SetPos(i, npcPosList[i]);
    }
}
