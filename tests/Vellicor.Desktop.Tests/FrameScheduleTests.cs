using System.Diagnostics;
using Vellicor.Game;
using Vellicor.Testing;

namespace Vellicor.Desktop;

public sealed class FrameScheduleTests
{
    /// <summary>Runs some seconds of a simulated clock, and returns the number of frames a second.</summary>
    /// <param name="refreshRate">Refresh rate of the screen in hertz. With 0 the system doesn't know it, and it is 60.</param>
    /// <param name="waitsForScreen">Whether drawing a frame ends with the next refresh of the screen, as on most systems.</param>
    static double MeasureFrameRate(int maxFrameRate, int refreshRate, bool waitsForScreen, bool isMinimised)
    {
        const int seconds = 10;
        long workOfFrame = Stopwatch.Frequency / 500;
        long refreshTime = Stopwatch.Frequency / (refreshRate > 0 ? refreshRate : 60);
        var schedule = new FrameSchedule();
        long now = 0;
        double frameCount = 0;
        while (now < seconds * Stopwatch.Frequency)
        {
            schedule.BeginFrame(now);
            frameCount++;
            now += workOfFrame;
            if (waitsForScreen && !isMinimised)
                now = (now / refreshTime + 1) * refreshTime;
            now = Math.Max(now, schedule.GetStartOfNextFrame(now, maxFrameRate, refreshRate, isMinimised));
        }
        return frameCount / seconds;
    }

    [Theory]
    // option  power saving  minimised  refresh rate  frames a second
    [InlineData(0, false,    false,      60,           30)]
    [InlineData(1, false,    false,      60,           60)]
    [InlineData(2, false,    false,      60,           60)]
    [InlineData(0, false,    false,     144,           30)]
    [InlineData(2, false,    false,     144,          144)]
    [InlineData(0, false,    false,       0,           30)]
    [InlineData(2, false,    false,       0,           60)]
    [InlineData(2, true,     false,      60,           18)]
    [InlineData(2, true,     false,     144,           18)]
    [InlineData(2, false,    true,      144,           30)]
    public void The_game_draws_as_many_frames_as_the_player_has_chosen(
        int frameRateOption, bool savesPower, bool isMinimised, int refreshRate, double expectedFrameRate)
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        GameOption.SetOptionValue(eOptionType.GameFPS, frameRateOption);
        DeviceManager.Instance.ApplyOptions();
        if (savesPower)
            PowerSavingManager.Instance.StartPowerSaving();
        int maxFrameRate = play.World.GetService<IWindow>().MaxFrameRate;

        // A frame can only last for a whole number of refreshes, so the frame rate isn't met exactly.
        double tolerance = 0.12 * expectedFrameRate;
        foreach (bool waitsForScreen in (bool[])[true, false])
            Assert.Equal(expectedFrameRate, MeasureFrameRate(maxFrameRate, refreshRate, waitsForScreen, isMinimised), tolerance);
    }
}
