using System.Collections;

namespace Vellicor.Game;

/// <summary>A dungeon of the world map: three other players' teams stand beside the player's own. A win closes it for a day.</summary>
public sealed partial class GameManager
{
    /// <summary>From this level on, the battles are fought at another place.</summary>
    const int FarDungeon = 7;

    WorldMapUnit? worldMapDungeon;

    /// <summary>The one that is being fought, or was looked at last.</summary>
    public WorldMapUnit? GetWorldMapDungeonUnit() => worldMapDungeon;

    public void SetWorldMapDungeonUnit(WorldMapUnit dungeon) => worldMapDungeon = dungeon;

    public void StartWorldMapDungeon(WorldMapUnit enemy)
    {
        worldMapDungeon = enemy;
        BeginMode(eGameType.WorldMapDungeon);
    }

    [BattleMode(eGameType.WorldMapDungeon)]
    static BattleMode WorldMapDungeonMode() => new(Instance.coStartWorldMapDungeon, Instance.FinishWorldMapDungeon)
    {
        GetSpentInVain = () => [Phrase.Amount(eAssetType.DungeonTicket, WorldMapDungeonInfo.TicketPrice), .. Instance.SpentPotions],
        OnReturned = () => WorldMap.Instance.ScrollForestTo(Instance.worldMapDungeon!.GetDungeonInfo().pos),
    };

    IEnumerator coStartWorldMapDungeon() => coEnterMode(
        setScene: () =>
        {
            UIManager.Instance.SetEnvironmentToWorldMapDungeon();
            SetModeScene(Locale.Text("WORLDMAP DUNGEON"), worldMapDungeon!.GetDungeonInfo().level < FarDungeon ? "worldmapbg1" : "worldmapbg2", eBGTheme.Swamp);
        },
        createTeams: () =>
        {
            UnitManager.Instance.CreateWorldMapHero(worldMapDungeon!.GetFriendUserDataList());
            UnitManager.Instance.CreateWorldMapDungeonBoss();
        },
        begin: () =>
        {
            ShowPotions();
            if (!ServerAddress.IsReachable(DataManager.URL))
                CancelWorldMapDungeon();
        });

    /// <summary>The line broke on the way: nothing was fought, so nothing is spent.</summary>
    void CancelWorldMapDungeon()
    {
        DataManager.Instance.UpdateAsset(eAssetType.DungeonTicket, WorldMapDungeonInfo.TicketPrice);
        ReturnPotions();
        DataManager.Instance.SaveNow();
        Toast.Show(eToastMessage.NeedToConnect);
        LeaveMode();
    }

    void FinishWorldMapDungeon(eBattleResult result)
    {
        EndMode();
        List<AssetInfoClass> rewards = [];
        if (result == eBattleResult.Win)
        {
            WorldMapDungeonInfo dungeon = worldMapDungeon!.GetDungeonInfo();
            UserData user = DataManager.Instance.userData;
            dungeon.SetCleared();
            rewards = DrawRewards(dungeon, user.GetAddWorldDungeonDropRate());
            Util.SendMail("던전 클리어 보상", [.. rewards]);
            DataManager.Instance.SaveNow();
            TellOthers(dungeon);
        }
        DungeonInfoUI.Instance.Show(result, rewards, justShow: false, DungeonInfoUI.SentByMailNote);
    }

    /// <summary>Of the rare ones, which come first and are equally rare, one at most; then all that always come.</summary>
    /// <param name="bonus">In percent.</param>
    List<AssetInfoClass> DrawRewards(WorldMapDungeonInfo dungeon, float bonus)
    {
        List<WorldMapDungeonRewardInfo> rows = dungeon.worldMapDungeonRewardList;
        int rare = (int)(World.Random.Value / (rows[0].dropRate + bonus / 100f));
        return [.. rows.Where((row, place) => place == rare || row.dropRate >= 1f).Select(Draw)];

        AssetInfoClass Draw(WorldMapDungeonRewardInfo row) =>
            Reward.Item(row.asset.itemID, row.asset.itemQuility, World.Random.Range(row.minDropCount, row.maxDropCount + 1));
    }

    void TellOthers(WorldMapDungeonInfo dungeon)
    {
        var news = new RequestSendEventInfo
        {
            userID = DataManager.GetUserID(),
            eventType = eEventType.WorldMapDungeon,
            eventValue = dungeon.level,
            addData = worldMapDungeon!.GetTeamMemberNickname(),
        };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.SendEventInfo, news.ToJson());
    }
}
