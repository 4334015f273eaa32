using System.Collections;
using System.Runtime.InteropServices;
using Vellicor.Game;

namespace Vellicor.Desktop;

/// <summary>Returns memory to the system that the game no longer uses.</summary>
sealed unsafe class MemoryTrimmer : Component
{
    /// <summary>Seconds between two times at which unused memory is returned.</summary>
    const float TrimInterval = 20f;

    /// <summary>
    /// Limits the memory that the C library keeps for later on Linux. The game frees large blocks on many threads, and each of them would keep its
    /// own. Must be called before anything else, because it only affects memory that is allocated afterwards.
    /// </summary>
    public static void ConfigureAllocator()
    {
        // The numbers by which the C library knows its options M_TRIM_THRESHOLD, M_MMAP_THRESHOLD and M_ARENA_MAX.
        const int trimThresholdOption = -1;
        const int mapThresholdOption = -3;
        const int maxHeapsOption = -8;

        // Free bytes that the C library keeps. Software drawing allocates and frees up to this much in each frame. Returning that to the system every time
        // would double the work of a frame.
        const int trimThreshold = 512 << 10;
        const int mapThreshold = 256 << 10;

        if (FindAllocatorFunction("mallopt") is not { } address)
            return;
        var setOption = (delegate* unmanaged<int, int, int>)address;
        setOption(trimThresholdOption, trimThreshold);
        setOption(mapThresholdOption, mapThreshold);
        setOption(maxHeapsOption, 1);
    }

    protected override void OnCreate() => StartRoutine(coTrim());

    /// <summary>Gives unused memory back to the system: once when the game has been loaded, and then at regular intervals.</summary>
    static IEnumerator coTrim()
    {
        yield return Wait.Until(() => GameManager.HasFirstBattleBegun);

        // Removes the garbage from loading the game, which takes about a frame. The runtime wouldn't do this for hours, because it only collects garbage when
        // memory is allocated, and a running game hardly allocates any.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        while (true)
        {
            TrimNativeHeap();
            yield return Wait.Seconds(TrimInterval);

            // Garbage is collected on another thread. This also lets buffer pools shrink.
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        }
    }

    /// <summary>
    /// Returns all free memory of the C library. By itself the library only returns what lies at the end of its heap, about 25 megabytes less.
    /// </summary>
    static void TrimNativeHeap()
    {
        if (FindAllocatorFunction("malloc_trim") is not { } address)
            return;
        var trim = (delegate* unmanaged<nuint, int>)address;
        const nuint keptBytes = 0;
        trim(keptBytes);
    }

    /// <summary>The address of a function of the Linux C library, or null on other systems.</summary>
    static nint? FindAllocatorFunction(string name)
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libc.so.6", out nint library))
            return null;
        return NativeLibrary.TryGetExport(library, name, out nint address) ? address : null;
    }
}
