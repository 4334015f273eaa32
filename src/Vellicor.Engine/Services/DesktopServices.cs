namespace Vellicor.Engine;

public interface IClipboard
{
    string Text { get; set; }
}

public interface IBrowser
{
    /// <summary>Opens a page in the player's own browser. The caller has checked the address.</summary>
    /// <returns>False when the machine has nothing that opens it.</returns>
    bool Open(Uri address);
}

/// <summary>The machine on which the game runs.</summary>
public interface IMachine
{
    /// <summary>Names this installation to the server. It is a credential: never log or show it.</summary>
    string Id { get; }
    /// <summary>
    /// Two-letter language of the player's system, with the script or region where it decides: "ko", "en", "zh-Hant". English when no font
    /// can write it.
    /// </summary>
    string Language { get; }
    /// <summary>Two-letter region, or an empty text.</summary>
    string Region { get; }
    bool IsOnline { get; }
    /// <summary>False also where there is no battery or the system doesn't tell.</summary>
    bool IsOnBattery { get; }
    /// <summary>
    /// Files of the game's that are there but can't be read, as after a start by another user of the system. The game leaves them as they are.
    /// </summary>
    IReadOnlyList<string> UnreadableFiles { get; }
}

/// <summary>The window that shows the game.</summary>
public interface IWindow
{
    /// <summary>Pictures a second at most; 0 is the screen's own rate.</summary>
    int MaxFrameRate { get; set; }
    bool IsMinimised { get; }
    /// <summary>What the player types comes here. False while another program has the keys, however much is seen of this one.</summary>
    bool HasFocus { get; }
    /// <summary>The player is typing into a field at this place: the system shows its input help there. Null ends it.</summary>
    Rect? TextInputArea { get; set; }
    /// <summary>Shows it in front of all others, minimised or not: the game has a question that can't wait.</summary>
    void BringToFront();
    /// <summary>Ends the program after this frame, without asking anyone.</summary>
    void Close();
}

/// <summary>All outside services for a world without a window.</summary>
public sealed class HeadlessDesktop : IClipboard, IBrowser, IMachine, IWindow
{
    public string Text { get; set; } = "";
    public string Id { get; init; } = "alone";
    public string Language { get; init; } = "ko";
    public string Region { get; init; } = "KR";
    public bool IsOnline { get; set; } = true;
    public bool IsOnBattery { get; set; }
    public IReadOnlyList<string> UnreadableFiles { get; init; } = [];
    public int MaxFrameRate { get; set; }
    public bool IsMinimised { get; set; }
    public bool HasFocus { get => field && !IsMinimised; set; } = true;
    public Rect? TextInputArea { get; set; }
    public bool IsClosed { get; private set; }
    /// <summary>The last page that was opened.</summary>
    public Uri? LastOpenedPage { get; private set; }

    public bool HasBrowser { get; set; } = true;

    public bool Open(Uri address)
    {
        if (HasBrowser)
            LastOpenedPage = address;
        return HasBrowser;
    }

    public void BringToFront() => IsMinimised = false;

    public void Close() => IsClosed = true;
}
