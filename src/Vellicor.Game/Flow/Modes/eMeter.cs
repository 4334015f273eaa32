namespace Vellicor.Game;

/// <summary>The tabs of the damage meter.</summary>
public enum eMeter
{
    None = -1,
    Stage = 0,
    PvP = 1,
    Dungeon = 2,
    Guild = 3,
}
