using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Vellicor.Desktop;

/// <summary>
/// Keeps painted pixels in a folder of the user, so that the next start needn't paint them. A damaged file counts as missing;
/// what an older build painted is thrown away.
/// </summary>
sealed class PixelCache
{
    const long MostBytes = 256L << 20;

    readonly string root, folder;
    long written;
    bool isBroken;

    /// <param name="build">Names the build whose drawings these are.</param>
    public PixelCache(string root, string build)
    {
        this.root = root;
        folder = Path.Combine(root, build);
        Try(() => Directory.CreateDirectory(folder));
        _ = Task.Run(() => Try(TidyUp));
    }

    public bool TryRead(Raster print, byte[] pixels)
    {
        string path = PathOf(print);
        if (isBroken || !File.Exists(path))
            return false;
        try
        {
            using FileStream file = File.OpenRead(path);
            using var unpacked = new ZLibStream(file, CompressionMode.Decompress);
            unpacked.ReadExactly(pixels, 0, Rasterizer.GetByteCount(print));
            // Reading to the end checks the sum that closes the file.
            return unpacked.ReadByte() < 0;
        }
        catch (Exception failure) when (failure is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    public void Write(Raster print, byte[] pixels)
    {
        if (isBroken)
            return;
        Try(() =>
        {
            string path = PathOf(print), next = $"{path}.{Environment.CurrentManagedThreadId}";
            using (var packed = new ZLibStream(File.Create(next), CompressionLevel.Fastest))
                packed.Write(pixels, 0, Rasterizer.GetByteCount(print));
            File.Move(next, path, overwrite: true);
            if (Interlocked.Add(ref written, new FileInfo(path).Length) < MostBytes / 4)
                return;
            Interlocked.Exchange(ref written, 0);
            TidyUp();
        });
    }

    void TidyUp()
    {
        foreach (string other in Directory.GetDirectories(root))
            if (other != folder)
                Directory.Delete(other, recursive: true);
        long total = 0;
        // Files with a number behind the dot are still being written.
        foreach (FileInfo file in new DirectoryInfo(folder).GetFiles()
            .Where(file => file.Extension.Length == 0).OrderByDescending(file => file.LastWriteTimeUtc))
            if ((total += file.Length) > MostBytes)
                file.Delete();
    }

    /// <summary>Without room or rights the game paints anew each time.</summary>
    void Try(Action action)
    {
        try
        {
            action();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            isBroken = true;
            Log.Warning($"Pictures are not kept for the next start: {failure.Message}");
        }
    }

    string PathOf(Raster print)
    {
        byte[] key = SHA256.HashData(Encoding.UTF8.GetBytes($"{print.Image.Name} {print.Width} {print.Height}"));
        return Path.Combine(folder, Convert.ToHexStringLower(key, 0, 16));
    }
}
