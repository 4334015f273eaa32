/*
 * Drives the window stack as a player would: the tests open windows, let frames pass, touch
 * positions on the screen, and then read which window is on top and whether the battle is paused.
 * Where the caller matters, the ShellPlay is passed to Show and collects the reports, with answers
 * in ClosedWindows and disappearances without one in UnansweredWindows. The managers are reached
 * through static instances, so the ShellPlay must exist before a test touches them and is disposed
 * after it. Values from the middle of a scenario are kept in locals, because later steps change
 * the state, and are asserted at the end.
 */
using System.Numerics;
using static Vellicor.Game.eWindowResult;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>Tests how windows lie over one another, and what their callers learn: the parts of the game that have opened them and may wait for an answer.</summary>
public sealed class StackTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test, so this initializer sets up the
    /// main screen before the test begins and the lists of reports start empty.
    /// </summary>
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    static WindowManager Windows => WindowManager.Instance;

    /// <summary>
    /// Windows, popups of the system and the player himself can all cause the pause, and this
    /// doesn't tell which of them did.
    /// </summary>
    static bool IsBattlePaused => GameManager.Instance.IsPause();

    static SceneObject MailButton => UIManager.Instance.MarkedButtons[eMarkedButton.Mail].Object;

    [Fact]
    public void A_window_that_is_opened_again_comes_to_the_top()
    {
        OpenWindow(Kind.SettingSound);
        OpenWindow(Kind.SettingGame);

        // The order is now SettingGame, SettingSound. With a duplicate it would be SettingSound,
        // SettingGame, SettingSound, and a window would be left after two closings.
        OpenWindow(Kind.SettingSound);

        Assert.Equal(Kind.SettingSound, ShownWindow);
        Windows.Close();
        Assert.Equal(Kind.SettingGame, ShownWindow);
        Windows.Close();
        Assert.Equal(Kind.None, ShownWindow);    // It hasn't been there twice.
    }

    [Fact]
    public void Whoever_has_opened_a_window_learns_how_the_player_has_closed_it()
    {
        Windows.Show(caller: play, Kind.SettingGame);
        Windows.Show(caller: play, Kind.SettingSound);

        Windows.CloseWindow(Confirm);
        Windows.CloseWindow(Cancel);

        // The top window closes first, so the reports come in the reverse order of opening:
        // SettingSound gets Confirm, then SettingGame gets Cancel.
        Assert.Equal([(Kind.SettingSound, Confirm), (Kind.SettingGame, Cancel)], play.ClosedWindows);
    }

    [Fact]
    public void The_buttons_of_a_window_cant_be_touched_while_another_one_lies_over_it()
    {
        SceneObject lowerWindow = OpenWindow(Kind.SettingSound);
        Wait(seconds: 1f);
        // Without this check, the test would also pass if the button could never be touched, for
        // example because it lay outside the screen.
        bool canBeTouchedAtFirst = CanTouch(lowerWindow.FindButton(Captions.Apply));

        OpenWindow(Kind.SimpleOK, "A message");
        Wait(seconds: 1f);

        Assert.True(canBeTouchedAtFirst);
        Assert.DoesNotContain(lowerWindow.GetComponentsInChildren<KitButton>(), CanTouch);
    }

    [Fact]
    public void The_screen_is_dark_while_a_window_is_open()
    {
        Panel darkness = Windows.Object.FindChild("cover")!.GetRequiredComponent<Panel>();

        OpenWindow(Kind.SettingSound);
        Wait(seconds: 1f);
        // Must be read before the windows are closed, because the cover is gone afterwards.
        float opacityBehindWindow = darkness.Alpha;
        CloseWindows();
        Wait(seconds: 1f);

        Assert.Equal(1f, opacityBehindWindow);
        Assert.False(darkness.Object.IsActive);
    }

    /// <summary>The player clicks the map twice, for example, and the first click opens a question there.</summary>
    [Fact]
    public void The_second_click_of_a_double_click_doesnt_answer_a_question_that_has_opened_in_between()
    {
        // The position has to be known before the question exists, since the first click goes to
        // the map at the same place.
        Vector2 placeOfConfirmButton = FindPlaceOfConfirmButton();

        TouchMap(placeOfConfirmButton);
        OpenWindow(Kind.SimpleConfirm, "?");
        Wait(seconds: 0.35f);
        // ShellPlay.Touch would wait until 0.6 s have passed since the last touch nearby. Only
        // about 0.35 s have passed here, so the touch must come without that pause to count as a
        // double click.
        TouchAtOnce(placeOfConfirmButton);
        Kind windowAfterDoubleClick = ShownWindow;
        // Closing the question from the same position proves that the earlier touch did hit the
        // button and was ignored because of its timing.
        Touch(placeOfConfirmButton);    // a later click

        Assert.Equal(Kind.SimpleConfirm, windowAfterDoubleClick);
        Assert.Equal(Kind.None, ShownWindow);
    }

    /// <summary>While a window waits for the server, a sign turns over the whole screen.</summary>
    [Theory]
    [InlineData("the window")]
    [InlineData("all windows")]
    public void The_game_stops_waiting_for_what_a_window_has_requested_when_the_player_closes(string what)
    {
        SceneObject window = OpenWindow(Kind.SettingSound);
        // The sign is shown on behalf of the window's own component, which ties the waiting to
        // this window.
        LoadingManager.Instance.SetShowIndicator(show: true, window.GetRequiredComponent<SettingSound>());
        bool wasWaiting = LoadingManager.Instance.Object.ActiveSelf;

        // Closing one window with a result and closing all without one must both end the waiting.
        if (what == "all windows")
            CloseWindows();
        else
            Windows.CloseWindow(Close);

        Assert.True(wasWaiting);
        Assert.False(LoadingManager.Instance.Object.ActiveSelf);
    }

    [Fact]
    public void Whoever_has_opened_a_window_can_open_another_one_as_soon_as_it_is_closed()
    {
        OpenWindow(Kind.Setting);
        Windows.Show(new CallerWithSecondWindow(), Kind.SettingSound);

        // The caller opens SettingGame from inside this call. The closing must remove SettingSound
        // and leave the new window on top of Setting.
        Windows.CloseWindow(Confirm);

        Assert.Equal(Kind.SettingGame, ShownWindow);
        Windows.Close();
        Assert.Equal(Kind.Setting, ShownWindow);
    }

    /// <summary>Opens the game's settings when those for the sound are closed.</summary>
    sealed class CallerWithSecondWindow : iWindowListener
    {
        public void OnResult(Kind windowType, eWindowResult result, SceneObject window) => Windows.Show(caller: null, Kind.SettingGame);
    }

    [Fact]
    public void When_all_windows_are_closed_they_disappear_at_once_and_the_battle_goes_on()
    {
        OpenWindow(Kind.Setting);
        OpenWindow(Kind.SimpleConfirm, "?");
        bool wasPaused = IsBattlePaused;

        CloseWindows();

        // There is no wait after the closing, so a window that was still shrinking would fail the
        // checks below.
        Assert.True(wasPaused);
        Assert.False(IsBattlePaused);
        Assert.False(Windows.IsWindowVisible(Kind.Setting));
        Assert.False(Windows.IsWindowVisible(Kind.SimpleConfirm));
    }

    /// <summary>Whoever learns nothing would wait for an answer forever.</summary>
    [Fact]
    public void Whoever_has_opened_a_window_learns_that_all_windows_were_closed_without_an_answer()
    {
        Windows.Show(caller: play, Kind.Setting);
        Windows.Show(caller: play, Kind.SettingSound);

        CloseWindows();

        // The windows are taken away from the top down, so the caller of the upper one is told
        // first.
        Assert.Equal([Kind.SettingSound, Kind.Setting], play.UnansweredWindows);
        Assert.Empty(play.ClosedWindows);
    }

    [Fact]
    public void Whoever_has_asked_a_question_learns_that_another_question_has_taken_its_place()
    {
        Windows.Show(caller: play, Kind.SimpleConfirm, "?");

        // Both questions use the same window. This one has no caller, so a report can only belong
        // to the first question.
        Windows.Show(caller: null, Kind.SimpleConfirm, "Another question?");

        Assert.Equal([Kind.SimpleConfirm], play.UnansweredWindows);
    }

    [Fact]
    public void Whoever_has_opened_a_window_learns_that_it_has_disappeared_with_the_one_below()
    {
        Windows.Show(caller: play, Kind.Setting);
        Windows.Show(caller: play, Kind.SettingSound);

        // Closes a window that isn't on top. SettingSound above it goes too, but the result
        // answers only Setting, so the other caller gets no answer.
        Windows.CloseWindow(Kind.Setting, Confirm);

        Assert.Equal([Kind.SettingSound], play.UnansweredWindows);
        Assert.Equal([(Kind.Setting, Confirm)], play.ClosedWindows);
    }

    /// <summary>Some windows close themselves when the player answers, and also when their time is over.</summary>
    [Fact]
    public void A_window_that_closes_itself_twice_leaves_the_window_below_open()
    {
        OpenWindow(Kind.Setting);
        Windows.Show(caller: play, Kind.SettingSound);
        // Kept from before the closing, because Setting is the top window afterwards.
        SettingSound topWindow = Window.GetRequiredComponent<SettingSound>();

        topWindow.CloseContainingWindow(Confirm);
        // The second call must notice that its own window is gone. If it closed whatever is on
        // top, Setting would disappear.
        topWindow.CloseContainingWindow(Confirm);

        Assert.Equal(Kind.Setting, ShownWindow);
        Assert.Equal([(Kind.SettingSound, Confirm)], play.ClosedWindows);
    }

    /// <summary>A closed window takes a moment to shrink.</summary>
    [Fact]
    public void A_window_that_is_reopened_while_it_shrinks_gets_its_full_size_again()
    {
        SceneObject window = OpenWindow(Kind.Setting);
        Wait(seconds: 0.5f);
        Rect fullSize = window.GetCanvasBounds();

        Windows.CloseWindow(Close);
        // Short enough to catch the window while it shrinks. The check for different sizes proves
        // that it was caught.
        Wait(seconds: 0.15f);
        Rect sizeWhileClosing = window.GetCanvasBounds();
        OpenWindow(Kind.Setting);
        // Long enough for the interrupted shrinking to have ended, so that its end would show if
        // it still hid or scaled the reopened window.
        Wait(seconds: 1f);

        Assert.NotEqual(fullSize, sizeWhileClosing);
        Assert.True(window.IsActive);
        Assert.Equal(fullSize, window.GetCanvasBounds());
    }

    /// <summary>A message needs a text, and the settings need nothing.</summary>
    [Fact]
    public void A_window_doesnt_open_without_the_values_that_it_needs_or_with_others()
    {
        // The cases are a missing value, one of the wrong type, null, a superfluous value, and
        // None, which is no window. A failed attempt must also leave nothing open.
        Assert.Throws<ArgumentException>(() => OpenWindow(Kind.SimpleOK));
        Assert.Throws<ArgumentException>(() => OpenWindow(Kind.SimpleOK, 5));
        Assert.Throws<ArgumentException>(() => OpenWindow<string?>(Kind.SimpleOK, null));
        Assert.Throws<ArgumentException>(() => OpenWindow(Kind.Setting, "A text"));
        Assert.Throws<ArgumentException>(() => OpenWindow(Kind.None));

        Assert.Equal(Kind.None, ShownWindow);
    }

    [Fact]
    public void A_window_that_needs_a_long_also_takes_an_int()
    {
        // The explicit type keeps the argument an int, while the shortage tests pass the same
        // amount as a long.
        const int missingJewels = 5;

        Windows.Show(caller: null, Kind.NotEnoughAssetConfirm, eAssetType.Jewel, missingJewels, true);

        Assert.Equal(Kind.NotEnoughAssetConfirm, ShownWindow);
    }

    [Fact]
    public void The_buttons_of_the_main_screen_dont_work_while_a_window_is_open()
    {
        OpenWindow(Kind.SimpleConfirm, "?");
        Wait(seconds: 0.5f);

        Touch(MailButton.GetCanvasBounds().Centre);
        Kind windowAfterFirstTouch = ShownWindow;
        CloseWindows();
        // The same touch works once the question is gone, which shows that the question blocked
        // the first one.
        Touch(MailButton.GetCanvasBounds().Centre);

        Assert.Equal(Kind.SimpleConfirm, windowAfterFirstTouch);
        Assert.Equal(Kind.MailBox, ShownWindow);
    }

    /// <summary>A window that is closing is still visible, because it shrinks.</summary>
    [Fact]
    public void A_touch_on_a_window_that_is_closing_does_nothing()
    {
        OpenWindow(Kind.Setting);
        Windows.Show(caller: play, Kind.SimpleConfirm, "?");
        Wait(seconds: 0.5f);
        // Read while the window stands still and is on top. The later touch goes to this place
        // while the window is closing.
        Vector2 confirmButton = Window.FindButton(Captions.OK).Object.GetCanvasBounds().Centre;

        Windows.CloseWindow(Cancel);
        // A button that still reacted would add a second result, Confirm, to the list.
        Touch(confirmButton);

        Assert.Equal([(Kind.SimpleConfirm, Cancel)], play.ClosedWindows);
    }

    /// <summary>A popup of the system lies over all windows. This one asks whether to end the game.</summary>
    [Fact]
    public void While_a_popup_of_the_system_is_open_nothing_else_can_be_touched()
    {
        SystemPopupManager.Instance.ShowPopup(new SystemNotice(eSystemPopupType.GameQuit));
        Wait(seconds: 0.5f);

        Touch(MailButton.GetCanvasBounds().Centre);
        Kind windowDuringPopup = ShownWindow;
        SystemPopupManager.Instance.ClosePopup();
        Touch(MailButton.GetCanvasBounds().Centre);

        // None means that the touch didn't reach the mail button, and also that the popup doesn't
        // count as a window.
        Assert.Equal(Kind.None, windowDuringPopup);
        Assert.Equal(Kind.MailBox, ShownWindow);
    }

    [Fact]
    public void The_battle_stays_paused_until_the_popup_of_the_system_is_closed_whatever_happens_to_windows()
    {
        OpenWindow(Kind.SimpleConfirm, "?");
        SystemPopupManager.Instance.ShowPopup(new SystemNotice(eSystemPopupType.GameQuit));

        // The question and the popup both hold the pause. Closing the windows may release only the
        // question's share.
        CloseWindows();
        bool isPausedDuringPopup = IsBattlePaused;
        SystemPopupManager.Instance.ClosePopup();

        Assert.True(isPausedDuringPopup);
        Assert.False(IsBattlePaused);
    }

    [Fact]
    public void A_battle_that_the_player_has_paused_himself_doesnt_go_on_when_a_window_closes()
    {
        // The player's pause is a reason of its own, which outlasts the one that the question adds
        // and takes away.
        UIManager.Instance.SetPause(true);

        OpenWindow(Kind.SimpleConfirm, "?");
        CloseWindows();
        bool isStillPaused = IsBattlePaused;
        UIManager.Instance.SetPause(false);

        Assert.True(isStillPaused);
        Assert.False(IsBattlePaused);
    }

    /// <summary>A question pauses the battle, the mailbox doesn't.</summary>
    [Fact]
    public void The_battle_waits_until_a_question_is_answered_whatever_is_opened_over_it()
    {
        OpenWindow(Kind.MailBox);
        bool isPausedByMailBox = IsBattlePaused;

        OpenWindow(Kind.SimpleConfirm, "?");
        OpenWindow(Kind.SimpleOK, "A message");
        // Removes only the message. The question below is still unanswered, so the pause must
        // last. The next closing leaves the mailbox open, which doesn't hold the battle.
        Windows.Close();
        bool isPausedByQuestion = IsBattlePaused;
        Windows.Close();

        Assert.False(isPausedByMailBox);
        Assert.True(isPausedByQuestion);
        Assert.False(IsBattlePaused);
    }

    [Fact]
    public void A_bar_above_the_windows_shows_what_the_player_owns_until_the_last_window_is_closed()
    {
        TopAssetUI.Instance.Init();
        OpenWindow(Kind.MailBox);
        OpenWindow(Kind.SimpleConfirm, "?");

        Windows.Close();
        // Gives the bar a few frames to follow the change of windows before it is read.
        Wait(seconds: 0.1f);
        string barOverMailBox = TopAssetUI.Instance.Read();
        Windows.Close();
        Wait(seconds: 0.1f);

        Assert.NotEmpty(barOverMailBox);
        Assert.Empty(TopAssetUI.Instance.Read());
    }

    [Fact]
    public void A_window_over_the_title_screen_shows_nothing_of_the_main_screen()
    {
        // A ServerPlay alone skips the steps with which ShellPlay sets up the main screen. It is
        // disposed at the end of the method, before the test's own ShellPlay.
        using var titleScreen = new ServerPlay();

        OpenWindow(Kind.SimpleOK, "A message");
        Wait(seconds: 1f);

        Assert.True(Window.IsActive);
        Assert.False(ShowsAnything(eCanvasLayer.Main));
        Assert.False(ShowsAnything(eCanvasLayer.Hints));

        static bool ShowsAnything(eCanvasLayer layer) => CanvasLayer.Get(layer).GetComponentsInChildren<Graphic>().Any(graphic => graphic.Object.IsActive);
    }

    /// <summary>Touches the map, which isn't a button. After a touch on a button, a second one would be ignored in any case.</summary>
    internal static void TouchMap(Vector2 position)
    {
        // Covers the whole canvas in the layer of the popups, which lies over the windows, so the
        // touch lands here wherever it goes. The panel must be destroyed afterwards, or it would
        // swallow the later touches too.
        Panel map = Kit.Panel(CanvasLayer.Get(eCanvasLayer.SystemPopups), "map", new Rect(0f, 0f, Canvas.Width, Canvas.Height));
        map.BlocksTouches = true;
        TouchAtOnce(position);
        map.Object.Destroy();
    }

    /// <summary>
    /// DescribeMiss returns null when a touch would reach the button, and otherwise what prevents
    /// it.
    /// </summary>
    bool CanTouch(KitButton button) => play.World.DescribeMiss(button.Object) is null;

    /// <summary>Where each question has the button that confirms it.</summary>
    static Vector2 FindPlaceOfConfirmButton()
    {
        OpenWindow(Kind.SimpleConfirm, "?");
        // The window grows while it opens, so its button is measured only after it has come to
        // rest. The second wait lets it vanish completely before the test goes on.
        Wait(seconds: 1f);
        Vector2 button = Window.FindButton(Captions.OK).Object.GetCanvasBounds().Centre;
        CloseWindows();
        Wait(seconds: 1f);
        return button;
    }
}
