namespace Vellicor.Desktop;

/// <summary>Where the window opens: where it last lay as an ordinary one, and maximised if it was.</summary>
sealed class WindowPlace(Settings settings)
{
    /// <summary>This much of the title bar must lie on a screen, or the window can't be moved back.</summary>
    const int LeastVisible = 100;

    public bool IsMaximised => settings.GetInt("maximised") != 0;

    /// <param name="rooms">What the screens have beside the system's own bars, the main one first.</param>
    /// <returns>The corner of the frame, and the size of what is inside.</returns>
    public Sdl.Box FindOn(params Sdl.Box[] rooms)
    {
        var last = new Sdl.Box(settings.GetInt("x"), settings.GetInt("y"), settings.GetInt("width"), settings.GetInt("height"));
        if (Array.Exists(rooms, room => Fits(last, room) && IsVisible(last, room)))
            return last;
        Sdl.Box main = rooms[0] with { Height = rooms[0].Height - Fitting.TitleBar };
        (int width, int height) = Fits(last, main) ? (last.Width, last.Height) : Fitting.FirstSize(rooms[0].Width, rooms[0].Height);
        return new Sdl.Box(main.X + (main.Width - width) / 2, main.Y + (main.Height - height) / 2, width, height);
    }

    /// <param name="room">Of the screen on which the window lies.</param>
    public void Note(Sdl.Box place, Sdl.WindowState state, Sdl.Box room)
    {
        bool isMaximised = state.HasFlag(Sdl.WindowState.Maximised);
        // SDL doesn't know of a full screen that the desktop gives, and may forget that a window is maximised when it was minimised meanwhile.
        if (state.HasFlag(Sdl.WindowState.Minimised) || (!isMaximised && Fills(place, room)))
            return;
        settings.SetInt("maximised", isMaximised ? 1 : 0);
        if (isMaximised)
            place = FindOn(room);
        settings.SetInt("x", place.X);
        settings.SetInt("y", place.Y);
        settings.SetInt("width", place.Width);
        settings.SetInt("height", place.Height);
    }

    public void Save() => settings.Save();

    static bool Fits(Sdl.Box window, Sdl.Box room) =>
        window.Width > 0 && window.Height > 0 && window.Width <= room.Width && window.Height < room.Height && !Fills(window, room);

    static bool Fills(Sdl.Box window, Sdl.Box room) => window.Width >= room.Width && window.Height >= room.Height - Fitting.TitleBar;

    static bool IsVisible(Sdl.Box window, Sdl.Box room) => window.Y >= room.Y && window.Y + window.Height / 2 < room.Y + room.Height
        && window.X + window.Width > room.X + LeastVisible && window.X < room.X + room.Width - LeastVisible;
}
