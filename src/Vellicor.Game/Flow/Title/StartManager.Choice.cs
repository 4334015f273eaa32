using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// The choice of a main server and an account on the title screen, and the touch that starts the game. The choice is stored for the next start.
/// </summary>
public sealed partial class StartManager : iTabControl, iWindowListener
{
    const string ChosenServerKey = "MainServer", LastPlayedServerKey = "LastMainServer", PlayedServersKey = "ConnectedMainServerList";
    /// <summary>
    /// The number of the only main server in the Kestrine edition, which is another version of this game with fewer heroes and products.
    /// </summary>
    const int KestrineServer = 99;
    /// <summary>
    /// The last main server on the tab for old servers, until most of them close. Later servers have higher numbers, and stand on the tab for new servers.
    /// </summary>
    const int LastServerOfOldTab = 20;
    /// <summary>The last main server on the tab for old servers, once most servers up to <see cref="LastServerOfOldTab"/> have closed.</summary>
    const int LastServerOfOldTabAfterClosing = 25;

    internal const string ClosedForNewAccounts = "You can no longer create new account on this server.";

    bool hasGoneBackToServers;

    /// <summary>The main server that was played last, or −1.</summary>
    int LastPlayedServer => World.Settings.GetInt(LastPlayedServerKey, NoMainServer);

    /// <summary>The main servers of a tab.</summary>
    /// <param name="tabIndex">0 for new servers, 1 for old ones.</param>
    public List<MainServerInfo> GetServerList(int tabIndex)
    {
        int lastServerOfOldTab = AreOldServersClosed() ? LastServerOfOldTabAfterClosing : LastServerOfOldTab;
        bool isTabOfNewServers = tabIndex == 0;
        return serverList.Servers.FindAll(server =>
        {
            bool isNewServer = server.serverIndex > lastServerOfOldTab;
            return isNewServer == isTabOfNewServers;
        });
    }

    /// <summary>Whether this machine has never played on the chosen main server.</summary>
    public bool IsNewUserOnThisServer() => !GetPlayedServers().Contains(World.Settings.GetInt(ChosenServerKey, NoMainServer));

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
        World.Settings.SetInt(ChosenServerKey, mainServer);
        World.Settings.SetInt(LastPlayedServerKey, mainServer);
        Util.SaveAccountNickname(nickname);
    }

    /// <summary>Stores that the player has played on the current main server, and that he has played there last.</summary>
    void StorePlayedServer()
    {
        int mainServer = World.Settings.GetInt(ChosenServerKey);
        World.Settings.SetInt(LastPlayedServerKey, mainServer);
        List<int> playedServers = GetPlayedServers();
        if (playedServers.Contains(mainServer))
            return;
        playedServers.Add(mainServer);
        StoredRecord.Write(PlayedServersKey, playedServers);
    }

    /// <summary>All main servers that this machine has played on.</summary>
    static List<int> GetPlayedServers() => StoredRecord.Read<List<int>>(PlayedServersKey) ?? [];
}
