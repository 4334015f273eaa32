namespace Vellicor.Game.Tests;

/// <summary>What the server grants or does for a price counts once, for the one who asked, and never after he was told that it failed.</summary>
public sealed class ClaimTests : IDisposable
{
    const long Jewels = 5000;

    static readonly string guild = new RequestCreateGuildClass { guildName = "LanternOak" }.ToJson();

    readonly ServerPlay play = new();

    static UserSaveData Player => DataManager.Instance.userData.userSaveData;
    static long Left => DataManager.Instance.GetAssetAmount(eAssetType.Jewel);

    public ClaimTests() => DataManager.Instance.UpdateAsset(eAssetType.Jewel, Jewels - Left);

    [Theory]
    [InlineData(false, Jewels - CommonDefinition.GUILD_CREATE_AMOUNT)]
    [InlineData(true, Jewels)]
    public void A_deed_that_is_asked_for_twice_is_paid_once_and_never_after_it_was_given_up(bool isGivenUp, long left)
    {
        play.SendRequest(eServerAPIType.CreateGuild, guild);
        WWWManager.Instance.SendOpenClaims();
        Assert.Equal(2, play.Requests.Count);
        if (isGivenUp)
            WWWManager.Instance.Claims.Abandon(eServerAPIType.CreateGuild);
        play.Answer("OK", request: 0);
        play.Answer("OK", request: 1);
        Assert.Equal(left, Left);
    }

    /// <summary>The game has asked again by itself, has paid and saved. The answer that the player waits for gets lost, or says no.</summary>
    [Theory]
    [InlineData("<html>", null)]
    [InlineData("This was given, and saved.", "409")]
    public void What_another_request_has_brought_counts_for_the_one_who_waits(string text, string? error)
    {
        play.SendRequest(eServerAPIType.CreateGuild, guild);
        WWWManager.Instance.SendOpenClaims();
        play.Answer("OK", request: 1);
        play.Answer(text, error, request: 0);
        Assert.Equal((eServerAPIType.CreateGuild, eServerResult.OK, "OK"), Assert.Single(play.Results));
        Assert.Equal(Jewels - CommonDefinition.GUILD_CREATE_AMOUNT, Left);
    }

    [Fact]
    public void A_lost_answer_is_fetched_by_the_account_that_asked()
    {
        const int other = 78;
        int own = Player.no;
        play.SendRequest(eServerAPIType.RequestCheckCanGetGift);
        play.Answer("<html>");
        Player.no = other;
        WWWManager.Instance.SendOpenClaims();
        Assert.Single(play.Requests);
        Player.no = own;
        WWWManager.Instance.SendOpenClaims();
        Assert.Equal(2, play.Requests.Count);
    }

    /// <summary>The player waits for half a minute. After that the game asks by itself, twice a minute.</summary>
    [Fact]
    public void A_line_that_breaks_again_and_again_is_asked_less_and_less_often()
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
