using System.Globalization;
using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Vellicor.Desktop;

public sealed partial class LogFileTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("log").FullName;

    string Latest => Read("log.txt");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData("No space left on device : '/home/anna/.local/share/Vellicor/settings.json.new'", "No space left on device : '…/settings.json.new'")]
    [InlineData(@"C:\Users\Anna Schmidt\AppData\Local\Vellicor\World stays read-only: Access is denied.", "…/World stays read-only: Access is denied.")]
    [InlineData(@"Access to 'C:\Users\Anna O'Neil\AppData\Local\Vellicor\settings.json' is denied.", "Access to '…/settings.json' is denied.")]
    [InlineData(@"Could not find \\NAS\anna\Vellicor\SDL2.dll", "Could not find …/SDL2.dll")]
    [InlineData("CheckConnect failed: Connection refused (anna.example:5000)", "CheckConnect failed: Connection refused (…)")]
    [InlineData("The proxy tunnel request to proxy 'http://proxy.firm.example:8080/' failed.", "The proxy tunnel request to proxy '…' failed.")]
    [InlineData("Path: $.MainServer200123456789abcdef0123456789abcdef_Nickname", "Path: $.MainServer…_Nickname")]
    [InlineData("at Vellicor.Game.Util.Now() in ./src/Vellicor.Game/Util.cs:line 5", "at Vellicor.Game.Util.Now() in ./src/Vellicor.Game/Util.cs:line 5")]
    public void Nothing_private_is_written(string said, string written)
    {
        using (var log = new LogFile(folder))
            log.Write(LogLevel.Warning, said);
        Assert.Contains($"Warning: {written}{Environment.NewLine}", Latest);
    }

    [Fact]
    public void The_last_two_starts_are_kept_and_a_game_that_runs_is_not_disturbed()
    {
        for (int start = 1; start <= 3; start++)
        {
            using var log = new LogFile(folder);
            using var other = new LogFile(folder);
            other.Write(LogLevel.Info, "another");
            log.Write(LogLevel.Info, $"start {start}");
        }
        Assert.Equal(2, Directory.GetFiles(folder).Length);
        Assert.Contains("start 2", Read("log.before.txt"));
        Assert.Contains("start 3", Latest);
        Assert.DoesNotContain("another", Latest);
    }

    /// <summary>The player closes the game that runs, and tries again in the one that has found it running.</summary>
    [Fact]
    public void A_game_keeps_its_log_from_when_it_is_the_only_one()
    {
        var first = new LogFile(folder);
        using var second = new LogFile(folder);
        first.Dispose();
        second.Write(LogLevel.Info, "alone");
        Assert.Contains("Vellicor", Latest);
        Assert.Contains("alone", Latest);
    }

    /// <summary>A home on the network whose rights end while the game runs: here its file is one that can only be read.</summary>
    [Fact]
    public void A_log_that_can_not_be_written_any_more_ends_nothing()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Linux names open files.");
        using var log = new LogFile(folder);
        int open = Directory.GetFiles("/proc/self/fd").Where(file => new FileInfo(file).LinkTarget == Path.Combine(folder, "log.txt"))
            .Select(file => int.Parse(Path.GetFileName(file), CultureInfo.InvariantCulture)).Single();
        using SafeFileHandle closed = File.OpenHandle(Path.Combine(folder, "log.txt"), share: FileShare.ReadWrite);
        Assert.Equal(open, Replace((int)closed.DangerousGetHandle(), open));
        log.Write(LogLevel.Info, "unheard");
        Assert.DoesNotContain("unheard", Latest);
    }

    [LibraryImport("libc", EntryPoint = "dup2")]
    private static partial int Replace(int by, int open);

    /// <summary>A crash at the end, and what came first, are read in spite of it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_endless_message_leaves_room_for_others(bool changes)
    {
        const int most = 110_000, few = 10_000;
        using (var log = new LogFile(folder))
        {
            log.Write(LogLevel.Error, "the first");
            for (int i = 0; i < 10_000; i++)
                log.Write(LogLevel.Warning, $"again {(changes ? i : "and again")}");
            log.Write(LogLevel.Error, "the last");
        }
        Assert.InRange(Latest.Length, 1, changes ? most : few);
        Assert.Contains("the first", Latest);
        Assert.Contains("the last", Latest);
    }

    string Read(string file) => File.ReadAllText(Path.Combine(folder, file));
}
