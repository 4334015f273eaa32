/*
 * Starts servers on four kinds of place and checks the trouble that each one reports: a usable
 * folder, the same folder while it is in use, a folder with a damaged database, and a file instead
 * of a folder. StartIn disposes its server as soon as the result is known.
 */
using Vellicor.Game;

namespace Vellicor.Desktop;

public sealed class HomeServerTests
{
    /// <summary>The title waits for the server, and says what it can do when there is none.</summary>
    [Fact]
    public void Whatever_keeps_the_players_world_closed_is_told()
    {
        string folder = Directory.CreateTempSubdirectory("home").FullName, damaged = Path.Combine(folder, "damaged"), file = Path.Combine(folder, "file");
        Directory.CreateDirectory(damaged);
        File.WriteAllText(Path.Combine(damaged, "world.db"), "rubbish");
        File.WriteAllText(file, "");
        using var world = new World();
        world.Provide<IMachine>(new Machine(new UserFolders(folder, folder)));
        // This server stays open during the other starts, because the second one is only refused
        // while the folder is taken.
        using (var running = new HomeServer(world, folder))
        {
            Assert.Equal(eServerTrouble.None, Start(running));
            Assert.Equal(eServerTrouble.InUse, StartIn(folder));
            Assert.Equal(eServerTrouble.Damaged, StartIn(damaged));
            Assert.Equal(eServerTrouble.Closed, StartIn(file));
        }
        Directory.Delete(folder, recursive: true);

        eServerTrouble StartIn(string place)
        {
            using var server = new HomeServer(world, place);
            return Start(server);
        }

        eServerTrouble Start(HomeServer server)
        {
            ServerStart start = server.Start(beginAnew: false);
            // A start that isn't done after 30 seconds fails the test instead of blocking it.
            Assert.True(SpinWait.SpinUntil(() =>
            {
                world.Step(0.01f);
                return start.IsDone;
            }, TimeSpan.FromSeconds(30)));
            return start.Trouble;
        }
    }
}
