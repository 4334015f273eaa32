using System.Text.Json;
using static Roveru77.eServerAPIType;
using static Vellicor.Protocol.eServerResult;

namespace Vellicor.Game.Tests;

public class AnswerTests
{
    /// <summary>In every mode, whatever comes back, the caller is told once and gets the text that came.</summary>
    [Theory]
    [InlineData("", null)]
    [InlineData("<html>hello</html>", null)]
    [InlineData("BQAAAB+LCAAAAAAABAM=", null)]        // cut short
    [InlineData("////fx+LCAAAAAAABAM=", null)]        // says that it is 2 GB long
    [InlineData("busy", "409")]
    [InlineData(null, null)]                          // never
    public void A_bad_answer_ends_the_request(string? text, string? error)
    {
        using var play = new ServerPlay();
        foreach (ServerMode mode in ServerModes.All)
        {
            play.Results.Clear();
            play.SendRequest(mode.ApiType, mode.Data == RequestData.WithJson ? "{}" : null);
            if (text is null)
                play.Step(29f);
            else
                play.Answer(text, error);
            if (text is null)
            {
                Assert.Empty(play.Results);
                play.Step(2f);
            }
            object told = error is null ? text ?? "" : new Refused(text!);
            Assert.Equal([(mode.ApiType, error is null && CanRead(mode, text) ? OK : ERROR, told)], play.Results);
        }
    }

    /// <summary>Where only words are expected, every text is an answer, an empty one too, unless it is a page.</summary>
    static bool CanRead(ServerMode mode, string? text)
    {
        try
        {
            return text is not null && mode.Read(text) is not null;
        }
        catch (Exception unreadable) when (unreadable is FormatException or JsonException)
        {
            return false;
        }
    }

    [Fact]
    public void Answers_arrive_as_what_the_mode_promises()
    {
        using var play = new ServerPlay();
        play.SendRequest(GetMyPvPInfo);
        play.Answer("""{"totalBattleWin":3,"unknown":1}""".ToZip());
        Assert.Equal(3, Assert.IsType<MyPvPInfoClass>(play.Results[^1].Data).totalBattleWin);

        play.SendRequest(GetServerTime);
        play.Answer($$"""{"ServerTime":"{{"2026-01-02 03:04:05".ToZip()}}"}""");
        Assert.Equal((GetServerTime, OK, "2026-01-02 03:04:05"), play.Results[^1]);

        play.SendRequest(RequestGuildInfo, "{}");
        play.Answer("""{"guildNo":9,"guildLevel":4}""".ToZip());
        Assert.Equal(4, Assert.IsType<UserGuildInfo>(play.Results[^1].Data).guildLevel);

        play.SendRequest(JustCheckConnect);
        play.Answer("OK");
        play.SendRequest(JustCheckConnect);
        play.Answer("ok");
        Assert.Equal([OK, ERROR], play.Results[^2..].Select(told => told.Result));
    }

    [Fact]
    public void Only_the_latest_save_and_ranking_are_answered()
    {
        using var play = new ServerPlay();
        play.SendRequest(SaveUserData);
        play.SendRequest(SaveUserData);
        play.Answer("", request: 0);
        Assert.Empty(play.Results);
        play.Answer("", "404");
        Assert.Equal((SaveUserData, NotFound, ""), Assert.Single(play.Results));

        play.SendRequest(RankingList, "{}");
        play.SendRequest(StageClearRankingList, "{}");
        play.Answer("{}".ToZip(), request: 2);
        play.Answer("{}".ToZip(), request: 3);
        Assert.Equal(StageClearRankingList, play.Results[^1].Mode);
        Assert.Equal(2, play.Results.Count);
    }

    /// <summary>The player leaves the guild, or chooses its elite, while the server's news of it is on its way.</summary>
    [Theory]
    [InlineData(eServerAPIType.RequestLeaveGuild)]
    [InlineData(eServerAPIType.RequestSetGuildBattleEliteSquad)]
    public void Old_news_is_asked_for_again(eServerAPIType deed)
    {
        using var play = new ServerPlay();
        play.SendRequest(RequestGuildInfo, "{}");
        play.SendRequest(deed, "{}");
        play.Answer("OK");
        play.Answer("""{"guildNo":9}""".ToZip(), request: 0);
        Assert.Equal(deed, Assert.Single(play.Results).Mode);
        play.Answer("""{"guildNo":0}""".ToZip());
        Assert.Equal(0, Assert.IsType<UserGuildInfo>(play.Results[^1].Data).guildNo);
    }

    [Theory]
    [InlineData(SendPvPWin)]
    [InlineData(SendGuildBattleWin)]
    public void A_lost_win_is_reported_once_more(eServerAPIType report)
    {
        using var play = new ServerPlay();
        play.SendRequest(report, """{"pvpNo":5}""");
        play.Answer("", "500");
        play.Answer("", "500");
        Assert.Equal(2, play.Requests.Count);
        Assert.Equal((report, ERROR, ""), Assert.Single(play.Results));

        GameManager.inited = true;
        play.SendRequest(report, """{"pvpNo":6}""");
        play.Machine.IsOnline = false;
        play.Answer("", "offline");
        Assert.Equal(3, play.Requests.Count);
        play.Machine.IsOnline = true;
        play.SendRequest(report, """{"pvpNo":6}""");
        play.Answer("", "offline");
        Assert.Equal(5, play.Requests.Count);    // what could not be sent may be sent later
    }

    [Fact]
    public void Offline_a_started_game_refuses_at_once()
    {
        using var play = new ServerPlay();
        GameManager.inited = true;
        play.Machine.IsOnline = false;
        play.SendRequest(GetPvPInfo);
        Assert.Equal((GetPvPInfo, ERROR, ""), Assert.Single(play.Results));
        Assert.Empty(play.Requests);

        DataManager.SetServerURL("https://127.0.0.1:5000", forceChange: true, changeByAuto: false);
        play.SendRequest(GetPvPInfo);
        Assert.Single(play.Requests);    // a server on this machine needs no network
    }
}
