/*
 * Keeps a folder, settings and a time from which games can be started. GoOn gives each game its
 * own copy of the folder's files and of the settings, so that no game changes what the next one
 * begins with. Dispose deletes the kept folder, so GoOn must not be called after it.
 */
namespace Vellicor.Testing;

/// <summary>A player's world between two visits. Any number of games can go on from there, side by side.</summary>
public sealed class Career : IDisposable
{
    readonly string home;
    readonly Settings settings;
    readonly DateTime time;

    internal Career(string name, string home, Settings settings, DateTime time) => (Name, this.home, this.settings, this.time) = (name, home, settings, time);

    public string Name { get; }

    public Headless GoOn(ulong seed)
    {
        string copy = Directory.CreateTempSubdirectory("vellicor").FullName;
        foreach (string file in Directory.GetFiles(home))
            File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
        return Headless.GoOn(seed, copy, Copy(settings), time);
    }

    public void Dispose() => Directory.Delete(home, recursive: true);

    /// <summary>
    /// The type of a setting isn't known, so text, whole number and fraction are tried in turn.
    /// Null and int.MinValue serve as signs that the key holds no such value.
    /// </summary>
    static Settings Copy(Settings settings)
    {
        var copy = new Settings();
        foreach (string key in settings.Keys)
            if (settings.GetText(key, null!) is { } text)
                copy.SetText(key, text);
            else if (settings.GetInt(key, int.MinValue) is var number and not int.MinValue)
                copy.SetInt(key, number);
            else
                copy.SetFloat(key, settings.GetFloat(key));
        return copy;
    }
}
