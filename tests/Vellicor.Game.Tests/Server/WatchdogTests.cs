namespace Vellicor.Game.Tests;

public class WatchdogTests
{
    [Fact]
    public void When_the_server_is_gone_the_game_moves_to_one_that_answers()
    {
        using var play = new ServerPlay();
        DataManager.SwitchServer("https://a.test:10099", replacesEarlierAddress: true, hasServerFailed: true);
        WebServerManager.Instance.Init();
        // The first check comes 60 seconds after the game has got a server's address.
        play.Step(59f);
        Assert.Empty(play.Requests);
        play.Step(2f);
        Assert.Equal("https://a.test:10099/Ping.htm", play.Requests[^1].Page.ToString());
        // The server doesn't answer, so the game requests the list of all servers.
        play.Step(3.5f);
        Assert.Equal("https://load.test/Server.aspx?mode=GetServerListInfo", play.Requests[^1].Page.ToString());

        // Only other servers with a valid and secure address are tried.
        play.Answer("https://a.test|https://aa.test|http://open.test|https://b.test||no address|");
        IEnumerable<string> triedPages = play.Requests[2..].Select(request => request.Page.ToString());
        Assert.Equal(["https://aa.test:10080/Ping.htm", "https://b.test:10080/Ping.htm"], triedPages);
        play.Answer("", error: "refused", request: 2);
        play.Answer("OK", request: 3);
        Assert.Equal("https://b.test:10099", DataManager.GameServerAddress);
    }
}
