namespace Vellicor.Game;

/// <summary>Which items the player doesn't want. New finds of them are taken apart by themselves.</summary>
public sealed partial class InventoryManager
{
    /// <summary>In the order of the player's options.</summary>
    static readonly Func<ItemInfo, bool>[] sellKinds =
        [item => item.IsRune(), item => item.IsJewel(), item => item.IsWeapon(), item => item.IsArmor(), item => item.IsAccessory(), item => item.IsMaterial()];

    /// <summary>The last entry first. Never what is locked, excluded, enchanted or has a socket.</summary>
    public List<ItemInfo> GetSellItemList()
    {
        List<ItemInfo> sold = Items.FindAll(Filter());
        sold.Reverse();
        return sold;
    }

    /// <summary>Takes a find apart before it needs a place in the bag. Essences that find none come by mail.</summary>
    /// <returns>False when the player wants to keep such items, or a hero shall wear this one.</returns>
    public bool DismantleFind(ItemInfo found)
    {
        if (GetStackAbleItem(found) is { itemLock: true } || !Filter()(found) || IsMissing(found))
            return false;
        if (Dismantle([found]).Kept > 0)
            AddItem(found.GetItemForSell(), found.GetAssetAmountForSell());
        return true;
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
