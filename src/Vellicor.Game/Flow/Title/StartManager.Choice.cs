using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// The choice of a main server and an account on the title screen, and the touch that starts the game. The choice is stored for the next start.
/// </summary>
public sealed partial class StartManager : iTabControl, iWindowListener
{
    const string MainServerKey = "MainServer", LastMainServerKey = "LastMainServer", ConnectedKey = "ConnectedMainServerList";
    /// <summary>
    /// The number of the only main server in the Kestrine edition, which is another version of this game with heroes and products of its own.
    /// </summary>
    const int KestrineServer = 99;
    /// <summary>
    /// The last main server on the tab for old servers, until these servers close. Later servers have higher numbers, and stand on the tab for new servers.
    /// </summary>
    const int LastOldServer = 20;
    /// <summary>The same after the servers up to <see cref="LastOldServer"/> have closed. Then the tab for old servers shows those up to this one.</summary>
    const int LastOldServerAfterClosing = 25;

    internal const string ClosedForNewAccounts = "You can no longer create new account on this server.";

    /// <summary>Whether the player has gone back from the account to the list of main servers.</summary>
    bool hasGoneBackToServers;

    /// <summary>The main server that was played last, or −1.</summary>
    int LastMainServer => World.Settings.GetInt(LastMainServerKey, NoMainServer);

    /// <summary>The main servers of a tab.</summary>
    /// <param name="tabIndex">0 for new servers, 1 for old ones.</param>
    public List<MainServerInfo> GetServerList(int tabIndex)
    {
        int lastOldServer = AreOldServersClosed() ? LastOldServerAfterClosing : LastOldServer;
        bool isTabOfNewServers = tabIndex == 0;
        return serverList.Servers.FindAll(server =>
        {
            bool isNewServer = server.serverIndex > lastOldServer;
            return isNewServer == isTabOfNewServers;
        });
    }

    /// <summary>Whether this machine has never played on the chosen main server.</summary>
    public bool IsNewUserOnThisServer() => !GetPlayedServers().Contains(World.Settings.GetInt(MainServerKey, NoMainServer));

    /// <summary>The nickname and main server of the chosen account.</summary>
    public string GetAccountText()
    {
        ServerAccountInfo account = ServerAccountManager.Instance.GetAccountToPlay();
        bool hasNickname = account.nickname.Length > 0;
        if (!hasNickname || DataManager.IsKestrineVersion())
            return account.Name;
        return Phrase.WithNote(account.nickname, Util.GetMainServerName(DataManager.GetMainServer()));
    }

    public void OnClick_BackToSelectMainServer()
    {
        SoundManager.PlayButtonClick();
        ShowMainServers();
        hasGoneBackToServers = true;
    }

    /// <summary>Whether the title screen shows the chosen account, so that the back key leads to the list of main servers.</summary>
    public bool CanGoBackToMainServers() => !GameManager.HasGameBegun && accountView.ActiveSelf && !DataManager.IsKestrineVersion();

    public void OnClick_TouchToStart()
    {
        SoundManager.PlayButtonClick();
        ServerAccountInfo account = ServerAccountManager.Instance.GetAccountToPlay();
        bool isNewAccountRefused = account.isNew && !Util.CanCreateNewAccount(DataManager.GetMainServer());
        if (isNewAccountRefused)
        {
            WindowManager.Instance.Show(this, eWindowType.SimpleOK, ClosedForNewAccounts);
            return;
        }

        DataManager.SetServer(account.server);
        DataManager.SetSlot(account.slot);
        StorePlayedServer();
        ShowOnly(loadingView);
        status.Show(Loading);
        StartRoutine(coStartLoading());
    }

    IEnumerator coStartLoading()
    {
        yield return null;
        DataManager.Instance.Init();
        PoolingManager.Instance.Init();
        while (!PoolingManager.Instance.IsFilled)
        {
            SetProgress(PoolingManager.Instance.GetProgress());
            yield return null;
        }
        isFinished = true;
    }

    /// <summary>Stores the main server to which the player's account has moved, so that the next start uses this server.</summary>
    internal void RememberMove(int mainServer, string nickname)
    {
        World.Settings.SetInt(MainServerKey, mainServer);
        World.Settings.SetInt(LastMainServerKey, mainServer);
        Util.SaveAccountNickname(nickname);
    }

    /// <summary>Stores that the player has played on the current main server, and that he has played there last.</summary>
    void StorePlayedServer()
    {
        int mainServer = World.Settings.GetInt(MainServerKey);
        World.Settings.SetInt(LastMainServerKey, mainServer);
        List<int> playedServers = GetPlayedServers();
        if (playedServers.Contains(mainServer))
            return;
        playedServers.Add(mainServer);
        StoredRecord.Write(ConnectedKey, playedServers);
    }

    /// <summary>All main servers that this machine has played on.</summary>
    static List<int> GetPlayedServers() => StoredRecord.Read<List<int>>(ConnectedKey) ?? [];
}
