using System.Runtime.InteropServices;
using Vellicor.Game;

namespace Vellicor.Desktop;

/// <summary>
/// Says why the game doesn't open: on the terminal, and in a box of the system's, for after a double click nobody sees what a program
/// writes. Both have fonts of their own.
/// </summary>
static partial class WindowFailure
{
    const int LongestName = 85;
    const uint Warning = 0x30, SdlWarning = 0x20;

    /// <summary>Only Linux may lack one. The window would find out late, after sound libraries have complained of the same machine.</summary>
    public static bool CanOpenWindow()
    {
        if (!OperatingSystem.IsLinux())
            return true;
        Sdl.SetHints();
        return Sdl.InitVideo();
    }

    /// <param name="failure">Null without a desktop.</param>
    public static void Report(Exception? failure)
    {
        if (failure?.GetBaseException() is DllNotFoundException missing)
            Log.Error(missing.Message);
        bool hasSdl = HasSdl();
        using var world = new World();
        world.SetService<IMachine>(new HeadlessDesktop { Language = FindLanguage(hasSdl) });
        string why = failure is null ? StartManager.NoDesktop : StartManager.NoWindow;
        Log.Error(why);
        if (OperatingSystem.IsWindows())
            _ = ShowWindowsBox(0, why, "Vellicor", Warning);
        else if (hasSdl && failure is not null)
            _ = Sdl.ShowMessageBox(SdlWarning, "Vellicor", why, 0);
    }

    /// <summary>Windows also starts a program that still lies in its archive, and takes out nothing but this one file.</summary>
    static bool HasSdl()
    {
        try
        {
            Sdl.SetHints();
            return true;
        }
        catch (DllNotFoundException)
        {
            return false;
        }
    }

    static string FindLanguage(bool hasSdl) => OperatingSystem.IsWindows() ? WindowsLanguage()
        : Machine.ReadLocale(Environment.GetEnvironmentVariable, hasSdl ? Sdl.GetPreferredLocale : () => ("", "")).Language;

    /// <summary>Such as "de-DE".</summary>
    static string WindowsLanguage()
    {
        Span<char> name = stackalloc char[LongestName];
        int length = GetLocaleName(ref name[0], LongestName);
        return new string(name[..Math.Max(0, length - 1)]);
    }

    [LibraryImport("user32.dll", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int ShowWindowsBox(nint owner, string text, string title, uint kind);

    [LibraryImport("kernel32.dll", EntryPoint = "GetUserDefaultLocaleName", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int GetLocaleName(ref char name, int room);
}
