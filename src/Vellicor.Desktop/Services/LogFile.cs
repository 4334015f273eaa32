using System.Numerics;
using System.Reflection;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.RegularExpressions;

namespace Vellicor.Desktop;

/// <summary>
/// Writes the log to a small file without anything private, which a player can send to the developers after an error. The log of the previous start
/// is kept beside it, because players often restart the game before they look for the log.
/// </summary>
sealed partial class LogFile : ILog, IDisposable
{
    /// <summary>
    /// When the log file is longer than this number of bytes, new messages replace its second half. The first half stays, because it often tells the cause of a
    /// problem.
    /// </summary>
    const int MaxLength = 100_000;

    readonly string folder;

    /// <summary>
    /// How often each message has been logged since the start, or since the file was last full. Access needs a lock, because any thread may write.
    /// </summary>
    readonly Dictionary<string, uint> messageCounts = [];

    /// <summary>
    /// The open log file, or null until the first message has been written. Opening fails as long as another running copy of the game uses the file.
    /// </summary>
    FileStream? file;

    public LogFile(string folder)
    {
        this.folder = folder;
        AppDomain.CurrentDomain.UnhandledException += (_, crash) => Write(LogLevel.Error, $"The game has crashed. {crash.ExceptionObject}");
        Log.LogFile = this;
        Write(LogLevel.Info, "The game begins.");
    }

    public void Dispose()
    {
        Log.LogFile = null;
        file?.Dispose();
    }

    /// <summary>Writes a message. One that is repeated is only written the first, second, fourth, eighth time and so on.</summary>
    public void Write(LogLevel level, string text)
    {
        text = RemovePrivateParts(text);
        lock (messageCounts)
        {
            uint count = messageCounts.GetValueOrDefault(text) + 1;
            messageCounts[text] = count;
            bool shouldWrite = BitOperations.IsPow2(count);
            if (!shouldWrite)
                return;
            string repetition = count > 1 ? $" ({count} times)" : "";
            TryWriteLine($"{level}: {text}{repetition}");
        }
    }

    /// <summary>
    /// Replaces addresses, folders and keys by dots. Folders can contain the player's name, addresses can lead to a server in somebody's home, and a
    /// key gives access to an account.
    /// </summary>
    static string RemovePrivateParts(string text)
    {
        text = Addresses().Replace(text, "…");
        text = Folders().Replace(text, "…/");
        return Keys().Replace(text, "…");
    }

    /// <summary>Finds web addresses, and servers in the form in which network errors name them: "(game.example:443)".</summary>
    [GeneratedRegex("""\w+://[^\s'"<>]+|(?<=\()[^\s()]+:\d+(?=\))""")]
    private static partial Regex Addresses();

    /// <summary>Finds the folders of a path, but not its file. Relative paths, as in stack traces, are left alone.</summary>
    [GeneratedRegex("""(?<![\w.])([A-Za-z]:)?[\\/]([^'"<>|:*?\r\n]|\b'\b)*[\\/]""")]
    private static partial Regex Folders();

    /// <summary>Finds hexadecimal numbers with at least 32 digits, such as the key to an account.</summary>
    [GeneratedRegex("[0-9a-f]{32,}")]
    private static partial Regex Keys();

    void TryWriteLine(string line)
    {
        try
        {
            if (file is null)
            {
                file = CreateFile();
                string version = typeof(LogFile).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()!.InformationalVersion;
                WriteLine(file, $"Vellicor {version} on {RuntimeInformation.OSDescription}");
            }
            if (file.Length > MaxLength)
                OverwriteSecondHalf(file);
            WriteLine(file, line);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or ObjectDisposedException)
        {
            // The disk may be full or read-only. The game goes on without a log.
        }
    }

    /// <summary>Makes room for new messages. The first ones stay, because they often tell the cause of a problem.</summary>
    void OverwriteSecondHalf(FileStream fullFile)
    {
        fullFile.SetLength(MaxLength / 2);
        fullFile.Position = MaxLength / 2;
        messageCounts.Clear();
    }

    FileStream CreateFile()
    {
        string path = Path.Combine(folder, "log.txt");
        Directory.CreateDirectory(folder);
        if (File.Exists(path))
        {
            ThrowIfInUse(path);
            File.Move(path, Path.Combine(folder, "log.before.txt"), overwrite: true);
        }
        return new FileStream(path, FileMode.CreateNew, FileAccess.Write, FileShare.Read, bufferSize: 0);
    }

    /// <summary>Throws an <see cref="IOException"/> if another run of the game is writing the file. Its log must not be moved.</summary>
    static void ThrowIfInUse(string path) => new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.None).Dispose();

    static void WriteLine(FileStream file, string line)
    {
        DateTimeOffset time = TimeProvider.System.GetLocalNow();
        file.Write(Encoding.UTF8.GetBytes($"{time:yyyy-MM-dd HH:mm:ss} {line}{Environment.NewLine}"));
    }
}
