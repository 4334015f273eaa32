namespace Vellicor.Engine;

public interface IClipboard
{
    string Text { get; set; }
}

public interface IBrowser
{
    /// <summary>Opens a page in the player's web browser. Returns false if the system has none.</summary>
    /// <param name="address">An address that the caller has checked.</param>
    bool Open(Uri address);
}

/// <summary>The computer on which the game runs.</summary>
public interface IMachine
{
    /// <summary>Identifies this installation to the game server. Whoever knows it can use the account, so it must never be logged or shown.</summary>
    string Id { get; }

    /// <summary>
    /// Code of the language of the player's system, such as "ko", "en" or, for traditional Chinese, "zh-Hant". English if the system has no font for its
    /// language.
    /// </summary>
    string Language { get; }

    /// <summary>Two-letter code of the player's region, or an empty text if the system has none.</summary>
    string Region { get; }

    bool IsOnline { get; }

    /// <summary>Whether the computer runs on battery. False if it has none or the system doesn't tell.</summary>
    bool IsOnBattery { get; }

    /// <summary>
    /// Files of the game that exist but can't be read, for example because another user of the system started the game in this folder. The game
    /// doesn't replace them.
    /// </summary>
    IReadOnlyList<string> UnreadableFiles { get; }
}

/// <summary>The window that shows the game.</summary>
public interface IWindow
{
    /// <summary>Frames a second that the window draws at most. 0 stands for the refresh rate of the screen.</summary>
    int MaxFrameRate { get; set; }

    bool IsMinimised { get; }

    /// <summary>Whether the window has the keyboard focus. A window without it may still be visible.</summary>
    bool HasFocus { get; }

    /// <summary>Where on the canvas the player is typing, or null if he isn't. The system shows its input method there.</summary>
    Rect? TextInputArea { get; set; }

    /// <summary>Shows the window in front of all others, even if it was minimised.</summary>
    void BringToFront();

    /// <summary>Ends the program after this frame, without asking the player.</summary>
    void Close();
}
