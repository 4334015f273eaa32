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
    Routine? enteringMode;

    FadeInOut Fade
    {
        get
        {
            if (fade.Exists())
                return fade;
            fade = Util.GetFade();
            fade.Object.SetParent(CanvasLayer.Get(eCanvasLayer.Fade), keepPosition: false);
            return fade;
        }
    }

    /// <summary>Ends the present battle and enters another kind of battle. All windows are closed, and the screen fades out.</summary>
    public void EnterBattle(eGameType gameType)
    {
        MessageBoxManager.Instance.CloseAll();
        DungeonInfoUI.Instance.HideSweepResult();
        UIManager.Instance.SetPause(false);    // some battles have no button to end the player's pause
        SetPause(pause: true);
        StopRoutines();
        CancelDelayedCalls();
        UnitManager.Instance.StopProcess(justStop: false);
        currentGameType = gameType;
        BattleHints.Instance.SetShow(true);
        stopBattle = true;
        finishedBattle = false;
        modeStep = eModeStep.Entering;
        sumtimeForBattle = 0.0;
        ClearField();
        FadeOut();
    }

    /// <summary>Sets up a battle while the screen is dark, spread over several frames, and then fades in.</summary>
    public IEnumerator coPrepareBattle(Action setScene, Action createTeams, Action begin)
    {
        bgShift = 0f;
        setScene();
        yield return null;
        createTeams();
        Fade.DoFadeIn(this, needToDestroy: false, FadeInTime);
        sumtimeForBattle = 0.0;
        yield return null;
        SetPause(pause: false);
        begin();
    }

    /// <summary>Prepares the screen for a battle away from the ladder: background, name, and the damage meter in the hero tab.</summary>
    /// <param name="stage">The translated name above the battlefield.</param>
    /// <param name="picture">The name of the background picture.</param>
    public void SetModeScene(string stage, string picture, eBGTheme theme)
    {
        SetBGSprite(picture);
        ActiveRandomEnv(theme);
        DPSManager.Instance.DoClear(currentGameType);
        if (!hasScreen)
            return;
        UIManager.Instance.stage.Text = stage;
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
    }

    /// <summary>Ends the present battle. Its result is shown next, and then <see cref="ReturnToLadder"/> returns to the ladder.</summary>
    public void StopBattle()
    {
        enteringMode?.Stop();
        StopStartCoroutine();
        stopBattle = finishedBattle = true;
        modeStep = eModeStep.Finished;
    }

    /// <summary>Ends the present battle and removes all units from the battlefield.</summary>
    public void StopBattleAndClearField()
    {
        StopBattle();
        ClearField();
    }

    /// <summary>Whether a battle away from the ladder is running, so that the player can give up.</summary>
    public bool CanGiveUp => modeStep == eModeStep.Running;

    /// <summary>Whether a battle is being entered or left.</summary>
    public bool IsChangingMode => modeStep is eModeStep.Entering or eModeStep.Leaving;

    /// <summary>Whether the screen is dark between two battles, or fading.</summary>
    public bool IsDark => fade.Exists() && fade.IsDark;

    /// <summary>Called when the player wants to leave a battle. Before its end he is asked, and told what he would lose.</summary>
    public void AskToLeave()
    {
        if (!CanGiveUp)
        {
            DungeonInfoUI.Instance.DoExit();
            return;
        }
        string question = GetQuestionToLeave();
        Question.Ask(question, confirmed: () =>
        {
            // While the question was open, an opponent may have been found, so that leaving has a price now. Then the player is asked again.
            if (question == GetQuestionToLeave())
                GiveUp();
            else
                AskToLeave();
        });
    }

    /// <summary>The question whether to leave the battle, with everything that the player keeps or loses.</summary>
    string GetQuestionToLeave()
    {
        BattleMode? mode = GetMode(currentGameType);
        string[] unrefundedCosts = [.. mode?.GetUnrefundedCosts?.Invoke() ?? []];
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

    /// <summary>Leaves a battle before its end. In most battles this is a defeat.</summary>
    public void GiveUp()
    {
        if (!CanGiveUp)
            return;
        BattleMode? mode = GetMode(currentGameType);
        if (mode is null)
            return;

        enteringMode?.Stop();
        StopStartCoroutine();
        if (mode.OnGiveUp is not null)
            mode.OnGiveUp();
        else
            mode.End(eBattleResult.Lose);
    }

    /// <summary>Called when the player closes the game. Hands out the rewards that the present battle has brought so far.</summary>
    public void QuitMode()
    {
        if (CanGiveUp)
            GetMode(currentGameType)?.OnQuit?.Invoke();
    }

    /// <summary>Returns to the ladder. Called when the player has seen the result.</summary>
    public void ReturnToLadder()
    {
        if (IsOnLadder)
            return;
        StopBattle();
        modeStep = eModeStep.Leaving;
        BattleHints.Instance.ShowPotions();    // without parameters, removes the icons of all potions
        FadeOut();
    }

    /// <summary>Called at the end of a fade. After a fade-out, sets up the next battle; after a fade-in, lets the battle begin.</summary>
    public void OnComplete(eFadeType fadeType, eFadeEffectType fadeEffectType)
    {
        if (fadeType == eFadeType.FadeIn)
        {
            UnpauseForBattle();
            return;
        }

        BattleMode? mode = GetMode(currentGameType);
        if (mode is null)
            return;
        if (modeStep == eModeStep.Leaving)
        {
            ReturnToLadder(mode);
            return;
        }

        modeStep = eModeStep.Running;
        stageTreasureBox?.SetHide();
        enteringMode = StartRoutine(mode.Start());
    }

    /// <summary>Called when one side of a battle away from the ladder has no unit left.</summary>
    void FinishMode(eBattleResult result)
    {
        if (modeStep == eModeStep.Running)
            GetMode(currentGameType)?.End(result);
    }

    void ReturnToLadder(BattleMode mode)
    {
        mode.OnLeave?.Invoke();
        UIManager.Instance.ResetEnvironment();
        ClearField();
        stopBattle = false;
        modeStep = eModeStep.None;
        currentGameType = eGameType.Stage;

        if (mode.SlidesBack)
        {
            ChangeBG(curBgIndex, next: true);
        }
        else
        {
            SetBGSprite(0);
            AllEnvDeactive();
        }

        RestartStage();
        BattleHints.Instance.SetShow(false);
        MainMenu.Instance.ShowMenu(mode.Menu, reload: false);
        mode.OnReturned?.Invoke();
        Fade.DoFadeIn(this, needToDestroy: false, FadeInTime);
        SetPause(pause: false);
    }

    /// <summary>Lets the units act, unless the next wave is still being prepared or the battle is over.</summary>
    void UnpauseForBattle()
    {
        bool isWaveStarting = startingWave is { IsRunning: true };
        if (!isWaveStarting && !finishedBattle)
            stopBattle = false;
    }

    void FadeOut()
    {
        Fade.Stop();
        Fade.InitFade(eFadeType.FadeOut, eFadeEffectType.Screen);
        Fade.DoFadeOut(this, needToDestroy: false, FadeOutTime);
    }

    static void ClearField()
    {
        UnitManager.Instance.DestroyAll();
        BulletManager.Instance.DestroyAll();
        CombatTextManager.Instance.DestroyAll();
    }

    /// <summary>
    /// The description of a kind of battle, or null for the ladder. If several methods describe the same kind, the last one counts, which helps tests.
    /// </summary>
    static BattleMode? GetMode(eGameType gameType) =>
        (from mode in World.Current.Registry.GetMethods<BattleModeAttribute>()
         where mode.Attribute.GameType == gameType
         select mode.Method.CreateDelegate<Func<BattleMode>>()).LastOrDefault()?.Invoke();
}
