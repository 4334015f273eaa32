namespace Vellicor.Desktop;

/// <summary>Folders of the user in which the game keeps its things.</summary>
/// <param name="Data">What must not be lost.</param>
/// <param name="Cache">What can be made anew.</param>
public sealed record UserFolders(string Data, string Cache)
{
    /// <summary>Where this system wants them.</summary>
    public static UserFolders GetDefault(string program = "Vellicor")
    {
        string data = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), program);
        return new UserFolders(data, Path.Combine(CacheRoot() is { } root ? Path.Combine(root, program) : data, "Pictures"));
    }

    /// <summary>
    /// Keys to accounts stand in the data: nobody else on this machine reads them. Files that were copied back from a disc are read-only: what is
    /// played from then on could never be saved.
    /// </summary>
    public void FixPermissions()
    {
        var data = new DirectoryInfo(Data);
        Try(data, data.Create);
        if (!data.Exists)
            return;
        Try(data, () => FixPermissions(data));
        var all = new EnumerationOptions { RecurseSubdirectories = true, AttributesToSkip = FileAttributes.ReparsePoint };
        foreach (FileSystemInfo entry in data.EnumerateFileSystemInfos("*", all))
            Try(entry, () => FixPermissions(entry));
    }

    static void FixPermissions(FileSystemInfo entry)
    {
        if (!OperatingSystem.IsWindows())
            entry.UnixFileMode = entry is DirectoryInfo ? PrivateFile.OwnerOnly | UnixFileMode.UserExecute : PrivateFile.OwnerOnly;
        else if (entry.Attributes.HasFlag(FileAttributes.ReadOnly))
            entry.Attributes &= ~FileAttributes.ReadOnly;
    }

    static void Try(FileSystemInfo entry, Action change)
    {
        try
        {
            change();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{entry} stays as it is: {failure.Message}");
        }
    }

    /// <summary>Null where caches live beside the data.</summary>
    static string? CacheRoot()
    {
        string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        if (OperatingSystem.IsWindows())
            return null;
        if (OperatingSystem.IsMacOS())
            return Path.Combine(home, "Library", "Caches");
        return Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { Length: > 0 } chosen ? chosen : Path.Combine(home, ".cache");
    }
}
