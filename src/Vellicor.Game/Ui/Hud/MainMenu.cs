using System.Reflection;

namespace Vellicor.Game;

/// <summary>The bar with tabs at the lower edge of the main screen. It shows the screen of the open tab and hides the others.</summary>
public sealed partial class MainMenu : SingletonComponent<MainMenu>
{
    /// <summary>
    /// The time for which a tab only gets a red dot for urgent things, after the player has left it. Otherwise it would get one after a few battles, because
    /// they earn the gold for one more small purchase.
    /// </summary>
    static readonly TimeSpan timeWithOnlyUrgentMarks = TimeSpan.FromMinutes(30);

    readonly List<TabButton> tabs = [];
    eMainMenu currentMenu = eMainMenu.Max;

    /// <summary>Whether the open tab was opened by a battle away from the ladder, for which it shows the damage meter in place of its own screen.</summary>
    bool wasOpenedByBattle;

    /// <summary>Whether the chat, the equipment or the team's formation covers the battle.</summary>
    public static bool IsBattleCovered =>
        ChatManager.Instance.IsShown() || HeroEquipmentUI.Instance.IsShown() || HeroUI.Instance.IsTeamManagementShown();

    public void Init()
    {
        foreach (TabButton tab in tabs)
            tab.Screen.Init();
    }

    /// <summary>
    /// Whether the player can only use the tab with the heroes. This is the case during special battles such as raids, because this tab then shows the damage
    /// meter.
    /// </summary>
    static bool IsLocked => !GameManager.Instance.IsOnLadder;

    /// <summary>Opens a tab.</summary>
    /// <param name="reload">Whether the tab's screen must build its list again.</param>
    public void ShowMenu(eMainMenu menu, bool reload)
    {
        if (IsLocked)
            menu = eMainMenu.Hero;
        CloseEverythingAboveScreens();
        ChatManager.Instance.ShowOrHide(show: false, tabIndex: -1);
        DeviceManager.Instance.ForgetTabsForBackKey();

        TabButton newTab = tabs[(int)menu];
        bool isOpenAlready = menu == currentMenu;
        bool canScreenStay = isOpenAlready && newTab.Screen.TryStayOpen();
        if (!canScreenStay)
            ChangeTo(newTab, reload);
        MissionManager.Instance.UpdateCurrentMission();
    }

    /// <summary>Called when the back key leads to a tab. If the tab's screen has something open, only that is closed.</summary>
    public void ShowMenuByBackKey(eMainMenu menu, bool reload)
    {
        if (!tabs[(int)menu].Screen.TryGoBack())
            ShowMenu(menu, reload);
    }

    /// <summary>
    /// Hides the arrow that leads new players through the missions, and closes everything that the tabs' screens have opened. The screens themselves stay as
    /// they are.
    /// </summary>
    void CloseEverythingAboveScreens()
    {
        SelectArrow.Instance.Hide();
        foreach (TabButton tab in tabs)
            tab.Screen.HideAll();
    }

    /// <summary>The open tab; <see cref="eMainMenu.Max"/> before the first one has opened.</summary>
    public eMainMenu GetCurrentMenu() => currentMenu;

    /// <summary>Points the arrow that leads new players through the missions at a tab. Does nothing while the tabs are locked.</summary>
    public void ShowArrow(eMainMenu menu)
    {
        if (!IsLocked)
            SelectArrow.Instance.PointTo(tabs[(int)menu].Object);
    }

    /// <summary>Points the arrow at the tab in which a mission is done. If that tab is open, the arrow points at the control that is needed next.</summary>
    public void ShowMissionArrow(eMainMenu menu)
    {
        ShowArrow(menu);
        if (menu == currentMenu)
            tabs[(int)menu].Screen.ShowMissionArrow();
    }

    /// <summary>Updates the screens of all tabs. Called in each step of a battle.</summary>
    public void BattleUpdate()
    {
        foreach (TabButton tab in tabs)
            tab.Screen.BattleUpdate();
    }

    void ChangeTo(TabButton newTab, bool reload)
    {
        TabButton? previousTab = tabs.Find(tab => tab.IsCurrent && tab != newTab);
        if (previousTab is not null && !wasOpenedByBattle)
            previousTab.OnlyUrgentMarksUntil = World.ElapsedTime + timeWithOnlyUrgentMarks;
        wasOpenedByBattle = IsLocked;

        foreach (TabButton tab in tabs)
        {
            tab.Screen.Hide();
            tab.ScreenObject.SetActive(false);
            tab.IsCurrent = tab == newTab;
        }
        currentMenu = (eMainMenu)tabs.IndexOf(newTab);
        newTab.ScreenObject.SetActive(true);
        newTab.Screen.Show(reload);
    }

    protected override void OnFrame()
    {
        foreach (TabButton tab in tabs)
            tab.IsLocked = IsLocked;
    }

    protected override void OnFixedStep()
    {
        // While the player has paused the game, the battle doesn't update the tabs. So they are updated here, because the player can still buy and sell.
        if (GameManager.HasGameBegun && UIManager.Instance.IsPaused())
            BattleUpdate();
    }

    void OnClick_Menu(eMainMenu menu)
    {
        SoundManager.PlayButtonClick();
        if (IsLocked)
        {
            Toast.Show("전투가 끝난 후 이용할 수 있습니다.");
            return;
        }
        TabButton tab = tabs[(int)menu];
        bool wasMarked = tab.IsMarked;
        ShowMenu(menu, reload: false);
        if (wasMarked)
            tab.Screen.ScrollToMark();
    }

    /// <summary>Finds the method that builds the screen of a tab.</summary>
    static MethodInfo FindBuildMethod(eMainMenu menu) =>
        World.Current.Registry.GetMethods<MenuAttribute>().First(registration => registration.Attribute.Menu == menu).Method;
}
