using static Vellicor.Protocol.eAssetType;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>
/// The battle menu: a tab for each kind of battle away from the ladder, and above it the tickets that they cost. The tabs add
/// themselves, see <see cref="BattleMenuAttribute"/>.
/// </summary>
public sealed partial class PvPUI : SingletonMono_Destroyable<PvPUI>, iMenu, iMessageBox, iTabControl
{
    const string TabKey = "PvPTabIndex";

    readonly (SceneObject Page, iBattleMenu Menu)[] pages = new (SceneObject, iBattleMenu)[captions.Length];
    ePvPMenu current;

    iBattleMenu Current => pages[(int)current].Menu;

    public void Show(bool reload)
    {
        int stored = World.Settings.GetInt(Util.GetServerKey() + TabKey);
        ShowTab((ePvPMenu)Math.Clamp(stored, 0, pages.Length - 1));
    }

    public void Hide() { }

    /// <summary>Shows a tab, or the dungeons when it can't be entered.</summary>
    public void ShowTab(ePvPMenu tab)
    {
        RefreshTabs();
        tabs.SetActiveTab((int)(CanOpen(tab) ? tab : ePvPMenu.Dungeon), setActive: true, fireChangedTabEvent: true);
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        current = (ePvPMenu)tabIndex;
        World.Settings.SetInt(Util.GetServerKey() + TabKey, tabIndex);
        for (int i = 0; i < pages.Length; i++)
            pages[i].Page.SetActive(i == tabIndex);
        toolBox.SetActive(!Current.HasTools);
        ShowLevels(show: false);
        AssetUI.Instance.ClearAddedAsset();
        Current.Show();
        UpdateTicketInfo();
        ShowQuestArrow();
    }

    /// <summary>The levels of a dungeon or of a raid take the place of the tabs until they are closed.</summary>
    public void ShowSelectDungeonLevel(DungeonInfo dungeon)
    {
        DeviceManager.Instance.AddBackMenuQueue(eMainManu.PvP);
        ShowLevels(show: true);
        selectDungeonLevel.Show(dungeon);
    }

    public bool TryGoBack() => BackKeyAttribute.Close(selectDungeonLevel.Object.ActiveSelf, () =>
    {
        ShowLevels(show: false);
        ShowQuestArrow();
    });

    public void HideAll() => ShowLevels(show: false);

    public void BattleUpdate()
    {
        if (!Object.IsActive)
            return;
        Current.BattleUpdate();
        if (!World.EveryFrames(20) || selectDungeonLevel.Object.ActiveSelf)
            return;
        UpdateTicketInfo();
        RefreshTabs();
        if (!CanOpen(current))
            ShowTab(ePvPMenu.Dungeon);    // the player has left the guild, or was sent away
    }

    /// <summary>On another tab than the mission's the arrow points at the right one.</summary>
    public void ShowQuestArrow()
    {
        if (MissionPlace.Get(MissionManager.Instance.GetCurrentMissionID()).PvPMenu is not { } wanted)
            return;
        if (selectDungeonLevel.Object.ActiveSelf)
            selectDungeonLevel.ShowQuestArrow();
        else if (wanted == current)
            Current.ShowQuestArrow();
        else
            SelectArrow.Instance.DoShow(tabs.GetTab((int)wanted));
    }

    public bool HasMark() => Array.Exists(pages, page => page.Menu.HasMark);

    /// <summary>No more of them can be held, so the next ones are lost. Beginners are led here by the missions.</summary>
    internal static bool ShouldUse(eAssetType ticket) => Save.IsTicketFull(ticket) && MissionManager.Instance.CompletedAllMission();

    void ShowLevels(bool show)
    {
        selectDungeonLevel.Object.SetActive(show);
        top.SetActive(!show);
        pages[(int)current].Page.SetActive(!show);
    }

    void RefreshTabs()
    {
        for (int i = 0; i < pages.Length; i++)
            tabs.SetEnabled(i, CanOpen((ePvPMenu)i));
    }

    bool CanOpen(ePvPMenu tab) => pages[(int)tab].Menu.IsOpen;

    bool CanEnter(int tab)
    {
        bool can = CanOpen((ePvPMenu)tab);
        if (!can)
            Toast.Show("길드에 먼저 가입하세요.");
        return can;
    }

    void Open(Kind window)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, window);
    }

    void OpenOnline(Kind window)
    {
        if (ServerAddress.IsReachable(DataManager.URL))
            Open(window);
        else
            Toast.Show(eToastMessage.NeedToConnect);
    }
}
