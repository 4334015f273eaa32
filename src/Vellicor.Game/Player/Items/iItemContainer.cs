namespace Vellicor.Game;

/// <summary>The bag or the storage. Callers needn't know in which of them an item is kept.</summary>
public interface iItemContainer
{
    /// <summary>The container in which items of this kind are kept.</summary>
    static iItemContainer GetContainer(ItemInfo item) => item.IsStorageItem() ? StorageManager.Instance : InventoryManager.Instance;

    int GetItemCount(ItemInfo? searchItem);
    bool IsEnoughItem(ItemInfo item, int amount);
    bool HasRoom(ItemInfo item, long count, int freedSlots = 0);
    bool RequireRoom(ItemInfo item, long count, int freedSlots = 0);
    void OfferToMakeRoom();
    int CountFreedSlots(ItemInfo item, int count);
    void AddItem(ItemInfo? item, int count);
    void ConsumeItem(ItemInfo item, int count);
}
