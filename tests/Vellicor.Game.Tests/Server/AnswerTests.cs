/*
 * Plays the server's part towards the game's requests and checks what their senders are told. A
 * test sends a request, then answers it, refuses it or loses the answer, and reads play.Results,
 * where each finished request leaves its type, result and data. Other tests read play.Requests to
 * see what was really sent, and whether something was sent again. Tests that apply to every kind
 * of request go through ServerCallKinds.All and answer one request before they send the next, so
 * that the last result belongs to the kind being checked.
 */
using System.Text.Json;
using static Roveru77.eServerAPIType;
using static Vellicor.Protocol.eServerResult;

namespace Vellicor.Game.Tests;

/// <summary>What the sender of a request is told when the server answers well, badly, late or not at all.</summary>
public sealed class AnswerTests : RequestPlay
{
    /// <summary>Records are sent packed. The end of this one is missing.</summary>
    const string CutOffRecord = "BQAAAB+LCAAAAAAABAM=";

    /// <summary>A packed record that claims to have 2 GB.</summary>
    const string HugeRecord = "////fx+LCAAAAAAABAM=";

    const string PvPWin = """{"pvpNo":5}""";

    /// <summary>
    /// The guild number shows which of two answers has reached the sender: 9 is the state before a
    /// change, 0 the state after it.
    /// </summary>
    static readonly string oldGuild = """{"guildNo":9}""".ToZip();
    static readonly string noGuild = """{"guildNo":0}""".ToZip();

    /// <summary>The last thing that a sender was told.</summary>
    (eServerAPIType Mode, eServerResult Result, object Data) LastResult => play.Results[^1];

    [Fact]
    public void A_web_page_in_place_of_the_servers_answer_is_an_error_for_every_kind_of_request()
    {
        foreach (ServerCallKind kind in ServerCallKinds.All)
        {
            Answer(Send(kind), WebPage);

            AssertHasFailed(kind.ApiType, WebPage);
        }
    }

    [Theory]
    [InlineData("")]
    [InlineData(CutOffRecord)]
    [InlineData(HugeRecord)]
    public void A_damaged_record_is_an_error_for_every_kind_of_request_that_expects_one(string answer)
    {
        foreach (ServerCallKind kind in ServerCallKinds.All.Where(ExpectsRecord))
        {
            Answer(Send(kind), answer);

            // The sender gets the damaged text itself as data, not a partly read record.
            AssertHasFailed(kind.ApiType, answer);
        }
    }

    [Fact]
    public void When_the_server_refuses_a_request_its_sender_gets_the_reason()
    {
        const string conflict = "409";

        foreach (ServerCallKind kind in ServerCallKinds.All)
        {
            Answer(Send(kind), "busy", error: conflict);

            // The reason is the text of the answer and not the code 409. It comes wrapped in
            // Refused, which sets it apart from the bare text that the sender gets after an
            // unreadable answer.
            AssertHasFailed(kind.ApiType, new Refused("busy"));
        }
    }

    [Fact]
    public void Each_request_ends_once_whatever_the_answer_is()
    {
        foreach (string answer in (string[])["", "OK", WebPage, CutOffRecord])
        {
            play.Results.Clear();

            foreach (ServerCallKind kind in ServerCallKinds.All)
                Answer(Send(kind), answer);

            // Comparing the whole sequence finds a request that never ended as well as one that
            // ended twice, since either would shift the list.
            Assert.Equal(ServerCallKinds.All.Select(kind => kind.ApiType), play.Results.Select(result => result.Mode));
        }
    }

    [Fact]
    public void A_request_without_an_answer_ends_after_half_a_minute()
    {
        foreach (ServerCallKind kind in ServerCallKinds.All)
        {
            // Cleared for each kind, because the checks below count only the results of the
            // request that is now waiting.
            play.Results.Clear();
            Send(kind);

            // After 29 s the request must still be open; after 31 s it must have ended, with an
            // empty text as data because no answer came.
            play.Step(seconds: 29f);
            int resultsBefore = play.Results.Count;
            play.Step(seconds: 2f);

            Assert.Equal(0, resultsBefore);
            Assert.Single(play.Results);
            AssertHasFailed(kind.ApiType, "");
        }
    }

    /// <summary>When nothing is said about a save, the player mustn't believe that it is safe.</summary>
    [Theory]
    //          answer  result
    [InlineData("OK",   OK)]
    [InlineData("",     ERROR)]
    public void An_empty_answer_doesnt_confirm_a_save(string answer, eServerResult result)
    {
        Answer(Send(SaveUserData), answer);

        Assert.Equal(result, LastResult.Result);
    }

    [Theory]
    //          answer  result
    [InlineData("OK",   OK)]
    [InlineData("ok",   ERROR)]
    public void Only_OK_confirms_that_the_server_is_there(string answer, eServerResult result)
    {
        // Case matters here: "ok" is as much an error as any other text.
        Answer(Send(JustCheckConnect), answer);

        Assert.Equal(result, LastResult.Result);
    }

    [Fact]
    public void The_sender_gets_the_record_even_if_a_newer_server_has_added_something_to_it()
    {
        string answer = """{"totalBattleWin":3,"addedByNewerServer":1}""".ToZip();

        Answer(Send(GetMyPvPInfo), answer);

        var record = Assert.IsType<MyPvPInfoClass>(LastResult.Data);
        Assert.Equal(3, record.totalBattleWin);
    }

    [Fact]
    public void The_servers_time_which_is_sent_packed_is_unpacked_for_whoever_has_asked_for_it()
    {
        const string time = "2026-01-02 03:04:05";
        string packedTime = time.ToZip();

        // Only the time is packed, the JSON around it is plain. In a string that begins with $$,
        // single braces are ordinary text and double ones insert a value.
        Answer(Send(GetServerTime), $$"""{"ServerTime":"{{packedTime}}"}""");

        Assert.Equal(time, LastResult.Data);
    }

    [Fact]
    public void When_the_game_has_saved_again_the_answer_to_the_earlier_save_is_ignored()
    {
        ServerPlay.SentRequest earlierSave = Send(SaveUserData);
        ServerPlay.SentRequest newerSave = Send(SaveUserData);

        // The earlier save is answered while the newer one is still open. Its "OK" must not reach
        // the sender, because it says nothing about the newer data; the only result comes from the
        // second answer.
        Answer(earlierSave, "OK");
        int resultsOfEarlierSave = play.Results.Count;
        Answer(newerSave, "OK");

        Assert.Equal(0, resultsOfEarlierSave);
        Assert.Single(play.Results);
    }

    [Fact]
    public void When_the_player_has_opened_another_ranking_the_answer_for_the_first_one_is_ignored()
    {
        // The two rankings are different types of request, yet the second supersedes the first. So
        // it isn't enough to compare types when deciding whether an answer is outdated.
        ServerPlay.SentRequest firstRanking = Send(RankingList, "{}");
        ServerPlay.SentRequest otherRanking = Send(StageClearRankingList, "{}");

        Answer(firstRanking, "{}".ToZip());
        Answer(otherRanking, "{}".ToZip());

        Assert.Equal(StageClearRankingList, Assert.Single(play.Results).Mode);
    }

    [Fact]
    public void The_game_learns_that_the_server_doesnt_know_the_player_who_is_being_saved()
    {
        const string notFound = "404";

        // A save that is refused with 404 ends with NotFound, whereas 409 leads to ERROR.
        Answer(Send(SaveUserData), "", error: notFound);

        Assert.Equal(NotFound, LastResult.Result);
    }

    /// <summary>The player founds or leaves the guild, or chooses its elite squad, while the game asks for the guild's data.</summary>
    [Theory]
    [InlineData(eServerAPIType.CreateGuild)]
    [InlineData(eServerAPIType.RequestLeaveGuild)]
    [InlineData(eServerAPIType.RequestSetGuildBattleEliteSquad)]
    public void Guild_data_that_a_change_has_outdated_are_requested_again(eServerAPIType change)
    {
        ServerPlay.SentRequest requestBeforeChange = Send(RequestGuildInfo, "{}");
        ServerPlay.SentRequest changingRequest = Send(change, "{}");

        Answer(changingRequest, "OK");
        // This answer arrives after the change was confirmed but belongs to a request sent before
        // it, so guild 9 may be outdated. The game must drop it and ask again, which makes the
        // repeated request the last one in the list.
        Answer(requestBeforeChange, oldGuild);
        ServerPlay.SentRequest repeatedRequest = play.Requests[^1];
        Answer(repeatedRequest, noGuild);

        // Three answers leave two results, since the dropped one isn't reported to the sender.
        Assert.Equal([change, RequestGuildInfo], play.Results.Select(result => result.Mode));
        Assert.Equal(0, Assert.IsType<UserGuildInfo>(LastResult.Data).guildNo);
    }

    /// <summary>The server may answer the later request before it makes the change.</summary>
    [Fact]
    public void Guild_data_are_also_requested_again_if_the_change_was_still_unanswered_at_the_request()
    {
        ServerPlay.SentRequest changingRequest = Send(eServerAPIType.RequestLeaveGuild, "{}");
        ServerPlay.SentRequest requestAfterChange = Send(RequestGuildInfo, "{}");

        Answer(changingRequest, "OK");
        // The request was sent after the change but before the change was confirmed, so the order
        // of sending doesn't prove that its answer is up to date.
        Answer(requestAfterChange, oldGuild);
        ServerPlay.SentRequest repeatedRequest = play.Requests[^1];
        Answer(repeatedRequest, noGuild);

        // Without a repetition, the last request would still be the one that was already answered.
        Assert.NotSame(requestAfterChange, repeatedRequest);
        Assert.Equal(0, Assert.IsType<UserGuildInfo>(LastResult.Data).guildNo);
    }

    [Fact]
    public void Data_that_are_requested_together_dont_outdate_each_other()
    {
        ServerPlay.SentRequest guild = Send(RequestGuildInfo, "{}");
        ServerPlay.SentRequest research = Send(RequestGuildResearchInfo, "{}");

        // Both requests only read, so neither makes the other's answer outdated, although they
        // overlap. Each answer is passed on in turn.
        Answer(guild, "{}".ToZip());
        Answer(research, "{}".ToZip());

        Assert.Equal([RequestGuildInfo, RequestGuildResearchInfo], play.Results.Select(result => result.Mode));
    }

    /// <summary>By the key, the server recognises that it has done this already.</summary>
    [Fact]
    public void A_player_who_tries_again_after_a_lost_answer_sends_the_same_key()
    {
        ServerPlay.SentRequest firstTry = Send(eServerAPIType.RequestLeaveGuild, "{}");
        LoseAnswer(firstTry);

        ServerPlay.SentRequest secondTry = Send(eServerAPIType.RequestLeaveGuild, "{}");

        Assert.Equal(firstTry.Key, secondTry.Key);
    }

    [Fact]
    public void After_an_answer_the_same_request_has_a_new_key()
    {
        ServerPlay.SentRequest answeredRequest = Send(eServerAPIType.RequestLeaveGuild, "{}");
        Answer(answeredRequest, "OK");

        // The answer has settled the first request. An equal one after it is a new wish, which the
        // server must not mistake for a repetition.
        ServerPlay.SentRequest newRequest = Send(eServerAPIType.RequestLeaveGuild, "{}");

        Assert.NotEqual(answeredRequest.Key, newRequest.Key);
    }

    [Fact]
    public void Saves_name_the_requests_whose_answers_are_missing()
    {
        ServerPlay.SentRequest request = Send(eServerAPIType.RequestLeaveGuild, "{}");
        LoseAnswer(request);
        string[]? keysAfterLoss = WWWManager.Instance.UnfinishedKeys;

        // This try bears the key of the lost one, so its answer settles both. The list of keys is
        // then null, not empty.
        Answer(Send(eServerAPIType.RequestLeaveGuild, "{}"), "OK");

        Assert.Equal([request.Key], keysAfterLoss!);
        Assert.Null(WWWManager.Instance.UnfinishedKeys);
    }

    [Theory]
    [InlineData(SendPvPWin)]
    [InlineData(SendGuildBattleWin)]
    public void A_victory_that_couldnt_be_reported_is_reported_once_more(eServerAPIType report)
    {
        ServerPlay.SentRequest firstReport = Send(report, PvPWin);
        LoseAnswer(firstReport);
        // The game repeats the report by itself as soon as the answer is lost, so the last request
        // is now the repetition. When that is lost too, the game gives up, and only then is the
        // sender told, once.
        ServerPlay.SentRequest secondReport = play.Requests[^1];
        LoseAnswer(secondReport);

        Assert.Equal([firstReport, secondReport], play.Requests);
        Assert.Equal(firstReport.Data, secondReport.Data);
        Assert.Equal(ERROR, Assert.Single(play.Results).Result);
    }

    [Theory]
    [InlineData(SendPvPWin)]
    [InlineData(SendGuildBattleWin)]
    public void Without_a_network_a_victory_is_reported_again_only_when_the_network_is_back(eServerAPIType report)
    {
        GameManager.HasGameBegun = true;
        ServerPlay.SentRequest firstReport = Send(report, PvPWin);
        // The network fails after the report was sent but before its answer is lost, so the
        // repetition that would normally follow at once must not be sent.
        play.Machine.IsOnline = false;
        LoseAnswer(firstReport);
        int reportsWithoutNetwork = play.Requests.Count;

        play.Machine.IsOnline = true;
        ServerPlay.SentRequest laterReport = Send(report, PvPWin);
        LoseAnswer(laterReport);

        Assert.Equal(1, reportsWithoutNetwork);
        // The three are the first report, the later one and its repetition. The loss without a
        // network doesn't use up the repetition of the later report.
        Assert.Equal(3, play.Requests.Count);    // The later report is repeated once.
    }

    [Fact]
    public void Without_a_network_the_player_is_told_at_once_and_nothing_is_sent()
    {
        GameManager.HasGameBegun = true;
        play.Machine.IsOnline = false;

        // Goes to play directly, because Send returns the request that was sent, and here there
        // must be none.
        play.SendRequest(GetPvPInfo);
        // A tenth of a second is far below the half minute allowed for an answer, so the failure
        // can't come from that limit.
        play.Step(seconds: 0.1f);

        Assert.Empty(play.Requests);
        Assert.Single(play.Results);
        AssertHasFailed(GetPvPInfo, "");
        Assert.Equal(Toast.GetMessage(eToastMessage.NeedToConnect), ShownMessage);
    }

    [Fact]
    public void A_server_on_the_same_computer_needs_no_network()
    {
        GameManager.HasGameBegun = true;
        play.Machine.IsOnline = false;
        // This address is what differs from the test above, where the same request isn't sent.
        DataManager.SwitchServer("https://127.0.0.1:5000", replacesEarlierAddress: true, hasServerFailed: false);

        play.SendRequest(GetPvPInfo);

        Assert.Single(play.Requests);
    }

    /// <summary>Checks what a sender was told last: that this request has failed, and why.</summary>
    void AssertHasFailed(eServerAPIType request, object reason)
    {
        // Fits only failures that end with ERROR, not NotFound. The reason is compared by value,
        // so an equal text is enough.
        Assert.Equal(request, LastResult.Mode);
        Assert.Equal(ERROR, LastResult.Result);
        Assert.Equal(reason, LastResult.Data);
    }

    /// <summary>
    /// Kinds that carry JSON get an empty object and the others no data, so each request has the
    /// form that its kind expects.
    /// </summary>
    ServerPlay.SentRequest Send(ServerCallKind kind) => Send(kind.ApiType, kind.Data == RequestData.WithJson ? "{}" : null);

    /// <summary>Whether the server answers with a record. To other requests, it may answer with any text.</summary>
    static bool ExpectsRecord(ServerCallKind kind)
    {
        try
        {
            // Tries the reader of this kind on a text that is neither Base64 nor JSON. A reader of
            // plain text returns it unchanged, which gives false. One that unpacks or parses
            // throws one of the two exceptions below, which counts as true; any other exception
            // goes on to the test and fails it.
            return kind.Read("Done.") is not "Done.";
        }
        catch (Exception exception) when (exception is FormatException or JsonException)
        {
            return true;
        }
    }
}
