/*
 * Checks how notices of the server reach the player: as a popup through SystemPopupManager, or as
 * a line of SystemMessage whose touch opens the popup. Each test drives a headless game, lets time
 * pass with Wait, and plays the server's part by answering requests or losing their answers. The
 * helpers at the end bring the game into a known state, and their order counts: settings are
 * stored before a window opens, and requests are cleared before they are counted. Whatever a later
 * step would change, such as whether a popup is open, is kept in a local variable first.
 */
using System.Numerics;
using static Vellicor.Protocol.eSystemPopupType;

namespace Vellicor.Game.Tests;

/// <summary>Tests the notices of the server: popups over everything else, and a line above the battle that leads to one.</summary>
public sealed class PopupTests : IDisposable
{
    /// <summary>
    /// Neither text contains the other, so a test can tell from the popup's whole text which of the
    /// two is shown.
    /// </summary>
    const string ServersTitle = "Title by the server", ServersText = "Text by the server";

    /// <summary>
    /// xUnit creates the class anew for each test case, so each case has a game of its own, which
    /// Dispose ends.
    /// </summary>
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    static SystemPopupManager Popups => SystemPopupManager.Instance;

    static SceneObject Popup => CanvasLayer.Get(eCanvasLayer.SystemPopups);

    static bool IsPopupOpen => SystemPopupManager.IsShown();

    /// <summary>The line above the battle.</summary>
    static SceneObject Line => SystemMessage.Instance.Object.FindChild("notice")!;

    /// <summary>
    /// The headless desktop serves as the game's window, so the end of the game shows as a closed
    /// window and the test run goes on.
    /// </summary>
    bool HasGameEnded => ((HeadlessDesktop)play.World.GetService<IWindow>()).IsClosed;

    /// <summary>
    /// Empty as long as no page has been opened, so that a failed comparison shows two texts.
    /// </summary>
    string LastOpenedPage => ((HeadlessDesktop)play.World.GetService<IBrowser>()).LastOpenedPage?.ToString() ?? "";

    /// <summary>The popups say that the server doesn't answer, or that it is crowded. A crowded server is asked more often.</summary>
    [Theory]
    //          popup                 seconds
    [InlineData(ErrorConnectToServer, 20)]
    [InlineData(StandbyConnect,       5)]
    public void A_popup_that_waits_for_the_server_asks_it_again_after_a_pause(eSystemPopupType popup, int secondsBetweenRequests)
    {
        OpenWaitingPopup(popup);

        // With a pause of 20 seconds, the first request is out after 20.5 and its answer gets
        // lost. After 30.5 there is still one request, and after 41 there are two. With 5 seconds,
        // the same happens after 5.5, 8 and 11.
        Wait(secondsBetweenRequests + 0.5f);
        play.Server.LoseAnswer(eServerAPIType.CheckConnect);
        Wait(secondsBetweenRequests / 2f);
        int requestsDuringSecondPause = play.Server.Requests.Count;
        Wait(secondsBetweenRequests / 2f + 0.5f);

        Assert.Equal(1, requestsDuringSecondPause);
        Assert.Equal(2, play.Server.Requests.Count);
    }

    [Theory]
    [InlineData(ErrorConnectToServer)]
    [InlineData(StandbyConnect)]
    public void A_popup_that_waits_for_the_server_disappears_when_the_server_answers(eSystemPopupType popup)
    {
        OpenWaitingPopup(popup);

        ReceiveAnswer(new CheckConnectClass());

        Assert.False(IsPopupOpen);
    }

    [Theory]
    [InlineData(ErrorConnectToServer)]
    [InlineData(StandbyConnect)]
    public void A_popup_that_waits_for_the_server_stays_and_goes_on_asking_while_the_server_is_crowded(eSystemPopupType popup)
    {
        OpenWaitingPopup(popup);

        ReceiveAnswer(new CheckConnectClass { systemPopup = StandbyConnect });
        // Counted only now, because ReceiveAnswer asks the server itself. The 21 seconds that
        // follow are longer than either pause, 20 or 5 seconds, so at least one more request is
        // due.
        int requestsBefore = play.Server.Requests.Count;
        Wait(seconds: 21f);

        Assert.True(IsPopupOpen);
        Assert.True(play.Server.Requests.Count > requestsBefore);
    }

    [Fact]
    public void The_popup_about_a_maintenance_asks_the_server_nothing_and_stays_when_it_answers()
    {
        OpenWaitingPopup(ServerMaintance);

        Wait(seconds: 21f);
        // Has to be read before ReceiveAnswer, which forces a request of its own that would be
        // counted too.
        int sentRequests = play.Server.Requests.Count;
        ReceiveAnswer(new CheckConnectClass());

        Assert.Equal(0, sentRequests);
        Assert.True(IsPopupOpen);
    }

    /// <summary>The player clicks the map twice, for example, and a popup of the server opens just then.</summary>
    [Fact]
    public void The_second_click_of_a_double_click_doesnt_answer_a_popup_that_has_opened_in_between()
    {
        // This opens the popup once and closes it again, so that the first click below still
        // reaches the map.
        Vector2 placeOfQuitButton = FindPlaceOfQuitButton();

        StackTests.TouchMap(placeOfQuitButton);
        Popups.ShowPopup(new SystemNotice(NeedToReLogin));
        TouchAtOnce(placeOfQuitButton);
        // Kept before the later click, which is meant to end the game: afterwards, HasGameEnded
        // couldn't tell which of the two clicks did it.
        bool hasEndedByMistake = HasGameEnded;
        Touch(placeOfQuitButton);    // a later click

        Assert.False(hasEndedByMistake);
        Assert.True(HasGameEnded);
    }

    /// <summary>In the power saving mode, the screen is dark.</summary>
    [Fact]
    public void A_popup_ends_the_power_saving_mode()
    {
        PowerSavingManager.Instance.StartPowerSaving();

        Popups.ShowPopup(new SystemNotice(NeedToReLogin));

        Assert.False(PowerSavingManager.Instance.IsPowerSavingMode());
    }

    [Fact]
    public void Every_kind_of_popup_has_a_title_a_text_and_a_button()
    {
        // Runs through the numeric values from Custom up to, but not including, Max, so a kind
        // that is added between them is tested as well.
        for (eSystemPopupType popup = Custom; popup < Max; popup++)
        {
            string text = ShowAndRead(new SystemNotice(popup, ServersTitle, ServersText));

            // Read puts each text on a line of its own, so fewer than three lines mean that
            // something is missing. The message names the kind, as the loop stops at the first
            // failure.
            Assert.True(text.Split('\n').Length >= 3, $"{popup}: {text}");
            Assert.NotEmpty(Popup.GetComponentsInChildren<KitButton>());
        }
    }

    /// <summary>The other popups only have texts of the game's own, which are translated.</summary>
    [Theory]
    //          popup                 title  text
    [InlineData(Custom,               true,  true)]
    [InlineData(Notice,               false, true)]
    [InlineData(NewDownload,          false, true)]
    [InlineData(ErrorConnectToServer, false, false)]
    [InlineData(Block,                false, false)]
    public void Some_popups_show_a_title_or_a_text_that_the_server_has_sent(eSystemPopupType popup, bool showsServersTitle, bool showsServersText)
    {
        // Each kind gets both texts, even one that must ignore them. For Notice, the server's text
        // has to appear and its title must not.
        string text = ShowAndRead(new SystemNotice(popup, ServersTitle, ServersText));

        Assert.Equal(showsServersTitle, text.Contains(ServersTitle));
        Assert.Equal(showsServersText, text.Contains(ServersText));
    }

    [Fact]
    public void A_blocked_player_reads_whom_he_can_ask_and_the_number_of_his_account()
    {
        // Both values have to be stored before the popup opens, because its text is read right
        // after that.
        play.World.Settings.SetText(SupportMail.Key, "help@example.org");
        play.World.Settings.SetInt(Util.GetUserNoKey(), 7654);

        string text = ShowAndRead(new SystemNotice(Block));

        Assert.Contains("help@example.org", text);
        Assert.Contains("7654", text);
    }

    [Fact]
    public void The_server_can_write_on_the_button_of_a_popup()
    {
        ShowAndRead(new SystemNotice(Custom, Button: "Onward"));
        Assert.Equal("Onward", Popup.GetComponentsInChildren<KitButton>().Single().Read());

        // Without a caption in the notice, the button falls back to the game's own OK. As this
        // popup follows the other one, it also shows that \"Onward\" doesn't linger.
        ShowAndRead(new SystemNotice(Custom));
        Assert.Equal(Locale.Text(Captions.OK), Popup.GetComponentsInChildren<KitButton>().Single().Read());
    }

    [Fact]
    public void The_popup_about_a_maintenance_counts_down_the_minutes_until_its_end()
    {
        // The end is 600 seconds away. After 180 of them, 420 are left, so the popup has to change
        // from ten minutes to seven while it stays open.
        string textAtFirst = ShowAndRead(new SystemNotice(ServerMaintance, FinishTime: Util.GetAddTime(10 * 60)));

        Wait(seconds: 3 * 60);

        Assert.Contains(Util.GetDurationText(10 * 60), textAtFirst);
        Assert.Contains(Util.GetDurationText(7 * 60), Popup.Read());
    }

    [Theory]
    //          popup        setting with its page  page
    [InlineData(ShallUpdate, "StorePage",           "https://store.test/")]
    [InlineData(NewDownload, "NewAppPage",          "https://new.test/")]
    public void The_popup_about_an_update_or_a_new_game_opens_the_page_for_the_download(eSystemPopupType popup, string setting, string page)
    {
        play.World.Settings.SetText(setting, page);
        ShowAndRead(new SystemNotice(popup));

        Touch(Popup.FindButton(Captions.Download));

        Assert.Equal(page, LastOpenedPage);
    }

    [Theory]
    [InlineData(Notice)]
    [InlineData(ShallUpdate)]
    [InlineData(PrepareServerMaintance)]
    public void A_notice_with_which_the_player_can_go_on_is_a_line_above_the_battle_that_leads_to_the_popup(eSystemPopupType notice)
    {
        ReceiveNotice(notice);
        // Read before the touch on the line, which opens the popup itself.
        bool hasInterruptedPlayer = IsPopupOpen;
        string line = Line.Read();

        Touch(Line);

        Assert.False(hasInterruptedPlayer);
        Assert.NotEmpty(line);
        Assert.True(IsPopupOpen);
    }

    /// <summary>Before a maintenance, the line shows how much time is left.</summary>
    [Theory]
    [InlineData(Notice,                 false)]
    [InlineData(ShallUpdate,            false)]
    [InlineData(PrepareServerMaintance, true)]
    public void After_the_player_has_read_a_notice_only_the_line_about_a_coming_maintenance_stays(eSystemPopupType notice, bool staysThere)
    {
        ReceiveNotice(notice);

        Touch(Line);
        Popups.ClosePopup();
        // Gives the line time to disappear. The maintenance of ReceiveNotice begins in an hour, so
        // its line still has something to announce.
        Wait(seconds: 0.5f);

        Assert.Equal(staysThere, Line.IsActive);
    }

    [Theory]
    [InlineData(ServerMaintance)]
    [InlineData(Block)]
    public void A_notice_after_which_nobody_can_play_opens_a_popup_at_once(eSystemPopupType notice)
    {
        // The notice names a start in an hour, yet the popup has to open now: for these kinds, the
        // kind decides and not the time.
        ReceiveNotice(notice);

        Assert.True(IsPopupOpen);
        Assert.False(Line.IsActive);
    }

    /// <summary>While the popup is open, the game can't be saved.</summary>
    [Theory]
    [InlineData(ServerMaintance, 1)]
    [InlineData(Block,           0)]
    public void Before_the_popup_about_a_maintenance_opens_the_game_is_saved(eSystemPopupType notice, int saves)
    {
        DataManager.Instance.userData.loadingState = eLoadingDataResult.Done;

        ReceiveNotice(notice);

        Assert.Equal(saves, play.Server.CountRequests(eServerAPIType.JustCheckConnect));    // Each save begins with this request.
    }

    [Fact]
    public void The_popup_about_an_announced_maintenance_opens_when_the_maintenance_begins()
    {
        // Doesn't use ReceiveNotice, whose maintenance begins only in an hour. Here it begins
        // after 10 seconds: the popup must be closed after 5 and open after 13.
        SystemMessage.Instance.Show(new SystemNotice(PrepareServerMaintance, StartTime: Util.GetAddTime(10), FinishTime: Util.GetAddTime(3600)));

        Wait(seconds: 5f);
        bool isOpenTooEarly = IsPopupOpen;
        Wait(seconds: 8f);

        Assert.False(isOpenTooEarly);
        Assert.True(IsPopupOpen);
    }

    /// <summary>It doesn't matter which server the player has chosen.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("https://games.test")]
    public void The_button_for_news_opens_the_page_that_the_settings_name(string serverAddress)
    {
        play.World.Settings.SetText("ServerAddress", serverAddress);
        // This setting takes precedence, so both cases expect the same page, with a server address
        // or without one.
        play.World.Settings.SetText("PatchesPage", "https://patches.test/");
        OpenNewsOfSettings();

        Touch(Captions.OpenNewsPage);

        Assert.Equal("https://patches.test/", LastOpenedPage);
    }

    [Fact]
    public void If_the_settings_name_no_page_with_news_the_button_opens_that_of_the_chosen_server()
    {
        play.World.Settings.SetText("ServerAddress", "https://games.test");
        OpenNewsOfSettings();

        Touch(Captions.OpenNewsPage);

        // Only the beginning is compared, and the language and the mode are looked up one by one,
        // so their order in the address doesn't matter.
        Assert.StartsWith($"{DataManager.GetPatchInfoURL()}", LastOpenedPage);
        Assert.Contains("lang=Korean", LastOpenedPage);
        Assert.Contains("Mode=Notice", LastOpenedPage);
    }

    /// <summary>The game's own server has no page with news.</summary>
    [Fact]
    public void Without_a_page_with_news_there_is_no_button_for_it()
    {
        OpenNewsOfSettings();

        // A button that exists but is inactive doesn't count, since the player can't see it.
        Assert.DoesNotContain(Window.GetComponentsInChildren<KitButton>(), button => button.Object.IsActive && button.HasCaption(Captions.OpenNewsPage));
    }

    [Theory]
    [InlineData(eWebPage.FirstVideo)]
    [InlineData(eWebPage.SecondVideo)]
    public void The_news_lead_to_the_videos_if_the_settings_name_a_page_with_one(eWebPage page)
    {
        // Each case names only one of the two pages, so either of them has to be enough for the
        // button to appear.
        play.World.Settings.SetText(WebPages.GetSettingKey(page), "https://videos.test/");
        OpenNewsOfSettings();

        Touch(Captions.WatchVideos);

        Assert.Equal(eWindowType.Youtube, ShownWindow);
    }

    [Fact]
    public void Without_a_page_with_videos_the_news_have_no_button_for_them()
    {
        OpenNewsOfSettings();

        Assert.DoesNotContain(Window.GetComponentsInChildren<KitButton>(), button => button.Object.IsActive && button.HasCaption(Captions.WatchVideos));
    }

    /// <summary>Opens a popup after the server has answered for the last time.</summary>
    void OpenWaitingPopup(eSystemPopupType popup)
    {
        // The requests are cleared last, because the one that ReceiveAnswer forces would otherwise
        // be counted by the tests that expect exactly 0, 1 or 2 of them.
        Popups.Init();
        ReceiveAnswer(new CheckConnectClass());
        Popups.ShowPopup(new SystemNotice(popup));
        play.Server.Requests.Clear();
    }

    /// <summary>Lets the server answer the question whether it can be reached.</summary>
    void ReceiveAnswer(CheckConnectClass answer)
    {
        // The question has to be sent first, so that the server has something to answer. It is
        // forced, as the next regular one may be many seconds away. The wait lets the game act on
        // the answer.
        Popups.SendHeartbeat(forceCheck: true);
        play.Server.Answer(eServerAPIType.CheckConnect, answer);
        Wait(seconds: 0.1f);
    }

    /// <summary>Receives a notice from the server, as it may come at any time.</summary>
    static void ReceiveNotice(eSystemPopupType notice)
    {
        // The maintenance begins in one hour and ends in two, far beyond what the tests wait after
        // a notice, so it never begins by itself.
        Popups.Show(notice, ServersTitle, ServersText, button: "", startTime: Util.GetAddTime(3600), finishTime: Util.GetAddTime(7200));
        Wait(seconds: 0.5f);
    }

    /// <summary>Closes the open popup, shows another one, and returns its texts.</summary>
    static string ShowAndRead(SystemNotice notice)
    {
        // The old popup has to be gone before the next one opens, or its texts could be read
        // instead. The new one is read without a wait, so a countdown still shows its full time.
        Popups.ClosePopup();
        Wait(seconds: 0.1f);
        Popups.ShowPopup(notice);
        return Popup.Read();
    }

    /// <summary>Where the button that ends the game will be when the popup opens that asks the player to sign in again.</summary>
    static Vector2 FindPlaceOfQuitButton()
    {
        ShowAndRead(new SystemNotice(NeedToReLogin));
        // Single fails if the popup has more than one button. The place holds for the later popup
        // because that one is opened with an equal notice.
        Vector2 position = Popup.GetComponentsInChildren<KitButton>().Single().Object.GetCanvasBounds().Centre;
        Popups.ClosePopup();
        // Lets the popup disappear completely, so that it doesn't catch the next touch.
        Wait(seconds: 1f);
        return position;
    }

    static void OpenNewsOfSettings()
    {
        OpenWindow(eWindowType.Setting);
        Wait(seconds: 0.5f);
        Touch("notice");
        // Stops a test here if the wrong window is open; otherwise, those that look for a missing
        // button would pass for no reason.
        Assert.Equal(eWindowType.Notice, ShownWindow);
    }
}
