namespace Vellicor.Game;

/// <summary>Effects that make a team stronger or weaker in battles away from the ladder. Each has a badge.</summary>
public enum eBuffInfo
{
    PvPStamina = 0,
    GuildResearchRankPenalty = 1,
    AliveAllyCountPenalty = 2,
    EnemyHeroStatBuff = 3,
}
