namespace Vellicor.Art;

/// <summary>
/// The working memory in which one piece of music is made. Parts of it are handed out one after the other, and all that came after a
/// certain point can be used again. This keeps the memory small that the game needs in that second.
/// </summary>
sealed class SampleArena : IDisposable
{
    /// <summary>
    /// Samples in the arena, twice as many as the longest piece needs. Memory that nobody has touched yet takes no room on the machine.
    /// </summary>
    const int Capacity = 32 << 20;

    readonly NativeBuffer<float> buffer = new(Capacity);

    /// <summary>Samples in use. Setting an earlier value frees everything that was allocated since then.</summary>
    public int Used { get; set; }

    /// <summary>Hands out memory for so many samples, all zero.</summary>
    public Memory<float> Allocate(int sampleCount)
    {
        Memory<float> samples = buffer.Memory.Slice(Used, sampleCount);
        Used += sampleCount;
        samples.Span.Clear();
        return samples;
    }

    public void Dispose() => ((IDisposable)buffer).Dispose();
}
