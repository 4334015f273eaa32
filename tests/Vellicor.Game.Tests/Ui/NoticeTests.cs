using System.Numerics;
using static Vellicor.Testing.Captions;

namespace Vellicor.Game.Tests;

/// <summary>Tests everything that tells the player news: popups and messages of the server, toasts, cards, and tooltips.</summary>
public sealed class NoticeTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    static SystemPopupManager Popups => SystemPopupManager.Instance;

    static SceneObject PopupLayer => CanvasLayer.Get(eCanvasLayer.SystemPopups);

    static Label ToastText => Toast.Instance.Object.GetComponentsInChildren<Label>().First();

    string LastOpenedPage => ((HeadlessDesktop)play.World.GetService<IBrowser>()).LastOpenedPage?.ToString() ?? "";

    /// <summary>A popup for a maintenance stays until the player closes it. The others disappear as soon as the server can be reached.</summary>
    [Theory]
    [InlineData(eSystemPopupType.ErrorConnectToServer, 20.5f, true)]
    [InlineData(eSystemPopupType.StandbyConnect, 5.5f, true)]
    [InlineData(eSystemPopupType.ServerMaintance, 20.5f, false)]
    public void Popups_that_wait_for_the_server_ask_again_and_close_by_themselves(eSystemPopupType popupType, float seconds, bool waitsForServer)
    {
        Popups.Init();
        Popups.SendHeartbeat(forceCheck: true);
        AnswerCheck(new CheckConnectClass());
        Popups.ShowPopup(new SystemNotice(popupType));
        play.Server.Requests.Clear();
        play.Step(seconds);
        Assert.Equal(waitsForServer ? 1 : 0, play.Server.Requests.Count);

        if (waitsForServer)
        {
            play.Server.Answer("", error: "no answer");
            play.Step(seconds / 2f);
            Assert.Single(play.Server.Requests);    // the next attempt takes its time
        }

        Popups.SendHeartbeat(forceCheck: true);
        AnswerCheck(new CheckConnectClass { systemPopup = eSystemPopupType.StandbyConnect });
        Assert.True(SystemPopupManager.IsShown());
        play.Server.Requests.Clear();
        play.Step(seconds);
        Assert.Equal(waitsForServer, play.Server.Requests.Count > 0);

        Popups.SendHeartbeat(forceCheck: true);
        AnswerCheck(new CheckConnectClass());
        play.Step(0.1f);
        Assert.Equal(!waitsForServer, SystemPopupManager.IsShown());

        void AnswerCheck(CheckConnectClass answer) => play.Server.Answer(Json.Write(answer).ToZip());
    }

    /// <summary>The player double-clicks something just when a popup opens. The second click must not end the game.</summary>
    [Fact]
    public void A_popup_that_opens_below_the_finger_is_not_answered_at_once()
    {
        Popups.ShowPopup(new SystemNotice(eSystemPopupType.NeedToReLogin));
        play.Step(0.1f);
        Vector2 button = PopupLayer.GetComponentsInChildren<KitButton>().Single().Object.GetCanvasBounds().Centre;
        Popups.ClosePopup();
        PowerSavingManager.Instance.StartPowerSaving();
        play.Step(1f);
        play.TouchWithoutPause(button);    // ends the power saving
        PowerSavingManager.Instance.StartPowerSaving();
        Popups.ShowPopup(new SystemNotice(eSystemPopupType.NeedToReLogin));
        Assert.False(PowerSavingManager.Instance.IsPowerSavingMode());
        play.TouchWithoutPause(button);
        Assert.False(((HeadlessDesktop)play.World.GetService<IWindow>()).IsClosed);
        play.Touch(button);
        Assert.True(((HeadlessDesktop)play.World.GetService<IWindow>()).IsClosed);
    }

    [Fact]
    public void Every_popup_has_a_button()
    {
        for (eSystemPopupType popupType = eSystemPopupType.Custom; popupType < eSystemPopupType.Max; popupType++)
        {
            Popups.ShowPopup(new SystemNotice(popupType));
            Assert.NotEmpty(PopupLayer.GetComponentsInChildren<KitButton>());
            Popups.ClosePopup();
            play.Step(0.1f);
        }
    }

    /// <summary>A blocked player reads whom he can ask, a waiting one how many are before him, and all others may get a button with its own text.</summary>
    [Fact]
    public void A_popup_says_what_the_player_can_do()
    {
        play.World.Settings.SetText(SupportMail.Key, "help@example.org");
        Assert.Contains("help@example.org", ShowAndRead(new SystemNotice(eSystemPopupType.Block)), StringComparison.Ordinal);
        Assert.EndsWith("확인", ShowAndRead(new SystemNotice(eSystemPopupType.Custom, "News")), StringComparison.Ordinal);
        Assert.EndsWith("Onward", ShowAndRead(new SystemNotice(eSystemPopupType.Custom, "News", Button: "Onward")), StringComparison.Ordinal);

        TimeManager.serverTime = new DateTime(2026, 3, 1, 12, 0, 0);
        var maintenance = new SystemNotice(eSystemPopupType.ServerMaintance, FinishTime: "2026-03-01 12:10:00");
        Assert.Contains("10분", ShowAndRead(maintenance), StringComparison.Ordinal);
        play.Step(65f);
        Assert.Contains("8분", ReadPopup(), StringComparison.Ordinal);

        string ShowAndRead(SystemNotice notice)
        {
            Popups.ClosePopup();
            play.Step(0.1f);
            Popups.ShowPopup(notice);
            return ReadPopup();
        }

        static string ReadPopup() => string.Join('\n', PopupLayer.GetComponentsInChildren<Label>().Select(label => label.Text));
    }

    /// <summary>The button for videos is there if the settings name a page with one.</summary>
    [Theory]
    [InlineData(null)]
    [InlineData(eWebPage.FirstVideo)]
    [InlineData(eWebPage.SecondVideo)]
    public void The_news_lead_to_the_videos(eWebPage? page)
    {
        if (page is not null)
            play.World.Settings.SetText(WebPages.GetSettingKey(page.Value), "https://videos.test/");
        ShellPlay.Windows.Show(play, eWindowType.Notice, "");
        KitButton videoButton = FindButton(Window, WatchVideos);
        Assert.Equal(page is not null, videoButton.Object.IsActive);
        if (page is null)
            return;
        videoButton.Button.Click();
        Assert.True(ShellPlay.Windows.IsTopWindow(eWindowType.Youtube));
    }

    /// <summary>Some popups show the title or the content from the server, others the game's own texts.</summary>
    [Theory]
    [InlineData(eSystemPopupType.Custom, "News", "", "News", "")]
    [InlineData(eSystemPopupType.Notice, "News", "", "공지사항", "")]
    [InlineData(eSystemPopupType.NewDownload, "News", "Soon", "새 앱 출시 안내", "Soon")]
    [InlineData(eSystemPopupType.ErrorConnectToServer, "News", "Soon", "게임 에러", "게임에 에러가")]
    [InlineData(eSystemPopupType.Block, "", "", "계정 블럭", "ID: 77")]
    public void A_popup_shows_the_texts_that_belong_to_its_type(
        eSystemPopupType popupType, string sentTitle, string sentContent, string shownTitle, string shownContent)
    {
        play.World.Settings.SetInt(Util.GetUserNoKey(), 77);
        Popups.ShowPopup(new SystemNotice(popupType, sentTitle, sentContent));
        string[] texts = [.. PopupLayer.GetComponentsInChildren<Label>().Select(label => label.Text)];
        Assert.Equal(shownTitle, texts[0]);

        // Every text contains an empty one.
        if (shownContent.Length == 0)
            Assert.Empty(texts[1]);
        else
            Assert.Contains(shownContent, texts[1], StringComparison.Ordinal);
    }

    /// <summary>The settings can name a page with news. Otherwise the server has one. Without both there is no button.</summary>
    [Theory]
    [InlineData("", "", "")]
    [InlineData("", "https://patches.test/", "https://patches.test/")]
    [InlineData("https://games.test", "", "https://load.test/Patch/?lang=Korean&Mode=Notice&OS=")]
    [InlineData("https://games.test", "https://patches.test/", "https://patches.test/")]
    public void The_button_for_news_opens_the_page_of_the_settings_or_of_the_chosen_server(string serverAddress, string newsPage, string expectedPage)
    {
        play.World.Settings.SetText("ServerAddress", serverAddress);
        play.World.Settings.SetText("PatchesPage", newsPage);
        ShellPlay.Windows.Show(play, eWindowType.Setting);
        Window.GetRequiredComponent<Setting>().OnClick_Notice();

        IEnumerable<KitButton> buttons = Window.GetComponentsInChildren<KitButton>();
        KitButton? newsButton = buttons.FirstOrDefault(button => button.Object.IsActive && button.Caption?.Text == OpenNewsPage);
        Assert.Equal(expectedPage.Length > 0, newsButton is not null);
        if (newsButton is not null)
            newsButton.Button.Clicked!();

        // Every address starts with an empty text.
        if (expectedPage.Length == 0)
            Assert.Empty(LastOpenedPage);
        else
            Assert.StartsWith(expectedPage, LastOpenedPage, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(eSystemPopupType.ShallUpdate, "https://store.test/")]
    [InlineData(eSystemPopupType.NewDownload, "https://new.test/")]
    public void An_update_and_a_new_game_are_downloaded_from_different_pages(eSystemPopupType popupType, string expectedPage)
    {
        play.World.Settings.SetText("StorePage", "https://store.test/");
        play.World.Settings.SetText("NewAppPage", "https://new.test/");
        Popups.ShowPopup(new SystemNotice(popupType));
        PopupLayer.GetComponentsInChildren<KitButton>().Single(button => button.Caption!.Text == Download).Button.Clicked!();
        Assert.Equal(expectedPage, LastOpenedPage);
    }

    /// <summary>
    /// Notices with which the player can go on stand in a line above the battlefield until he touches it. The others open at once.
    /// </summary>
    [Theory]
    [InlineData(eSystemPopupType.Notice, true, false)]
    [InlineData(eSystemPopupType.ShallUpdate, true, false)]
    [InlineData(eSystemPopupType.PrepareServerMaintance, true, true)]    // stays, because it shows the time until then
    [InlineData(eSystemPopupType.ServerMaintance, false, false)]
    [InlineData(eSystemPopupType.Block, false, false)]
    public void Only_urgent_notices_of_the_server_open_by_themselves(eSystemPopupType popupType, bool isLine, bool staysAfterTouch)
    {
        DataManager.Instance.userData.loadingState = eLoadingDataResult.Done;
        Popups.Show(popupType, "News", "Soon", "", "2026-03-02 12:00:00", "2026-03-02 13:00:00");
        play.Step(0.5f);

        // While the popup is open, the game can't be saved. Before a maintenance, it is saved at once.
        Assert.Equal(popupType == eSystemPopupType.ServerMaintance ? 1 : 0, play.Server.CountRequests(eServerAPIType.JustCheckConnect));
        Assert.Equal((isLine, !isLine), (IsLineShown(), SystemPopupManager.IsShown()));
        if (!isLine)
            return;
        Assert.All(SystemMessage.Instance.Object.GetComponentsInChildren<Label>(), label => Assert.NotEmpty(label.Text));
        play.Touch(SystemMessage.Instance.Object.FindChild("notice")!);
        Assert.True(SystemPopupManager.IsShown());
        Popups.ClosePopup();
        play.Step(0.5f);
        Assert.Equal(staysAfterTouch, IsLineShown());

        static bool IsLineShown() => SystemMessage.Instance.Object.FindChild("notice")!.IsActive;
    }

    [Fact]
    public void The_popup_of_an_announced_maintenance_appears_when_the_maintenance_begins()
    {
        TimeManager.serverTime = new DateTime(2026, 3, 1, 12, 0, 0);
        SystemMessage.Instance.Show(new SystemNotice(
            eSystemPopupType.PrepareServerMaintance, StartTime: "2026-03-01 12:00:10", FinishTime: "2026-03-01 13:00:00"));
        play.Step(5f);
        Assert.False(SystemPopupManager.IsShown());
        play.Step(8f);
        Assert.True(SystemPopupManager.IsShown());
    }

    /// <summary>News about other players arrive all the time, and must not keep a notice of the server from being seen.</summary>
    [Fact]
    public void A_notice_of_the_server_and_news_about_other_players_are_visible_together()
    {
        SystemMessage.Instance.Show(new SystemNotice(eSystemPopupType.Notice));
        Toast.Instance.Show(eToastType.EventMessage, "b", userNo: 7, waitForHideTime: 2.3f);
        play.Step(0.5f);
        Assert.Equal((true, true), (SystemMessage.Instance.Object.FindChild("notice")!.IsActive, Toast.Instance.IsNewsLineShown()));
    }

    /// <summary>Otherwise the news of a long look at the bag would run through the line one after the other as soon as the bag is closed.</summary>
    [Fact]
    public void News_about_other_players_that_come_while_a_window_is_open_arent_shown_later()
    {
        const float minute = 60f;
        Toast.Instance.Show(eToastType.EventMessage, "before", userNo: 7, waitForHideTime: 0f);
        play.Step(1f);

        ShellPlay.Windows.Show(play, eWindowType.MailBox);
        Toast.Instance.Show(eToastType.EventMessage, "meanwhile", userNo: 7, waitForHideTime: 0f);
        play.Step(minute);
        CloseWindows();

        Assert.Equal(["before"], ReadNews(minute));
    }

    /// <summary>Watches the news line for some time, and returns the messages that run through it.</summary>
    List<string> ReadNews(float seconds)
    {
        Label message = CanvasLayer.Get(eCanvasLayer.Hints).FindChild("events")!.GetComponentsInChildren<Label>().Single();
        List<string> messages = [];
        for (float elapsed = 0f; elapsed < seconds; elapsed++)
        {
            play.Step(1f);
            if (Toast.Instance.IsNewsLineShown() && !messages.Contains(message.Text))
                messages.Add(message.Text);
        }
        return messages;
    }

    [Fact]
    public void News_about_other_players_dont_prolong_a_visible_toast()
    {
        Toast toast = Toast.Instance;
        toast.Show(eToastType.NormalMessage, "a", userNo: 0, waitForHideTime: 2f);
        play.Step(1.5f);
        toast.Show(eToastType.EventMessage, "b", userNo: 7, waitForHideTime: 2.3f);
        play.Step(0.2f);
        SceneObject message = toast.Object.FindChild("toast")!;
        Assert.True(message.IsActive && toast.IsNewsLineShown());
        play.Step(0.5f);
        Assert.False(message.IsActive);
    }

    [Fact]
    public void Toasts_follow_one_another_and_touches_pass_through_them()
    {
        Toast.Show(eToastMessage.FullInventory);
        Toast.Show(eToastMessage.FullInventory);    // isn't repeated
        Toast.Show(eToastMessage.NeedToConnect);
        Label toastText = ToastText;
        int clicks = 0;
        Rect toastBox = Toast.Instance.Object.FindChild("toast")!.GetCanvasBounds();
        SceneObject buttonBehindToast = Kit.Button(CanvasLayer.Get(eCanvasLayer.Main), toastBox, "", () => clicks++).Object;
        play.Touch(buttonBehindToast);
        Assert.Equal((1, Toast.GetMessage(eToastMessage.FullInventory)), (clicks, toastText.Text));

        play.Step(1.3f);
        Assert.Equal(Toast.GetMessage(eToastMessage.NeedToConnect), toastText.Text);
        play.Step(2.4f);
        Assert.False(toastText.Object.IsActive);

        // Whoever has read a toast can touch it away.
        DeviceManager.Instance.ApplyOptions();
        Toast.Show(eToastMessage.FullInventory);
        play.Step(1.3f);
        Assert.True(toastText.Object.IsActive);
        play.World.Pointer.Press(toastBox.Centre);
        play.Step(0.1f);
        Assert.False(toastText.Object.IsActive);
    }

    /// <summary>A player can switch an option on, off and on again within a second.</summary>
    [Fact]
    public void A_toast_is_repeated_when_another_came_between()
    {
        foreach (string text in (ReadOnlySpan<string>)["on", "off", "on"])
            Toast.ShowTranslated(text);
        Label toastText = ToastText;
        List<string> shownTexts = [toastText.Text];
        while (toastText.Object.IsActive)
        {
            if (shownTexts[^1] != toastText.Text)
                shownTexts.Add(toastText.Text);
            play.Step(0.1f);
        }
        Assert.Equal(["on", "off", "on"], shownTexts);
    }

    /// <summary>When toasts come too quickly, some about rewards are left out. Those that say why something failed are always shown.</summary>
    [Fact]
    public void The_last_of_many_toasts_is_shown_soon_and_no_refusal_is_left_out()
    {
        const int rewardCount = 12;

        Label toastText = ToastText;
        var shownTexts = new HashSet<string>();
        for (int reward = 1; reward <= rewardCount; reward++)
        {
            Toast.ShowTranslated($"{reward}");
            if (reward == 5)
                CauseRefusals();
            for (int i = 0; i < 5; i++)
            {
                play.Step(0.1f);
                shownTexts.Add(toastText.Text);
            }
        }

        Toast.ShowTranslated("last");
        play.Step(3f);
        Assert.Equal("last", toastText.Text);
        string[] refusals = [Toast.GetMessage(eToastMessage.OccurError), Toast.GetMessage(eToastMessage.FullStorage), "PvP 티켓: Max"];
        Assert.All(refusals, refusal => Assert.Contains(refusal, shownTexts));

        static void CauseRefusals()
        {
            Toast.Show(eToastMessage.OccurError);
            Toast.Show(eToastMessage.FullStorage);
            Assert.False(Util.TryGiveReward(new AssetInfoClass { assetType = eAssetType.PvPTicket, amount = 1000 }));
        }
    }

    [Fact]
    public void Cards_take_turns_and_none_appears_over_a_window_or_the_chat_or_while_the_game_waits_for_the_server()
    {
        var firstCard = new SceneObject("first", play.World.Root);
        var secondCard = new SceneObject("second", play.World.Root);
        NoticeQueue queue = NoticeQueue.Instance;
        ShellPlay.Windows.Show(play, eWindowType.Setting);
        bool hasOpened = false;
        queue.OpenWhenNothingIsOpen(() => hasOpened = true);
        queue.Show(firstCard);
        queue.Show(secondCard);
        CheckThatNothingAppears();

        ShellPlay.Windows.CloseWindow(eWindowResult.Close);
        ChatManager.Instance.ShowOrHide(show: true, tabIndex: 0);
        CheckThatNothingAppears();

        ChatManager.Instance.OnClick_Close();
        LoadingManager.Instance.SetShowIndicator(true, this);
        CheckThatNothingAppears();

        LoadingManager.Instance.SetShowIndicator(false, this);
        play.Step(1f);
        Assert.True(hasOpened);
        Assert.Equal((false, true), (firstCard.IsActive, secondCard.IsActive));
        play.Step(12f);
        Assert.Equal((true, false), (firstCard.IsActive, secondCard.IsActive));
        queue.Hide(firstCard);
        play.Step(0.1f);
        Assert.Equal((false, true), (firstCard.IsActive, secondCard.IsActive));

        void CheckThatNothingAppears()
        {
            play.Step(1f);
            Assert.False(firstCard.IsActive || secondCard.IsActive || hasOpened);
        }
    }

    /// <summary>A touch right after a new card has replaced another was meant for the old card.</summary>
    [Fact]
    public void A_card_that_has_just_appeared_ignores_the_first_touch()
    {
        MissionManager.Instance.SkipAllMissions();
        AttendanceNotice.Instance.Show();
        play.Step(1f);
        ReviewNotice.Instance.Show();
        play.Step(0.2f);
        SceneObject reviewCard = ReviewNotice.Instance.Object.GetComponentsInChildren<NoticeCard>().Single().Object;
        play.Touch(reviewCard);
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
        play.Touch(reviewCard);
        Assert.True(ShellPlay.Windows.IsTopWindow(eWindowType.Review));
    }

    [Fact]
    public void A_pause_by_the_icon_ends_with_the_next_touch()
    {
        UIManager.Instance.SetPauseWithMessage(pause: true);
        play.Step(10f);
        Assert.True(GameManager.Instance.IsPause());
        play.World.Pointer.Press(new(360f, 900f));
        play.Step(0.1f);
        Assert.False(GameManager.Instance.IsPause());
    }

    [Fact]
    public void The_pause_button_stops_the_game_and_lets_it_go_on()
    {
        PauseSwitch pauseSwitch = play.World.Root.GetComponentsInChildren<PauseSwitch>().Single();
        KitButton button = pauseSwitch.Object.GetRequiredComponent<KitButton>();
        foreach (bool isPaused in (ReadOnlySpan<bool>)[true, false])
        {
            button.Button.Click();
            play.Step(0.1f);
            Assert.Equal((isPaused, isPaused ? "play" : "pause"), (GameManager.Instance.IsPause(), button.Icon!.SpriteName));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_tooltip_stays_after_the_touch_that_opens_it_and_disappears_at_the_next_touch_or_turn_of_the_wheel(bool usesWheel)
    {
        OpenTab(eMainMenu.Quest);
        play.Touch(AssetUI.Instance.FindCounter(eAssetType.Jewel)!.Object);
        SceneObject tooltip = ToolTip.Instance.Object.FindChild("tooltip")!;
        Assert.True(tooltip.IsActive);

        play.Step(0.2f);
        if (usesWheel)
        {
            play.World.Pointer.Release();
            play.World.Pointer.Move(new(360f, 900f));
            play.World.Pointer.TurnWheel(-1f);
        }
        else
        {
            play.World.Pointer.Press(new(360f, 900f));
        }
        play.Step(0.2f);
        Assert.False(tooltip.IsActive);
    }
}
