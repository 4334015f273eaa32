namespace Vellicor.Game;

public sealed partial class StartManager
{
    /// <summary>Tabs of the main servers and of the accounts, as the strips tell them apart.</summary>
    const int MainServerTabs = 0, AccountTabs = 1;

    public void Init()
    {
        mainServerTabs.Init(this, MainServerTabs);
        accountTabs.Init(this, AccountTabs);
    }

    /// <summary>The start is over.</summary>
    public void Hide() => Object.SetActive(false);

    internal void SetProgress(float share)
    {
        loadingProgress.Value = share;
        loadingProgress.Text = Phrase.Percent((int)MathF.Ceiling(share * 100f));
    }

    public void ShowSelectMainServerList()
    {
        ShowOnly(mainServerView);
        hasLeftAccount = false;
        status.Hide();
        for (int tab = 0; tab < TabCount; tab++)
            AddGroupItem(tab);
        mainServerTabs.SetActiveTab(GetServerList(0).Count > 0 ? 0 : 1, setActive: true, fireChangedTabEvent: true);
        ShowLastServer();
    }

    /// <summary>The accounts are there: shows which one will be played.</summary>
    public void ShowSelectServerResult()
    {
        ShowOnly(accountView);
        status.Hide();
        accountLabel.Text = GetServerText();
        // On the oldest main server a player who is new there chooses an account first.
        touchToStart.SetActive(!(IsNewUserOnThisServer() && DataManager.GetMainServer() == 1));
    }

    public void OnClick_SelectServer()
    {
        SoundManager.PlayButtonClick();
        ShowOnly(accountListView);
        for (int server = 0; server < TabCount; server++)
            FillAccounts(server);
        accountTabs.SetActiveTab(ServerAccountManager.Instance.GetChosen().server, setActive: true, fireChangedTabEvent: true);
    }

    /// <summary>A touch has led from the account to this list.</summary>
    bool CanReturn => accountListView.ActiveSelf || mainServerView.ActiveSelf && hasLeftAccount;

    /// <summary>Nothing was chosen: all is as it was.</summary>
    void Return() => ShowOnly(accountView);

    /// <summary>Back from the accounts to the one that will be played.</summary>
    public void HideSelectServerList()
    {
        ShowOnly(accountView);
        accountLabel.Text = GetServerText();
        touchToStart.SetActive(true);
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        ListPanel[] lists = tabControlIndex == MainServerTabs ? mainServerList : accountList;
        for (int tab = 0; tab < TabCount; tab++)
            lists[tab].Object.SetActive(tab == tabIndex);
        if (tabControlIndex == AccountTabs)
            accountListHelp.Object.SetActive(tabIndex == 1 && ServerAddress.IsSetByPlayer);    // the game's own server lets everybody stay
    }

    /// <summary>A touch beside all lists and buttons.</summary>
    void OnClick_Picture()
    {
        if (CanReturn)
        {
            SoundManager.PlayButtonClick();
            Return();
        }
        else if (accountView.ActiveSelf && touchToStart.ActiveSelf)
            OnClick_TouchToStart();
    }

    [BackKey(eBackKeyOrder.Title)]
    static bool GoBackByKey() =>
        BackKeyAttribute.Close(!GameManager.inited && Instance.CanReturn, Instance.Return)
        || BackKeyAttribute.Close(Instance.CheckBackToMainServer(), Instance.ShowSelectMainServerList);

    void ShowOnly(SceneObject? view)
    {
        foreach (SceneObject other in (ReadOnlySpan<SceneObject>)[mainServerView, accountView, accountListView, loadingView])
            other.SetActive(other == view);
    }

    void AddGroupItem(int tabIndex)
    {
        ListPanel list = mainServerList[tabIndex];
        list.Clear();
        foreach (MainServerInfo server in GetServerList(tabIndex))
            MainServerListItem.Build(list.Content, listBox.Width, server);
        list.Reposition();
    }

    void FillAccounts(int server)
    {
        ListPanel list = accountList[server];
        list.Clear();
        foreach (ServerAccountInfo account in ServerAccountManager.Instance.GetSreverAccountList(server))
            ServerAccountItem.Build(list.Content, listBox.Width, account);
        list.Reposition();
    }

    void ShowLastServer()
    {
        MainServerInfo? last = servers.Find(servers.Resolve(LastMainServer));
        lastServerLabel.Text = Phrase.NameAndValue(Locale.Text("최근 접속 서버"), last is null ? Locale.Text("없음") : MainServerListItem.TextOf(last));
    }

    void OnClick_LastServer()
    {
        if (servers.Resolve(LastMainServer) is not (var last and not -1))
            return;
        SoundManager.PlayButtonClick();
        SetMainServer(last);
    }
}
