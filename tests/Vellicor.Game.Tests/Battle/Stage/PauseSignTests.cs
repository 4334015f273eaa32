/*
 * Opens windows over a running battle and compares the pause sign with the state of the game.
 * StartFight provides a battle without the sign, so a sign seen later comes from what the test
 * opened. IsSignShown and the overlap test both go through FindSign, which looks the sign up anew
 * each time.
 */
namespace Vellicor.Game.Tests;

/// <summary>Windows cover most of the battle. A sign says whether it stands still behind them.</summary>
public class PauseSignTests
{
    [Fact]
    public void A_sign_says_that_the_battle_is_paused_behind_the_equipment_page()
    {
        using Headless play = StartFight();

        OpenGear();
        Assert.True(IsSignShown(play));

        HeroEquipmentUI.Instance.Hide();
        // Gives the window time to close and the sign time to follow.
        play.Step(0.5f);
        Assert.False(IsSignShown(play));
    }

    [Theory]
    [InlineData(eWindowType.MagicCube, true)]
    [InlineData(eWindowType.MailBox, false)]
    public void The_sign_appears_only_with_windows_that_pause_the_battle(eWindowType window, bool isPaused)
    {
        using Headless play = StartFight();

        WindowManager.Instance.Show(null, window);
        play.Step(0.5f);

        Assert.Equal(isPaused, GameManager.Instance.IsPause());
        Assert.Equal(isPaused, IsSignShown(play));
    }

    /// <summary>These two buttons stand where the sign usually is.</summary>
    [Theory]
    [InlineData("book")]
    [InlineData("sleep")]
    public void The_sign_covers_no_button_of_the_open_menu(string menuButton)
    {
        using Headless play = StartFight();
        UIManager.Instance.OnClick_Menu();
        play.Step(1f);

        WindowManager.Instance.Show(null, eWindowType.MagicCube);
        play.Step(0.5f);

        Rect button = UIManager.Instance.Object.FindButton(menuButton).Object.GetCanvasBounds();
        Rect sign = FindSign(play).GetComponentsInChildren<Sprite>().First().Object.GetCanvasBounds();
        // A hidden sign would prove nothing about the buttons, so it has to be visible as well.
        Assert.True(IsSignShown(play));
        Assert.False(sign.Overlaps(button));
    }

    static Headless StartFight()
    {
        Headless play = Veteran.Start(stage: 30, strength: 10);
        play.Step(2f);
        Assert.False(IsSignShown(play));
        return play;
    }

    static bool IsSignShown(Headless play) => FindSign(play).IsActive;

    /// <summary>
    /// Expects exactly one PauseSign in the world. The visibility is read from its child "plate",
    /// not from the object that carries the component.
    /// </summary>
    static SceneObject FindSign(Headless play) => play.World.Root.GetComponentsInChildren<PauseSign>().Single().Object.FindChild("plate")!;
}
