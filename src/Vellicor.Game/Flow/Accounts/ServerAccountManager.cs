namespace Vellicor.Game;

/// <summary>The player's accounts on the chosen main server, and which of them is played.</summary>
public sealed class ServerAccountManager : SingletonMono_Destroyable<ServerAccountManager>, iWWWResult
{
    ServerAccountListInfoClass[] accountList = [];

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
        accountList = accounts.list ?? [];
        createTimeForDefaultAccount = GetChosen().createTime;
    }

    /// <summary>The accounts on the normal server or on the one for beginners. Without any, a row for a new one.</summary>
    public List<ServerAccountInfo> GetSreverAccountList(int server)
    {
        List<ServerAccountInfo> rows = [.. from account in accountList
                                           where account.server == server
                                           select new ServerAccountInfo { server = server, slot = account.slot, nickname = account.nickname ?? "", createTime = account.createTime ?? "" }];
        if (rows.Count == 0)
            rows.Add(new ServerAccountInfo { isNew = true, server = server });
        return rows;
    }

    /// <summary>The account whose server and slot are stored; the first one when that is gone. Where nothing is stored, the oldest.</summary>
    public ServerAccountInfo GetChosen()
    {
        List<ServerAccountInfo> rows = GetSreverAccountList(World.Settings.GetInt(Util.GetServerKey(), accountList.FirstOrDefault()?.server ?? 0));
        int slot = World.Settings.GetInt(Util.GetSlotKey());
        return rows.Find(account => account.slot == slot) ?? rows[0];
    }

    /// <summary>Plays this account from now on. A new one counts from the moment of its choice.</summary>
    public void Choose(ServerAccountInfo account)
    {
        World.Settings.SetInt(Util.GetServerKey(), account.server);
        World.Settings.SetInt(Util.GetSlotKey(), account.slot);
        Util.SaveAccountNickname(account.nickname);
        createTimeForDefaultAccount = account.isNew ? Util.Now() : account.createTime;
    }
}
