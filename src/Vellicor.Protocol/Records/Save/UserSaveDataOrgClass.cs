namespace Roveru77;

/// <summary>The player record as the save carries it.</summary>
public class UserSaveDataOrgClass
{
    public int no;
    public long dataVer;
    public string userID = "";
    public string nickName = "";
    public bool settingNickname;
    public eRankGrade badgeLevel;
    public int portraitIndex;
    public int currentStageLevel = 1;
    public int maxStageLevel = 1;
    public int realMaxStageLevel = 1;
    public int newStageClearCount;
    /// <summary>By eAssetType. Each entry is twice the amount.</summary>
    public long[] asset = new long[(int)eAssetType.Max];
    public int expandedInventoryRow;
    public int expandedStorageRow;
    public int expandedRuneInventoryCol;
    public int expandedArtifactRow;
    public string dungeonTicketCrateTime = "";
    public int maxDungeonTicketCount = 2;
    public string pvpTicketCrateTime = "";
    public int maxPvPTicketCount = 2;
    public string lastSaveTime = "";
    public string finishSpeedTime = "";
    public string finish3xSpeedTime = "";
    public string dailyJewelPackageFinishTime = "";
    public string liteDailyJewelPackageFinishTime = "";
    public string respectTime = "";
    public string finishAutoLevelUpTime = "";
    public string finishAutoExtractTime = "";
    public string finishGoldBuffTime = "";
    public int levelUpPower = 1;
    public int heroLevelGrade = 1;
    public int autoLevelUpTotalHour;
    public int autoExtractTotalHour;
    public int respectCount;
    public bool showPrologue;
    public string language = "";
    public string useDeviceModel = "";
    public int activeRuneSlot;
    public string saveToken = "";
    public int storeResetDay;
    public int attendanceCount = 1;
    public bool canGetTodayAttendanceReward;
    public string location = "";
    public string communityLang = "";
    public int representationHeroIndex;
    public int representationHeroID;
    public int guildNo;
    public string guildName = "";
    public int guildMark;
    public bool forceSaveToServer;
    public string dailyInfinityDungeonDate = "";
    public int server;
    public int teamFormatinoIndex;
    public bool participateIsland;
    public int islandTicket;
    public int islandTicketPurchase;
    public int islandParticipantTicket;
    public int islandParticipantTicketPurchase;
    public string islandShieldTime = "";
    public int expandedIslandStorageRow;
    public string islandLastGetItemTime = "";
    public eStageMode currentStageMode;
    public int iceCurrentStageLevel = 1;
    public int iceMaxStageLevel = 1;
    public int iceRealMaxStageLevel = 1;
    public int hellCurrentStageLevel = 1;
    public int hellMaxStageLevel = 1;
    public int hellRealMaxStageLevel = 1;
    public int expandedMaterialStorageRow;
    public string dailyMaterialDungeonDate = "";
    public string dailyBasementDungeonDate = "";
    public string vendor = "";
    public int limitReinforceLevel;
    public MyPvPInfoClass myPvPInfo = new();

    /// <summary>Cleared in one run through the material dungeon, each for a box. A party of a month has cleared twelve.</summary>
    public int mostMaterialFloors = 12;

    /// <summary>Until when the party fought or the player was there. The game may have been open for longer; that is time away. Empty in old saves.</summary>
    public string lastWorkTime = "";

    /// <summary>Seconds since then in which mines and boxes on the map went on, and those in which quests did: the save holds what they brought.</summary>
    public long minedSince, questedSince;
}
