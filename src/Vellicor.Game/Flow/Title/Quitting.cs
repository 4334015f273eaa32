using System.Collections;

namespace Vellicor.Game;

/// <summary>Saves the game and ends the program. When saving fails or takes too long, the player is asked whether to quit without saving.</summary>
public sealed class Quitting : SingletonComponent<Quitting>, iWindowListener
{
    /// <summary>Seconds after which the player is asked whether to quit without saving. The time begins anew when another save starts.</summary>
    const float MaxWait = 10f;

    sealed class Outcome
    {
        public bool isOver;
        public bool startsAgain;
    }

    Routine? quitting;

    /// <summary>Whether the game is to start again as soon as it has been saved and has ended.</summary>
    bool isRestarting;

    /// <summary>Whether the program may end: the game is saved, or the player has decided to quit without saving.</summary>
    public static bool IsOver => World.Current.GetSharedState<Outcome>().isOver;

    /// <summary>Whether the game has ended only to start again at once.</summary>
    public static bool StartsAgain => World.Current.GetSharedState<Outcome>().startsAgain;

    /// <summary>Saves the game and ends it.</summary>
    /// <param name="startsAgain">Whether the game then starts again. A later call can still change this while the game is being saved.</param>
    public void Start(bool startsAgain = false)
    {
        isRestarting = startsAgain;
        if (quitting is not { IsRunning: true })
            quitting = StartRoutine(coQuit());
    }

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (result == eWindowResult.Confirm)
            EndProgram();
        else
            CancelQuitting();
    }

    public void OnNoAnswer(eWindowType windowType) => CancelQuitting();

    IEnumerator coQuit()
    {
        // The reward for the time offline is calculated from the last save, so a save before the player has got this reward would lose it.
        bool wouldSaveLoseReward = GameManager.Instance.IsTimeAwayUnrewarded;
        if (IsNothingToSave() || wouldSaveLoseReward)
        {
            EndProgram();
            yield break;
        }

        // While a battle is being entered or left, QuitMode wouldn't hand out the rewards of the battle. So this waits for the end of the change.
        yield return Wait.Until(() => !GameManager.Instance.IsChangingMode);
        PrepareSave();
        yield return coSave();

        bool isSaved = DataManager.Instance.lastSaveResult == eServerResult.OK;
        if (isSaved)
            EndProgram();
        else
            AskToQuitWithoutSaving();
    }

    /// <summary>Whether there is nothing to save: before the first battle, and after the account has moved to another main server or was deleted.</summary>
    static bool IsNothingToSave()
    {
        if (!GameManager.HasGameBegun)
            return true;    // At the title screen, there is no player's record yet.
        bool isPlayerLoaded = DataManager.Instance.userData.loadingState == eLoadingDataResult.Done;
        return !isPlayerLoaded;
    }

    /// <summary>
    /// Pauses the game, and gives the player what no save contains: the treasure box on the battlefield, the rewards of the present battle, and the gold in the
    /// mine's basket.
    /// </summary>
    void PrepareSave()
    {
        if (SystemPopupManager.IsShown())
            SystemPopupManager.Instance.ClosePopup();    // The game can't be saved while a popup is open.
        GameManager.Instance.SetPause(ePauseReason.Quitting, pause: true);
        GameManager.Instance.stageTreasureBox?.RemoveAndGiveContent();
        GameManager.Instance.QuitMode();
        LoadingManager.Instance.SetShowIndicator(show: true, this);
        WorldMap.Instance.PrepareToQuit();
    }

    /// <summary>Saves the game, and waits for the result. The waiting time is limited, but it begins anew when another save starts.</summary>
    IEnumerator coSave()
    {
        DataManager data = DataManager.Instance;
        data.StartSave(evenDuringPause: true, showsResult: false, forceSaveToServer: false);
        int lastSaveNumber = WWWManager.Instance.LastSaveNumber;
        float secondsSinceLastSaveStarted = 0f;
        while (data.lastSaveResult == eServerResult.NONE && secondsSinceLastSaveStarted < MaxWait)
        {
            yield return null;
            bool hasNewSaveStarted = lastSaveNumber != WWWManager.Instance.LastSaveNumber;
            if (hasNewSaveStarted)
            {
                lastSaveNumber = WWWManager.Instance.LastSaveNumber;
                secondsSinceLastSaveStarted = 0f;
            }
            secondsSinceLastSaveStarted += CappedFrameTime;
        }
        LoadingManager.Instance.SetShowIndicator(show: false, this);
    }

    void AskToQuitWithoutSaving()
    {
        isRestarting = false;    // The button of the question says that the game ends.
        string question = Locale.Text("게임을 저장하지 못했습니다.\r\n저장하지 않고 종료할까요?");
        World.GetService<IWindow>().BringToFront();
        WindowManager.Instance.Show(this, eWindowType.SimpleConfirm, question, Locale.Text("종료"));
    }

    static void CancelQuitting() => GameManager.Instance.SetPause(ePauseReason.Quitting, pause: false);

    /// <summary>Ends the program without saving.</summary>
    public void EndProgram()
    {
        Outcome outcome = World.GetSharedState<Outcome>();
        outcome.isOver = true;
        outcome.startsAgain = isRestarting;
        World.GetService<IWindow>().Close();
    }
}
