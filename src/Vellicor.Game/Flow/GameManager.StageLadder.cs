using System.Collections;

namespace Vellicor.Game;

/// <summary>The stage ladder. A victory leads to the next stage, a defeat leads back by four stages or more.</summary>
public sealed partial class GameManager
{
    /// <summary>The number of stages by which the party goes back after its first defeat and at each start of the game.</summary>
    public const int MinStagesBack = 4;

    /// <summary>Seconds of battle time after which a stage counts as lost.</summary>
    const float MaxStageTime = 900f;

    internal const int FloorsOfBasement = 5;

    int currentStage = 1;

    /// <summary>
    /// The number of stages by which the party goes back after its next defeat. Each defeat doubles this number, so that the party soon wins again.
    /// </summary>
    int stagesBackAfterNextDefeat = MinStagesBack;

    /// <summary>The stage of the latest defeat since the player returned to the ladder, or 0.</summary>
    int stageOfLastDefeat;

    /// <summary>Whether the present stage has taken so long that it counts as lost.</summary>
    internal bool IsStageTooLong => IsOnLadder && battleTime > MaxStageTime;

    /// <summary>The stage or floor that is being fought.</summary>
    public int GetCurrentStage() => currentGameType switch
    {
        eGameType.InfinityDungeon or eGameType.MaterialDungeon or eGameType.BasementDungeon => floorRun.Floor,
        eGameType.Training => trainingInfo.stageLevel,
        _ => currentStage,
    };

    /// <summary>
    /// Whether the player hasn't got the reward for the time away yet, although the game has started. Saving the game in this state would lose the reward.
    /// </summary>
    public bool IsTimeAwayUnrewarded { get; private set; }

    /// <summary>Sets the stage or floor that is being fought. On the ladder, the stage before it counts as cleared.</summary>
    public void SetCurrentStage(int stage)
    {
        stage = Math.Max(stage, 1);
        battleTime = 0.0;
        switch (currentGameType)
        {
            case eGameType.InfinityDungeon or eGameType.MaterialDungeon:
                floorRun.Floor = stage;
                ShowStage(Locale.Text("DUNGEON"), stage);
                break;
            case eGameType.BasementDungeon:
                floorRun.Floor = stage;
                ShowStage(Locale.Text("DUNGEON"), stage, lastStage: FloorsOfBasement);
                break;
            default:
                SetStageOfLadder(stage);
                break;
        }
    }

    void SetStageOfLadder(int stage)
    {
        currentStage = stage;
        if (IsInPrologue())
        {
            UIManager.Instance.StageLabel.Text = Locale.Text("PROLOGUE");
            return;
        }
        StoreStageBelowAsCleared(stage);
        ShowStage(Locale.Text("STAGE"), stage);
        if (hasScreen)
            WorldMap.Instance.MoveOwnMarkerToStage();
    }

    /// <summary>
    /// Stores the stage below the given one as the latest cleared stage. After a defeat the party goes back, so this can be a lower stage than before. The best
    /// stage ever is stored separately.
    /// </summary>
    static void StoreStageBelowAsCleared(int stage)
    {
        int stageBelow = Math.Max(stage - 1, 1);
        DataManager.Instance.userData.SetClearedStageLevel(stageBelow);
    }

    /// <summary>Starts the first stage after the start of the game, or after the prologue.</summary>
    /// <param name="delay">Seconds until the battle begins.</param>
    public void StartFirstStage(float delay) => StartRoutine(coStartFirstStage(delay));

    /// <param name="createAllUnit">Whether to create the heroes anew. After a victory they stay as they are, and only new enemies come.</param>
    public void StartStage(bool createAllUnit) => StartStage(createAllUnit ? CreateBothSides : CreateNextEnemies);

    /// <summary>Starts a battle of the ladder.</summary>
    /// <param name="createUnits">Creates the units that aren't on the battlefield yet.</param>
    void StartStage(Action createUnits)
    {
        CancelNextWave();
        UnitManager.Instance.CancelPlannedActions();
        currentGameType = eGameType.Stage;
        StartWave(createUnits);
    }

    /// <summary>Ends a stage of the ladder, and starts the next one after a short break.</summary>
    public void FinishStage(eBattleResult result)
    {
        float secondsToNextStage = TimeToNextStage / gameSpeed;
        if (result == eBattleResult.Win)
            WinStage(secondsToNextStage);
        else
            LoseStage(secondsToNextStage);
    }

    void WinStage(float secondsToNextStage)
    {
        long previousGold = DataManager.Instance.GetAssetAmount(eAssetType.Gold);
        GiveGoldForVictory();
        GiveMaterialByChance();
        long gainedGold = DataManager.Instance.GetAssetAmount(eAssetType.Gold) - previousGold;
        if (hasScreen)
            StageResultBanner.ShowVictory(gainedGold, secondsToNextStage);
        stagesBackAfterNextDefeat = MinStagesBack;
        CallAfter(secondsToNextStage, GoToNextStage);
    }

    void LoseStage(float secondsToNextStage)
    {
        CountDefeat();
        areUnitsStopped = true;
        UnitManager.Instance.DestroyAll();
        if (hasScreen)
            StageResultBanner.ShowDefeat(StageAfterDefeat, secondsToNextStage);
        CallAfter(secondsToNextStage, GoBackAfterDefeat);
    }

    /// <summary>The stage to which the party goes back if it loses the present one.</summary>
    int StageAfterDefeat => Math.Max(currentStage - stagesBackAfterNextDefeat, 1);

    /// <summary>Lets the party fight on the stages again, after a battle elsewhere or a rebirth.</summary>
    public void RestartStage()
    {
        bool isFirstReturn = !hasReturnedToStages;
        hasReturnedToStages = true;
        if (!isFirstReturn)
            ChangeBackgroundRegion();
        isBattleOver = true;
        StartBelowHighestStage(stagesBack: 1);
    }

    /// <summary>Returns to the ladder and starts below the highest cleared stage.</summary>
    /// <param name="stagesBack">The number of stages between the highest cleared stage and the new one.</param>
    public void StartBelowHighestStage(int stagesBack)
    {
        currentGameType = eGameType.Stage;
        stagesBackAfterNextDefeat = MinStagesBack;
        stageOfLastDefeat = 0;
        SetCurrentStage(GetStageBelowHighest(stagesBack));
        StartStage(CreateBothSides);
    }

    /// <summary>The stage with which <see cref="StartBelowHighestStage"/> would start.</summary>
    public int GetStageBelowHighest(int stagesBack) => Math.Max(1, DataManager.Instance.userData.GetHighestStageSinceRebirth(currentLadder) - stagesBack);

    /// <summary>Changes to another ladder. The running battle goes on until <see cref="RestartStage"/>.</summary>
    public void ChangeLadder(eStageMode newLadder, bool slidesToNewBackground)
    {
        currentLadder = newLadder;
        ResetDefeatCount();
        DataManager.Instance.userData.SetLadder(newLadder);
        if (slidesToNewBackground)
            SlideToBackground(index: 0, toRight: true);
        else
            ShowBackground(index: 0);
    }

    IEnumerator coStartFirstStage(float delay)
    {
        LetGameBegin();
        IsTimeAwayUnrewarded = true;
        if (hasScreen)
            MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: false);
        SetPause(pause: true);
        yield return coWaitWithoutTouches(delay);

        MissionManager.Instance.Init();
        UserData player = DataManager.Instance.userData;
        player.worldMapMinerData.FillBasketAndStartMining();
        SetCurrentStage(player.GetHighestStageSinceRebirth(currentLadder) - MinStagesBack);
        RewardTimeAway(player);
        AttendanceReward.Instance.CheckAttendance();

        ShowTasksOfPlayer();
        player.CheckResetInfinityDungeon();
        StartBattleAndEndPause();
    }

    void StartBattleAndEndPause()
    {
        StartStage(CreateBothSides);
        HasFirstBattleBegun = true;
        SetPause(pause: false);
    }

    /// <summary>Marks the game as begun. From now on, timers, regular saves and the heartbeat run, and the battle can be paused and continued.</summary>
    static void LetGameBegin() => HasGameBegun = true;

    static void ShowTasksOfPlayer()
    {
        MissionManager.Instance.UpdateCurrentMission();
        DailyQuestNotice.Instance.Show();
    }

    /// <summary>
    /// Blocks all touches for some seconds before the party's first battle begins. If the player could enter another battle in this time, the first battle
    /// would never be started.
    /// </summary>
    static IEnumerator coWaitWithoutTouches(float seconds)
    {
        var canvasBounds = new Rect(0f, 0f, Canvas.Width, Canvas.Height);
        Panel cover = Kit.Panel(CanvasLayer.Get(eCanvasLayer.Loading), "start", canvasBounds);
        cover.BlocksTouches = true;
        yield return Wait.Seconds(seconds);
        cover.Object.Destroy();
    }

    /// <summary>Opens the window that hands out the reward for the time away, unless that time was too short.</summary>
    void RewardTimeAway(UserData player)
    {
        int minutesAway = player.GetMinutesSinceLastSave();
        player.SetLastSaveTime();
        if (minutesAway >= TimeAway.MinMinutes)
            WindowManager.Instance.Show(null, eWindowType.AutoBattleResult, minutesAway);

        IsTimeAwayUnrewarded = false;
        UnattendedTime.Instance.RestartMeasurement();
    }

    static void CreateBothSides()
    {
        CombatTextManager.Instance.DestroyAll();
        UnitManager.Instance.CreateAllUnits();
    }

    static void CreateNextEnemies()
    {
        UnitManager units = UnitManager.Instance;
        units.DestroyTeam(eUnitTeam.Enemy);
        units.ReviveHeroes();
        units.CreateAllUnitsOf(eUnitTeam.Enemy);
    }

    void GoToNextStage()
    {
        UnitManager.Instance.HealLivingHeroes();
        areUnitsStopped = true;
        BulletManager.Instance.EndEffectsBeforeNextWave();
        SlideToBackground(ladderBackgroundIndex + 1, toRight: true);
        SetCurrentStage(currentStage + GetStagesToAdvance());
        StartStage(CreateNextEnemies);
    }

    void GoBackAfterDefeat()
    {
        BulletManager.Instance.DestroyAll();
        SlideToBackground(ladderBackgroundIndex - 1, toRight: false);
        int lostStage = currentStage;
        int nextStage = StageAfterDefeat;
        SetCurrentStage(nextStage);
        stageOfLastDefeat = lostStage;
        stagesBackAfterNextDefeat = Math.Min(2 * stagesBackAfterNextDefeat, lostStage);
        StartStage(CreateBothSides);
    }

    /// <summary>
    /// The number of stages by which the party goes on after a victory. An artifact lets the party skip stages that it has cleared before. A party that is
    /// stuck skips no stages until it is back at the stage of its last defeat, because each cleared stage brings gold.
    /// </summary>
    int GetStagesToAdvance()
    {
        bool shouldCollectGoldOfEachStage = IsStuck && currentStage < stageOfLastDefeat;
        if (shouldCollectGoldOfEachStage)
            return 1;
        UserData player = DataManager.Instance.userData;
        long stagesThatCanBeSkipped = Util.ToLong(player.userArtifactData.GetAbilityValue(eArtifactAbilityType.StageJump));
        long highestStageEver = player.GetHighestStageEver(currentLadder);
        long stagesUntilFirstNewOne = highestStageEver + 1L - currentStage;
        return (int)Math.Clamp(stagesUntilFirstNewOne, 1, 1 + stagesThatCanBeSkipped);
    }

    /// <summary>Shows the present stage above the battlefield: "STAGE 12" or "DUNGEON 2/5".</summary>
    /// <param name="lastStage">The number of the last stage or floor, or 0 if they are endless.</param>
    void ShowStage(string kind, int stage, int lastStage = 0)
    {
        if (hasScreen)
            UIManager.Instance.StageLabel.Text = lastStage > 0 ? $"{kind} {stage}/{lastStage}" : $"{kind} {stage.ToNumberFormat()}";
    }
}
