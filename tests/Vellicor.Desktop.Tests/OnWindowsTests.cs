/*
 * Tests moving the window and typing with an input method, by calling Windows directly. Each test
 * goes through Show, which skips it on other systems and otherwise runs it on the thread of the
 * shared window. As later tests get the same window, each one has to undo its changes to events
 * and text input.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Vellicor.Desktop;

/// <summary>Tests how the window handles what only the system Windows does.</summary>
public sealed partial class OnWindowsTests(Screen screen)
{
    static nint WindowHandle => Process.GetCurrentProcess().MainWindowHandle;

    Task Show(Action<ProgramWindow> test)
    {
        Assert.SkipUnless(OperatingSystem.IsWindows(), "For Windows alone.");
        return screen.Show(test);
    }

    [Fact]
    public Task The_game_keeps_running_while_the_player_moves_the_window() => Show(window =>
    {
        using var world = new World();
        window.Show(world);
        // The world has to be running already, so that its first frames aren't counted as frames
        // during the move.
        window.Run(frames: 2);
        long framesBefore = world.FrameCount;

        MoveWindowForOneSecond(window);

        // Windows handles a move in a message loop of its own, which holds up the normal loop.
        // Frames counted in that second must therefore have been drawn from within the move.
        Assert.InRange(world.FrameCount - framesBefore, 5, long.MaxValue);
    });

    /// <summary>Moves the window by the command in its menu, which works like dragging the title bar. Escape ends it.</summary>
    static void MoveWindowForOneSecond(ProgramWindow window)
    {
        const uint keyDownMessage = 0x100;
        const uint menuCommandMessage = 0x112;
        const nint escapeKey = 0x1B;
        const nint moveCommand = 0xF010;
        // The shared window normally ignores window events, so they are switched on for the move
        // and off again after it.
        Sdl.EnableEvents(SdlEventType.Window, isEnabled: true);
        nint handle = WindowHandle;
        // Posting only queues the command and returns. It takes effect in the Run below.
        PostMessage(handle, menuCommandMessage, moveCommand, 0);
        // The window thread is busy with the move inside Run, so Escape has to come from a timer
        // on another thread. A period of 0 lets it fire once.
        using var escapeTimer = new Timer(_ => PostMessage(handle, keyDownMessage, escapeKey, 0), state: null, dueTime: 1000, period: 0);
        window.Run(frames: 1);
        Sdl.EnableEvents(SdlEventType.Window, isEnabled: false);
    }

    [Fact]
    public Task The_input_method_is_only_active_while_a_text_is_typed() => Show(window =>
    {
        using var world = new World();
        ShowWithInputMethod(window, world);
        // The states are stored and checked only after the text input has ended, so that a failed
        // check doesn't leave it active for the next test.
        bool isActiveAtFirst = IsInputMethodActive;

        world.GetService<IWindow>().TextInputArea = new Rect(100f, 200f, 300f, 40f);
        bool isActiveDuringInput = IsInputMethodActive;
        world.GetService<IWindow>().TextInputArea = null;

        Assert.False(isActiveAtFirst);
        Assert.True(isActiveDuringInput);
        Assert.False(IsInputMethodActive);
    });

    /// <summary>The input method shows a list of characters from which the player chooses.</summary>
    [Fact]
    public Task The_list_of_the_input_method_doesnt_cover_the_text_field() => Show(window =>
    {
        using var world = new World();
        ShowWithInputMethod(window, world);

        var textField = new Rect(100f, 200f, 300f, 40f);
        world.GetService<IWindow>().TextInputArea = textField;

        // Windows counts in pixels of the window, the text field in units of the canvas. The
        // fractions are cut off below, as the list has whole numbers.
        Rect pixels = window.CanvasFit.ToPixels(textField);
        Assert.Equal(1, GetCandidateWindow(GetInputMethod(WindowHandle), 0, out CandidateWindow list));
        Assert.Equal((int)pixels.X, list.Left);
        Assert.Equal((int)pixels.Y, list.Top);
        Assert.Equal((int)pixels.Right, list.Right);
        Assert.Equal((int)pixels.Bottom, list.Bottom);
        world.GetService<IWindow>().TextInputArea = null;
    });

    /// <summary>
    /// Windows returns 0 for a window that has no input method at the moment.
    /// </summary>
    static bool IsInputMethodActive => GetInputMethod(WindowHandle) != 0;

    /// <summary>Gives the window the input method of the system, and the focus.</summary>
    static void ShowWithInputMethod(ProgramWindow window, World world)
    {
        const int useDefaultInputMethod = 0x10;
        window.Show(world);
        window.Run(frames: 2);
        _ = AssociateInputMethod(WindowHandle, 0, useDefaultInputMethod);
        // The real focus may belong to another program, so the event is put into the queue by
        // hand. The next frame handles it.
        Assert.Equal(1, Sdl.PushEvent(new SdlEvent { Type = SdlEventType.Window, WindowEvent = SdlWindowEvent.FocusGained }));
        window.Run(frames: 1);
    }

    /// <summary>Where the input method shows the list of characters from which the player chooses.</summary>
    [StructLayout(LayoutKind.Sequential)]
    struct CandidateWindow
    {
        /// <summary>
        /// Windows fills this structure by position, so the order and the size of the fields must
        /// not change.
        /// </summary>
        public int Index;
        public int Style;
        public int X;
        public int Y;

        // The area that the list must not cover.
        public int Left;
        public int Top;
        public int Right;
        public int Bottom;
    }

    [LibraryImport("user32.dll", EntryPoint = "PostMessageW")]
    private static partial int PostMessage(nint window, uint message, nint firstParameter, nint secondParameter);

    [LibraryImport("imm32.dll", EntryPoint = "ImmAssociateContextEx")]
    private static partial int AssociateInputMethod(nint window, nint inputMethod, int flags);

    [LibraryImport("imm32.dll", EntryPoint = "ImmGetContext")]
    private static partial nint GetInputMethod(nint window);

    [LibraryImport("imm32.dll", EntryPoint = "ImmGetCandidateWindow")]
    private static partial int GetCandidateWindow(nint inputMethod, int index, out CandidateWindow candidateWindow);
}
