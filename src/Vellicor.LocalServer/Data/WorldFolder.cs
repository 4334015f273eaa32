using Microsoft.Data.Sqlite;
using static SQLitePCL.raw;

namespace Vellicor.LocalServer;

/// <summary>
/// The folder of a world: its file, a copy for each of the last days, and damaged files that were put aside.
/// Only one server at a time works in it.
/// </summary>
sealed class WorldFolder : IDisposable
{
    const int CopiesKept = 7;

    /// <summary>By these codes the system says that another program holds a file.</summary>
    const int TakenOnWindows = unchecked((int)0x80070020), TakenOnLinux = 11, TakenOnMac = 35;

    readonly FileStream owner;
    readonly bool isLinked;
    string? todaysCopy;

    public WorldFolder(string folder)
    {
        Directory.CreateDirectory(folder);
        File = GetWorldFile(folder);
        bool isFileLinked = new FileInfo(Path.Combine(folder, "world.db")).LinkTarget is not null;
        isLinked = isFileLinked || new DirectoryInfo(folder) is { LinkTarget: not null } or { Parent.LinkTarget: not null };
        if (isFileLinked && !System.IO.File.Exists(File) && CopiesFromNewest.Length == 0)
            throw new FileNotFoundException("The link to the world leads nowhere.");    // its disk isn't there now: nobody wants a new world instead
        owner = Own(Path.Combine(Place, $"{Name}.lock"));
    }

    string File { get; }

    string Place => Path.GetDirectoryName(File)!;

    /// <summary>Its lock and copies carry it: other worlds may lie beside a shared one, and differ only in what follows a dot.</summary>
    string Name => Path.GetFileName(File).Replace(".db", "", StringComparison.Ordinal);

    string Copies => Path.Combine(Place, "copies");

    string[] CopiesFromNewest =>
        Directory.Exists(Copies) ? [.. Directory.GetFiles(Copies, $"{Name}-????-??-??.db").OrderDescending(StringComparer.Ordinal)] : [];

    /// <summary>A link may lead to a file that several machines share. All that belongs to it lies beside that one, where the others find it.</summary>
    public static string GetWorldFile(string folder) => SymbolicLinks.Resolve(Path.Combine(folder, "world.db"));

    /// <summary>True when the world had to be taken from a copy.</summary>
    public bool IsRestored { get; private set; }

    /// <summary>Opens the world, or begins one. A damaged one is put aside, and the newest sound copy takes its place.</summary>
    /// <param name="beginAnew">The player has agreed to begin anew should there be no copy.</param>
    public Database OpenDatabase(bool beginAnew)
    {
        Directory.CreateDirectory(Copies);
        // Copies without a world: the last start was cut off below.
        bool isGone = IsEmpty(File) && CopiesFromNewest.Length > 0;
        if (!isGone && TryOpen(File) is { } sound)
            return sound;
        string? copy = CopiesFromNewest.FirstOrDefault(IsSound);
        if (copy is null && !beginAnew)
            throw new DamagedWorldException();
        string successor = File + ".new";
        if (copy is not null)
            System.IO.File.Copy(copy, successor, overwrite: true);    // the disk may be full: nothing has happened yet
        PutAside();
        if (copy is not null)
        {
            System.IO.File.Move(successor, File);
            IsRestored = true;
            Log.Warning($"The world was damaged or deleted, and has been taken from {Path.GetFileName(copy)}.");
        }
        return TryOpen(File) ?? throw new IOException("A new world can't be made here.");
    }

    /// <summary>
    /// Outside of any change. Where somebody has deleted one of the files, the open world still has all that it held, and is written anew.
    /// </summary>
    /// <returns>The world to go on with.</returns>
    public Database RestoreDeletedFiles(Database database, DateTime now)
    {
        // The second holds what is new.
        if ((System.IO.File.Exists(File) && System.IO.File.Exists(File + "-wal")) || !TryRenewCopy(database, now))
            return database;
        database.Dispose();
        PutAside();    // what is left is older than the copy
        return OpenDatabase(beginAnew: false);
    }

    /// <summary>Once a day, outside of any change. True on the day's first call.</summary>
    public bool MakeDailyCopy(Database database, DateTime now)
    {
        string copy = CopyOf(now);
        if (todaysCopy == copy)
            return false;
        todaysCopy = copy;
        if (!System.IO.File.Exists(copy))
            TryRenewCopy(database, now);
        return true;
    }

    /// <summary>Makes the day's copy from the world as it is now. False when that fails: an older one stays.</summary>
    public bool TryRenewCopy(Database database, DateTime now)
    {
        // The disk behind the link has gone. What would be written now lay below it when it is there again.
        if (isLinked && !Directory.Exists(Copies))
            return false;
        try
        {
            if (database.IsIntact)
            {
                MakeCopy(database, CopyOf(now));
                return true;
            }
            Log.Warning("The world is damaged: its copies stay as they are.");
        }
        catch (Exception failure) when (failure is SqliteException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The world can't be copied now: {failure.Message}");
        }
        return false;
    }

    public void Dispose() => owner.Dispose();

    /// <exception cref="WorldInUseException">Another server works here.</exception>
    static FileStream Own(string file)
    {
        try
        {
            return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, 1, FileOptions.DeleteOnClose);
        }
        catch (IOException taken) when (taken.HResult is TakenOnWindows or TakenOnLinux or TakenOnMac)
        {
            throw new WorldInUseException(taken);
        }
    }

    string CopyOf(DateTime day) => Path.Combine(Copies, $"{Name}-{day:yyyy-MM-dd}.db");

    void MakeCopy(Database database, string copy)
    {
        string unfinished = Path.Combine(Copies, $"{Name}.unfinished");
        Directory.CreateDirectory(Copies);    // perhaps the whole folder was deleted
        System.IO.File.Delete(unfinished);
        database.Execute("VACUUM INTO $1", unfinished);
        System.IO.File.Move(unfinished, copy, overwrite: true);
        // Copies of later days are older: the clock was ahead when they were made.
        string[] all = CopiesFromNewest;
        foreach (string old in all.TakeWhile(other => other != copy).Concat(all.SkipWhile(other => other != copy).Skip(CopiesKept)))
            System.IO.File.Delete(old);
    }

    static bool IsSound(string copy)
    {
        using Database? database = IsEmpty(copy) ? null : TryOpen(copy);
        return database is not null;
    }

    /// <summary>Also when there is none. It would open as a new world.</summary>
    static bool IsEmpty(string file) => new FileInfo(file) is not { Exists: true, Length: > 0 };

    /// <summary>Null for a damaged file.</summary>
    /// <exception cref="IOException">The file may be sound, but can't be had now.</exception>
    static Database? TryOpen(string file)
    {
        Database? database = null;
        bool isOpen = false;
        try
        {
            database = new Database(file);
            if (database.IsIntact)
            {
                Schema.Upgrade(database);
                // Changes nothing, but is written: a full or read-only disk is told of before anybody plays.
                database.Execute("PRAGMA application_id = 0");
                database.Execute("PRAGMA wal_checkpoint");    // what was played before outlasts a lost journal
                isOpen = true;
            }
        }
        catch (SqliteException trouble) when (trouble.SqliteErrorCode
            is SQLITE_PERM or SQLITE_BUSY or SQLITE_LOCKED or SQLITE_NOMEM or SQLITE_READONLY or SQLITE_IOERR or SQLITE_FULL or SQLITE_CANTOPEN)
        {
            throw new IOException("The world can't be opened now.", trouble);
        }
        catch (SqliteException damage)
        {
            Log.Warning($"The world can't be opened: {damage.Message}");
        }
        finally
        {
            if (!isOpen)
                database?.Dispose();
        }
        return isOpen ? database : null;
    }

    void PutAside()
    {
        string[] parts = ["", "-wal", "-shm"];
        int number = 1;
        while (Array.Exists(parts, part => System.IO.File.Exists($"{File}.damaged{number}{part}")))
            number++;
        foreach (string part in parts)
            if (System.IO.File.Exists(File + part))
                System.IO.File.Move(File + part, $"{File}.damaged{number}{part}");
    }
}
