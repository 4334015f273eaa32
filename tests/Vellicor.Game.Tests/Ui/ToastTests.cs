namespace Vellicor.Game.Tests;

/// <summary>Tests the short messages above the battle, and the line below them with news about other players.</summary>
public sealed class ToastTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    /// <summary>Other players have successes all the time.</summary>
    [Fact]
    public void News_about_other_players_dont_hide_a_notice_of_the_server()
    {
        SystemMessage.Instance.Show(new SystemNotice(eSystemPopupType.Notice));

        ReceiveNews("Mirael has won a battle.");
        Wait(seconds: 0.5f);

        Assert.True(SystemMessage.Instance.Object.FindChild("notice")!.IsActive);
        Assert.True(Toast.Instance.IsNewsLineShown());
    }

    /// <summary>Otherwise the news of a long look at the bag would run through the line one after the other as soon as the bag is closed.</summary>
    [Fact]
    public void News_about_other_players_that_come_while_a_window_is_open_arent_shown_later()
    {
        const float minute = 60f;
        ReceiveNews("before");
        Wait(seconds: 1f);

        OpenWindow(eWindowType.MailBox);
        ReceiveNews("meanwhile");
        Wait(minute);
        CloseWindows();

        Assert.Equal(["before"], WatchNews(minute));
    }

    [Fact]
    public void A_message_disappears_after_its_time_although_news_about_other_players_come()
    {
        Toast.Instance.Show(eToastType.NormalMessage, "The bag is full.", userNo: 0, waitForHideTime: 2f);
        Wait(seconds: 1.5f);

        ReceiveNews("Mirael has won a battle.");
        Wait(seconds: 0.2f);
        string messageBesideNews = ShownMessage;
        Wait(seconds: 0.5f);

        Assert.Equal("The bag is full.", messageBesideNews);
        Assert.Empty(ShownMessage);
    }

    [Fact]
    public void Messages_follow_one_another_and_the_last_one_disappears_by_itself()
    {
        Toast.Show(eToastMessage.FullInventory);
        Toast.Show(eToastMessage.NeedToConnect);

        Assert.Equal([Toast.GetMessage(eToastMessage.FullInventory), Toast.GetMessage(eToastMessage.NeedToConnect)], WatchMessages());
    }

    [Fact]
    public void A_message_that_comes_twice_in_a_row_is_shown_once()
    {
        Toast.Show(eToastMessage.FullInventory);
        Toast.Show(eToastMessage.FullInventory);
        Toast.Show(eToastMessage.NeedToConnect);

        Wait(seconds: 1.3f);    // A message is shown for 1.2 seconds if another one waits.

        Assert.Equal(Toast.GetMessage(eToastMessage.NeedToConnect), ShownMessage);
    }

    /// <summary>A player can switch an option on, off and on again within a second.</summary>
    [Fact]
    public void A_message_is_repeated_if_another_one_came_in_between()
    {
        Toast.ShowTranslated("on");
        Toast.ShowTranslated("off");
        Toast.ShowTranslated("on");

        Assert.Equal(["on", "off", "on"], WatchMessages());
    }

    [Fact]
    public void A_touch_passes_through_a_message_to_the_button_behind_it()
    {
        Toast.Show(eToastMessage.FullInventory);
        int touches = 0;
        KitButton buttonBehindMessage = Kit.Button(CanvasLayer.Get(eCanvasLayer.Main), MessageBox, "", () => touches++);

        Touch(buttonBehindMessage);

        Assert.Equal(1, touches);
    }

    [Theory]
    //          seconds  message disappears
    [InlineData(0.5f,    false)]
    [InlineData(1.3f,    true)]
    public void The_player_can_touch_a_message_away_once_he_has_had_time_to_read_it(float seconds, bool disappears)
    {
        DeviceManager.Instance.ApplyOptions();    // also creates what notices touches beside all buttons
        Toast.Show(eToastMessage.FullInventory);

        Wait(seconds);
        play.World.Pointer.Press(MessageBox.Centre);
        Wait(seconds: 0.1f);

        Assert.Equal(disappears, ShownMessage.Length == 0);
    }

    /// <summary>When messages come too quickly, some about rewards are left out.</summary>
    [Fact]
    public void The_last_of_many_messages_about_rewards_is_shown_soon()
    {
        for (int reward = 1; reward <= 12; reward++)
        {
            Toast.ShowTranslated($"Reward {reward}");
            Wait(seconds: 0.5f);
        }

        Wait(seconds: 3f);

        Assert.Equal("Reward 12", ShownMessage);
    }

    [Fact]
    public void A_message_that_says_why_something_has_failed_is_shown_however_many_others_come()
    {
        string[] failures = [Toast.GetMessage(eToastMessage.OccurError), Toast.GetMessage(eToastMessage.FullStorage), "PvP 티켓: Max"];
        Toast.ShowTranslated("Reward 1");
        Toast.Show(eToastMessage.OccurError);
        Toast.Show(eToastMessage.FullStorage);
        Util.TryGiveReward(Reward.Asset(eAssetType.PvPTicket, 1000));    // more than the player can have

        for (int reward = 2; reward <= 12; reward++)
            Toast.ShowTranslated($"Reward {reward}");

        Assert.Subset(WatchMessages().ToHashSet(), failures.ToHashSet());
    }

    /// <summary>The area of the messages on the canvas.</summary>
    static Rect MessageBox => Toast.Instance.Object.FindChild("toast")!.GetCanvasBounds();

    static void ReceiveNews(string text) => Toast.Instance.Show(eToastType.EventMessage, text, userNo: 7, waitForHideTime: 0f);

    /// <summary>Watches the news line for some time, and returns the messages that run through it.</summary>
    static List<string> WatchNews(float seconds)
    {
        Label message = CanvasLayer.Get(eCanvasLayer.Hints).FindChild("events")!.GetComponentsInChildren<Label>().Single();
        List<string> messages = [];
        for (float elapsed = 0f; elapsed < seconds; elapsed++)
        {
            Wait(seconds: 1f);
            if (Toast.Instance.IsNewsLineShown() && !messages.Contains(message.Text))
                messages.Add(message.Text);
        }
        return messages;
    }

    /// <summary>Waits until no message is shown any more, and returns all that were shown, in their order.</summary>
    static List<string> WatchMessages()
    {
        List<string> messages = [ShownMessage];
        WaitUntil(() =>
        {
            if (ShownMessage != messages[^1])
                messages.Add(ShownMessage);
            return ShownMessage.Length == 0;
        }, seconds: 60f);
        return messages[..^1];
    }
}
