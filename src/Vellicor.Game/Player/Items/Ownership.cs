namespace Vellicor.Game;

/// <summary>What the player has at this moment.</summary>
public static class Ownership
{
    /// <summary>Counts every change of assets, bag and storage. Whoever shows what can be paid asks anew when it has changed.</summary>
    public static int Version => DataManager.Instance.AssetVersion + ItemVersion;

    /// <summary>Of bag and storage alone: they change less often.</summary>
    public static int ItemVersion => InventoryManager.Instance.Version + StorageManager.Instance.Version;

    /// <summary>
    /// An item may leave while a window about it is open. Whoever uses or changes items after that asks here, in the same step: these very ones
    /// are worn, or lie in the bag or the storage. If one of them doesn't, the player is told.
    /// </summary>
    public static bool CheckStillOwned(params ReadOnlySpan<ItemInfo> items)
    {
        foreach (ItemInfo item in items)
            if (!IsOwned(item))
            {
                Toast.Show(eToastMessage.NoItemInInventory);
                return false;
            }
        return true;
    }

    public static bool IsOwned(ItemInfo item) =>
        item.equipped || InventoryManager.Instance.GetItemDataList().Contains(item) || StorageManager.Instance.GetItemDataList().Contains(item);
}
