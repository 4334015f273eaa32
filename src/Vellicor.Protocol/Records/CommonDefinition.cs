namespace Roveru77;

/// <summary>Numbers and limits on which client and server have agreed.</summary>
public static class CommonDefinition
{
    /// <summary>Points that a won battle adds to the rating of a player or a guild.</summary>
    public const int PVP_WIN_RATING = 5;
    public const int PVP_LOSE_RATING = 3;
    public const int NORMAL_PVP_WIN_GOLD_AMOUNT = 20_000;
    public const int HONOR_POINT_AMOUNT_FOR_RESPECT = 10;
    public const int SEASON_PVP_DAY = 7;
    public const int DAILY_PVP_HOUR = 24;
    /// <summary>Rows on a page of a ranking, and the most entries that a log of battles shows.</summary>
    public const int RANKING_PAGING = 30;
    /// <summary>The rank of a player or guild without a place in the ranking.</summary>
    public const int NOT_RANKED = 9999;
    public const int MAX_RANKING_TIER = 10;
    public const int MAX_GUILD_BATTLE_RANKING_TIER = 10;

    public const int MAX_RUNE_COL_COUNT = 6;
    public const int MAX_INVENTORY_ROW_COUNT = 25;
    public const int MAX_ARTIFACT_ROW_COUNT = 12;
    /// <summary>The highest number of days in a row for which the attendance reward grows.</summary>
    public const int MAX_ATTENDANCE_COUNT = 10;
    /// <summary>The highest level that heroes can reach with silver, without the artifact that raises this limit.</summary>
    public const int MAX_BASE_SILVER_LEVEL_UP = 1_000;
    public const int MAX_ICE_KINGDOM_MINE_LEVEL = 20;

    public const int STARTER_PACKAGE_A_JEWEL_AMOUNT = 2_000;
    public const int STARTER_PACKAGE_B_JEWEL_AMOUNT = 8_000;
    public const int BLESSING_JEWEL_SUCCESS_PERCENTAGE = 3;
    /// <summary>Jewels for which the player can replace the other players on the map by new ones.</summary>
    public const int CHANGE_STAGE_OTHER_USER_FEE = 200;
    public const int CHANGE_NICKNAME_FEE = 500;
    public const int NEED_JEWEL_AMOUNT_FOR_CREATE_SOCKET = 500;
    /// <summary>Hours from one gift of an event to the next.</summary>
    public const int EVENT_GIFT_HOUR = 3;
    /// <summary>How many days a daily package lasts, with one delivery a day.</summary>
    public const int DAILY_PACKAGE_DAY = 30;

    /// <summary>Days for which a new account may stay on a server for beginners.</summary>
    public const int BEGINNER_SERVER_PLAY_DAY = 30;
    /// <summary>Days for which a new account on a server with an event gets twice the gold for cleared stages.</summary>
    public const int EVENT_SERVER_APPLY_DAY = 30;

    public const int MAX_GUILD_LEVEL = 15;
    public const int MAXIMUM_GUILD_MEMBER_COUNT = 20;
    /// <summary>Jewels that it costs to found a guild.</summary>
    public const int GUILD_CREATE_AMOUNT = 1_000;
    public const int CAN_JOIN_GUILD_CLEAR_STAGE = 100;
    /// <summary>Hours after which a player who has left a guild can join one again.</summary>
    public const int GUILD_REJOIN_DELAY_HOUR = 10;
    public const int GUILD_BATTLE_COUNT_PER_DAY = 5;
    public const int MAX_ELITE_MEMBER = 4;
    public const int GUILD_REPRESENTATIVE_BATTLE_SEASON_DAY = 3;
    public const int GUILD_ELITE_BATTLE_SEASON_DAY = 4;
    /// <summary>How much more of the guild's reward a member gets who has fought in the elite battles.</summary>
    public const int GUILD_ELITE_BATTLE_BONUS_PERCENTAGE = 10;

    /// <summary>Hours after which the other players on the map are replaced by new ones.</summary>
    public const int STAGE_OTHER_USER_HOUR = 24;
    public const int STAGE_OTHER_USER_COUNT = 20;

    public const int ISLAND_TICKET_COUNT_PER_DAY = 3;
    public const int ISLAND_CANCEL_TICKET_COUNT_PER_SEASON = 1;
    /// <summary>Hours for which nobody can attack a player who has taken the first island of the season.</summary>
    public const int ISLAND_FREE_SHIELD_HOUR = 12;

    /// <summary>The stage from which a player fights in the daily PvP season for intermediate players, and no longer in that for beginners.</summary>
    public const int BEGINNER_MAX_STAGE = 1_000;
    /// <summary>The stage from which a player fights in the daily PvP season for experts, and no longer in that for intermediate players.</summary>
    public const int INTERMEDIATE_MAX_STAGE = 5_000;
    /// <summary>The stage from which a player fights in the daily PvP season for masters, and no longer in that for experts.</summary>
    public const int EXPERT_MAX_STAGE = 20_000;
    /// <summary>The stage from which a player fights in the daily PvP season for professionals, and no longer in that for masters.</summary>
    public const int MASTER_MAX_STAGE = 100_000;
    /// <summary>The stage of the Forest that a player must have cleared to enter the Ice Kingdom.</summary>
    public const int CAN_ENTER_ICE_KINGDOM = 3_000;
    /// <summary>The stage of the Forest that a player must have cleared to enter Hellfire.</summary>
    public const int CAN_ENTER_HELLFIRE = 7_000;
    /// <summary>The stage that a player must have cleared to enter the raids on main servers 1 to 20.</summary>
    public const int CAN_ENTER_RAID_CLEAR_STAGE = 1_000;

    /// <summary>The percentage of attack and defence that heroes lose in the material dungeon when hardly any allies are left.</summary>
    public const int MATERIAL_DUNGEON_ALLY_COUNT_MAX_PENALTY = 60;
    public const int BASEMENT_DUNGEON_MIN_HERO_COUNT = 5;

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
