namespace Vellicor.Game.Tests;

public class ServerListTests
{
    [Theory]
    //          the server's answer                  last   expected order
    //                                               server of the servers
    [InlineData("1,0,0,2|20,1,1,0",                      -1,  "20 1")]         // new servers first
    [InlineData("24,0,0,0|21,0,0,1|22,0,0,3|23,0,0,0",   23,  "23 22 21 24")]  // the last server first, then those where the player has the most accounts
    [InlineData("24,0,0,0|what|21,0,0|23,0,0,0",         -1,  "23 24")]        // unreadable entries are left out
    [InlineData("",                                      -1,  "")]
    public void Servers_are_listed_in_the_order_of_their_use(string text, int lastServer, string expectedOrder)
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        Assert.Equal(expectedOrder, string.Join(' ', ServerList.Read(text, lastServer).Servers.Select(server => server.serverIndex)));
    }

    [Theory]
    [InlineData("1,0,0,0|20,1,1,0",  20)]    // the event server
    [InlineData("7,0,1,0|21,0,0,0",  21)]    // the event server takes no new accounts
    [InlineData("1,0,0,0|26,0,0,0",  26)]    // the newest server
    [InlineData("5,0,0,0",           -1)]
    [InlineData("",                  -1)]
    public void A_new_player_begins_where_new_accounts_are_taken(string text, int expectedServer)
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        Assert.Equal(expectedServer, ServerList.Read(text, lastServer: -1).GetRecommendedServer());
    }

    /// <summary>The game remembers a server that may have been closed. Its players were moved to another one.</summary>
    [Theory]
    [InlineData(5,  1)]     // the players were moved to server 1
    [InlineData(17, -1)]    // the players were moved to server 20, which isn't in the list
    [InlineData(22, 22)]
    [InlineData(-1, -1)]
    public void Accounts_are_looked_for_where_they_have_moved(int rememberedServer, int expectedServer)
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        Assert.Equal(expectedServer, ServerList.Read("1,0,0,0|22,0,0,1", lastServer: -1).FindServerAfterMove(rememberedServer));
    }

    [Fact]
    public void During_maintenance_the_list_only_has_its_end()
    {
        ServerList list = ServerList.Read("1,0,0,0#2026-03-01 00:00:00@2026-01-05 12:00:00", lastServer: -1);
        Assert.True(list.IsMaintenance);
        Assert.Equal("2026-01-05 12:00:00", list.MaintenanceEnd);
        Assert.Empty(list.Servers);
    }
}
