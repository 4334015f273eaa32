using System.Runtime.InteropServices;
using Vellicor.Game;

namespace Vellicor.Desktop;

/// <summary>Says in a box of the system's why the game doesn't open: after a double click nobody sees what a program writes.</summary>
static partial class NoWindow
{
    const int LongestName = 85;
    const uint Warning = 0x30, SdlWarning = 0x20;

    public static void Tell()
    {
        using var world = new World();
        world.Provide<IMachine>(new PlainDesktop { Language = OperatingSystem.IsWindows() ? WindowsLanguage() : new Machine(folders: null).Language });
        // SDL may be what is missing: Windows also starts a program that still lies in its archive, and takes out nothing but this one file.
        if (OperatingSystem.IsWindows())
            _ = ShowWindowsBox(0, StartManager.NoWindow, "Vellicor", Warning);
        else
            _ = Sdl.ShowBox(SdlWarning, "Vellicor", StartManager.NoWindow, 0);
    }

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
