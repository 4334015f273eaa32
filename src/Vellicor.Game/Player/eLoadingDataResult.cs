namespace Vellicor.Game;

/// <summary>The state of loading the player's record or the server's time.</summary>
public enum eLoadingDataResult
{
    Loading = 0,
    Done = 1,
    /// <summary>Loading has failed. The record in memory isn't the player's, so it must never be saved.</summary>
    Error = 2,
}
