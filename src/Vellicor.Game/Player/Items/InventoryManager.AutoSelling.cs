namespace Vellicor.Game;

/// <summary>Items that the player doesn't want are taken apart by themselves.</summary>
public sealed partial class InventoryManager
{
    /// <summary>In the order of the player's options.</summary>
    static readonly Func<ItemInfo, bool>[] sellKinds =
        [item => item.IsRune(), item => item.IsJewel(), item => item.IsWeapon(), item => item.IsArmor(), item => item.IsAccessory(), item => item.IsMaterial()];

    bool isPutOff;

    /// <summary>The last entry first. Never what is locked, excluded, enchanted or has a socket.</summary>
    public List<ItemInfo> GetSellItemList()
    {
        List<ItemInfo> sold = Items.FindAll(Filter());
        sold.Reverse();
        return sold;
    }

    /// <summary>
    /// Waits while a window is open: what it shows or offers stays until the player has decided. Finds don't wait; they are taken apart before
    /// they get here.
    /// </summary>
    public void AutoSell()
    {
        isPutOff = MessageBoxManager.Instance.IsActiveMessageBox() || DetailItemInfo.Instance.IsShow() || CharacterInventoryUI.Instance.IsShow();
        if (!isPutOff)
            Dismantle(GetSellItemList());
    }

    /// <summary>What still waits for it stays.</summary>
    public void StopAutoSell() => isPutOff = false;

    /// <summary>Takes a find apart before it needs a place in the bag.</summary>
    /// <returns>False when the player wants to keep such items, or when there is no room for what comes of it.</returns>
    public bool DismantleFind(ItemInfo found)
    {
        found.SetData();
        bool joinsLocked = GetStackAbleItem(found) is { itemLock: true };
        return !joinsLocked && Filter()(found) && Dismantle([found]).Kept == 0;
    }

    protected override void OnFrame()
    {
        if (isPutOff)
            AutoSell();
    }

    /// <summary>What the player's options choose.</summary>
    static Predicate<ItemInfo> Filter()
    {
        bool[] kinds = DataManager.GetItemSellOption(), simpleQualities = DataManager.GetItemSellSimpleQualityOption();
        bool[][] qualities = DataManager.GetItemSellQualityOption();
        bool isSimple = Util.IsUseSimpleItemSellSettings();
        return item =>
        {
            int kind = Array.FindIndex(sellKinds, isOf => isOf(item));
            return kind >= 0 && kinds[kind] && (isSimple ? simpleQualities : qualities[kind])[(int)item.itemQuality]
                && !item.itemLock && item.CanSellItem() && !item.HasSocket() && item.itemAbility == eItemAbility.None
                && !Util.IsExcludeItem(item.itemID, item.itemQuality);
        };
    }
}
