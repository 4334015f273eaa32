namespace Vellicor.Game.Tests;

/// <summary>What the server tells in between: popups, banner, toasts.</summary>
public sealed class NoticeTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    static SystemPopupManager Popups => SystemPopupManager.Instance;

    void Answer(CheckConnectClass news) => play.Server.Answer(Json.Write(news).ToZip());

    [Theory]
    [InlineData(eSystemPopupType.ErrorConnectToServer, 20.5f, true)]
    [InlineData(eSystemPopupType.StandbyConnect, 5.5f, true)]
    [InlineData(eSystemPopupType.ServerMaintance, 20.5f, false)]
    public void Popups_that_wait_for_the_server_ask_again_and_close_by_themselves(eSystemPopupType kind, float seconds, bool waits)
    {
        Popups.Init();
        Popups.CheckConnect(forceCheck: true);
        Answer(new CheckConnectClass());
        Popups.ShowPopup(new SystemNotice(kind));
        play.Server.Requests.Clear();
        play.Step(seconds);
        Assert.Equal(waits ? 1 : 0, play.Server.Requests.Count);
        if (!waits)
            Popups.CheckConnect(forceCheck: true);
        Answer(new CheckConnectClass { systemPopup = eSystemPopupType.StandbyConnect });
        Assert.True(SystemPopupManager.IsShow());
        Popups.CheckConnect(forceCheck: true);
        Answer(new CheckConnectClass());
        play.Step(0.1f);
        Assert.Equal(!waits, SystemPopupManager.IsShow());
    }

    [Fact]
    public void Every_popup_has_a_button()
    {
        for (eSystemPopupType kind = eSystemPopupType.Custom; kind < eSystemPopupType.Max; kind++)
        {
            Popups.ShowPopup(new SystemNotice(kind));
            Assert.NotEmpty(CanvasLayer.Get(eCanvasLayer.SystemPopups).GetComponentsInChildren<KitButton>());
            Popups.ClosePopup();
            play.Step(0.1f);
        }
    }

    [Theory]
    [InlineData(eSystemPopupType.Custom, "News", "", "News", "")]
    [InlineData(eSystemPopupType.Notice, "News", "", "공지사항", "")]
    [InlineData(eSystemPopupType.NewDownload, "News", "Soon", "새 앱 출시 안내", "Soon")]
    [InlineData(eSystemPopupType.ErrorConnectToServer, "News", "Soon", "게임 에러", "게임에 에러가")]
    [InlineData(eSystemPopupType.Block, "", "", "계정 블럭", "ID: 77")]
    public void A_notice_says_what_the_server_sends_and_no_more(eSystemPopupType kind, string title, string content, string shownTitle, string shownContent)
    {
        play.World.Settings.SetInt(Util.GetUserNoKey(), 77);
        Popups.ShowPopup(new SystemNotice(kind, title, content));
        string[] texts = [.. CanvasLayer.Get(eCanvasLayer.SystemPopups).GetComponentsInChildren<Label>().Select(label => label.Text)];
        Assert.Equal(shownTitle, texts[0]);
        Assert.True(shownContent.Length == 0 ? texts[1].Length == 0 : texts[1].Contains(shownContent, StringComparison.Ordinal));
    }

    [Theory]
    [InlineData("", "", "")]
    [InlineData("", "https://patches.test/", "https://patches.test/")]
    [InlineData("https://games.test", "", "https://load.test/Patch/?lang=Korean&Mode=Notice&OS=")]
    [InlineData("https://games.test", "https://patches.test/", "https://patches.test/")]
    public void News_are_on_the_page_of_the_settings_or_of_the_chosen_server(string server, string page, string expected)
    {
        play.World.Settings.SetText("ServerAddress", server);
        play.World.Settings.SetText("PatchesPage", page);
        ShellPlay.Windows.Show(play, eMessageBoxType.Setting);
        ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<Setting>().OnClick_Notice();
        if (ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<KitButton>().FirstOrDefault(button => button.Object.IsActive && button.Caption?.Text == "새 소식 페이지 열기") is { } news)
            news.Object.GetRequiredComponent<Button>().Clicked!();
        string opened = ((HeadlessDesktop)play.World.GetService<IBrowser>()).LastOpenedPage?.ToString() ?? "";
        Assert.True(expected.Length == 0 ? opened.Length == 0 : opened.StartsWith(expected, StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(eSystemPopupType.ShallUpdate, "https://store.test/")]
    [InlineData(eSystemPopupType.NewDownload, "https://new.test/")]
    public void A_download_has_a_page_of_its_own(eSystemPopupType kind, string page)
    {
        play.World.Settings.SetText("StorePage", "https://store.test/");
        play.World.Settings.SetText("NewAppPage", "https://new.test/");
        Popups.ShowPopup(new SystemNotice(kind));
        CanvasLayer.Get(eCanvasLayer.SystemPopups).GetComponentsInChildren<KitButton>().Single(button => button.Caption!.Text == "다운로드").Object.GetRequiredComponent<Button>().Clicked!();
        Assert.Equal(page, ((HeadlessDesktop)play.World.GetService<IBrowser>()).LastOpenedPage?.ToString());
    }

    [Fact]
    public void An_announced_maintenance_begins_by_itself()
    {
        TimeManager.serverTime = new DateTime(2026, 3, 1, 12, 0, 0);
        SystemMessage.Instance.Show(new SystemNotice(eSystemPopupType.PrepareServerMaintance, StartTime: "2026-03-01 12:00:10", FinishTime: "2026-03-01 13:00:00"));
        play.Step(5f);
        Assert.False(SystemPopupManager.IsShow());
        play.Step(8f);
        Assert.True(SystemPopupManager.IsShow());
    }

    /// <summary>Somebody always does something worth telling.</summary>
    [Fact]
    public void A_notice_is_seen_beside_other_players_deeds()
    {
        SystemMessage.Instance.Show(new SystemNotice(eSystemPopupType.Notice));
        Toast.Instance.Show(eToastType.EventMessage, "b", userNo: 7, waitForHideTime: 2.3f);
        play.Step(0.5f);
        Assert.Equal((true, true), (SystemMessage.Instance.Object.FindChild("notice")!.IsActive, Toast.Instance.IsShowEvent()));
    }

    [Fact]
    public void Other_players_deeds_leave_a_running_toast_alone()
    {
        Toast toast = Toast.Instance;
        toast.Show(eToastType.NormalMessage, "a", userNo: 0, waitForHideTime: 2f);
        play.Step(1.5f);
        toast.Show(eToastType.EventMessage, "b", userNo: 7, waitForHideTime: 2.3f);
        play.Step(0.2f);
        SceneObject message = toast.Object.FindChild("toast")!;
        Assert.True(message.IsActive && toast.IsShowEvent());
        play.Step(0.5f);
        Assert.False(message.IsActive);
    }

    [Fact]
    public void Messages_wait_for_one_another_and_touches_pass_through_them()
    {
        Toast.Show(eToastMessage.FullInventory);
        Toast.Show(eToastMessage.FullInventory);
        Toast.Show(eToastMessage.NeedToConnect);
        Label shown = Toast.Instance.Object.GetComponentsInChildren<Label>().First();
        int touches = 0;
        SceneObject behind = Kit.Button(CanvasLayer.Get(eCanvasLayer.Main), Toast.Instance.Object.FindChild("toast")!.GetCanvasBounds(), "", () => touches++).Object;
        play.Touch(behind);
        Assert.Equal((1, Toast.GetMessage(eToastMessage.FullInventory)), (touches, shown.Text));
        play.Step(1.3f);
        Assert.Equal(Toast.GetMessage(eToastMessage.NeedToConnect), shown.Text);
        play.Step(2.4f);
        Assert.False(shown.Object.IsActive);
    }

    /// <summary>An option is switched on, off and on again within a second.</summary>
    [Fact]
    public void What_is_said_last_is_read_last()
    {
        foreach (string state in (ReadOnlySpan<string>)["on", "off", "on"])
            Toast.ShowTranslated(state);
        Label shown = Toast.Instance.Object.GetComponentsInChildren<Label>().First();
        List<string> read = [shown.Text];
        for (; shown.Object.IsActive; play.Step(0.1f))
            if (read[^1] != shown.Text)
                read.Add(shown.Text);
        Assert.Equal(["on", "off", "on"], read);
    }

    /// <summary>Of many gifts only some are read, but nobody misses why any of them isn't there.</summary>
    [Fact]
    public void What_is_said_after_many_gifts_is_read_at_once()
    {
        Label shown = Toast.Instance.Object.GetComponentsInChildren<Label>().First();
        var read = new HashSet<string>();
        for (int gift = 1; gift <= 12; gift++)
        {
            Toast.ShowTranslated($"{gift}");
            if (gift == 5)
            {
                Toast.Show(eToastMessage.OccurError);
                Toast.Show(eToastMessage.FullStorage);
                Assert.False(Util.AddItem(new AssetInfoClass { assetType = eAssetType.PvPTicket, amount = 1000 }));
            }
            for (int i = 0; i < 5; i++)
            {
                play.Step(0.1f);
                read.Add(shown.Text);
            }
        }
        Toast.ShowTranslated("last");
        play.Step(3f);
        Assert.Equal("last", shown.Text);
        string[] refusals = [Toast.GetMessage(eToastMessage.OccurError), Toast.GetMessage(eToastMessage.FullStorage), "PvP 티켓: Max"];
        Assert.All(refusals, refusal => Assert.Contains(refusal, read));
    }

    [Fact]
    public void Cards_take_turns_and_none_appears_over_a_window_or_the_chat_or_while_the_player_waits()
    {
        SceneObject first = new("first", play.World.Root), second = new("second", play.World.Root);
        NoticeQueue turns = NoticeQueue.Instance;
        ShellPlay.Windows.Show(play, eMessageBoxType.Setting);
        bool opened = false;
        turns.OpenWhenNothingIsOpen(() => opened = true);
        turns.Show(first);
        turns.Show(second);
        play.Step(1f);
        Assert.False(first.IsActive || second.IsActive || opened);
        ShellPlay.Windows.CloseMessageBox(eMessageBoxResult.Close);
        ChatManager.Instance.SetShow(show: true, tabIndex: 0);
        play.Step(1f);
        Assert.False(first.IsActive || second.IsActive || opened);
        ChatManager.Instance.OnClick_Close();
        LoadingManager.Instance.SetShowIndicator(true, this);
        play.Step(1f);
        Assert.False(first.IsActive || second.IsActive || opened);
        LoadingManager.Instance.SetShowIndicator(false, this);
        play.Step(1f);
        Assert.True(opened);
        Assert.Equal((false, true), (first.IsActive, second.IsActive));
        play.Step(12f);
        Assert.Equal((true, false), (first.IsActive, second.IsActive));
        turns.Hide(first);
        play.Step(0.1f);
        Assert.Equal((false, true), (first.IsActive, second.IsActive));
    }

    /// <summary>One has just taken the other's place, or has come by itself.</summary>
    [Fact]
    public void A_touch_meant_for_one_card_never_gets_another()
    {
        MissionManager.Instance.PassAllMission();
        AttendanceUI.Instance.Show();
        play.Step(1f);
        ReviewUI.Instance.Show();
        play.Step(0.2f);
        SceneObject review = ReviewUI.Instance.Object.GetComponentsInChildren<NoticeCard>().Single().Object;
        play.Touch(review);
        Assert.False(ShellPlay.Windows.IsActiveMessageBox());
        play.Touch(review);
        Assert.True(ShellPlay.Windows.IsShowMessageBox(eMessageBoxType.Review));
    }

    [Fact]
    public void The_pause_that_waits_for_a_touch_ends_with_it()
    {
        UIManager.Instance.SetPauseByIcon(pause: true);
        play.Step(10f);
        Assert.True(GameManager.Instance.IsPause());
        play.World.Pointer.Press(new(360f, 900f));
        play.Step(0.1f);
        Assert.False(GameManager.Instance.IsPause());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_touch_or_the_wheel_hides_a_tooltip_but_not_the_touch_that_calls_for_it(bool byWheel)
    {
        MainMenu.Instance.ShowMenu(eMainManu.Quest, reload: false);
        SceneObject jewels = AssetUI.Instance.GetAssetItem(eAssetType.Jewel)!.Object;
        play.Touch(jewels);
        SceneObject bubble = ToolTip.Instance.Object.FindChild("tooltip")!;
        Assert.True(bubble.IsActive);
        play.Step(0.2f);
        if (byWheel)
        {
            play.World.Pointer.Release();
            play.World.Pointer.Move(new(360f, 900f));
            play.World.Pointer.Wheel(-1f);
        }
        else
            play.World.Pointer.Press(new(360f, 900f));
        play.Step(0.2f);
        Assert.False(bubble.IsActive);
    }
}
