namespace Vellicor.Game;

/// <summary>Why the game stands still. It goes on when no reason is left. Each has one owner, who lifts it and no other.</summary>
[Flags]
public enum ePauseReason
{
    None = 0,
    Loading = 1,
    /// <summary>A way of playing starts or ends.</summary>
    Mode = 2,
    /// <summary>An open window wants the battle to wait; <see cref="WindowAttribute.Pauses"/>.</summary>
    Window = 4,
    Guide = 8,
    /// <summary>A system popup is open.</summary>
    System = 16,
    Sync = 32,
    /// <summary>The player's own pause.</summary>
    Player = 64,
    /// <summary>The player is in another program, and wants the game to wait then.</summary>
    Elsewhere = 128,
    /// <summary>The screen on which heroes are dressed lies over the battle.</summary>
    Equipment = 256,
    /// <summary>The program is about to end.</summary>
    Quitting = 512,
    /// <summary>The enchantress has begun a scroll, and her window is still open.</summary>
    Enchanting = 1024,
    /// <summary>A window that came by itself waits for an answer.</summary>
    Uncalled = 2048,
}
