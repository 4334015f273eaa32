namespace Vellicor.Game;

/// <summary>The bag or the storage. Callers needn't know in which of them an item is kept.</summary>
public interface iItemContainer
{
    static iItemContainer GetContainer(ItemInfo item) => item.IsStorageItem() ? StorageManager.Instance : InventoryManager.Instance;

    /// <summary>
    /// Leads the player to what makes room for the first item among rewards that he couldn't take. Does nothing if no item is among them.
    /// </summary>
    static void OfferToMakeRoomFor(IEnumerable<AssetInfoClass> remainingRewards)
    {
        ItemInfo? firstItem = remainingRewards
            .Where(reward => reward.assetType == eAssetType.Item)
            .Select(reward => ItemData.Instance.GetItem(reward.itemID, reward.itemQuility))
            .FirstOrDefault(item => item is not null);
        if (firstItem is not null)
            GetContainer(firstItem).OfferToMakeRoom();
    }

    int GetItemCount(ItemInfo? searchItem);
    bool IsEnoughItem(ItemInfo item, int amount);
    bool HasRoom(ItemInfo item, long count, int freedSlots = 0);
    bool FitsOntoStacks(ItemInfo item, long count);
    bool RequireRoom(ItemInfo item, long count, int freedSlots = 0);
    void OfferToMakeRoom();
    int CountFreedSlots(ItemInfo item, int count);
    void AddItem(ItemInfo? item, int count);
    void ConsumeItem(ItemInfo item, int count);
}
