namespace Vellicor.Game;

/// <summary>The kinds of battle before which the player chooses a formation of the guild's members.</summary>
public enum eGuildBattleSearchType
{
    GuildBattle = 0,
    MaterialDungeon = 1,
}
