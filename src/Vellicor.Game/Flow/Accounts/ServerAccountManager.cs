namespace Vellicor.Game;

/// <summary>The player's accounts on the chosen main server, and the account that will be played.</summary>
public sealed class ServerAccountManager : SingletonMono_Destroyable<ServerAccountManager>, iWWWResult
{
    ServerAccountListInfoClass[] accountList = [];

    /// <summary>
    /// The account that the player has chosen since the list was loaded. It may be a new one, which the server doesn't know before the touch to start.
    /// </summary>
    ServerAccountInfo? chosen;

    /// <summary>The time at which the chosen account was created, or an empty text when it isn't known.</summary>
    public string createTimeForDefaultAccount = "";

    /// <summary>Requests the accounts from the server. Their arrival updates the title screen.</summary>
    public void Init()
    {
        LoadingManager.Instance.SetShowIndicator(true, this);
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.GetServerAccountList);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        LoadingManager.Instance.SetShowIndicator(false, this);
        if (result != eServerResult.OK)
        {
            StartManager.Instance.ShowFailure(StartManager.NoServer, Init);
            return;
        }
        SetAccounts((ServerAccountListClass)data);
        StartManager.Instance.ShowSelectServerResult();
    }

    internal void SetAccounts(ServerAccountListClass accounts)
    {
        accountList = accounts.list ?? [];
        chosen = null;
        createTimeForDefaultAccount = GetChosen().createTime;
    }

    /// <summary>The accounts on the normal server or on the one for beginners. If there are none, the list contains a row for a new one.</summary>
    /// <param name="server">0 for the normal server, 1 for the one for beginners.</param>
    public List<ServerAccountInfo> GetSreverAccountList(int server)
    {
        List<ServerAccountInfo> rows = [.. from account in accountList where account.server == server select CreateInfo(account)];
        if (rows.Count == 0)
            rows.Add(new ServerAccountInfo { isNew = true, server = server });
        return rows;
    }

    /// <summary>
    /// The account that will be played: the one with the stored server and slot, otherwise the one with the stored nickname (which has moved from the
    /// beginners' server), otherwise the first one. Without any account, the row for a new one.
    /// </summary>
    public ServerAccountInfo GetChosen()
    {
        if (chosen is not null)
            return chosen;

        int server = World.Settings.GetInt(Util.GetServerKey(), accountList.FirstOrDefault()?.server ?? 0);
        int slot = World.Settings.GetInt(Util.GetSlotKey());
        string nickname = Util.GetAccountNickname();
        ServerAccountListInfoClass? account = Array.Find(accountList, account => (account.server, account.slot) == (server, slot))
            ?? Array.Find(accountList, account => nickname.Length > 0 && account.nickname == nickname)
            ?? accountList.FirstOrDefault();
        return account is null ? GetSreverAccountList(server)[0] : CreateInfo(account);
    }

    /// <summary>Chooses the account to play, and remembers the choice. A new account counts as created now.</summary>
    public void Choose(ServerAccountInfo account)
    {
        chosen = account;
        World.Settings.SetInt(Util.GetServerKey(), account.server);
        World.Settings.SetInt(Util.GetSlotKey(), account.slot);
        Util.SaveAccountNickname(account.nickname);
        createTimeForDefaultAccount = account.isNew ? Util.Now() : account.createTime;
    }

    static ServerAccountInfo CreateInfo(ServerAccountListInfoClass account) =>
        new() { server = account.server, slot = account.slot, nickname = account.nickname ?? "", createTime = account.createTime ?? "" };
}
