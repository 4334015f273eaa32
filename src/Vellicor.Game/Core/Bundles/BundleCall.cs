namespace Vellicor.Game;

/// <summary>A download from the bundle server. It ends exactly once, at the start of a frame.</summary>
public sealed class BundleCall
{
    long receivedBytes;

    public long ReceivedBytes => Interlocked.Read(ref receivedBytes);

    public bool IsDone { get; private set; }

    /// <summary>The whole file, or null while the download is running or when it has failed.</summary>
    public byte[]? Data { get; private set; }

    internal void AddReceivedBytes(int bytes) => Interlocked.Add(ref receivedBytes, bytes);

    /// <param name="data">The whole file, or null after a failure.</param>
    internal void Finish(byte[]? data)
    {
        IsDone = true;
        Data = data;
    }
}
