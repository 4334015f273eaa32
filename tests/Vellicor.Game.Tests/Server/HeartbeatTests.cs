using static Roveru77.eServerAPIType;
using static Vellicor.Protocol.eSystemPopupType;
using Version = Roveru77.Version;

namespace Vellicor.Game.Tests;

/// <summary>The request that the game sends every six seconds to check the connection. Its answer also brings news, such as mails.</summary>
public sealed class HeartbeatTests : IDisposable
{
    readonly ServerPlay play = new();

    /// <summary>Some tests open a window. Its background shows the screen behind it, for which the items must be loaded.</summary>
    public HeartbeatTests() => ItemData.Instance.Init();

    public void Dispose() => play.Dispose();

    /// <summary>Lets the game send a heartbeat, and answers it.</summary>
    void AnswerHeartbeat(CheckConnectClass news)
    {
        SystemPopupManager.Instance.SendHeartbeat(forceCheck: false);
        play.Answer(Json.Write(news).ToZip());
    }

    [Fact]
    public void A_lost_answer_does_not_stop_the_heartbeat()
    {
        GameManager.HasGameBegun = true;
        SystemPopupManager.Instance.Init();
        play.Step(31f);
        Assert.Single(play.Requests);
        play.Step(13f);
        Assert.Equal(2, play.Requests.Count);
    }

    /// <summary>The server can also send a notice of its own that there is an update.</summary>
    [Theory]
    [InlineData("3.5.22", "3.5.22", None, true)]
    [InlineData("3.5.22", "3.5.23", None, true)]     // the player can update the game
    [InlineData("3.5.22", "3.6.0", None, false)]     // the player must update the game
    [InlineData("3.5.23", "3.5.23", None, false)]
    [InlineData("3.5.22", "3.5.23", ShallUpdate, true)]
    [InlineData("3.5.23", "3.5.23", ShallUpdate, false)]
    public void The_game_only_starts_with_an_allowed_version(string minVersion, string newestVersion, eSystemPopupType notice, bool canPlay)
    {
        SystemPopupManager.Instance.Init();
        AnswerHeartbeat(new CheckConnectClass
        {
            serverMinVersion = new Version(minVersion), serverVersion = new Version(newestVersion), serverTime = "2026-01-02 03:04:05",
            systemPopup = notice, systemPopupID = 7,
        });
        Assert.Equal((canPlay, !canPlay), (SystemPopupManager.Instance.IsPlayingAllowed, SystemPopupManager.IsShown()));
        Assert.Equal("2026-01-02 03:04:05", TimeManager.serverTime.ToStringTime());
    }

    /// <summary>
    /// The server repeats its notice in each answer, but the player reads it once. A notice that ends the game covers everything, and the game is saved before
    /// it. Only a blocked player can't play on after he has closed the notice.
    /// </summary>
    [Theory]
    //          notice                 newest    ends   canPlayOn
    [InlineData(Notice,                "3.5.22", false, true)]
    [InlineData(PrepareServerMaintance, "3.5.22", false, true)]
    [InlineData(ServerMaintance,       "3.5.22", true,  true)]
    [InlineData(NeedToReLogin,         "3.5.22", true,  true)]
    [InlineData(Block,                 "3.5.22", true,  false)]
    [InlineData(MustUpdate,            "3.5.23", true,  true)]
    [InlineData(MustUpdate,            "3.5.22", null,  true)]    // The player has the newest version already.
    public void A_notice_of_the_server_appears_once(eSystemPopupType kind, string newestVersion, bool? endsGame, bool canPlayOn)
    {
        var news = new CheckConnectClass { systemPopup = kind, systemPopupID = 7, serverVersion = new Version(newestVersion), startTime = Util.GetAddDayTime(1) };
        SystemPopupManager.Instance.Init();
        DataManager.Instance.userData.loadingState = eLoadingDataResult.Done;
        GameManager.HasGameBegun = true;
        SceneObject line = SystemMessage.Instance.Object.FindChild("notice")!;
        AnswerHeartbeat(news);
        play.Step(0.1f);
        Assert.Equal((endsGame == true, endsGame == false), (SystemPopupManager.IsShown(), line.IsActive));
        if (endsGame == true)
        {
            play.Answer(JustCheckConnect, "OK");    // Each save begins with this request.
            Assert.Equal(1, play.CountRequests(SaveUserData));
        }

        SystemMessage.Instance.Hide();
        if (SystemPopupManager.IsShown())
            SystemPopupManager.Instance.ClosePopup();
        AnswerHeartbeat(news);
        play.Step(0.1f);
        Assert.Equal((canPlayOn, false, false), (SystemPopupManager.Instance.IsPlayingAllowed, SystemPopupManager.IsShown(), line.IsActive));
    }

    [Fact]
    public void A_notice_that_comes_on_the_title_screen_waits_for_the_game()
    {
        var news = new CheckConnectClass { systemPopup = Notice, systemPopupID = 7 };
        SystemPopupManager.Instance.Init();
        SceneObject line = SystemMessage.Instance.Object.FindChild("notice")!;
        foreach (bool hasGameBegun in (bool[])[false, true])
        {
            GameManager.HasGameBegun = hasGameBegun;
            AnswerHeartbeat(news);
            play.Step(0.1f);
            Assert.Equal(hasGameBegun, line.IsActive);
        }
    }

    /// <summary>A player who has an older version can update the game. The server may send a notice of its own about this, with the number 1.</summary>
    [Theory]
    [InlineData("3.5.22", false)]
    [InlineData("3.5.23", true)]
    public void An_update_is_offered_once(string newestVersion, bool isOffered)
    {
        var version = new Version(newestVersion);
        GameManager.HasGameBegun = true;
        SceneObject line = SystemMessage.Instance.Object.FindChild("notice")!;
        AnswerHeartbeat(new CheckConnectClass { serverVersion = version });
        play.Step(0.1f);
        Assert.Equal(isOffered, line.IsActive);

        SystemMessage.Instance.Hide();
        AnswerHeartbeat(new CheckConnectClass { serverVersion = version, systemPopup = ShallUpdate, systemPopupID = 1 });
        play.Step(0.1f);
        Assert.False(line.IsActive);
    }

    [Fact]
    public void Mails_are_deleted_on_the_server_after_they_were_saved()
    {
        var news = new CheckConnectClass { mailList = [null!, new MailInfoClass { title = "선물", claim = "key of the mail" }] };
        DataManager.Instance.userData.loadingState = eLoadingDataResult.Done;
        GameManager.HasGameBegun = true;
        AnswerHeartbeat(new CheckConnectClass());
        play.SendRequest(SaveUserData);    // This save is on its way when the mail arrives, and doesn't contain it.
        AnswerHeartbeat(news);
        Assert.Contains("\"requestMailList\":true", play.Requests.Last(request => request.IsFor(CheckConnect)).Data, StringComparison.Ordinal);
        Assert.Equal(1, play.CountRequests(JustCheckConnect));    // The game begins to save the mail.
        play.Answer(SaveUserData, "OK");
        play.Step(0.2f);
        Assert.DoesNotContain(play.Requests, IsDeletion);

        play.SendRequest(SaveUserData);
        play.Answer("", error: "500");
        play.SendRequest(SaveUserData);
        Assert.DoesNotContain(play.Requests, IsDeletion);
        // Until the server has confirmed the deletion, it sends the mail again. The game must ignore it.
        SystemPopupManager.Instance.Init();
        AnswerHeartbeat(news);
        Assert.Single(DataManager.Instance.userData.mailData.mailList);
        play.SendRequest(SaveUserData);
        play.Answer("OK");
        play.Step(0.2f);
        Assert.Single(play.Requests, IsDeletion);
        play.Answer("", error: "500");
        // In this state the game sends no heartbeat, which would change the number of requests.
        GameManager.HasGameBegun = false;
        play.Step(7f);
        Assert.Equal(2, play.Requests.Count(IsDeletion));

        // A server that has forgotten the deletion sends the mail once more.
        play.Answer(DeleteMail, "OK");
        GameManager.HasGameBegun = true;
        AnswerHeartbeat(news);
        Assert.Single(DataManager.Instance.userData.mailData.mailList);
    }

    [Theory]
    [InlineData("new.test", "https://new.test")]
    [InlineData("no address", "https://game.test")]
    [InlineData("https://new.test", "https://game.test")]
    [InlineData("", "https://game.test")]
    public void The_server_can_send_the_game_to_another_server(string serverURL, string expectedURL)
    {
        GameManager.HasGameBegun = true;
        AnswerHeartbeat(new CheckConnectClass { serverURL = serverURL });
        Assert.Equal(expectedURL, DataManager.GameServerAddress);
    }

    [Fact]
    public void The_clock_is_set_after_the_computer_was_asleep()
    {
        TimeManager.Instance.RequestTime(pausesGame: false);
        play.Answer(WriteTime("2026-01-02 23:00:00"));
        GameManager.HasGameBegun = true;
        AnswerHeartbeat(new CheckConnectClass { serverTime = "2026-01-02 23:00:05" });
        // An answer can be half a minute old when it arrives. That mustn't set the clock back.
        AnswerHeartbeat(new CheckConnectClass { serverTime = "2026-01-02 22:59:35" });
        Assert.Equal(3, play.Requests.Count);
        AnswerHeartbeat(new CheckConnectClass { serverTime = "2026-01-03 07:00:00" });
        play.Answer(WriteTime("2026-01-03 07:00:01"));
        Assert.Equal("2026-01-03 07:00:01", Util.Now());

        static string WriteTime(string time) => $$"""{"ServerTime":"{{time.ToZip()}}"}""";
    }

    /// <summary>The player has one free ticket for the islands, and the server counts four.</summary>
    /// <param name="hasUnreportedTicket">Whether the server hasn't answered yet that it knows of a ticket that the player has bought.</param>
    [Theory]
    [InlineData(false, 4)]
    [InlineData(true, 1)]
    public void The_server_counts_the_free_tickets_for_the_islands(bool hasUnreportedTicket, int shownTickets)
    {
        GameManager.HasGameBegun = true;
        UserSaveData player = DataManager.Instance.userData.userSaveData;
        player.islandTicket = 1;
        WorldMapIsland.Instance.UpdateTicketLabels();
        if (hasUnreportedTicket)
            WWWManager.Instance.Claims.AddClaim(IncreaseIslandTicket, "{}");
        AnswerHeartbeat(new CheckConnectClass { islandTicket = 4 });
        Assert.Equal(shownTickets, player.islandTicket);
        Assert.Contains($"{shownTickets}", WorldMapIsland.Instance.Object.GetVisibleTexts());
    }

    [Fact]
    public void The_numbers_of_the_latest_chat_messages_are_stored()
    {
        GameManager.HasGameBegun = true;
        AnswerHeartbeat(new CheckConnectClass { lastChatNo = 12, lastGuildChatNo = 7, chatNickname = "A", chatMessage = "hi" });
        Assert.Equal((12, 7), (play.World.Settings.GetInt("20LastQuickMessageNo"), play.World.Settings.GetInt("20LastGuildMessageNo")));
    }

    /// <summary>The ticker at the edge of the screen shows the latest chat message, unless the player has blocked its author.</summary>
    [Theory]
    [InlineData("Mirael", "Mirael: hi")]
    [InlineData("Olgan", "")]
    [InlineData("", "")]
    public void The_ticker_shows_no_messages_of_blocked_players(string nickname, string expectedText)
    {
        GameManager.HasGameBegun = true;
        DataManager.Instance.userData.userSaveData.realMaxStageLevel = 50;
        BlockListManager.Instance.Block(userNo: 5, "Olgan", portrait: 1);
        AnswerHeartbeat(new CheckConnectClass { lastChatNo = 12, chatNickname = nickname, chatMessage = "hi" });
        Assert.Equal(expectedText, TipMessageManager.Instance.Object.GetComponentsInChildren<Label>().Single().Text);
    }

    static bool IsDeletion(ServerPlay.SentRequest request) => request.IsFor(DeleteMail);
}
