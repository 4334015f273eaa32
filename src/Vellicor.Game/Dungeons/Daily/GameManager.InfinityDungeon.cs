using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// The dungeon without an end: wave after wave, until no hero is left or the player has enough. The gold for all cleared floors is paid then.
/// </summary>
public sealed partial class GameManager
{
    /// <summary>From here on, each floor pays the same.</summary>
    const int LastRise = 30;

    /// <summary>The end of the day on which the run began: that day is used up, however late it ends.</summary>
    string endOfRunDay = "";

    /// <summary>What so many cleared floors pay.</summary>
    public static long GetInfinityDungeonRewardAmount(int clearedStage) =>
        (Util.ToLong(MathF.Pow(Math.Min(clearedStage, LastRise), 1.5f)) * 500 + 55_000) * clearedStage;

    /// <summary>What this run has brought. The guild may add its share.</summary>
    long InfinityGold
    {
        get
        {
            long gold = GetInfinityDungeonRewardAmount(floorRun.ClearedFloors);
            return gold + Util.ToLong(gold * DataManager.Instance.userData.userGuildData.guildInfo.GetInfinityClearGoldIncrease());
        }
    }

    public void StartInfinityDungeon()
    {
        endOfRunDay = Util.NowOnTime(1);
        BeginMode(eGameType.InfinityDungeon);
    }

    [BattleMode(eGameType.InfinityDungeon)]
    static BattleMode InfinityDungeonMode() => new(Instance.coStartInfinityDungeon, Instance.FinishInfinityDungeon)
    {
        SlidesBack = true,
        GetSpentInVain = () => Instance.SpentOnFailedRun,
        Quit = Instance.QuitInfinityDungeon,
        Leave = Instance.ResetFloorRun,
        OnReturned = WorldMap.Instance.GetScrollBackAction(),
    };

    IEnumerator coStartInfinityDungeon() => coEnterMode(
        setScene: () =>
        {
            SetModeScene($"{Locale.Text("DUNGEON")} 1", dungeonPictures[0], eBGTheme.None);
            Show(dungeonPictures, 0);
        },
        createTeams: () => StartFloorWave(UnitManager.Instance.CreateAllUnitForInfinityDungeon),
        begin: () =>
        {
            ShowPotions();
            FloorRunDisplay.Show(Util.GetAssetAtlas(eAssetType.Gold), Util.GetAssetSprite(eAssetType.Gold));
        });

    void FinishInfinityDungeon(eBattleResult result)
    {
        if (result == eBattleResult.Win)
        {
            floorRun.CompleteFloor();
            FloorRunDisplay.CountUpTo(InfinityGold);
            CallAfter(TimeToNextStage / gameSpeed, SetNextInfinityDungeonStage);
            return;
        }
        EndMode();
        UserData user = DataManager.Instance.userData;
        user.userSaveData.dailyInfinityDungeonDate = endOfRunDay;
        StoredTimes.LimitWait(ref user.userSaveData.dailyInfinityDungeonDate, days: 1);    // the clock may have been put right meanwhile
        List<AssetInfoClass> rewards = [];
        if (InfinityGold is > 0 and var gold)
        {
            rewards.Add(Reward.Asset(eAssetType.Gold, gold));
            Util.SendMail("던전 클리어 보상", [.. rewards]);
        }
        DataManager.Instance.SaveNow();
        DungeonInfoUI.Instance.Show(rewards.Count > 0 ? eBattleResult.Win : eBattleResult.Lose, rewards, justShow: false, DungeonInfoUI.SentByMailNote);
    }

    /// <summary>What the run has brought is kept. Without any gold, it may be repeated.</summary>
    void QuitInfinityDungeon()
    {
        if (HasClearedFloors)
            GiveUp();
    }

    /// <summary>Heroes that still stand go on as they are.</summary>
    void SetNextInfinityDungeonStage()
    {
        GoToNextFloor(dungeonPictures, 1f / gameSpeed);
        StartFloorWave(() =>
        {
            UnitManager.Instance.DestroyTeam(eUnitTeam.Enemy);
            UnitManager.Instance.CreateInfinityDungeonMonster();
        });
    }
}
