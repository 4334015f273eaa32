using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Vellicor.Desktop;

// While the player drags the title bar or a border, fetching events takes as long as he holds the mouse button: on Windows always, on macOS at the
// borders. Only an event watch is called meanwhile, many times a second, to redraw the window. It runs the game's frames, so that the game doesn't
// stand still.
public sealed unsafe partial class ProgramWindow
{
    /// <summary>The window for which this thread is just now fetching events from SDL. Null while the thread runs a frame of the game.</summary>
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
        ProgramWindow? windowHeldUpByDrag = mustBeRedrawn ? windowInPumpEvents : null;
        if (windowHeldUpByDrag is { isClosingRequested: false })
            RunFrameWithinPumpEvents(windowHeldUpByDrag);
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
