/*
 * Identifies the achievements. The values also index AchievementData.normalAchievementList, which
 * is saved in this order, so they must run from 0 to Max - 1 without gaps.
 */
namespace Vellicor.Game;

public enum eAchievementID
{
    ClearStage = 0,
    RebirthCount = 1,
    TeamMember = 2,
    ArtifactList = 3,
    RebirthPoint = 4,
    NormalPvPWin = 5,
    SeasonPvPWin = 6,
    BeginnerPvPWin = 7,
    ExpertPvPWin = 8,
    ClearDungeon = 9,
    ClearBossStage = 10,
    IntermediatePvPWin = 11,
    IceKingdomClearBossStage = 12,
    HellClearBossStage = 13,
    IslandOccupation = 14,
    IncreaseLimitReinforceLevel = 15,
    ReinforceCQuality = 16,
    ReinforceBQuality = 17,
    ReinforceAQuality = 18,
    ReinforceSQuality = 19,
    Max = 20,
}
