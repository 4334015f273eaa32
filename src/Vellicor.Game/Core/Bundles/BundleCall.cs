namespace Vellicor.Game;

/// <summary>A download from the bundle server. It ends exactly once, at the start of one of the world's frames.</summary>
public sealed class BundleCall
{
    long received;

    /// <summary>The number of bytes that have arrived so far.</summary>
    public long Received => Interlocked.Read(ref received);

    public bool IsDone { get; private set; }

    /// <summary>The whole file, or null while the download is running or when it has failed.</summary>
    public byte[]? Data { get; private set; }

    internal void AddReceived(int bytes) => Interlocked.Add(ref received, bytes);

    /// <param name="data">The whole file, or null after a failure.</param>
    internal void Finish(byte[]? data)
    {
        IsDone = true;
        Data = data;
    }
}
