namespace Vellicor.Art.Tests;

/// <summary>The map files of the game, read as the game reads them.</summary>
sealed class GameGrid
{
    public static readonly string Folder = Path.Combine(Root(), "src", "Vellicor.Game", "WorldMap", "Grids");

    public bool[,] Walk { get; }
    /// <summary>Places of the marks by kind. Dungeons and workers' spots are turned round after the scan, objects are not.</summary>
    public Dictionary<char, List<(int Row, int Column)>> Marks { get; } = new() { ['2'] = [], ['3'] = [], ['4'] = [] };

    public GameGrid(int pages)
    {
        Walk = new bool[WalkGrid.RowsPerPage * pages, WalkGrid.Columns];
        for (int page = pages - 1; page >= 0; page--)
        {
            string walk = Read($"map{page}.txt"), marks = Read($"mapobject{page}.txt");
            for (int i = 0; i < WalkGrid.RowsPerPage * WalkGrid.Columns; i++)
            {
                var cell = (Row: i / WalkGrid.Columns + WalkGrid.RowsPerPage * (pages - 1 - page), Column: i % WalkGrid.Columns);
                Walk[cell.Row, cell.Column] = walk[i] == '1';
                if (Marks.TryGetValue(marks[i], out var list))
                    list.Add(cell);
            }
        }
        Marks['3'].Reverse();
        Marks['4'].Reverse();
    }

    public static string Read(string file) => File.ReadAllText(Path.Combine(Folder, file));

    static string Root()
    {
        string? folder = AppContext.BaseDirectory;
        while (folder is not null && !File.Exists(Path.Combine(folder, "Vellicor.slnx")))
            folder = Path.GetDirectoryName(folder);
        return folder ?? throw new DirectoryNotFoundException("The tests run outside the repository");
    }
}
