namespace Vellicor.Game;

/// <summary>Switches between the views of the title screen and fills their lists.</summary>
public sealed partial class StartManager
{
    /// <summary>
    /// The title screen has two rows of tabs: one above the main servers, and one above the accounts. These numbers tell <see cref="OnChangedTab"/> in which
    /// row a tab was opened.
    /// </summary>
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

    public void ShowMainServers()
    {
        const int tabOfNewServers = 0, tabOfOldServers = 1;
        ShowOnly(mainServerView);
        hasGoneBackToServers = false;
        status.Hide();
        for (int tab = 0; tab < TabCount; tab++)
            FillMainServers(tab);

        bool hasNewServers = GetServerList(tabOfNewServers).Count > 0;
        mainServerTabs.OpenTab(hasNewServers ? tabOfNewServers : tabOfOldServers);
        ShowLastServer();
    }

    /// <summary>Shows the account that will be played. Called when the accounts are loaded.</summary>
    public void ShowAccountToPlay()
    {
        ShowOnly(accountView);
        status.Hide();
        accountLabel.Text = GetAccountText();
        // On the first main server, a new player must choose an account before the start. On all others, an account is already chosen.
        bool mustChooseAccount = DataManager.IsFirstMainServer && IsNewUserOnThisServer();
        startPrompt.SetActive(!mustChooseAccount);
    }

    /// <summary>Shows the list of accounts instead of the chosen one.</summary>
    public void OnClick_AccountRow()
    {
        SoundManager.PlayButtonClick();
        ShowOnly(accountListView);
        for (int server = 0; server < TabCount; server++)
            FillAccounts(server);
        accountTabs.OpenTab(ServerAccountManager.Instance.GetAccountToPlay().server);
    }

    /// <summary>
    /// Whether a list of accounts or main servers is open that the player can close without choosing anything. He then keeps the account that was chosen
    /// before.
    /// </summary>
    bool CanCloseList => accountListView.ActiveSelf || mainServerView.ActiveSelf && hasGoneBackToServers;

    /// <summary>Closes the open list and keeps the account that was chosen before.</summary>
    void CloseList() => ShowOnly(accountView);

    /// <summary>Called when the player has chosen an account from the list. Shows this account instead of the list.</summary>
    public void ShowChosenAccount()
    {
        ShowOnly(accountView);
        accountLabel.Text = GetAccountText();
        startPrompt.SetActive(true);
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        ListPanel[] lists = tabControlIndex == MainServerTabs ? mainServerLists : accountLists;
        for (int tab = 0; tab < TabCount; tab++)
            lists[tab].Object.SetActive(tab == tabIndex);
        if (tabControlIndex == AccountTabs)
            ShowTimeLimitOfBeginners(isTabOfBeginners: tabIndex == ServerAccountInfo.BeginnersServer);
    }

    /// <summary>Shows below the accounts of beginners that they move to the normal server after some days. The built-in server doesn't move them.</summary>
    void ShowTimeLimitOfBeginners(bool isTabOfBeginners)
    {
        bool isBuiltInServer = !ServerAddress.IsSetByPlayer;
        timeLimitLabel.Object.SetActive(isTabOfBeginners && !isBuiltInServer);
    }

    /// <summary>Called by a touch outside of all lists and buttons. Closes a list, or starts the game.</summary>
    void OnClick_Picture()
    {
        bool canStart = accountView.ActiveSelf && startPrompt.ActiveSelf;
        if (CanCloseList)
        {
            SoundManager.PlayButtonClick();
            CloseList();
        }
        else if (canStart)
        {
            OnClick_TouchToStart();
        }
    }

    [BackKey(eBackKeyOrder.Title)]
    static bool GoBackByKey() =>
        BackKeyAttribute.CloseIfOpen(!GameManager.HasGameBegun && Instance.CanCloseList, Instance.CloseList)
        || BackKeyAttribute.CloseIfOpen(Instance.CanGoBackToMainServers(), Instance.ShowMainServers);

    void HideAllViews() => ShowOnly(shownView: null);

    /// <param name="shownView">The only view that stays visible, or null for none.</param>
    void ShowOnly(SceneObject? shownView)
    {
        foreach (SceneObject view in (ReadOnlySpan<SceneObject>)[mainServerView, accountView, accountListView, loadingView])
            view.SetActive(view == shownView);
    }

    void FillMainServers(int tabIndex)
    {
        ListPanel list = mainServerLists[tabIndex];
        list.Clear();
        foreach (MainServerInfo server in GetServerList(tabIndex))
            MainServerRow.Build(list.Content, listBounds.Width, server);
        list.Reposition();
    }

    /// <param name="server">0 for the normal server, 1 for the beginners' server.</param>
    void FillAccounts(int server)
    {
        ListPanel list = accountLists[server];
        list.Clear();
        foreach (ServerAccountInfo account in ServerAccountManager.Instance.GetServerAccountList(server))
            ServerAccountRow.Build(list.Content, listBounds.Width, account);
        list.Reposition();
    }

    void ShowLastServer()
    {
        MainServerInfo? lastServer = serverList.Find(serverList.FindServerAfterMove(LastPlayedServer));
        string name = lastServer is null ? Locale.Text("없음") : MainServerRow.GetText(lastServer);
        lastServerLabel.Text = Phrase.NameAndValue(Locale.Text("최근 접속 서버"), name);
    }

    void OnClick_LastServer()
    {
        int lastServer = serverList.FindServerAfterMove(LastPlayedServer);
        if (lastServer == NoMainServer)
            return;
        SoundManager.PlayButtonClick();
        ConnectToMainServer(lastServer);
    }
}
