using System.Runtime.InteropServices;
using Microsoft.Win32;

namespace Vellicor.Desktop;

/// <summary>
/// Hears of an end that nobody can be asked about: the player logs out, the machine shuts down, a terminal is closed, Ctrl+C.
/// The system waits for the program until this is disposed, but not for long.
/// </summary>
sealed unsafe class SessionEndHandler : IDisposable
{
    /// <summary>Windows loses its patience then.</summary>
    static readonly TimeSpan longestWait = TimeSpan.FromSeconds(5);

    readonly ManualResetEventSlim isOver = new();
    readonly PosixSignalRegistration[] signals;
    readonly Action save, close;
    readonly ScreenLoss screenLost;
    int isEnding;

    delegate int ScreenLoss(nint display);

    /// <param name="save">The session may end soon. Called on another thread.</param>
    /// <param name="close">Called once, on another thread: a session's end is often told twice.</param>
    /// <param name="closeUnseen">
    /// The screen is gone. An X server that ends before its programs takes them with it, as soon as this returns.
    /// </param>
    public SessionEndHandler(Action save, Action close, Action closeUnseen)
    {
        (this.save, this.close) = (save, close);
        screenLost = _ =>
        {
            closeUnseen();
            return 0;
        };
        WatchScreen();
        signals = [.. ((PosixSignal[])[PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP])
            .Select(signal => PosixSignalRegistration.Create(signal, Heed))];
        if (!OperatingSystem.IsWindows())
            return;
        SystemEvents.SessionEnding += Save;
        SystemEvents.SessionEnded += HoldSession;
    }

    public void Dispose()
    {
        isOver.Set();
        foreach (PosixSignalRegistration signal in signals)
            signal.Dispose();
        if (!OperatingSystem.IsWindows())
            return;
        SystemEvents.SessionEnding -= Save;
        SystemEvents.SessionEnded -= HoldSession;
    }

    void WatchScreen()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libX11.so.6", out nint library) && NativeLibrary.TryGetExport(library, "XSetIOErrorHandler", out nint address))
            ((delegate* unmanaged<nint, nint>)address)(Marshal.GetFunctionPointerForDelegate(screenLost));
    }

    void Heed(PosixSignalContext signal)
    {
        signal.Cancel = true;
        Close();
        // Here a closed console ends the program as soon as this returns.
        if (OperatingSystem.IsWindows())
            isOver.Wait(longestWait);
    }

    /// <summary>Windows only asks yet: another program may keep the session from ending.</summary>
    void Save(object sender, SessionEndingEventArgs question) => save();

    void HoldSession(object sender, SessionEndedEventArgs end)
    {
        Close();
        isOver.Wait(longestWait);
    }

    void Close()
    {
        if (Interlocked.Exchange(ref isEnding, 1) != 0)
            return;
        Log.Info("The system ends the game.");
        close();
    }
}
