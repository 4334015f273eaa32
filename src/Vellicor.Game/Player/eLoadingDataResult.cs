namespace Vellicor.Game;

/// <summary>How far the player's record has come from the server.</summary>
public enum eLoadingDataResult
{
    Loading = 0,
    Done = 1,
    /// <summary>What the game holds isn't the player's state: it must never be saved.</summary>
    Error = 2,
}
