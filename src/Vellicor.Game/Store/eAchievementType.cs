namespace Vellicor.Game;

/// <summary>The achievements of the machine's game service. Each name ends with the stage that the player must clear.</summary>
public enum eAchievementType
{
    STAGE_CLEAR_10 = 0,
    STAGE_CLEAR_50 = 1,
    STAGE_CLEAR_100 = 2,
    STAGE_CLEAR_300 = 3,
    STAGE_CLEAR_500 = 4,
}
