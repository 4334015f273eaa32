using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Vellicor.Desktop;

/// <summary>
/// Keeps the pixels of rasters in files, so that they needn't be drawn again at the next start of the game. Can be used on any thread. Files of older
/// builds are deleted, because their drawings may look different.
/// </summary>
sealed class PixelCache
{
    /// <summary>Size of all files together, in bytes, above which the oldest are deleted.</summary>
    const long MaxSize = 256L << 20;

    /// <summary>Number of bytes that are written before the size of all files is checked again.</summary>
    const long BytesBetweenCleanups = MaxSize / 4;

    /// <summary>Number of bytes from which a file's name is made. Each byte becomes two hexadecimal digits.</summary>
    const int NameLength = 16;

    readonly string rootFolder;
    readonly string buildFolder;

    /// <summary>Number of bytes that have been written since the last cleanup.</summary>
    long writtenBytes;

    /// <summary>Whether a file couldn't be written. The cache isn't used any more then.</summary>
    bool isBroken;

    /// <param name="buildId">Identifies the build of the program that draws these pixels.</param>
    public PixelCache(string rootFolder, string buildId)
    {
        this.rootFolder = rootFolder;
        buildFolder = Path.Combine(rootFolder, buildId);
        RunOrDisableCache(() => Directory.CreateDirectory(buildFolder));
        _ = Task.Run(() => RunOrDisableCache(CleanUp));
    }

    /// <summary>Fills a buffer with the cached pixels of a raster. Returns false if there are none, or if their file is damaged.</summary>
    public bool TryRead(Raster raster, byte[] pixels)
    {
        string path = GetPath(raster);
        if (isBroken || !File.Exists(path))
            return false;
        try
        {
            using FileStream file = File.OpenRead(path);
            using var decompressed = new ZLibStream(file, CompressionMode.Decompress);
            decompressed.ReadExactly(pixels, 0, Rasterizer.GetByteCount(raster));

            // Nothing may follow the last pixel. The attempt to read another byte also lets the stream compare the checksum.
            bool endsAfterLastPixel = decompressed.ReadByte() < 0;
            return endsAfterLastPixel;
        }
        catch (Exception exception) when (exception is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    public void Write(Raster raster, byte[] pixels)
    {
        if (!isBroken)
            RunOrDisableCache(() => WriteFile(raster, pixels));
    }

    void WriteFile(Raster raster, byte[] pixels)
    {
        // The file has a temporary name until it is complete, so that nobody reads half a file.
        string path = GetPath(raster);
        string temporaryPath = $"{path}.{Environment.CurrentManagedThreadId}";
        using (var compressed = new ZLibStream(File.Create(temporaryPath), CompressionLevel.Fastest))
            compressed.Write(pixels, 0, Rasterizer.GetByteCount(raster));
        File.Move(temporaryPath, path, overwrite: true);

        long bytesSinceCleanup = Interlocked.Add(ref writtenBytes, new FileInfo(path).Length);
        if (bytesSinceCleanup < BytesBetweenCleanups)
            return;
        Interlocked.Exchange(ref writtenBytes, 0);
        CleanUp();
    }

    /// <summary>Deletes the files of other builds. If the files of this build are too large together, deletes the oldest of them.</summary>
    void CleanUp()
    {
        foreach (string folder in Directory.GetDirectories(rootFolder))
            if (folder != buildFolder)
                Directory.Delete(folder, recursive: true);

        // Files that are still being written have an extension.
        IEnumerable<FileInfo> finishedFiles = new DirectoryInfo(buildFolder).GetFiles().Where(file => file.Extension.Length == 0);
        long totalSize = 0;
        foreach (FileInfo file in finishedFiles.OrderByDescending(file => file.LastWriteTimeUtc))
        {
            totalSize += file.Length;
            if (totalSize > MaxSize)
                file.Delete();
        }
    }

    /// <summary>Calls an action that writes files. If it fails, for example because the disk is full, the game goes on without the cache.</summary>
    void RunOrDisableCache(Action action)
    {
        try
        {
            action();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            isBroken = true;
            Log.Warning($"Pictures are not kept for the next start: {exception.Message}");
        }
    }

    string GetPath(Raster raster)
    {
        byte[] hash = SHA256.HashData(Encoding.UTF8.GetBytes($"{raster.Image.Name} {raster.Width} {raster.Height}"));
        return Path.Combine(buildFolder, Convert.ToHexStringLower(hash, 0, NameLength));
    }
}
