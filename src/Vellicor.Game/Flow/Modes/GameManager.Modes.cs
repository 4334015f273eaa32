using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// Enters and leaves the battles away from the stage ladder. The screen fades out, the next battle is set up, and the screen fades in again.
/// </summary>
public sealed partial class GameManager : iFadeInOut
{
    /// <summary>Seconds for which the screen fades out and in.</summary>
    const float FadeOutTime = 0.4f, FadeInTime = 1f;

    /// <summary>The state of a battle away from the ladder.</summary>
    enum eModeStep
    {
        None,
        /// <summary>The screen is fading out, and the battle isn't set up yet.</summary>
        Entering,
        Running,
        /// <summary>The whole battle is over, not only one of its waves. The result is shown.</summary>
        Finished,
        /// <summary>The screen is fading out before the return to the ladder.</summary>
        Leaving,
    }

    eModeStep modeStep;
    FadeInOut? fade;

    /// <summary>The routine that sets up the present battle.</summary>
    Routine? setUpRoutine;

    /// <summary>Takes what the present battle costs. Null once the battle has begun, and on the stage ladder.</summary>
    Action? beginBattle;

    FadeInOut Fade
    {
        get
        {
            if (fade.Exists())
                return fade;
            fade = Util.CreateFade();
            fade.Object.SetParent(CanvasLayer.Get(eCanvasLayer.Fade), keepPosition: false);
            return fade;
        }
    }

    /// <summary>Ends the present battle and enters another kind of battle. All windows are closed, and the screen fades out.</summary>
    public void EnterBattle(eGameType gameType)
    {
        WindowManager.Instance.CloseAll();
        BattleResultBanner.Instance.HideSweepResult();
        EndPauseByPlayer();
        PauseUntilBattleIsSetUp();
        CancelEverythingPlanned();
        RemoveUnitsWithoutRewards();
        currentGameType = gameType;
        BattleHints.Instance.ShowBadges(show: true);
        ResetStateForNextBattle();
        ClearField();
        FadeOutAndSetUpNextBattle();
    }

    void ResetStateForNextBattle()
    {
        areUnitsStopped = true;
        isBattleOver = false;
        modeStep = eModeStep.Entering;
        battleTime = 0.0;
    }

    /// <summary>Ends the pause that the player has started. Some battles have no button with which the player could end it.</summary>
    static void EndPauseByPlayer() => UIManager.Instance.SetPause(pause: false);

    void PauseUntilBattleIsSetUp() => SetPause(pause: true);

    /// <summary>Stops all routines and delayed calls of the present battle.</summary>
    void CancelEverythingPlanned()
    {
        StopRoutines();
        CancelDelayedCalls();
        UnitManager.Instance.CancelPlannedActions();
    }

    static void RemoveUnitsWithoutRewards() => UnitManager.Instance.RemoveAllUnits();    // none of them dies

    /// <summary>Sets up a battle while the screen is dark, spread over several frames, and then fades in.</summary>
    /// <param name="begin">Takes what the battle costs. Called when the units may act for the first time, so closing the game earlier costs nothing.</param>
    public IEnumerator coPrepareBattle(Action setScene, Action createTeams, Action begin)
    {
        beginBattle = begin;
        bgShift = 0f;
        setScene();
        yield return null;
        createTeams();
        Fade.FadeIn(this, needToDestroy: false, FadeInTime);
        battleTime = 0.0;
        yield return null;
        SetPause(pause: false);
    }

    /// <summary>Takes what the present battle costs, unless it is already paid. Without a connection, a dungeon of the map ends the battle instead.</summary>
    void BeginBattle()
    {
        if (beginBattle is not { } begin)
            return;
        beginBattle = null;
        WWWManager.Instance.NoteBattleBegins();
        begin();
    }

    /// <summary>Takes the tickets or jewels that a battle costs, and saves at once.</summary>
    static void PayForBattle(eAssetType asset, long price)
    {
        DataManager.Instance.UpdateAsset(asset, -price);
        DataManager.Instance.SaveNow();
    }

    /// <summary>
    /// Prepares the screen for a battle that isn't one of the stages, such as a battle in a dungeon. Shows the background and the battle's name, and opens the
    /// hero tab with the damage meter.
    /// </summary>
    /// <param name="stageText">The translated name of the battle, which is shown above the battlefield.</param>
    /// <param name="backgroundPicture">The name of the background picture.</param>
    public void SetModeScene(string stageText, string backgroundPicture, eBGTheme theme)
    {
        ShowBackground(backgroundPicture);
        ShowRandomForeground(theme);
        DPSManager.Instance.RestartCounting(currentGameType);
        if (!hasScreen)
            return;
        UIManager.Instance.StageLabel.Text = stageText;
        MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: false);
    }

    /// <summary>Ends the present battle. The caller then shows the result, and <see cref="ReturnToLadder"/> is called when the player has seen it.</summary>
    public void StopBattle()
    {
        setUpRoutine?.Stop();
        beginBattle = null;
        CancelNextWave();
        areUnitsStopped = true;
        isBattleOver = true;
        modeStep = eModeStep.Finished;
    }

    public void StopBattleAndClearField()
    {
        StopBattle();
        ClearField();
    }

    /// <summary>
    /// Whether the player is in a battle with a <see cref="BattleMode"/> that isn't over yet. This is also true in the seconds before its units act. Battles of
    /// the stage ladder have no such mode.
    /// </summary>
    public bool IsBattleModeRunning => modeStep == eModeStep.Running;

    public bool IsChangingMode => modeStep is eModeStep.Entering or eModeStep.Leaving;

    /// <summary>Whether the player has started a battle whose units don't act yet, so that its ticket isn't taken.</summary>
    public bool IsBattleBeingPrepared => modeStep == eModeStep.Entering || beginBattle is not null;

    /// <summary>Whether the screen is dark between two battles, or fading.</summary>
    public bool IsDark => fade.Exists() && fade.IsDark;

    /// <summary>
    /// Ends the fight at once if one side has nobody left alive. Otherwise it ends when the last dead unit has faded away. In this second, the player could
    /// give up a fight that he has won.
    /// </summary>
    void FinishDecidedFight()
    {
        bool isFighting = !areUnitsStopped && !isBattleOver && !IsBattleBeingPrepared;
        if (!isFighting)
            return;
        eUnitTeam? fallenTeam = UnitManager.Instance.FindFallenTeam();
        if (fallenTeam is not null)
            FinishBattle(fallenTeam == eUnitTeam.Enemy ? eBattleResult.Win : eBattleResult.Lose);
    }

    /// <summary>
    /// Called when the player wants to leave a battle. If the battle isn't over, asks for confirmation and says what the player would lose. If it is already
    /// decided, shows its result.
    /// </summary>
    public void AskToLeave()
    {
        if (!IsBattleModeRunning)
        {
            BattleResultBanner.Instance.Close();
            return;
        }
        FinishDecidedFight();
        if (!IsBattleModeRunning)
            return;

        string questionWithCosts = GetQuestionToLeave();
        Question.Ask(questionWithCosts, onConfirmed: () => GiveUpUnlessCostsHaveChanged(confirmedQuestion: questionWithCosts));
    }

    /// <summary>
    /// Leaves the battle if this still costs as much as the confirmed question said. Otherwise asks again. Leaving may cost more by now, for example because an
    /// opponent was found while the question was open.
    /// </summary>
    void GiveUpUnlessCostsHaveChanged(string confirmedQuestion)
    {
        if (!IsBattleModeRunning)
            return;
        bool haveCostsChanged = confirmedQuestion != GetQuestionToLeave();
        if (haveCostsChanged)
            AskToLeave();
        else
            GiveUp();
    }

    /// <summary>The question whether to leave the battle. It lists what the player keeps and what he loses.</summary>
    string GetQuestionToLeave()
    {
        BattleMode? mode = GetMode(currentGameType);
        string[] unrefundedCosts = GetUnrefundedCosts(mode);
        int lostPoints = mode?.LostPoints ?? 0;

        List<string> lines = [Locale.Text("전투를 포기하고 나갈까요?")];
        if (HasClearedFloors)
            lines.Add(Locale.Text("지금까지 얻은 보상은 모두 받습니다."));
        if (unrefundedCosts.Length > 0)
            lines.Add(Locale.Text("돌려받지 못하는 것: {0}", Phrase.List(unrefundedCosts)));
        if (lostPoints > 0)
            lines.Add(Locale.Text("잃는 것: {0}", Locale.Text("점수 {0}점", lostPoints)));
        return string.Join("\r\n", lines);
    }

    /// <summary>The names of everything that the battle costs the player even if he leaves it. Empty if it costs nothing.</summary>
    static string[] GetUnrefundedCosts(BattleMode? mode)
    {
        if (mode?.GetUnrefundedCosts is null)
            return [];
        return [.. mode.GetUnrefundedCosts()];
    }

    /// <summary>Leaves a battle before its end. In most battles this is a defeat. A battle that is already decided keeps its result.</summary>
    public void GiveUp()
    {
        if (!IsBattleModeRunning)
            return;
        FinishDecidedFight();
        if (!IsBattleModeRunning)
            return;

        BattleMode? mode = GetMode(currentGameType);
        if (mode is null)
            return;

        // A player who gives up before the units act pays now what the question has named.
        if (GetUnrefundedCosts(mode).Length > 0)
            BeginBattle();
        if (!IsBattleModeRunning)
            return;

        setUpRoutine?.Stop();
        CancelNextWave();
        if (mode.OnGiveUp is not null)
            mode.OnGiveUp();
        else
            mode.End(eBattleResult.Lose);
    }

    /// <summary>Called when the player closes the game. Hands out the rewards of a battle that is already won, or those that it has brought so far.</summary>
    public void QuitMode()
    {
        if (!IsBattleModeRunning)
            return;
        FinishDecidedFight();
        if (IsBattleModeRunning)
            GetMode(currentGameType)?.OnQuit?.Invoke();
    }

    /// <summary>Returns to the ladder. Called when the player has seen the result.</summary>
    public void ReturnToLadder()
    {
        if (IsOnLadder)
            return;
        StopBattle();
        modeStep = eModeStep.Leaving;
        BattleHints.Instance.RemovePotionIcons();
        FadeOutAndSetUpNextBattle();
    }

    /// <summary>Called at the end of a fade. After a fade-out, sets up the next battle; after a fade-in, lets the battle begin.</summary>
    public void OnComplete(eFadeType fadeType, eFadeEffectType fadeEffectType)
    {
        bool isScreenVisible = fadeType == eFadeType.FadeIn;
        if (isScreenVisible)
        {
            LetUnitsActIfReady();
            return;
        }

        BattleMode? mode = GetMode(currentGameType);
        if (mode is null)
            return;
        if (modeStep == eModeStep.Leaving)
            SetUpLadder(finishedMode: mode);
        else
            SetUpBattle(mode);
    }

    void SetUpBattle(BattleMode mode)
    {
        modeStep = eModeStep.Running;
        stageTreasureBox?.RemoveAndGiveContent();
        setUpRoutine = StartRoutine(mode.Start());
    }

    /// <summary>
    /// Called when one side has no unit left in a battle that isn't one of the stages, such as a battle in a dungeon. Leads to the next floor or to the result.
    /// </summary>
    void FinishBattleAwayFromLadder(eBattleResult result)
    {
        if (modeStep == eModeStep.Running)
            GetMode(currentGameType)?.End(result);
    }

    /// <summary>Removes a finished battle and starts a stage of the ladder while the screen is dark. Then fades in.</summary>
    void SetUpLadder(BattleMode finishedMode)
    {
        finishedMode.OnLeave?.Invoke();
        UIManager.Instance.ShowUsualBattlefield();
        ClearField();
        areUnitsStopped = false;
        modeStep = eModeStep.None;
        currentGameType = eGameType.Stage;

        ShowBackgroundOfLadder(slidesIn: finishedMode.SlidesBack);
        RestartStage();
        BattleHints.Instance.ShowBadges(show: false);
        MainMenu.Instance.ShowMenu(finishedMode.Menu, reload: false);
        finishedMode.OnReturned?.Invoke();
        Fade.FadeIn(this, needToDestroy: false, FadeInTime);
        SetPause(pause: false);
    }

    void ShowBackgroundOfLadder(bool slidesIn)
    {
        if (slidesIn)
        {
            SlideToBackground(ladderBackgroundIndex, toRight: true);
        }
        else
        {
            ShowBackground(index: 0);
            HideForeground();
        }
    }

    /// <summary>Lets the units act, unless the next wave is still being prepared or the battle is over.</summary>
    void LetUnitsActIfReady()
    {
        bool isWaveStarting = waveStartRoutine is { IsRunning: true };
        if (!isWaveStarting && !isBattleOver)
            areUnitsStopped = false;
    }

    void FadeOutAndSetUpNextBattle()
    {
        Fade.Stop();
        Fade.InitFade(eFadeType.FadeOut, eFadeEffectType.Screen);
        Fade.FadeOut(this, needToDestroy: false, FadeOutTime);
    }

    static void ClearField()
    {
        UnitManager.Instance.DestroyAll();
        BulletManager.Instance.DestroyAll();
        CombatTextManager.Instance.DestroyAll();
    }

    /// <summary>
    /// Returns the <see cref="BattleMode"/> that is registered for a kind of battle, or null if there is none, as for the stages. If several methods are
    /// registered for the same kind, the last one counts. So tests can replace the methods of the game.
    /// </summary>
    static BattleMode? GetMode(eGameType gameType)
    {
        Func<BattleMode>? createMode = null;
        foreach (RegisteredMethod<BattleModeAttribute> registration in World.Current.Registry.GetMethods<BattleModeAttribute>())
            if (registration.Attribute.GameType == gameType)
                createMode = registration.Method.CreateDelegate<Func<BattleMode>>();
        return createMode?.Invoke();
    }
}
