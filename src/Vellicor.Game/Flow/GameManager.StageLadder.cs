using System.Collections;

namespace Vellicor.Game;

/// <summary>The stage ladder. A victory leads to the next stage, a defeat leads back by four stages or more.</summary>
public sealed partial class GameManager : iMessageBox
{
    /// <summary>The number of stages by which the party goes back after its first defeat and at each start of the game.</summary>
    public const int MinStagesBack = 4;

    /// <summary>Seconds of battle time after which a stage counts as lost.</summary>
    const float MaxStageTime = 900f;

    /// <summary>The number of floors of the basement dungeon.</summary>
    internal const int FloorsOfBasement = 5;

    int currentStage = 1;

    /// <summary>The number of stages by which the party goes back after its next defeat. Each defeat doubles this number, so that the party soon wins again.</summary>
    int stagesBackAfterNextDefeat = MinStagesBack;

    /// <summary>The stage of the latest defeat since the player returned to the ladder, or 0.</summary>
    int stageOfLastDefeat;

    /// <summary>Whether the present stage has taken so long that it counts as lost.</summary>
    internal bool IsStageTooLong => IsOnLadder && sumtimeForBattle > MaxStageTime;

    /// <summary>The stage or floor that is being fought.</summary>
    public int GetCurrentStage() => currentGameType switch
    {
        eGameType.InfinityDungeon or eGameType.MaterialDungeon or eGameType.BasementDungeon => floorRun.Floor,
        eGameType.Training => trainingInfo.stageLevel,
        _ => currentStage,
    };

    /// <summary>
    /// Whether the player hasn't got the reward for the time offline yet, although the game has started. Saving the game in this state would lose the reward.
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
                ShowStage(Locale.Text("DUNGEON"), stage, FloorsOfBasement);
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
            UIManager.Instance.stage.Text = Locale.Text("PROLOGUE");
            return;
        }
        int previousStage = Math.Max(stage - 1, 1);
        DataManager.Instance.userData.SetClearedStageLevel(previousStage);
        ShowStage(Locale.Text("STAGE"), stage);
        if (hasScreen)
            WorldMap.Instance.UpdateMyArmyPos();
    }

    /// <summary>Starts the first battle after the start of the game.</summary>
    /// <param name="delay">Seconds until the battle begins.</param>
    public void RunStartStage(float delay) => StartRoutine(coRunStartStage(delay));

    /// <summary>Starts a battle of the ladder.</summary>
    /// <param name="createAllUnit">Whether to create the heroes anew. After a victory they stay as they are, and only new enemies come.</param>
    public void StartStage(bool createAllUnit)
    {
        CancelNextWave();
        UnitManager.Instance.StopProcess(justStop: true);
        currentGameType = eGameType.Stage;
        StartWave(createAllUnit ? CreateBothSides : CreateNextEnemies);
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
        DoRewardGold();
        DoRewardItem();
        long gainedGold = DataManager.Instance.GetAssetAmount(eAssetType.Gold) - previousGold;
        if (hasScreen)
            StageResultBanner.ShowVictory(gainedGold, secondsToNextStage);
        stagesBackAfterNextDefeat = MinStagesBack;
        CallAfter(secondsToNextStage, SetNextStage);
    }

    void LoseStage(float secondsToNextStage)
    {
        CountDefeat();
        stopBattle = true;
        UnitManager.Instance.DestroyAll();
        int nextStage = Math.Max(currentStage - stagesBackAfterNextDefeat, 1);
        if (hasScreen)
            StageResultBanner.ShowDefeat(nextStage, secondsToNextStage);
        CallAfter(secondsToNextStage, SetPrevStage);
    }

    /// <summary>Returns to the ladder after another battle or a rebirth.</summary>
    public void RestartStage()
    {
        SetNextBGMode();
        finishedBattle = true;
        const int stagesBack = 1;
        StartPrevMaxStage(stagesBack);
    }

    /// <summary>Returns to the ladder and starts below the highest cleared stage.</summary>
    /// <param name="prevStageLevel">The number of stages between the highest cleared stage and the new one.</param>
    public void StartPrevMaxStage(int prevStageLevel)
    {
        int stagesBack = prevStageLevel;
        int highestClearedStage = DataManager.Instance.userData.GetClearedMaxStageLevel(currentStageMode);
        currentGameType = eGameType.Stage;
        stagesBackAfterNextDefeat = MinStagesBack;
        stageOfLastDefeat = 0;
        SetCurrentStage(highestClearedStage - stagesBack);
        StartStage(createAllUnit: true);
    }

    /// <summary>Changes to another ladder. The running battle goes on until <see cref="RestartStage"/>.</summary>
    public void SetCurrentStageMode(eStageMode mode, bool needToChangeBG)
    {
        currentStageMode = mode;
        ForgetDefeats();
        DataManager.Instance.userData.SetStageMode(mode);
        bool slidesToNewBackground = needToChangeBG;
        if (slidesToNewBackground)
            ChangeBG(index: 0, next: true);
        else
            SetBGSprite(index: 0);
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) => OfferGiftAfter(messageBoxType);

    public void OnNoAnswer(eMessageBoxType messageBoxType) => OfferGiftAfter(messageBoxType);

    /// <summary>Offers the gift of the day when the window with the reward for the time offline has closed.</summary>
    static void OfferGiftAfter(eMessageBoxType closedWindow)
    {
        if (closedWindow == eMessageBoxType.AutoBattleResult)
            AttendanceReward.Instance.CheckAttendance();
    }

    IEnumerator coRunStartStage(float delay)
    {
        inited = true;
        IsTimeAwayUnrewarded = true;
        if (hasScreen)
            MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
        SetPause(pause: true);
        yield return coWaitWithoutTouches(delay);

        MissionManager.Instance.Init();
        UserData player = DataManager.Instance.userData;
        player.worldMapMinerData.SetStartMining();
        SetCurrentStage(player.GetClearedMaxStageLevel(currentStageMode) - MinStagesBack);
        RewardTimeOffline(player);
        IsTimeAwayUnrewarded = false;

        UnattendedTime.Instance.RestartMeasurement();
        MissionManager.Instance.UpdateCurrentMission();
        DailyQuestAlramUI.Instance.Show();
        player.CheckResetInfinityDungeon();
        StartStage(createAllUnit: true);
        allInited = true;
        SetPause(pause: false);
    }

    /// <summary>Blocks all touches for some seconds. If the player entered another battle in this time, the routine of the first battle would be stopped.</summary>
    static IEnumerator coWaitWithoutTouches(float seconds)
    {
        var canvasBounds = new Rect(0f, 0f, Canvas.Width, Canvas.Height);
        Panel cover = Kit.Panel(CanvasLayer.Get(eCanvasLayer.Loading), "start", canvasBounds);
        cover.BlocksTouches = true;
        yield return Wait.Seconds(seconds);
        cover.Object.Destroy();
    }

    /// <summary>Opens the window that hands out the reward for the time offline. After a short time offline, only offers the gift of the day.</summary>
    void RewardTimeOffline(UserData player)
    {
        int minutesOffline = player.GetDiffMinRelogin();
        player.SetLastSaveTime();
        if (minutesOffline >= TimeAway.MinMinutes)
            MessageBoxManager.Instance.Show(this, eMessageBoxType.AutoBattleResult, minutesOffline);
        else
            AttendanceReward.Instance.CheckAttendance();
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
        units.CreateAllUnitsOf(eUnitTeam.Enemy);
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
        stageOfLastDefeat = currentStage;
        SetCurrentStage(stageOfLastDefeat - stagesBackAfterNextDefeat);
        stagesBackAfterNextDefeat = Math.Min(2 * stagesBackAfterNextDefeat, stageOfLastDefeat);
        StartStage(createAllUnit: true);
    }

    /// <summary>
    /// The number of stages by which the party goes on after a victory. An artifact lets the party skip stages that it has cleared before. A party that is
    /// stuck skips no stages until it is back at the stage of its last defeat, because each cleared stage brings gold.
    /// </summary>
    int GetStagesToAdvance()
    {
        bool needsGoldOfEachStage = IsStuck && currentStage < stageOfLastDefeat;
        if (needsGoldOfEachStage)
            return 1;
        UserData player = DataManager.Instance.userData;
        long maxStep = 1 + Util.ToLong(player.userArtifactData.GetAbilityValue(eArtifactAbilityType.StageJump));
        long stepToFirstNewStage = player.GetClearedRealMaxStageLevel(currentStageMode) + 1L - currentStage;
        return (int)Math.Clamp(stepToFirstNewStage, 1, maxStep);
    }

    /// <summary>Shows the present stage above the battlefield: "STAGE 12" or "DUNGEON 2/5".</summary>
    /// <param name="lastStage">The number of the last stage or floor, or 0 if they are endless.</param>
    void ShowStage(string kind, int stage, int lastStage = 0)
    {
        if (hasScreen)
            UIManager.Instance.stage.Text = lastStage > 0 ? $"{kind} {stage}/{lastStage}" : $"{kind} {stage}";
    }
}
