using System.Reflection;
using System.Runtime.InteropServices;

namespace Vellicor.Desktop;

/// <summary>What the window needs of SDL beyond MonoGame: the events as they come, text entry, clipboard, screens.</summary>
static unsafe partial class Sdl
{
    const string Library = "SDL2";

    [Flags]
    public enum WindowState : uint { Hidden = 0x08, Minimised = 0x40, Maximised = 0x80 }

    static Sdl() => NativeLibrary.SetDllImportResolver(typeof(Sdl).Assembly, LoadLibrary);

    /// <summary>What must be said before a window is made.</summary>
    public static void SetHints()
    {
        const int overVariables = 2;
        // Windows would stretch the picture on high-density screens.
        _ = SetHint("SDL_WINDOWS_DPI_AWARENESS", "permonitorv2");
        // Windows shows the choice of Chinese and Japanese letters by itself.
        _ = SetHint("SDL_IME_SHOW_UI", "1");
        // Japanese is often composed by the sentence; else ten letters of it would come.
        _ = SetHint("SDL_IME_SUPPORT_EXTENDED_TEXT", "1");
        // A click that brings the window to the front counts: a darkened game wakes at the first one.
        _ = SetHint("SDL_MOUSE_FOCUS_CLICKTHROUGH", "1");
        // A signal to end is no click on the close button: nobody is there to answer questions.
        _ = SetHint("SDL_NO_SIGNAL_HANDLERS", "1");
        if (!OperatingSystem.IsLinux())
            return;
        // By this name the desktop knows the window; else it is "dotnet".
        _ = SetVariable("SDL_VIDEO_X11_WMCLASS", "Vellicor", overwrite: 0);
        // On Wayland the window has no title bar where the desktop leaves that to the program, as GNOME does: X11 first, even if the player's
        // settings for other programs say otherwise. Left to itself, SDL would also play unseen where there is neither.
        bool hasWayland = Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is { Length: > 0 };
        _ = SetHint("SDL_VIDEODRIVER", hasWayland ? "x11,wayland" : "x11", overVariables);
    }

    /// <summary>Loads the very file that MonoGame brings.</summary>
    static nint LoadLibrary(string name, Assembly assembly, DllImportSearchPath? path)
    {
        if (name != Library)
            return 0;
        string file = OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0";
        return NativeLibrary.Load(file, assembly, path);
    }

    [LibraryImport(Library, EntryPoint = "SDL_SetHint", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetHint(string name, string value);

    [LibraryImport(Library, EntryPoint = "SDL_SetHintWithPriority", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetHint(string name, string value, int priority);

    /// <summary>.NET's own variables don't reach SDL.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetVariable(string name, string value, int overwrite);

    [LibraryImport(Library, EntryPoint = "SDL_InitSubSystem")]
    private static partial int InitSubSystem(uint parts);

    /// <summary>Lets the system say what has happened.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_PumpEvents")]
    public static partial void PumpEvents();

    [LibraryImport(Library, EntryPoint = "SDL_PeepEvents")]
    private static partial int PeepEvents(out SdlEvent events, int most, int action, uint first, uint last);

    /// <summary>The next one of those that were fetched.</summary>
    public static bool TryGetEvent(out SdlEvent next)
    {
        const int take = 2;
        return PeepEvents(out next, 1, take, 0, 0xFFFF) > 0;
    }

    /// <summary>Whether events of this type come.</summary>
    public static void EnableEvents(SdlEventType type, bool wanted) => _ = SetEventState(type, wanted ? 1 : 0);

    [LibraryImport(Library, EntryPoint = "SDL_EventState")]
    private static partial byte SetEventState(SdlEventType type, int state);

    /// <summary>Calls a function with each event, before SDL goes on with what has caused it.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_AddEventWatch")]
    public static partial void AddEventWatch(delegate* unmanaged[Cdecl]<nint, SdlEvent*, int> watch, nint data);

    [LibraryImport(Library, EntryPoint = "SDL_DelEventWatch")]
    public static partial void RemoveEventWatch(delegate* unmanaged[Cdecl]<nint, SdlEvent*, int> watch, nint data);

    [LibraryImport(Library, EntryPoint = "SDL_GetModState")]
    public static partial int GetModifiers();

    [LibraryImport(Library, EntryPoint = "SDL_SetModState")]
    public static partial void SetModifiers(int keys);

    [LibraryImport(Library, EntryPoint = "SDL_PushEvent")]
    public static partial int PushEvent(in SdlEvent added);

    [LibraryImport(Library, EntryPoint = "SDL_Delay")]
    public static partial void Delay(uint milliseconds);

    [LibraryImport(Library, EntryPoint = "SDL_EnableScreenSaver")]
    public static partial void EnableScreenSaver();

    [LibraryImport(Library, EntryPoint = "SDL_DisableScreenSaver")]
    public static partial void DisableScreenSaver();

    [LibraryImport(Library, EntryPoint = "SDL_IsScreenSaverEnabled")]
    public static partial int IsScreenSaverEnabled();

    [LibraryImport(Library, EntryPoint = "SDL_CreateRGBSurfaceWithFormatFrom")]
    private static partial nint CreateSurface(void* pixels, int width, int height, int depth, int pitch, uint format);

    [LibraryImport(Library, EntryPoint = "SDL_FreeSurface")]
    private static partial void FreeSurface(nint surface);

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowIcon")]
    private static partial void SetWindowIcon(nint window, nint surface);

    [LibraryImport(Library, EntryPoint = "SDL_ShowWindow")]
    public static partial void ShowWindow(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_HideWindow")]
    public static partial void HideWindow(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_MaximizeWindow")]
    public static partial void MaximiseWindow(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_RestoreWindow")]
    private static partial void RestoreWindow(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_RaiseWindow")]
    private static partial void RaiseWindow(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_GetWindowFlags")]
    public static partial WindowState GetWindowState(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowMinimumSize")]
    public static partial void SetMinimumSize(nint window, int width, int height);

    [LibraryImport(Library, EntryPoint = "SDL_GetWindowBordersSize")]
    public static partial int GetBorderSizes(nint window, out int top, out int left, out int bottom, out int right);

    [LibraryImport(Library, EntryPoint = "SDL_GetNumVideoDisplays")]
    private static partial int GetScreenCount();

    [LibraryImport(Library, EntryPoint = "SDL_GetDisplayUsableBounds")]
    public static partial int GetUsableArea(int screen, out Box room);

    [LibraryImport(Library, EntryPoint = "SDL_GetWindowDisplayIndex")]
    public static partial int GetScreenOfWindow(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_GetCurrentDisplayMode")]
    public static partial int GetScreenMode(int screen, out ScreenMode mode);

    [LibraryImport(Library, EntryPoint = "SDL_ShowSimpleMessageBox", StringMarshalling = StringMarshalling.Utf8)]
    public static partial int ShowMessageBox(uint kind, string title, string text, nint window);

    /// <summary>A function of OpenGL.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_GL_GetProcAddress", StringMarshalling = StringMarshalling.Utf8)]
    public static partial nint GetOpenGLFunction(string name);

    [LibraryImport(Library, EntryPoint = "SDL_StartTextInput")]
    public static partial void StartTextInput();

    [LibraryImport(Library, EntryPoint = "SDL_StopTextInput")]
    public static partial void StopTextInput();

    [LibraryImport(Library, EntryPoint = "SDL_SetTextInputRect")]
    public static partial void SetTextInputRect(in Box place);

    [LibraryImport(Library, EntryPoint = "SDL_SetClipboardText", StringMarshalling = StringMarshalling.Utf8)]
    public static partial int SetClipboardText(string text);

    [LibraryImport(Library, EntryPoint = "SDL_GetClipboardText")]
    private static partial byte* GetClipboardTextRaw();

    [LibraryImport(Library, EntryPoint = "SDL_free")]
    private static partial void Free(void* memory);

    public static void Free(nint memory) => Free((void*)memory);

    [LibraryImport(Library, EntryPoint = "SDL_OpenURL", StringMarshalling = StringMarshalling.Utf8)]
    public static partial int OpenUrl(string address);

    [LibraryImport(Library, EntryPoint = "SDL_GetPreferredLocales")]
    private static partial byte** GetPreferredLocalesRaw();

    [LibraryImport(Library, EntryPoint = "SDL_GetPowerInfo")]
    private static partial int GetPowerInfo(out int seconds, out int percent);

    public static void BringToFront(nint window)
    {
        // Where a minimised window is hidden, restoring it would also end that it was maximised.
        if (GetWindowState(window).HasFlag(WindowState.Hidden))
            ShowWindow(window);
        else if (GetWindowState(window).HasFlag(WindowState.Minimised))
            RestoreWindow(window);
        RaiseWindow(window);
    }

    public static bool IsOnBattery()
    {
        const int onBattery = 1;
        return GetPowerInfo(out _, out _) == onBattery;
    }

    /// <summary>False where no window can open.</summary>
    public static bool InitVideo()
    {
        const uint video = 0x20;
        return InitSubSystem(video) == 0;
    }

    /// <summary>What the screens have beside the system's own bars, the main one first.</summary>
    public static Box[] GetUsableAreas() =>
        [.. Enumerable.Range(0, Math.Max(0, GetScreenCount())).Select(screen => GetUsableArea(screen, out Box room) == 0 ? room : default)];

    /// <param name="pixels">RGBA, not premultiplied.</param>
    public static void SetIcon(nint window, ReadOnlySpan<byte> pixels, int size)
    {
        const uint rgba = 0x16762004;
        fixed (byte* first = pixels)
        {
            nint surface = CreateSurface(first, size, size, 32, 4 * size, rgba);
            SetWindowIcon(window, surface);
            FreeSurface(surface);
        }
    }

    public static string GetClipboardText()
    {
        byte* text = GetClipboardTextRaw();
        string copy = Marshal.PtrToStringUTF8((nint)text) ?? "";
        Free(text);
        return copy;
    }

    /// <summary>The language and region that the system's user likes best, both empty when it doesn't say.</summary>
    public static (string Language, string Region) GetPreferredLocale()
    {
        // A list of pairs of texts that ends with an empty pair.
        byte** locales = GetPreferredLocalesRaw();
        if (locales is null)
            return ("", "");
        var first = (Marshal.PtrToStringUTF8((nint)locales[0]) ?? "", Marshal.PtrToStringUTF8((nint)locales[1]) ?? "");
        Free(locales);
        return first;
    }

    public readonly record struct Box(int X, int Y, int Width, int Height);

    [StructLayout(LayoutKind.Sequential)]
    public struct ScreenMode
    {
        public uint Format;
        public int Width, Height, RefreshRate;
        nint driverData;
    }
}
