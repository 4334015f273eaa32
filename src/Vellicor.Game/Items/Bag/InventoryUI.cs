namespace Vellicor.Game;

/// <summary>The bag: runes, items, and the ways to all that is done with items.</summary>
public sealed partial class InventoryUI : SingletonMono_Destroyable<InventoryUI>, iMenu, iMessageBox
{
    int shownVersion = -1;

    /// <summary>What the guide has scrolled to. After that the player may scroll on.</summary>
    ItemInfo? sought;

    /// <summary>Once, when the game starts.</summary>
    public void Init()
    {
        InventoryManager.Instance.Init();
        CharacterInventoryUI.Instance.Init();
    }

    public void Show(bool reload)
    {
        grid.Scroll.ResetView();
        sought = null;
        ShowQuestArrow();
        AssetUI.Instance.ClearAddedAsset();
        AssetUI.Instance.AddAsset(eAssetType.DungeonTicket, eAssetType.PvPTicket, eAssetType.Silver, eAssetType.HonorPoint);
        runes.UpdateInfo();
    }

    public void Hide() { }

    static List<UserCharacterInfo> Party => DataManager.Instance.userData.userCharacterData.GetAllocatedCharacterList(Formation.InUse);

    /// <summary>A full bag can be cleared, or the party's gear can be better.</summary>
    public bool HasMark() => IsGearDue || InventoryManager.Instance.IsClearingDue || IsExpandingDue || RuneInventoryManager.Instance.HasAnythingToDo
        || InventoryManager.Instance.GetItemDataList().Exists(Advisor.Instance.IsMarkedForUpgrade);

    /// <summary>Somebody waits for gear that lies here, or that finds no room.</summary>
    public bool HasUrgentMark() => Party.Exists(Advisor.Instance.ShouldEquipBetterGear)
        || DataManager.Instance.userData.mailData.FullMails.Any(Advisor.Instance.NeedsMail) && (InventoryManager.Instance.IsClearingDue || IsExpandingDue);

    public void ScrollToMark()
    {
        ShowItems();
        if (InventoryManager.Instance.GetItemDataList().Find(Advisor.Instance.IsMarkedForUpgrade) is { } due)
            grid.ScrollTo(due);
    }

    static bool IsGearDue => Party.Exists(hero => hero.IsGearDue);

    /// <summary>Nothing else makes room for what the party needs, and the row costs a small part of what is there.</summary>
    static bool IsExpandingDue => InventoryManager.Instance is { CanExpand: true } bag && bag.IsFullInventory() && RowPrice <= Budget.ForPromotion.Jewels / 3 && !bag.IsClearingDue;

    static int RowPrice => DataManager.Instance.userData.GetAmountForExpandInventorySlot();
    static bool CanPayRow => DataManager.Instance.IsEnoughAsset(eAssetType.Jewel, RowPrice);

    public void HideAll()
    {
        CloseDetailItemInfo();
        CharacterInventoryUI.Instance.Hide();
    }

    public void ShowItemInfo(ItemInfo item) => DetailItemInfo.Instance.Show(item);

    /// <summary>An item has changed in itself: all that shows it is drawn anew.</summary>
    public void UpdateItemInfo()
    {
        InventoryManager.Instance.UpdateItem();
        StorageManager.Instance.UpdateItem();
        runes.UpdateInfo();
        if (IsShowDetailItemInfo())
            DetailItemInfo.Instance.UpdateInfo();
        if (CharacterInventoryUI.Instance.IsShow())
            CharacterInventoryUI.Instance.UpdateInfo();
    }

    public bool IsShowDetailItemInfo() => DetailItemInfo.Instance.IsShow();

    public void CloseDetailItemInfo()
    {
        if (IsShowDetailItemInfo())
            DetailItemInfo.Instance.Close();
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) => ShowQuestArrow();

    public void ShowQuestArrow()
    {
        eMissionID mission = MissionManager.Instance.GetCurrentMissionID();
        if (!Object.IsActive || MissionPlace.Get(mission).Menu != eMainManu.Inventory)
            return;
        InventoryManager bag = InventoryManager.Instance;
        SceneObject? target = mission switch
        {
            eMissionID.AutoEquipItem => WayToWornGear,
            eMissionID.RuneEquip => Seek(bag.GetRune()),
            eMissionID.ItemExtract when bag.GetSellItemList().Count > 0 => itemExtractMenu.Object,
            eMissionID.ItemReinforce when FindGearToReinforce() is { } gear => Seek(gear),
            eMissionID.ItemReinforce when CharacterInventoryUI.HeroForMission is not null => WayToWornGear,
            _ => null,
        };
        if (target is null)
            SelectArrow.Instance.DoHide();    // it pointed at this tab
        else if (!SelectArrow.Instance.IsSentTo(target))
            SelectArrow.Instance.DoShow(target);
    }

    /// <summary>A simple weapon in the bag that can be reinforced right now, or simple armour while all such weapons are worn.</summary>
    static ItemInfo? FindGearToReinforce()
    {
        List<ItemInfo> gear = InventoryManager.Instance.GetItemDataList()
            .FindAll(item => item.itemQuality == eItemQuality.C && (item.IsWeapon() || item.IsArmor()) && Reinforcing.CanAttempt(item));
        return gear.Find(item => item.IsWeapon() && item.reinforceLevel == 0) ?? gear.Find(item => item.IsArmor());
    }

    SceneObject? WayToWornGear => CharacterInventoryUI.Instance.IsShow() ? CharacterInventoryUI.Instance.ControlForMission : characterInventoryMenu.Object;

    /// <summary>The item's cell; null while it isn't in view.</summary>
    SceneObject? Seek(ItemInfo? item)
    {
        if (item is not null && item != sought && grid.ScrollTo(item))
            sought = item;
        return grid.Find(item)?.Object;
    }

    /// <summary>After the bag has changed.</summary>
    void ShowItems()
    {
        InventoryManager bag = InventoryManager.Instance;
        if (bag.Version == shownVersion)
            return;
        shownVersion = bag.Version;
        grid.Show(bag.GetItemDataList(), bag.GetAllSlotCount());
        expandInventoryButton.Object.SetActive(bag.CanExpand);
        expandPrice.Text = RowPrice.ToNumberFormat();
    }

    protected override void OnFrame()
    {
        ShowItems();
        expandInventoryButton.IsEnabled = CanPayRow;
        foreach (KitButton button in closedWhileDressing)
            button.IsEnabled = !CharacterInventoryUI.Instance.IsShow();
        // The item that the mission asks for has moved, or is there again; on the first look into the bag it has no cell yet.
        if (World.EveryFrames(30) && MissionManager.Instance.GetCurrentMissionID() is eMissionID.RuneEquip or eMissionID.ItemExtract or eMissionID.ItemReinforce
            && !IsShowDetailItemInfo() && !CharacterInventoryUI.Instance.IsShow() && !MessageBoxManager.Instance.IsActiveMessageBox())
            ShowQuestArrow();
    }
}
