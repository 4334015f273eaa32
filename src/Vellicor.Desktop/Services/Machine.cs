using System.Security.Cryptography;

namespace Vellicor.Desktop;

/// <summary>The player's machine.</summary>
sealed class Machine : IMachine
{
    const int IdBytes = 16;
    /// <summary>In milliseconds.</summary>
    const long TimeBetweenLooks = 10_000;

    long nextLook;
    bool onBattery;

    /// <param name="folders">Where the id is kept; null makes a new one each time.</param>
    public Machine(UserFolders? folders)
    {
        Id = folders is null ? NewId() : KeptId(Path.Combine(folders.Data, "machine-id"));
        (Language, Region) = ReadLocale(OperatingSystem.IsLinux() ? Environment.GetEnvironmentVariable : _ => null, Sdl.GetPreferredLocale);
    }

    public string Id { get; }
    public string Language { get; }
    public string Region { get; }

    /// <summary>Asked for in each step of an idle game, while the system reads files for it: so it is up to ten seconds old.</summary>
    public bool IsOnBattery
    {
        get
        {
            if (Environment.TickCount64 >= nextLook)
                (onBattery, nextLook) = (Sdl.IsOnBattery(), Environment.TickCount64 + TimeBetweenLooks);
            return onBattery;
        }
    }

    /// <summary>The game's server runs on this machine, so it can always be reached.</summary>
    public bool IsOnline => true;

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

    static string NewId() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(IdBytes));

    static string KeptId(string file)
    {
        if (File.Exists(file) && File.ReadAllText(file).Trim() is { Length: 2 * IdBytes } kept)
            return kept;
        string id = NewId();
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, id);
            if (!OperatingSystem.IsWindows())
                File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // The window has to open all the same: it tells the player what is wrong.
            Log.Warning($"The machine's id can't be kept: {failure.Message}");
        }
        return id;
    }
}
