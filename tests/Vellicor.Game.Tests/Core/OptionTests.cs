using static Vellicor.Game.eOptionType;

namespace Vellicor.Game.Tests;

/// <summary>Tests the options of the game, which are in the settings of the computer.</summary>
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
    public void A_new_player_gets_the_usual_value_of_each_option()
    {
        using World world = StartGame();

        Assert.Equal(1, GameOption.GetOptionValue(ShowCombatText));    // yes
        Assert.Equal(2, GameOption.GetOptionValue(GameGraphics));    // the best
        Assert.Equal(0.5f, GameOption.GetOptionSliderValue(EffectSoundVolume));
        Assert.Equal(0.8f, GameOption.GetOptionSliderValue(BackgroundSoundVolume));
        Assert.Equal(0.2f, GameOption.GetOptionSliderValue(HibernationScreenBright));
        Assert.Equal(0, GameOption.GetOptionValue(SwitchAppOnPause));    // The game goes on while the player is in another program.
    }

    [Fact]
    public void The_values_that_the_player_has_chosen_are_still_there_after_the_next_start()
    {
        using (StartGame())
        {
            GameOption.SetOptionValue(HibernationEnable, 0);
            GameOption.SetOptionValue(EffectSoundVolume, 0.3f);
            GameOption.SetOptionValue(GameLanguage, 5);
        }

        using World nextStart = StartGame();

        Assert.Equal(0, GameOption.GetOptionValue(HibernationEnable));
        Assert.Equal(0.3f, GameOption.GetOptionSliderValue(EffectSoundVolume));
        Assert.Equal(5, GameOption.GetOptionValue(GameLanguage));
    }

    /// <summary>Options come in groups, and each group has a key that says that its first values were written. An older version knew fewer groups.</summary>
    [Fact]
    public void After_an_update_only_new_options_get_their_first_values()
    {
        const string keyOfOldGroup = "SavedOption", keyOfNewGroup = "SavedNewOption4";
        using var world = new World();
        world.Settings.SetInt(keyOfOldGroup, 1);
        world.Settings.SetInt(nameof(BackgroundSoundOnOff), 0);    // The player wants no music.
        Assert.False(world.Settings.HasKey(keyOfNewGroup));

        GameOption.Init();

        Assert.Equal(0, GameOption.GetOptionValue(BackgroundSoundOnOff));
        Assert.Equal(2, GameOption.GetOptionValue(GameGraphics));
    }

    /// <summary>Starts a game whose settings are in the file.</summary>
    World StartGame()
    {
        var world = new World { Settings = new Settings(file) };
        GameOption.Init();
        return world;
    }
}
