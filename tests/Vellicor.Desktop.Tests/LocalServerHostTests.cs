using System.Net.Sockets;
using Microsoft.Data.Sqlite;
using Vellicor.Game;
using Vellicor.LocalServer;

namespace Vellicor.Desktop;

public sealed class LocalServerHostTests
{
    /// <summary>Variables and files of other web servers: they would open it to the network, or keep it from starting.</summary>
    [Fact(DisableParallelization = true)]
    public async Task The_server_obeys_no_settings_but_its_own()
    {
        string folder = Directory.CreateTempSubdirectory("home").FullName, before = Environment.CurrentDirectory;
        File.WriteAllText(Path.Combine(folder, "appsettings.json"), "{ rubbish");
        try
        {
            Environment.CurrentDirectory = folder;
            Environment.SetEnvironmentVariable("Kestrel__Endpoints__Open__Url", "http://0.0.0.0:0");
            await using LocalGameServer server = await LocalGameServer.StartAsync(Path.Combine(folder, "World"));
            Assert.True(new Uri(server.Address).IsLoopback);
        }
        finally
        {
            Environment.SetEnvironmentVariable("Kestrel__Endpoints__Open__Url", null);
            Environment.CurrentDirectory = before;
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>The title waits for the server, and says what it can do when there is none.</summary>
    [Fact]
    public void Whatever_keeps_the_players_world_closed_is_told()
    {
        string folder = Directory.CreateTempSubdirectory("home").FullName, damaged = Path.Combine(folder, "damaged"), file = Path.Combine(folder, "file"), newer = Path.Combine(folder, "newer");
        Directory.CreateDirectory(damaged);
        File.WriteAllText(Path.Combine(damaged, "world.db"), "rubbish");
        File.WriteAllText(file, "");
        Directory.CreateDirectory(newer);
        using (var later = new SqliteConnection($"Data Source={newer}/world.db;Pooling=False"))
        {
            later.Open();
            using SqliteCommand version = later.CreateCommand();
            version.CommandText = "PRAGMA user_version = 1000";
            version.ExecuteNonQuery();
        }
        using var world = new World();
        world.SetService<IMachine>(new Machine(new UserFolders(folder, folder)));
        using (var running = new LocalServerHost(world, folder))
        {
            Assert.Equal(eServerTrouble.None, Start(running));
            Assert.Equal(eServerTrouble.InUse, StartIn(folder));
            Assert.Equal(eServerTrouble.Damaged, StartIn(damaged));
            Assert.Equal(eServerTrouble.Closed, StartIn(file));
            Assert.Equal(eServerTrouble.Newer, StartIn(newer));
        }
        // What a killed game has left can't be opened either on a disk that takes no writing.
        using (var closed = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified))
        {
            closed.Bind(new UnixDomainSocketEndPoint(Path.Combine(damaged, "world.lock")));
            Assert.Equal(eServerTrouble.Closed, StartIn(damaged));
        }
        Directory.Delete(folder, recursive: true);

        eServerTrouble StartIn(string place)
        {
            using var server = new LocalServerHost(world, place);
            return Start(server);
        }

        eServerTrouble Start(LocalServerHost server)
        {
            ServerStart start = server.Start(beginAnew: false);
            Assert.True(SpinWait.SpinUntil(() =>
            {
                world.Step(0.01f);
                return start.IsDone;
            }, TimeSpan.FromSeconds(30)));
            return start.Trouble;
        }
    }
}
