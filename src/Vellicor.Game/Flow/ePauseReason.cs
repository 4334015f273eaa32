namespace Vellicor.Game;

/// <summary>The reasons for which the game can be paused. The game goes on when no reason is left.</summary>
[Flags]
public enum ePauseReason
{
    None = 0,
    Loading = 1,
    /// <summary>The player is entering or leaving a battle, such as one in a dungeon.</summary>
    Mode = 2,
    /// <summary>A window is open that pauses the game, see <see cref="WindowAttribute.PausesBattle"/>.</summary>
    Window = 4,
    Guide = 8,
    /// <summary>A system popup is open.</summary>
    System = 16,
    /// <summary>The game waits for the server's time.</summary>
    Sync = 32,
    /// <summary>The player has paused the game.</summary>
    Player = 64,
    /// <summary>Another program's window has the focus, and an option says that the game pauses in this case.</summary>
    OtherWindowFocused = 128,
    /// <summary>The equipment window covers the battle.</summary>
    Equipment = 256,
    /// <summary>The game is being saved before the program ends.</summary>
    Quitting = 512,
    /// <summary>A magic scroll is being made in the window of the enchantress.</summary>
    Enchanting = 1024,
    /// <summary>A window has opened by itself, such as the one with the reward for the time offline.</summary>
    UnrequestedWindow = 2048,
}
