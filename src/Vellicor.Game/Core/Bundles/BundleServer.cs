using System.Security.Cryptography;

namespace Vellicor.Game;

/// <summary>
/// Where pictures come from that are not part of the program: an HTTPS address or a folder. Unless a world is given one,
/// there is none. Bundles are kept, and a file counts only with the hash that the manifest gives.
/// </summary>
public sealed class BundleServer : IDisposable
{
    /// <summary>Longer files are refused before memory is taken for them.</summary>
    public const int LongestFile = 256 << 20;
    const int PieceSize = 64 << 10;

    readonly HttpClient client = new();
    int open;

    /// <summary>Number of files on their way.</summary>
    public int Open => open;

    /// <summary>Ends with a stroke.</summary>
    public Uri? Address { get; init; }

    /// <summary>The folder in which bundles are kept.</summary>
    public string CacheFolder { get; init; } = "";

    /// <summary>Nothing can be read from here.</summary>
    public bool IsNone => Address is null || !Address.IsFile && Address.Scheme != Uri.UriSchemeHttps;

    public bool IsCached(BundleInfo bundle) => File.Exists(GetCachePath(bundle));

    /// <summary>A file of the server, whatever it holds.</summary>
    public BundleCall Read(string file) => Start(call => Fetch(file, call));

    /// <summary>A bundle, from the folder of kept ones if it is there.</summary>
    public BundleCall Load(BundleInfo bundle) => Start(async call =>
    {
        string place = GetCachePath(bundle);
        if (File.Exists(place) && await File.ReadAllBytesAsync(place).ConfigureAwait(false) is { } kept && IsWhole(bundle, kept))
            return kept;
        byte[] data = await Fetch(bundle.name, call).ConfigureAwait(false);
        if (!IsWhole(bundle, data))
            throw new InvalidDataException($"The bundle {bundle.name} has another hash than the manifest says.");
        Directory.CreateDirectory(CacheFolder);
        await File.WriteAllBytesAsync(place + ".new", data).ConfigureAwait(false);
        File.Move(place + ".new", place, overwrite: true);
        return data;
    });

    public void Dispose() => client.Dispose();

    /// <summary>Kept bundles are named by their hash: a new version gets a file of its own.</summary>
    string GetCachePath(BundleInfo bundle) => Path.Combine(CacheFolder, Path.GetFileName(bundle.hash));

    static bool IsWhole(BundleInfo bundle, byte[] data) =>
        string.Equals(Convert.ToHexString(SHA256.HashData(data)), bundle.hash, StringComparison.OrdinalIgnoreCase);

    BundleCall Start(Func<BundleCall, Task<byte[]>> work)
    {
        var call = new BundleCall();
        open++;
        World world = World.Current;
        _ = Task.Run(async () =>
        {
            byte[]? data = null;
            string? failure = null;
            try
            {
                data = await work(call).ConfigureAwait(false);
            }
            catch (Exception problem)    // whatever it is, the call has to end
            {
                failure = problem.Message;
            }
            world.RunInNextFrame(() =>
            {
                open--;
                if (failure is not null)
                    Log.Warning($"A bundle can't be loaded: {failure}");
                call.End(data);
            });
        });
        return call;
    }

    async Task<byte[]> Fetch(string file, BundleCall call)
    {
        Uri place = new(Address!, file);
        if (!Address!.IsBaseOf(place))
            throw new InvalidDataException($"\"{file}\" lies outside of the bundle server.");
        using Stream source = place.IsFile ? File.OpenRead(place.LocalPath) : await client.GetStreamAsync(place).ConfigureAwait(false);
        var whole = new MemoryStream();
        byte[] piece = new byte[PieceSize];
        while (await source.ReadAsync(piece).ConfigureAwait(false) is > 0 and int length)
        {
            if (whole.Length + length > LongestFile)
                throw new InvalidDataException($"{file} is too long.");
            whole.Write(piece, 0, length);
            call.Count(length);
        }
        return whole.ToArray();
    }
}
