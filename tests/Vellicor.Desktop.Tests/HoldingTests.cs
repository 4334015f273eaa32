/*
 * Checks, on Windows, that the world goes on while the system itself moves the window. The test
 * posts the menu command for moving, lets a timer end the move with Escape, and compares
 * world.Frame from before and after.
 */
using System.Runtime.InteropServices;

namespace Vellicor.Desktop;

public sealed partial class HoldingTests(Screen screen)
{
    /// <summary>The system's menu moves a window as the title bar does, until Escape is pressed.</summary>
    [Fact]
    public Task The_world_lives_on_while_the_player_moves_the_window() => screen.Show(window =>
    {
        const uint keyDown = 0x100, command = 0x112;
        const nint escape = 0x1B, move = 0xF010;
        Assert.SkipUnless(OperatingSystem.IsWindows(), "Elsewhere the desktop moves windows by itself.");
        using var world = new World();
        window.Show(world);
        window.Run(2);
        Sdl.Hear(SdlEventType.Window, wanted: true);
        nint handle = FindWindow(null, "Vellicor");
        long lived = world.Frame;
        PostMessage(handle, command, move, 0);
        // The move keeps this thread busy inside window.Run, so Escape has to come from the
        // timer's thread. A period of 0 makes the timer fire only once, after a second.
        using var letGo = new Timer(_ => PostMessage(handle, keyDown, escape, 0), null, dueTime: 1000, period: 0);
        window.Run(1);
        Sdl.Hear(SdlEventType.Window, wanted: false);
        Assert.InRange(world.Frame - lived, 5, long.MaxValue);
    });

    [LibraryImport("user32.dll", EntryPoint = "FindWindowW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial nint FindWindow(string? kind, string title);

    [LibraryImport("user32.dll", EntryPoint = "PostMessageW")]
    private static partial int PostMessage(nint window, uint message, nint first, nint second);
}
