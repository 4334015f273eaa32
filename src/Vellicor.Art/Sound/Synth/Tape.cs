namespace Vellicor.Art;

/// <summary>
/// Room for what is needed to make one piece of music: for a second it is much of what the game takes in all. It is used again
/// from note to note.
/// </summary>
sealed class Tape : IDisposable
{
    /// <summary>The longest piece takes about half. The system hands out memory when it is touched, so the rest costs nothing.</summary>
    const int Length = 32 << 20;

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
