using System.Collections;

namespace Vellicor.Game;

// What the player chooses on the title screen, and the touch to start. The choice outlives the program.
public sealed partial class StartManager : iTabControl, iMessageBox
{
    const string MainServerKey = "MainServer", LastMainServerKey = "LastMainServer", ConnectedKey = "ConnectedMainServerList";
    /// <summary>The edition of its own has one main server.</summary>
    const int KestrineServer = 99;
    /// <summary>The last of the old servers, before they have closed and after.</summary>
    const int LastOldServer = 20, LastOldServerAfterClosing = 25;

    internal const string ClosedForNewAccounts = "You can no longer create new account on this server.";

    bool hasLeftAccount;

    int LastMainServer => World.Settings.GetInt(LastMainServerKey, -1);

    /// <summary>The main servers of a tab: 0 the new ones, 1 the old ones.</summary>
    public List<MainServerInfo> GetServerList(int tabIndex)
    {
        int lastOld = IsClosedOldServer() ? LastOldServerAfterClosing : LastOldServer;
        return servers.Servers.FindAll(server => server.serverIndex > lastOld == (tabIndex == 0));
    }

    /// <summary>This machine has never played there.</summary>
    public bool IsNewUserOnThisServer() => !ConnectedMainServers().Contains(World.Settings.GetInt(MainServerKey, -1));

    /// <summary>Nickname and main server of the account that will be played.</summary>
    public string GetServerText() => ServerAccountManager.Instance.GetChosen() switch
    {
        { nickname: "" } account => account.Name,
        { nickname: var nickname } when DataManager.IsKestrineVersion() => nickname,
        { nickname: var nickname } => Phrase.WithNote(nickname, Util.GetMainServerName(DataManager.GetMainServer())),
    };

    public void OnClick_BackToSelectMainServer()
    {
        SoundManager.PlayButtonClick();
        ShowSelectMainServerList();
        hasLeftAccount = true;
    }

    /// <summary>The back key leads from the account back to the main servers.</summary>
    public bool CheckBackToMainServer() => !GameManager.inited && accountView.ActiveSelf && !DataManager.IsKestrineVersion();

    public void OnClick_TouchToStart()
    {
        SoundManager.PlayButtonClick();
        ServerAccountInfo account = ServerAccountManager.Instance.GetChosen();
        if (account.isNew && !Util.CanCreateNewAccount(DataManager.GetMainServer()))
        {
            MessageBoxManager.Instance.Show(this, eMessageBoxType.SimpleOK, ClosedForNewAccounts);
            return;
        }
        DataManager.SetServer(account.server);
        DataManager.SetSlot(account.slot);
        RememberServer();
        ShowOnly(loadingView);
        status.Show(Loading);
        StartRoutine(coStartLoading());
    }

    IEnumerator coStartLoading()
    {
        yield return null;
        DataManager.Instance.Init();
        PoolingManager.Instance.Init();
        while (!PoolingManager.Instance.finishedLoading)
        {
            SetProgress(PoolingManager.Instance.GetProgress());
            yield return null;
        }
        isFinishedLoding = true;
    }

    /// <summary>The player's account lives on another main server now: the next start goes there.</summary>
    internal void RememberMove(int mainServer, string nickname)
    {
        World.Settings.SetInt(MainServerKey, mainServer);
        World.Settings.SetInt(LastMainServerKey, mainServer);
        Util.SaveAccountNickname(nickname);
    }

    void RememberServer()
    {
        int mainServer = World.Settings.GetInt(MainServerKey);
        World.Settings.SetInt(LastMainServerKey, mainServer);
        List<int> connected = ConnectedMainServers();
        if (connected.Contains(mainServer))
            return;
        connected.Add(mainServer);
        StoredRecord.Write(ConnectedKey, connected);
    }

    static List<int> ConnectedMainServers() => StoredRecord.Read<List<int>>(ConnectedKey) ?? [];
}
