using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Vellicor.Desktop;

/// <summary>
/// While the player holds the title bar or a border, Windows doesn't come back from fetching events, nor does macOS while a border is held.
/// All that is heard meanwhile is that the window wants to be drawn, many times a second: then the world lives on as well.
/// </summary>
public sealed unsafe partial class ProgramWindow
{
    /// <summary>The one for which this thread is fetching events; none while a frame is under way.</summary>
    [ThreadStatic] static ProgramWindow? fetching;

    void FetchEvents()
    {
        fetching = this;
        Sdl.PumpEvents();
        fetching = null;
    }

    static void KeepRunningWhileHeld()
    {
        if (!OperatingSystem.IsLinux())
            Sdl.AddEventWatch(&LiveWhileHeld, 0);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int LiveWhileHeld(nint data, SdlEvent* happened)
    {
        const byte exposed = 3;
        if (fetching is not { isClosed: false } window || *happened is not { Type: SdlEventType.Window, WindowEvent: exposed })
            return 0;
        fetching = null;
        // An exception would end the program here: the system's own code can't pass it on.
        window.World?.RunGuarded(window, static window => window.RunFrame());
        fetching = window;
        return 0;
    }
}
