namespace Roveru77;

/// <summary>What client and server both count with.</summary>
public static class CommonDefinition
{
    // PvP and ranking.
    public const int PVP_WIN_RATING = 5;
    public const int PVP_LOSE_RATING = 3;
    public const int NORMAL_PVP_WIN_GOLD_AMOUNT = 20_000;
    public const int RANKING_PAGING = 30;
    public const int MAX_RANKING_TIER = 10;
    public const int MAX_GUILD_BATTLE_RANKING_TIER = 10;

    // Heroes and attendance.
    public const int MAX_BASE_SILVER_LEVEL_UP = 1_000;
    public const int MAX_ATTENDANCE_COUNT = 10;

    // What packages pay each day; the second amount where less is given for money.
    public const int LITE_DAILY_JEWEL_PACKAGE_AMOUNT = 200;
    public const int LITE_DAILY_JEWEL_PACKAGE_AMOUNT2 = 50;
    public const int LITE_DAILY_HONOR_PACKAGE_AMOUNT = 10;
    public const int DAILY_JEWEL_PACKAGE_AMOUNT = 400;
    public const int DAILY_JEWEL_PACKAGE_AMOUNT2 = 200;
    public const int DAILY_HONOR_PACKAGE_AMOUNT = 20;

    // Guilds.
    public const int MAXIMUM_GUILD_MEMBER_COUNT = 20;
    public const int CAN_JOIN_GUILD_CLEAR_STAGE = 100;
    public const int GUILD_REJOIN_DELAY_HOUR = 10;
    public const int GUILD_BATTLE_COUNT_PER_DAY = 5;
    public const int MAX_ELITE_MEMBER = 4;

    // Stage tiers and content gates.
    public const int BEGINNER_MAX_STAGE = 1_000;
    public const int INTERMEDIATE_MAX_STAGE = 5_000;
    public const int EXPERT_MAX_STAGE = 20_000;
    public const int MASTER_MAX_STAGE = 100_000;
    public const int CAN_ENTER_ICE_KINGDOM = 3_000;
    public const int CAN_ENTER_HELLFIRE = 7_000;

    public static int GetGuildIncreaseExpAmount(eGuildExperienceLogType guildExpLogType) => guildExpLogType switch
    {
        eGuildExperienceLogType.MemberAttendance => 5,
        eGuildExperienceLogType.MemberAttendance5 => 20,
        eGuildExperienceLogType.MemberAttendance10 => 30,
        eGuildExperienceLogType.MemberAttendance20 => 50,
        eGuildExperienceLogType.MemberGuildBattleWin => 2,
        eGuildExperienceLogType.ResearchCompleted => 2,
        _ => 0,
    };
}
