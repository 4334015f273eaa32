namespace Vellicor.Game;

/// <summary>The reasons for which a server can't start.</summary>
public enum eServerTrouble
{
    None,
    /// <summary>The game is already running.</summary>
    InUse,
    /// <summary>The stored world can't be read, and there is no backup.</summary>
    Damaged,
    /// <summary>The stored world was written by a newer version of the game.</summary>
    Newer,
    /// <summary>The stored world can't be opened now, because the disk is full or another program uses the file.</summary>
    FileCannotBeOpened,
    Other,
}
