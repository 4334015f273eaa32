namespace Vellicor.Game;

/// <summary>
/// The two ways to the next grade: promotion takes stones, synthesis an equal piece and a little material. The item stays the same one: its
/// lock, jewel and enchantment too. Price and result change in one step and are saved at once.
/// </summary>
public static class Upgrading
{
    /// <summary>The item as it will be; null when there is nothing above it.</summary>
    public static ItemInfo? GetUpgradedItem(ItemInfo item)
    {
        if (!item.CanPromote())
            return null;
        if (item.IsRune())
            return ItemData.Instance.GetItem(item.upperItemID);
        ItemInfo next = item.ShallowCopy(needToReset: false);
        next.reinforceLevel = 0;
        next.IncreaseQuality();
        next.SetData();
        return next;
    }

    public static (ItemInfo Item, int Count) GetPromotionCost(ItemInfo item) => (Material(eItemID.PromotionStone, item), item.GetNeedMaterialCountForPromotion());
    public static (ItemInfo Item, int Count) GetSynthesisCost(ItemInfo item) =>
        (Material(eItemID.SynthesisMaterial, item), item.GetNeedMaterialCountForSynthesis());

    /// <returns>False when something is missing: then nothing has changed.</returns>
    public static bool TryPromote(ItemInfo item) => TryUpgrade(item, GetPromotionCost(item));

    /// <param name="piece">Used up. It may have been locked, sold or changed since it was chosen.</param>
    public static bool TrySynthesize(ItemInfo item, ItemInfo piece)
    {
        InventoryManager bag = InventoryManager.Instance;
        return bag.GetSynthesisItemList(item).Contains(piece) && TryUpgrade(item, GetSynthesisCost(item), () => bag.RemoveItem(piece));
    }

    static bool TryUpgrade(ItemInfo item, (ItemInfo Item, int Count) cost, Action? takeMore = null)
    {
        if (!Ownership.CheckStillOwned(item) || GetUpgradedItem(item) is not { } next || !item.CanItemPromotion() || !Payment.CanPay(cost))
            return false;
        Payment.TryTakePrice(caller: null, cost);
        takeMore?.Invoke();
        (item.itemID, item.upperItemID, item.itemQuality, item.statAddList) = (next.itemID, next.upperItemID, next.itemQuality, next.statAddList);
        (item.reinforceLevel, item.failedCount) = (0, 0);
        item.SetData();
        item.equippedCharacter?.UpdateHP();
        InventoryUI.Instance.UpdateItemInfo();
        DataManager.Instance.SaveNow();
        return true;
    }

    static ItemInfo Material(eItemID itemID, ItemInfo item) => ItemData.Instance.GetItem(itemID, item.itemQuality) ?? ItemData.Instance.GetItem(itemID)!;
}
