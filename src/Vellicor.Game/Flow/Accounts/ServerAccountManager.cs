namespace Vellicor.Game;

/// <summary>The player's accounts on the chosen main server, and which of them is played.</summary>
public sealed class ServerAccountManager : SingletonMono_Destroyable<ServerAccountManager>, iWWWResult
{
    ServerAccountListInfoClass[] accountList = [];

    /// <summary>What the player has chosen since the server named the accounts: it knows nothing of a new one before the touch to start.</summary>
    ServerAccountInfo? chosen;

    /// <summary>When the account that is played was made; empty when it isn't known.</summary>
    public string createTimeForDefaultAccount = "";

    /// <summary>Asks the server for the accounts. The title screen shows them once they are there.</summary>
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
        (accountList, chosen) = (accounts.list ?? [], null);
        createTimeForDefaultAccount = GetChosen().createTime;
    }

    /// <summary>The accounts on the normal server or on the one for beginners. Without any, a row for a new one.</summary>
    public List<ServerAccountInfo> GetSreverAccountList(int server)
    {
        List<ServerAccountInfo> rows = [.. from account in accountList where account.server == server select RowOf(account)];
        if (rows.Count == 0)
            rows.Add(new ServerAccountInfo { isNew = true, server = server });
        return rows;
    }

    /// <summary>
    /// The account whose server and slot are stored. An account that has left the beginners' server goes by its name; when that is gone, too, it is
    /// the oldest. Only where there is none, a new one.
    /// </summary>
    public ServerAccountInfo GetChosen()
    {
        if (chosen is not null)
            return chosen;
        int server = World.Settings.GetInt(Util.GetServerKey(), accountList.FirstOrDefault()?.server ?? 0), slot = World.Settings.GetInt(Util.GetSlotKey());
        string nickname = Util.GetAccountNickname();
        ServerAccountListInfoClass? account = Array.Find(accountList, account => (account.server, account.slot) == (server, slot))
            ?? Array.Find(accountList, account => nickname.Length > 0 && account.nickname == nickname)
            ?? accountList.FirstOrDefault();
        return account is null ? GetSreverAccountList(server)[0] : RowOf(account);
    }

    /// <summary>Plays this account from now on. A new one counts from the moment of its choice.</summary>
    public void Choose(ServerAccountInfo account)
    {
        chosen = account;
        World.Settings.SetInt(Util.GetServerKey(), account.server);
        World.Settings.SetInt(Util.GetSlotKey(), account.slot);
        Util.SaveAccountNickname(account.nickname);
        createTimeForDefaultAccount = account.isNew ? Util.Now() : account.createTime;
    }

    static ServerAccountInfo RowOf(ServerAccountListInfoClass account) =>
        new() { server = account.server, slot = account.slot, nickname = account.nickname ?? "", createTime = account.createTime ?? "" };
}
