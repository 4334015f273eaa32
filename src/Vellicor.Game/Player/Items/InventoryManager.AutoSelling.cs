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

    /// <summary>
    /// Fills the bag, though only the player's simple options keep it: simple gear or a rune that no placed hero should wear.
    /// Null while there is room, and for whoever has chosen kind by kind what stays.
    /// </summary>
    public ItemInfo? FindKeptInVain()
    {
        if (!IsFullInventory() || !Util.IsUseSimpleItemSellSettings() || GetSellItemList().Count > 0)
            return null;
        List<ItemInfo> simple = Items.FindAll(item => item.IsEquipmentItem() && item.itemQuality < eItemQuality.A && MayBeSold(item));
        return simple.Except(GetBetterThanWorn(simple)).MinBy(item => item.itemQuality);
    }

    /// <summary>Its place in the player's options; -1 for none.</summary>
    public static int GetSellKind(ItemInfo item) => Array.FindIndex(sellKinds, isOf => isOf(item));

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
            int kind = GetSellKind(item);
            return kind >= 0 && kinds[kind] && (isSimple ? simpleQualities : qualities[kind])[(int)item.itemQuality] && MayBeSold(item);
        };
    }

    static bool MayBeSold(ItemInfo item) => !item.itemLock && item.CanSellItem() && !item.HasSocket() && item.itemAbility == eItemAbility.None
        && !Util.IsExcludeItem(item.itemID, item.itemQuality);
}
