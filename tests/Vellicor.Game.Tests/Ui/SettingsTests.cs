using Vellicor.Testing;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>Tests the pages of the settings.</summary>
public sealed class SettingsTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    /// <summary>
    /// One row of buttons offers "off" and several delays until power saving begins, and two options store the choice. "Off" keeps the stored delay.
    /// At the first start, the third button is chosen, which means a minute.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(3, 1, 2)]
    public void The_buttons_for_power_saving_set_both_its_options(int buttonIndex, int expectedEnable, int expectedDelay)
    {
        ShellPlay.Windows.Show(play, Kind.SettingGame);
        SettingGame page = ShellPlay.Windows.GetTopWindow()!.GetRequiredComponent<SettingGame>();
        SceneObject row = page.Object.FindChild("content")!.FindChild(nameof(eOptionType.HibernationDelay))!;
        OptionButton[] buttons = [.. row.GetComponentsInChildren<OptionButton>()];
        Assert.Equal(2, Array.FindIndex(buttons, button => button.IsSelected()));

        play.Step(0.5f);
        play.Touch(buttons[buttonIndex].Object);
        page.OnClick_Apply();
        Assert.Equal(
            (expectedEnable, expectedDelay),
            (GameOption.GetOptionValue(eOptionType.HibernationEnable), GameOption.GetOptionValue(eOptionType.HibernationDelay)));
    }

    /// <summary>Players write these addresses into the settings file by hand. The game itself can't show what is wrong with them.</summary>
    [Theory]
    [InlineData("ServerAddress", "game.example.org", "http://game.example.org")]
    [InlineData("TermsPage", "http://example.org", "https://example.org")]
    [InlineData("SupportAddress", "example.org", "us@example.org")]
    public void The_log_names_an_address_that_cannot_be_used(string setting, string unusable, string usable)
    {
        var log = new LogKeeper();
        play.World.SetService<ILog>(log);
        play.World.Settings.SetText(setting, usable);
        GameScene.LogUnusableAddresses(play.World.Settings);
        Assert.Empty(log.Lines);

        play.World.Settings.SetText(setting, unusable);
        GameScene.LogUnusableAddresses(play.World.Settings);
        Assert.Contains($"{setting} is \"{unusable}\"", Assert.Single(log.Lines), StringComparison.Ordinal);
    }

    /// <summary>The texts that are already on the screen can't change, and the game goes on when it can't be saved before the restart.</summary>
    [Fact]
    public void Another_language_is_used_from_the_next_start_on_which_follows_at_once()
    {
        eSupportLanguage previousLanguage = DataManager.GetSystemLanguage();

        // The first button stands for the computer's language, so that the button at 9 stands for the language at 8.
        int buttonIndex = previousLanguage == Language.All[8].ID ? 8 : 9;
        ShellPlay.Windows.Show(play, Kind.SettingLanguage);
        SettingLanguage page = ShellPlay.Windows.GetTopWindow()!.GetRequiredComponent<SettingLanguage>();
        play.Step(0.5f);
        play.Touch(page.Object.GetComponentsInChildren<OptionButton>().ElementAt(buttonIndex).Object);
        page.OnResult(Kind.SimpleConfirm, eWindowResult.Confirm, page.Object);
        play.Step(0.1f);
        Assert.Equal((true, true), (Quitting.IsOver, Quitting.StartsAgain));
        Assert.Equal(previousLanguage, DataManager.GetSystemLanguage());

        // This is what the next start does.
        GameOption.Init();
        Assert.Equal(Language.All[buttonIndex - 1].ID, DataManager.GetSystemLanguage());
    }
}
