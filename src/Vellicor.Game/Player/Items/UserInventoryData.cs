namespace Vellicor.Game;

/// <summary>The items in the player's bag, in the order in which they are shown.</summary>
public sealed class UserInventoryData
{
    readonly List<ItemInfo> itemList = [];

    public List<ItemInfo> GetItemList() => itemList;

    public string ToJson() => SavedItems.Write(itemList);

    /// <exception cref="System.Text.Json.JsonException">The text can't be read.</exception>
    public void LoadSave(string? data) => itemList.AddRange(SavedItems.Read(data).Where(item => item.count > 0));
}
