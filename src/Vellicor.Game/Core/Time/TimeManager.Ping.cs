namespace Vellicor.Game;

/// <summary>Asks the server for its time, again and again until it answers.</summary>
public sealed partial class TimeManager : iWWWResult, iMessageBox
{
    /// <summary>Seconds until it is asked again. By then a short break is over; a long one is ended by the heartbeat.</summary>
    const float FirstRetryDelay = 3f, RetryDelay = 30f;

    /// <summary>Seconds that the player waits for it.</summary>
    const float LongestWait = 5f;

    /// <summary>Seconds by which the server's clock may be ahead of the game's, or behind it: what it told may have been long on its way.</summary>
    const double MaxAhead = 10.0, MaxBehind = 40.0;

    /// <summary>The last question got no answer. The player has been told.</summary>
    bool hasFailed;

    DelayedCall? retry;

    /// <summary>Whether the last question was answered.</summary>
    public eLoadingDataResult result { get; private set; }

    /// <param name="needToResume">The player comes back: the game waits behind a small box, but not for long.</param>
    public void DoPing(bool needToResume)
    {
        result = eLoadingDataResult.Loading;
        if (needToResume && CanOpenSyncToServerWindow())
        {
            MessageBoxManager.Instance.Show(this, eMessageBoxType.SyncToServer);
            CancelDelayedCalls(CloseWindow);
            CallAfter(LongestWait, CloseWindow);
        }
        RequestTime();
    }

    /// <summary>The server has told its time in passing. A machine that is stopped as a whole, as virtual ones are, doesn't know for how long.</summary>
    internal void CheckAgainst(string told)
    {
        if (!told.IsTime(out DateTime time))
            return;
        if (hasFailed)
            SetServerTime(time);
        else if (result == eLoadingDataResult.Done && IsOff(time))
            DoPing(needToResume: true);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType != eServerAPIType.GetServerTime)
            return;
        if (result != eServerResult.OK || !(data as string).IsTime(out DateTime told))
        {
            if (!hasFailed)
                Toast.Show(eToastMessage.NeedToConnect);
            retry?.Cancel();
            retry = CallAfter(hasFailed ? RetryDelay : FirstRetryDelay, RequestTime);
            hasFailed = true;
            CloseWindow();
            return;
        }
        SetServerTime(told);
    }

    void SetServerTime(DateTime told)
    {
        hasFailed = false;
        retry?.Cancel();
        if (told > Time || IsOff(told))
            serverTime = told;
        result = eLoadingDataResult.Done;
        if (GameManager.inited)
            StoredTimes.ClampToNow(DataManager.Instance.userData);
        CloseWindow();
    }

    void RequestTime()
    {
        retry?.Cancel();
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.GetServerTime);
    }

    static bool IsOff(DateTime told) => (told - Time).TotalSeconds is > MaxAhead or < -MaxBehind;

    /// <summary>Without an answer the game goes on by its own clock.</summary>
    static void CloseWindow()
    {
        if (MessageBoxManager.Instance.IsShowInAllMessageBox(eMessageBoxType.SyncToServer))
            SyncToServer.Instance.Close();
    }

    static bool CanOpenSyncToServerWindow() =>
        GameManager.inited && !SystemPopupManager.IsShow() && !ChatManager.Instance.IsShow()
        && MainMenu.Instance.GetCurrentMenu() != eMainManu.Store && !WorldMapGuild.Instance.IsShowGuildMenuMain()
        && MessageBoxManager.Instance.GetCurrentWindow() is not { IsUndisturbed: true };
}
