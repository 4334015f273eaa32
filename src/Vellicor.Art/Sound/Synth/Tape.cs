namespace Vellicor.Art;

/// <summary>
/// Room for all that is needed to make one piece of music: for a second more than the game takes in all. It is used again from
/// instrument to instrument.
/// </summary>
sealed class Tape : IDisposable
{
    /// <summary>The longest piece takes about half. The system hands out memory when it is touched, so the rest costs nothing.</summary>
    const int Length = 64 << 20;

    readonly Block<float> block = new(Length);

    /// <summary>Samples in use. Set back, it frees what was taken later.</summary>
    public int Used { get; set; }

    /// <summary>Some silence to write on.</summary>
    public Memory<float> Take(int samples)
    {
        Memory<float> taken = block.Memory.Slice(Used, samples);
        Used += samples;
        taken.Span.Clear();
        return taken;
    }

    public void Dispose() => ((IDisposable)block).Dispose();
}
