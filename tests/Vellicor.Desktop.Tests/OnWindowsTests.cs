using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Vellicor.Desktop;

/// <summary>What only Windows does to a window.</summary>
public sealed partial class OnWindowsTests(Screen screen)
{
    static nint Handle => Process.GetCurrentProcess().MainWindowHandle;

    /// <summary>The system's menu moves a window as the title bar does, until Escape is pressed.</summary>
    [Fact]
    public Task The_world_lives_on_while_the_player_moves_the_window() => Show(window =>
    {
        const uint keyDown = 0x100, command = 0x112;
        const nint escape = 0x1B, move = 0xF010;
        using var world = new World();
        window.Show(world);
        window.Run(2);
        Sdl.EnableEvents(SdlEventType.Window, isEnabled: true);
        nint handle = Handle;
        long lived = world.FrameCount;
        PostMessage(handle, command, move, 0);
        using var letGo = new Timer(_ => PostMessage(handle, keyDown, escape, 0), null, dueTime: 1000, period: 0);
        window.Run(1);
        Sdl.EnableEvents(SdlEventType.Window, isEnabled: false);
        Assert.InRange(world.FrameCount - lived, 5, long.MaxValue);
    });

    [Fact]
    public Task Keys_belong_to_the_input_help_only_while_a_text_is_typed_and_it_knows_where() => Show(window =>
    {
        const int asInNewWindow = 0x10;
        using var world = new World();
        window.Show(world);
        window.Run(2);
        _ = Associate(Handle, 0, asInNewWindow);
        Assert.Equal(1, Sdl.PushEvent(new SdlEvent { Type = SdlEventType.Window, WindowEvent = SdlWindowEvent.FocusGained }));
        window.Run(1);
        Assert.Equal(0, GetInputHelp(Handle));

        world.GetService<IWindow>().TextInputArea = new Rect(100f, 200f, 300f, 40f);
        nint help = GetInputHelp(Handle);
        Assert.Equal(1, GetListPlace(help, 0, out ListPlace place));
        Rect field = window.CanvasFit.ToPixels(new Rect(100f, 200f, 300f, 40f));
        Assert.Equal(((int)field.X, (int)field.Y, (int)field.Right, (int)field.Bottom), (place.Left, place.Top, place.Right, place.Bottom));
        world.GetService<IWindow>().TextInputArea = null;
        Assert.Equal(0, GetInputHelp(Handle));
    });

    Task Show(Action<ProgramWindow> test)
    {
        Assert.SkipUnless(OperatingSystem.IsWindows(), "For Windows alone.");
        return screen.Show(test);
    }

    [StructLayout(LayoutKind.Sequential)]
    struct ListPlace
    {
        public int Number, Style, X, Y, Left, Top, Right, Bottom;
    }

    [LibraryImport("user32.dll", EntryPoint = "PostMessageW")]
    private static partial int PostMessage(nint window, uint message, nint first, nint second);

    [LibraryImport("imm32.dll", EntryPoint = "ImmAssociateContextEx")]
    private static partial int Associate(nint window, nint help, int how);

    [LibraryImport("imm32.dll", EntryPoint = "ImmGetContext")]
    private static partial nint GetInputHelp(nint window);

    [LibraryImport("imm32.dll", EntryPoint = "ImmGetCandidateWindow")]
    private static partial int GetListPlace(nint help, int list, out ListPlace place);
}
