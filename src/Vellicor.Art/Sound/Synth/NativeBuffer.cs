using System.Buffers;
using System.Runtime.InteropServices;

namespace Vellicor.Art;

/// <summary>
/// Memory outside the managed heap, filled with zeros. The operating system gets it back as soon as the buffer is disposed of or collected. The managed heap
/// would keep the memory of such large arrays for a long time.
/// </summary>
sealed unsafe class NativeBuffer<T>(int length) : MemoryManager<T> where T : unmanaged
{
    T* firstItem = (T*)NativeMemory.AllocZeroed((nuint)length, (nuint)sizeof(T));

#pragma warning disable CA2015 // A span alone doesn't keep the buffer alive, so whoever reads a sound keeps a reference to its memory.
    ~NativeBuffer() => Dispose(disposing: false);
#pragma warning restore CA2015

    public override Span<T> GetSpan() => new(firstItem, length);

    /// <summary>Returns the address of an item. Native memory never moves, so nothing has to be pinned.</summary>
    public override MemoryHandle Pin(int elementIndex = 0) => new(firstItem + elementIndex);

    public override void Unpin() { }

    protected override void Dispose(bool disposing)
    {
        NativeMemory.Free(firstItem);
        firstItem = null;
        if (disposing)
            GC.SuppressFinalize(this);
    }
}
