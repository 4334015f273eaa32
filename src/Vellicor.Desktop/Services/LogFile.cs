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
    const int Most = 100_000;

    readonly FileStream file;

    /// <summary>How often each text has come.</summary>
    readonly Dictionary<string, uint> counts = [];

    LogFile(FileStream file)
    {
        this.file = file;
        string version = typeof(LogFile).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()!.InformationalVersion;
        Add($"Vellicor {version} on {RuntimeInformation.OSDescription}");
    }

    /// <summary>Null where nothing can be written, and while another game writes there.</summary>
    public static LogFile? Begin(string folder)
    {
        string path = Path.Combine(folder, "log.txt");
        try
        {
            Directory.CreateDirectory(folder);
            if (File.Exists(path))
            {
                new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.None).Dispose();    // fails if another game has it
                File.Move(path, Path.Combine(folder, "log.before.txt"), overwrite: true);
            }
            var log = new LogFile(new FileStream(path, FileMode.CreateNew, FileAccess.Write, FileShare.Read, bufferSize: 0));
            AppDomain.CurrentDomain.UnhandledException += (_, end) => log.Write(LogLevel.Error, $"The game has crashed. {end.ExceptionObject}");
            Log.File = log;
            return log;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The log isn't kept: {failure.Message}");
            return null;
        }
    }

    /// <summary>Where this line is missing, the game was killed, or crashed outside its own code.</summary>
    public void Dispose()
    {
        Write(LogLevel.Info, "The game has ended.");
        Log.File = null;
        file.Dispose();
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

    /// <summary>Folders are named after people, and a long number is the key to an account.</summary>
    static string WithoutPrivate(string text) => Keys().Replace(Folders().Replace(text, "…/"), "…");

    [GeneratedRegex("""(?<![\w.])([A-Za-z]:)?[\\/]([^'"<>|:*?\r\n]|\b'\b)*[\\/]""")]
    private static partial Regex Folders();

    [GeneratedRegex("[0-9a-f]{32,}")]
    private static partial Regex Keys();

    void Add(string line)
    {
        try
        {
            if (file.Length > Most)
            {
                // What came first stays, and what comes last finds room.
                file.SetLength(Most / 2);
                file.Position = Most / 2;
                counts.Clear();
            }
            file.Write(Encoding.UTF8.GetBytes($"{TimeProvider.System.GetLocalNow():yyyy-MM-dd HH:mm:ss} {line}{Environment.NewLine}"));
        }
        catch (Exception failure) when (failure is IOException or ObjectDisposedException)
        {
            // A full disk costs no more than these lines.
        }
    }
}
