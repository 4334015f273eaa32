using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The walk grid of the forest: it knows where players and workers can walk, and where dungeons, workers and their boxes stand. The grid is built
/// once, one page in each frame. Its positions are those of the forest's land: y goes up, and (0, 0, 0) is the middle of the lowest page.
/// </summary>
public sealed class ForestGrid : SingletonComponent<ForestGrid>
{
    /// <summary>The width and the height of a cell, in units of the land.</summary>
    public const float CellSize = 4f;

    /// <summary>The max distance between a position and the cell that is found for it.</summary>
    const float MaxNodeDistance = 9999f;

    /// <summary>Stands in the map's files for a cell on which players and workers can walk.</summary>
    const char WalkableCell = '1';

    /// <summary>Stands in the map's files for a cell with a box, the mine's wagon or the worker's home.</summary>
    const char ObjectCell = '2';

    /// <summary>Stands in the map's files for a cell with a dungeon.</summary>
    const char DungeonCell = '3';

    /// <summary>Stands in the map's files for a cell with the workplace of a worker.</summary>
    const char WorkerCell = '4';

    /// <summary>The part of the loading screen's progress that stands for building the grid. 1 is the whole bar.</summary>
    const float LoadingProgressRatio = 0.1f;

    readonly List<Vector3> dungeonPositions = [], workerPositions = [];

    /// <summary>All cells by row and column, from the top of the highest page. Cells on which nobody can walk are null; these are nearly all.</summary>
    public Node?[,] Nodes { get; private set; } = new Node?[0, 0];

    /// <summary>The cells on which players and workers can walk, row by row from the top of the highest page.</summary>
    readonly List<Node> walkableNodes = [];

    int columnsPerPage, rowsPerPage;

    int pageCount;

    /// <summary>The position of the grid's lower left corner on the forest's land.</summary>
    Vector3 lowerLeftCorner;

    Func<string, string?> readFile = MapFiles.Read;

    /// <summary>The part of the grid that is built, from 0 to 1.</summary>
    float progress;

    /// <summary>The positions of the boxes, the mine's wagon and the worker's home.</summary>
    public List<ForestObjectPosition> objectPositions { get; } = [];

    /// <summary>Starts to build the grid.</summary>
    /// <param name="lowerLeftCorner">The position of the grid's lower left corner on the land.</param>
    /// <param name="readFile">Returns the text of a file with the given name, or null. Without this function, the game's own files are read.</param>
    public void Init(int columnsPerPage, int rowsPerPage, int pageCount, Vector3 lowerLeftCorner, Func<string, string?>? readFile = null)
    {
        this.columnsPerPage = columnsPerPage;
        this.rowsPerPage = rowsPerPage;
        this.pageCount = pageCount;
        this.lowerLeftCorner = lowerLeftCorner;
        this.readFile = readFile ?? MapFiles.Read;
        StartRoutine(coBuildGrid());
    }

    public bool IsBuilt { get; private set; }

    /// <summary>Gets how far the loading screen's progress bar has moved because of the grid, from 0 to <see cref="LoadingProgressRatio"/>.</summary>
    public float GetProgress() => progress * LoadingProgressRatio;

    /// <summary>Gets the lower left corner of a page. The index after the last page gives the upper left corner of the last page.</summary>
    public Vector3 GetPageCorner(int index)
    {
        bool isAfterLastPage = index == pageCount;
        return isAfterLastPage ? GetLandPosition(pageCount - 1, x: 0, y: 0) : GetLandPosition(index, x: 0, y: rowsPerPage - 1);
    }

    /// <summary>Finds the walkable cell that is nearest to a position, or null if nobody can walk anywhere.</summary>
    public Node? GetNearestNode(Vector3 position) => GetNearestNode(position, firstRow: 0, lastRow: int.MaxValue);

    /// <summary>Finds the walkable cell of a page that is nearest to a position, or null if nobody can walk on the page.</summary>
    public Node? GetNearestNode(int page, Vector3 position)
    {
        int firstRow = GetFirstRow(page);
        return GetNearestNode(position, firstRow, firstRow + rowsPerPage - 1);
    }

    /// <summary>Gets the position of a cell on the land.</summary>
    /// <param name="x">The column.</param>
    /// <param name="y">The row, from the top of the page.</param>
    public Vector3 GetLandPosition(int page, int x, int y) => GetPosition(GetFirstRow(page) + y, x);

    /// <summary>Gets the position of a cell on the canvas, which depends on how far the forest is scrolled.</summary>
    /// <param name="x">The column.</param>
    /// <param name="y">The row, from the top of the page.</param>
    public Vector2 GetCanvasPosition(int page, int x, int y) => WorldMap.Instance.ToCanvas(GetLandPosition(page, x, y));

    Node? GetNearestNode(Vector3 position, int firstRow, int lastRow)
    {
        Node? nearestNode = null;
        float minSquaredDistance = MaxNodeDistance * MaxNodeDistance;
        foreach (Node node in walkableNodes)
        {
            bool isInRows = node.Row >= firstRow && node.Row <= lastRow;
            if (!isInRows)
                continue;
            float squaredDistance = Vector3.DistanceSquared(node.Position, position);
            if (squaredDistance < minSquaredDistance)
            {
                nearestNode = node;
                minSquaredDistance = squaredDistance;
            }
        }
        return nearestNode;
    }

    /// <summary>Prepares all cells for a new search by <see cref="AStar"/>.</summary>
    internal void ResetNodes()
    {
        foreach (Node node in walkableNodes)
            node.Reset();
    }

    /// <summary>Builds the grid. The rows are numbered from the top of the highest page, so this page is built first.</summary>
    IEnumerator coBuildGrid()
    {
        Nodes = new Node?[pageCount * rowsPerPage, columnsPerPage];

        // A step for each page, and one for what is done with all pages afterwards.
        int totalStepCount = pageCount + 1;
        for (int page = pageCount - 1; page >= 0; page--)
        {
            CreatePage(page, ReadCells($"map{page}"), ReadCells($"mapobject{page}"));
            int createdPageCount = pageCount - page;
            progress = createdPageCount / (float)totalStepCount;
            yield return null;
        }
        SortFromBottomToTop(dungeonPositions, workerPositions);
        PlaceDungeonsAndWorkers();
        IsBuilt = true;
    }

    /// <summary>Puts positions into the order from the foot of the forest to its top. They were added from the top.</summary>
    static void SortFromBottomToTop(params ReadOnlySpan<List<Vector3>> listsFromTop)
    {
        foreach (List<Vector3> positions in listsFromTop)
            positions.Reverse();
    }

    /// <param name="walkableCells">A character for each cell, row by row from the top: <see cref="WalkableCell"/> where players and workers can walk.</param>
    /// <param name="objectCells">A character for each cell that says what stands there.</param>
    void CreatePage(int page, string walkableCells, string objectCells)
    {
        int firstRow = GetFirstRow(page);
        for (int i = 0; i < columnsPerPage * rowsPerPage; i++)
        {
            int row = firstRow + i / columnsPerPage;
            int column = i % columnsPerPage;
            Vector3 position = GetPosition(row, column);
            if (walkableCells[i] == WalkableCell)
            {
                var node = new Node(row, column, position);
                Nodes[row, column] = node;
                walkableNodes.Add(node);
            }
            switch (objectCells[i])
            {
                case ObjectCell: objectPositions.Add(new ForestObjectPosition(page, index: objectPositions.Count, position)); break;
                case DungeonCell: dungeonPositions.Add(position); break;
                case WorkerCell: workerPositions.Add(position); break;
            }
        }
    }

    /// <summary>Gets the number of a page's highest row in the whole grid.</summary>
    int GetFirstRow(int page) => rowsPerPage * (pageCount - 1 - page);

    /// <param name="row">The row in the whole grid.</param>
    Vector3 GetPosition(int row, int column) => new(lowerLeftCorner.X + CellSize * column, lowerLeftCorner.Y + CellSize * (pageCount * rowsPerPage - row), 0f);

    /// <summary>
    /// Reads a file with a character for each cell of a page. If the file is too short, nobody can walk on the missing cells, or nothing stands there.
    /// </summary>
    string ReadCells(string fileName)
    {
        string cells = readFile(fileName) ?? "";
        if (cells.Length < columnsPerPage * rowsPerPage)
            Log.Error($"The map's file \"{fileName}\" has {cells.Length} of {columnsPerPage * rowsPerPage} letters; nobody can walk on the rest.");
        return cells.PadRight(columnsPerPage * rowsPerPage, '0');
    }

    void PlaceDungeonsAndWorkers()
    {
        UserData player = DataManager.Instance.userData;
        foreach (var (dungeon, position) in player.worldMapDungeonData.dungeonList.Zip(dungeonPositions))
            dungeon.SetPos(position);
        for (int i = 0; i < workerPositions.Count; i++)
            player.worldMapNPCData.SetPos(i, workerPositions[i]);
    }
}
