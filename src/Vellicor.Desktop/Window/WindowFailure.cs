using System.Runtime.InteropServices;
using Vellicor.Game;

namespace Vellicor.Desktop;

/// <summary>
/// Tells the player why the game's window can't open. This uses the terminal and a message box of the system, because the game itself can't show
/// anything.
/// </summary>
static partial class WindowFailure
{
    /// <summary>Length of the longest language name that Windows returns, including the final zero.</summary>
    const int MaxLocaleLength = 85;

    /// <summary>The flag that gives a message box of Windows a warning icon.</summary>
    const uint WindowsWarningIcon = 0x30;

    /// <summary>The flag that gives a message box of SDL a warning icon.</summary>
    const uint SdlWarningIcon = 0x20;

    /// <summary>Tells the player that the window can't open.</summary>
    /// <param name="exception">What was thrown when the window should open.</param>
    public static void Report(Exception exception)
    {
        if (exception.GetBaseException() is DllNotFoundException missingLibrary)
            Log.Error(missingLibrary.Message);
        TellPlayer(hasDesktop: exception is not NoDesktopException);
    }

    /// <summary>Tells the player, in the language of his system, why the window can't open.</summary>
    static void TellPlayer(bool hasDesktop)
    {
        bool hasSdl = TryLoadSdl();

        // The texts of the game are in the language of the current world. So a world is created for them, which becomes the current one.
        using var worldForTranslation = new World();
        worldForTranslation.SetService<IMachine>(new HeadlessDesktop { Language = FindLanguage(hasSdl) });
        string reason = hasDesktop ? StartManager.NoWindow : StartManager.NoDesktop;
        Log.Error(reason);
        if (OperatingSystem.IsWindows())
            _ = ShowWindowsMessageBox(owner: 0, reason, "Vellicor", WindowsWarningIcon);
        else if (hasSdl && hasDesktop)
            _ = Sdl.ShowMessageBox(SdlWarningIcon, "Vellicor", reason, window: 0);
    }

    /// <summary>
    /// Whether the SDL library is there. It is missing if the player starts the game from within its ZIP archive: Windows then extracts only the
    /// program itself.
    /// </summary>
    static bool TryLoadSdl()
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

    static string FindLanguage(bool hasSdl)
    {
        if (OperatingSystem.IsWindows())
            return GetWindowsLanguage();
        Func<(string, string)> getSystemLocale = hasSdl ? Sdl.GetPreferredLocale : () => ("", "");
        return Machine.ReadLocale(Environment.GetEnvironmentVariable, getSystemLocale).Language;
    }

    /// <summary>The language of the Windows user, such as "de-DE".</summary>
    static string GetWindowsLanguage()
    {
        Span<char> name = stackalloc char[MaxLocaleLength];
        int length = GetUserDefaultLocaleName(ref name[0], MaxLocaleLength);
        return new string(name[..Math.Max(0, length - 1)]);
    }

    [LibraryImport("user32.dll", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int ShowWindowsMessageBox(nint owner, string text, string title, uint type);

    [LibraryImport("kernel32.dll", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int GetUserDefaultLocaleName(ref char name, int nameLength);
}
