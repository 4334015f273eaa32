using System.Diagnostics;
using Vellicor.Game;
using Vellicor.Testing;

namespace Vellicor.Desktop;

public sealed class FrameScheduleTests
{
    const int UnknownRefreshRate = 0;

    /// <summary>Runs some seconds of a simulated clock, and returns the number of frames a second.</summary>
    /// <param name="refreshRate">Refresh rate of the screen in hertz. If the system doesn't know it, it is 60.</param>
    /// <param name="waitsForScreen">Whether drawing a frame ends with the next refresh of the screen, as on most systems.</param>
    static double MeasureFrameRate(int maxFrameRate, int refreshRate, bool waitsForScreen, bool isMinimised)
    {
        const int seconds = 10;
        long workOfFrame = Stopwatch.Frequency / 500;
        long refreshTime = Stopwatch.Frequency / (refreshRate == UnknownRefreshRate ? 60 : refreshRate);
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

    /// <summary>"Low" means 30 frames a second, and the others as many as the screen can show.</summary>
    [Theory]
    //          choice    refresh rate        frames a second
    [InlineData("low",    60,                 30)]
    [InlineData("low",    144,                30)]
    [InlineData("low",    UnknownRefreshRate, 30)]
    [InlineData("normal", 60,                 60)]
    [InlineData("high",   60,                 60)]
    [InlineData("high",   144,                144)]
    [InlineData("high",   UnknownRefreshRate, 60)]
    public void The_game_draws_as_many_frames_as_the_player_has_chosen(string choice, int refreshRate, int frames)
    {
        using Headless play = StartWithFrameRate(choice);

        AssertFrameRate(frames, play, refreshRate);
    }

    [Theory]
    //          refresh rate
    [InlineData(60)]
    [InlineData(144)]
    public void While_it_saves_power_the_game_draws_only_18_frames_a_second(int refreshRate)
    {
        using Headless play = StartWithFrameRate("high");

        PowerSavingManager.Instance.StartPowerSaving();

        AssertFrameRate(18, play, refreshRate);
    }

    [Fact]
    public void While_it_is_minimised_the_game_runs_only_30_frames_a_second()
    {
        using Headless play = StartWithFrameRate("high");

        AssertFrameRate(30, play, refreshRate: 144, isMinimised: true);
    }

    static Headless StartWithFrameRate(string choice)
    {
        string[] choices = ["low", "normal", "high"];
        var play = Headless.NewPlayer(seed: 1);
        GameOption.SetOptionValue(eOptionType.GameFPS, Array.IndexOf(choices, choice));
        DeviceManager.Instance.ApplyOptions();
        return play;
    }

    /// <summary>Checks the frame rate on systems where drawing waits for the screen, and on others.</summary>
    static void AssertFrameRate(int expectedFrameRate, Headless play, int refreshRate, bool isMinimised = false)
    {
        // A frame can only last for a whole number of refreshes, so the frame rate isn't met exactly.
        double tolerance = 0.12 * expectedFrameRate;
        int maxFrameRate = play.World.GetService<IWindow>().MaxFrameRate;
        foreach (bool waitsForScreen in (bool[])[true, false])
            Assert.Equal(expectedFrameRate, MeasureFrameRate(maxFrameRate, refreshRate, waitsForScreen, isMinimised), tolerance);
    }
}
