namespace Vellicor.Game;

/// <summary>Answers whether the player still owns an item, and whether the player's possessions have changed.</summary>
public static class Ownership
{
    /// <summary>
    /// Increases with each change of currencies, bag or storage. Windows that show prices compare it with the previous value, and update when it is different.
    /// </summary>
    public static int Version => DataManager.Instance.AssetVersion + ItemVersion;

    /// <summary>Increases with each change of bag or storage.</summary>
    public static int ItemVersion => InventoryManager.Instance.Version + StorageManager.Instance.Version;

    /// <summary>
    /// Whether the player still owns all of these items. If not, a toast says so. An item can disappear while a window about it is open, so ask this before
    /// you use or change the item.
    /// </summary>
    public static bool RequireStillOwned(params ReadOnlySpan<ItemInfo> items)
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
        item.equipped || InventoryManager.Instance.GetItems().Contains(item) || StorageManager.Instance.GetItems().Contains(item);
}
