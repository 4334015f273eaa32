using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>Tests the pages of the settings in which the player chooses a value for each option.</summary>
public sealed class OptionWindowTests : IDisposable
{
    const string Off = "끄기", ThreeMinutes = "3분", Low = "낮음", Normal = "보통", High = "높음", Automatically = "자동";

    /// <summary>The values of the option that says how long the computer must be idle before power saving begins.</summary>
    const int AfterOneMinute = 1, AfterThreeMinutes = 2;

    /// <summary>The window's limit of frames per second if there is none.</summary>
    const int NoLimit = 0;

    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    /// <summary>At first, power saving begins after a minute. One row of buttons has all choices, also the one that switches power saving off.</summary>
    [Theory]
    //          button        on     delay
    [InlineData(ThreeMinutes, true,  AfterThreeMinutes)]
    [InlineData(Off,          false, AfterOneMinute)]    // is remembered until it is switched on again
    public void The_player_chooses_with_one_button_whether_and_when_power_saving_begins(string button, bool isOn, int delay)
    {
        Open(Kind.SettingGame);

        Touch(FindOption(eOptionType.HibernationDelay).Object.Find<OptionButton>(button));
        Touch(Captions.Apply);

        Assert.Equal(isOn, GameOption.GetOptionValue(eOptionType.HibernationEnable) == 1);
        Assert.Equal(delay, GameOption.GetOptionValue(eOptionType.HibernationDelay));
    }

    [Theory]
    [InlineData(Kind.SettingGame)]
    [InlineData(Kind.SettingPerformance)]
    [InlineData(Kind.SettingSound)]
    public void All_options_that_the_player_has_changed_are_the_same_after_the_next_start(Kind window)
    {
        Open(window);
        string[] previousValues = ReadOptions();

        ChangeAllOptions();
        string[] changedValues = ReadOptions();
        Touch(Captions.Apply);
        StartAgain();
        Open(window);

        Assert.NotEmpty(previousValues);
        Assert.All(previousValues.Zip(changedValues), option => Assert.NotEqual(option.First, option.Second));
        Assert.Equal(changedValues, ReadOptions());
    }

    [Theory]
    [InlineData(Kind.SettingGame)]
    [InlineData(Kind.SettingPerformance)]
    [InlineData(Kind.SettingSound)]
    public void Options_are_as_before_if_the_player_cancels_his_changes(Kind window)
    {
        Open(window);
        string[] previousValues = ReadOptions();

        ChangeAllOptions();
        Touch(Captions.Cancel);
        Open(window);

        Assert.Equal(previousValues, ReadOptions());
    }

    [Theory]
    [InlineData(Captions.Apply)]
    [InlineData(Captions.Cancel)]
    public void The_options_close_when_the_player_applies_or_cancels_his_changes(string button)
    {
        Open(Kind.SettingGame);

        Touch(button);

        Assert.Equal(Kind.None, ShownWindow);
    }

    /// <summary>The game can draw more frames a second than it calculates steps of a battle.</summary>
    [Theory]
    //          button  most frames  steps
    [InlineData(Low,    30,          30)]
    [InlineData(Normal, NoLimit,     30)]
    [InlineData(High,   NoLimit,     60)]
    public void The_chosen_frame_rate_holds_at_once(string button, int mostFrames, int steps)
    {
        Open(Kind.SettingPerformance);

        Touch(FindOption(eOptionType.GameFPS).Object.Find<OptionButton>(button));
        Touch(Captions.Apply);

        Assert.Equal(mostFrames, play.World.GetService<IWindow>().MaxFrameRate);
        Assert.Equal(1f / steps, play.World.FixedStepTime);
    }

    /// <summary>The texts that are already on the screen can't change.</summary>
    [Fact]
    public void When_the_player_chooses_another_language_the_game_starts_again_and_speaks_it_then()
    {
        Open(Kind.SettingLanguage);

        Touch(Window.Find<OptionButton>("Deutsch"));
        Touch(Captions.Apply);
        Touch(Captions.Apply);    // The game asks whether it may start again.
        Wait(seconds: 0.1f);
        bool endsNow = Quitting.IsOver;
        eSupportLanguage languageUntilThen = DataManager.GetSystemLanguage();
        StartAgain();

        Assert.True(endsNow);
        Assert.True(Quitting.StartsAgain);
        Assert.Equal(eSupportLanguage.Korean, languageUntilThen);
        Assert.Equal(eSupportLanguage.German, DataManager.GetSystemLanguage());
    }

    [Fact]
    public void At_first_the_game_chooses_its_language_automatically()
    {
        Open(Kind.SettingLanguage);

        OptionButton chosenLanguage = Window.GetComponentsInChildren<OptionButton>().Single(button => button.IsSelected());

        Assert.Equal(Locale.Text(Automatically), chosenLanguage.Read());
    }

    static void Open(Kind window)
    {
        OpenWindow(window);
        Wait(seconds: 0.7f);
    }

    /// <summary>Reads the options from the settings, as each start of the game does.</summary>
    static void StartAgain() => GameOption.Init();

    static OptionRow FindOption(eOptionType option) => Window.GetComponentsInChildren<OptionRow>().Single(row => row.Object.Name == option.ToString());

    /// <summary>Chooses another value for each option of the open window.</summary>
    static void ChangeAllOptions()
    {
        foreach (OptionRow row in Window.GetComponentsInChildren<OptionRow>())
        {
            if (row.Object.GetComponentsInChildren<OptionButton>().LastOrDefault(button => !button.IsSelected()) is { } button)
                Touch(button);
            if (row.Object.GetComponentsInChildren<Toggle>().SingleOrDefault() is { } toggle)
                toggle.IsOn = !toggle.IsOn;
            if (row.Object.GetComponentsInChildren<Slider>().SingleOrDefault() is { } slider)
                slider.Value = 0.35f;
        }
    }

    /// <summary>The value of each option of the open window.</summary>
    static string[] ReadOptions() => [.. Window.GetComponentsInChildren<OptionRow>().Select(ReadValue)];

    static string ReadValue(OptionRow row)
    {
        IEnumerable<bool> buttons = row.Object.GetComponentsInChildren<OptionButton>().Select(button => button.IsSelected());
        IEnumerable<bool> toggles = row.Object.GetComponentsInChildren<Toggle>().Select(toggle => toggle.IsOn);
        IEnumerable<float> sliders = row.Object.GetComponentsInChildren<Slider>().Select(slider => slider.Value);
        return $"{row.Object.Name}: {string.Join(' ', buttons)} {string.Join(' ', toggles)} {string.Join(' ', sliders)}";
    }
}
