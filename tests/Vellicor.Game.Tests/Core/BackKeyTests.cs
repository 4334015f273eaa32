/*
 * Checks which one thing a press of the back key closes when several lie on top of each other.
 * Each test runs on a new headless game, puts windows, a notice or the guide in front, presses the
 * key and reads ShownWindow. Show and Hide turn the texts of the theory into calls to the
 * managers, and must stay in step with each other. Tests that need a second press to count wait
 * 0.6 seconds first.
 */
namespace Vellicor.Game.Tests;

/// <summary>Tests the back key, which closes what is in front. It can be pressed every half a second.</summary>
public sealed class BackKeyTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 3);

    /// <summary>
    /// The field above is initialised before this body runs, so the new game already exists here.
    /// </summary>
    public BackKeyTests() => DeviceManager.Instance.ApplyOptions();

    public void Dispose() => play.Dispose();

    [Fact]
    public void The_back_key_closes_the_open_window()
    {
        OpenWindow(eWindowType.SimpleOK, "A message");

        PressBack();

        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void When_nothing_is_left_to_close_the_back_key_asks_whether_to_end_the_game()
    {
        PressBack();

        Assert.Equal(eWindowType.SimpleConfirm, ShownWindow);
    }

    [Fact]
    public void A_double_press_of_the_back_key_counts_once()
    {
        OpenWindow(eWindowType.Setting);
        // This lies in front of the settings. If both presses counted, the settings would close
        // too and the result would be None.
        OpenWindow(eWindowType.SimpleOK, "A message");

        PressBack();
        PressBack();

        Assert.Equal(eWindowType.Setting, ShownWindow);
    }

    [Theory]
    [InlineData("a popup of the system")]
    [InlineData("the sign that the game waits for the server")]
    [InlineData("the explanation of something")]
    public void The_back_key_only_closes_a_window_when_nothing_lies_in_front_of_it_any_more(string whatIsInFront)
    {
        OpenWindow(eWindowType.SimpleOK, "A message");
        Show(whatIsInFront);

        PressBack();
        // Read now, because the second press changes ShownWindow.
        eWindowType windowAfterFirstPress = ShownWindow;
        Hide(whatIsInFront);
        Wait(seconds: 0.6f);
        PressBack();

        Assert.Equal(eWindowType.SimpleOK, windowAfterFirstPress);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    /// <summary>The guide writes letter by letter.</summary>
    [Fact]
    public void The_back_key_first_shows_the_whole_text_of_the_guide_and_then_turns_the_page()
    {
        GuideManager.Instance.Show(eGuideStep.StageClear2);    // has one page

        // Nothing has waited since Show, so the text is still being written.
        PressBack();
        bool isShownAfterFirstPress = GuideManager.Instance.IsShown();
        Wait(seconds: 0.6f);
        // The only page is turned, which closes the guide.
        PressBack();

        Assert.True(isShownAfterFirstPress);
        Assert.False(GuideManager.Instance.IsShown());
        Assert.Equal(eWindowType.None, ShownWindow);    // There is no question whether to end the game.
    }

    void PressBack()
    {
        play.World.PressBack();
        // The step lets the game handle the press, and is short enough for two presses to fall
        // within the half second.
        Wait(play.World.FixedStepTime);
    }

    void Show(string whatIsInFront)
    {
        // A misspelt or new text ends in the default case and shows the waiting sign without an
        // error.
        switch (whatIsInFront)
        {
            case "a popup of the system": SystemPopupManager.Instance.ShowPopup(new SystemNotice(eSystemPopupType.Notice)); break;
            case "the explanation of something": ToolTip.Instance.Show(Window, "An explanation"); break;
            default: LoadingManager.Instance.SetShowIndicator(true, this); break;
        }
    }

    void Hide(string whatIsInFront)
    {
        switch (whatIsInFront)
        {
            case "a popup of the system": SystemPopupManager.Instance.ClosePopup(); break;
            case "the explanation of something": break;    // The key has hidden it.
            default: LoadingManager.Instance.SetShowIndicator(false, this); break;
        }
    }
}
