namespace Vellicor.Game;

/// <summary>Writes items to the save and reads them. The save only contains what differs from the item's entry in the catalogue.</summary>
static class ItemRows
{
    public static string Write(IEnumerable<ItemInfo> items)
    {
        ItemInfoClass[] rows = [.. items];
        foreach (ItemInfo item in rows.Cast<ItemInfo>())
            item.SetSaveData();
        return Json.Write(rows);
    }

    /// <summary>Reads a list of items. Items that the catalogue doesn't contain are left out.</summary>
    /// <exception cref="System.Text.Json.JsonException">The text can't be read.</exception>
    public static IEnumerable<ItemInfo> Read(string? data) =>
        string.IsNullOrEmpty(data) ? [] : Json.Read<ItemInfoClass?[]>(data).Select(CreateItem).OfType<ItemInfo>();

    /// <summary>Creates an item from the catalogue with its saved state. Returns null when the catalogue doesn't contain the item.</summary>
    public static ItemInfo? CreateItem(ItemInfoClass? saved)
    {
        if (saved is null)
            return null;

        var state = new ItemInfo { i1 = saved.i1 };
        state.LoadSaveData();
        ItemData catalogue = ItemData.Instance;
        ItemInfo? item = catalogue.GetItem(state) ?? catalogue.GetItem(state.itemID);
        if (item is null)
        {
            Log.Warning($"The save holds an item {(int)state.itemID} that nobody knows; it is left out.");
            return null;
        }

        // Older saves contain these two items with qualities that they no longer have.
        bool isQualityOutdated = state.itemID is eItemID.OblivionBead or eItemID.BlessingJewel;
        bool isQualityInvalid = state.itemQuality is < 0 or >= eItemQuality.Max;
        if (isQualityOutdated || isQualityInvalid)
            state.itemQuality = item.itemQuality;
        item.RestoreState(state);
        return item;
    }
}
