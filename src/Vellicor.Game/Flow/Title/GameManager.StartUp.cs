using System.Collections;

namespace Vellicor.Game;

// From the title screen to the first battle. Who takes part in which step: see StartStep.
public sealed partial class GameManager
{
    /// <summary>Where the pool's share of the loading bar ends, and where the walk grid's does.</summary>
    const float PoolShare = 0.8f, GridShare = 0.9f;
    const float LastFillTime = 1f, StageDelay = 0.4f;

    sealed class Beginning
    {
        public bool started;
    }

    /// <summary>Shows the title screen and starts all that follows. A second call does nothing.</summary>
    public void Begin()
    {
        Beginning beginning = World.GetSharedState<Beginning>();
        if (beginning.started)
            return;
        beginning.started = true;
        StartUp.Run(StartStep.Scene);
        DeviceManager.Instance.InitOption();    // the back key works on the title, too
        StartRoutine(coInit());
    }

    IEnumerator coInit()
    {
        StartManager title = StartManager.Instance;
        yield return title.coFindServer();
        yield return coWaitForNetwork();
        title.SelectServer();
        yield return Wait.Until(title.IsFinishedSelectServer);
        yield return title.coLoadPlayer();
        yield return title.coSetClock();
        SetCurrentStageMode(DataManager.Instance.userData.GetStageMode(), needToChangeBG: false);

        StartUp.Run(StartStep.World);
        while (!NodeManager.Instance.FinishInit())
        {
            title.SetProgress(PoolShare + NodeManager.Instance.GetProgress());
            yield return null;
        }
        StartUp.Run(StartStep.Managers);
        stageTreasureBox = StageTreasureBox.Build();
        SetPause(pause: false);
        UIManager.Instance.SetPause(false);
        for (float time = FrameTime; time < LastFillTime; time += FrameTime)
        {
            title.SetProgress(GridShare + (1f - GridShare) * time / LastFillTime);
            yield return null;
        }
        title.SetProgress(1f);
        yield return null;

        StartUp.Run(StartStep.Game);
        if (IsInPrologue())
            StartPrologue(0f);
        else
        {
            DataManager.Instance.userData.SetFinishedShowPrologue();
            RunStartStage(StageDelay);
        }
        StartUp.Run(StartStep.Battle);
    }

    IEnumerator coWaitForNetwork()
    {
        if (ServerAddress.IsReachable(DataManager.URL))
            yield break;
        MessageBoxManager.Instance.Show(this, eMessageBoxType.SimpleOK, Locale.Text("인터넷 연결을 확인하세요."));
        yield return Wait.Until(() => ServerAddress.IsReachable(DataManager.URL));
    }

    /// <summary>Saves, then ends the program.</summary>
    public void Quit() => Quitting.Instance.Start();
}
