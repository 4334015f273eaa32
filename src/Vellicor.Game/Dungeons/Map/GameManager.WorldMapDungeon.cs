using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// This part of the class runs the battle in a dungeon of the map, in which the parties of three other players fight beside the player's own.
/// </summary>
public sealed partial class GameManager
{
    /// <summary>The dungeons from this level on have another background picture.</summary>
    const int FirstLevelOfSecondBackground = 7;

    DungeonOnMap? worldMapDungeon;

    /// <summary>The dungeon in which the player fights, or the one whose window was opened last.</summary>
    public DungeonOnMap? GetWorldMapDungeon() => worldMapDungeon;

    public void SetWorldMapDungeon(DungeonOnMap dungeon) => worldMapDungeon = dungeon;

    public void StartWorldMapDungeon(DungeonOnMap dungeon)
    {
        worldMapDungeon = dungeon;
        EnterBattle(eGameType.WorldMapDungeon);
    }

    [BattleMode(eGameType.WorldMapDungeon)]
    static BattleMode WorldMapDungeonMode() => new(Instance.coStartWorldMapDungeon, Instance.FinishWorldMapDungeon)
    {
        GetUnrefundedCosts = () => [Phrase.Amount(eAssetType.DungeonTicket, WorldMapDungeonInfo.TicketPrice), .. Instance.SpentPotions],
        OnReturned = () => WorldMap.Instance.ScrollForestTo(Instance.worldMapDungeon!.Dungeon.pos),
    };

    IEnumerator coStartWorldMapDungeon() => coPrepareBattle(
        setScene: () =>
        {
            UIManager.Instance.ShowWideBattlefield();
            bool hasFirstBackground = worldMapDungeon!.Dungeon.level < FirstLevelOfSecondBackground;
            SetModeScene(Locale.Text("WORLDMAP DUNGEON"), hasFirstBackground ? "worldmapbg1" : "worldmapbg2", eBGTheme.Swamp);
        },
        createTeams: () =>
        {
            UnitManager.Instance.CreateTeamsOfFriendsAndPlayer(worldMapDungeon!.Companions);
            UnitManager.Instance.CreateWorldMapDungeonBosses();
        },
        begin: PayForWorldMapDungeonOrLeave);

    /// <summary>Takes the ticket and the potions. If the connection was lost meanwhile, leaves the dungeon instead, and the player keeps both.</summary>
    void PayForWorldMapDungeonOrLeave()
    {
        if (!ServerAddress.IsReachable(DataManager.URL))
        {
            Toast.Show(eToastMessage.NeedToConnect);
            ReturnToLadder();
            return;
        }
        UsePotions();
        PayForBattle(eAssetType.DungeonTicket, WorldMapDungeonInfo.TicketPrice);
    }

    void FinishWorldMapDungeon(eBattleResult result)
    {
        StopBattleAndClearField();
        List<AssetInfoClass> rewards = [];
        if (result == eBattleResult.Win)
        {
            WorldMapDungeonInfo dungeon = worldMapDungeon!.Dungeon;
            dungeon.CountVictory();
            rewards = GetRandomRewards(dungeon, DataManager.Instance.userData.GetAddWorldDungeonDropRate());
            Util.SendMail("던전 클리어 보상", rewards);
            DataManager.Instance.SaveNow();
            SendVictoryNews(dungeon);
        }
        BattleResultBanner.Instance.ShowBattleResult(result, rewards, BattleResultBanner.SentByMailNote);
    }

    /// <summary>Returns the rewards of a victory: all items that each victory gives, and at most one of the rare ones.</summary>
    /// <param name="bonusPercent">Percentage points that are added to the chance of each rare item.</param>
    List<AssetInfoClass> GetRandomRewards(WorldMapDungeonInfo dungeon, float bonusPercent)
    {
        WorldMapDungeonRewardInfo? chosenRareItem = ChooseRareItem(dungeon, bonusPercent);
        List<AssetInfoClass> rewards = [];
        foreach (WorldMapDungeonRewardInfo reward in dungeon.rewardList)
        {
            bool isCertain = reward.dropRate >= 1f;
            if (!isCertain && reward != chosenRareItem)
                continue;
            int count = World.Random.Range(reward.minDropCount, reward.maxDropCount + 1);
            rewards.Add(Reward.Item(reward.asset.itemID, reward.asset.itemQuility, count));
        }
        return rewards;
    }

    /// <summary>
    /// Chooses at most one of the rare items, which all have the same chance. With a chance of 0.1, for example, random values below 0.1 stand for the first
    /// item, and those from 0.1 to 0.2 for the second. Most values are higher and stand for no rare item.
    /// </summary>
    WorldMapDungeonRewardInfo? ChooseRareItem(WorldMapDungeonInfo dungeon, float bonusPercent)
    {
        List<WorldMapDungeonRewardInfo> rareItems = dungeon.rewardList.FindAll(reward => reward.dropRate < 1f);
        float chanceOfEach = WorldMapDungeonInfo.ItemDropRate + bonusPercent / 100f;
        int chosenIndex = (int)(World.Random.Value / chanceOfEach);
        return rareItems.ElementAtOrDefault(chosenIndex);
    }

    /// <summary>Lets other players read about the victory in the chat.</summary>
    void SendVictoryNews(WorldMapDungeonInfo dungeon)
    {
        var news = new RequestSendEventInfo
        {
            userID = DataManager.GetUserID(),
            eventType = eEventType.WorldMapDungeon,
            eventValue = dungeon.level,
            addData = worldMapDungeon!.GetCompanionNicknames(),
        };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.SendEventInfo, news.ToJson());
    }
}
