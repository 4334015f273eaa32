using System.Numerics;
using System.Reflection;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.RegularExpressions;

namespace Vellicor.Desktop;

/// <summary>
/// The log in a file that a player can send after a fault: small, and without anything private. That of the start before lies beside it,
/// for whoever looks for it may have started the game again.
/// </summary>
sealed partial class LogFile : ILog, IDisposable
{
    const int MaxLength = 100_000;

    readonly string folder;

    /// <summary>How often each text has come.</summary>
    readonly Dictionary<string, uint> counts = [];

    /// <summary>Null while nothing could be written yet, or another game writes there.</summary>
    FileStream? file;

    public LogFile(string folder)
    {
        this.folder = folder;
        AppDomain.CurrentDomain.UnhandledException += (_, end) => Write(LogLevel.Error, $"The game has crashed. {end.ExceptionObject}");
        Log.File = this;
        Write(LogLevel.Info, "The game begins.");
    }

    public void Dispose()
    {
        Log.File = null;
        file?.Dispose();
    }

    /// <summary>What comes again and again is written the first, second, fourth, eighth … time.</summary>
    public void Write(LogLevel level, string text)
    {
        text = WithoutPrivate(text);
        lock (counts)
        {
            uint count = counts[text] = counts.GetValueOrDefault(text) + 1;
            if (BitOperations.IsPow2(count))
                Add($"{level}: {text}{(count > 1 ? $" ({count} times)" : "")}");
        }
    }

    /// <summary>Folders are named after people, a server may stand in somebody's home, and a long number is the key to an account.</summary>
    static string WithoutPrivate(string text) => Keys().Replace(Folders().Replace(Addresses().Replace(text, "…"), "…/"), "…");

    /// <summary>Of pages, and as the web names whom it doesn't reach: "(game.example:443)".</summary>
    [GeneratedRegex("""\w+://[^\s'"<>]+|(?<=\()[^\s()]+:\d+(?=\))""")]
    private static partial Regex Addresses();

    [GeneratedRegex("""(?<![\w.])([A-Za-z]:)?[\\/]([^'"<>|:*?\r\n]|\b'\b)*[\\/]""")]
    private static partial Regex Folders();

    [GeneratedRegex("[0-9a-f]{32,}")]
    private static partial Regex Keys();

    void Add(string line)
    {
        try
        {
            if (file is null)
            {
                file = Open();
                string version = typeof(LogFile).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()!.InformationalVersion;
                Put($"Vellicor {version} on {RuntimeInformation.OSDescription}");
            }
            if (file.Length > MaxLength)
            {
                // What came first stays, and what comes last finds room.
                file.SetLength(MaxLength / 2);
                file.Position = MaxLength / 2;
                counts.Clear();
            }
            Put(line);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or ObjectDisposedException)
        {
            // A full disk, or one that takes no more writing, costs no more than these lines.
        }
    }

    FileStream Open()
    {
        string path = Path.Combine(folder, "log.txt");
        Directory.CreateDirectory(folder);
        if (File.Exists(path))
        {
            new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.None).Dispose();    // fails if another game has it
            File.Move(path, Path.Combine(folder, "log.before.txt"), overwrite: true);
        }
        return new FileStream(path, FileMode.CreateNew, FileAccess.Write, FileShare.Read, bufferSize: 0);
    }

    void Put(string line) => file!.Write(Encoding.UTF8.GetBytes($"{TimeProvider.System.GetLocalNow():yyyy-MM-dd HH:mm:ss} {line}{Environment.NewLine}"));
}
