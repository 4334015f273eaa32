namespace Vellicor.Game;

/// <summary>Writes items to the save and reads them. The save only contains what differs from the item's entry in the catalogue.</summary>
static class SavedItems
{
    public static string Write(IEnumerable<ItemInfo> items)
    {
        ItemInfoClass[] records = [.. items];
        foreach (ItemInfo item in records.Cast<ItemInfo>())
            item.SetSaveData();
        return Json.Write(records);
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

        ItemInfo savedState = ReadState(saved);
        ItemData catalogue = ItemData.Instance;
        ItemInfo? itemOfSavedQuality = catalogue.GetItem(savedState.itemID, savedState.itemQuality);
        ItemInfo? item = itemOfSavedQuality ?? catalogue.GetItem(savedState.itemID);
        if (item is null)
        {
            Log.Warning($"The save holds an item {(int)savedState.itemID} that nobody knows; it is left out.");
            return null;
        }

        // These two items only exist in one quality now, but older saves contain them with other qualities.
        bool hasOnlyOneQuality = savedState.itemID is eItemID.OblivionBead or eItemID.BlessingJewel;
        bool isQualityInvalid = savedState.itemQuality is < 0 or >= eItemQuality.Max;
        if (hasOnlyOneQuality || isQualityInvalid)
            savedState.itemQuality = item.itemQuality;
        item.RestoreState(savedState);
        return item;
    }

    /// <summary>Creates an item that only has the state from the save. Everything that the catalogue says about the item is missing.</summary>
    static ItemInfo ReadState(ItemInfoClass saved)
    {
        var state = new ItemInfo { i1 = saved.i1 };
        state.LoadSaveData();
        return state;
    }
}
