/*
 * Answers four desktop interfaces from properties in memory; a new world registers one instance
 * for all four, so they share its state.
 */
namespace Vellicor.Engine;

/// <summary>The desktop services of a world without a window. Tests set their properties.</summary>
public sealed class HeadlessDesktop : IClipboard, IBrowser, IMachine, IWindow
{
    /// <summary>The text in the clipboard.</summary>
    public string Text { get; set; } = "";

    public string Id { get; init; } = "alone";
    public string Language { get; init; } = "ko";
    public string Region { get; init; } = "KR";
    public bool IsOnline { get; set; } = true;
    public bool IsOnBattery { get; set; }
    public IReadOnlyList<string> UnreadableFiles { get; init; } = [];

    public int MaxFrameRate { get; set; }
    public bool IsMinimised { get; set; }
    /// <summary>
    /// The stored value outlasts minimising: if it is true, this reads false while IsMinimised is
    /// set and true again after BringToFront.
    /// </summary>
    public bool HasFocus { get => field && !IsMinimised; set; } = true;
    public Rect? TextInputArea { get; set; }

    public bool IsClosed { get; private set; }

    public bool HasBrowser { get; set; } = true;
    public Uri? LastOpenedPage { get; private set; }

    public bool Open(Uri address)
    {
        // Without a browser the address is dropped, and LastOpenedPage keeps its earlier value.
        if (HasBrowser)
            LastOpenedPage = address;
        return HasBrowser;
    }

    public void BringToFront() => IsMinimised = false;

    /// <summary>
    /// Only sets a flag, which World.Step doesn't read.
    /// </summary>
    public void Close() => IsClosed = true;
}
