/*
 * Runs a headless game on a simulated computer and checks when PowerSavingManager begins and ends
 * its mode, and what changes meanwhile. The one HeadlessDesktop serves as both window and machine,
 * so a test can switch the battery on it and read the frame limit from it. Time passes only
 * through Wait; touches, typed letters and windows are the events that delay or end the mode.
 * Tests of the automatic start let the idle time run out, while the others call StartPowerSaving
 * directly.
 */
using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>Tests power saving: a dark screen with few frames, which begins by itself when nobody touches a computer that runs on its battery.</summary>
public sealed class PowerSavingTests : IDisposable
{
    /// <summary>The time without a touch after which it begins, if the player hasn't chosen another one.</summary>
    const float Minute = 60f;

    readonly Headless play = Headless.NewPlayer(seed: 1);
    readonly HeadlessDesktop computer = new() { IsOnBattery = true };

    public PowerSavingTests()
    {
        play.World.SetService<IWindow>(computer);
        play.World.SetService<IMachine>(computer);
        // The computer is registered first, so that the options, among them the frame rate, are
        // applied to this window.
        DeviceManager.Instance.ApplyOptions();
        PowerSaving.Init();
    }

    public void Dispose() => play.Dispose();

    static PowerSavingManager PowerSaving => PowerSavingManager.Instance;

    /// <summary>
    /// Looked up anew on each use; Single fails if the screen ever gets a second slider.
    /// </summary>
    static Slider BrightnessSlider => PowerSaving.Object.GetComponentsInChildren<Slider>().Single();

    /// <summary>How dark the screen is, from 0 to 1.</summary>
    static float Darkness => PowerSaving.Object.GetComponentsInChildren<Sprite>().First().Color.A;

    [Fact]
    public void Power_saving_begins_a_minute_after_the_last_touch()
    {
        Wait(0.75f * Minute);
        TouchScreen();

        // 45 seconds before the touch and 59 after it make 104 since the start, so the mode would
        // have begun by now if the touch didn't restart the count. Two more seconds make 61 since
        // the touch.
        Wait(Minute - 1f);
        bool hasBegunTooEarly = PowerSaving.IsPowerSavingMode();
        Wait(seconds: 2f);

        Assert.False(hasBegunTooEarly);
        Assert.True(PowerSaving.IsPowerSavingMode());
    }

    /// <summary>A button in the menu fills up until power saving begins.</summary>
    [Fact]
    public void The_player_can_see_how_soon_power_saving_begins()
    {
        Wait(0.75f * Minute);

        Assert.Equal(0.75f, PowerSaving.Progress, tolerance: 0.01f);
    }

    [Fact]
    public void During_power_saving_the_game_draws_fewer_frames_until_the_next_touch()
    {
        int usualFrames = computer.MaxFrameRate;
        PowerSaving.StartPowerSaving();
        // Must be read before the touch, which brings the usual frame rate back.
        int savingFrames = computer.MaxFrameRate;

        TouchScreen();

        Assert.Equal(18, savingFrames);
        Assert.Equal(usualFrames, computer.MaxFrameRate);
        Assert.False(PowerSaving.IsPowerSavingMode());
    }

    /// <summary>With fewer steps, the heroes would lose more battles.</summary>
    [Fact]
    public void During_power_saving_battles_are_calculated_as_exactly_as_before()
    {
        float stepTime = play.World.FixedStepTime;

        PowerSaving.StartPowerSaving();

        Assert.Equal(stepTime, play.World.FixedStepTime);
    }

    [Fact]
    public void Power_saving_doesnt_begin_while_the_player_writes_in_the_chat()
    {
        ChatManager.Instance.ShowOrHide(show: true, -1);
        MainMenu.Instance.ParentOfCoveringScreens.GetComponentsInChildren<InputField>().First().Focus();

        // The ten letters take 100 seconds, more than the minute, but each pause is only 10
        // seconds. This shows that typing counts like a touch.
        for (int letter = 0; letter < 10; letter++)
        {
            play.World.Type("a");
            Wait(seconds: 10f);
        }
        bool hasBegunWhileWriting = PowerSaving.IsPowerSavingMode();
        // The test leaves the focus in the field, so an open chat without typing doesn't hold the
        // mode back.
        Wait(3f * Minute);

        Assert.False(hasBegunWhileWriting);
        Assert.True(PowerSaving.IsPowerSavingMode());
    }

    /// <summary>Some windows open by themselves, and wait for an answer.</summary>
    [Fact]
    public void Power_saving_ends_when_a_window_opens()
    {
        PowerSaving.StartPowerSaving();

        OpenWindow(eWindowType.SimpleOK, "A message");
        Wait(seconds: 0.1f);

        Assert.False(PowerSaving.IsPowerSavingMode());
    }

    [Fact]
    public void While_the_computer_is_plugged_in_power_saving_doesnt_begin_by_itself()
    {
        computer.IsOnBattery = false;

        Wait(5f * Minute);

        Assert.False(PowerSaving.IsPowerSavingMode());
    }

    [Fact]
    public void The_time_for_which_the_computer_was_plugged_in_doesnt_count_for_power_saving()
    {
        computer.IsOnBattery = false;
        Wait(5f * Minute);

        // By the end, 300 seconds on the plug and 59 on the battery have passed without a touch.
        // Only the 59 may count, which is just under the limit.
        computer.IsOnBattery = true;
        Wait(Minute - 1f);

        Assert.False(PowerSaving.IsPowerSavingMode());
    }

    [Fact]
    public void Power_saving_doesnt_begin_by_itself_if_the_player_has_switched_it_off()
    {
        // The computer is on its battery here, so this option is all that prevents the start.
        GameOption.SetOptionValue(eOptionType.HibernationEnable, 0);

        Wait(5f * Minute);

        Assert.False(PowerSaving.IsPowerSavingMode());
    }

    /// <summary>The game could store the lower frame rate, for example.</summary>
    [Fact]
    public void Power_saving_leaves_all_options_as_they_are()
    {
        // The snapshot holds the keys as well as the values, so a newly added setting would fail
        // the test too.
        string optionsBefore = ReadSettings();

        PowerSaving.StartPowerSaving();
        Wait(seconds: 1f);
        PowerSaving.StopPowerSaving();

        Assert.Equal(optionsBefore, ReadSettings());
    }

    [Fact]
    public void The_slider_changes_the_brightness_at_once()
    {
        PowerSaving.StartPowerSaving();
        float darknessAtFirst = Darkness;

        Touch(BrightnessSlider);    // in the middle

        // Darkness is one minus brightness: the usual brightness of 0.2 gives 0.8, and the middle
        // of the slider gives 0.5.
        Assert.Equal(0.8f, darknessAtFirst, tolerance: 0.01f);
        Assert.Equal(0.5f, Darkness, tolerance: 0.01f);
    }

    [Fact]
    public void The_screen_is_as_bright_as_the_last_time_when_power_saving_begins_again()
    {
        PowerSaving.StartPowerSaving();
        // Differs from the usual 0.2, so a return to the first value would be noticed.
        Touch(BrightnessSlider);    // in the middle
        PowerSaving.StopPowerSaving();

        PowerSaving.StartPowerSaving();

        Assert.Equal(0.5f, BrightnessSlider.Value, tolerance: 0.01f);
        Assert.Equal(0.5f, Darkness, tolerance: 0.01f);
    }

    void TouchScreen()
    {
        play.World.Pointer.Press(new Vector2(1f, 1f));
        // One step between press and release gives the game the chance to see the pointer down.
        Wait(play.World.FixedStepTime);
        play.World.Pointer.Release();
    }

    /// <summary>All settings with their values.</summary>
    string ReadSettings() => string.Join(' ', play.World.Settings.Keys.Select(key => $"{key}={play.World.Settings.GetFloat(key)}"));
}
