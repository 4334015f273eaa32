using System.Net;
using System.Net.Sockets;
using Microsoft.Data.Sqlite;
using Vellicor.Game;
using Vellicor.LocalServer;

namespace Vellicor.Desktop;

public sealed class LocalServerHostTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("home").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>No other program, no other computer and no web page in a browser may send requests to the server.</summary>
    [Fact(DisableParallelization = true)]
    public async Task The_server_listens_on_no_port()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Other systems don't tell which program has opened a port.");
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        await using LocalGameServer server = await LocalGameServer.StartAsync(Path.Combine(folder, "World"));
        Assert.Equal([((IPEndPoint)listener.LocalEndpoint).Port], GetPortsOfThisProgram());
    }

    /// <summary>The ports on which this program listens.</summary>
    static int[] GetPortsOfThisProgram()
    {
        const string listening = "0A";
        string?[] openFiles = [.. new DirectoryInfo("/proc/self/fd").GetFiles().Select(file => file.LinkTarget)];
        return
        [
            .. from file in (string[])["/proc/self/net/tcp", "/proc/self/net/tcp6"]
               from line in File.ReadLines(file).Skip(1)
               let columns = line.Split(' ', StringSplitOptions.RemoveEmptyEntries)
               let address = columns[1]
               let state = columns[3]
               let socket = columns[9]
               where state == listening && openFiles.Contains($"socket:[{socket}]")
               select Convert.ToInt32(address.Split(':')[1], 16),
        ];
    }

    string WorldFolder => Path.Combine(folder, "World");

    string DatabaseFile => Path.Combine(Directory.CreateDirectory(WorldFolder).FullName, "world.db");

    // The title screen offers the player something else to do for each reason.

    [Fact]
    public void The_server_starts_with_a_new_world() => Assert.Equal(eServerTrouble.None, StartServer());

    [Fact]
    public void A_world_that_another_game_uses_is_in_use()
    {
        using var world = new World();
        using var otherGame = new LocalServerHost(world, WorldFolder);
        StartServer(world, otherGame);

        Assert.Equal(eServerTrouble.InUse, StartServer());
    }

    /// <summary>The player starts the game again while the last one, whose window is already closed, still copies the world.</summary>
    [Fact]
    public async Task A_world_that_a_closed_game_still_copies_opens_a_little_later()
    {
        var closedGame = new World();
        var server = new LocalServerHost(closedGame, WorldFolder);
        closedGame.SetService<IServerHost>(server);
        StartServer(closedGame, server);

        Task copying = CopyAndStop();
        eServerTrouble trouble = StartServer();
        await copying;

        Assert.Equal(eServerTrouble.None, trouble);

        async Task CopyAndStop()
        {
            await Task.Delay(TimeSpan.FromSeconds(0.5), TestContext.Current.CancellationToken);
            closedGame.Dispose();
        }
    }

    [Fact]
    public void A_file_without_a_world_is_damaged()
    {
        File.WriteAllText(DatabaseFile, "rubbish");

        Assert.Equal(eServerTrouble.Damaged, StartServer());
    }

    [Fact]
    public void A_world_of_a_later_version_is_newer()
    {
        CreateNewerDatabase(DatabaseFile);

        Assert.Equal(eServerTrouble.Newer, StartServer());
    }

    [Fact]
    public void A_file_in_place_of_the_folder_cant_be_opened()
    {
        File.WriteAllText(WorldFolder, "");

        Assert.Equal(eServerTrouble.FileCannotBeOpened, StartServer());
    }

    /// <summary>A killed game may leave its lock file on a disk that has become read-only.</summary>
    [Fact]
    public void A_lock_that_cant_be_opened_is_no_other_game()
    {
        using IDisposable lockFile = CreateLockThatCantBeOpened();

        Assert.Equal(eServerTrouble.FileCannotBeOpened, StartServer());
    }

    /// <summary>Starts the server and stops it again.</summary>
    /// <returns>What has kept it from starting.</returns>
    eServerTrouble StartServer()
    {
        using var world = new World();
        using var server = new LocalServerHost(world, WorldFolder);
        return StartServer(world, server);
    }

    eServerTrouble StartServer(World world, LocalServerHost server)
    {
        world.SetService<IMachine>(new Machine(new UserFolders(folder, folder)));
        ServerStart start = server.Start(beginAnew: false);
        bool hasEnded = SpinWait.SpinUntil(() =>
        {
            world.Step(0.01f);
            return start.IsDone;
        }, TimeSpan.FromMinutes(5));
        Assert.True(hasEnded);
        return start.Trouble;
    }

    /// <summary>Puts a socket in the place of the lock file, because no program can open it as a file.</summary>
    Socket CreateLockThatCantBeOpened()
    {
        Directory.CreateDirectory(WorldFolder);
        var socket = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
        socket.Bind(new UnixDomainSocketEndPoint(Path.Combine(WorldFolder, "world.lock")));
        return socket;
    }

    /// <summary>Creates a database with a version number that this version of the game doesn't know yet.</summary>
    static void CreateNewerDatabase(string file)
    {
        using var database = new SqliteConnection($"Data Source={file};Pooling=False");
        database.Open();
        using SqliteCommand setVersion = database.CreateCommand();
        setVersion.CommandText = "PRAGMA user_version = 1000";
        setVersion.ExecuteNonQuery();
    }
}
