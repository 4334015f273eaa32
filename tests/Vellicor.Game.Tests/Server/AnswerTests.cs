using System.Text.Json;
using static Roveru77.eServerAPIType;
using static Vellicor.Protocol.eServerResult;

namespace Vellicor.Game.Tests;

public class AnswerTests
{
    /// <summary>After every answer to every kind of request, the sender must get exactly one result, with the text of the answer.</summary>
    [Theory]
    [InlineData("", null)]
    [InlineData("<html>hello</html>", null)]
    [InlineData("BQAAAB+LCAAAAAAABAM=", null)]        // packed data whose end is missing
    [InlineData("////fx+LCAAAAAAABAM=", null)]        // packed data that claim to have 2 GB
    [InlineData("busy", "409")]
    public void A_bad_answer_ends_the_request(string text, string? error)
    {
        using var play = new ServerPlay();
        foreach (ServerCallKind mode in ServerCallKinds.All)
        {
            play.Results.Clear();
            SendRequest(play, mode);
            play.Answer(text, error);
            bool succeeds = error is null && IsConfirmation(mode, text);
            object expectedData = error is null ? text : new Refused(text);
            Assert.Equal([(mode.ApiType, succeeds ? OK : ERROR, expectedData)], play.Results);
        }
    }

    [Fact]
    public void A_request_without_an_answer_ends_after_half_a_minute()
    {
        using var play = new ServerPlay();
        foreach (ServerCallKind mode in ServerCallKinds.All)
        {
            play.Results.Clear();
            SendRequest(play, mode);
            play.Step(29f);
            Assert.Empty(play.Results);
            play.Step(2f);
            Assert.Equal([(mode.ApiType, ERROR, "")], play.Results);
        }
    }

    static void SendRequest(ServerPlay play, ServerCallKind mode) =>
        play.SendRequest(mode.ApiType, mode.Data == RequestData.WithJson ? "{}" : null);

    /// <summary>
    /// Whether a text confirms a request that needs no record. Other game servers may confirm with any text. But when nothing is said about a save, the player
    /// mustn't believe that it is safe.
    /// </summary>
    static bool IsConfirmation(ServerCallKind mode, string text)
    {
        bool isEmptyForSave = text.Length == 0 && mode.ApiType == SaveUserData;
        return IsAnyTextAccepted(mode) && !isEmptyForSave && !text.StartsWith('<');
    }

    static bool IsAnyTextAccepted(ServerCallKind mode)
    {
        try
        {
            return mode.Read("Done.") is "Done.";
        }
        catch (Exception exception) when (exception is FormatException or JsonException)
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
        Assert.Equal([OK, ERROR], play.Results[^2..].Select(result => result.Result));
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

    /// <summary>
    /// The player founds or leaves the guild, or chooses its elite squad, before the guild's data arrive. They are outdated then, and requested again.
    /// </summary>
    [Theory]
    [InlineData(eServerAPIType.CreateGuild)]
    [InlineData(eServerAPIType.RequestLeaveGuild)]
    [InlineData(eServerAPIType.RequestSetGuildBattleEliteSquad)]
    public void Outdated_guild_data_are_requested_again(eServerAPIType change)
    {
        using var play = new ServerPlay();
        play.SendRequest(RequestGuildInfo, "{}");
        play.SendRequest(change, "{}");
        play.SendRequest(RequestGuildInfo, "{}");    // The server may answer this one before it makes the change.
        play.Answer("OK", request: 1);
        play.Answer("""{"guildNo":9}""".ToZip(), request: 0);
        play.Answer("""{"guildNo":9}""".ToZip(), request: 2);
        Assert.Equal(change, Assert.Single(play.Results).Mode);
        play.Answer("""{"guildNo":0}""".ToZip());
        Assert.Equal(0, Assert.IsType<UserGuildInfo>(play.Results[^1].Data).guildNo);
    }

    [Fact]
    public void Data_that_are_requested_together_do_not_outdate_each_other()
    {
        using var play = new ServerPlay();
        play.SendRequest(RequestGuildInfo, "{}");
        play.SendRequest(RequestGuildResearchInfo, "{}");
        play.Answer("{}".ToZip(), request: 0);
        play.Answer("{}".ToZip(), request: 1);
        Assert.Equal([RequestGuildInfo, RequestGuildResearchInfo], play.Results.Select(result => result.Mode));
    }

    /// <summary>The player leaves the guild, the answer is lost, and he tries again. The server must recognise this by the key.</summary>
    [Fact]
    public void Only_after_a_lost_answer_the_same_request_has_the_same_key()
    {
        using var play = new ServerPlay();
        foreach (string answer in (string[])["<html>", "OK", "OK"])
        {
            play.SendRequest(eServerAPIType.RequestLeaveGuild, "{}");
            play.Answer(answer);
        }
        Assert.Equal(play.Requests[0].Key, play.Requests[1].Key);
        Assert.NotEqual(play.Requests[1].Key, play.Requests[2].Key);
        Assert.Null(WWWManager.Instance.UnfinishedKeys);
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

        // Without a network, the report isn't sent again.
        GameManager.HasGameBegun = true;
        play.SendRequest(report, """{"pvpNo":6}""");
        play.Machine.IsOnline = false;
        play.Answer("", "offline");
        Assert.Equal(3, play.Requests.Count);

        // With a network, the same report can be sent later, and is repeated again.
        play.Machine.IsOnline = true;
        play.SendRequest(report, """{"pvpNo":6}""");
        play.Answer("", "offline");
        Assert.Equal(5, play.Requests.Count);
    }

    [Fact]
    public void Offline_a_started_game_refuses_at_once()
    {
        using var play = new ServerPlay();
        GameManager.HasGameBegun = true;
        play.Machine.IsOnline = false;
        play.SendRequest(GetPvPInfo);
        Assert.Equal((GetPvPInfo, ERROR, ""), Assert.Single(play.Results));
        Assert.Empty(play.Requests);
        play.Step(0.1f);
        Assert.Equal(Toast.GetMessage(eToastMessage.NeedToConnect), ShownMessage);

        // A server on the same computer needs no network.
        DataManager.SwitchServer("https://127.0.0.1:5000", replacesEarlierAddress: true, hasServerFailed: false);
        play.SendRequest(GetPvPInfo);
        Assert.Single(play.Requests);
    }
}
