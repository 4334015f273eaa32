namespace Vellicor.Engine;

/// <summary>A player may keep a file elsewhere, and a link in its place. Whoever writes such a file anew must not write over the link.</summary>
public static class SymbolicLinks
{
    const int Most = 40;

    /// <summary>
    /// Where a path leads, whether there is something or not. Windows lets few make links, and a disk that stands for a folder looks like one
    /// that leads nowhere.
    /// </summary>
    public static string Resolve(string path) => OperatingSystem.IsWindows() ? path : Path.GetFullPath(Resolve(path, followed: 0));

    /// <summary>Folder by folder: behind a link, two dots don't lead back.</summary>
    static string Resolve(string path, int followed)
    {
        if (Path.GetDirectoryName(path) is not { } above || followed > Most)
            return path;
        above = Resolve(above, followed);
        path = Path.Combine(above, Path.GetFileName(path));
        return new FileInfo(path).LinkTarget is { } target ? Resolve(Path.Combine(above, target), followed + 1) : path;
    }
}
