using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// Five floors, on each of them another player's heroes. Three of the player's own are drawn for each. Cleared floors give boxes for the
/// temporary storage, the last one gives none.
/// </summary>
public sealed partial class GameManager
{
    const float TimeToMeet = 0.5f, TimeToTell = 2f;

    /// <summary>When the next opponent can't be found after a victory, one time in so many the day is used up.</summary>
    const int LostDay = 3;

    /// <summary>Materials for a box, as many times as in the material dungeon.</summary>
    const int BasementFactor = 2;

    UserData? nextOpponent;

    /// <summary>Uses up the day.</summary>
    /// <param name="opponent">On the first floor.</param>
    public void StartBasementDungeon(UserData opponent)
    {
        nextOpponent = opponent;
        DataManager.Instance.userData.userSaveData.dailyBasementDungeonDate = Util.NowOnTime(1);
        BeginMode(eGameType.BasementDungeon);
    }

    [BattleMode(eGameType.BasementDungeon)]
    static BattleMode BasementDungeonMode() => new(Instance.coStartBasementDungeon, Instance.FinishBasementDungeon)
    {
        SlidesBack = true,
        GetSpentInVain = () => Instance.floorRun.HasFightBegun ? Instance.SpentOnFailedRun : [],
        GiveUp = Instance.LeaveBasementDungeon,
        Quit = Instance.QuitBasementDungeon,
        Leave = Instance.ResetFloorRun,
        OnReturned = () => WorldMap.Instance.ScrollToMark(eWorldMapMode.IceKingdom),
    };

    IEnumerator coStartBasementDungeon() => coEnterMode(
        setScene: () =>
        {
            SetModeScene($"{Locale.Text("DUNGEON")} 1/{MaxClearsOfBasement}", minePictures[0], eBGTheme.None);
            Show(minePictures, 0);
            FloorRunDisplay.Show(Kit.Icons, "chest");
        },
        createTeams: ContinueBasementDungeon,
        begin: () =>
        {
            ShowBuffInfo(eBuffInfo.PvPStamina);
            ShowBuffInfo(eBuffInfo.EnemyHeroStatBuff);
            ShowPotions();
        });

    void ContinueBasementDungeon()
    {
        UnitManager.Instance.StopProcess(justStop: true);
        startingWave?.Stop();
        startingWave = StartRoutine(coContinueBasementDungeon());
    }

    /// <summary>The fight begins when the next opponent is known, so that nobody wins a floor behind which there is none.</summary>
    IEnumerator coContinueBasementDungeon()
    {
        stopBattle = true;
        yield return Wait.Seconds(TimeToPrepare);
        UnitManager units = UnitManager.Instance;
        DataManager.Instance.otherUserData = nextOpponent;
        FloorRunDisplay.ShowOpponent(nextOpponent!);
        units.CreateAllBasementUnit();
        while (!units.IsAllReadyToBattle())
            yield return null;
        if (floorRun.Floor < MaxClearsOfBasement)
        {
            nextOpponent = null;
            RequestNextOpponent();
            for (float waited = 0f; nextOpponent is null; waited += FrameTime)
            {
                if (waited >= TimeToTell)
                {
                    Toast.Show("다음 상대를 찾고 있습니다.");
                    waited = 0f;
                }
                yield return null;
            }
        }
        floorRun.HasFightBegun = true;
        yield return Wait.Seconds(TimeToMeet);
        units.ResetAllUnitAttackSumTime();
        sumtimeForBattle = 0.0;    // The search may have taken long.
        stopBattle = finishedBattle = false;
    }

    void RequestNextOpponent()
    {
        Routine? waiting = startingWave;
        BasementOpponentSearch.Start(floorRun.Floor + 1, opponent =>
        {
            // The player has left meanwhile, or is in another run.
            if (startingWave != waiting || waiting is { IsRunning: false })
                return;
            nextOpponent = opponent;
            if (opponent is not null)
                return;
            Toast.Show(eToastMessage.OccurError);
            if (HasClearedFloors && World.Random.Range(0, LostDay) != 0)
                DataManager.Instance.userData.userSaveData.dailyBasementDungeonDate = "";
            LeaveBasementDungeon();
        });
    }

    void QuitBasementDungeon()
    {
        if (!floorRun.HasFightBegun)
            GiveUp();
    }

    /// <summary>Who has found nobody to fight may try again today.</summary>
    void LeaveBasementDungeon()
    {
        if (!floorRun.HasFightBegun)
        {
            DataManager.Instance.userData.userSaveData.dailyBasementDungeonDate = "";
            ReturnPotions();
        }
        FinishBasementDungeon(eBattleResult.Lose);
        DataManager.Instance.SaveNow();
    }

    void FinishBasementDungeon(eBattleResult result)
    {
        if (result == eBattleResult.Win)
            floorRun.CompleteFloor();
        if (result == eBattleResult.Win && floorRun.Floor < MaxClearsOfBasement)
        {
            floorRun.StoreReward(BasementFactor);
            CallAfter(TimeToNextStage / gameSpeed, SetNextBasementDungeonStage);
            return;
        }
        FinishFloorRun();
    }

    void SetNextBasementDungeonStage()
    {
        GoToNextFloor(minePictures, 1f);
        UpdateBuffLabel(eBuffInfo.EnemyHeroStatBuff);
        ContinueBasementDungeon();
    }
}
