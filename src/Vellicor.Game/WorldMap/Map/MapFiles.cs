namespace Vellicor.Game;

/// <summary>The text files with the map's walk grid, landmarks and rivers. They are embedded in the program.</summary>
static class MapFiles
{
    /// <param name="name">The name of a file in WorldMap/Grids, without its extension.</param>
    /// <returns>The file's text, or null if there is no such file.</returns>
    public static string? Read(string name)
    {
        using Stream? file = typeof(MapFiles).Assembly.GetManifestResourceStream($"Vellicor.Game.WorldMap.Grids.{name}.txt");
        if (file is null)
            return null;
        using var reader = new StreamReader(file);
        return reader.ReadToEnd();
    }
}
