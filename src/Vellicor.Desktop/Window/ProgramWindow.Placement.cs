using Xna = Microsoft.Xna.Framework;

namespace Vellicor.Desktop;

public sealed partial class ProgramWindow
{
    const byte Moved = 4, Restored = 9;

    /// <summary>Desktops tell of a new size and of a new state one after the other. After this many frames they belong together.</summary>
    const int RestFrames = 12;

    int framesToRest;
    bool isShown;

    void OpenWindow()
    {
        Sdl.Box[] rooms = Sdl.GetUsableAreas();
        if (placement is null || rooms.Length == 0)
        {
            device.OpenWindow((int)Canvas.Width, (int)Canvas.Height);
            return;
        }
        Sdl.Box found = placement.ChooseArea(rooms);
        device.OpenWindow(found.Width, found.Height);
        var corner = new Xna.Point(found.X, found.Y);
        device.Window.Position = corner;
        // SDL places a window by its inside, but on Linux by its frame as long as it isn't shown. Each screen's scaling has its own frames: only
        // there it can be measured.
        if (!OperatingSystem.IsLinux())
            device.Window.Position = corner + (corner - FindCorner());
    }

    /// <summary>
    /// Called after each frame: the first one takes long, and so long the window would be black. Once it was there, it is hidden because the
    /// player wants it so: most systems hide what is minimised.
    /// </summary>
    void ShowWindow()
    {
        if (isShown)
            return;
        isShown = true;
        nint window = device.Window.Handle;
        if (placement is { IsMaximised: true })
            Sdl.MaximiseWindow(window);    // Windows shows it by this already
        Sdl.ShowWindow(window);
    }

    void NotePlace()
    {
        if (placement is null || framesToRest == 0 || --framesToRest > 0)
            return;
        nint window = device.Window.Handle;
        Xna.Point corner = FindCorner();
        if (Sdl.GetUsableArea(Sdl.GetScreenOfWindow(window), out Sdl.Box room) == 0)
            placement.Remember(new Sdl.Box(corner.X, corner.Y, Fitting.Width, Fitting.Height), Sdl.GetWindowState(window), room);
    }

    /// <summary>Of the frame.</summary>
    Xna.Point FindCorner()
    {
        _ = Sdl.GetBorderSizes(device.Window.Handle, out int top, out int left, out _, out _);
        return device.Window.Position - new Xna.Point(left, top);
    }
}
