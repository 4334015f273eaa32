using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// This part of the class runs the basement dungeon. On each of its five floors, three random heroes of the player fight against another player's heroes. Each
/// cleared floor but the last one gives a box for the temporary storage.
/// </summary>
public sealed partial class GameManager
{
    /// <summary>Seconds between the moment when the next opponent is known and the beginning of the fight.</summary>
    const float PauseBeforeBasementFight = 0.5f;

    /// <summary>Seconds between two toasts that tell the player that the next opponent is still being searched for.</summary>
    const float TimeBetweenSearchToasts = 2f;

    /// <summary>
    /// The run ends early if no opponent is found for the next floor. If the player has cleared a floor by then, there is a chance of 1 in this number that he
    /// can't start another run today.
    /// </summary>
    const int RunsPerUsedUpRun = 3;

    /// <summary>A box from the basement dungeon contains this many times the materials of a box from the material dungeon.</summary>
    const int BasementRewardFactor = 2;

    /// <summary>The opponent on the next floor, or null while the server is still searching.</summary>
    UserData? nextOpponent;

    /// <summary>Starts a run through the dungeon. Once it has begun, the player usually can't start another one until tomorrow.</summary>
    /// <param name="opponent">The opponent on the first floor.</param>
    public void StartBasementDungeon(UserData opponent)
    {
        nextOpponent = opponent;
        endOfRunDay = Util.GetStartOfDay(1);
        EnterBattle(eGameType.BasementDungeon);
    }

    [BattleMode(eGameType.BasementDungeon)]
    static BattleMode BasementDungeonMode() => new(Instance.coStartBasementDungeon, Instance.FinishBasementFloor)
    {
        SlidesBack = true,
        GetUnrefundedCosts = () => Instance.floorRun.HasFightBegun ? Instance.SpentOnFailedRun : [],
        OnGiveUp = Instance.LeaveBasementDungeon,
        OnLeave = Instance.ResetFloorRun,
        OnReturned = () => WorldMap.Instance.ScrollToMark(eMapRegion.IceKingdom),
    };

    IEnumerator coStartBasementDungeon() => coPrepareBattle(
        setScene: () =>
        {
            SetModeScene($"{Locale.Text("DUNGEON")} 1/{FloorsOfBasement}", minePictures[0], eBGTheme.None);
            ShowPicture(minePictures, 0);
            FloorRunDisplay.ShowCounter(Kit.Icons, "chest");
            ShowBuffInfo(eBuffInfo.PvPStamina);
            ShowBuffInfo(eBuffInfo.EnemyHeroStatBuff);
        },
        createTeams: StartBasementFloor,
        begin: () =>
        {
            DataManager.Instance.userData.userSaveData.dailyBasementDungeonDate = endOfRunDay;
            UsePotions();
            DataManager.Instance.SaveNow();
        });

    void StartBasementFloor()
    {
        UnitManager.Instance.CancelPlannedActions();
        waveStartRoutine?.Stop();
        waveStartRoutine = StartRoutine(coStartBasementFloor());
    }

    /// <summary>
    /// Places both teams, and begins the fight as soon as the opponent on the next floor is known. If the fight began earlier, the player could win it and have
    /// nobody to fight next.
    /// </summary>
    IEnumerator coStartBasementFloor()
    {
        areUnitsStopped = true;
        yield return Wait.Seconds(TimeToPrepare);

        UnitManager units = UnitManager.Instance;
        DataManager.Instance.otherUserData = nextOpponent;
        FloorRunDisplay.ShowOpponent(nextOpponent!);
        units.TryCreateAllUnitsOfBasement();
        while (!units.HaveAllUnitsAppeared())
            yield return null;

        if (floorRun.Floor < FloorsOfBasement)
        {
            nextOpponent = null;
            RequestNextOpponent();
            for (float timeSinceToast = 0f; nextOpponent is null; timeSinceToast += FrameTime)
            {
                if (timeSinceToast >= TimeBetweenSearchToasts)
                {
                    Toast.Show("다음 상대를 찾고 있습니다.");
                    timeSinceToast = 0f;
                }
                yield return null;
            }
        }

        floorRun.HasFightBegun = true;
        yield return Wait.Seconds(PauseBeforeBasementFight);
        units.RestartAttackIntervals();
        battleTime = 0.0;    // The time of the search doesn't count as battle time.
        isBattleOver = false;
        areUnitsStopped = false;
    }

    /// <summary>Requests the opponent on the next floor. If there is none, the run ends.</summary>
    void RequestNextOpponent()
    {
        Routine waitingRoutine = waveStartRoutine!;    // it calls this method
        int nextFloor = floorRun.Floor + 1;
        BasementOpponentSearch.Start(nextFloor, opponent =>
        {
            if (!waitingRoutine.IsRunning)
                return;
            nextOpponent = opponent;
            if (opponent is null)
                LeaveWithoutNextOpponent();
        });
    }

    void LeaveWithoutNextOpponent()
    {
        Toast.Show(eToastMessage.OccurError);
        bool isTodaysRunUsedUp = HasClearedFloors && World.Random.Range(0, RunsPerUsedUpRun) == 0;
        if (!isTodaysRunUsedUp)
            AllowAnotherBasementRun();
        LeaveBasementDungeon();
    }

    /// <summary>Lets the player enter the basement dungeon once more today.</summary>
    static void AllowAnotherBasementRun() => DataManager.Instance.userData.userSaveData.dailyBasementDungeonDate = "";

    void LeaveBasementDungeon()
    {
        FinishBasementFloor(eBattleResult.Lose);
        DataManager.Instance.SaveNow();
    }

    /// <summary>Called when the fight on a floor is over. Leads to the next floor after a victory, and otherwise ends the run.</summary>
    void FinishBasementFloor(eBattleResult result)
    {
        if (result == eBattleResult.Win)
            floorRun.CompleteFloor();

        bool hasNextFloor = result == eBattleResult.Win && floorRun.Floor < FloorsOfBasement;
        if (!hasNextFloor)
        {
            FinishFloorRun();
            return;
        }
        floorRun.StoreReward(BasementRewardFactor);
        CallAfter(TimeToNextStage / gameSpeed, StartNextBasementFloor);
    }

    void StartNextBasementFloor()
    {
        GoToNextFloor(minePictures, slideDuration: 1f);
        UpdateBuffLabel(eBuffInfo.EnemyHeroStatBuff);
        StartBasementFloor();
    }
}
