using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// The title screen: finds the servers, lets the player choose where to play, and loads the game after the touch to start.
/// </summary>
public sealed partial class StartManager : SingletonMono<StartManager>, iWWWResult
{
    const string Connecting = "Connecting", Loading = "Loading";

    /// <summary>Seconds until the server is asked again.</summary>
    const float MaintenanceDelay = 20f, CheckDelay = 5f;

    /// <summary>Questions without an answer after which the player is told.</summary>
    const int MaxChecks = 3;

    string? initServerTime;
    bool isFinishedLoding;
    ServerList servers = new();

    /// <summary>When the old servers close; empty when they stay.</summary>
    public string oldServerCloseDate => servers.CloseDate;

    [StartUp(StartStep.Scene, StartOrder.Title)]
    static void Begin() => Instance.Init();

    [StartUp(StartStep.Game, StartOrder.EndOfTitle)]
    static void Leave() => Instance.Hide();

    /// <summary>The server's time at the start; before it is known, the machine's.</summary>
    public string GetServerTime() => initServerTime ?? TimeProvider.System.GetLocalNow().DateTime.ToStringTime();

    public void SelectServer() => StartRoutine(coLoginGameService());

    public bool IsFinishedSelectServer() => isFinishedLoding;

    /// <summary>The old servers have closed.</summary>
    public bool IsClosedOldServer() => Util.GetDiffSec(oldServerCloseDate, Util.Now()) < 0;

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (result != eServerResult.OK || !IsUsable(apiType, data))
        {
            ShowFailure(NoServer, () => Ask(apiType));
            return;
        }
        switch (apiType)
        {
            case eServerAPIType.GetInitServerTime:
                initServerTime = (string)data;
                Ask(eServerAPIType.GetServerList);
                break;
            case eServerAPIType.GetServerList:
                TakeServerList((string)data);
                break;
            case eServerAPIType.GetMainServerURL:
                DataManager.SetServerURL((string)data, forceChange: true, changeByAuto: false);
                ShowSelectServer();
                break;
        }
    }

    /// <summary>An answer with which the start can't go on is as good as none: the player may ask again.</summary>
    bool IsUsable(eServerAPIType apiType, object data) => apiType switch
    {
        eServerAPIType.GetServerList => ServerList.Read((string)data, LastMainServer) is { IsMaintenance: true } or { Servers.Count: > 0 },
        eServerAPIType.GetMainServerURL => DataManager.CanMoveTo((string)data),
        _ => true,
    };

    /// <summary>The server may run inside the program: then it has to open the player's world first.</summary>
    internal IEnumerator coFindServer()
    {
        bool goesOn = false;
        if (World.GetService<IMachine>().UnreadableFiles is { Count: > 0 } closed)
        {
            ShowClosedFiles(closed, () => goesOn = true);
            yield return Wait.Until(() => goesOn);
        }
        status.Show(Connecting);
        for (bool beginAnew = false; ;)
        {
            ServerStart start = World.GetService<IServerHost>().Start(beginAnew);
            yield return Wait.Until(() => start.IsDone);
            if (start.IsRestored)
            {
                goesOn = false;
                ShowRestored(() => goesOn = true);
                yield return Wait.Until(() => goesOn);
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

    /// <summary>The player's record is on its way since the touch to start.</summary>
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

    /// <summary>The game begins at the server's time.</summary>
    internal IEnumerator coSetClock()
    {
        TimeManager clock = TimeManager.Instance;
        clock.DoPing(needToResume: false);
        return coAskOn(() => clock.result == eLoadingDataResult.Done, () => clock.DoPing(needToResume: false));
    }

    IEnumerator coLoginGameService()
    {
        status.Show(Connecting);
        GameServiceManager.Instance.Init();
        yield return Wait.Until(() => GameServiceManager.Instance.finishLogin);
        Ask(eServerAPIType.GetInitServerTime);
    }

    void Ask(eServerAPIType apiType) => WWWManager.Instance.CallServerAPI(this, apiType);

    void TakeServerList(string text)
    {
        ServerList told = ServerList.Read(text, LastMainServer);
        if (told.IsMaintenance)
        {
            SystemPopupManager.Instance.Show(eSystemPopupType.ServerMaintance, "", "", "", "", told.MaintenanceEnd);
            CallAfter(MaintenanceDelay, () => Ask(eServerAPIType.GetServerList));
            return;
        }
        if (SystemPopupManager.IsShow())
            SystemPopupManager.Instance.ClosePopup();
        servers = told;
        ConnectToUsualServer();
    }

    /// <summary>A player who was here before goes on where the accounts are now, a new one where new ones begin.</summary>
    void ConnectToUsualServer()
    {
        int known = World.Settings.GetInt(MainServerKey, -1);
        int server = DataManager.IsKestrineVersion() ? KestrineServer : known == -1 ? servers.GetRecommendServer() : servers.Resolve(known);
        if (server == -1)
        {
            ShowSelectMainServerList();
            return;
        }
        if (servers.Resolve(LastMainServer) is var last and not -1)
            World.Settings.SetInt(LastMainServerKey, last);
        SetMainServer(server);
    }

    public void SetMainServer(int mainServer)
    {
        World.Settings.SetInt(MainServerKey, mainServer);
        DataManager.SetMainServer();
        ShowOnly(null);
        status.Show(Connecting);
        Ask(eServerAPIType.GetMainServerURL);
    }

    /// <summary>The address of the game server is known.</summary>
    void ShowSelectServer()
    {
        SystemPopupManager.Instance.Init();
        SystemPopupManager.Instance.CheckConnect(forceCheck: false);
        DataManager.CheckPrefabVersion();
        ItemData.Instance.Init();
        StartRoutine(coCheckConnect());
    }

    /// <summary>Waits until the server has had its say about versions and notices, then asks for the accounts.</summary>
    IEnumerator coCheckConnect()
    {
        SystemPopupManager heartbeat = SystemPopupManager.Instance;
        yield return coAskOn(heartbeat.IsFinishCheck, () => heartbeat.CheckConnect(forceCheck: true));
        status.Show(Loading);
        ServerAccountManager.Instance.Init();
    }

    /// <summary>The server has been asked once, and is asked again until it answers. Meanwhile the player is told; the message goes by itself.</summary>
    IEnumerator coAskOn(Func<bool> isAnswered, Action ask)
    {
        SceneObject? message = null;
        int asked = 1;
        for (float waited = 0f; !isAnswered(); waited += CappedFrameTime)
        {
            yield return null;
            if (waited < CheckDelay)
                continue;
            waited = 0f;
            ask();
            if (++asked > MaxChecks && !message.Exists() && !SystemPopupManager.IsShow())
                message = ShowFailure(NoServer, ask);
        }
        message?.Destroy();
    }
}
