using Microsoft.Data.Sqlite;

namespace Vellicor.LocalServer;

/// <summary>
/// The folder of a world: its file, a copy for each of the last days, and damaged files that were put aside.
/// Only one server at a time works in it.
/// </summary>
sealed class WorldFolder : IDisposable
{
    const int Copies = 7;

    readonly string folder;
    readonly FileStream owner;
    string? copiedOn;

    public WorldFolder(string folder)
    {
        this.folder = folder;
        Directory.CreateDirectory(Path.Combine(folder, "copies"));
        owner = new FileStream(Path.Combine(folder, "world.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, 1, FileOptions.DeleteOnClose);
    }

    string File => Path.Combine(folder, "world.db");

    string[] CopiesFromNewest => [.. Directory.GetFiles(Path.Combine(folder, "copies"), "world-*.db").OrderDescending(StringComparer.Ordinal)];

    /// <summary>True when the world had to be taken from a copy.</summary>
    public bool IsRestored { get; private set; }

    /// <summary>Opens the world, or begins one. A damaged one is put aside, and the newest sound copy takes its place.</summary>
    /// <param name="beginAnew">The player has agreed to begin anew should there be no copy.</param>
    public Database Open(bool beginAnew)
    {
        if (TryOpen(File) is { } sound)
            return sound;
        string? copy = CopiesFromNewest.FirstOrDefault(IsSound);
        if (copy is null && !beginAnew)
            throw new InvalidDataException("The world is damaged, and there is no copy of it.");
        PutAside();
        if (copy is not null)
        {
            System.IO.File.Copy(copy, File);
            IsRestored = true;
            Log.Warning($"The world was damaged and has been taken from {Path.GetFileName(copy)}.");
        }
        return TryOpen(File) ?? throw new InvalidDataException("A new world can't be made here.");
    }

    /// <summary>Once a day, outside of any change. True on the day's first call.</summary>
    public bool KeepCopy(Database database, DateTime now)
    {
        string day = now.ToString("yyyy-MM-dd");
        if (copiedOn == day)
            return false;
        copiedOn = day;
        string copy = Path.Combine(folder, "copies", $"world-{day}.db"), unfinished = copy + ".new";
        if (System.IO.File.Exists(copy) || !database.IsSound)
            return true;
        System.IO.File.Delete(unfinished);
        database.Execute("VACUUM INTO $1", unfinished);
        System.IO.File.Move(unfinished, copy);
        foreach (string old in CopiesFromNewest.Skip(Copies))
            System.IO.File.Delete(old);
        return true;
    }

    public void Dispose() => owner.Dispose();

    static bool IsSound(string copy)
    {
        using Database? database = TryOpen(copy);
        return database is not null;
    }

    static Database? TryOpen(string file)
    {
        Database? database = null;
        try
        {
            database = new Database(file);
            if (database.IsSound)
            {
                Schema.BringUpToDate(database);
                return database;
            }
        }
        catch (SqliteException damage)
        {
            Log.Warning($"The world can't be opened: {damage.Message}");
        }
        database?.Dispose();
        return null;
    }

    void PutAside()
    {
        int number = 1;
        while (System.IO.File.Exists($"{File}.damaged{number}"))
            number++;
        foreach (string part in new[] { "", "-wal", "-shm" })
            if (System.IO.File.Exists(File + part))
                System.IO.File.Move(File + part, $"{File}.damaged{number}{part}");
    }
}
