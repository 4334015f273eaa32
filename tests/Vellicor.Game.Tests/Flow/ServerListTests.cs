using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class ServerListTests
{
    [Theory]
    //          the list                               last   order of the servers
    [InlineData("1,0,0,2|20,1,1,0",                      -1,  "20 1")]         // new ones first
    [InlineData("24,0,0,0|21,0,0,1|22,0,0,3|23,0,0,0",   23,  "23 22 21 24")]  // the last one, then more accounts
    [InlineData("24,0,0,0|what|21,0,0|23,0,0,0",         -1,  "23 24")]        // entries that can't be read are left out
    [InlineData("",                                      -1,  "")]
    public void Servers_are_listed_in_the_order_of_their_use(string text, int last, string order)
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        Assert.Equal(order, string.Join(' ', ServerList.Read(text, last).Servers.Select(server => server.serverIndex)));
    }

    [Theory]
    [InlineData("1,0,0,0|20,1,1,0",  20)]    // the event server
    [InlineData("7,0,1,0|21,0,0,0",  21)]    // an event server that takes no new accounts is none to begin on
    [InlineData("1,0,0,0|26,0,0,0",  26)]    // the newest
    [InlineData("5,0,0,0",           -1)]
    [InlineData("",                  -1)]
    public void A_new_player_begins_where_new_accounts_are_taken(string text, int server)
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        Assert.Equal(server, ServerList.Read(text, lastServer: -1).GetRecommendServer());
    }

    [Theory]
    [InlineData(5,  1)]     // its players have moved
    [InlineData(17, -1)]    // they moved to 20, which isn't there
    [InlineData(22, 22)]
    [InlineData(-1, -1)]
    public void Accounts_are_looked_for_where_they_have_moved(int known, int server)
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        Assert.Equal(server, ServerList.Read("1,0,0,0|22,0,0,1", lastServer: -1).FindPresentServer(known));
    }

    [Fact]
    public void Maintenance_comes_before_all_else()
    {
        ServerList list = ServerList.Read("1,0,0,0#2026-03-01 00:00:00@2026-01-05 12:00:00", lastServer: -1);
        Assert.True(list.IsMaintenance);
        Assert.Equal("2026-01-05 12:00:00", list.MaintenanceEnd);
        Assert.Empty(list.Servers);
    }
}
