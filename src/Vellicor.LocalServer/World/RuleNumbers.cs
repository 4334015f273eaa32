/*
 * Gathers stage limits, daily counts, durations and a percentage from the classes that define them
 * into one table of names, so that a chat text built from it follows when a rule's value changes.
 */
namespace Vellicor.LocalServer;

/// <summary>Numbers of the game's rules that simulated players mention in the chat. In the phrasebooks, a name in braces stands for each number.</summary>
static class RuleNumbers
{
    /// <summary>
    /// The keys are case-sensitive, so renaming one means changing the phrasebooks too. A key
    /// entered twice raises no error: the later value replaces the earlier one. The casts to long
    /// cut off fractions, so a limit of 36 hours would be told as 1 day, and 90 seconds per ticket
    /// as 1 minute.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, long> All = new Dictionary<string, long>
    {
        ["rebirthStage"] = UserData.CAN_REBIRTH_STAGE,
        ["guildStage"] = CommonDefinition.CAN_JOIN_GUILD_CLEAR_STAGE,
        ["mineStage"] = WorldMapMinerData.FirstMineStage,
        ["endlessStage"] = WorldMap.INFINITY_DUNGEON_STAGE,
        ["iceStage"] = CommonDefinition.CAN_ENTER_ICE_KINGDOM,

        ["bossStages"] = UnitManager.StagesPerBoss,
        ["stagesBack"] = GameManager.MinStagesBack,
        ["awayDays"] = (long)TimeSpan.FromSeconds(TimeAway.MaxSeconds).TotalDays,

        ["itemLevel"] = ItemInfo.MaxLevelBelowQualityS,
        ["blessingPercent"] = CommonDefinition.BLESSING_JEWEL_SUCCESS_PERCENTAGE,

        ["ticketMinutes"] = (long)TimeSpan.FromSeconds(UserSaveData.UsualSecondsPerTicket).TotalMinutes,
        ["islandTickets"] = CommonDefinition.ISLAND_TICKET_COUNT_PER_DAY,
        ["guildTickets"] = CommonDefinition.GUILD_BATTLE_COUNT_PER_DAY,
        ["giftHours"] = CommonDefinition.EVENT_GIFT_HOUR,
        ["attendanceDays"] = CommonDefinition.MAX_ATTENDANCE_COUNT,
    };
}
