namespace Vellicor.Game;

/// <summary>Items as the save keeps them: only what isn't in the catalogue.</summary>
static class ItemRows
{
    public static string Write(IEnumerable<ItemInfo> items)
    {
        ItemInfoClass[] rows = [.. items];
        foreach (ItemInfo item in rows.Cast<ItemInfo>())
            item.SetSaveData();
        return Json.Write(rows);
    }

    /// <summary>Items that the catalogue doesn't know are left out.</summary>
    /// <exception cref="System.Text.Json.JsonException">The text can't be read.</exception>
    public static IEnumerable<ItemInfo> Read(string? data) =>
        string.IsNullOrEmpty(data) ? [] : Json.Read<ItemInfoClass?[]>(data).Select(Item).OfType<ItemInfo>();

    /// <summary>The catalogue's item with what was saved of it, or null.</summary>
    public static ItemInfo? Item(ItemInfoClass? saved)
    {
        if (saved is null)
            return null;
        var state = new ItemInfo { i1 = saved.i1 };
        state.LoadSaveData();
        ItemData catalogue = ItemData.Instance;
        if ((catalogue.GetItem(state) ?? catalogue.GetItem(state.itemID)) is not { } item)
        {
            Log.Warning($"The save holds an item {(int)state.itemID} that nobody knows; it is left out.");
            return null;
        }
        // These two had other qualities once.
        if (state.itemID is eItemID.OblivionBead or eItemID.BlessingJewel || (uint)state.itemQuality >= (uint)eItemQuality.Max)
            state.itemQuality = item.itemQuality;
        item.InitItemInfo(state);
        return item;
    }
}
