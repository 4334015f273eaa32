using System.Diagnostics;

namespace Vellicor.Desktop;

/// <summary>Keeps the time between frames. Usually the screen does it; this is for lower rates and for screens that don't wait.</summary>
sealed class FramePacer
{
    const double UnseenRate = 30.0, UsualScreenRate = 60.0;

    long previous;

    /// <summary>Waits until the next frame is due.</summary>
    /// <param name="wantedRate">Frames a second; 0 is the screen's own rate.</param>
    /// <param name="screenRate">0 when the system doesn't know it.</param>
    public void Wait(int wantedRate, int screenRate, bool isUnseen)
    {
        double picture = 1.0 / (screenRate > 0 ? screenRate : UsualScreenRate);
        double interval = isUnseen ? 1.0 / UnseenRate : wantedRate > 0 ? 1.0 / wantedRate : 0.0;
        long now = Stopwatch.GetTimestamp();
        long due;
        if (interval <= picture)
            due = previous + Ticks(0.9 * picture);
        else if (now - previous > Ticks(0.4 * picture) && !isUnseen)
            // The screen has held up the last frame. It will do so again: come half a picture early.
            due = now + Ticks(interval - 0.5 * picture);
        else
            due = previous + Ticks(interval);
        // In one piece if it can be: a processor that is woken each millisecond doesn't rest.
        for (long left = due - now; left > 0; left = due - Stopwatch.GetTimestamp())
            Sdl.Delay((uint)Math.Max(1, 1000 * left / Stopwatch.Frequency - 1));
        previous = Stopwatch.GetTimestamp();
    }

    static long Ticks(double seconds) => (long)(seconds * Stopwatch.Frequency);
}
