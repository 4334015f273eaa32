using System.Security.Cryptography;

namespace Vellicor.Game;

/// <summary>
/// Loads pictures that are not part of the program from an HTTPS address or a folder. By default there is no such address. Loaded bundles are
/// cached on the disk, and a bundle is only used when its hash is the one in the manifest.
/// </summary>
public sealed class BundleServer : IDisposable
{
    /// <summary>The largest file that is accepted, in bytes. This protects the memory from a faulty server.</summary>
    public const int MaxFileSize = 256 << 20;

    /// <summary>The number of bytes that are read at once.</summary>
    const int BufferSize = 64 << 10;

    readonly Lazy<HttpClient> client = new();

    /// <summary>The number of downloads that are running.</summary>
    public int RunningCalls { get; private set; }

    /// <summary>The address of the bundles' folder, with a slash at the end.</summary>
    public Uri? Address { get; init; }

    public string CacheFolder { get; init; } = "";

    public bool HasNoAddress => Address is null || !Address.IsFile && Address.Scheme != Uri.UriSchemeHttps;

    public bool IsCached(BundleInfo bundle) => File.Exists(GetCachePath(bundle));

    /// <summary>Loads a file from the server. The file is neither checked nor cached.</summary>
    public BundleCall Download(string file) => Start(call => ReadFromServer(file, call));

    /// <summary>Loads a bundle from the cache, or from the server if the cache hasn't got it.</summary>
    public BundleCall Load(BundleInfo bundle) => Start(async call =>
    {
        string path = GetCachePath(bundle);
        if (File.Exists(path))
        {
            byte[] cached = await File.ReadAllBytesAsync(path).ConfigureAwait(false);
            if (HasRightHash(bundle, cached))
                return cached;
        }

        byte[] data = await ReadFromServer(bundle.name, call).ConfigureAwait(false);
        if (!HasRightHash(bundle, data))
            throw new InvalidDataException($"The bundle {bundle.name} has another hash than the manifest says.");

        await WriteToCache(path, data).ConfigureAwait(false);
        return data;
    });

    /// <summary>
    /// Writes a file into the cache. The data is written under a temporary name, and the finished file is then renamed. So a half-written file never counts as
    /// cached.
    /// </summary>
    async Task WriteToCache(string path, byte[] data)
    {
        string temporaryPath = path + ".new";
        Directory.CreateDirectory(CacheFolder);
        await File.WriteAllBytesAsync(temporaryPath, data).ConfigureAwait(false);
        File.Move(temporaryPath, path, overwrite: true);
    }

    public void Dispose()
    {
        if (client.IsValueCreated)
            client.Value.Dispose();
    }

    /// <summary>The path of a bundle in the cache. Files are named by their hash, so that a new version never overwrites an old one.</summary>
    string GetCachePath(BundleInfo bundle) => Path.Combine(CacheFolder, Path.GetFileName(bundle.hash));

    static bool HasRightHash(BundleInfo bundle, byte[] data) =>
        string.Equals(Convert.ToHexString(SHA256.HashData(data)), bundle.hash, StringComparison.OrdinalIgnoreCase);

    /// <summary>Runs a download in the background. Its end is reported on the game's main thread.</summary>
    BundleCall Start(Func<BundleCall, Task<byte[]>> download)
    {
        var call = new BundleCall();
        RunningCalls++;
        World world = World.Current;
        _ = Task.Run(async () =>
        {
            byte[]? data = null;
            string? failure = null;
            try
            {
                data = await download(call).ConfigureAwait(false);
            }
            catch (Exception exception)    // of any kind: the call must end
            {
                failure = exception.Message;
            }
            world.RunInNextFrame(() =>
            {
                RunningCalls--;
                if (failure is not null)
                    Log.Warning($"A bundle can't be loaded: {failure}");
                call.Finish(data);
            });
        });
        return call;
    }

    async Task<byte[]> ReadFromServer(string file, BundleCall call)
    {
        var address = new Uri(Address!, file);
        if (!Address!.IsBaseOf(address))
            throw new InvalidDataException($"\"{file}\" lies outside of the bundle server.");

        using Stream source = address.IsFile ? File.OpenRead(address.LocalPath) : await client.Value.GetStreamAsync(address).ConfigureAwait(false);
        var data = new MemoryStream();
        byte[] buffer = new byte[BufferSize];
        while (true)
        {
            int length = await source.ReadAsync(buffer).ConfigureAwait(false);
            if (length == 0)
                return data.ToArray();
            if (data.Length + length > MaxFileSize)
                throw new InvalidDataException($"{file} is too long.");
            data.Write(buffer, 0, length);
            call.AddReceivedBytes(length);
        }
    }
}
