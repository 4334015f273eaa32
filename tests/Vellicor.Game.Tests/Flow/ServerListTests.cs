/*
 * Checks how ServerList reads the server's text, how it sorts the entries, and which main server
 * it picks for new players and for accounts of closed servers. MainServer writes an entry,
 * WriteList joins entries with a bar, and Read parses them for a player without a last played
 * server. xUnit creates an object of this class for each test case, so each case has its own
 * headless game, which Dispose ends.
 */
namespace Vellicor.Game.Tests;

/// <summary>The list of main servers, which the server sends as a text. A main server is a world with its own players.</summary>
public sealed class ServerListTests : IDisposable
{
    /// <summary>Main servers 2 to 15 have been closed, and their players moved to server 1. Those of 16 to 19 moved to server 20.</summary>
    const int ClosedServer = 7, OtherClosedServer = 17;

    readonly Headless game = Headless.NewPlayer(seed: 1);

    public void Dispose() => game.Dispose();

    [Fact]
    public void New_main_servers_come_first_then_the_last_played_one_then_those_with_most_accounts()
    {
        // The entries ascend, so keeping their order can't pass. Server 24 has no accounts but was
        // played last, which puts it ahead of 23 with three accounts and 22 with one.
        string text = WriteList(MainServer(21), MainServer(22, accounts: 1), MainServer(23, accounts: 3), MainServer(24), MainServer(25, isNew: true));

        ServerList list = ServerList.Read(text, lastServer: 24);

        Assert.Equal([25, 24, 23, 22, 21], GetNumbers(list));
    }

    [Theory]
    [InlineData("what")]
    [InlineData("21,0,0")]    // the last number is missing
    public void A_main_server_that_cant_be_read_is_left_out(string unreadableEntry)
    {
        // The unreadable entry stands in the middle, to show that reading goes on after it.
        ServerList list = Read(MainServer(23), unreadableEntry, MainServer(24));

        Assert.Equal([23, 24], GetNumbers(list));
    }

    [Fact]
    public void New_players_are_sent_to_the_main_server_with_an_event()
    {
        // Server 20 is neither the first, the last nor the one with the highest number, so only
        // its event can decide.
        ServerList list = Read(MainServer(1), MainServer(20, hasEvent: true), MainServer(26));

        Assert.Equal(20, list.GetRecommendedServer());
    }

    [Fact]
    public void Without_an_event_new_players_are_sent_to_the_newest_main_server()
    {
        // The highest number counts as the newest. It stands in the middle, so the position can't
        // decide.
        ServerList list = Read(MainServer(1), MainServer(26), MainServer(20));

        Assert.Equal(26, list.GetRecommendedServer());
    }

    [Fact]
    public void New_players_are_never_sent_to_a_closed_main_server()
    {
        // The event would make this server the first choice if it were open. With no other server
        // left, the result is -1.
        ServerList onlyClosedServer = Read(MainServer(ClosedServer, hasEvent: true));
        ServerList withOpenServer = Read(MainServer(ClosedServer, hasEvent: true), MainServer(1));

        Assert.Equal(-1, onlyClosedServer.GetRecommendedServer());
        Assert.Equal(1, withOpenServer.GetRecommendedServer());
    }

    [Fact]
    public void Players_of_a_closed_main_server_find_their_accounts_on_the_one_to_which_they_were_moved()
    {
        ServerList list = Read(MainServer(1), MainServer(20), MainServer(22));

        Assert.Equal(1, list.FindServerAfterMove(ClosedServer));
        Assert.Equal(20, list.FindServerAfterMove(OtherClosedServer));
        Assert.Equal(22, list.FindServerAfterMove(22));    // is still open
    }

    [Fact]
    public void If_the_list_lacks_the_main_server_to_which_accounts_were_moved_they_cant_be_found()
    {
        // Server 7 was moved to server 1, which is absent here. The open server 22 mustn't take
        // its place.
        ServerList list = Read(MainServer(22));

        Assert.Equal(-1, list.FindServerAfterMove(ClosedServer));
    }

    [Fact]
    public void During_a_maintenance_the_server_sends_its_end_in_place_of_a_list()
    {
        // The end of the maintenance follows the @. The entry before it is readable, yet the list
        // must stay empty.
        ServerList list = Read(MainServer(1) + "@2026-01-05 12:00:00");

        Assert.True(list.IsMaintenance);
        Assert.Equal("2026-01-05 12:00:00", list.MaintenanceEnd);
        Assert.Empty(list.Servers);
    }

    /// <summary>Writes a main server as the server does it.</summary>
    /// <param name="accounts">How many accounts the player has there.</param>
    internal static string MainServer(int number, bool isNew = false, bool hasEvent = false, int accounts = 0) =>
        $"{number},{(isNew ? 1 : 0)},{(hasEvent ? 1 : 0)},{accounts}";

    internal static string WriteList(params string[] servers) => string.Join('|', servers);

    /// <summary>
    /// No main server has the number -1, so none is preferred as the last played one.
    /// </summary>
    static ServerList Read(params string[] servers) => ServerList.Read(WriteList(servers), lastServer: -1);

    static IEnumerable<int> GetNumbers(ServerList list) => list.Servers.Select(server => server.serverIndex);
}
