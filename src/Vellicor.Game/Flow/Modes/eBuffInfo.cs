namespace Vellicor.Game;

/// <summary>What makes the teams stronger or weaker in a battle away from the ladder.</summary>
public enum eBuffInfo
{
    PvPStamina = 0,
    GuildResearchRankPenalty = 1,
    AliveAllyCountPenalty = 2,
    EnemyHeroStatBuff = 3,
}
