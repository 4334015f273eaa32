namespace Vellicor.Desktop;

/// <summary>The folders in which the game keeps its files.</summary>
/// <param name="Data">For saves and settings, which must not be lost.</param>
/// <param name="Cache">For files that the game can create again.</param>
public sealed record UserFolders(string Data, string Cache)
{
    /// <summary>The folders that the system intends for the files of a program.</summary>
    public static UserFolders GetDefault(string program = "Vellicor")
    {
        // Without this option, the result would be empty if the folder doesn't exist yet.
        const Environment.SpecialFolderOption evenIfMissing = Environment.SpecialFolderOption.DoNotVerify;
        string dataRoot = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, evenIfMissing);
        string data = Path.Combine(dataRoot, program);
        string? cacheRoot = GetCacheRoot();
        string cache = cacheRoot is null ? data : Path.Combine(cacheRoot, program);
        return new UserFolders(data, Path.Combine(cache, "Pictures"));
    }

    /// <summary>
    /// Makes all files in the data folder writable and private. Files that were restored from a disc are read-only, and the files contain the keys to
    /// the player's accounts.
    /// </summary>
    public void FixPermissions()
    {
        var folder = new DirectoryInfo(Data);
        TryChange(folder, folder.Create);
        if (!folder.Exists)
            return;

        TryChange(folder, () => FixPermissions(folder));
        var allButLinks = new EnumerationOptions { RecurseSubdirectories = true, AttributesToSkip = FileAttributes.ReparsePoint };
        foreach (FileSystemInfo entry in folder.EnumerateFileSystemInfos("*", allButLinks))
            TryChange(entry, () => FixPermissions(entry));
    }

    static void FixPermissions(FileSystemInfo entry)
    {
        if (OperatingSystem.IsWindows())
        {
            // Windows already denies other users access to this folder, so only a write protection has to be removed.
            if (entry.Attributes.HasFlag(FileAttributes.ReadOnly))
                entry.Attributes &= ~FileAttributes.ReadOnly;
            return;
        }

        // Unix only opens a folder for those who have the permission to execute it.
        bool isFolder = entry is DirectoryInfo;
        entry.UnixFileMode = isFolder ? PrivateFile.OwnerOnly | UnixFileMode.UserExecute : PrivateFile.OwnerOnly;
    }

    static void TryChange(FileSystemInfo entry, Action change)
    {
        try
        {
            change();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{entry} stays as it is: {exception.Message}");
        }
    }

    /// <summary>The folder in which all programs keep their caches, or null on Windows, which has none.</summary>
    static string? GetCacheRoot()
    {
        if (OperatingSystem.IsWindows())
            return null;
        string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        if (OperatingSystem.IsMacOS())
            return Path.Combine(home, "Library", "Caches");
        string? customFolder = Environment.GetEnvironmentVariable("XDG_CACHE_HOME");
        return string.IsNullOrEmpty(customFolder) ? Path.Combine(home, ".cache") : customFolder;
    }
}
