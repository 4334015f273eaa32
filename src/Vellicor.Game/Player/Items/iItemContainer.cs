namespace Vellicor.Game;

/// <summary>The bag or the kingdom's storage, for those who take items wherever they lie.</summary>
public interface iItemContainer
{
    /// <summary>Where items of this kind are kept.</summary>
    static iItemContainer GetContainer(ItemInfo item) => ItemData.Instance.IsWorldMapItem(item) ? StorageManager.Instance : InventoryManager.Instance;

    int GetItemCount(ItemInfo? searchItem);
    bool IsEnoughItem(ItemInfo item, int amount);
    bool HasRoom(ItemInfo item, long count, int freed = 0);
    int CountFreedSlots(ItemInfo item, int count);
    void AddItem(ItemInfo? item, int count);
    void ConsumeItem(ItemInfo item, int count);
}
