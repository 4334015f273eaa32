namespace Vellicor.Game;

/// <summary>Who goes where the player leads.</summary>
public enum eRaidControlType
{
    /// <summary>The leader alone.</summary>
    Single = 0,

    /// <summary>Everybody.</summary>
    All = 1,
}
