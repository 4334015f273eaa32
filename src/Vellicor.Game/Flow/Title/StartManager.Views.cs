namespace Vellicor.Game;

/// <summary>Switches between the views of the title screen and fills their lists.</summary>
public sealed partial class StartManager
{
    /// <summary>The numbers of the two tab strips: that of the main servers and that of the accounts.</summary>
    const int MainServerTabs = 0, AccountTabs = 1;

    public void Init()
    {
        mainServerTabs.Init(this, MainServerTabs);
        accountTabs.Init(this, AccountTabs);
    }

    /// <summary>Hides the title screen when the game begins.</summary>
    public void Hide() => Object.SetActive(false);

    /// <param name="progress">From 0 to 1.</param>
    internal void SetProgress(float progress)
    {
        loadingProgress.Value = progress;
        loadingProgress.Text = Phrase.Percent((int)MathF.Ceiling(progress * 100f));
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

    /// <summary>Shows the account that will be played. Called when the accounts are loaded.</summary>
    public void ShowSelectServerResult()
    {
        ShowOnly(accountView);
        status.Hide();
        accountLabel.Text = GetServerText();
        // On the first main server, a new player must choose an account before he can start.
        bool mustChooseAccount = IsNewUserOnThisServer() && DataManager.GetMainServer() == 1;
        touchToStart.SetActive(!mustChooseAccount);
    }

    public void OnClick_SelectServer()
    {
        SoundManager.PlayButtonClick();
        ShowOnly(accountListView);
        for (int server = 0; server < TabCount; server++)
            FillAccounts(server);
        accountTabs.SetActiveTab(ServerAccountManager.Instance.GetChosen().server, setActive: true, fireChangedTabEvent: true);
    }

    /// <summary>Whether a list is open from which the player can return to the account that will be played.</summary>
    bool CanCloseList => accountListView.ActiveSelf || mainServerView.ActiveSelf && hasLeftAccount;

    /// <summary>Closes a list without a choice.</summary>
    void CloseList() => ShowOnly(accountView);

    /// <summary>Returns from the list of accounts to the account that will be played, after the player has chosen one.</summary>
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
            accountListHelp.Object.SetActive(tabIndex == 1 && ServerAddress.IsSetByPlayer);    // on the built-in server, beginners can stay
    }

    /// <summary>Called by a touch outside of all lists and buttons. Closes a list, or starts the game.</summary>
    void OnClick_Picture()
    {
        if (CanCloseList)
        {
            SoundManager.PlayButtonClick();
            CloseList();
        }
        else if (accountView.ActiveSelf && touchToStart.ActiveSelf)
        {
            OnClick_TouchToStart();
        }
    }

    [BackKey(eBackKeyOrder.Title)]
    static bool GoBackByKey() =>
        BackKeyAttribute.CloseIfOpen(!GameManager.inited && Instance.CanCloseList, Instance.CloseList)
        || BackKeyAttribute.CloseIfOpen(Instance.CheckBackToMainServer(), Instance.ShowSelectMainServerList);

    /// <param name="shownView">The only view that stays visible, or null for none.</param>
    void ShowOnly(SceneObject? shownView)
    {
        foreach (SceneObject view in (ReadOnlySpan<SceneObject>)[mainServerView, accountView, accountListView, loadingView])
            view.SetActive(view == shownView);
    }

    /// <summary>Fills the list of main servers of a tab.</summary>
    void AddGroupItem(int tabIndex)
    {
        ListPanel list = mainServerList[tabIndex];
        list.Clear();
        foreach (MainServerInfo server in GetServerList(tabIndex))
            MainServerListItem.Build(list.Content, listBounds.Width, server);
        list.Reposition();
    }

    /// <param name="server">0 for the normal server, 1 for the one for beginners.</param>
    void FillAccounts(int server)
    {
        ListPanel list = accountList[server];
        list.Clear();
        foreach (ServerAccountInfo account in ServerAccountManager.Instance.GetSreverAccountList(server))
            ServerAccountItem.Build(list.Content, listBounds.Width, account);
        list.Reposition();
    }

    void ShowLastServer()
    {
        MainServerInfo? lastServer = servers.Find(servers.FindPresentServer(LastMainServer));
        string name = lastServer is null ? Locale.Text("없음") : MainServerListItem.GetText(lastServer);
        lastServerLabel.Text = Phrase.NameAndValue(Locale.Text("최근 접속 서버"), name);
    }

    void OnClick_LastServer()
    {
        int lastServer = servers.FindPresentServer(LastMainServer);
        if (lastServer == -1)
            return;
        SoundManager.PlayButtonClick();
        SetMainServer(lastServer);
    }
}
