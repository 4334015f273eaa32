using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// This part of the class runs the infinity dungeon, which has no last floor. A run ends when all heroes have fallen or the player leaves. Only then does the
/// player get the gold for all cleared floors.
/// </summary>
public sealed partial class GameManager
{
    const int MaxFloorsForGoldIncrease = 30;

    /// <summary>The gold for this many cleared floors, without the guild's bonus.</summary>
    public static long GetGoldForClearedFloors(int clearedFloors)
    {
        const int baseGold = 55_000, goldPerIncrease = 500;
        int floorsForIncrease = Math.Min(clearedFloors, MaxFloorsForGoldIncrease);
        long increases = Util.ToLong(MathF.Pow(floorsForIncrease, 1.5f));
        long goldPerFloor = baseGold + increases * goldPerIncrease;
        return goldPerFloor * clearedFloors;
    }

    /// <summary>The gold that the present run has brought so far, with the bonus for the guild's level.</summary>
    long GoldOfInfinityRun
    {
        get
        {
            long gold = GetGoldForClearedFloors(floorRun.ClearedFloors);
            return gold + Util.ToLong(gold * DataManager.Instance.userData.userGuildData.guildInfo.GetInfinityClearGoldIncrease());
        }
    }

    public void StartInfinityDungeon()
    {
        endOfRunDay = Util.GetStartOfDay(1);
        EnterBattle(eGameType.InfinityDungeon);
    }

    [BattleMode(eGameType.InfinityDungeon)]
    static BattleMode InfinityDungeonMode() => new(Instance.coStartInfinityDungeon, Instance.FinishInfinityDungeon)
    {
        SlidesBack = true,
        GetUnrefundedCosts = () => Instance.SpentOnFailedRun,
        OnQuit = Instance.QuitInfinityDungeon,
        OnLeave = Instance.ResetFloorRun,
        OnReturned = WorldMap.Instance.GetScrollBackAction(),
    };

    IEnumerator coStartInfinityDungeon() => coPrepareBattle(
        setScene: () =>
        {
            SetModeScene($"{Locale.Text("DUNGEON")} 1", dungeonPictures[0], eBGTheme.None);
            ShowPicture(dungeonPictures, 0);
            FloorRunDisplay.ShowCounter(Util.GetAssetAtlas(eAssetType.Gold), Util.GetAssetSprite(eAssetType.Gold));
        },
        createTeams: () => StartFloorWave(UnitManager.Instance.CreateAllUnitsOfInfinityDungeon),
        begin: () =>
        {
            UsePotions();
            DataManager.Instance.SaveNow();
        });

    /// <summary>Called when the fight on a floor is over. Leads to the next floor after a victory, and otherwise ends the run and pays the gold.</summary>
    void FinishInfinityDungeon(eBattleResult result)
    {
        if (result == eBattleResult.Win)
        {
            floorRun.CompleteFloor();
            FloorRunDisplay.CountUpTo(GoldOfInfinityRun);
            CallAfter(TimeToNextStage / gameSpeed, StartNextInfinityFloor);
            return;
        }

        StopBattleAndClearField();
        CloseInfinityDungeonForToday();
        List<AssetInfoClass> sentRewards = SendInfinityGold();
        DataManager.Instance.SaveNow();
        eBattleResult runResult = sentRewards.Count > 0 ? eBattleResult.Win : eBattleResult.Lose;
        BattleResultBanner.Instance.ShowBattleResult(runResult, sentRewards, BattleResultBanner.SentByMailNote);
    }

    void CloseInfinityDungeonForToday()
    {
        UserSaveData save = DataManager.Instance.userData.userSaveData;
        save.dailyInfinityDungeonDate = endOfRunDay;
        // Without this limit, the player would have to wait for longer than a day if the machine's clock was set back during the run.
        StoredTimes.LimitWaitUntil(ref save.dailyInfinityDungeonDate, days: 1);
    }

    /// <summary>Sends the player a mail with the gold for the cleared floors.</summary>
    /// <returns>The gold that was sent, or an empty list if no floor was cleared.</returns>
    List<AssetInfoClass> SendInfinityGold()
    {
        long gold = GoldOfInfinityRun;
        if (gold <= 0)
            return [];
        AssetInfoClass reward = Reward.Asset(eAssetType.Gold, gold);
        Util.SendMail("던전 클리어 보상", [reward]);
        return [reward];
    }

    /// <summary>Called when the player closes the game. Pays the gold for cleared floors. If no floor is cleared, the player keeps today's run.</summary>
    void QuitInfinityDungeon()
    {
        if (HasClearedFloors)
            GiveUp();
    }

    /// <summary>Replaces the monsters by those of the next floor. The heroes keep their health.</summary>
    void StartNextInfinityFloor()
    {
        GoToNextFloor(dungeonPictures, slideDuration: 1f / gameSpeed);
        StartFloorWave(() =>
        {
            UnitManager.Instance.DestroyTeam(eUnitTeam.Enemy);
            UnitManager.Instance.CreateBossAndElites();
        });
    }
}
