namespace Vellicor.Game;

/// <summary>How amounts of an asset are counted.</summary>
public enum eAssetUnit
{
    /// <summary>Without a unit, like money: "30 Gems".</summary>
    None,

    /// <summary>Like things: "Dungeon Ticket ×4".</summary>
    Pieces,

    /// <summary>In points: "100 Honor Points".</summary>
    Points,

    /// <summary>In the hours for which a bonus lasts: "3x Game Speed 2h".</summary>
    Hours,
}
