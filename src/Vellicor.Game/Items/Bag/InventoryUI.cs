namespace Vellicor.Game;

/// <summary>The bag's screen: the runes, the items, and buttons for everything that can be done with items.</summary>
public sealed partial class InventoryUI : SingletonComponent<InventoryUI>, iMenu, iWindowListener
{
    /// <summary>Frames between two checks whether the arrow of the current mission has to point at another control.</summary>
    const int ArrowCheckInterval = 30;

    /// <summary>The value of <see cref="InventoryManager.Version"/> when the items were shown last. The bag has changed if it is different now.</summary>
    int shownVersion = -1;

    /// <summary>
    /// The item to which the mission's arrow has scrolled the grid. The grid isn't scrolled to the same item again, so that the player can scroll away.
    /// </summary>
    ItemInfo? scrolledToItem;

    static List<Hero> Party => DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse);

    static bool ShouldEquipHeroes => Party.Exists(hero => hero.IsGearDue);

    /// <summary>
    /// Whether the player should buy another row of slots: the bag is full, dismantling frees too few slots, and he can easily pay for the row.
    /// </summary>
    static bool ShouldExpand
    {
        get
        {
            InventoryManager bag = InventoryManager.Instance;
            return bag.IsFull() && bag.IsExpansionCheap && !bag.IsClearingDue;
        }
    }

    /// <summary>The price in jewels of the next row of slots.</summary>
    static int RowPrice => DataManager.Instance.userData.GetAmountForExpandInventorySlot();

    /// <summary>
    /// The control at which the arrow points when the player should change the heroes' equipment: the button that opens the window for this, or a control in
    /// that window if it is already open.
    /// </summary>
    SceneObject? ControlForHeroEquipment =>
        HeroEquipmentUI.Instance.IsShown() ? HeroEquipmentUI.Instance.ControlForMission : heroEquipmentButton.Object;

    public void Init()
    {
        InventoryManager.Instance.Init();
        HeroEquipmentUI.Instance.Init();
    }

    public void Show(bool reload)
    {
        grid.Scroll.ResetView();
        scrolledToItem = null;
        ShowMissionArrow();
        AssetUI.Instance.RemoveAddedCounters();
        AssetUI.Instance.AddCounters(eAssetType.DungeonTicket, eAssetType.PvPTicket, eAssetType.Silver, eAssetType.HonorPoint);
        runeRow.UpdateInNextFrame();
    }

    public void Hide() => RuneInventoryManager.Instance.StopViewingEmptySet();

    /// <summary>Whether something in the bag makes the party stronger, or a full bag should get free slots.</summary>
    public bool HasMark()
    {
        InventoryManager bag = InventoryManager.Instance;
        return ShouldEquipHeroes || bag.IsClearingDue || ShouldExpand || RuneInventoryManager.Instance.HasAnythingToDo
            || bag.GetItems().Exists(Advisor.Instance.IsMarkedForUpgrade);
    }

    /// <summary>
    /// Whether gear from the bag makes the party much stronger, or the full bag has no slot for something in a mail that the party needs.
    /// </summary>
    public bool HasUrgentMark()
    {
        if (Advisor.Instance.IsBetterGearUrgent())
            return true;

        IEnumerable<MailInfo> mails = DataManager.Instance.userData.mailData.MailsWithRewards;
        bool isMailNeeded = mails.Any(mail => mail.assetList.Exists(Advisor.Instance.IsMailedRewardUrgent));
        return isMailNeeded && (InventoryManager.Instance.IsClearingDue || ShouldExpand);
    }

    public void ScrollToMark()
    {
        ShowItems();
        ItemInfo? markedItem = InventoryManager.Instance.GetItems().Find(Advisor.Instance.IsMarkedForUpgrade);
        if (markedItem is not null)
            grid.TryScrollTo(markedItem);
    }

    public void HideAll()
    {
        CloseItemDetails();
        HeroEquipmentUI.Instance.Hide();
    }

    /// <summary>Updates everything that shows items. Called after an item has got another level, quality, jewel or lock.</summary>
    public void UpdateEverythingThatShowsItems()
    {
        InventoryManager.Instance.MarkChanged();
        StorageManager.Instance.MarkChanged();
        runeRow.UpdateInNextFrame();
        if (ItemDetails.Instance.IsShown())
            ItemDetails.Instance.UpdateWindow();
        if (HeroEquipmentUI.Instance.IsShown())
            HeroEquipmentUI.Instance.UpdateWindow();
    }

    public void CloseItemDetails()
    {
        if (ItemDetails.Instance.IsShown())
            ItemDetails.Instance.Close();
    }

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window) => ShowMissionArrow();

    public void ShowMissionArrow()
    {
        eMissionID mission = MissionManager.Instance.GetCurrentMissionID();
        if (!Object.IsActive || MissionPlace.Get(mission).Menu != eMainMenu.Inventory)
            return;

        SceneObject? control = RevealControlForMission(mission);
        if (control is null)
            SelectArrow.Instance.Hide();    // Without this, the arrow would still point at the tab that opens the bag.
        else if (!SelectArrow.Instance.IsSentTo(control))
            SelectArrow.Instance.PointTo(control);
    }

    /// <summary>The control that the player has to touch next for a mission. Null while nothing in the bag helps.</summary>
    SceneObject? RevealControlForMission(eMissionID mission)
    {
        InventoryManager bag = InventoryManager.Instance;
        switch (mission)
        {
            case eMissionID.AutoEquipItem:
                return ControlForHeroEquipment;

            case eMissionID.RuneEquip:
                return ScrollToCell(bag.GetRune());

            case eMissionID.ItemExtract:
                return bag.GetItemsToDismantle().Count > 0 ? dismantleButton.Object : null;

            case eMissionID.ItemReinforce:
                return RevealControlForReinforcing();

            default:
                return null;
        }
    }

    /// <summary>
    /// The control at which the arrow points during the mission to reinforce an item. If possible, this is an item of quality C in the bag. Otherwise it leads
    /// to an item that a hero wears or, if none of these can be reinforced, to any other equipment in the bag.
    /// </summary>
    SceneObject? RevealControlForReinforcing()
    {
        ItemInfo? gearOfQualityC = FindGearOfQualityCToReinforce();
        if (gearOfQualityC is not null)
            return ScrollToCell(gearOfQualityC);

        bool canReinforceWornGear = HeroEquipmentUI.HeroToEquipOrReinforceForMission is not null;
        return canReinforceWornGear ? ControlForHeroEquipment : ScrollToCell(FindGearOfLowestQualityToReinforce());
    }

    /// <summary>An item of quality C in the bag that can be reinforced right now: a weapon at level 0 if the bag contains one, otherwise armour.</summary>
    static ItemInfo? FindGearOfQualityCToReinforce()
    {
        List<ItemInfo> gear = InventoryManager.Instance.GetItems()
            .FindAll(item => item.itemQuality == eItemQuality.C && (item.IsWeapon() || item.IsArmor()) && Reinforcing.CanReinforceNow(item));
        ItemInfo? newWeapon = gear.Find(item => item.IsWeapon() && item.reinforceLevel == 0);
        return newWeapon ?? gear.Find(item => item.IsArmor());
    }

    /// <summary>The equipment in the bag that can be reinforced right now. If there are several such items, the one with the lowest quality.</summary>
    static ItemInfo? FindGearOfLowestQualityToReinforce() => InventoryManager.Instance.GetItems()
        .FindAll(item => item.IsHeroEquipmentItem() && Reinforcing.CanReinforceNow(item))
        .MinBy(item => item.itemQuality);

    /// <summary>Scrolls the bag to an item, unless it has already been scrolled to this item.</summary>
    /// <returns>The item's cell, or null while it isn't in view.</returns>
    SceneObject? ScrollToCell(ItemInfo? item)
    {
        if (item is not null && item != scrolledToItem && grid.TryScrollTo(item))
            scrolledToItem = item;
        return grid.Find(item)?.Object;
    }

    /// <summary>Shows the bag's items, slots and the price of another row, if anything has changed since the last call.</summary>
    void ShowItems()
    {
        InventoryManager bag = InventoryManager.Instance;
        if (bag.Version == shownVersion)
            return;

        shownVersion = bag.Version;
        grid.Show(bag.GetItems(), bag.GetAllSlotCount());
        buyRowButton.Object.SetActive(bag.CanExpand);
        rowPriceLabel.Text = RowPrice.ToNumberFormat();
    }

    protected override void OnFrame()
    {
        ShowItems();
        buyRowButton.IsEnabled = DataManager.Instance.IsEnoughAsset(eAssetType.Jewel, RowPrice);
        foreach (KitButton button in buttonsDisabledDuringEquipping)
            button.IsEnabled = !HeroEquipmentUI.Instance.IsShown();

        // The arrow is updated again and again, because the mission's item may move to another cell, and because the bag has no cells yet when it is opened for
        // the first time.
        if (World.EveryFrames(ArrowCheckInterval) && IsMissionAboutItem() && !IsCovered())
            ShowMissionArrow();
    }

    static bool IsMissionAboutItem() =>
        MissionManager.Instance.GetCurrentMissionID() is eMissionID.RuneEquip or eMissionID.ItemExtract or eMissionID.ItemReinforce;

    /// <summary>Whether a window is open over the bag.</summary>
    bool IsCovered() =>
        ItemDetails.Instance.IsShown() || HeroEquipmentUI.Instance.IsShown() || WindowManager.Instance.IsAnyWindowOpen();
}
