namespace Vellicor.Game;

/// <summary>Which heroes move when the player leads the party through the arena.</summary>
public enum eRaidControlType
{
    /// <summary>Only the leader moves.</summary>
    Single = 0,

    /// <summary>The whole party moves.</summary>
    All = 1,
}
