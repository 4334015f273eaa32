using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// The title screen. It finds the servers, lets the player choose a main server and an account, and loads the game after the touch to start.
/// </summary>
public sealed partial class StartManager : SingletonComponent<StartManager>, iWWWResult
{
    const string Connecting = "Connecting", Loading = "Loading";

    /// <summary>Stands for no main server, for example in the settings of a new player.</summary>
    const int NoMainServer = -1;

    /// <summary>Seconds between two requests for the list of servers during maintenance.</summary>
    const float MaintenanceDelay = 20f;

    /// <summary>Seconds after which an unanswered request is repeated.</summary>
    const float CheckDelay = 5f;

    /// <summary>The number of unanswered requests after which the player is told.</summary>
    const int MaxUnansweredRequests = 3;

    /// <summary>The server's time when the title screen was opened; null until the server has answered.</summary>
    string? serverTimeAtStart;
    bool isFinished;
    ServerList serverList = new();

    /// <summary>The time at which the old main servers close, or an empty text.</summary>
    public string oldServerCloseDate => serverList.CloseDate;

    [StartUp(StartStep.Scene, StartOrder.Title)]
    static void InitTitle() => Instance.Init();

    [StartUp(StartStep.Game, StartOrder.EndOfTitle)]
    static void HideTitle() => Instance.Hide();

    /// <summary>The server's time when the title screen was opened, or the machine's time before the server has answered.</summary>
    public string GetServerTime() => serverTimeAtStart ?? TimeProvider.System.GetLocalNow().DateTime.ToStringTime();

    /// <summary>Lets the player choose a main server and an account.</summary>
    public void SelectServer() => StartRoutine(coSignIn());

    /// <summary>Whether the player has started the game by a touch, and the object pool has been filled since.</summary>
    public bool IsFinished() => isFinished;

    public bool AreOldServersClosed() => Util.GetDiffSec(oldServerCloseDate, Util.Now()) < 0;

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (result != eServerResult.OK || !IsUsable(apiType, data))
        {
            ShowFailure(NoServer, () => SendRequest(apiType));
            return;
        }

        switch (apiType)
        {
            case eServerAPIType.GetInitServerTime:
                serverTimeAtStart = (string)data;
                SendRequest(eServerAPIType.GetServerList);
                break;
            case eServerAPIType.GetServerList:
                SetServerList((string)data);
                break;
            case eServerAPIType.GetMainServerURL:
                DataManager.SwitchServer((string)data, replacesEarlierAddress: true, hasServerFailed: false);
                RequestAccounts();
                break;
        }
    }

    /// <summary>Whether an answer of the server contains what the start needs. Other answers count as failures.</summary>
    bool IsUsable(eServerAPIType apiType, object data) => apiType switch
    {
        eServerAPIType.GetServerList => IsServerListUsable((string)data),
        eServerAPIType.GetMainServerURL => DataManager.CanMoveTo((string)data),
        _ => true,
    };

    bool IsServerListUsable(string text)
    {
        ServerList list = ServerList.Read(text, LastPlayedServer);
        return list.IsMaintenance || list.Servers.Count > 0;
    }

    /// <summary>
    /// Waits until the server has started. Tells the player about files that can't be read. If the server can't start, tells the player why, and starts it
    /// again when he wants to try again.
    /// </summary>
    internal IEnumerator coFindServer()
    {
        IReadOnlyList<string> unreadableFiles = World.GetService<IMachine>().UnreadableFiles;
        if (unreadableFiles.Count > 0)
            yield return coShowAndWait(confirm => ShowClosedFiles(unreadableFiles, confirm));

        status.Show(Connecting);
        ServerStart start = World.GetService<ServerStart>();
        while (true)
        {
            yield return Wait.Until(() => start.IsDone);
            if (start.RestoredTime.Length > 0)
                yield return coShowAndWait(confirm => ShowRestored(start.RestoredTime, confirm));

            bool hasSucceeded = start.Trouble == eServerTrouble.None;
            if (hasSucceeded)
            {
                World.Settings.AllowWriting();
                GameOption.Init();
                World.SetService(new ServerAddress(start.Address));
                yield break;
            }
            bool isAskedToBeginAnew = start.Trouble == eServerTrouble.Damaged;
            yield return coShowAndWait(tryAgain => ShowFailure(start, tryAgain));

            // Starts the server again. If its stored world was damaged, the message has asked the player whether to begin anew, and he has agreed: if he quits,
            // the program ends before this line.
            start = World.GetService<IServerHost>().Start(beginAnew: isAskedToBeginAnew);
        }
    }

    /// <summary>Shows a message and waits until the player has confirmed it.</summary>
    /// <param name="showMessage">Shows the message. Its parameter must be called when the player confirms.</param>
    static IEnumerator coShowAndWait(Action<Action> showMessage)
    {
        bool isConfirmed = false;
        showMessage(() => isConfirmed = true);
        yield return Wait.Until(() => isConfirmed);
    }

    /// <summary>Waits until the player's record is loaded. After a failure, the player can load the record again.</summary>
    internal IEnumerator coLoadPlayer()
    {
        UserData player = DataManager.Instance.userData;
        while (true)
        {
            yield return Wait.Until(() => player.loadingState != eLoadingDataResult.Loading);
            if (player.loadingState == eLoadingDataResult.Done)
                yield break;
            ShowFailure(NotLoaded, () =>
            {
                player.loadingState = eLoadingDataResult.Loading;
                player.LoadData();
            });
            yield return Wait.Until(HasPlayerTriedAgain);
        }

        bool HasPlayerTriedAgain() => player.loadingState != eLoadingDataResult.Error;
    }

    /// <summary>Waits until the server has answered with its time.</summary>
    internal IEnumerator coSetClock()
    {
        TimeManager clock = TimeManager.Instance;
        clock.RequestTime(pausesGame: false);
        return coRequestUntilAnswered(() => clock.RequestState == eLoadingDataResult.Done, () => clock.RequestTime(pausesGame: false));
    }

    IEnumerator coSignIn()
    {
        status.Show(Connecting);
        GameServiceManager.Instance.SignIn();
        yield return Wait.Until(() => GameServiceManager.Instance.HasSignInEnded);
        SendRequest(eServerAPIType.GetInitServerTime);
    }

    void SendRequest(eServerAPIType apiType) => WWWManager.Instance.CallServerAPI(this, apiType);

    /// <summary>Reads the list of main servers and connects to one of them. During maintenance, requests the list again later.</summary>
    void SetServerList(string text)
    {
        ServerList receivedList = ServerList.Read(text, LastPlayedServer);
        if (receivedList.IsMaintenance)
        {
            var notice = new SystemNotice(eSystemPopupType.ServerMaintance, FinishTime: receivedList.MaintenanceEnd);
            SystemPopupManager.Instance.ShowPopup(notice);
            CallAfter(MaintenanceDelay, () => SendRequest(eServerAPIType.GetServerList));
            return;
        }

        if (SystemPopupManager.IsShown())
            SystemPopupManager.Instance.ClosePopup();
        serverList = receivedList;
        ConnectToUsualServer();
    }

    /// <summary>
    /// Connects to the main server that was chosen last, or to the recommended server for a new player. If there is no such server, shows the list of servers.
    /// </summary>
    void ConnectToUsualServer()
    {
        int server = FindLastOrRecommendedServer();
        if (server == NoMainServer)
        {
            ShowMainServers();
            return;
        }
        ReplaceLastPlayedServerIfClosed();
        ConnectToMainServer(server);
    }

    /// <summary>If the main server that was played last has been closed, replaces it in the settings by the server to which its accounts have moved.</summary>
    void ReplaceLastPlayedServerIfClosed()
    {
        int lastServer = serverList.FindServerAfterMove(LastPlayedServer);
        if (lastServer != NoMainServer)
            World.Settings.SetInt(LastPlayedServerKey, lastServer);
    }

    /// <summary>
    /// The main server that was chosen last or, for a new player, the recommended one. The Kestrine edition, another version of this game, has only one main
    /// server.
    /// </summary>
    int FindLastOrRecommendedServer()
    {
        if (DataManager.IsKestrineVersion())
            return KestrineServer;
        int serverChosenLast = World.Settings.GetInt(ChosenServerKey, NoMainServer);
        bool isNewPlayer = serverChosenLast == NoMainServer;
        return isNewPlayer ? serverList.GetRecommendedServer() : serverList.FindServerAfterMove(serverChosenLast);
    }

    /// <summary>Stores the choice of this main server, and requests the address of its game server.</summary>
    public void ConnectToMainServer(int mainServer)
    {
        World.Settings.SetInt(ChosenServerKey, mainServer);
        DataManager.SetMainServer();
        HideAllViews();
        status.Show(Connecting);
        SendRequest(eServerAPIType.GetMainServerURL);
    }

    /// <summary>Called when the address of the game server is known. Requests the player's accounts, which are then shown.</summary>
    void RequestAccounts()
    {
        SystemPopupManager.Instance.Init();
        SystemPopupManager.Instance.SendHeartbeat(forceCheck: false);
        DataManager.DeleteSettingsOfOlderFormat();
        ItemData.Instance.Init();
        StartRoutine(coCheckConnect());
    }

    /// <summary>Waits until the server has confirmed the game's version, and then requests the accounts.</summary>
    IEnumerator coCheckConnect()
    {
        SystemPopupManager heartbeat = SystemPopupManager.Instance;
        yield return coRequestUntilAnswered(() => heartbeat.IsPlayingAllowed, () => heartbeat.SendHeartbeat(forceCheck: true));
        status.Show(Loading);
        ServerAccountManager.Instance.Init();
    }

    /// <summary>Repeats a request until the server answers. After several unanswered requests, shows a message until the answer arrives.</summary>
    /// <param name="request">Sends the request again. The caller has already sent it once.</param>
    IEnumerator coRequestUntilAnswered(Func<bool> isAnswered, Action request)
    {
        SceneObject? message = null;
        const int requestsSentByCaller = 1;
        int requestCount = requestsSentByCaller;
        float secondsSinceRequest = 0f;
        while (!isAnswered())
        {
            yield return null;
            if (secondsSinceRequest >= CheckDelay)
            {
                secondsSinceRequest = 0f;
                request();
                requestCount++;
                TellPlayerIfNecessary();
            }
            secondsSinceRequest += CappedFrameTime;
        }
        message?.Destroy();

        void TellPlayerIfNecessary()
        {
            bool mustTellPlayer = requestCount > MaxUnansweredRequests;
            bool isPlayerTold = message.Exists() || SystemPopupManager.IsShown();
            if (mustTellPlayer && !isPlayerTold)
                message = ShowFailure(NoServer, request);
        }
    }
}
