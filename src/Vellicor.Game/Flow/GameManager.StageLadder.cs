using System.Collections;

namespace Vellicor.Game;

/// <summary>The endless ladder: a stage won leads to the next, a stage lost sends the party four stages back or more.</summary>
public sealed partial class GameManager : iMessageBox
{
    /// <summary>So far a first defeat, or a new start of the game, leads back.</summary>
    public const int StepsBack = 4;

    /// <summary>After so many battle seconds a stage counts as lost, whoever has fallen.</summary>
    const float LongestStage = 900f;

    internal const int MaxClearsOfBasement = 5;

    int currentStage = 1;

    /// <summary>Of the next defeat: one after another leads back twice as far, so that a party soon wins again.</summary>
    int stepsBack = StepsBack;

    /// <summary>Where the party fell last since it was led to the ladder.</summary>
    int lostStage;

    internal bool IsStageTooLong => IsOnLadder && sumtimeForBattle > LongestStage;

    /// <summary>The stage number of what is being fought.</summary>
    public int GetCurrentStage() => currentGameType switch
    {
        eGameType.InfinityDungeon or eGameType.MaterialDungeon or eGameType.BasementDungeon => floors.Floor,
        eGameType.Training => trainingInfo.stageLevel,
        _ => currentStage,
    };

    /// <summary>The game has started, and the time away is still to be paid. A save would end it.</summary>
    public bool OwesTimeAway { get; private set; }

    /// <summary>Sets the stage number of what is being fought. On the ladder, the stage below counts as cleared.</summary>
    public void SetCurrentStage(int stage)
    {
        stage = Math.Max(stage, 1);
        sumtimeForBattle = 0.0;
        switch (currentGameType)
        {
            case eGameType.InfinityDungeon or eGameType.MaterialDungeon:
                floors.Floor = stage;
                ShowStage(Locale.Text("DUNGEON"), stage);
                break;
            case eGameType.BasementDungeon:
                floors.Floor = stage;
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

    /// <summary>The game's first battle.</summary>
    /// <param name="delay">Seconds until it begins.</param>
    public void RunStartStage(float delay) => StartRoutine(coRunStartStage(delay));

    /// <summary>Builds a battle of the ladder and starts it.</summary>
    /// <param name="createAllUnit">False after a victory: the surviving heroes stay as they are.</param>
    public void StartStage(bool createAllUnit)
    {
        StopStartCoroutine();
        UnitManager.Instance.StopProcess(justStop: true);
        currentGameType = eGameType.Stage;
        StartWave(createAllUnit ? CreateBothSides : CreateNextEnemies);
    }

    public void FinishStage(eBattleResult result)
    {
        if (result == eBattleResult.Win)
        {
            long before = DataManager.Instance.GetAssetAmount(eAssetType.Gold);
            DoRewardGold();
            DoRewardItem();
            if (hasScreen)
                StageResultBanner.ShowVictory(DataManager.Instance.GetAssetAmount(eAssetType.Gold) - before, TimeToNextStage / gameSpeed);
            stepsBack = StepsBack;
            CallAfter(TimeToNextStage / gameSpeed, SetNextStage);
            return;
        }
        CountDefeat();
        stopBattle = true;
        UnitManager.Instance.DestroyAll();
        if (hasScreen)
            StageResultBanner.ShowDefeat(Math.Max(currentStage - stepsBack, 1), TimeToNextStage / gameSpeed);
        CallAfter(TimeToNextStage / gameSpeed, SetPrevStage);
    }

    /// <summary>Back to the ladder, from another battle or after a rebirth.</summary>
    public void RestartStage()
    {
        SetNextBGMode();
        finishedBattle = true;
        StartPrevMaxStage(1);
    }

    /// <summary>Starts the ladder anew, so many stages below the highest one that was cleared.</summary>
    public void StartPrevMaxStage(int prevStageLevel)
    {
        currentGameType = eGameType.Stage;
        (stepsBack, lostStage) = (StepsBack, 0);
        SetCurrentStage(DataManager.Instance.userData.GetClearedMaxStageLevel(currentStageMode) - prevStageLevel);
        StartStage(createAllUnit: true);
    }

    /// <summary>Changes to another ladder, or begins the same anew. The battle goes on until <see cref="RestartStage"/>.</summary>
    public void SetCurrentStageMode(eStageMode mode, bool needToChangeBG)
    {
        currentStageMode = mode;
        standstill = default;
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

    /// <summary>However the window went, the day's gift is asked for.</summary>
    public void OnNoAnswer(eMessageBoxType messageBoxType)
    {
        if (messageBoxType == eMessageBoxType.AutoBattleResult)
            AttendanceReward.Instance.CheckAttendance();
    }

    IEnumerator coRunStartStage(float delay)
    {
        inited = OwesTimeAway = true;
        if (hasScreen)
            MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
        SetPause(pause: true);
        // Until the ladder is there nothing can be touched: another battle would break the start off.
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
        OwesTimeAway = false;
        UnattendedTime.Instance.MarkAsPaid();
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
        SetCurrentStage(currentStage + GetModeStep());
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
    /// An artifact lets the party skip stages, but none that it has never won. Jumps lead over a hard stage; once they don't any more, the party
    /// walks to where it has lost, since each stage on the way pays gold.
    /// </summary>
    int GetModeStep()
    {
        if (IsStuck && currentStage < lostStage)
            return 1;
        UserData player = DataManager.Instance.userData;
        long step = 1 + Util.ToLong(player.userArtifactData.GetAbilityValue(eArtifactAbilityType.StageJump));
        return (int)Math.Clamp(player.GetClearedRealMaxStageLevel(currentStageMode) + 1L - currentStage, 1, step);
    }

    void ShowStage(string kind, int stage, int of = 0)
    {
        if (hasScreen)
            UIManager.Instance.stage.Text = of > 0 ? $"{kind} {stage}/{of}" : $"{kind} {stage}";
    }
}
