using static Vellicor.Game.eOptionType;

namespace Vellicor.Game.Tests;

public sealed class OptionTests : IDisposable
{
    readonly string file = Path.GetTempFileName();

    public OptionTests() => File.Delete(file);

    public void Dispose()
    {
        File.Delete(file);
        File.Delete(file + ".before");
    }

    [Fact]
    public void Options_survive_a_restart_and_first_values_come_once()
    {
        using (new World { Settings = new Settings(file) })
        {
            GameOption.Init();
            Assert.Equal((1, 2, 0.5f, 0.2f, 0), (GameOption.GetOptionValue(ShowCombatText), GameOption.GetOptionValue(GameGraphics),
                GameOption.GetOptionSliderValue(EffectSoundVolume),
                    GameOption.GetOptionSliderValue(HibernationScreenBright), GameOption.GetOptionValue(AutoSaveDelay)));
            GameOption.SetOptionValue(HibernationEnable, 0);
            GameOption.SetOptionValue(EffectSoundVolume, 0.3f);
            GameOption.SetOptionValue(GameLanguage, 5);
        }
        using (new World { Settings = new Settings(file) })
        {
            GameOption.Init();
            Assert.Equal((0, 0.3f, 5), (GameOption.GetOptionValue(HibernationEnable), GameOption.GetOptionSliderValue(EffectSoundVolume), GameOption.GetOptionValue(GameLanguage)));
        }
    }

    [Fact]
    public void Settings_of_an_older_version_get_only_what_is_new()
    {
        using var world = new World();
        world.Settings.SetInt("SavedOption", 1);
        world.Settings.SetInt(nameof(GameLanguage), 7);
        world.Settings.SetInt(nameof(HibernationEnable), 0);
        GameOption.Init();
        Assert.Equal((0, 0, 0, 0), (GameOption.GetOptionValue(GameLanguage), GameOption.GetOptionValue(HibernationEnable),
            GameOption.GetOptionValue(BackgroundSoundOnOff), GameOption.GetOptionValue(SwitchAppOnPause)));
    }
}
