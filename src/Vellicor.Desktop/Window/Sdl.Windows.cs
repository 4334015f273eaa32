using System.Runtime.InteropServices;

namespace Vellicor.Desktop;

// Functions of SDL for windows and screens
static unsafe partial class Sdl
{
    [Flags]
    public enum WindowState : uint { Hidden = 0x08, Minimised = 0x40, Maximised = 0x80 }

    [StructLayout(LayoutKind.Sequential)]
    public struct ScreenMode
    {
        public uint Format;
        public int Width;
        public int Height;

        /// <summary>Refresh rate in hertz, or 0 if it is unknown.</summary>
        public int RefreshRate;
        nint driverData;
    }

    /// <summary>
    /// Connects to the desktop, which only Linux may lack. Doing this before anything else avoids the confusing messages that other libraries would
    /// print.
    /// </summary>
    /// <exception cref="NoDesktopException">There is no desktop on which a window could open.</exception>
    public static void ConnectToDesktop()
    {
        const uint videoSubsystem = 0x20;
        SetHints();
        if (OperatingSystem.IsLinux() && InitSubSystem(videoSubsystem) != 0)
            throw new NoDesktopException();
    }

    [LibraryImport(Library, EntryPoint = "SDL_InitSubSystem")]
    private static partial int InitSubSystem(uint subsystems);

    [LibraryImport(Library, EntryPoint = "SDL_ShowWindow")]
    public static partial void ShowWindow(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_HideWindow")]
    public static partial void HideWindow(nint window);

    /// <summary>Maximises a window. If the system is Windows, this also shows a hidden window.</summary>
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

    /// <summary>Measures the title bar and the borders around the window's drawing area, in pixels.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_GetWindowBordersSize")]
    public static partial int GetBorderSizes(nint window, out int top, out int left, out int bottom, out int right);

    /// <summary>Shows a window in front of all others, even if it was minimised.</summary>
    public static void BringToFront(nint window)
    {
        // Some desktops hide a minimised window. It only has to be shown again: RestoreWindow would take the full size from a maximised window.
        WindowState state = GetWindowState(window);
        if (state.HasFlag(WindowState.Hidden))
            ShowWindow(window);
        else if (state.HasFlag(WindowState.Minimised))
            RestoreWindow(window);
        RaiseWindow(window);
    }

    /// <param name="pixels">Four bytes for each pixel: red, green, blue and alpha, not premultiplied.</param>
    /// <param name="size">Width and height of the icon in pixels.</param>
    public static void SetIcon(nint window, ReadOnlySpan<byte> pixels, int size)
    {
        const uint rgbaFormat = 0x16762004;
        const int bytesPerPixel = 4;
        fixed (byte* firstByte = pixels)
        {
            nint surface = CreateSurface(firstByte, size, size, bitsPerPixel: 8 * bytesPerPixel, bytesPerRow: bytesPerPixel * size, rgbaFormat);
            SetWindowIcon(window, surface);
            FreeSurface(surface);
        }
    }

    [LibraryImport(Library, EntryPoint = "SDL_CreateRGBSurfaceWithFormatFrom")]
    private static partial nint CreateSurface(void* pixels, int width, int height, int bitsPerPixel, int bytesPerRow, uint format);

    [LibraryImport(Library, EntryPoint = "SDL_FreeSurface")]
    private static partial void FreeSurface(nint surface);

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowIcon")]
    private static partial void SetWindowIcon(nint window, nint surface);

    /// <summary>The index of the screen on which most of a window lies.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_GetWindowDisplayIndex")]
    public static partial int GetScreenOfWindow(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_GetCurrentDisplayMode")]
    public static partial int GetScreenMode(int screen, out ScreenMode mode);

    /// <summary>The part of a screen that taskbars and menus leave free.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_GetDisplayUsableBounds")]
    public static partial int GetUsableArea(int screen, out Box area);

    /// <summary>The parts of all screens that taskbars and menus leave free. The main screen comes first.</summary>
    public static Box[] GetUsableAreas()
    {
        var areas = new Box[Math.Max(0, GetScreenCount())];
        for (int screen = 0; screen < areas.Length; screen++)
            if (GetUsableArea(screen, out Box area) == 0)
                areas[screen] = area;
        return areas;
    }

    /// <returns>Number of screens, or a negative value if there is no desktop.</returns>
    [LibraryImport(Library, EntryPoint = "SDL_GetNumVideoDisplays")]
    private static partial int GetScreenCount();

    [LibraryImport(Library, EntryPoint = "SDL_EnableScreenSaver")]
    public static partial void EnableScreenSaver();

    [LibraryImport(Library, EntryPoint = "SDL_DisableScreenSaver")]
    public static partial void DisableScreenSaver();

    /// <returns>0 if the screen stays on.</returns>
    [LibraryImport(Library, EntryPoint = "SDL_IsScreenSaverEnabled")]
    public static partial int IsScreenSaverEnabled();

    /// <param name="type">Which icon the message box has.</param>
    /// <param name="window">The window in front of which it appears, or 0.</param>
    [LibraryImport(Library, EntryPoint = "SDL_ShowSimpleMessageBox", StringMarshalling = StringMarshalling.Utf8)]
    public static partial int ShowMessageBox(uint type, string title, string text, nint window);

    /// <summary>The address of an OpenGL function.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_GL_GetProcAddress", StringMarshalling = StringMarshalling.Utf8)]
    public static partial nint GetOpenGLFunction(string name);
}
