using System.Numerics;
using static Vellicor.Game.eWindowResult;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>Tests how windows lie over one another, and what those who have opened them are told.</summary>
public sealed class StackTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    static WindowManager Windows => ShellPlay.Windows;

    static SceneObject MailButton => UIManager.Instance.MarkedButtons[eMarkedButton.Mail].Object;

    [Fact]
    public void A_window_that_is_opened_again_comes_to_the_top_and_its_caller_gets_the_result()
    {
        Windows.Show(play, Kind.SettingSound);
        Windows.Show(play, Kind.SettingGame);
        Windows.Show(play, Kind.SettingSound);
        Windows.CloseWindow(Confirm);
        Assert.Equal(Kind.SettingGame, ShownWindow);

        Windows.CloseWindow(Cancel);
        Assert.Equal([(Kind.SettingSound, Confirm), (Kind.SettingGame, Cancel)], play.ClosedWindows);
        Assert.False(Windows.IsAnyWindowOpen());
        Assert.Equal(eActivePopupType.None, UIManager.Instance.GetCurrentActivePopupType());
    }

    /// <summary>Both windows have the same size, so that the upper one hides the lower one, and a smaller window lies above them.</summary>
    [Fact]
    public void Only_the_top_window_can_be_touched()
    {
        Windows.Show(play, Kind.SettingSound);
        Windows.Show(play, Kind.SettingGame);
        Windows.Show(play, Kind.SettingSound);
        play.Step(1f);
        SceneObject upperWindow = Window;
        KitButton applyButton = Captions.FindButton(upperWindow, Captions.Apply);
        Assert.Null(play.World.DescribeMiss(applyButton.Object));

        Windows.Show(play, Kind.SimpleOK, "글");
        play.Step(1f);
        Assert.All(upperWindow.GetComponentsInChildren<KitButton>(), button => Assert.NotNull(play.World.DescribeMiss(button.Object)));

        // The screen behind an open window is dark, and becomes bright again.
        Panel cover = Windows.Object.FindChild("cover")!.GetRequiredComponent<Panel>();
        Assert.Equal(1f, cover.Alpha);
        CloseWindows();
        play.Step(1f);
        Assert.False(cover.Object.IsActive);
    }

    /// <summary>The player touches the map twice, and the first touch opens a question there.</summary>
    [Fact]
    public void A_question_that_opens_below_the_finger_is_not_answered_at_once()
    {
        Windows.Show(play, Kind.SimpleConfirm, "?");
        play.Step(1f);
        Vector2 button = Captions.FindButton(Window, Captions.OK).Object.GetCanvasBounds().Centre;
        CloseWindows();
        play.Step(1f);
        Panel map = Kit.Panel(CanvasLayer.Get(eCanvasLayer.SystemPopups), "map", new Rect(0f, 0f, Canvas.Width, Canvas.Height));
        map.BlocksTouches = true;    // can be touched, but isn't a button
        play.TouchWithoutPause(button);
        map.Object.Destroy();
        Windows.Show(play, Kind.SimpleConfirm, "?");
        play.Step(0.35f);
        play.TouchWithoutPause(button);
        Assert.True(Windows.IsAnyWindowOpen());
        play.Touch(button);
        Assert.False(Windows.IsAnyWindowOpen());
    }

    /// <summary>The list in the window has waited for the server's answer.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_waits_for_what_a_closed_window_has_requested(bool areAllClosed)
    {
        Windows.Show(play, Kind.SettingSound);
        LoadingManager.Instance.SetShowIndicator(show: true, Window.GetRequiredComponent<SettingSound>());
        if (areAllClosed)
            CloseWindows();
        else
            Windows.CloseWindow(Close);
        Assert.False(LoadingManager.Instance.Object.ActiveSelf);
    }

    [Fact]
    public void A_caller_can_open_another_window_when_it_gets_the_result()
    {
        Windows.Show(play, Kind.Setting);
        Windows.Show(new CallerWithSecondWindow(), Kind.SettingSound);
        Windows.CloseWindow(Confirm);
        Assert.Equal(Kind.SettingGame, ShownWindow);
        Windows.CloseWindow(Confirm);
        Assert.Equal(Kind.Setting, ShownWindow);
    }

    /// <summary>Opens the game's settings when those for the sound are closed.</summary>
    sealed class CallerWithSecondWindow : iWindowListener
    {
        public void OnResult(Kind windowType, eWindowResult result, SceneObject window)
        {
            if (windowType == Kind.SettingSound)
                Windows.Show(this, Kind.SettingGame);
        }
    }

    [Fact]
    public void Closing_all_windows_hides_them_at_once_and_gives_no_results()
    {
        Windows.Show(play, Kind.Setting);
        Windows.Show(play, Kind.SettingSound);
        Windows.Show(null, Kind.SimpleConfirm, "?");
        Assert.True(GameManager.Instance.IsPause());
        CloseWindows();
        Assert.False(GameManager.Instance.IsPause());
        Assert.Empty(play.ClosedWindows);
        Assert.Equal([Kind.SettingSound, Kind.Setting], play.UnansweredWindows);
        Assert.False(Windows.IsWindowVisible(Kind.Setting) || Windows.IsWindowVisible(Kind.SettingSound));
    }

    /// <summary>
    /// A question is replaced by another caller's question, and a window disappears with the one below it. If their callers weren't told,
    /// they would wait forever, and the battle would stay paused.
    /// </summary>
    [Fact]
    public void A_caller_is_told_when_its_window_disappears_without_a_result()
    {
        Windows.Show(play, Kind.SimpleConfirm, "?");
        Windows.Show(null, Kind.SimpleConfirm, "Another's?");
        Assert.Equal([Kind.SimpleConfirm], play.UnansweredWindows);

        Windows.Show(play, Kind.Setting);
        Windows.Show(play, Kind.SettingSound);
        Windows.CloseWindow(Kind.Setting, Confirm);
        Assert.Equal([Kind.SimpleConfirm, Kind.SettingSound], play.UnansweredWindows);
        Assert.Equal([(Kind.Setting, Confirm)], play.ClosedWindows);

        // The second question is still open and pauses the game.
        Assert.True(GameManager.Instance.IsPause());
        Windows.Close();
        Assert.False(GameManager.Instance.IsPause());
    }

    [Fact]
    public void A_window_that_closes_itself_twice_leaves_the_window_below_open()
    {
        Windows.Show(play, Kind.Setting);
        Windows.Show(play, Kind.SettingSound);
        SettingSound topWindow = Window.GetRequiredComponent<SettingSound>();
        topWindow.CloseContainingWindow(Confirm);
        topWindow.CloseContainingWindow(Confirm);
        Assert.Equal([(Kind.SettingSound, Confirm)], play.ClosedWindows);
        Assert.Equal(Kind.Setting, ShownWindow);
    }

    /// <summary>A window shrinks while it closes, which takes longer than the pause between closing and opening here.</summary>
    [Fact]
    public void A_window_that_is_reopened_while_it_closes_stays_open_at_full_size()
    {
        Windows.Show(play, Kind.Setting);
        play.Step(0.5f);
        Vector2 openPosition = Window.Position;
        Windows.CloseWindow(Close);
        play.Step(0.15f);
        Windows.Show(play, Kind.Setting);
        play.Step(1f);

        SceneObject window = Window;
        Assert.True(window.IsActive);
        Assert.Equal((openPosition, 1f), (window.Position, window.LocalScale.X));
    }

    [Fact]
    public void A_window_opens_only_with_the_arguments_that_it_needs()
    {
        Assert.Throws<ArgumentException>(() => Windows.Show(play, Kind.SimpleOK));
        Assert.Throws<ArgumentException>(() => Windows.Show(play, Kind.SimpleOK, 5));
        Assert.Throws<ArgumentException>(() => Windows.Show<string?>(play, Kind.SimpleOK, null));
        Assert.Throws<ArgumentException>(() => Windows.Show(play, Kind.Setting, "?"));
        Assert.Throws<ArgumentException>(() => Windows.Show(play, Kind.None));
        Assert.False(Windows.IsAnyWindowOpen());

        // This window takes the amount as a long, and accepts an int as well.
        Windows.Show(play, Kind.NotEnoughAssetConfirm, eAssetType.Jewel, 5, true);
        Assert.Equal(Kind.NotEnoughAssetConfirm, ShownWindow);
    }

    [Fact]
    public void Only_the_top_window_takes_touches_and_a_closing_window_takes_none()
    {
        Windows.Show(play, Kind.Setting);
        Windows.Show(play, Kind.SimpleConfirm, "?");
        play.Step(0.5f);
        play.Touch(MailButton.GetCanvasBounds().Centre);
        Assert.Equal(Kind.SimpleConfirm, ShownWindow);

        SceneObject confirmButton = Window.GetComponentsInChildren<KitButton>().Last().Object;
        Windows.CloseWindow(Cancel);
        play.Touch(confirmButton.GetCanvasBounds().Centre);
        Assert.Equal([(Kind.SimpleConfirm, Cancel)], play.ClosedWindows);

        CloseWindows();
        play.Touch(MailButton);
        Assert.Equal(Kind.MailBox, ShownWindow);
    }

    [Fact]
    public void A_system_popup_pauses_the_game_and_takes_all_touches_whatever_happens_to_windows()
    {
        Windows.Show(play, Kind.SimpleConfirm, "?");
        SystemPopupManager.Instance.ShowPopup(new SystemNotice(eSystemPopupType.GameQuit));
        Windows.CloseWindow(Close);
        Windows.Show(play, Kind.Setting);
        play.Step(0.5f);
        play.Touch(new Vector2(360f, 300f));
        Windows.CloseWindow(Close);
        play.Step(0.5f);
        play.Touch(MailButton.GetCanvasBounds().Centre);
        Assert.False(Windows.IsAnyWindowOpen());
        Assert.True(GameManager.Instance.IsPause());

        SystemPopupManager.Instance.ClosePopup();
        Assert.False(GameManager.Instance.IsPause());
        play.Touch(MailButton);
        Assert.True(Windows.IsAnyWindowOpen());
    }

    [Fact]
    public void A_pause_by_the_player_goes_on_when_a_window_closes()
    {
        UIManager.Instance.SetPause(true);
        Windows.Show(play, Kind.SimpleConfirm, "?");
        Windows.CloseWindow(Cancel);
        Assert.True(GameManager.Instance.IsPause());
        UIManager.Instance.SetPause(false);
        Assert.False(GameManager.Instance.IsPause());
    }

    [Fact]
    public void A_window_over_the_title_screen_shows_nothing_of_the_main_screen()
    {
        using var titleScreen = new ServerPlay();
        WindowManager.Instance.Show(null, Kind.SimpleOK, "!");
        titleScreen.Step(1f);
        Assert.True(Window.IsActive);
        foreach (eCanvasLayer layer in (eCanvasLayer[])[eCanvasLayer.Main, eCanvasLayer.Hints])
            Assert.DoesNotContain(CanvasLayer.Get(layer).GetComponentsInChildren<Graphic>(), graphic => graphic.Object.IsActive);
    }
}
