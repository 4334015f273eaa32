using System.Diagnostics;

namespace Vellicor.Desktop;

/// <summary>
/// Decides when frames begin, so that the game doesn't draw more frames than needed. Usually drawing itself waits for the screen. This class is for
/// lower frame rates, and for systems on which drawing doesn't wait. All times are timestamps of <see cref="Stopwatch"/>.
/// </summary>
sealed class FrameSchedule
{
    /// <summary>Frames a second while the window is minimised.</summary>
    const double MinimisedFrameRate = 30.0;

    /// <summary>Refresh rate that is assumed if the system doesn't know that of the screen.</summary>
    const double DefaultRefreshRate = 60.0;

    long startOfPreviousFrame;

    /// <summary>Tells that a frame begins now.</summary>
    public void BeginFrame(long now) => startOfPreviousFrame = now;

    /// <summary>The time at which the next frame should begin. It may already be over.</summary>
    /// <param name="now">The present time, after the previous frame has been drawn.</param>
    /// <param name="maxFrameRate">Frames a second at most, or 0 for the refresh rate of the screen.</param>
    /// <param name="refreshRate">Refresh rate of the screen in hertz, or 0 if it is unknown.</param>
    public long GetStartOfNextFrame(long now, int maxFrameRate, int refreshRate, bool isMinimised)
    {
        double refreshTime = 1.0 / (refreshRate > 0 ? refreshRate : DefaultRefreshRate);
        double frameTime = GetMinFrameTime(maxFrameRate, isMinimised);

        bool needsEveryRefresh = frameTime <= refreshTime;
        if (needsEveryRefresh)
            return GetStartOfNextFrameAtScreenRate(refreshTime);

        if (!isMinimised && HasDrawingWaitedForScreen(now, refreshTime))
        {
            // Drawing has just waited until the screen was refreshed, and will do so again in the next frame. That takes half a refresh on average, so the next
            // frame begins half a refresh earlier.
            long endOfScreenWait = now;
            double averageScreenWait = 0.5 * refreshTime;
            return endOfScreenWait + ToTicks(frameTime - averageScreenWait);
        }
        return startOfPreviousFrame + ToTicks(frameTime);
    }

    /// <summary>
    /// The earliest time for the next frame if the game draws as often as the screen is refreshed. Usually drawing waits for the screen anyway, and
    /// ends after this time. Only on systems where drawing doesn't wait, this time limits the frame rate.
    /// </summary>
    long GetStartOfNextFrameAtScreenRate(double refreshTime)
    {
        const double almostWholeRefresh = 0.9;
        return startOfPreviousFrame + ToTicks(almostWholeRefresh * refreshTime);
    }

    /// <summary>Whether the latest frame took so long that drawing must have waited for the screen.</summary>
    bool HasDrawingWaitedForScreen(long now, double refreshTime)
    {
        const double noticeableWait = 0.4;
        return now - startOfPreviousFrame > ToTicks(noticeableWait * refreshTime);
    }

    /// <summary>Seconds that a frame should take at least, or 0 if only the screen limits the frame rate.</summary>
    static double GetMinFrameTime(int maxFrameRate, bool isMinimised)
    {
        if (isMinimised)
            return 1.0 / MinimisedFrameRate;
        return maxFrameRate > 0 ? 1.0 / maxFrameRate : 0.0;
    }

    static long ToTicks(double seconds) => (long)(seconds * Stopwatch.Frequency);
}
