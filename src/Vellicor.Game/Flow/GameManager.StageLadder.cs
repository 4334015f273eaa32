using System.Collections;

namespace Vellicor.Game;

/// <summary>The stage ladder. A victory leads to the next stage, a defeat leads back by four stages or more.</summary>
public sealed partial class GameManager : iMessageBox
{
    /// <summary>The number of stages by which a first defeat, or a restart of the game, leads back.</summary>
    public const int StepsBack = 4;

    /// <summary>Seconds of battle time after which a stage counts as lost.</summary>
    const float MaxStageTime = 900f;

    /// <summary>The number of floors of the basement dungeon.</summary>
    internal const int MaxClearsOfBasement = 5;

    int currentStage = 1;

    /// <summary>The number of stages by which the next defeat leads back. Each defeat doubles this number, so that the party soon wins again.</summary>
    int stepsBack = StepsBack;

    /// <summary>The stage of the latest defeat since the player returned to the ladder, or 0.</summary>
    int lostStage;

    /// <summary>Whether the present stage has lasted so long that it counts as lost.</summary>
    internal bool IsStageTooLong => IsOnLadder && sumtimeForBattle > MaxStageTime;

    /// <summary>The stage or floor that is being fought.</summary>
    public int GetCurrentStage() => currentGameType switch
    {
        eGameType.InfinityDungeon or eGameType.MaterialDungeon or eGameType.BasementDungeon => floorRun.Floor,
        eGameType.Training => trainingInfo.stageLevel,
        _ => currentStage,
    };

    /// <summary>
    /// Whether the game has started, but the reward for the time offline isn't handed out yet. Until then nothing may be saved, or the reward is lost.
    /// </summary>
    public bool IsTimeAwayUnrewarded { get; private set; }

    /// <summary>Sets the stage or floor that is being fought. On the ladder, the stage before it counts as cleared.</summary>
    public void SetCurrentStage(int stage)
    {
        stage = Math.Max(stage, 1);
        sumtimeForBattle = 0.0;
        switch (currentGameType)
        {
            case eGameType.InfinityDungeon or eGameType.MaterialDungeon:
                floorRun.Floor = stage;
                ShowStage(Locale.Text("DUNGEON"), stage);
                break;
            case eGameType.BasementDungeon:
                floorRun.Floor = stage;
                ShowStage(Locale.Text("DUNGEON"), stage, MaxClearsOfBasement);
                break;
            default:
                currentStage = stage;
                if (IsInPrologue())
                {
                    UIManager.Instance.stage.Text = Locale.Text("PROLOGUE");
                    break;
                }
                DataManager.Instance.userData.SetClearedStageLevel(Math.Max(stage - 1, 1));
                ShowStage(Locale.Text("STAGE"), stage);
                if (hasScreen)
                    WorldMap.Instance.UpdateMyArmyPos();
                break;
        }
    }

    /// <summary>Starts the first battle after the start of the game.</summary>
    /// <param name="delay">Seconds until the battle begins.</param>
    public void RunStartStage(float delay) => StartRoutine(coRunStartStage(delay));

    /// <summary>Starts a battle of the ladder.</summary>
    /// <param name="createAllUnit">Whether to create the heroes anew. After a victory they stay as they are, and only new enemies come.</param>
    public void StartStage(bool createAllUnit)
    {
        StopStartCoroutine();
        UnitManager.Instance.StopProcess(justStop: true);
        currentGameType = eGameType.Stage;
        StartWave(createAllUnit ? CreateBothSides : CreateNextEnemies);
    }

    /// <summary>Ends a stage of the ladder, and starts the next one after a short break.</summary>
    public void FinishStage(eBattleResult result)
    {
        float secondsToNextStage = TimeToNextStage / gameSpeed;
        if (result == eBattleResult.Win)
        {
            long previousGold = DataManager.Instance.GetAssetAmount(eAssetType.Gold);
            DoRewardGold();
            DoRewardItem();
            long gainedGold = DataManager.Instance.GetAssetAmount(eAssetType.Gold) - previousGold;
            if (hasScreen)
                StageResultBanner.ShowVictory(gainedGold, secondsToNextStage);
            stepsBack = StepsBack;
            CallAfter(secondsToNextStage, SetNextStage);
            return;
        }

        CountDefeat();
        stopBattle = true;
        UnitManager.Instance.DestroyAll();
        if (hasScreen)
            StageResultBanner.ShowDefeat(Math.Max(currentStage - stepsBack, 1), secondsToNextStage);
        CallAfter(secondsToNextStage, SetPrevStage);
    }

    /// <summary>Returns to the ladder after another battle or a rebirth.</summary>
    public void RestartStage()
    {
        SetNextBGMode();
        finishedBattle = true;
        StartPrevMaxStage(1);
    }

    /// <summary>Returns to the ladder, so many stages below the highest cleared one.</summary>
    public void StartPrevMaxStage(int prevStageLevel)
    {
        currentGameType = eGameType.Stage;
        stepsBack = StepsBack;
        lostStage = 0;
        SetCurrentStage(DataManager.Instance.userData.GetClearedMaxStageLevel(currentStageMode) - prevStageLevel);
        StartStage(createAllUnit: true);
    }

    /// <summary>Changes to another ladder. The running battle goes on until <see cref="RestartStage"/>.</summary>
    public void SetCurrentStageMode(eStageMode mode, bool needToChangeBG)
    {
        currentStageMode = mode;
        defeatsInARow = default;
        DataManager.Instance.userData.SetStageMode(mode);
        if (needToChangeBG)
            ChangeBG(0, next: true);
        else
            SetBGSprite(0);
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType == eMessageBoxType.AutoBattleResult)
            AttendanceReward.Instance.CheckAttendance();
    }

    /// <summary>Offers the day's gift also when the window was closed without an answer.</summary>
    public void OnNoAnswer(eMessageBoxType messageBoxType)
    {
        if (messageBoxType == eMessageBoxType.AutoBattleResult)
            AttendanceReward.Instance.CheckAttendance();
    }

    IEnumerator coRunStartStage(float delay)
    {
        inited = true;
        IsTimeAwayUnrewarded = true;    // until the reward is handed out below
        if (hasScreen)
            MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
        SetPause(pause: true);

        // Blocks all touches until the first battle begins. If the player entered another battle now, this routine would be stopped.
        Panel cover = Kit.Panel(CanvasLayer.Get(eCanvasLayer.Loading), "start", new Rect(0f, 0f, Canvas.Width, Canvas.Height));
        cover.BlocksTouches = true;
        yield return Wait.Seconds(delay);
        cover.Object.Destroy();

        MissionManager.Instance.Init();
        UserData player = DataManager.Instance.userData;
        player.worldMapMinerData.SetStartMining();
        SetCurrentStage(player.GetClearedMaxStageLevel(currentStageMode) - StepsBack);
        int minutes = player.GetDiffMinRelogin();
        player.SetLastSaveTime();
        if (minutes >= TimeAway.MinMinutes)
            MessageBoxManager.Instance.Show(this, eMessageBoxType.AutoBattleResult, minutes);
        else
            AttendanceReward.Instance.CheckAttendance();
        IsTimeAwayUnrewarded = false;

        UnattendedTime.Instance.RestartMeasurement();
        MissionManager.Instance.UpdateInfo();
        DailyQuestAlramUI.Instance.Show();
        player.CheckResetInfinityDungeon();
        StartStage(createAllUnit: true);
        allInited = true;
        SetPause(pause: false);
    }

    static void CreateBothSides()
    {
        CombatTextManager.Instance.DestroyAll();
        UnitManager.Instance.CreateAllUnit();
    }

    static void CreateNextEnemies()
    {
        UnitManager units = UnitManager.Instance;
        units.DestroyTeam(eUnitTeam.Enemy);
        units.ReviveHero();
        units.CreateUnit(eUnitTeam.Enemy, destroy: false);
    }

    void SetNextStage()
    {
        UnitManager.Instance.DoHealAliveHero();
        stopBattle = true;
        BulletManager.Instance.DestroyGroundEffect();
        ChangeBG(curBgIndex + 1, next: true);
        SetCurrentStage(currentStage + GetStagesToAdvance());
        StartStage(createAllUnit: false);
    }

    void SetPrevStage()
    {
        BulletManager.Instance.DestroyAll();
        ChangeBG(curBgIndex - 1, next: false);
        lostStage = currentStage;
        SetCurrentStage(lostStage - stepsBack);
        stepsBack = Math.Min(2 * stepsBack, lostStage);
        StartStage(createAllUnit: true);
    }

    /// <summary>
    /// The number of stages by which a victory leads on. An artifact lets the party skip stages that it has cleared before. A party that is stuck skips no
    /// stages until it is back at the stage of its last defeat, because each cleared stage brings gold.
    /// </summary>
    int GetStagesToAdvance()
    {
        if (IsStuck && currentStage < lostStage)
            return 1;
        UserData player = DataManager.Instance.userData;
        long maxStep = 1 + Util.ToLong(player.userArtifactData.GetAbilityValue(eArtifactAbilityType.StageJump));
        long stepToFirstNewStage = player.GetClearedRealMaxStageLevel(currentStageMode) + 1L - currentStage;
        return (int)Math.Clamp(stepToFirstNewStage, 1, maxStep);
    }

    /// <summary>Shows the present stage above the battlefield: "STAGE 12" or "DUNGEON 2/5".</summary>
    /// <param name="lastStage">The number of stages, or 0 when there is no last one.</param>
    void ShowStage(string kind, int stage, int lastStage = 0)
    {
        if (hasScreen)
            UIManager.Instance.stage.Text = lastStage > 0 ? $"{kind} {stage}/{lastStage}" : $"{kind} {stage}";
    }
}
