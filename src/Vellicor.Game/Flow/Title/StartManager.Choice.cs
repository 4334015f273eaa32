using System.Collections;

namespace Vellicor.Game;

/// <summary>The choice of main server and account on the title screen, and the touch to start. The settings remember the choice.</summary>
public sealed partial class StartManager : iTabControl, iMessageBox
{
    const string MainServerKey = "MainServer", LastMainServerKey = "LastMainServer", ConnectedKey = "ConnectedMainServerList";
    /// <summary>The only main server of the Kestrine edition.</summary>
    const int KestrineServer = 99;
    /// <summary>The highest number of an old main server, before and after the oldest ones have closed.</summary>
    const int LastOldServer = 20, LastOldServerAfterClosing = 25;

    internal const string ClosedForNewAccounts = "You can no longer create new account on this server.";

    /// <summary>Whether the player has gone back from the account to the list of main servers.</summary>
    bool hasLeftAccount;

    /// <summary>The main server that was played last, or −1.</summary>
    int LastMainServer => World.Settings.GetInt(LastMainServerKey, -1);

    /// <summary>The main servers of a tab.</summary>
    /// <param name="tabIndex">0 for new servers, 1 for old ones.</param>
    public List<MainServerInfo> GetServerList(int tabIndex)
    {
        int lastOldServer = IsClosedOldServer() ? LastOldServerAfterClosing : LastOldServer;
        bool isTabOfNewServers = tabIndex == 0;
        return servers.Servers.FindAll(server =>
        {
            bool isNewServer = server.serverIndex > lastOldServer;
            return isNewServer == isTabOfNewServers;
        });
    }

    /// <summary>Whether this machine has never played on the chosen main server.</summary>
    public bool IsNewUserOnThisServer() => !ConnectedMainServers().Contains(World.Settings.GetInt(MainServerKey, -1));

    /// <summary>The nickname and main server of the chosen account.</summary>
    public string GetServerText()
    {
        ServerAccountInfo account = ServerAccountManager.Instance.GetChosen();
        bool hasNickname = account.nickname.Length > 0;
        if (!hasNickname || DataManager.IsKestrineVersion())
            return account.Name;
        return Phrase.WithNote(account.nickname, Util.GetMainServerName(DataManager.GetMainServer()));
    }

    public void OnClick_BackToSelectMainServer()
    {
        SoundManager.PlayButtonClick();
        ShowSelectMainServerList();
        hasLeftAccount = true;
    }

    /// <summary>Whether the back key leads from the account to the list of main servers now.</summary>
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

    /// <summary>Remembers the main server to which the player's account has moved, so that the next start uses it.</summary>
    internal void RememberMove(int mainServer, string nickname)
    {
        World.Settings.SetInt(MainServerKey, mainServer);
        World.Settings.SetInt(LastMainServerKey, mainServer);
        Util.SaveAccountNickname(nickname);
    }

    /// <summary>Remembers the main server that is being played.</summary>
    void RememberServer()
    {
        int mainServer = World.Settings.GetInt(MainServerKey);
        World.Settings.SetInt(LastMainServerKey, mainServer);
        List<int> playedServers = ConnectedMainServers();
        if (playedServers.Contains(mainServer))
            return;
        playedServers.Add(mainServer);
        StoredRecord.Write(ConnectedKey, playedServers);
    }

    /// <summary>All main servers that this machine has played on.</summary>
    static List<int> ConnectedMainServers() => StoredRecord.Read<List<int>>(ConnectedKey) ?? [];
}
