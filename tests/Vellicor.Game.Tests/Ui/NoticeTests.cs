/*
 * Hands cards to NoticeQueue, lets game time pass with Wait, and tells from IsActive which card is
 * on the screen. The tests of pauses and tooltips use touches or the wheel instead and then read
 * GameManager or ToolTip. Each case has its own play, whose world supplies the root for new cards
 * and the pointer for input at a bare position.
 */
using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>Tests the cards over the battle that tell the player news, the sign of a pause, and tooltips.</summary>
public sealed class NoticeTests : IDisposable
{
    /// <summary>
    /// A position for input that is meant for no particular control.
    /// </summary>
    static readonly Vector2 besideEverything = new(360f, 900f);

    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    /// <summary>Cards and windows wait until the player has finished.</summary>
    [Theory]
    [InlineData("looks at a window")]
    [InlineData("reads the chat")]
    [InlineData("waits for the server")]
    public void No_card_and_no_window_appears_by_itself_while_the_player_is_busy(string occupation)
    {
        bool hasWindowOpened = false;
        // The occupation must begin before anything is queued, or the card could appear while the
        // player is still free.
        StartOrEnd(occupation, starts: true);

        SceneObject card = AddCard();
        // The callback just sets a flag. A real window would itself keep the player busy and hold
        // back the card.
        NoticeQueue.Instance.OpenWhenNothingIsOpen(() => hasWindowOpened = true);
        Wait(seconds: 1f);
        bool hasInterruptedPlayer = card.IsActive || hasWindowOpened;
        StartOrEnd(occupation, starts: false);
        // This wait is as long as the one before. As the card and the window appear within it, the
        // first second was long enough to catch an interruption.
        Wait(seconds: 1f);

        Assert.False(hasInterruptedPlayer);
        Assert.True(card.IsActive);
        Assert.True(hasWindowOpened);
    }

    [Fact]
    public void Two_cards_take_turns_and_the_newest_comes_first()
    {
        SceneObject olderCard = AddCard();
        SceneObject newerCard = AddCard();

        Wait(seconds: 1f);
        bool isOlderShownAtFirst = olderCard.IsActive;
        bool isNewerShownAtFirst = newerCard.IsActive;
        // The second reading comes 1 + 12 = 13 seconds after the start. By then the newer card's
        // turn must be over and the older one's still going on.
        Wait(seconds: 12f);

        Assert.True(isNewerShownAtFirst);
        Assert.False(isOlderShownAtFirst);
        Assert.True(olderCard.IsActive);
        Assert.False(newerCard.IsActive);
    }

    [Fact]
    public void When_a_card_is_hidden_the_next_one_appears_at_once()
    {
        SceneObject olderCard = AddCard();
        SceneObject newerCard = AddCard();
        Wait(seconds: 1f);

        NoticeQueue.Instance.Hide(newerCard);
        // A tenth of a second is enough only if the queue moves on at once instead of waiting for
        // the hidden card's turn to end.
        Wait(seconds: 0.1f);

        Assert.True(olderCard.IsActive);
        Assert.False(newerCard.IsActive);
    }

    /// <summary>A touch right after the change was meant for the card that was there before.</summary>
    [Fact]
    public void A_card_that_has_just_replaced_another_one_ignores_the_first_touch()
    {
        MissionManager.Instance.SkipAllMissions();
        AttendanceNotice.Instance.Show();
        Wait(seconds: 1f);
        ReviewNotice.Instance.Show();
        // The review card is now on the screen, but has been there for such a short time that a
        // touch must still count as meant for its predecessor.
        Wait(seconds: 0.2f);

        Touch(ReviewNotice.Instance.Object.GetComponentsInChildren<NoticeCard>().Single());
        // Must be read between the two touches, since the second one opens the window. That second
        // touch also proves that the card does react, so the first was really ignored.
        eWindowType windowAfterFirstTouch = ShownWindow;
        Touch(ReviewNotice.Instance.Object.GetComponentsInChildren<NoticeCard>().Single());

        Assert.Equal(eWindowType.None, windowAfterFirstTouch);
        Assert.Equal(eWindowType.Review, ShownWindow);
    }

    /// <summary>The message says that the game is paused.</summary>
    [Fact]
    public void A_pause_that_a_message_announces_ends_with_the_next_touch_on_the_screen()
    {
        UIManager.Instance.SetPauseWithMessage(pause: true);
        // The long wait shows that the pause doesn't end by itself, so its end can be put down to
        // the touch.
        Wait(seconds: 10f);
        bool wasPaused = GameManager.Instance.IsPause();

        play.World.Pointer.Press(besideEverything);
        Wait(seconds: 0.1f);

        Assert.True(wasPaused);
        Assert.False(GameManager.Instance.IsPause());
    }

    [Fact]
    public void The_pause_button_pauses_the_game_and_then_lets_it_go_on()
    {
        Touch("pause");
        bool isPausedAfterFirstTouch = GameManager.Instance.IsPause();
        // During the pause the button is looked up under another name, so this touch also fails if
        // the screen doesn't offer to go on.
        Touch("play");

        Assert.True(isPausedAfterFirstTouch);
        Assert.False(GameManager.Instance.IsPause());
    }

    [Theory]
    [InlineData("touch")]
    [InlineData("turn of the wheel")]
    public void A_tooltip_disappears_at_the_next_touch_or_turn_of_the_wheel(string action)
    {
        OpenTab(eMainMenu.Quest);
        Touch(AssetUI.Instance.FindCounter(eAssetType.Jewel)!);
        Wait(seconds: 0.2f);
        // Kept for the assertion that there was a tooltip at all; otherwise an empty text at the
        // end would prove nothing.
        string tooltip = ToolTip.Instance.Read();

        if (action == "touch")
            Touch(besideEverything);
        else
            TurnWheel(besideEverything);
        Wait(seconds: 0.2f);

        Assert.NotEmpty(tooltip);
        Assert.Empty(ToolTip.Instance.Read());
    }

    /// <summary>Adds a card that wants to be shown.</summary>
    SceneObject AddCard()
    {
        var card = new SceneObject("card", play.World.Root);
        NoticeQueue.Instance.Show(card);
        return card;
    }

    /// <summary>
    /// Begins or ends an occupation; both calls need the same text. The cases with a condition come
    /// first, so the same text without one means the end. Any unknown text falls through to waiting
    /// for the server.
    /// </summary>
    void StartOrEnd(string occupation, bool starts)
    {
        switch (occupation)
        {
            case "looks at a window" when starts: OpenWindow(eWindowType.Setting); break;
            case "looks at a window": CloseWindows(); break;
            case "reads the chat" when starts: ChatManager.Instance.ShowOrHide(show: true, tabIndex: 0); break;
            case "reads the chat": ChatManager.Instance.OnClick_Close(); break;
            default: LoadingManager.Instance.SetShowIndicator(starts, this); break;
        }
    }

    void TurnWheel(Vector2 position)
    {
        // The pointer moves first, so that the wheel turns at this position.
        play.World.Pointer.Move(position);
        play.World.Pointer.TurnWheel(-1f);
    }
}
