namespace Vellicor.Game;

/// <summary>Asks the server for its time, again and again until it answers.</summary>
public sealed partial class TimeManager : iWWWResult, iMessageBox
{
    const float RetryDelay = 3f;

    /// <summary>Seconds between the server's clock and the game's that a slow answer can explain.</summary>
    const long MostDifference = 10;

    /// <summary>Whether the last question was answered.</summary>
    public eLoadingDataResult result { get; private set; }

    /// <param name="needToResume">The player comes back: the game waits behind a small box.</param>
    public void DoPing(bool needToResume)
    {
        result = eLoadingDataResult.Loading;
        if (needToResume && CanOpenSyncToServerWindow())
            MessageBoxManager.Instance.Show(this, eMessageBoxType.SyncToServer);
        Ask();
    }

    /// <summary>The server has told its time in passing. On some systems the game's clock stands still while the machine sleeps.</summary>
    internal void Compare(string told)
    {
        if (result == eLoadingDataResult.Done && Math.Abs(Util.GetDiffSec(told, Util.Now())) > MostDifference)
            DoPing(needToResume: true);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType != eServerAPIType.GetServerTime)
            return;
        if (result != eServerResult.OK || !(data as string).IsTime(out DateTime told))
        {
            Toast.Tell(eToastMessage.NeedToConnect);
            CancelDelayed(Ask);
            Delay(RetryDelay, Ask);
            return;
        }
        serverTime = told;
        this.result = eLoadingDataResult.Done;
        if (GameManager.inited)
            StoredTimes.Correct(DataManager.Instance.userData);
        if (MessageBoxManager.Instance.IsShowInAllMessageBox(eMessageBoxType.SyncToServer))
            SyncToServer.Instance.Close();
    }

    void Ask() => WWWManager.Instance.CallServerAPI(this, eServerAPIType.GetServerTime);

    static bool CanOpenSyncToServerWindow() =>
        GameManager.inited && !SystemPopupManager.IsShow() && !ChatManager.Instance.IsShow()
        && MainMenu.Instance.GetCurrentMenu() != eMainManu.Store && !WorldMapGuild.Instance.IsShowGuildMenuMain()
        && MessageBoxManager.Instance.GetCurrentWindow() is not { IsUndisturbed: true };
}
