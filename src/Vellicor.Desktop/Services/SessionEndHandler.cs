using System.Runtime.InteropServices;
using Microsoft.Win32;

namespace Vellicor.Desktop;

/// <summary>
/// Lets the game save itself when the system ends it: the player logs out, the computer shuts down, or the program gets a signal, as by Ctrl+C. The
/// system waits until this object is disposed, but only for some seconds.
/// </summary>
sealed unsafe class SessionEndHandler : IDisposable
{
    /// <summary>After this time Windows ends the program anyway.</summary>
    static readonly TimeSpan maxWait = TimeSpan.FromSeconds(5);

    readonly Action save;
    readonly Action close;
    readonly PosixSignalRegistration[] signalRegistrations;

    /// <summary>Set when the game has ended, so that Windows may end the program.</summary>
    readonly ManualResetEventSlim hasEnded = new();

    /// <summary>
    /// The function that the X server's library calls when the screen is lost. This field keeps the garbage collector from removing it.
    /// </summary>
    readonly ScreenLostHandler screenLostHandler;

    /// <summary>0 while the game runs, 1 after it has been told to close. A number, so that threads can test and set it in one step.</summary>
    int isClosing;

    delegate int ScreenLostHandler(nint display);

    /// <param name="save">Called on another thread when Windows asks whether the session may end. Another program may still prevent it.</param>
    /// <param name="close">Called once, on another thread, when the session ends.</param>
    /// <param name="quitWithoutScreen">Called when the X server has ended before the game. The program ends as soon as this action returns.</param>
    public SessionEndHandler(Action save, Action close, Action quitWithoutScreen)
    {
        this.save = save;
        this.close = close;
        screenLostHandler = _ =>
        {
            const int ignoredResult = 0;
            quitWithoutScreen();
            return ignoredResult;
        };
        if (OperatingSystem.IsLinux())
            WatchXServer();

        PosixSignal[] signals = [PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP];
        signalRegistrations = [.. signals.Select(signal => PosixSignalRegistration.Create(signal, HandleSignal))];
        if (OperatingSystem.IsWindows())
        {
            SystemEvents.SessionEnding += HandleSessionEnding;
            SystemEvents.SessionEnded += HandleSessionEnded;
        }
    }

    /// <summary>Whether the system has told the game to end.</summary>
    public bool HasSessionEnded => Volatile.Read(ref isClosing) != 0;

    public void Dispose()
    {
        hasEnded.Set();
        foreach (PosixSignalRegistration registration in signalRegistrations)
            registration.Dispose();
        if (OperatingSystem.IsWindows())
        {
            SystemEvents.SessionEnding -= HandleSessionEnding;
            SystemEvents.SessionEnded -= HandleSessionEnded;
        }
    }

    void WatchXServer()
    {
        if (!NativeLibrary.TryLoad("libX11.so.6", out nint library) || !NativeLibrary.TryGetExport(library, "XSetIOErrorHandler", out nint address))
            return;
        var setErrorHandler = (delegate* unmanaged<nint, nint>)address;
        setErrorHandler(Marshal.GetFunctionPointerForDelegate(screenLostHandler));
    }

    void HandleSignal(PosixSignalContext signal)
    {
        signal.Cancel = true;
        CloseGame();

        // On Windows, the signal may mean that the console is being closed. Windows then ends the program as soon as this method returns, so the
        // method waits until the game has ended.
        bool mayProgramEndAfterHandler = OperatingSystem.IsWindows();
        if (mayProgramEndAfterHandler)
            hasEnded.Wait(maxWait);
    }

    void HandleSessionEnding(object sender, SessionEndingEventArgs arguments) => save();

    void HandleSessionEnded(object sender, SessionEndedEventArgs arguments)
    {
        CloseGame();
        hasEnded.Wait(maxWait);
    }

    /// <summary>Closes the game. Only the first call has an effect, because systems often report the end of a session twice.</summary>
    void CloseGame()
    {
        if (Interlocked.Exchange(ref isClosing, 1) != 0)
            return;
        Log.Info("The system ends the game.");
        close();
    }
}
