/*
 * Checks the log in a temporary folder: which parts of a message are replaced, how many old logs
 * stay, what happens when two logs share the folder or the file can't be written, and how long the
 * text may grow. Tests write through LogFile and read the result back from the disk. xUnit creates
 * a new instance for each test case, so no two cases share a folder, and Dispose deletes it.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Vellicor.Desktop;

public sealed partial class LogFileTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("log").FullName;

    string LogPath => Path.Combine(folder, "log.txt");
    string LogText => File.ReadAllText(LogPath);

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// A full path keeps only its last name, even if a user name in it contains a space or an
    /// apostrophe. Host names, proxy addresses and the characters between "MainServer" and
    /// "_Nickname" become an ellipsis. The relative source path in the last case has to stay whole.
    /// </summary>
    [Theory]
    [InlineData(
        "No space left on device : '/home/anna/.local/share/Vellicor/settings.json.new'",
        "No space left on device : '…/settings.json.new'")]
    [InlineData(
        @"C:\Users\Anna Schmidt\AppData\Local\Vellicor\World stays read-only: Access is denied.",
        "…/World stays read-only: Access is denied.")]
    [InlineData(
        @"Access to 'C:\Users\Anna O'Neil\AppData\Local\Vellicor\settings.json' is denied.",
        "Access to '…/settings.json' is denied.")]
    [InlineData(@"Could not find \\NAS\anna\Vellicor\SDL2.dll", "Could not find …/SDL2.dll")]
    [InlineData("CheckConnect failed: Connection refused (anna.example:5000)", "CheckConnect failed: Connection refused (…)")]
    [InlineData(
        "The proxy tunnel request to proxy 'http://proxy.firm.example:8080/' failed.",
        "The proxy tunnel request to proxy '…' failed.")]
    [InlineData("Path: $.MainServer200123456789abcdef0123456789abcdef_Nickname", "Path: $.MainServer…_Nickname")]
    [InlineData("at Vellicor.Game.Util.Now() in ./src/Vellicor.Game/Util.cs:line 5", "at Vellicor.Game.Util.Now() in ./src/Vellicor.Game/Util.cs:line 5")]
    public void Private_parts_of_a_message_are_not_written(string message, string expectedText)
    {
        using (var log = new LogFile(folder))
            log.Write(LogLevel.Warning, message);
        // The level before the text and the line break after it make the check fail if anything is
        // left over at either end.
        Assert.Contains($"Warning: {expectedText}{Environment.NewLine}", LogText);
    }

    [Fact]
    public void The_logs_of_the_last_two_starts_are_kept()
    {
        // The third start pushes out the first: log.txt then holds "start 3" and log.before.txt
        // "start 2".
        for (int start = 1; start <= 3; start++)
        {
            using var log = new LogFile(folder);
            log.Write(LogLevel.Info, $"start {start}");
        }

        Assert.Equal(2, Directory.GetFiles(folder).Length);
        Assert.Contains("start 2", File.ReadAllText(Path.Combine(folder, "log.before.txt")));
        Assert.Contains("start 3", LogText);
    }

    [Fact]
    public void A_second_game_writes_no_log_while_the_first_one_runs()
    {
        using var logOfFirstGame = new LogFile(folder);
        using var logOfSecondGame = new LogFile(folder);

        logOfSecondGame.Write(LogLevel.Info, "second game");

        Assert.DoesNotContain("second game", LogText);
        // A single file shows that the second log neither created a file of its own nor moved the
        // first one's aside.
        Assert.Single(Directory.GetFiles(folder));
    }

    /// <summary>The player starts the game a second time, and then closes the first one.</summary>
    [Fact]
    public void A_second_game_writes_a_log_as_soon_as_it_is_the_only_one()
    {
        var logOfFirstGame = new LogFile(folder);
        using var logOfSecondGame = new LogFile(folder);

        // The second log was created while the first was open, so it has to take over the file
        // after this call, at the latest when it writes.
        logOfFirstGame.Dispose();
        logOfSecondGame.Write(LogLevel.Info, "alone");

        Assert.Contains("Vellicor", LogText);
        Assert.Contains("alone", LogText);
    }

    /// <summary>A network folder may become read-only while the game runs.</summary>
    [Fact]
    public void The_game_goes_on_when_its_log_can_no_longer_be_written()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux tells which files are open.");
        using var log = new LogFile(folder);
        using IDisposable readOnlyFile = MakeOpenLogReadOnly();

        log.Write(LogLevel.Info, "never written");

        Assert.DoesNotContain("never written", LogText);
    }

    /// <summary>Replaces the open file by one that was opened for reading.</summary>
    SafeFileHandle MakeOpenLogReadOnly()
    {
        // Linux has a link here for each open file, named after its descriptor. Single throws
        // unless exactly one of them leads to the log.
        string openFile = Directory.GetFiles("/proc/self/fd").Single(file => new FileInfo(file).LinkTarget == LogPath);
        int descriptor = int.Parse(Path.GetFileName(openFile), CultureInfo.InvariantCulture);
        SafeFileHandle readOnlyFile = File.OpenHandle(LogPath, share: FileShare.ReadWrite);
        // From here on the log's own descriptor number refers to the read-only file, so its next
        // write fails. dup2 returns the replaced number, or -1 on failure.
        Assert.Equal(descriptor, ReplaceFile((int)readOnlyFile.DangerousGetHandle(), descriptor));
        return readOnlyFile;
    }

    /// <summary>
    /// The first argument is the descriptor that gets copied, and the second is the number that
    /// refers to the same file afterwards.
    /// </summary>
    [LibraryImport("libc", EntryPoint = "dup2")]
    private static partial int ReplaceFile(int newDescriptor, int replacedDescriptor);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_first_and_the_last_messages_stay_however_many_come_in_between(bool areDifferent)
    {
        // In full, the different warnings would take at least 198,890 characters with level and
        // line break, and the equal ones 250,000. Both limits therefore hold only if the log
        // leaves messages out.
        const int maxLength = 110_000;
        const int maxLengthOfRepetitions = 10_000;
        using (var log = new LogFile(folder))
        {
            log.Write(LogLevel.Error, "the first");
            for (int i = 0; i < 10_000; i++)
                log.Write(LogLevel.Warning, areDifferent ? $"again {i}" : "again and again");
            log.Write(LogLevel.Error, "the last");
        }

        Assert.InRange(LogText.Length, 1, areDifferent ? maxLength : maxLengthOfRepetitions);
        Assert.Contains("the first", LogText);
        Assert.Contains("the last", LogText);
    }
}
