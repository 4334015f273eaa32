namespace Vellicor.Desktop;

/// <summary>Where the window was when it was last closed.</summary>
sealed class WindowPlace(UserFolders? folders)
{
    /// <summary>This much of the title bar must lie on a screen, or the window can't be moved back.</summary>
    const int LeastVisible = 100;

    readonly Settings settings = new(folders is null ? null : Path.Combine(folders.Data, "window.json"));

    public (int Width, int Height) Size
    {
        get
        {
            (int width, int height) = (settings.GetInt("width"), settings.GetInt("height"));
            if (width > 0 && height > 0 && Array.Exists(Rooms(), room => width <= room.Width && height <= room.Height))
                return (width, height);
            return folders is not null && Rooms() is [var first, ..] ? Fitting.FirstSize(first.Width, first.Height) : ((int)Canvas.Width, (int)Canvas.Height);
        }
    }

    public void MoveThere(Device device)
    {
        var place = new Microsoft.Xna.Framework.Point(settings.GetInt("x"), settings.GetInt("y"));
        if (settings.Has("x") && IsOnScreen(place.X, place.Y))
            device.Window.Position = place;
        if (settings.GetInt("maximised") != 0)
            Sdl.MaximiseWindow(device.Window.Handle);
    }

    public void Remember(Device device)
    {
        Sdl.WindowState state = Sdl.GetWindowState(device.Window.Handle);
        bool isMaximised = state.HasFlag(Sdl.WindowState.Maximised);
        settings.SetInt("maximised", isMaximised ? 1 : 0);
        if (!isMaximised && !state.HasFlag(Sdl.WindowState.Minimised))
        {
            int top = 0, left = 0;
            // On Linux a window that isn't shown yet is placed by its frame, and one that is shown tells where its inside is.
            if (OperatingSystem.IsLinux())
                _ = Sdl.GetBorders(device.Window.Handle, out top, out left, out _, out _);
            settings.SetInt("x", device.Window.Position.X - left);
            settings.SetInt("y", device.Window.Position.Y - top);
            settings.SetInt("width", device.Output.BackBufferWidth);
            settings.SetInt("height", device.Output.BackBufferHeight);
        }
        settings.Save();
    }

    bool IsOnScreen(int x, int y) => Array.Exists(Rooms(), room => y >= room.Y && y < room.Y + room.Height - LeastVisible / 2
        && x + Size.Width > room.X + LeastVisible && x < room.X + room.Width - LeastVisible);

    /// <summary>What the screens have beside the system's own bars.</summary>
    static Sdl.Box[] Rooms() =>
        [.. Enumerable.Range(0, Math.Max(0, Sdl.CountScreens())).Select(screen => Sdl.GetRoom(screen, out Sdl.Box room) == 0 ? room : default)];
}
