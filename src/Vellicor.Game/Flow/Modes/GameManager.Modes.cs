using System.Collections;

namespace Vellicor.Game;

// One battle is fought at a time. Every kind but the ladder's is entered through a dark screen and left through one; what happens
// behind it is the mode's own.
public sealed partial class GameManager : iFadeInOut
{
    const float DarkenTime = 0.4f, ClearTime = 1f;

    /// <summary>How far a battle away from the ladder has come.</summary>
    enum eModeStep
    {
        None,
        /// <summary>The screen darkens; what comes behind it isn't there yet.</summary>
        Begins,
        Runs,
        /// <summary>The whole battle has been decided, not only one of its fights. Its result is shown.</summary>
        Decided,
        /// <summary>The screen darkens for the way back.</summary>
        Leaves,
    }

    eModeStep modeStep;
    FadeInOut? fade;

    /// <summary>Sets the running battle up.</summary>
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

    /// <summary>Leaves whatever is being fought and darkens the screen for another kind of battle. Nothing that was open belongs there.</summary>
    public void BeginMode(eGameType gameType)
    {
        MessageBoxManager.Instance.CloseAll();
        DungeonInfoUI.Instance.HideSweepResult();
        UIManager.Instance.SetPause(false);    // not every battle has a switch for it
        SetPause(pause: true);
        StopRoutines();
        CancelDelayedCalls();
        UnitManager.Instance.StopProcess(justStop: false);
        currentGameType = gameType;
        BattleHints.Instance.SetShow(true);
        (stopBattle, finishedBattle, modeStep) = (true, false, eModeStep.Begins);
        sumtimeForBattle = 0.0;
        ClearField();
        Darken();
    }

    /// <summary>Sets a battle up behind the dark screen, one part a frame, and lets it be seen.</summary>
    public IEnumerator coEnterMode(Action setScene, Action createTeams, Action begin)
    {
        bgShift = 0f;
        setScene();
        yield return null;
        createTeams();
        Fade.DoFadeIn(this, needToDestroy: false, ClearTime);
        sumtimeForBattle = 0.0;
        yield return null;
        SetPause(pause: false);
        begin();
    }

    /// <summary>What stands round a battle away from the ladder: its place, its name, and the damage meter in the hero tab.</summary>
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

    /// <summary>The battle is decided. Its result is shown next; the way out is <see cref="LeaveMode"/>.</summary>
    public void StopMode()
    {
        enteringMode?.Stop();
        StopStartCoroutine();
        stopBattle = finishedBattle = true;
        modeStep = eModeStep.Decided;
    }

    /// <summary>The same, and nobody stays on the field.</summary>
    public void EndMode()
    {
        StopMode();
        ClearField();
    }

    /// <summary>A battle away from the ladder runs, and can be left early.</summary>
    public bool CanGiveUp => modeStep == eModeStep.Runs;

    /// <summary>The screen is dark, or about to be: one battle makes room for another.</summary>
    public bool IsChangingMode => modeStep is eModeStep.Begins or eModeStep.Leaves;

    /// <summary>One battle can't be seen any more, or the next one not yet.</summary>
    public bool IsDark => fade.Exists() && fade.IsDark;

    /// <summary>The player wants to leave. Before the end that is a defeat: the question names what it takes.</summary>
    public void AskToLeave()
    {
        if (!CanGiveUp)
        {
            DungeonInfoUI.Instance.DoExit();
            return;
        }
        string question = QuestionToLeave();
        Question.Ask(question, yes: () =>
        {
            // The opponent may have come meanwhile: to leave has a price now.
            if (question == QuestionToLeave())
                GiveUp();
            else
                AskToLeave();
        });
    }

    string QuestionToLeave()
    {
        BattleMode? mode = ModeOf(currentGameType);
        string[] spent = [.. mode?.GetSpentInVain?.Invoke() ?? []];

        List<string> lines = [Locale.Text("전투를 포기하고 나갈까요?")];
        if (HasGains)
            lines.Add(Locale.Text("지금까지 얻은 보상은 모두 받습니다."));
        if (spent.Length > 0)
            lines.Add(Locale.Text("돌려받지 못하는 것: {0}", Phrase.List(spent)));
        if (mode is { LostPoints: > 0 and var points })
            lines.Add(Locale.Text("잃는 것: {0}", Locale.Text("점수 {0}점", points)));
        return string.Join("\r\n", lines);
    }

    /// <summary>The player leaves a battle that isn't decided.</summary>
    public void GiveUp()
    {
        if (!CanGiveUp || ModeOf(currentGameType) is not { } mode)
            return;
        enteringMode?.Stop();
        StopStartCoroutine();
        if (mode.GiveUp is { } giveUp)
            giveUp();
        else
            mode.End(eBattleResult.Lose);
    }

    /// <summary>The player closes the game in the middle of a battle.</summary>
    public void QuitMode()
    {
        if (CanGiveUp)
            ModeOf(currentGameType)?.Quit?.Invoke();
    }

    /// <summary>The result has been seen: back to the ladder through a dark screen.</summary>
    public void LeaveMode()
    {
        if (IsOnLadder)
            return;
        StopMode();
        modeStep = eModeStep.Leaves;
        BattleHints.Instance.ShowPotions();
        Darken();
    }

    /// <summary>A fade has ended. The battle begins when the screen is clear, unless a mode still prepares its first fight.</summary>
    public void OnComplete(eFadeType fadeType, eFadeEffectType fadeEffectType)
    {
        if (fadeType == eFadeType.FadeIn)
        {
            UnpauseForBattle();
            return;
        }
        if (ModeOf(currentGameType) is not { } mode)
            return;
        if (modeStep == eModeStep.Leaves)
        {
            ReturnToLadder(mode);
            return;
        }
        modeStep = eModeStep.Runs;
        stageTreasureBox?.SetHide();
        enteringMode = StartRoutine(mode.Start());
    }

    /// <summary>The end of a battle that isn't the ladder's.</summary>
    void FinishMode(eBattleResult result)
    {
        if (modeStep == eModeStep.Runs)
            ModeOf(currentGameType)?.End(result);
    }

    void ReturnToLadder(BattleMode mode)
    {
        mode.Leave?.Invoke();
        UIManager.Instance.ResetEnvironment();
        ClearField();
        stopBattle = false;
        modeStep = eModeStep.None;
        currentGameType = eGameType.Stage;
        if (mode.SlidesBack)
            ChangeBG(curBgIndex, next: true);
        else
        {
            SetBGSprite(0);
            AllEnvDeactive();
        }
        RestartStage();
        BattleHints.Instance.SetShow(false);
        MainMenu.Instance.ShowMenu(mode.Menu, reload: false);
        mode.OnReturned?.Invoke();
        Fade.DoFadeIn(this, needToDestroy: false, ClearTime);
        SetPause(pause: false);
    }

    /// <summary>Unless the next fight is still being prepared, or there is none.</summary>
    void UnpauseForBattle()
    {
        if (startingWave is not { IsRunning: true })
            stopBattle &= finishedBattle;
    }

    void Darken()
    {
        Fade.Stop();
        Fade.InitFade(eFadeType.FadeOut, eFadeEffectType.Screen);
        Fade.DoFadeOut(this, needToDestroy: false, DarkenTime);
    }

    static void ClearField()
    {
        UnitManager.Instance.DestroyAll();
        BulletManager.Instance.DestroyAll();
        CombatTextManager.Instance.DestroyAll();
    }

    /// <summary>Of several rooms that describe a battle the last one counts, so that one can be tried in place of another.</summary>
    static BattleMode? ModeOf(eGameType gameType) =>
        (from mode in World.Current.Registry.GetMethods<BattleModeAttribute>()
         where mode.Attribute.GameType == gameType
         select mode.Method.CreateDelegate<Func<BattleMode>>()).LastOrDefault()?.Invoke();
}
