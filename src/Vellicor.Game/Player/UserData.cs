namespace Vellicor.Game;

/// <summary>All that one player is and has. Each part belongs to an object of its own.</summary>
public sealed partial class UserData : iWWWResult
{
    public UserSaveData userSaveData = new();
    public UserCharacterData userCharacterData;
    public UserInventoryData userInventoryData = new();
    public UserStorageData userStorageData = new();
    public UserRuneInventoryData userRuneInventoryData;
    public UserArtifactData userArtifactData = new();
    public UserGuildData userGuildData = new();
    public QuestData questData = new();
    public DungeonData dungeonData = new();
    public StoreData storeData = new();
    public MailData mailData = new();
    public ArchivementData archivementData = new();
    public MissionData missionData = new();
    public WorldMapDungeonData worldMapDungeonData = new();
    public WorldMapNPCData worldMapNPCData = new();
    public SpecialMarketData specialMarketData = new();
    public WorldMapMinerData worldMapMinerData = new();
    public DailyQuestData dailyQuestData = new();
    /// <summary>The running island season; the server keeps it.</summary>
    public IslandData islandData = new();
    public IslandStorageData islandStorageData = new();
    public UserMaterialStorageData materialStorageData = new();
    public IceKingdomMineData iceKingdomMineData = new();

    readonly SaveData saveData = new();

    /// <summary>A new player. The main server must have been chosen: some tables depend on it.</summary>
    public UserData()
    {
        userCharacterData = new UserCharacterData(this);
        userRuneInventoryData = new UserRuneInventoryData(this);
    }

    /// <summary>Another player, of whom only the record, the heroes and the runes are known.</summary>
    public UserData(SaveDataClass saveDataClass) : this() => Game.SaveData.JsonToData(this, saveDataClass, getFullData: false);

    public SaveData GetSaveData() => saveData;

    /// <summary>On each fixed step while the game isn't paused.</summary>
    public void Update()
    {
        userSaveData.Update();
        questData.Update();
        userGuildData.Update();
        islandData.Update();
        islandStorageData.Update();
    }

    /// <summary>On each fixed step, paused or not.</summary>
    public void ForceUpdate()
    {
        worldMapMinerData.Update();
        dailyQuestData.Update();
        if (!World.Current.EveryFrames(60))
            return;
        userSaveData.UpdateTicket(eAssetType.DungeonTicket);
        userSaveData.UpdateTicket(eAssetType.PvPTicket);
    }

    /// <summary>Without the mails that are about to be removed, the newest first.</summary>
    public List<MailInfo> GetMailList() => mailData.GetSortedMailList();

    public void DeleteMail(MailInfo mail) => mailData.RemoveTempMail(mail);

    /// <summary>Takes in what the mail brings, as far as there is room; an empty one leaves the list.</summary>
    /// <returns>False when something is left in it.</returns>
    public bool TakeMail(MailInfo mail)
    {
        for (int i = mail.assetList.Count - 1; i >= 0; i--)
            if (Util.AddItem(mail.assetList[i]))
                mail.assetList.RemoveAt(i);
        if (mail.assetList.Count > 0)
            return false;
        DeleteMail(mail);
        return true;
    }

    public void AddMail(MailInfo mail)
    {
        mail.date = Util.Now();
        mailData.mailList.Add(mail);
    }
}
