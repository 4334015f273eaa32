namespace Roveru77;

/// <summary>
/// The player's own data as saves contain it. Times are texts such as "2025-01-31 08:00:00", and an empty text means that there is no such time. New
/// fields must be added at the end.
/// </summary>
public class UserSaveDataOrgClass
{
    /// <summary>The player's user number on the server.</summary>
    public int no;
    public long dataVer;
    public string userID = "";
    public string nickName = "";

    /// <summary>Whether the player has chosen his nickname.</summary>
    public bool settingNickname;

    /// <summary>The best PvP grade that the player has reached.</summary>
    public eRankGrade badgeLevel;
    public int portraitIndex;

    /// <summary>The stage before the one on which the party fights in the Forest, or last fought there. On the first stage, it is 1.</summary>
    public int currentStageLevel = 1;

    /// <summary>The highest stage of the Forest that the player has cleared since his last rebirth.</summary>
    public int maxStageLevel = 1;

    /// <summary>The highest stage of the Forest that the player has ever cleared.</summary>
    public int realMaxStageLevel = 1;

    /// <summary>Number of stages that the player has cleared for the first time since the server confirmed his last save.</summary>
    public int newStageClearCount;

    /// <summary>
    /// The amounts of money, tickets and points, indexed by eAssetType. Saves contain them doubled: an entry of 20 means that the player owns 10.
    /// </summary>
    public long[] asset = new long[(int)eAssetType.Max];

    /// <summary>Number of additional rows that the player has bought for the bag.</summary>
    public int expandedInventoryRow;

    /// <summary>Number of additional rows that the player has bought for the storage.</summary>
    public int expandedStorageRow;

    /// <summary>Number of additional columns that the player has bought for the runes.</summary>
    public int expandedRuneInventoryCol;

    /// <summary>Number of additional slots that the player has bought for artifacts.</summary>
    public int expandedArtifactRow;

    /// <summary>When the wait for the next dungeon ticket began.</summary>
    public string dungeonTicketCrateTime = "";
    public int maxDungeonTicketCount = 2;

    /// <summary>When the wait for the next PvP ticket began.</summary>
    public string pvpTicketCrateTime = "";
    public int maxPvPTicketCount = 2;

    /// <summary>When the game was last saved. At the next start, the player gets rewards for the time since then.</summary>
    public string lastSaveTime = "";

    /// <summary>The end of the time for which the player has bought double game speed.</summary>
    public string finishSpeedTime = "";

    /// <summary>The end of the time for which the player has bought triple game speed.</summary>
    public string finish3xSpeedTime = "";

    /// <summary>The end of the large package, which gives the player jewels each day.</summary>
    public string dailyJewelPackageFinishTime = "";

    /// <summary>The end of the small package, which gives the player jewels each day.</summary>
    public string liteDailyJewelPackageFinishTime = "";

    /// <summary>When the player last gave respect to another player.</summary>
    public string respectTime = "";
    public string finishAutoLevelUpTime = "";
    public string finishAutoExtractTime = "";
    public string finishGoldBuffTime = "";

    /// <summary>
    /// Determines how much levels and reinforcements strengthen the heroes. It is the same for all heroes, and the player can raise it.
    /// </summary>
    public int levelUpPower = 1;
    public int heroLevelGrade = 1;

    /// <summary>How many hours of automatic level-ups the player has bought so far. The count stops at 4.</summary>
    public int autoLevelUpTotalHour;

    /// <summary>How many hours of automatic extraction the player has bought so far. The count stops at 4.</summary>
    public int autoExtractTotalHour;

    /// <summary>How often other players have given respect to the player.</summary>
    public int respectCount;

    /// <summary>Whether the player has seen the prologue.</summary>
    public bool showPrologue;
    public string language = "";
    public string useDeviceModel = "";

    /// <summary>Which of the two sets of runes is in use: 0 or 1.</summary>
    public int activeRuneSlot;
    public string saveToken = "";

    /// <summary>The 1st or 15th on which the store was last reset, as a number such as 20250115. Older saves only contain the day.</summary>
    public int storeResetDay;

    /// <summary>Number of days on which the player has got a reward for playing.</summary>
    public int attendanceCount = 1;
    public bool canGetTodayAttendanceReward;

    /// <summary>Code of the player's region, for the flag.</summary>
    public string location = "";

    /// <summary>Code of the language whose chat channel the player reads.</summary>
    public string communityLang = "";

    /// <summary>Position in the formation of the hero who stands for the player.</summary>
    public int representationHeroIndex;

    /// <summary>The hero who stands for the player, as a number of eUnitID.</summary>
    public int representationHeroID;

    /// <summary>The player's guild, or 0 without one.</summary>
    public int guildNo;
    public string guildName = "";
    public int guildMark;
    public bool forceSaveToServer;

    /// <summary>When the player can next enter the endless dungeon.</summary>
    public string dailyInfinityDungeonDate = "";
    public int server;

    /// <summary>The formation in use: 0 for the general one, 1 for that of the stage ladder (the endless row of stages), 2 for PvP.</summary>
    public int teamFormatinoIndex;

    public bool participateIsland;

    /// <summary>Number of free tickets for battles on the islands.</summary>
    public int islandTicket;

    public int islandTicketPurchase;

    /// <summary>Number of free tickets with which the player can cancel the participation in a season of the islands.</summary>
    public int islandParticipantTicket;

    /// <summary>Number of bought tickets with which the player can cancel the participation in a season of the islands.</summary>
    public int islandParticipantTicketPurchase;

    /// <summary>Until when nobody can attack the player's island.</summary>
    public string islandShieldTime = "";
    public int expandedIslandStorageRow;

    /// <summary>The time up to which the yield of the player's island has been counted.</summary>
    public string islandLastGetItemTime = "";

    /// <summary>The stage ladder on which the party fights now: that of the Forest, the Ice Kingdom or Hellfire.</summary>
    public eStageMode currentStageMode;

    /// <summary>The stage before the one on which the party fights in the Ice Kingdom, or last fought there. On the first stage, it is 1.</summary>
    public int iceCurrentStageLevel = 1;

    /// <summary>The highest stage of the Ice Kingdom that the player has cleared since his last rebirth.</summary>
    public int iceMaxStageLevel = 1;

    /// <summary>The highest stage of the Ice Kingdom that the player has ever cleared.</summary>
    public int iceRealMaxStageLevel = 1;

    /// <summary>The stage before the one on which the party fights in Hellfire, or last fought there. On the first stage, it is 1.</summary>
    public int hellCurrentStageLevel = 1;

    /// <summary>The highest stage of Hellfire that the player has cleared since his last rebirth.</summary>
    public int hellMaxStageLevel = 1;

    /// <summary>The highest stage of Hellfire that the player has ever cleared.</summary>
    public int hellRealMaxStageLevel = 1;

    public int expandedMaterialStorageRow;

    /// <summary>When the player can next enter the material dungeon.</summary>
    public string dailyMaterialDungeonDate = "";

    /// <summary>When the player can next enter the basement dungeon.</summary>
    public string dailyBasementDungeonDate = "";
    public string vendor = "";

    /// <summary>How often the player has raised the highest level to which items can be reinforced.</summary>
    public int limitReinforceLevel;
    public MyPvPInfoClass myPvPInfo = new();

    /// <summary>
    /// The highest number of floors that the player has cleared in one visit to the material dungeon. The default is what players usually reach in
    /// their first month.
    /// </summary>
    public int mostMaterialFloors = 12;

    /// <summary>
    /// When the party last fought, or the player last used the game. The time after that counts as time away, even if the game was still open. Empty
    /// in old saves.
    /// </summary>
    public string lastWorkTime = "";

    /// <summary>
    /// For this many seconds after <see cref="lastWorkTime"/>, the player has already got the earnings of mines and workers on the map. The reward for the time
    /// away doesn't pay them again.
    /// </summary>
    public long minedSince;

    /// <summary>
    /// For this many seconds after <see cref="lastWorkTime"/>, the player has already got the earnings of the quests. The reward for the time away doesn't pay
    /// them again.
    /// </summary>
    public long questedSince;

    /// <summary>
    /// Whether the player has taken part in a season of the islands, and hasn't left the last one before its end. If so, the map has a red dot when a new season
    /// runs without the player.
    /// </summary>
    public bool tookPartInIslands;
}
