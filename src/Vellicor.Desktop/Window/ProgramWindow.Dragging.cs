using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Vellicor.Desktop;

// Keeps the game running while the player drags the title bar or a border of the window. Windows only returns from fetching events when he releases the mouse
// button, and so does macOS for borders. But many times a second SDL calls an event watch, so that the window is redrawn. This event watch runs the game's
// frames.
public sealed unsafe partial class ProgramWindow
{
    /// <summary>The window for which this thread is fetching events from SDL at the moment. Null while the thread does anything else.</summary>
    [ThreadStatic] static ProgramWindow? windowInPumpEvents;

    void PumpEvents()
    {
        windowInPumpEvents = this;
        Sdl.PumpEvents();
        windowInPumpEvents = null;
    }

    static void KeepRunningWhileDragged()
    {
        if (!OperatingSystem.IsLinux())
            Sdl.AddEventWatch(&RunFrameWhileDragged, data: 0);
    }

    /// <summary>Called by SDL for each event, as soon as it occurs. The result has no meaning.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int RunFrameWhileDragged(nint data, SdlEvent* sdlEvent)
    {
        const int ignoredResult = 0;
        bool mustBeRedrawn = *sdlEvent is { Type: SdlEventType.Window, WindowEvent: SdlWindowEvent.Exposed };
        if (mustBeRedrawn && windowInPumpEvents is { isClosingRequested: false } draggedWindow)
            RunFrameWithinPumpEvents(draggedWindow);
        return ignoredResult;
    }

    /// <summary>Runs a frame while events are being fetched. Other events that occur during the frame don't start another frame within it.</summary>
    static void RunFrameWithinPumpEvents(ProgramWindow draggedWindow)
    {
        windowInPumpEvents = null;

        // An exception that isn't caught here would end the program, as it can't pass through the system's own code.
        draggedWindow.World?.RunGuarded(draggedWindow, static window => window.RunFrame());
        windowInPumpEvents = draggedWindow;
    }
}
