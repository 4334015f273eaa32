using System.Collections;

namespace Vellicor.Game;

/// <summary>Starts the game, from the title screen to the first battle. On the way it calls all methods that have the <see cref="StartUpAttribute"/>.</summary>
public sealed partial class GameManager
{
    /// <summary>The value of the loading bar, from 0 to 1, when the object pool has been filled.</summary>
    const float ProgressAfterPool = 0.8f;

    /// <summary>The value of the loading bar, from 0 to 1, when the grid of the world map is complete.</summary>
    const float ProgressAfterWorldMap = 0.9f;

    /// <summary>Seconds in which the last part of the loading bar fills.</summary>
    const float LastFillTime = 1f;

    /// <summary>Seconds until the first battle begins.</summary>
    const float FirstStageDelay = 0.4f;

    sealed class StartState
    {
        public bool hasStarted;
    }

    /// <summary>Shows the title screen and starts the game. A second call does nothing.</summary>
    public void StartGame()
    {
        StartState state = World.GetSharedState<StartState>();
        if (state.hasStarted)
            return;
        state.hasStarted = true;

        StartUp.Run(StartStep.Scene);
        DeviceManager.Instance.ApplyOptions();    // the back key must work on the title screen
        StartRoutine(coInit());
    }

    IEnumerator coInit()
    {
        StartManager title = StartManager.Instance;
        yield return title.coFindServer();
        yield return coWaitForNetwork();
        title.SelectServer();
        yield return Wait.Until(title.IsFinished);
        yield return title.coLoadPlayer();
        yield return title.coSetClock();
        ChangeLadder(DataManager.Instance.userData.GetLadder(), slidesToNewBackground: false);

        StartUp.Run(StartStep.World);
        while (!ForestGrid.Instance.IsBuilt)
        {
            title.SetProgress(ProgressAfterPool + ForestGrid.Instance.GetProgress());
            yield return null;
        }

        StartUp.Run(StartStep.Managers);
        stageTreasureBox = StageTreasureBox.Build();
        SetPause(pause: false);
        UIManager.Instance.SetPause(pause: false);
        yield return coFillLoadingBar(title);

        StartUp.Run(StartStep.Game);
        StartFirstBattle();
        StartUp.Run(StartStep.Battle);
    }

    /// <summary>Fills the last part of the loading bar.</summary>
    IEnumerator coFillLoadingBar(StartManager titleScreen)
    {
        for (float time = FrameTime; time < LastFillTime; time += FrameTime)
        {
            titleScreen.SetProgress(ProgressAfterWorldMap + (1f - ProgressAfterWorldMap) * time / LastFillTime);
            yield return null;
        }
        titleScreen.SetProgress(1f);
        yield return null;
    }

    void StartFirstBattle()
    {
        if (IsInPrologue())
        {
            StartPrologue(delay: 0f);
            return;
        }
        DataManager.Instance.userData.StorePrologueAsSeen();
        StartFirstStage(FirstStageDelay);
    }

    /// <summary>Waits until the server can be reached, and tells the player when there is no network.</summary>
    IEnumerator coWaitForNetwork()
    {
        if (ServerAddress.IsReachable(DataManager.URL))
            yield break;
        WindowManager.Instance.Show(null, eWindowType.SimpleOK, Locale.Text("인터넷 연결을 확인하세요."));
        yield return Wait.Until(() => ServerAddress.IsReachable(DataManager.URL));
    }

    /// <summary>Saves the game and then ends the program.</summary>
    public void Quit() => Quitting.Instance.Start();
}
