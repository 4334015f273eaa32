namespace Vellicor.Game;

/// <summary>Why the game stands still. It goes on when no reason is left.</summary>
[Flags]
public enum ePauseReason
{
    None = 0,
    Loading = 1,
    /// <summary>A way of playing starts or ends.</summary>
    Mode = 2,
    Window = 4,
    Guide = 8,
    System = 16,
    Sync = 32,
    /// <summary>The player's own pause.</summary>
    Player = 64,
    /// <summary>The window is out of sight, and the player wants the game to wait then.</summary>
    Minimised = 128,
}
