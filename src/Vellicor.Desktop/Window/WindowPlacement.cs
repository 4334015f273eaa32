namespace Vellicor.Desktop;

/// <summary>Where the window opens: where it last lay as an ordinary one, and maximised if it was.</summary>
sealed class WindowPlacement(Settings settings)
{
    /// <summary>This much of the title bar must lie on a screen, or the window can't be moved back.</summary>
    const int LeastVisible = 100;

    /// <summary>It had this size when it was no longer maximised: as large as before, or what a smaller screen has left of that.</summary>
    (int Width, int Height) restored;

    public bool IsMaximised => settings.GetInt("maximised") != 0;

    /// <summary>Without a size as long as the player gave it none.</summary>
    Sdl.Box Last => new(settings.GetInt("x", int.MinValue), settings.GetInt("y"), settings.GetInt("width"), settings.GetInt("height"));

    /// <param name="rooms">What the screens have beside the system's own bars, the main one first.</param>
    /// <returns>The corner of the frame, and the size of what is inside.</returns>
    public Sdl.Box ChooseArea(params Sdl.Box[] rooms)
    {
        foreach (Sdl.Box room in rooms)
            if (IsVisible(LastOn(room), room))
                return MoveInto(room, LastOn(room));
        Sdl.Box main = rooms[0], window = LastOn(main);
        return window with
        {
            X = main.X + (main.Width - window.Width) / 2,
            Y = main.Y + Math.Max(0, main.Height - CanvasFit.TitleBarHeight - window.Height) / 2,
        };
    }

    /// <summary>It is kept at once: a screen may go without a word.</summary>
    /// <param name="room">Of the screen on which the window lies.</param>
    public void Remember(Sdl.Box place, Sdl.WindowState state, Sdl.Box room)
    {
        bool isMaximised = state.HasFlag(Sdl.WindowState.Maximised);
        // SDL doesn't know of a full screen that the desktop gives, and may forget that a window is maximised when it was minimised meanwhile.
        if (state.HasFlag(Sdl.WindowState.Minimised) || (!isMaximised && Fills(place, room)))
            return;
        if (isMaximised)
            place = ChooseArea(room);
        else if (IsMaximised)
            restored = (place.Width, place.Height);
        settings.SetInt("maximised", isMaximised ? 1 : 0);
        Sdl.Box last = LastOn(room);
        settings.SetInt("x", place.X);
        settings.SetInt("y", place.Y);
        // The size that a screen gave it is nobody's wish, and no other screen's.
        if ((place.Width, place.Height) != (last.Width, last.Height) && (place.Width, place.Height) != restored)
        {
            restored = default;
            settings.SetInt("width", place.Width);
            settings.SetInt("height", place.Height);
        }
        settings.Save();
    }

    /// <summary>At the last corner, as large as the player made it. Where that doesn't fit, it has the first size for this screen.</summary>
    Sdl.Box LastOn(Sdl.Box room)
    {
        if (Fits(Last, room))
            return Last;
        (int width, int height) = CanvasFit.ChooseWindowSize(room.Width, room.Height);
        return Last with { Width = width, Height = height };
    }

    /// <summary>Only the player may leave a part of it outside.</summary>
    Sdl.Box MoveInto(Sdl.Box room, Sdl.Box window) => window == Last ? window : window with
    {
        X = Math.Clamp(window.X, room.X, room.X + room.Width - window.Width),
        Y = Math.Min(window.Y, room.Y + Math.Max(0, room.Height - CanvasFit.TitleBarHeight - window.Height)),
    };

    static bool Fits(Sdl.Box window, Sdl.Box room) =>
        window.Width > 0 && window.Height > 0 && window.Width <= room.Width && window.Height < room.Height && !Fills(window, room);

    static bool Fills(Sdl.Box window, Sdl.Box room) => window.Width >= room.Width && window.Height >= room.Height - CanvasFit.TitleBarHeight;

    static bool IsVisible(Sdl.Box window, Sdl.Box room) => window.Y >= room.Y && window.Y + window.Height / 2 < room.Y + room.Height
        && window.X + window.Width > room.X + LeastVisible && window.X < room.X + room.Width - LeastVisible;
}
