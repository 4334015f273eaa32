namespace Vellicor.Game;

/// <summary>The tabs of the battle menu.</summary>
public enum ePvPMenu
{
    Dungeon = 0,
    PvP = 1,
    Raid = 2,
    GuildBattle = 3,
}
