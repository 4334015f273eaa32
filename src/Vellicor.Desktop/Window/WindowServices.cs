namespace Vellicor.Desktop;

/// <summary>What worlds may ask of the window and of SDL.</summary>
sealed class WindowServices(ProgramWindow window, Device device) : IWindow, IClipboard, IBrowser
{
    Rect? textEntry;

    public int MaxFrameRate { get; set; }

    /// <summary>A window that hasn't opened yet isn't minimised: scenes may live before anybody sees them.</summary>
    public bool IsMinimised => PretendsMinimised || Sdl.GetWindowState(device.Window.Handle).HasFlag(Sdl.WindowState.Minimised);

    public bool HasFocus => window.HasFocus;

    /// <summary>For measuring where nothing can minimise a window.</summary>
    internal bool PretendsMinimised { get; set; }

    public Rect? TextInputArea
    {
        get => textEntry;
        set
        {
            textEntry = value;
            X11Keys.SetWatching(isTyping: value is not null);
            if (value is not null)
                Sdl.StartTextInput();
            UpdateTextInput();
        }
    }

    /// <summary>
    /// Windows and macOS listen only while the window has the keys, and take the place only once a text is typed. So it is told again when
    /// the window gets the keys, or another size.
    /// </summary>
    public void UpdateTextInput()
    {
        if (textEntry is not { } box)
        {
            Sdl.StopTextInput();
            return;
        }
        Rect pixels = window.Fitting.ToPixels(box);
        Sdl.SetTextInputRect(new Sdl.Box((int)pixels.X, (int)pixels.Y, (int)pixels.Width, (int)pixels.Height));
    }

    public string Text
    {
        get => Sdl.GetClipboardText();
        set => _ = Sdl.SetClipboardText(value);
    }

    /// <summary>On Linux SDL doesn't notice that the program is missing which finds the right one.</summary>
    public bool Open(Uri address) => (!OperatingSystem.IsLinux() || HasOpener) && Sdl.OpenUrl(address.AbsoluteUri) == 0;

    static bool HasOpener => (Environment.GetEnvironmentVariable("PATH") ?? "").Split(':').Any(folder => File.Exists(Path.Combine(folder, "xdg-open")));

    public void BringToFront() => Sdl.BringToFront(device.Window.Handle);

    public void Close() => window.Close();
}
