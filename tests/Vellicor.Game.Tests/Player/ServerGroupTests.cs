/*
 * Checks that main servers fall into groups of five, such as 6 to 10 in group 2, and that server 0
 * counts among the first.
 */
namespace Vellicor.Game.Tests;

public class ServerGroupTests
{
    [Theory]
    [InlineData(0, 1)]
    [InlineData(5, 1)]
    [InlineData(6, 2)]
    [InlineData(15, 3)]
    [InlineData(16, 4)]
    [InlineData(20, 4)]
    [InlineData(21, 5)]
    public void Tables_go_by_groups_of_main_servers(int mainServer, int group)
    {
        using var world = new World();
        world.Settings.SetInt("MainServer", mainServer);
        // Takes over the setting written above, so it must run before the group is read.
        DataManager.SetMainServer();
        Assert.Equal(group, DataManager.GetServerGroup());
    }
}
