namespace Vellicor.Art;

/// <summary>
/// The working memory in which one piece of music is made. Memory is allocated from the beginning on and freed from the end, so that each note can reuse the
/// samples of the note before.
/// </summary>
sealed class SampleArena : IDisposable
{
    /// <summary>
    /// The size of this working memory in samples, more than twice as many as the longest piece of music needs. Memory that nobody has touched yet takes no
    /// room on the machine.
    /// </summary>
    const int Capacity = 32 << 20;

    readonly NativeBuffer<float> buffer = new(Capacity);

    /// <summary>How many samples of this working memory are in use. They lie at its beginning.</summary>
    public int UsedSamples { get; private set; }

    /// <summary>Allocates samples, all of which are zero.</summary>
    public Memory<float> Allocate(int sampleCount)
    {
        Memory<float> samples = buffer.Memory.Slice(UsedSamples, sampleCount);
        UsedSamples += sampleCount;
        samples.Span.Clear();
        return samples;
    }

    /// <summary>Frees all memory that was allocated since <see cref="UsedSamples"/> had the given value.</summary>
    public void FreeBackTo(int usedSamples) => UsedSamples = usedSamples;

    public void Dispose() => ((IDisposable)buffer).Dispose();
}
