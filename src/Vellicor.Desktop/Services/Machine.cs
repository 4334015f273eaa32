using System.Net.NetworkInformation;
using System.Text;
using Vellicor.Art;

namespace Vellicor.Desktop;

/// <summary>The computer on which the game runs.</summary>
sealed class Machine : IMachine
{
    // These answers are cached, because the game asks for them very often, and the system reads files to find them.
    readonly CachedAnswer isOnBattery = new(Sdl.IsOnBattery, seconds: 10);
    readonly CachedAnswer isOnline = new(NetworkInterface.GetIsNetworkAvailable, seconds: 2);

    /// <param name="folders">Where the id of this installation is kept. Null creates a new one each time.</param>
    public Machine(UserFolders? folders)
    {
        Id = folders is null ? InstallationId.Create() : InstallationId.LoadOrCreate(Path.Combine(folders.Data, "machine-id"));
        UnreadableFiles = folders is null ? [] : FindUnreadableFiles(folders.Data);

        // Finds no environment variable on Windows and macOS, because they tell the language of the desktop only on Linux.
        Func<string, string?> getVariable = OperatingSystem.IsLinux() ? Environment.GetEnvironmentVariable : _ => null;
        (string systemLanguage, string region) = ReadLocale(getVariable, Sdl.GetPreferredLocale);
        Language = ChooseLanguage(systemLanguage, LetterBook.CanDraw);
        Region = region;
    }

    public string Id { get; }
    public string Language { get; }
    public string Region { get; }
    public IReadOnlyList<string> UnreadableFiles { get; }
    public bool IsOnBattery => isOnBattery.Value;
    public bool IsOnline => isOnline.Value;

    /// <summary>The language of the system, or English if no font has the letters of this language. Otherwise all texts would consist of empty boxes.</summary>
    public static string ChooseLanguage(string systemLanguage, Func<Rune, bool> canDraw) =>
        Game.Language.GetMachineLanguage(systemLanguage).CanBeWritten(canDraw) ? systemLanguage : "en";

    /// <summary>Language and region of the user: from the environment variables that Unix programs read, or else from the system.</summary>
    /// <param name="getVariable">Returns the value of an environment variable, or null.</param>
    /// <param name="getSystemLocale">Returns language and region, both empty if the system doesn't know them.</param>
    public static (string Language, string Region) ReadLocale(Func<string, string?> getVariable, Func<(string, string)> getSystemLocale)
    {
        foreach (string variable in (ReadOnlySpan<string>)["LC_ALL", "LC_MESSAGES", "LANG"])
        {
            // The value looks like "ko_KR.UTF-8" or "sr_RS@latin".
            string? locale = getVariable(variable)?.Split('.', '@')[0];
            if (string.IsNullOrEmpty(locale))
                continue;
            string[] parts = locale.Split('_');
            bool isWithoutLanguage = parts[0] is "C" or "POSIX";
            return isWithoutLanguage ? ("en", "") : AddScript(parts[0], region: parts.Length > 1 ? parts[1] : "");
        }

        (string language, string region) = getSystemLocale();
        return language.Length > 0 ? AddScript(language, region) : ("en", "");
    }

    /// <summary>
    /// Adds the script to the language code of Chinese, which is written with traditional or simplified characters. The region tells which script is
    /// used.
    /// </summary>
    static (string Language, string Region) AddScript(string language, string region)
    {
        if (language != "zh")
            return (language, region);
        bool isTraditional = region is "TW" or "HK" or "MO";
        return (isTraditional ? "zh-Hant" : "zh-Hans", region);
    }

    /// <summary>Finds the files of a folder that can't be read. If the folder itself can't be opened, returns the path of the folder.</summary>
    static string[] FindUnreadableFiles(string folder)
    {
        try
        {
            return Directory.Exists(folder) ? [.. Directory.GetFiles(folder).Where(file => !CanRead(file))] : [];
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return [folder];
        }
    }

    static bool CanRead(string file)
    {
        try
        {
            new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete).Dispose();
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
