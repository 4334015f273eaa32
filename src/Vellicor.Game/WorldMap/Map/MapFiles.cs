namespace Vellicor.Game;

/// <summary>The files that tell where one can walk on the map and what stands there.</summary>
static class MapFiles
{
    /// <summary>Null when there is no such file.</summary>
    public static string? Read(string name)
    {
        using Stream? file = typeof(MapFiles).Assembly.GetManifestResourceStream($"Vellicor.Game.WorldMap.Grids.{name}.txt");
        if (file is null)
            return null;
        using var reader = new StreamReader(file);
        return reader.ReadToEnd();
    }
}
