using System.Collections;
using System.Runtime.InteropServices;
using Vellicor.Game;

namespace Vellicor.Desktop;

/// <summary>Sees to it that the game holds no more memory than it uses.</summary>
sealed unsafe class MemoryTrimmer : Component
{
    const float TimeBetweenReturns = 20f;

    /// <summary>
    /// Painting and software drawing take and free large blocks on many threads. The usual Linux allocator would soon keep them
    /// for later, in a heap for each thread; so it gives them back at once. To be called before anything else.
    /// </summary>
    public static void ConfigureAllocator()
    {
        const int trimThreshold = -1, mapThreshold = -3, mostHeaps = -8;
        if (FindInAllocator("mallopt") is not { } address)
            return;
        var set = (delegate* unmanaged<int, int, int>)address;
        // Software drawing takes and frees less than this in each frame; to fetch it anew each time would double the main thread's work.
        set(trimThreshold, 512 << 10);
        set(mapThreshold, 256 << 10);
        set(mostHeaps, 1);
    }

    protected override void OnCreate() => StartRoutine(coTidyUp());

    /// <summary>Starting takes far more than playing. Once the first stage stands, what is left over goes back to the system.</summary>
    static IEnumerator coTidyUp()
    {
        yield return Wait.Until(() => GameManager.allInited);
        // Takes about a frame; nobody else will do it, since steady play allocates next to nothing.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        while (true)
        {
            ReturnFreePages();
            yield return Wait.Seconds(TimeBetweenReturns);
            // On a thread of its own. Without it the pools would keep what loading once needed.
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        }
    }

    /// <summary>By itself the allocator gives back only what is free at the end of a heap: 25 megabytes less than there are.</summary>
    static void ReturnFreePages()
    {
        if (FindInAllocator("malloc_trim") is { } address)
            ((delegate* unmanaged<nuint, int>)address)(0);
    }

    /// <summary>Null where another allocator is at work.</summary>
    static nint? FindInAllocator(string function) =>
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out nint library)
            && NativeLibrary.TryGetExport(library, function, out nint address) ? address : null;
}
