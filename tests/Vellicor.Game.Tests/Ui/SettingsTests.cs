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
        SettingGame page = ShellPlay.Windows.GetCurrentMessageBoxObject()!.Need<SettingGame>();
        OptionButton[] choices = [.. page.Object.Find("content")!.Find(nameof(eOptionType.HibernationDelay))!.GetBelow<OptionButton>()];
        Assert.Equal(2, Array.FindIndex(choices, button => button.IsSelected()));    // a minute, as at the first start
        play.Step(0.5f);
        play.Touch(choices[choice].Object);
        page.OnClick_Apply();
        Assert.Equal((isOn, delay), (GameOption.GetOptionValue(eOptionType.HibernationEnable), GameOption.GetOptionValue(eOptionType.HibernationDelay)));
    }
}
