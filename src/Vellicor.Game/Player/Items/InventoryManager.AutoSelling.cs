namespace Vellicor.Game;

/// <summary>Which items the player doesn't want. New finds of them are taken apart by themselves.</summary>
public sealed partial class InventoryManager
{
    /// <summary>In the order of the player's options.</summary>
    static readonly Func<ItemInfo, bool>[] sellKinds =
        [item => item.IsRune(), item => item.IsJewel(), item => item.IsWeapon(), item => item.IsArmor(), item => item.IsAccessory(), item => item.IsMaterial()];

    /// <summary>The last entry first. Never what is locked, excluded, enchanted or has a socket.</summary>
    /// <param name="withWanted">Also what somebody in the party shall wear. The player is asked about that.</param>
    public List<ItemInfo> GetSellItemList(bool withWanted = false)
    {
        List<ItemInfo> sold = Items.FindAll(Filter());
        sold.Reverse();
        return withWanted ? sold : sold.FindAll(Advisor.Instance.IsSpare);
    }

    /// <summary>Its place in the player's options; -1 for none.</summary>
    public static int GetSellKind(ItemInfo item) => Array.FindIndex(sellKinds, isOf => isOf(item));

    /// <summary>Takes a find apart before it needs a place in the bag. Essences that find none come by mail.</summary>
    /// <returns>False when the player wants to keep such items, or a hero shall wear this one.</returns>
    public bool DismantleFind(ItemInfo found)
    {
        if (GetStackAbleItem(found) is { itemLock: true } || !Filter()(found) || Advisor.Instance.HasUseFor(found))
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
