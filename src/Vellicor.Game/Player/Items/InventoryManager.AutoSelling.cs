namespace Vellicor.Game;

/// <summary>Items that the player doesn't want are taken apart by themselves.</summary>
public sealed partial class InventoryManager
{
    /// <summary>In the order of the player's options.</summary>
    static readonly Func<ItemInfo, bool>[] sellKinds =
        [item => item.IsRune(), item => item.IsJewel(), item => item.IsWeapon(), item => item.IsArmor(), item => item.IsAccessory(), item => item.IsMaterial()];

    /// <summary>The last entry first. Never what is locked, excluded, enchanted or carries a jewel.</summary>
    public List<ItemInfo> GetSellItemList()
    {
        bool[] kinds = DataManager.GetItemSellOption(), simpleQualities = DataManager.GetItemSellSimpleQualityOption();
        bool[][] qualities = DataManager.GetItemSellQualityOption();
        bool isSimple = Util.IsUseSimpleItemSellSettings();
        List<ItemInfo> sold = Items.FindAll(item =>
        {
            int kind = Array.FindIndex(sellKinds, isOf => isOf(item));
            return kind >= 0 && kinds[kind] && (isSimple ? simpleQualities : qualities[kind])[(int)item.itemQuality]
                && !item.itemLock && item.CanSellItem() && !item.HasSocketItem() && item.itemAbility == eItemAbility.None
                && !Util.IsExcludeItem(item.itemID, item.itemQuality);
        });
        sold.Reverse();
        return sold;
    }

    public void AutoSell() => Dismantle(GetSellItemList());
}
