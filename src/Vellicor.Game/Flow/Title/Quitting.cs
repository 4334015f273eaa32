using System.Collections;

namespace Vellicor.Game;

/// <summary>Ends the program: the game is saved first, and when that fails or takes too long, the player decides.</summary>
public sealed class Quitting : SingletonMono_Destroyable<Quitting>, iMessageBox
{
    /// <summary>Seconds that the player waits for a save without being asked. What was still on its way may be saved after it.</summary>
    const float LongestWait = 10f;

    sealed class Outcome
    {
        public bool isOver;
    }

    Routine? quitting;

    /// <summary>The game is saved, or the player ends it without that.</summary>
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
        // After a move to another server the record isn't this one's any more: there is nothing to save. Nor is there before the first battle.
        if (GameManager.inited && !GameManager.Instance.OwesTimeAway && DataManager.Instance.userData.initLoadUserDataResult == eLoadingDataResult.Done)
        {
            // A battle that is just being entered or left can't be given up, which takes back what it cost.
            yield return Wait.Until(() => !GameManager.Instance.IsChangingMode);
            // Behind a system popup nothing is saved.
            if (SystemPopupManager.IsShow())
                SystemPopupManager.Instance.ClosePopup();
            GameManager.Instance.SetPause(ePauseReason.Quitting, pause: true);
            GameManager.Instance.stageTreasureBox?.SetHide();
            GameManager.Instance.QuitMode();
            LoadingManager.Instance.SetShowIndicator(true, this);
            WorldMap.Instance.PrepareToQuit();
            DataManager data = DataManager.Instance;
            data.ForceSaveData(passCheckPause: true, needToShowResult: false, forceSaveToServer: false);
            int save = WWWManager.Instance.LastSaveNumber;
            for (float waited = 0f; data.savedDataResult == eServerResult.NONE && waited < LongestWait; waited += CappedFrameTime)
            {
                yield return null;
                if (save != WWWManager.Instance.LastSaveNumber)
                    (save, waited) = (WWWManager.Instance.LastSaveNumber, 0f);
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

    /// <summary>Ends the program as it is.</summary>
    public void EndProgram()
    {
        World.GetSharedState<Outcome>().isOver = true;
        World.GetService<IWindow>().Close();
    }
}
