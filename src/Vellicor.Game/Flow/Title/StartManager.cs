using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// The title screen. It finds the servers, lets the player choose a main server and an account, and loads the game after the touch to start.
/// </summary>
public sealed partial class StartManager : SingletonMono<StartManager>, iWWWResult
{
    const string Connecting = "Connecting", Loading = "Loading";

    /// <summary>Seconds between two requests for the list of servers during maintenance.</summary>
    const float MaintenanceDelay = 20f;

    /// <summary>Seconds after which an unanswered request is repeated.</summary>
    const float CheckDelay = 5f;

    /// <summary>The number of unanswered requests after which the player is told.</summary>
    const int MaxUnansweredRequests = 3;

    /// <summary>The server's time when the title screen was opened.</summary>
    string? initServerTime;
    bool isFinishedLoding;
    ServerList servers = new();

    /// <summary>The time at which the old main servers close, or an empty text.</summary>
    public string oldServerCloseDate => servers.CloseDate;

    [StartUp(StartStep.Scene, StartOrder.Title)]
    static void InitTitle() => Instance.Init();

    [StartUp(StartStep.Game, StartOrder.EndOfTitle)]
    static void HideTitle() => Instance.Hide();

    /// <summary>The server's time when the title screen was opened, or the machine's time before the server has answered.</summary>
    public string GetServerTime() => initServerTime ?? TimeProvider.System.GetLocalNow().DateTime.ToStringTime();

    /// <summary>Lets the player choose a main server and an account.</summary>
    public void SelectServer() => StartRoutine(coLoginGameService());

    /// <summary>Whether the player has touched to start, and the object pool is filled.</summary>
    public bool IsFinishedSelectServer() => isFinishedLoding;

    /// <summary>Whether the old main servers are closed.</summary>
    public bool IsClosedOldServer() => Util.GetDiffSec(oldServerCloseDate, Util.Now()) < 0;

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
                initServerTime = (string)data;
                SendRequest(eServerAPIType.GetServerList);
                break;
            case eServerAPIType.GetServerList:
                SetServerList((string)data);
                break;
            case eServerAPIType.GetMainServerURL:
                DataManager.SetServerURL((string)data, forceChange: true, changeByAuto: false);
                ShowSelectServer();
                break;
        }
    }

    /// <summary>Whether the start can go on with an answer. Otherwise it counts as a failure, and the player can try again.</summary>
    bool IsUsable(eServerAPIType apiType, object data) => apiType switch
    {
        eServerAPIType.GetServerList => IsServerListUsable((string)data),
        eServerAPIType.GetMainServerURL => DataManager.CanMoveTo((string)data),
        _ => true,
    };

    bool IsServerListUsable(string text)
    {
        ServerList list = ServerList.Read(text, LastMainServer);
        return list.IsMaintenance || list.Servers.Count > 0;
    }

    /// <summary>Starts the built-in server or connects to the one in the settings. Tells the player of problems with his files.</summary>
    internal IEnumerator coFindServer()
    {
        bool isConfirmed = false;
        IReadOnlyList<string> unreadableFiles = World.GetService<IMachine>().UnreadableFiles;
        if (unreadableFiles.Count > 0)
        {
            ShowClosedFiles(unreadableFiles, () => isConfirmed = true);
            yield return Wait.Until(() => isConfirmed);
        }

        status.Show(Connecting);
        bool beginAnew = false;
        while (true)
        {
            ServerStart start = World.GetService<IServerHost>().Start(beginAnew);
            yield return Wait.Until(() => start.IsDone);
            if (start.IsRestored)
            {
                isConfirmed = false;
                ShowRestored(() => isConfirmed = true);
                yield return Wait.Until(() => isConfirmed);
            }
            if (start.Trouble == eServerTrouble.None)
            {
                World.Settings.TakeOwnership();
                GameOption.Init();
                World.SetService(new ServerAddress(start.Address));
                yield break;
            }

            bool tryAgain = false;
            ShowFailure(start, () => tryAgain = true);
            yield return Wait.Until(() => tryAgain);
            beginAnew = start.Trouble == eServerTrouble.Damaged;
        }
    }

    /// <summary>Waits until the player's record is loaded, and lets him try again after a failure. Loading has begun with the touch to start.</summary>
    internal IEnumerator coLoadPlayer()
    {
        UserData player = DataManager.Instance.userData;
        while (true)
        {
            yield return Wait.Until(() => player.initLoadUserDataResult != eLoadingDataResult.Loading);
            if (player.initLoadUserDataResult == eLoadingDataResult.Done)
                yield break;
            ShowFailure(NotLoaded, () =>
            {
                player.initLoadUserDataResult = eLoadingDataResult.Loading;
                player.LoadData();
            });
            yield return Wait.Until(() => player.initLoadUserDataResult != eLoadingDataResult.Error);
        }
    }

    /// <summary>Waits until the server has answered with its time.</summary>
    internal IEnumerator coSetClock()
    {
        TimeManager clock = TimeManager.Instance;
        clock.DoPing(needToResume: false);
        return coRequestUntilAnswered(() => clock.result == eLoadingDataResult.Done, () => clock.DoPing(needToResume: false));
    }

    IEnumerator coLoginGameService()
    {
        status.Show(Connecting);
        GameServiceManager.Instance.Init();
        yield return Wait.Until(() => GameServiceManager.Instance.finishLogin);
        SendRequest(eServerAPIType.GetInitServerTime);
    }

    void SendRequest(eServerAPIType apiType) => WWWManager.Instance.CallServerAPI(this, apiType);

    /// <summary>Reads the list of main servers and connects to one of them. During maintenance, requests the list again later.</summary>
    void SetServerList(string text)
    {
        ServerList receivedList = ServerList.Read(text, LastMainServer);
        if (receivedList.IsMaintenance)
        {
            SystemPopupManager.Instance.Show(eSystemPopupType.ServerMaintance, "", "", "", "", receivedList.MaintenanceEnd);
            CallAfter(MaintenanceDelay, () => SendRequest(eServerAPIType.GetServerList));
            return;
        }

        if (SystemPopupManager.IsShow())
            SystemPopupManager.Instance.ClosePopup();
        servers = receivedList;
        ConnectToUsualServer();
    }

    /// <summary>Connects to the main server that was played last, or to the recommended one for a new player. If there is none, shows the list.</summary>
    void ConnectToUsualServer()
    {
        int storedServer = World.Settings.GetInt(MainServerKey, -1);
        int server;
        if (DataManager.IsKestrineVersion())
            server = KestrineServer;
        else if (storedServer == -1)
            server = servers.GetRecommendServer();
        else
            server = servers.FindPresentServer(storedServer);

        if (server == -1)
        {
            ShowSelectMainServerList();
            return;
        }
        int lastServer = servers.FindPresentServer(LastMainServer);
        if (lastServer != -1)
            World.Settings.SetInt(LastMainServerKey, lastServer);
        SetMainServer(server);
    }

    /// <summary>Connects to a main server.</summary>
    public void SetMainServer(int mainServer)
    {
        World.Settings.SetInt(MainServerKey, mainServer);
        DataManager.SetMainServer();
        ShowOnly(null);
        status.Show(Connecting);
        SendRequest(eServerAPIType.GetMainServerURL);
    }

    /// <summary>Prepares the choice of an account. Called when the address of the game server is known.</summary>
    void ShowSelectServer()
    {
        SystemPopupManager.Instance.Init();
        SystemPopupManager.Instance.CheckConnect(forceCheck: false);
        DataManager.CheckPrefabVersion();
        ItemData.Instance.Init();
        StartRoutine(coCheckConnect());
    }

    /// <summary>Waits until the server has confirmed the game's version, and then requests the accounts.</summary>
    IEnumerator coCheckConnect()
    {
        SystemPopupManager heartbeat = SystemPopupManager.Instance;
        yield return coRequestUntilAnswered(heartbeat.IsFinishCheck, () => heartbeat.CheckConnect(forceCheck: true));
        status.Show(Loading);
        ServerAccountManager.Instance.Init();
    }

    /// <summary>Repeats a request until the server answers. After several tries the player is told; this message disappears with the answer.</summary>
    /// <param name="request">Sends the request. The caller has already sent it once.</param>
    IEnumerator coRequestUntilAnswered(Func<bool> isAnswered, Action request)
    {
        SceneObject? message = null;
        int requestCount = 1;
        for (float elapsed = 0f; !isAnswered(); elapsed += CappedFrameTime)
        {
            yield return null;
            if (elapsed < CheckDelay)
                continue;

            elapsed = 0f;
            request();
            requestCount++;
            if (requestCount > MaxUnansweredRequests && !message.Exists() && !SystemPopupManager.IsShow())
                message = ShowFailure(NoServer, request);
        }
        message?.Destroy();
    }
}
