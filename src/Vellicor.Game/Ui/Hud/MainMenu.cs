using System.Reflection;

namespace Vellicor.Game;

/// <summary>The bar of tabs at the foot of the screen. It shows the screen of one tab and hides the others.</summary>
public sealed partial class MainMenu : SingletonMono_Destroyable<MainMenu>
{
    /// <summary>
    /// Each battle brings gold for a little more. Whoever has left nothing to do in a tab isn't called back for that, but for several.
    /// </summary>
    static readonly TimeSpan UnmarkedTime = TimeSpan.FromMinutes(15);

    readonly List<TabButton> tabs = [];
    eMainManu currentMenu = eMainManu.Max;

    /// <summary>A page lies over the battle: neither coins nor touches pass.</summary>
    public static bool HidesBattle =>
        ChatManager.Instance.IsShow() || CharacterInventoryUI.Instance.IsShow() || HeroUI.Instance.IsShowTeamManagementUI();

    public void Init()
    {
        foreach (TabButton tab in tabs)
            tab.Screen.Init();
    }

    /// <summary>A battle other than the ladder's keeps the player with its damage meter, in the hero tab.</summary>
    static bool IsLocked => !GameManager.Instance.IsOnLadder;

    public void ShowMenu(eMainManu menu, bool reload)
    {
        if (IsLocked)
            menu = eMainManu.Hero;
        HideAllMenu();
        ChatManager.Instance.SetShow(show: false, -1);
        DeviceManager.Instance.ClearBackMenuQueue();
        TabButton chosen = tabs[(int)menu];
        if (menu != currentMenu || !chosen.Screen.OnTouchedAgain())
            ChangeTo(chosen, reload);
        MissionManager.Instance.UpdateInfo();
    }

    public void ShowMenuByBackKey(eMainManu menu, bool reload)
    {
        if (!tabs[(int)menu].Screen.TryGoBack())
            ShowMenu(menu, reload);
    }

    /// <summary>Hides what lies over the tabs: the pointing arrow, and what their screens have opened.</summary>
    public void HideAllMenu()
    {
        SelectArrow.Instance.DoHide();
        foreach (TabButton tab in tabs)
            tab.Screen.HideAll();
    }

    /// <summary>Max until a tab was shown.</summary>
    public eMainManu GetCurrentMenu() => currentMenu;

    /// <summary>Points at a tab, unless it is locked.</summary>
    public void ShowArrow(eMainManu menu)
    {
        if (!IsLocked)
            SelectArrow.Instance.DoShow(tabs[(int)menu].Object);
    }

    /// <summary>Points at the way to a mission: at its tab, or at the next control when the tab is open already.</summary>
    public void ShowQuestArrow(eMainManu menu)
    {
        ShowArrow(menu);
        if (menu == currentMenu)
            tabs[(int)menu].Screen.ShowQuestArrow();
    }

    /// <summary>On each step of a battle, and of the player's pause.</summary>
    public void BattleUpdate()
    {
        foreach (TabButton tab in tabs)
            tab.Screen.BattleUpdate();
    }

    void ChangeTo(TabButton chosen, bool reload)
    {
        if (tabs.Find(tab => tab.IsCurrent && tab != chosen) is { } left && !left.Screen.HasMark())
            left.UnmarkedUntil = World.ElapsedTime + UnmarkedTime;
        foreach (TabButton tab in tabs)
        {
            tab.Screen.Hide();
            tab.Content.SetActive(false);
            tab.IsCurrent = tab == chosen;
        }
        currentMenu = (eMainManu)tabs.IndexOf(chosen);
        chosen.Content.SetActive(true);
        chosen.Screen.Show(reload);
    }

    protected override void OnFrame()
    {
        foreach (TabButton tab in tabs)
            tab.IsLocked = IsLocked;
    }

    protected override void OnFixedStep()
    {
        if (GameManager.inited && UIManager.Instance.IsPause())
            BattleUpdate();    // the player has time to buy and to sell
    }

    void OnClick_Menu(eMainManu menu)
    {
        SoundManager.PlayButtonClick();
        if (IsLocked)
        {
            Toast.Show("전투가 끝난 후 이용할 수 있습니다.");
            return;
        }
        bool isCalled = tabs[(int)menu].IsMarked && MissionManager.Instance.CompletedAllMission();    // beginners follow the arrow
        ShowMenu(menu, reload: false);
        if (isCalled)
            tabs[(int)menu].Screen.ScrollToMark();
    }

    static MethodInfo ScreenOf(eMainManu menu) => World.Current.Registry.GetMethods<MenuAttribute>().First(screen => screen.Attribute.Menu == menu).Method;
}
