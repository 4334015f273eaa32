namespace Vellicor.Game;

/// <summary>The screens from which the player can start a guild battle. After the battle, the player returns to the same screen.</summary>
public enum eGuildBattleScreen
{
    GuildHome = 0,
    BattleMenu = 1,
}
