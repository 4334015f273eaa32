namespace Vellicor.Game;

/// <summary>The record of a player. Each part, such as heroes, items or quests, is an object of its own.</summary>
public sealed partial class UserData : iWWWResult
{
    public UserSaveData userSaveData = new();
    public HeroData heroData;
    public UserInventoryData userInventoryData = new();
    public UserStorageData userStorageData = new();
    public UserRuneInventoryData userRuneInventoryData;
    public UserArtifactData userArtifactData = new();
    public UserGuildData userGuildData = new();
    public QuestData questData = new();
    public DungeonData dungeonData = new();
    public StoreData storeData = new();
    public MailData mailData = new();
    public AchievementData achievementData = new();
    public MissionData missionData = new();
    public WorldMapDungeonData worldMapDungeonData = new();
    public WorldMapNPCData worldMapNPCData = new();
    public SpecialMarketData specialMarketData = new();
    public WorldMapMinerData worldMapMinerData = new();
    public DailyQuestData dailyQuestData = new();
    /// <summary>The running island season. The server stores it, so it isn't part of the save.</summary>
    public IslandData islandData = new();
    public IslandStorageData islandStorageData = new();
    public UserMaterialStorageData materialStorageData = new();
    public IceKingdomMineData iceKingdomMineData = new();

    readonly SaveData saveData = new();

    /// <summary>Creates the record of a new player. The main server must be chosen before, because some tables depend on it.</summary>
    public UserData()
    {
        heroData = new HeroData(this);
        userRuneInventoryData = new UserRuneInventoryData(this);
    }

    /// <summary>Reads the record of another player, which only contains that player's data, heroes and runes.</summary>
    public UserData(SaveDataClass saveDataClass) : this() => Game.SaveData.JsonToData(this, saveDataClass, getFullData: false);

    public SaveData GetSaveData() => saveData;

    /// <summary>Called in each fixed step while the game isn't paused.</summary>
    public void Update()
    {
        userSaveData.Update();
        questData.Update();
        userGuildData.Update();
        islandData.Update();
        islandStorageData.Update();
    }

    /// <summary>Called in each fixed step, also while the game is paused.</summary>
    public void UpdateEvenDuringPause()
    {
        const int framesBetweenTicketUpdates = 60;
        worldMapMinerData.Update();
        dailyQuestData.Update();
        if (!World.Current.EveryFrames(framesBetweenTicketUpdates))
            return;
        userSaveData.UpdateTicket(eAssetType.DungeonTicket);
        userSaveData.UpdateTicket(eAssetType.PvPTicket);
    }

    /// <summary>All mails but those that are about to be removed, with the newest first.</summary>
    public List<MailInfo> GetMailList() => mailData.GetSortedMailList();

    public void DeleteMail(MailInfo mail) => mailData.MarkAsEmptied(mail);

    /// <summary>
    /// Hands out the contents of some mails as far as there is room for them, in the order of <see cref="RewardRank"/>. Removes the mails that are empty then.
    /// </summary>
    /// <param name="wantedItem">The item that the player wants most, or null.</param>
    public void ClaimMails(IReadOnlyCollection<MailInfo> mails, ItemInfo? wantedItem = null)
    {
        IEnumerable<(MailInfo Mail, AssetInfoClass Reward)> rewards = mails.SelectMany(mail => mail.assetList.Select(reward => (mail, reward)));
        foreach (var (mail, reward) in rewards.OrderBy(entry => RewardRank.Get(entry.Reward, wantedItem)).ToList())
        {
            bool hadRoom = Util.TryGiveReward(reward);
            if (hadRoom)
                mail.assetList.Remove(reward);
        }
        foreach (MailInfo mail in mails.Where(mail => mail.assetList.Count == 0))
            DeleteMail(mail);
    }

    public void AddMail(MailInfo mail)
    {
        mail.date = Util.Now();
        mailData.mailList.Add(mail);
    }
}
