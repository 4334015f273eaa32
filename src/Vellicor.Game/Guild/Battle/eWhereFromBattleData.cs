namespace Vellicor.Game;

/// <summary>The screen from which the player has started a guild battle, and to which it leads back.</summary>
public enum eWhereFromBattleData
{
    GuildBattleMenu = 0,
    PvPMenu = 1,
}
