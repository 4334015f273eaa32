namespace Vellicor.Game;

/// <summary>The player's accounts on the chosen main server, and the account that will be played.</summary>
public sealed class ServerAccountManager : SingletonComponent<ServerAccountManager>, iWWWResult
{
    /// <summary>The player's accounts as the server has sent them.</summary>
    ServerAccountListInfoClass[] receivedAccounts = [];

    /// <summary>
    /// The account that the player has chosen since the accounts were loaded, or null. It may be a new account, which the server creates when the game starts.
    /// </summary>
    ServerAccountInfo? chosenAccount;

    /// <summary>The time at which the account that will be played was created, or an empty text when it isn't known.</summary>
    public string createTimeOfAccountToPlay = "";

    /// <summary>Requests the accounts from the server. When they arrive, the title screen shows the account that will be played.</summary>
    public void Init()
    {
        LoadingManager.Instance.SetShowIndicator(show: true, this);
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.GetServerAccountList);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        LoadingManager.Instance.SetShowIndicator(show: false, this);
        if (result != eServerResult.OK)
        {
            StartManager.Instance.ShowFailure(StartManager.NoServer, Init);
            return;
        }
        SetAccounts((ServerAccountListClass)data);
        StartManager.Instance.ShowAccountToPlay();
    }

    internal void SetAccounts(ServerAccountListClass accounts)
    {
        receivedAccounts = accounts.list ?? [];
        chosenAccount = null;
        createTimeOfAccountToPlay = GetAccountToPlay().createTime;
    }

    /// <summary>The accounts on the normal server or on the beginners' server. If there are none, the list contains an entry for a new account.</summary>
    /// <param name="server">0 for the normal server, 1 for the beginners' server.</param>
    public List<ServerAccountInfo> GetServerAccountList(int server)
    {
        List<ServerAccountInfo> accounts = [.. from account in receivedAccounts where account.server == server select CreateEntryForExistingAccount(account)];
        if (accounts.Count == 0)
            accounts.Add(CreateEntryForNewAccount(server));
        return accounts;
    }

    static ServerAccountInfo CreateEntryForNewAccount(int server) => new() { isNew = true, server = server };

    /// <summary>
    /// The account that will be played. Before the player chooses one, this is the account of the last game. Without any account, it is an entry for a new one.
    /// </summary>
    public ServerAccountInfo GetAccountToPlay()
    {
        if (chosenAccount is not null)
            return chosenAccount;

        ServerAccountListInfoClass? firstReceivedAccount = receivedAccounts.FirstOrDefault();
        int lastServer = World.Settings.GetInt(Util.GetServerKey(), firstReceivedAccount?.server ?? 0);
        ServerAccountListInfoClass? receivedAccount = FindAccountOfLastGame(lastServer) ?? firstReceivedAccount;
        return receivedAccount is not null ? CreateEntryForExistingAccount(receivedAccount) : CreateEntryForNewAccount(lastServer);
    }

    /// <summary>
    /// Finds the account by its server and slot, which are stored on this machine. If the account has moved from the beginners' server, it is found by its
    /// nickname.
    /// </summary>
    ServerAccountListInfoClass? FindAccountOfLastGame(int lastServer)
    {
        int lastSlot = World.Settings.GetInt(Util.GetSlotKey());
        string lastNickname = Util.GetAccountNickname();
        ServerAccountListInfoClass? accountInLastSlot = Array.Find(receivedAccounts, account => account.server == lastServer && account.slot == lastSlot);
        if (accountInLastSlot is not null || lastNickname.Length == 0)
            return accountInLastSlot;
        return Array.Find(receivedAccounts, account => account.nickname == lastNickname);
    }

    /// <summary>Chooses the account to play, and stores the choice on this machine.</summary>
    public void Choose(ServerAccountInfo account)
    {
        chosenAccount = account;
        World.Settings.SetInt(Util.GetServerKey(), account.server);
        World.Settings.SetInt(Util.GetSlotKey(), account.slot);
        Util.SaveAccountNickname(account.nickname);
        createTimeOfAccountToPlay = account.isNew ? Util.Now() : account.createTime;
    }

    static ServerAccountInfo CreateEntryForExistingAccount(ServerAccountListInfoClass account) =>
        new() { server = account.server, slot = account.slot, nickname = account.nickname ?? "", createTime = account.createTime ?? "" };
}
