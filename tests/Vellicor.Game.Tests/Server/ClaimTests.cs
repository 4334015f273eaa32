namespace Vellicor.Game.Tests;

/// <summary>
/// Requests with which the server gives something or does something for a price. They are repeated until an answer arrives. Each must take effect once, for
/// the account that has sent it, and never after the player was told that it has failed.
/// </summary>
public sealed class ClaimTests : RequestPlay
{
    const long JewelsBefore = 5000;
    const long JewelsAfterGuild = JewelsBefore - CommonDefinition.GUILD_CREATE_AMOUNT;

    static readonly string guildData = new RequestCreateGuildClass { guildName = "LanternOak" }.ToJson();
    static readonly string otherGuildData = new RequestCreateGuildClass { guildName = "WillowGate" }.ToJson();

    public ClaimTests() => Own(eAssetType.Jewel, JewelsBefore);

    static UserSaveData Player => DataManager.Instance.userData.userSaveData;
    static long Jewels => CountOwned(eAssetType.Jewel);

    [Fact]
    public void A_guild_is_paid_once_when_its_request_was_repeated_and_both_are_answered()
    {
        ServerPlay.SentRequest request = Send(eServerAPIType.CreateGuild, guildData);
        ServerPlay.SentRequest repetition = RepeatUnansweredRequest();

        Answer(request, "OK");
        Answer(repetition, "OK");

        Assert.Equal(JewelsAfterGuild, Jewels);
    }

    [Fact]
    public void A_guild_isnt_paid_any_more_after_the_player_was_told_that_its_founding_has_failed()
    {
        ServerPlay.SentRequest request = Send(eServerAPIType.CreateGuild, guildData);
        WWWManager.Instance.Claims.Abandon(eServerAPIType.CreateGuild);

        Answer(request, "OK");

        Assert.Equal(JewelsBefore, Jewels);
    }

    /// <summary>The game has repeated the request by itself, and the player still waits for the answer to the original one.</summary>
    [Theory]
    //          late answer                   HTTP error
    [InlineData(WebPage,                      null)]
    [InlineData("This was given, and saved.", "409")]
    public void When_the_repetition_was_answered_a_bad_answer_to_the_original_request_doesnt_matter(string lateAnswer, string? error)
    {
        ServerPlay.SentRequest request = Send(eServerAPIType.CreateGuild, guildData);
        ServerPlay.SentRequest repetition = RepeatUnansweredRequest();

        Answer(repetition, "OK");
        Answer(request, lateAnswer, error);

        Assert.Equal(eServerResult.OK, Assert.Single(play.Results).Result);
        Assert.Equal(JewelsAfterGuild, Jewels);
    }

    /// <summary>
    /// Other game servers may confirm a request with any text, also with an empty one. They don't recognise repeated requests either, so a repetition would found
    /// another guild.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("Done.")]
    public void Any_text_confirms_a_request_so_that_it_isnt_repeated(string answer)
    {
        Answer(Send(eServerAPIType.CreateGuild, guildData), answer);

        play.Step(seconds: 60f);

        Assert.Equal(1, play.CountRequests(eServerAPIType.CreateGuild));
        Assert.Equal(JewelsAfterGuild, Jewels);
    }

    /// <summary>By the key, the server recognises that it has founded this guild already.</summary>
    [Fact]
    public void Only_the_repetition_of_an_unanswered_request_has_the_same_key()
    {
        ServerPlay.SentRequest request = Send(eServerAPIType.CreateGuild, guildData);
        ServerPlay.SentRequest sameRequest = Send(eServerAPIType.CreateGuild, guildData);
        ServerPlay.SentRequest requestForOtherGuild = Send(eServerAPIType.CreateGuild, otherGuildData);

        Assert.Equal(request.Key, sameRequest.Key);
        Assert.NotEqual(request.Key, requestForOtherGuild.Key);
    }

    /// <summary>The power may fail right after the request. Only the key on the disk then brings what the player has paid for.</summary>
    [Fact]
    public void A_request_is_written_to_the_disk_before_it_is_sent()
    {
        using var playWithFile = new ServerPlay(hasSettingsFile: true);

        playWithFile.SendRequest(eServerAPIType.CreateGuild, guildData);

        string keyOfRequest = playWithFile.Requests.Single().Key!;
        Assert.Contains(keyOfRequest, playWithFile.ReadSettingsFile(), StringComparison.Ordinal);
    }

    /// <summary>If the game ended before the save, it would send the stored request again at its next start, and the server would repeat its answer.</summary>
    [Fact]
    public void What_the_server_has_granted_is_saved_at_once_and_remembered_until_then()
    {
        DataManager.Instance.userData.loadingState = eLoadingDataResult.Done;
        GameManager.HasGameBegun = true;
        ServerPlay.SentRequest request = Send(eServerAPIType.CreateGuild, guildData);

        Answer(request, "OK");
        play.Answer(eServerAPIType.JustCheckConnect, "OK");    // Each save begins with this request.
        bool isRememberedBeforeSave = play.HasSettingWith(request.Key!);
        play.Answer(eServerAPIType.SaveUserData, "OK");

        Assert.True(isRememberedBeforeSave);
        Assert.False(play.HasSettingWith(request.Key!));
    }

    [Fact]
    public void Only_the_account_that_has_sent_a_request_repeats_it()
    {
        int ownAccount = Player.no;
        LoseAnswer(Send(eServerAPIType.RequestCheckCanGetGift));

        Player.no = ownAccount + 1;
        WWWManager.Instance.SendOpenClaims();
        int requestsWithOtherAccount = play.Requests.Count;
        Player.no = ownAccount;
        WWWManager.Instance.SendOpenClaims();

        Assert.Equal(1, requestsWithOtherAccount);
        Assert.Equal(2, play.Requests.Count);
    }

    /// <summary>At first, the game tries again after one second, and each time it waits twice as long. After half a minute, it tries again twice a minute.</summary>
    [Fact]
    public void A_request_that_fails_again_and_again_is_repeated_less_and_less_often()
    {
        Send(eServerAPIType.RequestCheckCanGetGift);

        int repetitionsInFirstHalfMinute = CountRequestsWhileLineIsDead(seconds: 30);
        int repetitionsInNextTwoMinutes = CountRequestsWhileLineIsDead(seconds: 120);

        Assert.Equal(4, repetitionsInFirstHalfMinute);    // after one second, and then two, four and eight seconds later
        Assert.InRange(repetitionsInNextTwoMinutes, 3, 4);
    }

    int CountRequestsWhileLineIsDead(int seconds)
    {
        int requestsBefore = play.Requests.Count;
        for (int second = 0; second < seconds; second++)
        {
            play.Requests[^1].Call.Complete("The line is dead.", "", isLost: true);
            play.Step(seconds: 1f);
        }
        return play.Requests.Count - requestsBefore;
    }

    /// <summary>Lets the game repeat the request that hasn't been answered yet.</summary>
    ServerPlay.SentRequest RepeatUnansweredRequest()
    {
        int requestsBefore = play.Requests.Count;
        WWWManager.Instance.SendOpenClaims();
        Assert.Equal(requestsBefore + 1, play.Requests.Count);
        return play.Requests[^1];
    }
}
