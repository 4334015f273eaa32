using System.Numerics;

namespace Vellicor.Game.Tests;

public sealed class PowerSavingTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 1);
    readonly HeadlessDesktop machine = new() { IsOnBattery = true };
    readonly World world;

    public PowerSavingTests()
    {
        world = play.World;
        world.SetService<IWindow>(machine);
        world.SetService<IMachine>(machine);
        DeviceManager.Instance.ApplyOptions();
        PowerSavingManager.Instance.Init();
    }

    public void Dispose() => play.Dispose();

    [Fact]
    public void It_begins_after_a_minute_without_a_touch_and_gives_all_back()
    {
        Live(45f);
        Assert.Equal(0.75f, PowerSavingManager.Instance.Progress, 0.01f);
        world.Pointer.Press(new Vector2(1f, 1f));
        Live(5f);
        world.Pointer.Release();
        Live(59f);
        Assert.False(PowerSavingManager.Instance.IsPowerSavingMode());
        Live(2f);
        Assert.Equal((true, 18, 1f / 30f), (PowerSavingManager.Instance.IsPowerSavingMode(), machine.MaxFrameRate, world.FixedStepTime));
        world.Pointer.Press(new Vector2(700f, 1200f));
        world.Pointer.Release();
        Assert.Equal((false, 0, 1f / 30f), (PowerSavingManager.Instance.IsPowerSavingMode(), machine.MaxFrameRate, world.FixedStepTime));
    }

    [Fact]
    public void It_waits_for_whoever_writes()
    {
        ChatManager.Instance.ShowOrHide(show: true, -1);
        MainMenu.Instance.ParentOfCoveringScreens.GetComponentsInChildren<InputField>().First().Focus();
        for (int i = 0; i < 10; i++)
        {
            world.Type("a");
            Live(10f);
        }
        Assert.False(PowerSavingManager.Instance.IsPowerSavingMode());
        Live(180f);
        Assert.True(PowerSavingManager.Instance.IsPowerSavingMode());
    }

    /// <summary>Some windows open by themselves, and wait for an answer.</summary>
    [Fact]
    public void It_ends_when_a_window_opens()
    {
        PowerSavingManager.Instance.StartPowerSaving();
        WindowManager.Instance.Show(null, eWindowType.SimpleOK, "글");
        Live(0.1f);
        Assert.False(PowerSavingManager.Instance.IsPowerSavingMode());
    }

    [Fact]
    public void Plugged_in_the_game_is_watched()
    {
        machine.IsOnBattery = false;
        Live(300f);
        Assert.False(PowerSavingManager.Instance.IsPowerSavingMode());
        machine.IsOnBattery = true;
        Live(59f);
        Assert.False(PowerSavingManager.Instance.IsPowerSavingMode());
    }

    [Fact]
    public void Switched_off_it_never_begins_by_itself_and_no_option_changes()
    {
        GameOption.SetOptionValue(eOptionType.HibernationEnable, 0);
        Live(300f);
        Assert.False(PowerSavingManager.Instance.IsPowerSavingMode());
        string before = Options();
        PowerSavingManager.Instance.StartPowerSaving();
        Live(1f);
        PowerSavingManager.Instance.StopPowerSaving();
        Assert.Equal(before, Options());
    }

    /// <summary>The player sees at once how dark the screen gets, and finds it so again the next time.</summary>
    [Fact]
    public void The_slider_sets_the_brightness_and_keeps_it()
    {
        PowerSavingManager.Instance.StartPowerSaving();
        Slider slider = PowerSavingManager.Instance.Object.GetComponentsInChildren<Slider>().Single();
        Sprite darkness = PowerSavingManager.Instance.Object.GetComponentsInChildren<Sprite>().First();
        Assert.Equal(0.8f, darkness.Color.A, 0.01f);
        world.PressOn(slider.Object);    // the centre
        world.Pointer.Release();
        Assert.Equal(0.5f, darkness.Color.A, 0.01f);
        PowerSavingManager.Instance.StopPowerSaving();
        slider.Value = 0f;
        PowerSavingManager.Instance.StartPowerSaving();
        Assert.Equal((0.5f, 0.5f), (slider.Value, darkness.Color.A));
    }

    string Options() => string.Join(' ', world.Settings.Keys.Select(key => $"{key}={world.Settings.GetFloat(key)}"));

    void Live(float seconds)
    {
        for (float time = 0f; time < seconds; time += 0.05f)
            world.Step(0.05f);
    }
}
