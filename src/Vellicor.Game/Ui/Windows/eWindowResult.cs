namespace Vellicor.Game;

/// <summary>How a window was closed.</summary>
public enum eWindowResult
{
    Confirm = 0,
    Cancel = 1,
    Close = 2,
}
