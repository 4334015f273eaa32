using System.Diagnostics;

namespace Vellicor.Desktop;

/// <summary>Waits between two frames until the time that <see cref="FrameSchedule"/> has chosen.</summary>
sealed class FramePacer
{
    readonly FrameSchedule schedule = new();

    /// <summary>Waits until the next frame should begin. The parameters are those of <see cref="FrameSchedule.GetStartOfNextFrame"/>.</summary>
    public void Wait(int maxFrameRate, int refreshRate, bool isMinimised)
    {
        long startOfNextFrame = schedule.GetStartOfNextFrame(Stopwatch.GetTimestamp(), maxFrameRate, refreshRate, isMinimised);
        long remaining = startOfNextFrame - Stopwatch.GetTimestamp();
        while (remaining > 0)
        {
            // One long wait saves more energy than many short ones. It ends a millisecond early, as it may take longer than asked for.
            const long earlyMilliseconds = 1;
            long remainingMilliseconds = 1000 * remaining / Stopwatch.Frequency;
            Sdl.Delay((uint)Math.Max(1, remainingMilliseconds - earlyMilliseconds));
            remaining = startOfNextFrame - Stopwatch.GetTimestamp();
        }
        schedule.BeginFrame(Stopwatch.GetTimestamp());
    }
}
