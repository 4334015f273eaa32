using System.Reflection;
using System.Runtime.InteropServices;

namespace Vellicor.Desktop;

/// <summary>
/// Functions of the SDL library that MonoGame uses itself but doesn't offer: events, text input, clipboard, windows and screens. Functions that
/// return an int return 0 on success, unless they say otherwise.
/// </summary>
static unsafe partial class Sdl
{
    const string Library = "SDL2";

    static Sdl() => NativeLibrary.SetDllImportResolver(typeof(Sdl).Assembly, LoadLibrary);

    /// <summary>A rectangle in pixels of the screen.</summary>
    public readonly record struct Box(int X, int Y, int Width, int Height);

    /// <summary>Sets options of SDL. Must be called before a window is created.</summary>
    public static void SetHints()
    {
        // Without this, Windows stretches the window on high-density screens, which makes it blurred.
        _ = SetHint("SDL_WINDOWS_DPI_AWARENESS", "permonitorv2");

        // Windows itself shows the list in which players choose Chinese and Japanese characters.
        _ = SetHint("SDL_IME_SHOW_UI", "1");

        // Unfinished Japanese texts may be as long as a sentence. Without this, only ten letters of them arrive.
        _ = SetHint("SDL_IME_SUPPORT_EXTENDED_TEXT", "1");

        // The click that brings the window to the front also counts in the game. So the first one already ends the power-saving mode.
        _ = SetHint("SDL_MOUSE_FOCUS_CLICKTHROUGH", "1");

        // When a signal ends the program, SDL would report a click on the close button. The game would then ask the player whether to quit, but
        // nobody may be there to answer.
        _ = SetHint("SDL_NO_SIGNAL_HANDLERS", "1");

        if (OperatingSystem.IsLinux())
            SetLinuxHints();
    }

    static void SetLinuxHints()
    {
        const int overridePriority = 2;

        // The name by which the desktop knows the program. Otherwise it would be "dotnet".
        _ = SetVariable("SDL_VIDEO_X11_WMCLASS", "Vellicor", overwrite: 0);

        // X11 comes first, even if the player has set something else for other programs: on Wayland, some desktops give the window no title bar.
        // Without this hint, SDL would also run invisibly where there is neither X11 nor Wayland.
        bool hasWayland = !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("WAYLAND_DISPLAY"));
        string driversWithTitleBarFirst = hasWayland ? "x11,wayland" : "x11";
        _ = SetHint("SDL_VIDEODRIVER", driversWithTitleBarFirst, overridePriority);
    }

    /// <summary>Loads the file that MonoGame has installed, so that both use the same copy of the library.</summary>
    static nint LoadLibrary(string name, Assembly assembly, DllImportSearchPath? searchPath)
    {
        if (name != Library)
            return 0;
        string file = "libSDL2-2.0.so.0";
        if (OperatingSystem.IsWindows())
            file = "SDL2.dll";
        else if (OperatingSystem.IsMacOS())
            file = "libSDL2-2.0.0.dylib";
        return NativeLibrary.Load(file, assembly, searchPath);
    }

    [LibraryImport(Library, EntryPoint = "SDL_SetHint", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetHint(string name, string value);

    [LibraryImport(Library, EntryPoint = "SDL_SetHintWithPriority", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetHint(string name, string value, int priority);

    /// <summary>Sets an environment variable for SDL, which doesn't see those that .NET sets.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetVariable(string name, string value, int overwrite);

    [LibraryImport(Library, EntryPoint = "SDL_free")]
    private static partial void Free(void* memory);

    public static void Free(nint memory) => Free((void*)memory);

    [LibraryImport(Library, EntryPoint = "SDL_Delay")]
    public static partial void Delay(uint milliseconds);

    [LibraryImport(Library, EntryPoint = "SDL_SetClipboardText", StringMarshalling = StringMarshalling.Utf8)]
    public static partial int SetClipboardText(string text);

    public static string GetClipboardText()
    {
        byte* text = GetClipboardTextPointer();
        string copy = Marshal.PtrToStringUTF8((nint)text) ?? "";
        Free(text);
        return copy;
    }

    [LibraryImport(Library, EntryPoint = "SDL_GetClipboardText")]
    private static partial byte* GetClipboardTextPointer();

    [LibraryImport(Library, EntryPoint = "SDL_OpenURL", StringMarshalling = StringMarshalling.Utf8)]
    public static partial int OpenUrl(string address);

    /// <summary>The preferred language and region of the system's user. Both are empty if the system doesn't tell.</summary>
    public static (string Language, string Region) GetPreferredLocale()
    {
        SystemLocale* localesByPreference = GetPreferredLocales();
        if (localesByPreference is null)
            return ("", "");
        SystemLocale preferredLocale = localesByPreference[0];
        string language = Marshal.PtrToStringUTF8(preferredLocale.Language) ?? "";
        string region = Marshal.PtrToStringUTF8(preferredLocale.Region) ?? "";
        Free(localesByPreference);
        return (language, region);
    }

    [LibraryImport(Library, EntryPoint = "SDL_GetPreferredLocales")]
    private static partial SystemLocale* GetPreferredLocales();

    /// <summary>A locale as SDL returns it: pointers to two texts in UTF-8.</summary>
    readonly record struct SystemLocale(nint Language, nint Region);

    public static bool IsOnBattery()
    {
        const int onBattery = 1;
        return GetPowerState(out _, out _) == onBattery;
    }

    [LibraryImport(Library, EntryPoint = "SDL_GetPowerInfo")]
    private static partial int GetPowerState(out int remainingSeconds, out int remainingPercent);
}
