namespace Vellicor.Game;

/// <summary>A file on its way from the bundle server. It ends in a frame of its world, exactly once.</summary>
public sealed class BundleCall
{
    long received;

    /// <summary>Bytes that have arrived so far.</summary>
    public long Received => Interlocked.Read(ref received);

    public bool IsDone { get; private set; }

    /// <summary>The whole file, or null when it couldn't be had.</summary>
    public byte[]? Data { get; private set; }

    internal void Count(int bytes) => Interlocked.Add(ref received, bytes);

    internal void End(byte[]? data) => (IsDone, Data) = (true, data);
}
