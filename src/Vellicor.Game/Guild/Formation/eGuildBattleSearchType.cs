namespace Vellicor.Game;

/// <summary>What the guild's members line up for.</summary>
public enum eGuildBattleSearchType
{
    GuildBattle = 0,
    MaterialDungeon = 1,
}
