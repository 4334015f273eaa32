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

    /// <summary>Otherwise other programs, other computers or web pages in a browser could send requests to the server.</summary>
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

    /// <summary>The title screen waits for the server, and offers the player something else to do for each reason.</summary>
    [Fact]
    public void The_reason_is_reported_if_the_server_can_not_start()
    {
        string damagedFolder = Path.Combine(folder, "damaged");
        Directory.CreateDirectory(damagedFolder);
        File.WriteAllText(Path.Combine(damagedFolder, "world.db"), "rubbish");

        string fileInsteadOfFolder = Path.Combine(folder, "file");
        File.WriteAllText(fileInsteadOfFolder, "");

        string folderOfNewerVersion = Path.Combine(folder, "newer");
        Directory.CreateDirectory(folderOfNewerVersion);
        CreateNewerDatabase(Path.Combine(folderOfNewerVersion, "world.db"));

        using var world = new World();
        world.SetService<IMachine>(new Machine(new UserFolders(folder, folder)));
        using (var runningServer = new LocalServerHost(world, folder))
        {
            Assert.Equal(eServerTrouble.None, Start(runningServer));
            Assert.Equal(eServerTrouble.InUse, StartIn(folder));
            Assert.Equal(eServerTrouble.Damaged, StartIn(damagedFolder));
            Assert.Equal(eServerTrouble.FileCannotBeOpened, StartIn(fileInsteadOfFolder));
            Assert.Equal(eServerTrouble.Newer, StartIn(folderOfNewerVersion));
        }

        // A lock file that can't be opened, as a killed game may leave it on a disk that has become read-only.
        using (var lockFile = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified))
        {
            lockFile.Bind(new UnixDomainSocketEndPoint(Path.Combine(damagedFolder, "world.lock")));
            Assert.Equal(eServerTrouble.FileCannotBeOpened, StartIn(damagedFolder));
        }

        eServerTrouble StartIn(string serverFolder)
        {
            using var server = new LocalServerHost(world, serverFolder);
            return Start(server);
        }

        eServerTrouble Start(LocalServerHost server)
        {
            ServerStart start = server.Start(beginAnew: false);
            bool hasEnded = SpinWait.SpinUntil(() =>
            {
                world.Step(0.01f);
                return start.IsDone;
            }, TimeSpan.FromMinutes(5));
            Assert.True(hasEnded);
            return start.Trouble;
        }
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
