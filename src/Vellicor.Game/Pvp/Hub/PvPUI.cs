namespace Vellicor.Game;

/// <summary>
/// The battle menu. It has a tab for dungeons, one for matches against other players, one for raids and one for guild battles, and shows the tickets that a
/// battle costs. The content of each tab is registered with a <see cref="BattleMenuAttribute"/>.
/// </summary>
public sealed partial class PvPUI : SingletonComponent<PvPUI>, iMenu, iWindowListener, iTabControl
{
    /// <summary>The end of the name of the setting that stores which tab was open last.</summary>
    const string TabKey = "PvPTabIndex";

    readonly (SceneObject Content, iBattleMenu Menu)[] tabContents = new (SceneObject, iBattleMenu)[captions.Length];
    ePvPMenu currentTab;

    /// <summary>How many tickets of each kind the player had when he left this screen. Empty until then.</summary>
    readonly Dictionary<eAssetType, long> leftTickets = [];

    /// <summary>Whether the list of levels of a dungeon or a raid is open. It hides the tabs.</summary>
    bool AreLevelsShown => selectDungeonLevel.Object.ActiveSelf;

    iBattleMenu CurrentMenu => tabContents[(int)currentTab].Menu;

    public void Show(bool reload)
    {
        int lastTab = World.Settings.GetInt(Util.GetServerKey() + TabKey);
        ShowTab((ePvPMenu)Math.Clamp(lastTab, 0, tabContents.Length - 1));
    }

    public void Hide()
    {
        bool wasOpen = Object.IsActive;
        if (!wasOpen)
            return;
        foreach (eAssetType ticket in (ReadOnlySpan<eAssetType>)[eAssetType.PvPTicket, eAssetType.DungeonTicket])
            leftTickets[ticket] = DataManager.Instance.GetAssetAmount(ticket);
    }

    /// <summary>Opens a tab. When the player can't enter it, the tab with the dungeons opens instead.</summary>
    public void ShowTab(ePvPMenu tab)
    {
        UpdateTabs();
        ePvPMenu tabToOpen = CanOpen(tab) ? tab : ePvPMenu.Dungeon;
        tabs.OpenTab((int)tabToOpen);
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        currentTab = (ePvPMenu)tabIndex;
        World.Settings.SetInt(Util.GetServerKey() + TabKey, tabIndex);
        for (int i = 0; i < tabContents.Length; i++)
            tabContents[i].Content.SetActive(i == tabIndex);
        toolContainer.SetActive(!CurrentMenu.HasOwnTools);
        ShowLevels(show: false);
        AssetUI.Instance.RemoveAddedCounters();
        CurrentMenu.Show();
        UpdateTicketCounter();
        ShowMissionArrow();
    }

    /// <summary>Shows the levels of a dungeon or of a raid. They hide the tabs until they are closed.</summary>
    public void ShowSelectDungeonLevel(DungeonInfo dungeon)
    {
        DeviceManager.Instance.LetBackKeyReturnTo(eMainMenu.PvP);
        ShowLevels(show: true);
        selectDungeonLevel.Show(dungeon);
    }

    /// <summary>Closes the list of a dungeon's levels if it is open, and returns whether it was open.</summary>
    public bool TryGoBack() => BackKeyAttribute.CloseIfOpen(AreLevelsShown, () =>
    {
        ShowLevels(show: false);
        ShowMissionArrow();
    });

    public void HideAll() => ShowLevels(show: false);

    public void BattleUpdate()
    {
        if (!Object.IsActive)
            return;
        CurrentMenu.BattleUpdate();
        const int framesBetweenUpdates = 20;
        if (!World.EveryFrames(framesBetweenUpdates) || AreLevelsShown)
            return;
        UpdateTicketCounter();
        UpdateTabs();
        // A player who has left the guild, or was expelled from it, can't stay in the tab with the guild battles.
        bool canStayInTab = CanOpen(currentTab);
        if (!canStayInTab)
            ShowTab(ePvPMenu.Dungeon);
    }

    /// <summary>Points the arrow at what the current mission needs. If that is in another tab, the arrow points at that tab.</summary>
    public void ShowMissionArrow()
    {
        ePvPMenu? missionTab = MissionPlace.Get(MissionManager.Instance.GetCurrentMissionID()).PvPMenu;
        if (missionTab is null)
            return;
        if (AreLevelsShown)
            selectDungeonLevel.ShowMissionArrow();
        else if (missionTab == currentTab)
            CurrentMenu.ShowMissionArrow();
        else
            SelectArrow.Instance.PointTo(tabs.GetTabObject((int)missionTab));
    }

    public bool HasMark() => Array.Exists(tabContents, content => IsTabDue(content.Menu));

    /// <summary>Whether a tab of this screen should call the player: something useful can be done there, and he hasn't decided against it before.</summary>
    bool IsTabDue(iBattleMenu menu) => menu.HasMark && !HasPlayerLeftTickets(menu.Ticket);

    /// <summary>
    /// Whether the player has already left this screen with exactly these tickets. Then they don't call again: a gift can bring so many of them that they would
    /// go on for days.
    /// </summary>
    bool HasPlayerLeftTickets(eAssetType? ticket) =>
        ticket is not null && leftTickets.TryGetValue(ticket.Value, out long count) && count == DataManager.Instance.GetAssetAmount(ticket.Value);

    /// <summary>
    /// Whether a red dot should remind the player to use a ticket, because no new ones come while the player has the highest possible number. Beginners get no
    /// such dot: the missions lead them to their battles.
    /// </summary>
    internal static bool ShouldUseTicket(eAssetType ticket) => Save.IsTicketFull(ticket) && MissionManager.Instance.AreAllMissionsDone();

    void ShowLevels(bool show)
    {
        selectDungeonLevel.Object.SetActive(show);
        tabsAndTools.SetActive(!show);
        tabContents[(int)currentTab].Content.SetActive(!show);
    }

    /// <summary>Disables the tabs that the player can't enter.</summary>
    void UpdateTabs()
    {
        for (int i = 0; i < tabContents.Length; i++)
            tabs.SetEnabled(i, CanOpen((ePvPMenu)i));
    }

    bool CanOpen(ePvPMenu tab) => tabContents[(int)tab].Menu.CanBeOpened;

    bool RequireCanOpen(int tab)
    {
        if (CanOpen((ePvPMenu)tab))
            return true;
        // This toast asks the player to join a guild. Only the tab with the guild battles can be disabled, so no other reason is possible.
        Toast.Show("길드에 먼저 가입하세요.");
        return false;
    }

    void OpenWindow(eWindowType window)
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, window);
    }

    /// <summary>Opens a window that shows data from the server.</summary>
    void OpenOnlineWindow(eWindowType window)
    {
        if (ServerAddress.IsReachable(DataManager.URL))
            OpenWindow(window);
        else
            Toast.Show(eToastMessage.NeedToConnect);
    }
}
