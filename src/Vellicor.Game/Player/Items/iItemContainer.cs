namespace Vellicor.Game;

/// <summary>The bag or the storage. Callers needn't know in which of them an item is kept.</summary>
public interface iItemContainer
{
    /// <summary>The container in which items of this kind are kept.</summary>
    static iItemContainer GetContainer(ItemInfo item) => item.IsStorageItem() ? StorageManager.Instance : InventoryManager.Instance;

    /// <summary>Opens the window in which the player makes room, if there is none for the first item among some rewards.</summary>
    static void OfferToMakeRoomFor(IEnumerable<AssetInfoClass> rewards)
    {
        ItemInfo? item = rewards.FirstOrDefault(reward => reward.assetType == eAssetType.Item)?.ToItem();
        if (item is not null)
            GetContainer(item).RequireRoom(item, count: 1);
    }

    int GetItemCount(ItemInfo? searchItem);
    bool IsEnoughItem(ItemInfo item, int amount);
    bool HasRoom(ItemInfo item, long count, int freedSlots = 0);
    bool RequireRoom(ItemInfo item, long count, int freedSlots = 0);
    void OfferToMakeRoom();
    int CountFreedSlots(ItemInfo item, int count);
    void AddItem(ItemInfo? item, int count);
    void ConsumeItem(ItemInfo item, int count);
}
