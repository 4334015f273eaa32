namespace Vellicor.Game;

/// <summary>The leader boards of the machine's game service.</summary>
public enum eLeaderBoardType
{
    STAGE_CLEAR_RANKING = 0,
}
