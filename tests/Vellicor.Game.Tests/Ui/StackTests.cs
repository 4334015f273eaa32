using static Vellicor.Game.eMessageBoxResult;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

public sealed class StackTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    static MessageBoxManager Windows => ShellPlay.Windows;

    [Fact]
    public void A_window_that_is_opened_again_comes_to_the_top_and_each_opener_hears_of_its_own()
    {
        Windows.Show(play, Kind.SettingSound);
        Windows.Show(play, Kind.SettingGame);
        Windows.Show(play, Kind.SettingSound);
        Windows.CloseMessageBox(Confirm);
        Assert.Equal(Kind.SettingGame, Windows.GetCurrentMessageBoxType());
        Windows.CloseMessageBox(Cancel);
        Assert.Equal([(Kind.SettingSound, Confirm), (Kind.SettingGame, Cancel)], play.ClosedWindows);
        Assert.False(Windows.IsActiveMessageBox());
        Assert.Equal(eActivePopupType.None, UIManager.Instance.GetCurrentActivePopupType());
    }

    [Fact]
    public void An_opener_may_open_the_next_window_when_it_is_told()
    {
        var chain = new Chain();
        Windows.Show(play, Kind.Setting);
        Windows.Show(chain, Kind.SettingSound);
        Windows.CloseMessageBox(Confirm);
        Assert.Equal(Kind.SettingGame, Windows.GetCurrentMessageBoxType());
        Windows.CloseMessageBox(Confirm);
        Assert.Equal(Kind.Setting, Windows.GetCurrentMessageBoxType());
    }

    sealed class Chain : iMessageBox
    {
        public void OnResult(Kind messageBoxType, eMessageBoxResult result, SceneObject window)
        {
            if (messageBoxType == Kind.SettingSound)
                Windows.Show(this, Kind.SettingGame);
        }
    }

    [Fact]
    public void Closing_all_hides_at_once_and_gives_no_result()
    {
        Windows.Show(play, Kind.Setting);
        Windows.Show(play, Kind.SettingSound);
        Windows.CloseAll();
        Assert.Empty(play.ClosedWindows);
        Assert.Equal([Kind.SettingSound, Kind.Setting], play.UnansweredWindows);
        Assert.False(Windows.IsVisibleMessageBox(Kind.Setting) || Windows.IsVisibleMessageBox(Kind.SettingSound));
    }

    /// <summary>Whatever waits for an answer would else stand still for good, and the battle with it.</summary>
    [Fact]
    public void Who_waits_for_an_answer_hears_that_none_will_come()
    {
        Windows.Show(play, Kind.SimpleConfirm, "?");
        Windows.Show(null, Kind.SimpleConfirm, "Another's?");
        Assert.Equal([Kind.SimpleConfirm], play.UnansweredWindows);
        Windows.Show(play, Kind.Setting);
        Windows.Show(play, Kind.SettingSound);
        Windows.CloseMessageBox(Kind.Setting, Confirm);
        Assert.Equal([Kind.SimpleConfirm, Kind.SettingSound], play.UnansweredWindows);
        Assert.Equal([(Kind.Setting, Confirm)], play.ClosedWindows);
        Assert.True(GameManager.Instance.IsPause());    // for the question that is still open
        Windows.Close();
        Assert.False(GameManager.Instance.IsPause());
    }

    [Fact]
    public void A_window_closes_itself_and_not_the_one_that_lies_below()
    {
        Windows.Show(play, Kind.Setting);
        Windows.Show(play, Kind.SettingSound);
        SettingSound own = Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<SettingSound>();
        own.CloseContainingWindow(Confirm);
        own.CloseContainingWindow(Confirm);
        Assert.Equal([(Kind.SettingSound, Confirm)], play.ClosedWindows);
        Assert.Equal(Kind.Setting, Windows.GetCurrentMessageBoxType());
    }

    [Fact]
    public void A_window_reopened_while_it_closes_stays_open_at_full_size()
    {
        Windows.Show(play, Kind.Setting);
        play.Step(0.5f);
        System.Numerics.Vector2 place = Windows.GetCurrentMessageBoxObject()!.Position;
        Windows.CloseMessageBox(Close);
        play.Step(0.15f);
        Windows.Show(play, Kind.Setting);
        play.Step(1f);
        SceneObject window = Windows.GetCurrentMessageBoxObject()!;
        Assert.True(window.IsActive);
        Assert.Equal((place, 1f), (window.Position, window.LocalScale.X));
    }

    [Fact]
    public void A_window_opens_only_with_what_it_takes()
    {
        Assert.Throws<ArgumentException>(() => Windows.Show(play, Kind.SimpleOK));
        Assert.Throws<ArgumentException>(() => Windows.Show(play, Kind.SimpleOK, 5));
        Assert.Throws<ArgumentException>(() => Windows.Show<string?>(play, Kind.SimpleOK, null));
        Assert.Throws<ArgumentException>(() => Windows.Show(play, Kind.Setting, "?"));
        Assert.Throws<ArgumentException>(() => Windows.Show(play, Kind.None));
        Assert.False(Windows.IsActiveMessageBox());
        // The amount is a long there.
        Windows.Show(play, Kind.NotEnoughAssetConfirm, eAssetType.Jewel, 5, true);
        Assert.Equal(Kind.NotEnoughAssetConfirm, Windows.GetCurrentMessageBoxType());
    }

    [Fact]
    public void Only_the_top_window_takes_touches_and_a_closing_one_none()
    {
        Windows.Show(play, Kind.Setting);
        Windows.Show(play, Kind.SimpleConfirm, "?");
        play.Step(0.5f);
        play.Touch(MailButton());
        Assert.Equal(Kind.SimpleConfirm, Windows.GetCurrentMessageBoxType());
        SceneObject yes = Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<KitButton>().Last().Object;
        Windows.CloseMessageBox(Cancel);
        play.Touch(yes);
        Assert.Equal([(Kind.SimpleConfirm, Cancel)], play.ClosedWindows);
        Windows.CloseAll();
        play.Touch(MailButton());
        Assert.Equal(Kind.MailBox, Windows.GetCurrentMessageBoxType());
    }

    [Fact]
    public void A_system_popup_keeps_its_touches_and_its_pause_whatever_happens_to_windows()
    {
        Windows.Show(play, Kind.SimpleConfirm, "?");
        SystemPopupManager.Instance.ShowPopup(new SystemNotice(eSystemPopupType.GameQuit));
        Windows.CloseMessageBox(Close);
        Windows.Show(play, Kind.Setting);
        play.Step(0.5f);
        play.Touch(new System.Numerics.Vector2(360f, 300f));
        Windows.CloseMessageBox(Close);
        play.Step(0.5f);
        play.Touch(MailButton());
        Assert.False(Windows.IsActiveMessageBox());
        Assert.True(GameManager.Instance.IsPause());
        SystemPopupManager.Instance.ClosePopup();
        Assert.False(GameManager.Instance.IsPause());
        play.Touch(MailButton());
        Assert.True(Windows.IsActiveMessageBox());
    }

    [Fact]
    public void Closing_a_window_leaves_the_players_own_pause()
    {
        UIManager.Instance.SetPause(true);
        Windows.Show(play, Kind.SimpleConfirm, "?");
        Windows.CloseMessageBox(Cancel);
        Assert.True(GameManager.Instance.IsPause());
        UIManager.Instance.SetPause(false);
        Assert.False(GameManager.Instance.IsPause());
    }

    [Fact]
    public void A_window_of_the_title_screen_brings_nothing_of_the_main_screen()
    {
        using var title = new ServerPlay();
        MessageBoxManager.Instance.Show(null, Kind.SimpleOK, "!");
        title.Step(1f);
        Assert.True(Windows.GetCurrentMessageBoxObject()!.IsActive);
        foreach (eCanvasLayer layer in (eCanvasLayer[])[eCanvasLayer.Main, eCanvasLayer.Hints])
            Assert.DoesNotContain(CanvasLayer.Get(layer).GetComponentsInChildren<Graphic>(), graphic => graphic.Object.IsActive);
    }

    static SceneObject MailButton() => UIManager.Instance.AlramIcons[eAlramType.Mail].Object;
}
