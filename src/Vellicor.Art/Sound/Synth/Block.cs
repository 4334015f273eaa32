using System.Buffers;
using System.Runtime.InteropServices;

namespace Vellicor.Art;

/// <summary>
/// Memory outside the managed heap, all zero. It goes back to the system when it is disposed of or found forgotten, while the
/// managed heap keeps the place of large arrays for a long time.
/// </summary>
sealed unsafe class Block<T>(int length) : MemoryManager<T> where T : unmanaged
{
    T* first = (T*)NativeMemory.AllocZeroed((nuint)length, (nuint)sizeof(T));

#pragma warning disable CA2015 // A span alone doesn't keep the memory: whoever reads a sound holds on to it.
    ~Block() => Dispose(disposing: false);
#pragma warning restore CA2015

    public override Span<T> GetSpan() => new(first, length);

    /// <summary>It never moves.</summary>
    public override MemoryHandle Pin(int elementIndex = 0) => new(first + elementIndex);

    public override void Unpin() { }

    protected override void Dispose(bool disposing)
    {
        NativeMemory.Free(first);
        first = null;
        if (disposing)
            GC.SuppressFinalize(this);
    }
}
