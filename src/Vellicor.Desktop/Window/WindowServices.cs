namespace Vellicor.Desktop;

/// <summary>The services that worlds get from the window and from SDL.</summary>
sealed class WindowServices(ProgramWindow window) : IWindow, IClipboard, IBrowser
{
    Rect? textInputArea;

    public int MaxFrameRate { get; set; }

    /// <summary>Whether the window is minimised. This is false before the window has opened, although the game already runs.</summary>
    public bool IsMinimised => PretendsMinimised || Sdl.GetWindowState(window.Handle).HasFlag(Sdl.WindowState.Minimised);

    /// <summary>Lets benchmarks and tests measure a minimised window without a desktop that could minimise it.</summary>
    internal bool PretendsMinimised { get; set; }

    public bool HasFocus => window.HasFocus;

    public Rect? TextInputArea
    {
        get => textInputArea;
        set
        {
            textInputArea = value;
            X11Keys.WatchKeysWhileTyping(isTyping: value is not null);
            if (value is not null)
                Sdl.StartTextInput();
            UpdateTextInput();
        }
    }

    /// <summary>The text in the clipboard.</summary>
    public string Text
    {
        get => Sdl.GetClipboardText();
        set => _ = Sdl.SetClipboardText(value);
    }

    /// <summary>
    /// Tells the system where the player is typing, or that he isn't. This is repeated when the window gets another size, and when it gets the focus, because
    /// Windows and macOS ignore it while another window has the focus.
    /// </summary>
    public void UpdateTextInput()
    {
        if (textInputArea is not { } area)
        {
            Sdl.StopTextInput();
            return;
        }
        Rect pixels = window.CanvasFit.ToPixels(area);
        Sdl.SetTextInputRect(new Sdl.Box((int)pixels.X, (int)pixels.Y, (int)pixels.Width, (int)pixels.Height));
    }

    public bool Open(Uri address)
    {
        // The program xdg-open opens pages on Linux. If it is missing, SDL still reports success, so this must be checked before.
        if (OperatingSystem.IsLinux() && !IsInstalled("xdg-open"))
            return false;
        return Sdl.OpenUrl(address.AbsoluteUri) == 0;
    }

    public void BringToFront() => Sdl.BringToFront(window.Handle);

    public void Close() => window.Close();

    static bool IsInstalled(string program)
    {
        string searchPath = Environment.GetEnvironmentVariable("PATH") ?? "";
        return searchPath.Split(':').Any(folder => File.Exists(Path.Combine(folder, program)));
    }
}
