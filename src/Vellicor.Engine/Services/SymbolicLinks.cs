namespace Vellicor.Engine;

/// <summary>
/// Finds the files to which symbolic links lead. A player may keep a file elsewhere and put a link in its place; replacing the file must not replace
/// the link.
/// </summary>
public static class SymbolicLinks
{
    /// <summary>Number of links to follow before they are taken for a circle.</summary>
    const int MaxLinks = 40;

    /// <summary>
    /// The path without any links. The file may be missing. On Windows the path is returned as it is: links are rare there, and a disk that
    /// is mounted as a folder looks like a broken link.
    /// </summary>
    public static string Resolve(string path) =>
        OperatingSystem.IsWindows() ? path : Path.GetFullPath(Resolve(path, linkCount: 0));

    /// <summary>
    /// Resolves folder after folder from the root on. If it were done all at once, ".." behind a link would lead to the wrong folder.
    /// </summary>
    static string Resolve(string path, int linkCount)
    {
        string? folder = Path.GetDirectoryName(path);
        if (folder is null || linkCount > MaxLinks)
            return path;

        folder = Resolve(folder, linkCount);
        path = Path.Combine(folder, Path.GetFileName(path));
        string? linkTarget = new FileInfo(path).LinkTarget;
        return linkTarget is null ? path : Resolve(Path.Combine(folder, linkTarget), linkCount + 1);
    }
}
