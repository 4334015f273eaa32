namespace Vellicor.Game.Tests;

/// <summary>
/// Requests with which the server gives something or does something for a price. They are repeated until an answer arrives. Each must take effect once, for
/// the account that has sent it, and never after the player was told that it has failed.
/// </summary>
public sealed class ClaimTests : IDisposable
{
    const long JewelsBefore = 5000;
    const long JewelsAfterGuild = JewelsBefore - CommonDefinition.GUILD_CREATE_AMOUNT;

    static readonly string guildData = new RequestCreateGuildClass { guildName = "LanternOak" }.ToJson();

    readonly ServerPlay play = new();

    public ClaimTests() => DataManager.Instance.UpdateAsset(eAssetType.Jewel, JewelsBefore - Jewels);

    static UserSaveData Player => DataManager.Instance.userData.userSaveData;
    static long Jewels => CountOwned(eAssetType.Jewel);

    [Theory]
    [InlineData(false, JewelsAfterGuild)]
    [InlineData(true, JewelsBefore)]
    public void A_repeated_request_is_paid_once_and_never_after_it_was_given_up(bool isGivenUp, long expectedJewels)
    {
        play.SendRequest(eServerAPIType.CreateGuild, guildData);
        WWWManager.Instance.SendOpenClaims();
        Assert.Equal(2, play.Requests.Count);
        if (isGivenUp)
            WWWManager.Instance.Claims.Abandon(eServerAPIType.CreateGuild);
        play.Answer("OK", request: 0);
        play.Answer("OK", request: 1);
        Assert.Equal(expectedJewels, Jewels);
    }

    /// <summary>
    /// The game has repeated the request by itself, and the repetition was answered first. After that, the answer to the original request is lost or a
    /// refusal. The player must still be told that the guild was founded.
    /// </summary>
    [Theory]
    [InlineData("<html>", null)]
    [InlineData("This was given, and saved.", "409")]
    public void The_answer_to_a_repetition_counts_for_the_original_request(string text, string? error)
    {
        play.SendRequest(eServerAPIType.CreateGuild, guildData);
        WWWManager.Instance.SendOpenClaims();
        play.Answer("OK", request: 1);
        play.Answer(text, error, request: 0);
        Assert.Equal((eServerAPIType.CreateGuild, eServerResult.OK, "OK"), Assert.Single(play.Results));
        Assert.Equal(JewelsAfterGuild, Jewels);
    }

    /// <summary>
    /// Other game servers may confirm a request with any text, also with an empty one. They don't recognise repeated requests either, so a repetition would found
    /// another guild.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("Done.")]
    public void Any_text_confirms_a_request(string text)
    {
        play.SendRequest(eServerAPIType.CreateGuild, guildData);
        play.Answer(text);
        play.Step(seconds: 60f);
        Assert.Equal(1, play.CountRequests(eServerAPIType.CreateGuild));
        Assert.Equal(JewelsAfterGuild, Jewels);
    }

    [Fact]
    public void Only_a_repetition_has_the_key_of_an_unanswered_request()
    {
        string otherGuild = new RequestCreateGuildClass { guildName = "WillowGate" }.ToJson();
        foreach (string data in (string[])[guildData, guildData, otherGuild])
            play.SendRequest(eServerAPIType.CreateGuild, data);
        Assert.Equal(play.Requests[0].Key, play.Requests[1].Key);
        Assert.NotEqual(play.Requests[0].Key, play.Requests[2].Key);
    }

    /// <summary>The power may fail right after the request. Only the key on the disk then brings what the player has paid for.</summary>
    [Fact]
    public void A_request_is_written_to_the_disk_before_it_is_sent()
    {
        using var playWithFile = new ServerPlay(hasSettingsFile: true);
        playWithFile.SendRequest(eServerAPIType.CreateGuild, guildData);
        Assert.Contains(playWithFile.Requests[0].Key!, playWithFile.ReadSettingsFile(), StringComparison.Ordinal);
    }

    /// <summary>If the game ended before the save, it would send the stored request again at its next start, and the server would repeat its answer.</summary>
    [Fact]
    public void What_the_server_has_granted_is_saved_at_once_and_remembered_until_then()
    {
        DataManager.Instance.userData.loadingState = eLoadingDataResult.Done;
        GameManager.HasGameBegun = true;
        play.SendRequest(eServerAPIType.CreateGuild, guildData);
        play.Answer("OK");
        Assert.True(IsRequestStored());
        play.Answer(eServerAPIType.JustCheckConnect, "OK");    // Each save begins with this request.
        Assert.True(IsRequestStored());
        play.Answer(eServerAPIType.SaveUserData, "OK");
        Assert.False(IsRequestStored());

        bool IsRequestStored() => play.HasSettingWith(play.Requests[0].Key!);
    }

    [Fact]
    public void Only_the_account_that_has_sent_a_request_repeats_it()
    {
        const int otherAccount = 78;
        int sendingAccount = Player.no;
        play.SendRequest(eServerAPIType.RequestCheckCanGetGift);
        play.Answer("<html>");
        Player.no = otherAccount;
        WWWManager.Instance.SendOpenClaims();
        Assert.Single(play.Requests);
        Player.no = sendingAccount;
        WWWManager.Instance.SendOpenClaims();
        Assert.Equal(2, play.Requests.Count);
    }

    /// <summary>While the player waits, the request is repeated for half a minute. After that, the game repeats it by itself twice a minute.</summary>
    [Fact]
    public void A_request_that_fails_again_and_again_is_repeated_less_and_less_often()
    {
        play.SendRequest(eServerAPIType.RequestCheckCanGetGift);
        for (int second = 0; second < 120; second++)
        {
            play.Requests[^1].Call.Complete("The line is dead.", "", isLost: true);
            play.Step(1f);
        }
        Assert.InRange(play.Requests.Count, 6, 8);
    }

    public void Dispose() => play.Dispose();
}
