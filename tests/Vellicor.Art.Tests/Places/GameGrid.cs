namespace Vellicor.Art.Tests;

/// <summary>The map files of the game, read as the game reads them.</summary>
sealed class GameGrid
{
    public static readonly string Folder = Path.Combine(FindRepository(), "src", "Vellicor.Game", "WorldMap", "Grids");

    public GameGrid(int pageCount)
    {
        IsWalkable = new bool[WalkGrid.RowsPerPage * pageCount, WalkGrid.Columns];
        for (int page = pageCount - 1; page >= 0; page--)
            ReadPage(page, firstRow: WalkGrid.RowsPerPage * (pageCount - 1 - page));

        // The game turns the order of these two lists round after it has read them.
        Spots[MapSpotKind.Dungeon].Reverse();
        Spots[MapSpotKind.Worker].Reverse();
    }

    public bool[,] IsWalkable { get; }

    /// <summary>The cells of the spots by their kind, in the order in which the game knows them.</summary>
    public Dictionary<MapSpotKind, List<(int Row, int Column)>> Spots { get; } = new()
    {
        [MapSpotKind.ProductionObject] = [],
        [MapSpotKind.Dungeon] = [],
        [MapSpotKind.Worker] = [],
    };

    void ReadPage(int page, int firstRow)
    {
        string walkableCells = Read($"map{page}.txt");
        string spots = Read($"mapobject{page}.txt");
        for (int i = 0; i < WalkGrid.RowsPerPage * WalkGrid.Columns; i++)
        {
            var cell = (Row: firstRow + i / WalkGrid.Columns, Column: i % WalkGrid.Columns);
            IsWalkable[cell.Row, cell.Column] = walkableCells[i] == '1';
            if (Spots.TryGetValue((MapSpotKind)spots[i], out var cells))
                cells.Add(cell);
        }
    }

    static string Read(string file) => File.ReadAllText(Path.Combine(Folder, file));

    static string FindRepository()
    {
        string? folder = AppContext.BaseDirectory;
        while (folder is not null && !File.Exists(Path.Combine(folder, "Vellicor.slnx")))
            folder = Path.GetDirectoryName(folder);
        return folder ?? throw new DirectoryNotFoundException("The tests run outside the repository");
    }
}
