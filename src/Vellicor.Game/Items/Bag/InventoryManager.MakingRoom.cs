namespace Vellicor.Game;

/// <summary>Finds out what makes room in the bag: wearing gear, dismantling, converting materials, or more slots.</summary>
public sealed partial class InventoryManager
{
    /// <summary>Another row of slots counts as cheap if the player could pay its price this many times.</summary>
    const int MinAffordableRows = 3;

    /// <summary>Whether there is another row of slots to buy, and the player can easily pay for it.</summary>
    internal bool IsExpansionCheap => CanExpand && NextRowPrice <= JewelsForSlots / MinAffordableRows;

    /// <summary>
    /// The jewels from which the player could buy slots. Those that he saves for the artifact "Swift Boots" only count while a hero without a weapon waits for one
    /// from a mail.
    /// </summary>
    static long JewelsForSlots =>
        Advisor.Instance.IsFirstWeaponInMail ? DataManager.Instance.GetAssetAmount(eAssetType.Jewel) : Budget.ForPromotion.Jewels;

    /// <summary>
    /// Whether a hero of the party should put on better gear from the bag. The gear that he takes off can be dismantled afterwards. This is only proposed on
    /// the stage ladder, and not while the window with the heroes' equipment is open.
    /// </summary>
    static bool DoesWearingGearMakeRoom
    {
        get
        {
            bool canOpenWindow = GameManager.Instance.IsOnLadder && !HeroEquipmentUI.Instance.IsShown();
            return canOpenWindow
                && Player.heroData.GetAllocatedHeroList(Formation.InUse).Exists(Advisor.Instance.ShouldEquipBetterGear);
        }
    }

    /// <summary>Whether dismantling useless items frees slots. It doesn't if the essences that they become need as many slots.</summary>
    bool DoesDismantlingMakeRoom
    {
        get
        {
            List<ItemInfo> uselessItems = [.. GetItemsToDismantle(), .. GetItemsKeptByFilter()];
            uselessItems.RemoveAll(ItemDetails.Instance.IsShownOrNeededForUpgrade);
            IEnumerable<AssetInfoClass> essences = uselessItems.Where(item => item.GetAssetFromDismantling() == eAssetType.Item).Select(CreateEssenceReward);
            return CountNewSlots(essences) < uselessItems.Count;
        }
    }

    static AssetInfoClass CreateEssenceReward(ItemInfo dismantledItem)
    {
        ItemInfo essence = dismantledItem.GetEssenceFromDismantling();
        return Reward.Item(essence.itemID, essence.itemQuality, dismantledItem.GetAmountFromDismantling());
    }

    /// <summary>How many pieces of the next quality the player can make out of a material. Locked stacks don't count.</summary>
    internal int CountPossibleConversions(ItemInfo material)
    {
        List<ItemInfo> stacks = GetItemsForCubeSlot(excludeItemList: [], material.itemType, material.itemID, material.itemQuality, reinforceLevel: 0);
        int usableCount = stacks.Sum(stack => stack.count);
        return usableCount / material.GetMaterialCountForConversion();
    }

    /// <summary>Finds out how the player should make room in the full bag. What costs him little comes first.</summary>
    protected override WayToMakeRoom FindWayToMakeRoom()
    {
        WayToMakeRoom dismantling = CreateWayToDismantle(eWindowType.BagDismantling);
        if (DoesDismantlingMakeRoom)
            return dismantling;
        if (DoesWearingGearMakeRoom)
            return new WayToMakeRoom(Locale.Text("영웅이 장비를 장착하면 자리가 생깁니다."), OpenHeroEquipment);
        if (IsExpansionCheap)
            return WayToExpand;

        // Converting materials frees few slots, and takes materials that the player may need. So buying cheap slots for the bag is proposed first.
        ItemInfo? material = ItemConvert.GetMaterials().FirstOrDefault(DoesConvertingMakeRoom);
        if (material is not null)
            return new WayToMakeRoom(Locale.Text("재료를 변환하면 자리가 생깁니다."), () => WindowManager.Instance.Show(caller: null, eWindowType.ItemConvert, material));

        if (CanPayForNextRow)
            return WayToExpand;

        // Proposes to dismantle a single stack of material. The window for several items would be empty, because the player's filter usually keeps materials.
        ItemInfo? leastValuableStack = GetItems().FindAll(CanMaterialBeDismantled).MinBy(stack => stack.GetAmountFromDismantling());
        if (leastValuableStack is not null)
            return dismantling with { OpenWindow = () => WindowManager.Instance.Show(caller: null, eWindowType.SingleDismantling, leastValuableStack) };
        return CanExpand ? WayToExpand : dismantling;
    }

    static bool CanMaterialBeDismantled(ItemInfo item) =>
        item.IsMaterial() && CanBeDismantled(item) && !ItemDetails.Instance.IsShownOrNeededForUpgrade(item);

    static void OpenHeroEquipment()
    {
        WindowManager.Instance.CloseAll();
        MainMenu.Instance.ShowMenu(eMainMenu.Inventory, reload: false);
        HeroEquipmentUI.Instance.ShowOrHide();
    }

    /// <summary>
    /// Whether the player can pay for converting all of a material, and this frees a slot. Often it doesn't: a few pieces are left over, which still need the
    /// slot.
    /// </summary>
    bool DoesConvertingMakeRoom(ItemInfo material)
    {
        int count = CountPossibleConversions(material);
        long price = (long)count * material.GetGoldForConversion();
        int freedSlots = CountFreedSlots(material, count * material.GetMaterialCountForConversion());
        ItemInfo product = ItemData.Instance.GetItem(material.itemID, material.itemQuality + 1)!;
        return CountNewSlots(product, count) < freedSlots && DataManager.Instance.IsEnoughAsset(eAssetType.Gold, price);
    }
}
