/*
 * Plays the server's part in the heartbeat and checks what the game makes of the news. Receive
 * sends a heartbeat, answers it and lets a moment pass. The tests then look at the notices, the
 * clock, the mailbox, the number of requests sent, or the data of the latest heartbeat.
 * GameManager.HasGameBegun decides whether news meets the title screen or the running game, so
 * tests of the running game set it before the news that they check. Mails go through a longer
 * cycle: they are received, saved, deleted on the server, and only then asked for again.
 */
using static Roveru77.eServerAPIType;
using static Vellicor.Protocol.eSystemPopupType;
using Version = Roveru77.Version;

namespace Vellicor.Game.Tests;

/// <summary>The request that the game sends every six seconds to check the connection. Its answer also brings news, such as mails.</summary>
public sealed class HeartbeatTests : IDisposable
{
    /// <summary>
    /// The updates differ from the own version in one place each: the small one in the last number,
    /// the large one in the middle number. Only the large one stops a player whose version is still
    /// allowed.
    /// </summary>
    const string OwnVersion = "3.5.22", SmallUpdate = "3.5.23", LargeUpdate = "3.6.0";

    static readonly CheckConnectClass nothingNew = new();
    /// <summary>
    /// The list begins with null to show that the game skips such an entry: the mailbox must hold
    /// exactly one mail afterwards. The claim is the key by which a repeated mail is recognised.
    /// </summary>
    static readonly CheckConnectClass mail = new() { mailList = [null!, new MailInfoClass { title = "선물", claim = "key of the mail" }] };

    readonly ServerPlay play = new();

    /// <summary>Some tests open a window. Its background shows the screen behind it, for which the items must be loaded.</summary>
    public HeartbeatTests()
    {
        ItemData.Instance.Init();
        SystemPopupManager.Instance.Init();
        DataManager.Instance.userData.loadingState = eLoadingDataResult.Done;
    }

    static List<MailInfo> Mailbox => DataManager.Instance.userData.mailData.mailList;

    static bool CanPlay => SystemPopupManager.Instance.IsPlayingAllowed;

    /// <summary>Whether a notice covers the whole game.</summary>
    static bool IsGameCovered => SystemPopupManager.IsShown();

    /// <summary>Whether a notice runs across the screen.</summary>
    static bool IsLineShown => SystemMessage.Instance.Object.FindChild("notice")!.IsActive;

    /// <summary>What the game has told the server with its latest heartbeat.</summary>
    RequestCheckConnectClass LatestHeartbeat => Json.Read<RequestCheckConnectClass>(play.Requests.Last(request => request.IsFor(CheckConnect)).Data);

    public void Dispose() => play.Dispose();

    [Fact]
    public void The_next_heartbeat_waits_for_the_answer_to_the_last_one_but_no_longer_than_half_a_minute()
    {
        GameManager.HasGameBegun = true;

        // This is time for several heartbeats at intervals of six seconds, but the first one stays
        // unanswered and holds back the others.
        play.Step(seconds: 31f);
        int heartbeatsWithinHalfMinute = play.CountRequests(CheckConnect);
        // After 44 seconds in all, the game has given up waiting and has sent the second
        // heartbeat. That one is unanswered too, so there is no third.
        play.Step(seconds: 13f);

        Assert.Equal(1, heartbeatsWithinHalfMinute);
        Assert.Equal(2, play.CountRequests(CheckConnect));
    }

    [Theory]
    //          oldest allowed  newest        can play
    [InlineData(OwnVersion,     OwnVersion,   true)]
    [InlineData(OwnVersion,     SmallUpdate,  true)]     // The player can update the game later.
    [InlineData(OwnVersion,     LargeUpdate,  false)]
    [InlineData(SmallUpdate,    SmallUpdate,  false)]
    public void The_game_only_starts_with_an_allowed_version(string oldestAllowedVersion, string newestVersion, bool canPlay)
    {
        // The answer contains no notice. The game itself decides by comparing the two versions
        // with its own.
        Receive(new() { serverMinVersion = new Version(oldestAllowedVersion), serverVersion = new Version(newestVersion) });

        Assert.Equal(canPlay, CanPlay);
        Assert.Equal(!canPlay, IsGameCovered);
    }

    [Theory]
    //          oldest allowed  can play
    [InlineData(OwnVersion,     true)]
    [InlineData(SmallUpdate,    false)]
    public void A_recommended_update_must_be_made_at_once_if_the_own_version_isnt_allowed_any_more(string oldestAllowedVersion, bool canPlay)
    {
        // The small update alone wouldn't stop the player, as the table above shows. Here only the
        // oldest allowed version makes the difference.
        Receive(new() { serverMinVersion = new Version(oldestAllowedVersion), serverVersion = new Version(SmallUpdate), systemPopup = ShallUpdate, systemPopupID = 7 });

        Assert.Equal(canPlay, CanPlay);
        Assert.Equal(!canPlay, IsGameCovered);
    }

    [Fact]
    public void Before_the_game_begins_the_clock_is_set_to_the_servers_time()
    {
        // The game hasn't begun, so the time of the heartbeat is taken over directly. Later, a
        // large difference only makes the game ask for the time with a request of its own.
        Receive(new() { serverTime = "2026-01-02 03:04:05" });

        Assert.Equal("2026-01-02 03:04:05", TimeManager.serverTime.ToStringTime());
    }

    [Theory]
    [InlineData(Notice)]
    [InlineData(PrepareServerMaintance)]
    public void The_player_reads_a_notice_once_though_the_server_repeats_it(eSystemPopupType kind)
    {
        GameManager.HasGameBegun = true;
        CheckConnectClass news = CreateNotice(kind);

        Receive(news);
        bool isShownAtFirst = IsLineShown;
        // The line must be gone before the notice is repeated, or one couldn't tell whether it was
        // shown again.
        SystemMessage.Instance.Hide();
        Receive(news);

        Assert.True(isShownAtFirst);
        Assert.False(IsLineShown);
        Assert.True(CanPlay);
    }

    [Theory]
    [InlineData(ServerMaintance)]
    [InlineData(NeedToReLogin)]
    [InlineData(Block)]
    [InlineData(MustUpdate)]
    public void A_notice_that_ends_the_game_covers_it_and_the_game_is_saved_before(eSystemPopupType kind)
    {
        GameManager.HasGameBegun = true;

        Receive(CreateNotice(kind));
        // Without this answer, the save would stop at its first request, and SaveUserData would
        // never be counted.
        play.Answer(JustCheckConnect, "OK");    // Each save begins with this request.

        Assert.True(IsGameCovered);
        Assert.False(CanPlay);
        Assert.Equal(1, play.CountRequests(SaveUserData));
    }

    [Theory]
    //          notice           can play on
    [InlineData(ServerMaintance, true)]
    [InlineData(NeedToReLogin,   true)]
    [InlineData(MustUpdate,      true)]
    [InlineData(Block,           false)]
    public void After_the_player_has_closed_a_notice_only_a_blocked_player_cant_play_on(eSystemPopupType kind, bool canPlayOn)
    {
        GameManager.HasGameBegun = true;
        CheckConnectClass news = CreateNotice(kind);
        Receive(news);

        SystemPopupManager.Instance.ClosePopup();
        // The same notice comes again with the same number and mustn't cover the game a second
        // time. For a blocked player the screen is free as well, but he still can't play, so the
        // two checks don't simply mirror each other.
        Receive(news);

        Assert.False(IsGameCovered);
        Assert.Equal(canPlayOn, CanPlay);
    }

    [Fact]
    public void A_player_who_has_the_newest_version_isnt_asked_to_update()
    {
        GameManager.HasGameBegun = true;

        // The notice demands an update, but its newest version is the player's own. The game must
        // compare them before it covers the screen.
        Receive(CreateNotice(MustUpdate, newestVersion: OwnVersion));

        Assert.False(IsGameCovered);
        Assert.False(IsLineShown);
    }

    [Fact]
    public void A_notice_that_comes_on_the_title_screen_waits_for_the_game()
    {
        CheckConnectClass news = CreateNotice(Notice);

        // On the title screen, the notice mustn't be remembered as read. Otherwise its repetition
        // with the same number would be ignored once the game has begun.
        Receive(news);
        bool isShownOnTitleScreen = IsLineShown;
        GameManager.HasGameBegun = true;
        Receive(news);

        Assert.False(isShownOnTitleScreen);
        Assert.True(IsLineShown);
    }

    [Theory]
    //          newest       offered
    [InlineData(OwnVersion,  false)]
    [InlineData(SmallUpdate, true)]
    public void An_update_is_offered_to_players_who_dont_have_it(string newestVersion, bool isOffered)
    {
        GameManager.HasGameBegun = true;

        // Only the version is sent, without a notice. The game makes the offer by itself.
        Receive(new() { serverVersion = new Version(newestVersion) });

        Assert.Equal(isOffered, IsLineShown);
    }

    [Fact]
    public void The_servers_own_notice_doesnt_offer_the_same_update_again()
    {
        const int noticeAboutUpdate = 1;
        GameManager.HasGameBegun = true;
        // This already offers the update because of its version. The line is then hidden, so that
        // a second offer would be seen.
        Receive(new() { serverVersion = new Version(SmallUpdate) });
        SystemMessage.Instance.Hide();

        Receive(new() { serverVersion = new Version(SmallUpdate), systemPopup = ShallUpdate, systemPopupID = noticeAboutUpdate });

        Assert.False(IsLineShown);
    }

    /// <summary>If the game ended before the save, the mail would be lost.</summary>
    [Fact]
    public void A_mail_is_deleted_on_the_server_only_when_a_save_contains_it()
    {
        BeginToReceiveMails();
        play.SendRequest(SaveUserData);    // This save is on its way when the mail arrives, and doesn't contain it.

        Receive(mail);
        // This confirms a save from before the mail. If the game took it for a save of the mail,
        // it would delete the only lasting copy.
        play.Answer(SaveUserData, "OK");
        // A deletion isn't counted until the game has had time to send it, so the zero expected
        // below means something only after this step.
        play.Step(seconds: 0.2f);
        int deletionsAfterEarlierSave = play.CountRequests(DeleteMail);
        Save();

        Assert.Equal(0, deletionsAfterEarlierSave);
        Assert.Equal(1, play.CountRequests(DeleteMail));
    }

    [Fact]
    public void When_a_save_with_a_mail_fails_the_mail_stays_on_the_server_until_the_next_one()
    {
        BeginToReceiveMails();
        Receive(mail);

        play.SendRequest(SaveUserData);
        // A failed save has stored nothing, so it mustn't lead to a deletion. The mail has to stay
        // marked as unsaved until Save succeeds.
        play.Answer("", error: "500");
        play.Step(seconds: 0.2f);
        int deletionsAfterFailure = play.CountRequests(DeleteMail);
        Save();

        Assert.Equal(0, deletionsAfterFailure);
        Assert.Equal(1, play.CountRequests(DeleteMail));
    }

    [Fact]
    public void A_mail_that_arrives_is_saved_at_once()
    {
        BeginToReceiveMails();

        Receive(mail);

        Assert.Equal(1, play.CountRequests(JustCheckConnect));    // Each save begins with this request.
    }

    /// <summary>The server repeats a mail until it is deleted there.</summary>
    [Fact]
    public void A_mail_that_the_server_sends_again_isnt_put_into_the_mailbox_twice()
    {
        BeginToReceiveMails();

        Receive(mail);
        Receive(mail);
        int mailsBeforeDeletion = Mailbox.Count;
        Save();
        play.Answer(DeleteMail, "OK");
        // The key must be remembered even after the server has confirmed the deletion. If the game
        // forgot it then, this answer would put a second mail into the mailbox.
        Receive(mail);    // The server has forgotten that it was deleted.

        Assert.Equal(1, mailsBeforeDeletion);
        Assert.Single(Mailbox);
    }

    [Fact]
    public void The_game_asks_for_mails_again_when_the_last_ones_are_saved_and_deleted()
    {
        BeginToReceiveMails();
        Receive(mail);
        // Receive sends the heartbeat before it answers it. The latest heartbeat therefore shows
        // what the game knew before the news, here before the mail.
        bool asksAtFirst = LatestHeartbeat.requestMailList;

        // This heartbeat is sent while the mail is neither saved nor deleted, so it mustn't ask
        // for more.
        Receive(nothingNew);
        bool asksBeforeSave = LatestHeartbeat.requestMailList;
        Save();
        play.Answer(DeleteMail, "OK");
        // The confirmed deletion only shows in a heartbeat that is sent after it, so one more is
        // needed.
        Receive(nothingNew);

        Assert.True(asksAtFirst);
        Assert.False(asksBeforeSave);
        Assert.True(LatestHeartbeat.requestMailList);
    }

    [Fact]
    public void A_deletion_of_mails_that_has_failed_is_tried_again()
    {
        BeginToReceiveMails();
        Receive(mail);
        Save();

        play.Answer(DeleteMail, "", error: "500");
        // Seven seconds are longer than the interval between two heartbeats. The two expected
        // deletions are the failed one, sent during Save, and its repetition.
        play.Step(seconds: 7f);

        Assert.Equal(2, play.CountRequests(DeleteMail));
    }

    [Theory]
    //          sent address        game's server afterwards
    [InlineData("new.test",         "https://new.test")]
    [InlineData("no address",       "https://game.test")]
    [InlineData("https://new.test", "https://game.test")]    // must come without "https://"
    [InlineData("",                 "https://game.test")]
    public void The_server_can_send_the_game_to_another_server(string sentAddress, string addressAfterwards)
    {
        GameManager.HasGameBegun = true;

        Receive(new() { serverURL = sentAddress });

        Assert.Equal(addressAfterwards, DataManager.GameServerAddress);
    }

    [Fact]
    public void After_the_computer_was_asleep_the_game_asks_for_the_time_and_sets_its_clock()
    {
        BeginGameAt("2026-01-02 23:00:00");

        Receive(new() { serverTime = "2026-01-03 07:00:00" });
        // This time is one second later than that of the heartbeat. The clock thus shows which of
        // the two answers has set it.
        play.Answer(GetServerTime, WriteTime("2026-01-03 07:00:01"));

        Assert.Equal("2026-01-03 07:00:01", Util.Now());
    }

    [Theory]
    //          server's time
    [InlineData("2026-01-02 23:00:05")]
    [InlineData("2026-01-02 22:59:35")]    // An answer can be half a minute old when it arrives.
    public void Small_differences_to_the_servers_time_are_ignored(string serverTime)
    {
        BeginGameAt("2026-01-02 23:00:00");
        // BeginGameAt has already asked for the time once, so the test compares two counts instead
        // of expecting zero.
        int requestsBefore = play.CountRequests(GetServerTime);

        Receive(new() { serverTime = serverTime });

        Assert.Equal(requestsBefore, play.CountRequests(GetServerTime));
    }

    [Fact]
    public void The_server_counts_the_free_tickets_for_the_islands()
    {
        // The game starts with another number than the server sends, so a 4 can only come from the
        // answer.
        BeginGameWithIslandTickets(1);

        Receive(new() { islandTicket = 4 });

        Assert.Equal(4, DataManager.Instance.userData.userSaveData.islandTicket);
        Assert.Contains("4", WorldMapIsland.Instance.Object.GetVisibleTexts());
    }

    [Fact]
    public void While_the_server_doesnt_know_of_a_bought_ticket_for_the_islands_its_count_is_ignored()
    {
        BeginGameWithIslandTickets(1);
        // While this purchase is open, the server's count may lack the bought ticket. The game
        // therefore keeps its own 1 and doesn't take over the 4.
        WWWManager.Instance.Claims.AddClaim(IncreaseIslandTicket, "{}");    // The server hasn't answered this yet.

        Receive(new() { islandTicket = 4 });

        Assert.Equal(1, DataManager.Instance.userData.userSaveData.islandTicket);
        Assert.Contains("1", WorldMapIsland.Instance.Object.GetVisibleTexts());
    }

    /// <summary>The server only sends the text of messages with higher numbers.</summary>
    [Fact]
    public void The_next_heartbeat_names_the_latest_chat_messages_that_the_player_has_got()
    {
        GameManager.HasGameBegun = true;

        Receive(new() { lastChatNo = 12, lastGuildChatNo = 7, chatNickname = "Mirael", chatMessage = "Hello!" });
        // The numbers 12 and 7 arrive with the first answer, after its heartbeat was sent. Only
        // this second heartbeat can name them.
        Receive(nothingNew);

        Assert.Equal(12, LatestHeartbeat.lastChatNo);
        Assert.Equal(7, LatestHeartbeat.lastGuildChatNo);
    }

    [Theory]
    //          author    ticker
    [InlineData("Mirael", "Mirael: Hello!")]
    [InlineData("Olgan",  "")]    // is blocked
    [InlineData("",       "")]
    public void The_ticker_below_the_battle_shows_no_messages_of_blocked_players(string author, string ticker)
    {
        GameManager.HasGameBegun = true;
        DataManager.Instance.userData.userSaveData.realMaxStageLevel = 50;    // Beginners see no messages at all.
        BlockListManager.Instance.Block(userNo: 5, "Olgan", portrait: 1);

        // The answer names the author only by his nickname, so a blocked player must be recognised
        // by "Olgan" and not by his number 5. Without an author, the ticker stays empty although
        // there is a text.
        Receive(new() { lastChatNo = 12, chatNickname = author, chatMessage = "Hello!" });

        Assert.Equal(ticker, TipMessageManager.Instance.Object.GetComponentsInChildren<Label>().Single().Text);
    }

    /// <summary>Lets the game send a heartbeat, and answers it with news.</summary>
    void Receive(CheckConnectClass news)
    {
        // The heartbeat is sent at once, so that no test has to wait six seconds for it. Since it
        // is answered right away, it doesn't hold back the next one.
        SystemPopupManager.Instance.SendHeartbeat(forceCheck: false);
        play.Answer(CheckConnect, news);
        play.Step(seconds: 0.1f);
    }

    /// <summary>A notice with a number by which the game recognises it when it is repeated.</summary>
    static CheckConnectClass CreateNotice(eSystemPopupType kind, string newestVersion = SmallUpdate) =>
        new() { systemPopup = kind, systemPopupID = 7, startTime = Util.GetAddDayTime(1), serverVersion = new Version(newestVersion) };

    /// <summary>Begins the game. The first heartbeat allows it to play, and only then it asks for mails.</summary>
    void BeginToReceiveMails()
    {
        GameManager.HasGameBegun = true;
        Receive(nothingNew);
    }

    /// <summary>
    /// Sends a save directly, without the connection check that comes first when the game saves by
    /// itself. The step at the end gives the game time to send the deletion of saved mails, which
    /// callers count or answer right afterwards.
    /// </summary>
    void Save()
    {
        play.SendRequest(SaveUserData);
        play.Answer(SaveUserData, "OK");
        play.Step(seconds: 0.2f);
    }

    /// <summary>
    /// Sets the clock by an answered request for the time while the game hasn't begun. This leaves
    /// one GetServerTime among the counted requests.
    /// </summary>
    void BeginGameAt(string time)
    {
        TimeManager.Instance.RequestTime(pausesGame: false);
        play.Answer(GetServerTime, WriteTime(time));
        GameManager.HasGameBegun = true;
    }

    /// <summary>Writes the answer to the request for the time.</summary>
    static string WriteTime(string time) => $$"""{"ServerTime":"{{time.ToZip()}}"}""";

    static void BeginGameWithIslandTickets(int count)
    {
        GameManager.HasGameBegun = true;
        DataManager.Instance.userData.userSaveData.islandTicket = count;
        // The count was set directly in the save data. The labels are updated here so that they
        // show it before the server's answer arrives.
        WorldMapIsland.Instance.UpdateTicketLabels();
    }
}
