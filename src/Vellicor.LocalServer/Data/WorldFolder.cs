using Microsoft.Data.Sqlite;
using static SQLitePCL.raw;

namespace Vellicor.LocalServer;

/// <summary>
/// The folder in which the file of a world lies, together with daily copies and damaged files that were put aside. Only one server at a time can use it.
/// </summary>
sealed class WorldFolder : IDisposable
{
    const string WorldFileName = "world.db";
    const string DatabaseExtension = ".db";

    /// <summary>What SQLite appends to the name of a database for its journal.</summary>
    const string JournalSuffix = "-wal";

    const int MaxCopies = 7;

    /// <summary>
    /// Kilobytes of the world that SQLite may keep in memory, which is more than a world ever has. With the whole world in memory, it can be written anew even
    /// after somebody has emptied its file.
    /// </summary>
    const int CacheKilobytes = 64 * 1024;

    /// <summary>The error code with which Windows reports that another program has locked a file.</summary>
    const int LockedOnWindows = unchecked((int)0x80070020);

    /// <summary>The error code with which Linux reports that another program has locked a file.</summary>
    const int LockedOnLinux = 11;

    /// <summary>The error code with which macOS reports that another program has locked a file.</summary>
    const int LockedOnMac = 35;

    /// <summary>The file of the world. If a link leads to it, this is the file behind the link.</summary>
    readonly string worldFile;

    readonly FileStream lockFile;

    /// <summary>Whether the world may lie on a disk that isn't always connected, because a symbolic link leads to it.</summary>
    readonly bool mayLieOnOtherDisk;

    /// <exception cref="WorldInUseException">Another server uses the folder.</exception>
    /// <exception cref="FileNotFoundException">A link leads to a file that doesn't exist.</exception>
    public WorldFolder(string folder)
    {
        Directory.CreateDirectory(folder);
        worldFile = GetWorldFile(folder);
        bool isFileLinked = IsLink(new FileInfo(Path.Combine(folder, WorldFileName)));
        var directory = new DirectoryInfo(folder);
        DirectoryInfo? dataFolderOfGame = directory.Parent;
        mayLieOnOtherDisk = isFileLinked || IsLink(directory) || IsLink(dataFolderOfGame);

        // The folder contains a link to a world file on another disk, which probably isn't connected now. No new world is created then, because the player
        // would miss the old one.
        bool doesLinkLeadNowhere = isFileLinked && !File.Exists(worldFile) && GetCopiesFromNewest().Length == 0;
        if (doesLinkLeadNowhere)
            throw new FileNotFoundException("The link to the world leads nowhere.");
        lockFile = Lock(Path.Combine(RealFolder, $"{WorldName}.lock"));
    }

    static bool IsLink(FileSystemInfo? fileOrFolder) => fileOrFolder?.LinkTarget is not null;

    /// <summary>The folder that contains the world file. If a link leads to the file, this is the folder behind the link.</summary>
    string RealFolder => Path.GetDirectoryName(worldFile)!;

    /// <summary>
    /// The name of the world file without its extension. The names of the lock file and the copies begin with it, because several worlds may lie in one folder.
    /// </summary>
    string WorldName => Path.GetFileName(worldFile).Replace(DatabaseExtension, "", StringComparison.Ordinal);

    string CopyFolder => Path.Combine(RealFolder, "copies");

    /// <summary>Whether the world was damaged or deleted, and a copy has taken its place.</summary>
    public bool IsRestored { get; private set; }

    /// <summary>
    /// The real path of the world file that belongs to a folder. A link may lead to a file that several machines share. Then lock file and copies lie beside
    /// that file, where all machines find them.
    /// </summary>
    public static string GetWorldFile(string folder) => SymbolicLinks.Resolve(Path.Combine(folder, WorldFileName));

    /// <summary>Opens the world, or creates one. A damaged world is put aside, and replaced by its newest intact copy.</summary>
    /// <param name="beginAnew">Whether a damaged world without a copy is replaced by a new one. Only the player may decide that.</param>
    /// <exception cref="DamagedWorldException">The world is damaged and has no copy, and the player hasn't agreed to a new one.</exception>
    public Database OpenWorldOrCopy(bool beginAnew)
    {
        Directory.CreateDirectory(CopyFolder);
        // If there are copies but no world, the file was deleted, or the game was closed within ReplaceWorldByCopy. SQLite would create an empty world.
        bool isWorldMissing = IsEmpty(worldFile) && GetCopiesFromNewest().Length > 0;
        Database? database = isWorldMissing ? null : TryOpen(worldFile);
        if (database is not null)
            return database;

        string? intactCopy = GetCopiesFromNewest().FirstOrDefault(IsIntact);
        if (intactCopy is not null)
            ReplaceWorldByCopy(intactCopy);
        else if (beginAnew)
            PutWorldAside();
        else
            throw new DamagedWorldException();
        return TryOpen(worldFile) ?? throw new IOException("A new world can't be made here.");
    }

    void ReplaceWorldByCopy(string copy)
    {
        // The copy is made before the damaged world is moved. If the disk is full, nothing has changed yet.
        string replacement = worldFile + ".new";
        File.Copy(copy, replacement, overwrite: true);
        PutWorldAside();
        File.Move(replacement, worldFile);
        IsRestored = true;
        Log.Warning($"The world was damaged or deleted, and has been taken from {Path.GetFileName(copy)}.");
    }

    /// <summary>
    /// Writes the world anew if somebody has deleted or emptied its file or its journal. The open database still has all data. Must not be called within a
    /// transaction.
    /// </summary>
    /// <returns>The database to use from now on.</returns>
    public Database ReopenIfFilesWereDeleted(Database database, DateTime now)
    {
        bool isWorldFileGone = IsEmpty(worldFile);
        bool isFileOfLatestChangesGone = IsEmpty(worldFile + JournalSuffix);
        if (!isWorldFileGone && !isFileOfLatestChangesGone)
            return database;
        bool isWholeWorldInCopy = TryCopyOpenDatabase(database, now);
        return isWholeWorldInCopy ? ReplaceByNewestCopy(database) : database;
    }

    Database ReplaceByNewestCopy(Database database)
    {
        database.Dispose();
        // The copy is newer than what is left of the world's files. These are moved away, so that the next line opens the copy.
        PutWorldAside();
        return OpenWorldOrCopy(beginAnew: false);
    }

    /// <summary>Copies the world if there is no copy of this day yet. Must not be called within a transaction.</summary>
    public void MakeDailyCopy(Database database, DateTime now)
    {
        if (!File.Exists(GetCopyPath(now)))
            TryCopyOpenDatabase(database, now);
    }

    /// <summary>Copies the open world, and replaces an earlier copy from the same day. Returns false if the world can't be copied now.</summary>
    public bool TryCopyOpenDatabase(Database database, DateTime now)
    {
        // If a link leads to a disk that isn't connected, no copy is made: it would be hidden as soon as the disk is connected again.
        bool isDiskDisconnected = mayLieOnOtherDisk && !Directory.Exists(CopyFolder);
        if (isDiskDisconnected)
            return false;
        try
        {
            if (database.IsIntact)
            {
                MakeCopy(database, GetCopyPath(now));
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

    public void Dispose() => lockFile.Dispose();

    /// <summary>Creates a file that no other program can open, and that disappears when it is closed.</summary>
    /// <exception cref="WorldInUseException">Another server has locked the file.</exception>
    static FileStream Lock(string file)
    {
        try
        {
            return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, bufferSize: 1, FileOptions.DeleteOnClose);
        }
        catch (IOException failure) when (failure.HResult is LockedOnWindows or LockedOnLinux or LockedOnMac)
        {
            throw new WorldInUseException(failure);
        }
    }

    string[] GetCopiesFromNewest()
    {
        if (!Directory.Exists(CopyFolder))
            return [];
        string[] copies = Directory.GetFiles(CopyFolder, $"{WorldName}-????-??-??{DatabaseExtension}");
        return [.. copies.OrderDescending(StringComparer.Ordinal)];
    }

    string GetCopyPath(DateTime day) => Path.Combine(CopyFolder, $"{WorldName}-{day:yyyy-MM-dd}{DatabaseExtension}");

    void MakeCopy(Database database, string copy)
    {
        string unfinishedCopy = Path.Combine(CopyFolder, $"{WorldName}.unfinished");
        Directory.CreateDirectory(CopyFolder);    // somebody may have deleted the whole folder
        File.Delete(unfinishedCopy);
        database.Execute("VACUUM INTO $1", unfinishedCopy);
        File.Move(unfinishedCopy, copy, overwrite: true);
        DeleteOldCopies(newestCopy: copy);
    }

    /// <summary>
    /// Deletes copies when there are too many, and those whose names contain later days than the newest one. They were made while the clock was ahead.
    /// </summary>
    void DeleteOldCopies(string newestCopy)
    {
        string[] copies = GetCopiesFromNewest();
        int newestIndex = Array.IndexOf(copies, newestCopy);
        string[] copiesDatedInFuture = copies[..newestIndex];
        IEnumerable<string> surplusCopies = copies.Skip(newestIndex + MaxCopies);
        foreach (string oldCopy in copiesDatedInFuture.Concat(surplusCopies))
            File.Delete(oldCopy);
    }

    static bool IsIntact(string copy)
    {
        using Database? database = IsEmpty(copy) ? null : TryOpen(copy);
        return database is not null;
    }

    /// <summary>Whether a file is missing or has no content. SQLite would open such a file as a new database.</summary>
    static bool IsEmpty(string file)
    {
        var info = new FileInfo(file);
        return !info.Exists || info.Length == 0;
    }

    /// <summary>Opens a database and brings it up to date. Returns null if it is damaged.</summary>
    /// <exception cref="IOException">The file can't be opened now, but is perhaps intact.</exception>
    static Database? TryOpen(string file)
    {
        Database? database = null;
        bool isReady = false;
        try
        {
            database = new Database(file);
            database.Execute($"PRAGMA cache_size = -{CacheKilobytes}");
            if (database.IsIntact)    // This also reads the whole world into the cache.
            {
                Schema.Upgrade(database);
                // This changes nothing, but is written to the disk. So a full or read-only disk is noticed before anybody plays.
                database.Execute("PRAGMA application_id = 0");
                // Moves the changes from the journal into the file itself, in case the journal gets lost.
                database.Execute("PRAGMA wal_checkpoint");
                isReady = true;
            }
        }
        catch (SqliteException failure) when (failure.SqliteErrorCode
            is SQLITE_PERM or SQLITE_BUSY or SQLITE_LOCKED or SQLITE_NOMEM or SQLITE_READONLY or SQLITE_IOERR or SQLITE_FULL or SQLITE_CANTOPEN)
        {
            throw new IOException("The world can't be opened now.", failure);
        }
        catch (SqliteException damage)
        {
            Log.Warning($"The world can't be opened: {damage.Message}");
        }
        finally
        {
            if (!isReady)
                database?.Dispose();
        }
        return isReady ? database : null;
    }

    /// <summary>Renames the files of the world, so that a damaged world is kept.</summary>
    void PutWorldAside()
    {
        const string databaseItself = "", sharedMemorySuffix = "-shm";
        string[] suffixes = [databaseItself, JournalSuffix, sharedMemorySuffix];
        int number = 1;
        while (IsNumberOfDamagedWorldUsed(number))
            number++;
        foreach (string suffix in suffixes)
            if (File.Exists(worldFile + suffix))
                File.Move(worldFile + suffix, $"{worldFile}.damaged{number}{suffix}");

        bool IsNumberOfDamagedWorldUsed(int usedNumber) => Array.Exists(suffixes, suffix => File.Exists($"{worldFile}.damaged{usedNumber}{suffix}"));
    }
}
