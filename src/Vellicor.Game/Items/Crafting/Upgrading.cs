namespace Vellicor.Game;

/// <summary>
/// Raises an item to the next quality. Promotion costs promotion stones; synthesis costs a similar item and some material. The upgraded item keeps its lock,
/// its socket jewel and its enchantment, but loses its reinforce level.
/// </summary>
public static class Upgrading
{
    /// <summary>A copy of the item as it will be after the upgrade. Null if there is no higher quality.</summary>
    public static ItemInfo? GetUpgradedItem(ItemInfo item)
    {
        bool hasHigherQuality = item.CanBePromoted();
        if (!hasHigherQuality)
            return null;
        if (item.IsRune())
            return ItemData.Instance.GetItem(item.upperItemID);

        ItemInfo upgradedItem = item.Copy();
        upgradedItem.reinforceLevel = 0;
        upgradedItem.IncreaseQuality();
        upgradedItem.ComputeStatLines();
        return upgradedItem;
    }

    public static (ItemInfo Item, int Count) GetPromotionCost(ItemInfo item) =>
        (GetMaterial(eItemID.PromotionStone, item.itemQuality), item.GetNeedMaterialCountForPromotion());

    /// <summary>The material that a synthesis costs, in addition to a similar item.</summary>
    public static (ItemInfo Item, int Count) GetSynthesisCost(ItemInfo item) =>
        (GetMaterial(eItemID.SynthesisMaterial, item.itemQuality), item.GetNeedMaterialCountForSynthesis());

    /// <summary>Raises an item to the next quality for promotion stones.</summary>
    /// <returns>False if something is missing. Then nothing has changed.</returns>
    public static bool TryPromote(ItemInfo item) => TryUpgrade(item, GetPromotionCost(item));

    /// <summary>Raises an item to the next quality, and uses up a similar item and some material.</summary>
    /// <param name="usedUpItem">The similar item that is used up. The synthesis fails if the player has locked, lost or changed it since he chose it.</param>
    /// <returns>False if something is missing. Then nothing has changed.</returns>
    public static bool TrySynthesize(ItemInfo item, ItemInfo usedUpItem)
    {
        InventoryManager bag = InventoryManager.Instance;
        if (!bag.GetItemsForSynthesis(item).Contains(usedUpItem))
            return false;
        return TryUpgrade(item, GetSynthesisCost(item), usedUpItem);
    }

    /// <summary>Takes the price, upgrades the item and saves both at once, so that a crash can't lose a part.</summary>
    /// <param name="usedUpItem">An item of the bag that the upgrade uses up besides the material, or null.</param>
    static bool TryUpgrade(ItemInfo item, (ItemInfo Item, int Count) materialCost, ItemInfo? usedUpItem = null)
    {
        if (!Ownership.RequireStillOwned(item))
            return false;

        ItemInfo? upgradedItem = GetUpgradedItem(item);
        if (upgradedItem is null || !item.IsMaxReinforceLevel() || !Payment.CanPay(materialCost))
            return false;

        TakeCosts(materialCost, usedUpItem);

        item.itemID = upgradedItem.itemID;
        item.upperItemID = upgradedItem.upperItemID;
        item.itemQuality = upgradedItem.itemQuality;
        item.statLines = upgradedItem.statLines;
        item.reinforceLevel = 0;
        item.failedCount = 0;
        item.ComputeStatLines();
        item.equippedHero?.UpdateUnitStats();

        InventoryUI.Instance.UpdateEverythingThatShowsItems();
        DataManager.Instance.SaveNow();
        return true;
    }

    /// <summary>Takes what an upgrade costs. The caller has checked that the player has all of it.</summary>
    static void TakeCosts((ItemInfo Item, int Count) materialCost, ItemInfo? usedUpItem)
    {
        Payment.TryPay(caller: null, materialCost);
        if (usedUpItem is not null)
            InventoryManager.Instance.RemoveItem(usedUpItem);
    }

    /// <summary>Returns a material in the given quality. Materials with only one quality are returned in that quality.</summary>
    static ItemInfo GetMaterial(eItemID itemID, eItemQuality quality) => ItemData.Instance.GetItem(itemID, quality) ?? ItemData.Instance.GetItem(itemID)!;
}
