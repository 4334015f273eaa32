namespace Vellicor.Game;

/// <summary>
/// The equipment window: shows what a hero wears, and puts items on and takes them off. It covers the battle, which is paused meanwhile. The bag below it
/// stays open, so that the player can choose items there.
/// </summary>
public sealed partial class HeroEquipmentUI : SingletonComponent<HeroEquipmentUI>, iWindowListener
{
    /// <summary>How many sets of equipment each hero has. Only one of them is worn.</summary>
    const int EquipmentSetCount = 2;

    /// <summary>Gear counts as much stronger if it has more than this many times the battle power.</summary>
    const int MuchStrongerGearRatio = 2;

    /// <summary>The window updates every 60 frames, because items and teams can also change elsewhere.</summary>
    const int UpdateInterval = 60;

    /// <summary>The kind of window that asks whether to delete the shown hero.</summary>
    const eWindowType DeletionQuestion = eWindowType.SimpleConfirm;

    /// <summary>Directions in the list of heroes.</summary>
    const int Previous = -1, Next = 1;

    bool isShown;

    /// <summary>The hero whose equipment is shown. Null while the window is closed, and if no hero is available.</summary>
    Hero? selectedHero;

    static UserData Player => DataManager.Instance.userData;

    /// <summary>
    /// The owned heroes whose gear can be changed now. While a season on the islands is running, the heroes of the islands' team are left out.
    /// </summary>
    static List<Hero> AvailableHeroes =>
        Player.heroData.GetAllPurchasedHeroListForEquipment(sort: true, Player.IsParticipantIslandNow());

    /// <summary>Called when the game starts. From then on, a swipe shows the previous or next hero.</summary>
    public void Init()
    {
        DeviceManager.Instance.Swiped -= ShowNeighbourAfterSwipe;
        DeviceManager.Instance.Swiped += ShowNeighbourAfterSwipe;
    }

    public void ShowOrHide()
    {
        bool hasHeroForMission = HeroToEquipOrReinforceForMission is not null;
        if (hasHeroForMission)
            SelectArrow.Instance.Hide();

        if (isShown)
            Hide();
        else
            Show();
    }

    public bool IsShown() => isShown;

    [BackKey(eBackKeyOrder.Equipment)]
    static bool HideByBackKey() => BackKeyAttribute.CloseIfOpen(Instance.IsShown(), Instance.Hide);

    public void Hide()
    {
        if (!isShown)
            return;
        isShown = false;
        SetHero(null);
        GameManager.Instance.SetPause(ePauseReason.Equipment, pause: false);
        UIManager.Instance.PlayPopupAnimation(window, animatedObject: window, PopupAnimationType.Close);
        UpdateFrameCounterBehindWindow();
        InventoryUI.Instance.ShowMissionArrow();
    }

    /// <summary>Called when items or teams may have changed.</summary>
    public void UpdateWindow()
    {
        gearPanel.UpdateItemsAndStats();
        UpdateButtons();
        heroList.UpdatePortraits();
    }

    public bool CanEquipItem(ItemInfo item) => selectedHero?.CanWear(item) == true;

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        bool isConfirmed = result == eWindowResult.Confirm;
        if (windowType == eWindowType.AutoEquipItem)
        {
            if (isConfirmed)
                UpdateWindow();
            else
                InventoryUI.Instance.ShowMissionArrow();
        }
        else if (windowType == DeletionQuestion && isConfirmed)
            DeleteHero(selectedHero!);
    }

    protected override void OnFixedStep()
    {
        if (isShown && World.EveryFrames(UpdateInterval))
            UpdateWindow();
    }

    void Show()
    {
        if (window is null)
            BuildWindow();
        GameManager.Instance.SetPause(ePauseReason.Equipment, pause: true);
        isShown = true;
        Object.SetAsLastChild();    // Otherwise the line of tips would cover the window.
        UIManager.Instance.PlayPopupAnimation(window!, animatedObject: window!, PopupAnimationType.Open);
        UpdateFrameCounterBehindWindow();

        ShowTitleOrLevels();
        heroList.Show();
        Hero? heroToShow = HeroToEquipOrReinforceForMission
            ?? AvailableHeroes.Find(hero => hero.IsGearDue)
            ?? heroList.FirstAvailableHero;
        SetHero(heroToShow);
        CallAfter(Util.MissionArrowDelay, InventoryUI.Instance.ShowMissionArrow);
    }

    /// <summary>Called when the window has opened or closed. Hides the frame counter while the window is open, because it covers the counter's place.</summary>
    static void UpdateFrameCounterBehindWindow() => DeviceManager.Instance.ShowOrHideFrameCounter();

    /// <summary>
    /// Shows the window's title or, on the main servers 11 to 20, two buttons in its place. One shows the total reinforce level of the hero's items, the other
    /// that of the whole party's items. Only items of quality S count.
    /// </summary>
    void ShowTitleOrLevels()
    {
        bool showsLevels = UserData.IsReinforceLimitShownEverywhere;
        titleLabel.Object.SetActive(!showsLevels);
        levelButtonContainer.SetActive(showsLevels);
    }

    internal void SetHero(Hero? hero)
    {
        if (hero != selectedHero)
            LeaveHero();
        selectedHero = hero;
        if (hero is null)
            return;
        gearPanel.SetHero(hero, canChangeGear: true, eUserInfoType.Normal);
        heroList.SelectHero(hero);
        UpdateButtons();
    }

    /// <summary>
    /// Called when the player has finished with the shown hero. If the other set of a hero in the party contains much stronger gear than the worn one, a toast
    /// says so.
    /// </summary>
    void LeaveHero()
    {
        if (selectedHero is null)
            return;
        selectedHero.StopViewingEmptySet();

        int wornSet = selectedHero.GetActiveSlotIndex();
        int otherSet = EquipmentSetCount - 1 - wornSet;
        bool hasForgottenGear = selectedHero.GetPowerOfSet(otherSet) > MuchStrongerGearRatio * selectedHero.GetPowerOfSet(wornSet);
        if (hasForgottenGear && selectedHero.IsInParty)
            Toast.Show("{0}: {1}번 장비 슬롯의 장비가 훨씬 강합니다.", selectedHero.GetHeroName(), otherSet + 1);
    }

    void UpdateButtons()
    {
        if (selectedHero is null)
            return;
        autoEquipButton.IsEnabled = Advisor.Instance.GetBetterGear(selectedHero).Count > 0;
        unequipButton.IsEnabled = Array.Exists(selectedHero.GetWornItems(), item => item is not null);
        deleteButton.IsEnabled = !Player.heroData.IsAllocatedHero(selectedHero);
        previousHeroButton.IsEnabled = GetNeighbour(Previous) is not null;
        nextHeroButton.IsEnabled = GetNeighbour(Next) is not null;

        for (int i = 0; i < EquipmentSetCount; i++)
            equipmentSetButtons[i].IsChosen = i == selectedHero.GetActiveSlotIndex();

        heroLevelButton.Caption!.Text = Phrase.Level(Player.GetReinforceLevel(selectedHero));
        teamLevelButton.Caption!.Text = Phrase.Level(Player.GetTotalReinforceLevel());
    }

    /// <summary>
    /// The hero with whom the player can do the current mission. For the mission to put on better gear, this is the first hero for whom the bag contains better
    /// gear. For the mission to reinforce an item, it is a hero who wears an item that can be reinforced, preferably one of low quality. Null if there is no
    /// such hero, and during all other missions.
    /// </summary>
    internal static Hero? HeroToEquipOrReinforceForMission => MissionManager.Instance.GetCurrentMissionID() switch
    {
        eMissionID.AutoEquipItem => AvailableHeroes.Find(hero => Advisor.Instance.GetBetterGear(hero).Count > 0),
        eMissionID.ItemReinforce => AvailableHeroes
            .FindAll(hero => hero.EasiestItemToReinforce is not null)
            .MinBy(hero => hero.EasiestItemToReinforce!.itemQuality),
        _ => null,
    };

    /// <summary>
    /// The control of this window that the player should touch for the current mission. During the mission to reinforce an item, this is a worn item that can
    /// be reinforced, otherwise the button that puts on better gear. Null if there is no such item or gear.
    /// </summary>
    internal SceneObject? ControlForMission
    {
        get
        {
            if (MissionManager.Instance.GetCurrentMissionID() == eMissionID.ItemReinforce)
                return gearPanel.FindItemSlot(selectedHero?.EasiestItemToReinforce);
            return autoEquipButton.IsEnabled ? autoEquipButton.Object : null;
        }
    }

    /// <summary>The hero before or after the shown one, or null at the end of the list.</summary>
    /// <param name="direction"><see cref="Previous"/> or <see cref="Next"/>.</param>
    Hero? GetNeighbour(int direction)
    {
        List<Hero> heroes = AvailableHeroes;
        int index = heroes.IndexOf(selectedHero!);
        return index < 0 ? null : heroes.ElementAtOrDefault(index + direction);
    }

    /// <summary>Shows the previous or next hero, unless a window is open over this one.</summary>
    void ShowNeighbour(int direction)
    {
        if (WindowManager.Instance.IsAnyWindowOpen())
            return;
        Hero? neighbour = GetNeighbour(direction);
        if (neighbour is not null)
            SetHero(neighbour);
    }

    void ShowNeighbourAfterSwipe(eSwipeDirection direction)
    {
        if (!isShown || !GameManager.HasGameBegun || ItemDetails.Instance.IsShown())
            return;

        bool isSwipeOnList = heroList.Object.GetCanvasBounds().Contains(World.Pointer.Position);
        if (isSwipeOnList)
            return;

        if (direction == eSwipeDirection.Right)
            ShowNeighbour(Next);
        else if (direction == eSwipeDirection.Left)
            ShowNeighbour(Previous);
    }

    /// <summary>Takes a hero away from the player. If he buys the hero again, the hero has level 1, but still the same grade and reinforce level.</summary>
    void DeleteHero(Hero hero)
    {
        hero.purchased = false;
        hero.allPosition = eUnitPosition.None;
        hero.stagePosition = eUnitPosition.None;
        hero.pvpPosition = eUnitPosition.None;
        hero.islandPosition = eUnitPosition.None;
        hero.ResetLevel();
        Hide();
        HeroInfoUI.Instance.UpdateHeroList();
    }
}
