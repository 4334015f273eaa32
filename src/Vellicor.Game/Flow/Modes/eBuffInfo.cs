namespace Vellicor.Game;

/// <summary>Effects that make a team stronger or weaker in some kinds of battle. <see cref="BattleHints"/> shows a badge for each of them.</summary>
public enum eBuffInfo
{
    PvPStamina = 0,
    GuildResearchRankPenalty = 1,
    AliveAllyCountPenalty = 2,
    EnemyHeroStatBuff = 3,
}
