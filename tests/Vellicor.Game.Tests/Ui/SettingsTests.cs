using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

public sealed class SettingsTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    [Theory]
    [InlineData(0, 0, 1)]    // off: the time is kept for later
    [InlineData(3, 1, 2)]
    public void A_choice_of_times_also_turns_power_saving_on_and_off(int choice, int isOn, int delay)
    {
        ShellPlay.Windows.Show(play, Kind.SettingGame);
        SettingGame page = ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<SettingGame>();
        OptionButton[] choices = [.. page.Object.FindChild("content")!.FindChild(nameof(eOptionType.HibernationDelay))!.GetComponentsInChildren<OptionButton>()];
        Assert.Equal(2, Array.FindIndex(choices, button => button.IsSelected()));    // a minute, as at the first start
        play.Step(0.5f);
        play.Touch(choices[choice].Object);
        page.OnClick_Apply();
        Assert.Equal((isOn, delay), (GameOption.GetOptionValue(eOptionType.HibernationEnable), GameOption.GetOptionValue(eOptionType.HibernationDelay)));
    }

    /// <summary>What is built already keeps its words, and the player may stay when the game can't be saved.</summary>
    [Fact]
    public void Another_language_holds_from_the_next_start_on()
    {
        eSupportLanguage before = DataManager.GetSystemLanguage();
        int other = before == Language.All[8].ID ? 8 : 9;
        ShellPlay.Windows.Show(play, Kind.SettingLanguage);
        SettingLanguage page = ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<SettingLanguage>();
        play.Step(0.5f);
        play.Touch(page.Object.GetComponentsInChildren<OptionButton>().ElementAt(other).Object);
        page.OnResult(Kind.SimpleConfirm, eMessageBoxResult.Confirm, page.Object);
        Assert.Equal(before, DataManager.GetSystemLanguage());
        GameOption.Init();
        Assert.Equal(Language.All[other - 1].ID, DataManager.GetSystemLanguage());
    }
}
