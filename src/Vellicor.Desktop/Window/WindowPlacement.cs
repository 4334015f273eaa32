namespace Vellicor.Desktop;

/// <summary>
/// Remembers where the window was, and chooses where it opens. A position is always that of the window's frame, a size that of its drawing area.
/// Screen areas are the parts of the screens that taskbars and menus leave free.
/// </summary>
sealed class WindowPlacement(Settings settings)
{
    /// <summary>How much of the title bar must lie on a screen, in pixels. Otherwise the player can't grab the window to move it back.</summary>
    const int MinVisibleWidth = 100;

    /// <summary>
    /// Number of frames to wait after the window has changed, before its position, size and state are read. Systems report these one after the other,
    /// and in between they don't fit together.
    /// </summary>
    const int SettlingFrames = 12;

    /// <summary>Frames until a changed position, size or state of the window must be read. 0 if nothing has changed.</summary>
    int framesUntilSettled;

    /// <summary>
    /// The size that the system gave the window when the player ended its maximised state. The player hasn't chosen this size, so it isn't saved.
    /// </summary>
    (int Width, int Height) restoredSize;

    public bool IsMaximised => settings.GetInt("maximised") != 0;

    /// <summary>
    /// Position and size of the window when it was last neither maximised nor minimised. The size is 0 until the player has changed it.
    /// </summary>
    Sdl.Box RememberedArea =>
        new(settings.GetInt("x", int.MinValue), settings.GetInt("y"), settings.GetInt("width"), settings.GetInt("height"));

    /// <summary>Chooses where the window opens: at its last position, or in the middle of the main screen if that is no longer visible.</summary>
    /// <param name="screenAreas">The areas of all screens, the main one first.</param>
    public Sdl.Box ChooseArea(params Sdl.Box[] screenAreas)
    {
        foreach (Sdl.Box screenArea in screenAreas)
        {
            Sdl.Box window = GetAreaForScreen(screenArea);
            if (IsVisible(window, screenArea))
                return MoveOntoScreen(window, screenArea);
        }

        Sdl.Box mainScreen = screenAreas[0];
        Sdl.Box centredWindow = GetAreaForScreen(mainScreen);
        int freeHeight = Math.Max(0, mainScreen.Height - CanvasFit.TitleBarHeight - centredWindow.Height);
        return centredWindow with
        {
            X = mainScreen.X + (mainScreen.Width - centredWindow.Width) / 2,
            Y = mainScreen.Y + freeHeight / 2,
        };
    }

    /// <summary>Begins to wait until the window has settled, if the event tells of another position, size or state.</summary>
    public void HandleEvent(in SdlEvent sdlEvent)
    {
        bool hasChanged = sdlEvent.Type == SdlEventType.Window && sdlEvent.WindowEvent
            is SdlWindowEvent.Moved or SdlWindowEvent.Resized or SdlWindowEvent.SizeChanged
            or SdlWindowEvent.Minimised or SdlWindowEvent.Maximised or SdlWindowEvent.Restored;
        if (hasChanged)
            framesUntilSettled = SettlingFrames;
    }

    /// <summary>Called in each frame. Returns true once after each change, when the window has settled. Then <see cref="Remember"/> must be called.</summary>
    public bool CountFrame()
    {
        if (framesUntilSettled == 0)
            return false;
        framesUntilSettled--;
        return framesUntilSettled == 0;
    }

    /// <summary>Saves the window's current placement at once, because it is lost if its screen is disconnected.</summary>
    /// <param name="screenArea">The area of the screen on which the window lies.</param>
    public void Remember(Sdl.Box window, Sdl.WindowState state, Sdl.Box screenArea)
    {
        bool isMaximised = state.HasFlag(Sdl.WindowState.Maximised);
        bool isMinimised = state.HasFlag(Sdl.WindowState.Minimised);

        // SDL doesn't report the full-screen mode that some desktops have. It may also forget that a window is maximised, if it has been minimised in between.
        // So the window's size is compared with that of the screen.
        bool isFullScreen = !isMaximised && FillsScreen(window, screenArea);
        if (isMinimised || isFullScreen)
            return;

        if (isMaximised)
            window = ChooseArea(screenArea);
        else if (IsMaximised)
            restoredSize = (window.Width, window.Height);
        settings.SetInt("maximised", isMaximised ? 1 : 0);

        Sdl.Box expectedArea = GetAreaForScreen(screenArea);
        settings.SetInt("x", window.X);
        settings.SetInt("y", window.Y);

        // The size is only saved if the player has chosen it. If the game or the system has chosen it for this screen, it may be wrong for other screens.
        (int, int) size = (window.Width, window.Height);
        bool hasPlayerChangedSize = size != (expectedArea.Width, expectedArea.Height) && size != restoredSize;
        if (hasPlayerChangedSize)
        {
            restoredSize = default;
            settings.SetInt("width", window.Width);
            settings.SetInt("height", window.Height);
        }
        settings.Save();
    }

    /// <summary>
    /// The remembered position and size. If the window would be too large for the screen, or has no remembered size, it gets the size that the game
    /// chooses at its first start.
    /// </summary>
    Sdl.Box GetAreaForScreen(Sdl.Box screenArea)
    {
        if (FitsScreen(RememberedArea, screenArea))
            return RememberedArea;
        (int width, int height) = CanvasFit.ChooseWindowSize(screenArea.Width, screenArea.Height);
        return RememberedArea with { Width = width, Height = height };
    }

    /// <summary>
    /// Moves a window so that all of it is visible on the screen. A window with its remembered place and size stays where it is, because the player has moved
    /// it there himself.
    /// </summary>
    Sdl.Box MoveOntoScreen(Sdl.Box window, Sdl.Box screenArea)
    {
        bool isPlayersOwnPlacement = window == RememberedArea;
        if (isPlayersOwnPlacement)
            return window;
        int freeHeight = Math.Max(0, screenArea.Height - CanvasFit.TitleBarHeight - window.Height);
        int maxX = screenArea.X + screenArea.Width - window.Width;
        int maxY = screenArea.Y + freeHeight;
        return window with { X = Math.Clamp(window.X, screenArea.X, maxX), Y = Math.Clamp(window.Y, screenArea.Y, maxY) };
    }

    /// <summary>Whether a window has a size, and is smaller than the screen.</summary>
    static bool FitsScreen(Sdl.Box window, Sdl.Box screenArea)
    {
        bool hasSize = window.Width > 0 && window.Height > 0;
        bool isSmaller = window.Width <= screenArea.Width && window.Height < screenArea.Height;
        return hasSize && isSmaller && !FillsScreen(window, screenArea);
    }

    static bool FillsScreen(Sdl.Box window, Sdl.Box screenArea) =>
        window.Width >= screenArea.Width && window.Height >= screenArea.Height - CanvasFit.TitleBarHeight;

    /// <summary>Whether the upper half of a window lies on the screen, and enough of its title bar to move it.</summary>
    static bool IsVisible(Sdl.Box window, Sdl.Box screenArea)
    {
        bool isVisibleVertically = window.Y >= screenArea.Y && window.Y + window.Height / 2 < screenArea.Y + screenArea.Height;
        bool isVisibleHorizontally = window.X + window.Width > screenArea.X + MinVisibleWidth
            && window.X < screenArea.X + screenArea.Width - MinVisibleWidth;
        return isVisibleVertically && isVisibleHorizontally;
    }
}
