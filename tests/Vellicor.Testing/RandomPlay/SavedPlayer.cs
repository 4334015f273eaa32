namespace Vellicor.Testing;

/// <summary>The stored state of a player and of the server. Any number of games can continue from it, also at the same time.</summary>
public sealed class SavedPlayer : IDisposable
{
    /// <summary>The folder with the server's data.</summary>
    readonly string folder;
    readonly Settings settings;
    readonly DateTime time;

    internal SavedPlayer(string name, string folder, Settings settings, DateTime time)
    {
        Name = name;
        this.folder = folder;
        this.settings = settings;
        this.time = time;
    }

    public string Name { get; }

    /// <summary>Starts a game with a copy of the stored state.</summary>
    public Headless Continue(ulong seed)
    {
        string copiedFolder = Directory.CreateTempSubdirectory("vellicor").FullName;
        foreach (string file in Directory.GetFiles(folder))
            File.Copy(file, Path.Combine(copiedFolder, Path.GetFileName(file)));
        return Headless.Continue(seed, copiedFolder, Copy(settings), time);
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    static Settings Copy(Settings settings)
    {
        var copy = new Settings();
        foreach (string key in settings.Keys)
            CopySetting(settings, copy, key);
        return copy;
    }

    /// <summary>Copies one setting. Its type isn't known: reading it as another type returns the default value.</summary>
    static void CopySetting(Settings source, Settings target, string key)
    {
        string? text = source.GetText(key, null!);
        int number = source.GetInt(key, int.MinValue);
        if (text is not null)
            target.SetText(key, text);
        else if (number != int.MinValue)
            target.SetInt(key, number);
        else
            target.SetFloat(key, source.GetFloat(key));
    }
}
