/*
 * Plays the server check of WebServerManager by letting time pass and answering its requests by
 * hand. A ping goes out after about a minute; if it stays unanswered, the game requests a list of
 * servers, pings the usable ones and moves to one that answers. Each test starts from a new
 * ServerPlay, whose world must exist before the constructor sets the server and starts the check.
 */
namespace Vellicor.Game.Tests;

/// <summary>The game checks regularly whether its server still answers, and moves to another one if it doesn't.</summary>
public sealed class WatchdogTests : IDisposable
{
    const string OwnServer = "https://a.test:10099";
    const string PingOfOwnServer = $"{OwnServer}/Ping.htm";
    const string ListOfServers = "https://load.test/Server.aspx?mode=GetServerListInfo";

    readonly ServerPlay play = new();

    public WatchdogTests()
    {
        // ServerPlay has left the game at another address, while these tests expect the first ping
        // to go to this one.
        DataManager.SwitchServer(OwnServer, replacesEarlierAddress: true, hasServerFailed: true);
        WebServerManager.Instance.Init();
    }

    string LatestPage => play.Requests[^1].Page.ToString();

    public void Dispose() => play.Dispose();

    [Fact]
    public void A_new_server_is_checked_for_the_first_time_after_a_minute()
    {
        play.Step(seconds: 59f);
        // Counted at 59 seconds and asserted later; the next step reaches 61, so the two together
        // enclose the minute.
        int requestsBefore = play.Requests.Count;
        play.Step(seconds: 2f);

        Assert.Equal(0, requestsBefore);
        Assert.Equal(PingOfOwnServer, LatestPage);
    }

    [Fact]
    public void When_the_server_answers_the_game_looks_for_no_other()
    {
        play.Step(seconds: 61f);    // until the first check

        play.Answer("OK");
        // Longer than the 3.5 seconds after which LetServerBeSilent expects the list request, so a
        // search would show up here.
        play.Step(seconds: 5f);

        Assert.Equal(PingOfOwnServer, LatestPage);
    }

    [Fact]
    public void When_the_server_is_silent_the_game_asks_for_others_and_tries_those_with_a_secure_address()
    {
        LetServerBeSilent();
        string pageAfterSilence = LatestPage;
        int requestsBefore = play.Requests.Count;

        // Of these entries the game skips its own server, the one without https, the empty ones
        // and the one that is no address. The host aa.test stays, though it resembles a.test.
        play.Answer("https://a.test|https://aa.test|http://insecure.test|https://b.test||no address|");

        IEnumerable<string> triedPages = play.Requests[requestsBefore..].Select(request => request.Page.ToString());
        Assert.Equal(ListOfServers, pageAfterSilence);
        Assert.Equal(["https://aa.test:10080/Ping.htm", "https://b.test:10080/Ping.htm"], triedPages);
    }

    [Fact]
    public void The_game_moves_to_another_server_that_answers()
    {
        LetServerBeSilent();
        play.Answer("https://broken.test|https://healthy.test");

        // The pings go out in the order of the list, so the last but one belongs to broken.test
        // and the last to healthy.test.
        play.Answer("", error: "refused", request: play.Requests.Count - 2);
        play.Answer("OK", request: play.Requests.Count - 1);

        Assert.Equal("https://healthy.test:10099", DataManager.GameServerAddress);    // with the port of the player's main server
    }

    /// <summary>Waits for the first check, and then until the server has had enough time to answer.</summary>
    void LetServerBeSilent()
    {
        play.Step(seconds: 61f);
        // The ping stays open in Requests, and the list request becomes the newest, which is the
        // one that Answer without an index reaches.
        play.Step(seconds: 3.5f);
    }
}
