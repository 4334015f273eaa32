/*
 * Controls the equipment window: which hero is selected, and when the window opens, refreshes and
 * closes. Show builds it on first use, pauses the battle, fills the list and picks a hero; SetHero
 * passes that hero to the detail panel, the list and the buttons. Hide ends the pause. The
 * handlers share selectedHero, which is null when no hero was found or the selected one has been
 * deleted.
 */
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>Dresses the heroes. It lies over the battle, which waits meanwhile; the bag below stays open.</summary>
public sealed partial class CharacterInventoryUI : SingletonMono_Destroyable<CharacterInventoryUI>, iMessageBox
{
    /// <summary>
    /// The number of gear sets, each with its own button. OnClick_Delete names the two sets one by
    /// one, so it has to change along with this.
    /// </summary>
    const int Slots = 2;
    bool show;
    UserCharacterInfo? selectedHero;

    static UserData player => DataManager.Instance.userData;

    /// <summary>A swipe beside the list of heroes turns to the next one.</summary>
    public void Init()
    {
        // Removing the handler first keeps it registered just once when Init is called again;
        // otherwise one swipe would turn twice.
        DeviceManager.Instance.wipeEvent -= DeviceManager_wipeEvent;
        DeviceManager.Instance.wipeEvent += DeviceManager_wipeEvent;
    }

    public void ShowOrHide()
    {
        if (HeroForMission is not null)
            SelectArrow.Instance.DoHide();
        if (show)
            Hide();
        else
            Show();
    }

    public bool IsShow() => show;

    [BackKey(eBackKeyOrder.Equipment)]
    static bool HideByBackKey() => BackKeyAttribute.Close(Instance.IsShow(), Instance.Hide);

    public void Hide()
    {
        // A repeated call ends here, so the pause is lifted and the closing animation played only
        // once.
        if (!show)
            return;
        show = false;
        GameManager.Instance.SetPause(ePauseReason.Equipment, pause: false);
        UIManager.Instance.PopupAnimation(window, window, PopupAnimationType.Close);
        DeviceManager.Instance.SetShowFPS();
        InventoryUI.Instance.ShowQuestArrow();
    }

    /// <summary>After items have changed.</summary>
    public void UpdateInfo()
    {
        characterInfoItem.UpdateInfo();
        UpdateButtons();
        characterInventoryList.UpdateInfo();
    }

    public bool CanEquipItem(ItemInfo item) => selectedHero?.CanEquipmentItem(item) == true;

    /// <summary>
    /// Any confirmed SimpleConfirm deletes the selected hero, so a new question of that kind from
    /// this window would have to be told apart here.
    /// </summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType == Kind.AutoEquipItem && result == eMessageBoxResult.Confirm)
            UpdateInfo();
        else if (messageBoxType == Kind.AutoEquipItem)
            InventoryUI.Instance.ShowQuestArrow();
        else if (messageBoxType == Kind.SimpleConfirm && result == eMessageBoxResult.Confirm)
            DeleteHero(selectedHero!);
    }

    /// <summary>Items and teams can change from elsewhere.</summary>
    protected override void OnFixedStep()
    {
        if (show && World.EveryFrames(60))
            UpdateInfo();
    }

    void Show()
    {
        if (window is null)
            BuildWindow();
        GameManager.Instance.SetPause(ePauseReason.Equipment, pause: true);
        show = true;
        Object.SetAsLastChild();    // above the line of tips
        UIManager.Instance.PopupAnimation(window!, window!, PopupAnimationType.Open);
        DeviceManager.Instance.SetShowFPS();
        bool countsLevels = DataManager.GetServerGroup() is 3 or 4;
        title.Object.SetActive(!countsLevels);
        itemLevelContainer.SetActive(countsLevels);
        // Has to come before SetHero, which looks for the hero's portrait in the list and may
        // scroll to it. Filling the list later would reset that view.
        characterInventoryList.Show();
        // The mission's hero goes first, then one whose gear is due, then the first available one
        // in the list. If none is found, null leaves nobody selected.
        SetHero(HeroForMission ?? Heroes.Find(hero => hero.IsGearDue) ?? characterInventoryList.FirstAvailableHero);
        CallAfter(0.5f, InventoryUI.Instance.ShowQuestArrow);
    }

    /// <summary>
    /// Null only clears the selection; the panel, the list and the buttons keep their last state.
    /// </summary>
    internal void SetHero(UserCharacterInfo? hero)
    {
        selectedHero = hero;
        if (hero is null)
            return;
        characterInfoItem.SetHero(hero, showItemDetailInfo: true, eUserInfoType.Normal);
        characterInventoryList.SetSelectHero(hero);
        UpdateButtons();
    }

    void UpdateButtons()
    {
        if (selectedHero is not { } hero)
            return;
        autoEquip.IsEnabled = Advisor.Instance.GetBetterGear(hero).Count > 0;
        unequip.IsEnabled = Array.Exists(hero.GetCharacterItemList(), item => item is not null);
        // Worn gear doesn't disable the button; OnClick_Delete checks for it and explains.
        deleteButton.IsEnabled = !player.userCharacterData.IsAllocatedHero(hero);
        prev.IsEnabled = Neighbour(-1) is not null;
        next.IsEnabled = Neighbour(1) is not null;
        for (int i = 0; i < Slots; i++)
            slotFrame[i].IsChosen = i == hero.GetActiveSlotIndex();
        currentReinforceLevel.Caption!.Text = Phrase.Level(player.GetReinforceLevel(hero));
        totalReinforceLevel.Caption!.Text = Phrase.Level(player.GetTotalReinforceLevel());
    }

    /// <summary>Those who are away on the islands are left out.</summary>
    static List<UserCharacterInfo> Heroes =>
        player.userCharacterData.GetAllPurchasedCharacterListForCharacterInventory(sort: true, player.IsParticipantIslandNow());

    /// <summary>Whose gear the present mission is about; null for nobody's.</summary>
    internal static UserCharacterInfo? HeroForMission => MissionManager.Instance.GetCurrentMissionID() switch
    {
        eMissionID.AutoEquipItem => Heroes.Find(hero => Advisor.Instance.GetBetterGear(hero).Count > 0),
        eMissionID.ItemReinforce => Heroes.FindAll(hero => hero.EasiestItemToReinforce is not null).MinBy(hero => hero.EasiestItemToReinforce!.itemQuality),
        _ => null,
    };

    /// <summary>What that mission asks to touch here.</summary>
    internal SceneObject? ControlForMission => MissionManager.Instance.GetCurrentMissionID() == eMissionID.ItemReinforce
        ? characterInfoItem.FindItemSlot(selectedHero?.EasiestItemToReinforce) : autoEquip.IsEnabled ? autoEquip.Object : null;

    /// <summary>The hero before or after the shown one.</summary>
    UserCharacterInfo? Neighbour(int way)
    {
        List<UserCharacterInfo> heroes = Heroes;
        // Heroes can leave out islanders that the list shows, so place may be -1. Without the
        // check, way 1 would then lead to index 0, the first hero. At the ends, as with 0 - 1 =
        // -1, ElementAtOrDefault gives null.
        int place = heroes.IndexOf(selectedHero!);
        return place < 0 ? null : heroes.ElementAtOrDefault(place + way);
    }

    void Turn(int way)
    {
        // The answer to an open message box applies to selectedHero, so the hero mustn't change
        // while one is open.
        if (!MessageBoxManager.Instance.IsActiveMessageBox() && Neighbour(way) is { } hero)
            SetHero(hero);
    }

    void DeviceManager_wipeEvent(eSwipeDirection direction)
    {
        // The event can also arrive while the window is closed. Checking show first protects the
        // next step too, as the list is null until the window is built.
        if (!show || !GameManager.inited || InventoryUI.Instance.IsShowDetailItemInfo())
            return;
        if (characterInventoryList.Object.GetCanvasBounds().Contains(World.Pointer.Position))
            return;
        if (direction == eSwipeDirection.Right)
            Turn(1);
        else if (direction == eSwipeDirection.Left)
            Turn(-1);
    }

    /// <summary>
    /// Expects a hero without gear, which OnClick_Delete checked before asking. The selection is
    /// cleared so that the window's callbacks no longer use this hero; the next Show picks another.
    /// </summary>
    void DeleteHero(UserCharacterInfo hero)
    {
        hero.purchased = false;
        hero.allPosition = hero.stagePosition = hero.pvpPosition = hero.islandPosition = eUnitPosition.None;
        hero.ResetLevel();
        selectedHero = null;
        Hide();
        HeroInfoUI.Instance.UpdateHeroList();
    }
}
