using System.Collections;

namespace Vellicor.Game;

/// <summary>Saves the game and ends the program. When saving fails or takes too long, the player is asked whether to quit without it.</summary>
public sealed class Quitting : SingletonMono_Destroyable<Quitting>, iMessageBox
{
    /// <summary>Seconds after which the player is asked whether to quit without saving. The time begins anew when another save starts.</summary>
    const float MaxWait = 10f;

    sealed class Outcome
    {
        public bool isOver;
    }

    Routine? quitting;

    /// <summary>Whether the program may end: the game is saved, or the player has decided to quit without saving.</summary>
    public static bool IsOver => World.Current.GetSharedState<Outcome>().isOver;

    public void Start()
    {
        if (quitting is not { IsRunning: true })
            quitting = StartRoutine(coQuit());
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (result == eMessageBoxResult.Confirm)
            EndProgram();
        else
            CancelQuitting();
    }

    public void OnNoAnswer(eMessageBoxType messageBoxType) => CancelQuitting();

    IEnumerator coQuit()
    {
        // There is nothing to save before the first battle, and after the account has moved to another main server.
        bool isSaveNeeded = GameManager.inited && !GameManager.Instance.IsTimeAwayUnrewarded
            && DataManager.Instance.userData.initLoadUserDataResult == eLoadingDataResult.Done;
        if (isSaveNeeded)
        {
            // QuitMode hands out the rewards of a running battle, but does nothing while a battle is being entered or left.
            yield return Wait.Until(() => !GameManager.Instance.IsChangingMode);
            // Nothing is saved while a system popup is open.
            if (SystemPopupManager.IsShow())
                SystemPopupManager.Instance.ClosePopup();
            GameManager.Instance.SetPause(ePauseReason.Quitting, pause: true);
            GameManager.Instance.stageTreasureBox?.SetHide();
            GameManager.Instance.QuitMode();
            LoadingManager.Instance.SetShowIndicator(true, this);
            WorldMap.Instance.PrepareToQuit();

            DataManager data = DataManager.Instance;
            data.ForceSaveData(passCheckPause: true, needToShowResult: false, forceSaveToServer: false);
            int saveNumber = WWWManager.Instance.LastSaveNumber;
            for (float elapsed = 0f; data.savedDataResult == eServerResult.NONE && elapsed < MaxWait; elapsed += CappedFrameTime)
            {
                yield return null;
                if (saveNumber == WWWManager.Instance.LastSaveNumber)
                    continue;
                saveNumber = WWWManager.Instance.LastSaveNumber;
                elapsed = 0f;
            }
            LoadingManager.Instance.SetShowIndicator(false, this);
            if (data.savedDataResult != eServerResult.OK)
            {
                World.GetService<IWindow>().BringToFront();
                MessageBoxManager.Instance.Show(this, eMessageBoxType.SimpleConfirm, Locale.Text("게임을 저장하지 못했습니다.\r\n저장하지 않고 종료할까요?"), Locale.Text("종료"));
                yield break;
            }
        }
        EndProgram();
    }

    static void CancelQuitting() => GameManager.Instance.SetPause(ePauseReason.Quitting, pause: false);

    /// <summary>Ends the program without saving.</summary>
    public void EndProgram()
    {
        World.GetSharedState<Outcome>().isOver = true;
        World.GetService<IWindow>().Close();
    }
}
