using System.Net.NetworkInformation;
using System.Security.Cryptography;
using System.Text;
using Vellicor.Art;

namespace Vellicor.Desktop;

/// <summary>The player's machine.</summary>
sealed class Machine : IMachine
{
    const int IdBytes = 16;

    // Asked for in each step of an idle game, while the system reads files for the answer.
    readonly Glance battery = new(Sdl.IsOnBattery, seconds: 10), network = new(NetworkInterface.GetIsNetworkAvailable, seconds: 2);

    /// <param name="folders">Where the id is kept; null makes a new one each time.</param>
    public Machine(UserFolders? folders)
    {
        Id = folders is null ? CreateId() : LoadOrCreateId(Path.Combine(folders.Data, "machine-id"));
        UnreadableFiles = folders is null ? [] : FindClosedFiles(folders.Data);
        (string language, Region) = ReadLocale(OperatingSystem.IsLinux() ? Environment.GetEnvironmentVariable : _ => null, Sdl.GetPreferredLocale);
        Language = ChooseLanguage(language, LetterBook.CanDraw);
    }

    public string Id { get; }
    public string Language { get; }
    public string Region { get; }

    public IReadOnlyList<string> UnreadableFiles { get; }
    public bool IsOnBattery => battery.IsTrue;
    public bool IsOnline => network.IsTrue;

    /// <summary>English where no font has the letters of the user's own language: each text would be a row of boxes.</summary>
    public static string ChooseLanguage(string own, Func<Rune, bool> isKnown) => Game.Language.OfMachine(own).CanBeWritten(isKnown) ? own : "en";

    /// <summary>Language and region from the variables in the order in which Unix programs read them, else from the system.</summary>
    public static (string Language, string Region) ReadLocale(Func<string, string?> variable, Func<(string, string)> system)
    {
        foreach (string name in (ReadOnlySpan<string>)["LC_ALL", "LC_MESSAGES", "LANG"])
        {
            // Such as "ko_KR.UTF-8" or "sr_RS@latin".
            if (variable(name)?.Split('.', '@')[0] is not { Length: > 0 } locale)
                continue;
            string[] parts = locale.Split('_');
            return parts[0] is "C" or "POSIX" ? ("en", "") : Told(parts[0], parts.Length > 1 ? parts[1] : "");
        }
        (string language, string region) = system();
        return language.Length > 0 ? Told(language, region) : ("en", "");
    }

    /// <summary>Chinese is written in two scripts; the region tells which.</summary>
    static (string, string) Told(string language, string region) =>
        (language == "zh" ? region is "TW" or "HK" or "MO" ? "zh-Hant" : "zh-Hans" : language, region);

    static string CreateId() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(IdBytes));

    /// <summary>The folder itself when nobody may look into it.</summary>
    static string[] FindClosedFiles(string folder)
    {
        try
        {
            return Directory.Exists(folder) ? [.. Directory.GetFiles(folder).Where(IsClosed)] : [];
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return [folder];
        }
    }

    static bool IsClosed(string file)
    {
        try
        {
            using var open = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
            return false;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return true;
        }
    }

    /// <param name="tries">Another start may just be writing it: whichever of them has the player's world, the next one must know its id.</param>
    static string LoadOrCreateId(string file, int tries = 20)
    {
        const uint pause = 25;
        string id = CreateId();
        try
        {
            bool isThere = File.Exists(file);
            if (isThere && File.ReadAllText(file).Trim() is { Length: 2 * IdBytes } kept && kept.All(char.IsAsciiHexDigit))
                return kept;
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            using var written = PrivateFile.OpenForWriting(file, isThere ? FileMode.Create : FileMode.CreateNew);
            written.Write(Encoding.ASCII.GetBytes(id));
            written.Flush(flushToDisk: true);    // a power cut would leave zeros
        }
        catch (IOException) when (tries > 0)
        {
            Sdl.Delay(pause);
            return LoadOrCreateId(file, tries - 1);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // The window has to open all the same: it tells the player what is wrong.
            Log.Warning($"The machine's id can't be kept: {failure.Message}");
        }
        return id;
    }

    /// <summary>Something about the machine that is looked up only now and then.</summary>
    sealed class Glance(Func<bool> look, int seconds)
    {
        long next;

        public bool IsTrue
        {
            get
            {
                if (Environment.TickCount64 < next)
                    return field;
                next = Environment.TickCount64 + 1000 * seconds;
                return field = look();
            }
        }
    }
}
