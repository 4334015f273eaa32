using static Roveru77.eServerAPIType;
using Version = Roveru77.Version;

namespace Vellicor.Game.Tests;

public sealed class HeartbeatTests : IDisposable
{
    readonly ServerPlay play = new();

    /// <summary>The clock's window looks at the whole screen behind it, where items are shown.</summary>
    public HeartbeatTests() => ItemData.Instance.Init();

    public void Dispose() => play.Dispose();

    void Beat(CheckConnectClass news)
    {
        SystemPopupManager.Instance.CheckConnect(forceCheck: false);
        play.Answer(Json.Write(news).ToZip());
    }

    [Fact]
    public void It_beats_every_six_seconds_and_a_lost_answer_does_not_stop_it()
    {
        GameManager.inited = true;
        SystemPopupManager.Instance.Init();
        play.Step(31f);
        Assert.Single(play.Requests);
        play.Step(13f);
        Assert.Equal(2, play.Requests.Count);
    }

    [Theory]
    [InlineData("3.5.22", "3.5.22", true)]
    [InlineData("3.5.22", "3.5.23", true)]     // may update
    [InlineData("3.5.22", "3.6.0", false)]     // must update
    [InlineData("3.5.23", "3.5.23", false)]
    public void The_start_goes_on_when_the_version_may_play(string oldest, string newest, bool mayPlay)
    {
        SystemPopupManager.Instance.Init();
        Beat(new CheckConnectClass { serverMinVersion = new Version(oldest), serverVersion = new Version(newest), serverTime = "2026-01-02 03:04:05" });
        Assert.Equal(mayPlay, SystemPopupManager.Instance.IsFinishCheck());
        Assert.Equal("2026-01-02 03:04:05", TimeManager.serverTime.ToStringTime());
    }

    [Fact]
    public void Mails_are_deleted_on_the_server_once_a_save_holds_them()
    {
        GameManager.inited = true;
        Beat(new CheckConnectClass { mailList = [null!, new MailInfoClass { title = "선물" }] });
        play.SendRequest(SaveUserData);
        play.Answer("", error: "500");
        play.SendRequest(SaveUserData);
        Assert.DoesNotContain(play.Requests, IsDeletion);
        // Until the deletion is confirmed the server would only send them again.
        SystemPopupManager.Instance.Init();
        Beat(new CheckConnectClass { mailList = [new MailInfoClass { title = "선물" }] });
        Assert.Single(DataManager.Instance.userData.mailData.mailList);
        play.SendRequest(SaveUserData);
        play.Answer("OK");
        play.Step(0.2f);
        Assert.Single(play.Requests, IsDeletion);
        play.Answer("", error: "500");
        GameManager.inited = false;    // no heartbeat in between
        play.Step(7f);
        Assert.Equal(2, play.Requests.Count(IsDeletion));
    }

    [Theory]
    [InlineData("new.test", "https://new.test")]
    [InlineData("no address", "https://game.test")]
    [InlineData("https://new.test", "https://game.test")]
    [InlineData("", "https://game.test")]
    public void The_server_can_send_the_game_elsewhere(string serverURL, string expected)
    {
        GameManager.inited = true;
        Beat(new CheckConnectClass { serverURL = serverURL });
        Assert.Equal(expected, DataManager.DEFAULT_SERVER_URL);
    }

    [Fact]
    public void The_clock_is_set_after_the_machine_slept()
    {
        TimeManager.Instance.DoPing(needToResume: false);
        play.Answer(Time("2026-01-02 23:00:00"));
        GameManager.inited = true;
        Beat(new CheckConnectClass { serverTime = "2026-01-02 23:00:05" });
        Beat(new CheckConnectClass { serverTime = "2026-01-02 22:59:35" });    // on a slow line it was long on its way
        Assert.Equal(3, play.Requests.Count);
        Beat(new CheckConnectClass { serverTime = "2026-01-03 07:00:00" });
        play.Answer(Time("2026-01-03 07:00:01"));
        Assert.Equal("2026-01-03 07:00:01", Util.Now());

        static string Time(string now) => $$"""{"ServerTime":"{{now.ToZip()}}"}""";
    }

    [Fact]
    public void New_chat_lines_are_remembered()
    {
        GameManager.inited = true;
        Beat(new CheckConnectClass { lastChatNo = 12, lastGuildChatNo = 7, chatNickname = "A", chatMessage = "hi" });
        Assert.Equal((12, 7), (play.World.Settings.GetInt("20LastQuickMessageNo"), play.World.Settings.GetInt("20LastGuildMessageNo")));
    }

    /// <summary>The chat leaves out whom the player has blocked, and so does the ticker.</summary>
    [Theory]
    [InlineData("Mirael", "Mirael: hi")]
    [InlineData("Olgan", "")]
    [InlineData("", "")]
    public void The_ticker_shows_new_lines_but_not_of_blocked_players(string nickname, string shown)
    {
        GameManager.inited = true;
        DataManager.Instance.userData.userSaveData.realMaxStageLevel = 50;
        BlockListManager.Instance.AddBlockList(userNo: 5, "Olgan", portrait: 1);
        Beat(new CheckConnectClass { lastChatNo = 12, chatNickname = nickname, chatMessage = "hi" });
        Assert.Equal(shown, TipMassageManager.Instance.Object.GetComponentsInChildren<Label>().Single().Text);
    }

    static bool IsDeletion(ServerPlay.SentRequest request) => request.Form[0].Value.ToUnZip() == $"{(int)DeleteMail}";
}
