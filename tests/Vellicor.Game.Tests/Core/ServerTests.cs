namespace Vellicor.Game.Tests;

/// <summary>Tests the main servers, each of which is a world with its own players, and how the settings remember the accounts there.</summary>
public sealed class ServerTests : IDisposable
{
    /// <summary>The numbers of the two kinds of servers within a main server.</summary>
    const int UsualServer = 0, ServerForBeginners = 1;

    readonly World world = new();

    public ServerTests()
    {
        GameOption.SetOptionValue(eOptionType.GameLanguage, 1);
        TimeManager.serverTime = "2024-03-31 09:00:00".ToDateTime();
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void The_settings_remember_another_name_of_the_player_for_each_main_server()
    {
        world.Settings.SetInt("MainServer", 3);
        Util.SaveAccountNickname("Sandra");
        world.Settings.SetInt("MainServer", 20);
        Util.SaveAccountNickname("Rio");

        world.Settings.SetInt("MainServer", 3);

        Assert.Equal("Sandra", Util.GetAccountNickname());
    }

    /// <summary>Saved settings contain these keys, so they must stay as they are.</summary>
    [Fact]
    public void The_keys_of_an_account_in_the_settings_contain_its_main_server_and_the_computer()
    {
        world.SetService<IMachine>(new HeadlessDesktop { Id = "X" });
        world.Settings.SetInt("MainServer", 3);

        Util.SaveAccountNickname("Sandra");

        Assert.Equal("Server3X", Util.GetServerKey());
        Assert.Equal("Slot3X", Util.GetSlotKey());
        Assert.Equal("Sandra", world.Settings.GetText("MainServer3X_Nickname"));
    }

    [Theory]
    //          main server  where its players are now
    [InlineData(2,           1)]
    [InlineData(15,          1)]
    [InlineData(16,          20)]
    [InlineData(19,          20)]
    public void The_players_of_a_closed_main_server_have_moved_to_another_one(int mainServer, int newMainServer)
    {
        Assert.Equal(newMainServer, Util.GetSuccessorServer(mainServer));
        Assert.True(Util.IsClosedMainServer(mainServer));
        Assert.False(Util.CanCreateNewAccount(mainServer));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(20)]
    [InlineData(99)]
    public void An_open_main_server_keeps_its_players_and_accepts_new_ones(int mainServer)
    {
        Assert.Equal(mainServer, Util.GetSuccessorServer(mainServer));
        Assert.False(Util.IsClosedMainServer(mainServer));
        Assert.True(Util.CanCreateNewAccount(mainServer));
    }

    /// <summary>A player may stay on the server for beginners for 30 days. It is March 31 now.</summary>
    [Theory]
    //          account created        remaining time
    [InlineData("",                    "30일")]     // 30 days: the account is created now
    [InlineData("2024-03-11 09:00:00", "10일")]     // 10 days
    [InlineData("2024-03-01 10:30:00", "1시간")]    // 1 hour
    [InlineData("2024-02-01 10:30:00", "0초")]      // 0 seconds
    public void The_name_of_the_server_for_beginners_says_how_long_the_player_may_stay(string creationTime, string remainingTime)
    {
        ServerAccountManager.Instance.createTimeOfAccountToPlay = creationTime;

        Assert.Contains($"({remainingTime} ", Util.GetServerName(ServerForBeginners));
        Assert.DoesNotContain(remainingTime, Util.GetServerName(UsualServer));
    }

    [Fact]
    public void Each_of_the_30_main_servers_has_a_name_of_its_own()
    {
        string[] names = [.. Enumerable.Range(1, 30).Select(Util.GetMainServerName)];

        Assert.Distinct(names);
        Assert.DoesNotContain("", names);
    }
}
