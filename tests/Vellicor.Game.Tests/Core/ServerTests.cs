namespace Vellicor.Game.Tests;

public sealed class ServerTests : IDisposable
{
    readonly World world = new();

    public ServerTests()
    {
        GameOption.SetOptionValue(eOptionType.GameLanguage, 1);
        TimeManager.serverTime = "2024-03-31 09:00:00".ToDateTime();
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void Settings_of_an_account_name_its_main_server()
    {
        world.SetService<IMachine>(new HeadlessDesktop { Id = "X" });
        Assert.Equal(("Server0X", "Slot0X"), (Util.GetServerKey(), Util.GetSlotKey()));
        world.Settings.SetInt("MainServer", 3);
        Util.SaveAccountNickname("기사");
        Assert.Equal(("Server3X", "Slot3X", "기사"), (Util.GetServerKey(), Util.GetSlotKey(), world.Settings.GetText("MainServer3X_Nickname")));
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(2, 1)]
    [InlineData(15, 1)]
    [InlineData(16, 20)]
    [InlineData(19, 20)]
    [InlineData(20, 20)]
    [InlineData(99, 99)]
    public void Closed_servers_have_moved(int server, int moved) =>
        Assert.Equal((moved, server != moved, server == moved),
            (Util.GetSuccessorServer(server), Util.IsClosedMainServer(server), Util.CanCreateNewAccount(server)));

    [Theory]
    [InlineData("", "초보자 서버(30일 남음)")]
    [InlineData("2024-03-11 09:00:00", "초보자 서버(10일 남음)")]
    [InlineData("2024-03-01 10:30:00", "초보자 서버(1시간 남음)")]
    [InlineData("2024-02-01 10:30:00", "초보자 서버(0초 남음)")]
    public void Beginners_see_how_long_they_may_stay(string since, string name)
    {
        ServerAccountManager.Instance.createTimeOfAccountToPlay = since;
        Assert.Equal((name, "일반 서버"), (Util.GetServerName(1), Util.GetServerName(0)));
    }

    [Fact]
    public void Main_servers_have_names() =>
        Assert.Equal(["", "키프트", "스타인", "베스", ""], new[] { 0, 1, 20, 30, 31 }.Select(Util.GetMainServerName));
}
