using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Vellicor.Desktop;

/// <summary>Goes on while the machine sleeps. The runtime's own clock does so on Windows alone: elsewhere the game would wake in the night before.</summary>
static partial class BootClock
{
    /// <summary>The system's number of such a clock: CLOCK_BOOTTIME, and CLOCK_MONOTONIC_RAW as macOS means it.</summary>
    const int OfLinux = 7, OfMac = 4;

    [StructLayout(LayoutKind.Sequential)]
    struct Moment
    {
        public nint seconds, nanoseconds;
    }

    /// <summary>Since some moment before the program's start, whatever is done to the machine's date.</summary>
    public static TimeSpan Elapsed
    {
        get
        {
            if (OperatingSystem.IsWindows())
                return Stopwatch.GetElapsedTime(0);
            _ = Read(OperatingSystem.IsMacOS() ? OfMac : OfLinux, out Moment now);
            return new(now.seconds * TimeSpan.TicksPerSecond + now.nanoseconds / TimeSpan.NanosecondsPerTick);
        }
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int Read(int clock, out Moment now);
}
