using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Vellicor.Desktop;

/// <summary>
/// A clock that also counts the time for which the computer sleeps, and that changes of the system's date don't affect. The clock of .NET stands
/// still during sleep on Linux and macOS, so the game would believe that no time has passed.
/// </summary>
static partial class BootClock
{
    // The ids of a clock that also counts sleep: CLOCK_BOOTTIME on Linux, CLOCK_MONOTONIC_RAW on macOS.
    const int LinuxClock = 7;
    const int MacClock = 4;

    [StructLayout(LayoutKind.Sequential)]
    struct UnixTime
    {
        public nint Seconds;
        public nint Nanoseconds;
    }

    /// <summary>
    /// Time since the computer was switched on. Some systems count from another moment, so only the difference of two values has a meaning.
    /// </summary>
    public static TimeSpan Elapsed
    {
        get
        {
            if (OperatingSystem.IsWindows())
                return Stopwatch.GetElapsedTime(0);
            int clock = OperatingSystem.IsMacOS() ? MacClock : LinuxClock;
            _ = GetTime(clock, out UnixTime time);
            return new TimeSpan(time.Seconds * TimeSpan.TicksPerSecond + time.Nanoseconds / TimeSpan.NanosecondsPerTick);
        }
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out UnixTime time);
}
