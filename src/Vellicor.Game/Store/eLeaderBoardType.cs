namespace Vellicor.Game;

public enum eLeaderBoardType
{
    STAGE_CLEAR_RANKING = 0,
}
