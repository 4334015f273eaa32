namespace Vellicor.Game;

/// <summary>How a window was closed.</summary>
public enum eMessageBoxResult
{
    Confirm = 0,
    Cancel = 1,
    Close = 2,
}
