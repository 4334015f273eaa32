/*
 * What has earned a guild experience: attendance of members, won guild battles or completed
 * research.
 */
namespace Vellicor.Protocol;

public enum eGuildExperienceLogType
{
    MemberAttendance = 0,
    MemberAttendance5 = 1,
    MemberAttendance10 = 2,
    MemberAttendance20 = 3,
    MemberGuildBattleWin = 4,
    ResearchCompleted = 5,
}
