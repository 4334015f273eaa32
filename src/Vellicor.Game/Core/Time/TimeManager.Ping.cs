namespace Vellicor.Game;

/// <summary>Requests the server's time, and repeats the request until the server answers.</summary>
public sealed partial class TimeManager : iWWWResult, iWindowListener
{
    /// <summary>Seconds from the first failure to the next request.</summary>
    const float FirstRetryDelay = 3f;

    /// <summary>Seconds until the game requests the server's time again after a second or later failure.</summary>
    const float RetryDelay = 30f;

    /// <summary>Seconds for which the game is paused at most while it waits for the server's time.</summary>
    const float MaxWait = 5f;

    /// <summary>Seconds by which the server's time may be ahead of the game's clock before the clock is set.</summary>
    const double MaxAhead = 10.0;

    /// <summary>
    /// Seconds by which the server's time may be behind the game's clock before the clock is set. They are more than <see cref="MaxAhead"/>, because an answer
    /// may arrive late.
    /// </summary>
    const double MaxBehind = 40.0;

    /// <summary>Whether the last request has failed and the player was told so.</summary>
    bool isServerUnreachable;

    DelayedCall? retry;

    /// <summary>Done when the server has answered the last request for its time, otherwise Loading.</summary>
    public eLoadingDataResult RequestState { get; private set; }

    /// <summary>Requests the server's time.</summary>
    /// <param name="pausesGame">
    /// Whether a window pauses the game until the answer comes, at most for <see cref="MaxWait"/>. This is for players who have just returned to the game.
    /// </param>
    public void RequestTime(bool pausesGame)
    {
        RequestState = eLoadingDataResult.Loading;
        if (pausesGame && CanOpenSyncToServerWindow())
        {
            WindowManager.Instance.Show(this, eWindowType.SyncToServer);
            CancelDelayedCalls(CloseSyncWindow);
            CallAfter(MaxWait, CloseSyncWindow);
        }

        SendRequest();
    }

    /// <summary>
    /// Compares the game's clock with a time that the server has sent in another answer. If they differ too much, requests the exact time. They differ after a
    /// virtual machine was paused, which the game can't notice by itself.
    /// </summary>
    internal void CompareClock(string answeredTime)
    {
        if (!answeredTime.IsTime(out DateTime parsedTime))
            return;

        // If the last request for the exact time has failed, this less exact time is used.
        if (isServerUnreachable)
        {
            SetClock(parsedTime);
            return;
        }
        bool isLastRequestDone = RequestState == eLoadingDataResult.Done;
        if (isLastRequestDone && DiffersTooMuch(parsedTime))
            RequestTime(pausesGame: true);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType != eServerAPIType.GetServerTime)
            return;

        bool hasTime = (data as string).IsTime(out DateTime answeredTime);
        if (result == eServerResult.OK && hasTime)
            SetClock(answeredTime);
        else
            RetryLater();
    }

    void RetryLater()
    {
        bool isFirstFailure = !isServerUnreachable;
        if (isFirstFailure)
            Toast.Show(eToastMessage.NeedToConnect);
        float retryDelay = isFirstFailure ? FirstRetryDelay : RetryDelay;
        retry?.Cancel();
        retry = CallAfter(retryDelay, SendRequest);
        isServerUnreachable = true;
        CloseSyncWindow();
    }

    /// <summary>
    /// Sets the game's clock to the server's time. If the server's time is only a little behind the clock, the clock isn't changed, because the answer may have
    /// been delayed.
    /// </summary>
    void SetClock(DateTime answeredTime)
    {
        isServerUnreachable = false;
        retry?.Cancel();
        bool looksLikeLateAnswer = answeredTime <= Time && !DiffersTooMuch(answeredTime);
        if (!looksLikeLateAnswer)
            serverTime = answeredTime;
        RequestState = eLoadingDataResult.Done;
        if (GameManager.HasGameBegun)
            StoredTimes.ClampToNow(DataManager.Instance.userData);
        CloseSyncWindow();
    }

    void SendRequest()
    {
        retry?.Cancel();
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.GetServerTime);
    }

    static bool DiffersTooMuch(DateTime time) => (time - Time).TotalSeconds is > MaxAhead or < -MaxBehind;

    /// <summary>
    /// Closes the window that pauses the game while the server's time is requested. If the request has failed, the game goes on with its own clock.
    /// </summary>
    static void CloseSyncWindow()
    {
        if (WindowManager.Instance.IsWindowOpen(eWindowType.SyncToServer))
            SyncToServer.Instance.Close();
    }

    static bool CanOpenSyncToServerWindow() =>
        GameManager.HasGameBegun && !SystemPopupManager.IsShown() && !ChatManager.Instance.IsShown()
        && MainMenu.Instance.GetCurrentMenu() != eMainMenu.Store && !WorldMapGuild.Instance.IsMainTabShown()
        && WindowManager.Instance.GetTopWindowAttribute() is not { IsUndisturbed: true };
}
