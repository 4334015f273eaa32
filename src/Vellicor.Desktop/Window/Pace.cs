using System.Diagnostics;

namespace Vellicor.Desktop;

/// <summary>Keeps the time between frames. Usually the screen does it; this is for lower rates and for screens that don't wait.</summary>
sealed class Pace
{
    const float UnseenRate = 30f, UsualScreenRate = 60f;

    long previous;

    /// <summary>Waits until the next frame is due.</summary>
    /// <param name="wantedRate">Frames a second; 0 is the screen's own rate.</param>
    public void Wait(int wantedRate, Sdl.ScreenMode screen, bool isUnseen)
    {
        float screenRate = screen.Rate > 0 ? screen.Rate : UsualScreenRate;
        float seconds = isUnseen ? 1f / UnseenRate : wantedRate > 0 && wantedRate < screenRate
            // The screen waits for its next picture by itself: come half a picture early.
            ? 1f / wantedRate - 0.5f / screenRate
            : 0.9f / screenRate;
        long due = previous + (long)(seconds * Stopwatch.Frequency);
        while (Stopwatch.GetTimestamp() < due)
            Sdl.Delay(1);
        previous = Stopwatch.GetTimestamp();
    }
}
