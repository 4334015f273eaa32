using Xna = Microsoft.Xna.Framework;

namespace Vellicor.Desktop;

// Where the window opens, and how it remembers its position.
public sealed partial class ProgramWindow
{
    /// <summary>The remembered position, or null if the window doesn't remember it or isn't open yet.</summary>
    WindowPlacement? placement;

    bool hasBeenShown;

    /// <summary>Creates the window at its last position. It stays hidden.</summary>
    void OpenAtLastPosition()
    {
        if (folders is not null)
            placement = new WindowPlacement(new Settings(Path.Combine(folders.Data, "window.json")));
        Sdl.Box[] screenAreas = Sdl.GetUsableAreas();
        if (placement is null || screenAreas.Length == 0)
        {
            device.OpenWindow((int)Canvas.Width, (int)Canvas.Height);
            return;
        }

        Sdl.Box area = placement.ChooseArea(screenAreas);
        device.OpenWindow(area.Width, area.Height);
        var corner = new Xna.Point(area.X, area.Y);
        device.Window.Position = corner;

        // The remembered position is that of the window's frame, which includes the title bar. But SDL has now placed the drawing area there, so the window
        // must still be moved. Only on Linux has SDL placed the frame there.
        bool isDrawingAreaAtCorner = !OperatingSystem.IsLinux();
        if (isDrawingAreaAtCorner)
            MoveFrameToCorner(corner);
    }

    /// <summary>
    /// Moves the window by the size of its left border and its title bar. The corner of its frame then lies where the corner of its drawing area was before.
    /// The size of the borders can only be measured when the window is on its screen.
    /// </summary>
    void MoveFrameToCorner(Xna.Point corner)
    {
        Xna.Point borderSize = corner - GetFrameCorner();
        device.Window.Position = corner + borderSize;
    }

    /// <summary>
    /// Called after each frame, but shows the window only after the first one. Before that the player would see a black window, because the first frame takes
    /// long. Later the window may be hidden because the player has minimised it, and must stay so.
    /// </summary>
    void ShowWindowOnce()
    {
        if (hasBeenShown)
            return;
        hasBeenShown = true;
        nint window = device.Window.Handle;
        if (placement is { IsMaximised: true })
            Sdl.MaximiseWindow(window);
        Sdl.ShowWindow(window);
        RedrawFrameLostWhileHidden();
        SetIcon();
    }

    /// <summary>
    /// Draws the frame again, because systems forget what was drawn while the window was hidden. Otherwise the player would see an empty window until the next
    /// frame.
    /// </summary>
    void RedrawFrameLostWhileHidden() => device.RunOneFrame();

    /// <summary>Saves the position and size of the window some frames after they have changed.</summary>
    void RememberPlacement()
    {
        if (placement is null || !placement.CountFrame())
            return;

        nint window = device.Window.Handle;
        Xna.Point corner = GetFrameCorner();
        var frameCornerAndDrawingSize = new Sdl.Box(corner.X, corner.Y, CanvasFit.Width, CanvasFit.Height);
        bool hasScreen = Sdl.GetUsableArea(Sdl.GetScreenOfWindow(window), out Sdl.Box screenArea) == 0;
        if (hasScreen)
            placement.Remember(frameCornerAndDrawingSize, Sdl.GetWindowState(window), screenArea);
    }

    /// <summary>The top left corner of the window's frame, including title bar and borders.</summary>
    Xna.Point GetFrameCorner()
    {
        _ = Sdl.GetBorderSizes(device.Window.Handle, out int top, out int left, out _, out _);
        return device.Window.Position - new Xna.Point(left, top);
    }
}
